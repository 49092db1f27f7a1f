namespace Windage.Ui.Hud;

/// <summary>Lies over levels that come in waves: the banner, how many targets of the wave are left, and how far each has flown.</summary>
[Panel(UITag.FrisbeeUIChild)]
public sealed class FrisbeeUIChildPanelController : UISubController
{
    private SceneObject s_frisbeeUI = null!, s_frisbeeListRoot = null!;
    private Label s_waveNumberText = null!, s_waveText = null!;
    private ClipPlayer s_waveAni = null!;
    private Routine? s_workRoutine;

    private static BattleDataSource Battle => BattleDataSource.Instance;

    public override UILayer layer => UILayer.Overlay;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        s_frisbeeUI = root["Head/FrisbeeUI"];
        (s_waveNumberText, s_frisbeeListRoot) = (s_frisbeeUI["WaveNumberText"].Require<Label>(), s_frisbeeUI["Line/FrisbeeList"]);
        s_waveAni = root["GO"].Require<ClipPlayer>();
        s_waveText = s_waveAni.Object["wave/Bg/Number"].Require<Label>();
        AddMessage(UIMessageContent.InitFrisbeeData, SetFrisbeelArray);
        AddMessage(UIMessageContent.UpdateFrisbeeData, UpFrisbeelArray);
        AddMessage(UIMessageContent.ShowWaveUI, OpenWaveAnimation);
    }

    protected override void OnEnter()
    {
        s_frisbeeUI.Active = false;
        s_waveAni.Object.Active = false;
    }

    protected override void OnExit()
    {
        WaveTargets.Instance.Clear();
        Game.CancelCall(s_workRoutine);
    }

    private void SetFrisbeelArray()
    {
        // A quick shot has ended the wave under its banner: there is nothing to count.
        s_frisbeeUI.Active = Battle.currRoundTargetCount > 0;
        SetWaveNumberText();
        // Nothing moves on it when the wave has no path of its own.
        s_frisbeeListRoot.Parent!.Active = Battle.frisbeeObjList.Exists(static t => t.GetAniLenth() > 0);
        WaveTargets items = WaveTargets.Instance;
        items.Clear();
        foreach (TargetObject target in Battle.frisbeeObjList)
            if (Items.Take(UITag.FrisbeeItem, s_frisbeeListRoot) is { } sign && Items.Take(UITag.EnterArrowFrisbee, p_root) is { } arrow)
                items.All.Add(new TargetItemUI(target, items.All.Count + 1, sign, arrow, s_frisbeeListRoot.Rect!.Size.X));
    }

    private void SetWaveNumberText() => s_waveNumberText.Text = $"{Battle.residueTargetCount}/{Battle.currRoundTargetCount}";

    private void UpFrisbeelArray()
    {
        SetWaveNumberText();
        foreach (TargetItemUI item in WaveTargets.Instance.All)
            item.OnTargetDestroy();
    }

    public override void Tick()
    {
        if (Battle.mainCamera is not { } eye || !eye)
            return;
        List<TargetItemUI> items = WaveTargets.Instance.All;
        Vector2 size = p_root.Rect!.Size;
        for (int i = 0; i < items.Count; i++)
            items[i].BeforeComingIntoView(eye, size);
    }

    /// <summary>The last wave's count makes room for the banner; the new one's comes after it.</summary>
    private void OpenWaveAnimation()
    {
        s_frisbeeUI.Active = false;
        s_waveAni.Object.Active = true;
        s_waveText.SetNumber(Battle.wave + 1);
        Game.CancelCall(s_workRoutine);
        s_workRoutine = Game.DelayedCall(() => s_waveAni.Object.Active = false, BattleDataSource.AnimationPlay(s_waveAni));
    }
}
