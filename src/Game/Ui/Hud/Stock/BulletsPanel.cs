namespace Windage.Ui.Hud.Stock;

/// <summary>Offers bullets for a weapon. What was taken flies to where the weapon is shown.</summary>
public abstract class BulletsPanel : Component
{
    private const float Flight = 0.5f;

    [Child("Dialog/Card/Close")] public Button btnClose { get; set; } = null!;
    [Child] public SceneObject Dialog { get; set; } = null!;

    /// <summary>The bullets on their way.</summary>
    [Child] public SceneObject Bought { get; set; } = null!;

    /// <summary>Where they fly to.</summary>
    [Hidden] public Vector3 endPos { get; set; }

    /// <summary>They were taken, or not.</summary>
    [Hidden] public Action? OnComplete { get; set; }
    [Hidden] public Action? OnGiveup { get; set; }

    protected override void OnCreated() => btnClose.Clicked += OnClickClose;

    /// <summary>The panel ends with it.</summary>
    protected void Fly()
    {
        Dialog.Active = false;
        Bought.Active = true;
        Tween.Scale(Bought, new Vector3(0.5f), Flight).InRealTime();
        Tween.Move(Bought, endPos, Flight).InRealTime().Done(Object.Destroy);
    }

    private void OnClickClose()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        OnGiveup?.Invoke();
        Object.Destroy();
    }
}
