namespace Windage.Ui.Hud.Entry;

/// <summary>Tells what a hunt asks for, before it begins.</summary>
[Panel(UITag.HuntTaskUIPanel)]
public sealed class HuntTaskPanelUI : UISubController
{
    private KillIcons icons = null!;

    public override UILayer layer => UILayer.Noraml;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        Button enter = root["Btn_Enter"].Require<Button>();
        enter.RemoveListeners();
        enter.Clicked += OnClickBtnPlayGame;
        icons = new KillIcons(root["parent/TopIconBG/TargetPos"], root["parent/TopIconBG/OrganTargetPos"]);
    }

    protected override void OnEnter()
    {
        p_root["TitleText"].Require<Label>().Text = ConditionManager.Instance.title;
        p_root["Text"].Require<Label>().Text = ConditionManager.Instance.describe;
        icons.InitHeadIcons();
    }

    protected override void Destroy()
    {
        icons.Clear();
        base.Destroy();
    }

    private static void OnClickBtnPlayGame()
    {
        // A second tap would skip what follows.
        BattleDataSource.Close(UITag.HuntTaskUIPanel);
        EventBus.Broadcast(FieldManager.ShowPlay);
    }
}
