namespace Windage.Ui.Widgets;

/// <summary>The small things that several panels show, each from a template of its name.</summary>
public enum MiniTemplateType { Multiple, Power, Button, GoldBuffer }

/// <summary>Holds one of them while it is seen; they come out of the pool and go back there.</summary>
public class AutoLoadMiniTemplate : Component
{
    /// <summary>Hidden for less than this, it keeps what it has.</summary>
    private const float Patience = 0.01f;

    private object[]? s_paramList;
    private Routine? s_pendingReturn;

    public MiniTemplateType miniTemplateType { get; set; }
    [Hidden] public SceneObject? Shown { get; private set; }

    protected override void OnEnabled()
    {
        Game.CancelCall(s_pendingReturn);
        s_pendingReturn = null;
        if (Shown)
            return;
        Shown = ObjectPool.Instance?.Pop(new PoolLabel(PoolType.UI_permanent, $"{miniTemplateType}"), $"NEW_Prefabs/Mini/{miniTemplateType}");
        SetObjectData();
    }

    protected override void OnDisabled() => s_pendingReturn = Game.DelayedCall(() =>
    {
        if (Shown)
            ObjectPool.Instance?.Push(Shown);
        Shown = null;
    }, Patience);

    /// <summary>Kept for the thing that is shown later.</summary>
    public void SetData(params object[] paramList)
    {
        s_paramList = paramList;
        VoluationData(paramList);
    }

    protected virtual void VoluationData(object[] paramList) { }

    protected virtual void SetObjectData()
    {
        if (!Shown)
            return;
        Shown.SetParentAndRest(Object);
        Shown.Active = true;
        if (s_paramList is not null)
            VoluationData(s_paramList);
    }
}

/// <summary>The same, with a text of the panel's on it.</summary>
public sealed class AutoLoadMiniTemplateText : AutoLoadMiniTemplate
{
    protected override void VoluationData(object[] paramList)
    {
        if (Shown)
            Shown.GetInChildren<Label>()!.Text = (string)paramList[0];
    }
}
