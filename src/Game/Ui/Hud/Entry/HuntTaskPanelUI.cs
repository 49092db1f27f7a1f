/*
 * Shows the hunt's title, description, targets and dangers, and starts the hunt when the button is
 * pressed. Each opening reads the current hunt anew from ConditionManager, so nothing about it is
 * kept here between openings but the icons. Those are cleared when the panel is destroyed, not
 * when it closes.
 */
using System.Globalization;

namespace Windage.Ui.Hud.Entry;

/// <summary>Tells what a hunt asks for, and how it is lost, before it begins.</summary>
[Panel(UITag.HuntTaskUIPanel)]
public sealed class HuntTaskPanelUI : UISubController
{
    private const int CalmText = 62101, ClockText = 62102, AttackText = 62103, OthersText = 62104, MustLiveText = 62105, ChargeText = 62106;

    private KillIcons icons = null!;

    public override UILayer layer => UILayer.Noraml;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        Button enter = root["Btn_Enter"].Require<Button>();
        // Whatever hung on the button before is dropped, so that one press runs the handler below
        // once.
        enter.RemoveListeners();
        enter.Clicked += OnClickBtnPlayGame;
        icons = new KillIcons(root["parent/TopIconBG/TargetPos"], root["parent/TopIconBG/OrganTargetPos"]);
    }

    protected override void OnEnter()
    {
        p_root["TitleText"].Require<Label>().Text = ConditionManager.Instance.title;
        p_root["Text"].Require<Label>().Text = ConditionManager.Instance.describe;
        icons.InitHeadIcons();
        ShowDangers();
    }

    private void ShowDangers()
    {
        LevelConditionDefine hunt = ConditionManager.Instance.row;
        LevelDefine? level = DataManager.Instance.csvData.GetLevelByID(hunt.ID);
        // Birds and targets without a normal behaviour don't count as animals here. Without a
        // TargetManager the list is empty, which hides the lines on attack and on others.
        List<TargetObject> animals = (TargetManager.Instance?.GetRoundTargets(0) ?? []).FindAll(static t => t.normalBehavior is not (null or BirdNormalBehavior));
        Tell("Calm", hunt.AlertTime > 0, CalmText);
        Tell("Clock", hunt.TimeLimit > 0, ClockText, hunt.TimeLimit);
        Tell("Attack", animals.Exists(static t => t.m_targetData.AttackWeight > 0), hunt.ChargeEvery > 0 ? ChargeText : AttackText);
        Tell("MustLive", hunt.MustLive != 0, MustLiveText);
        // Shown only when MustLive is 0, so it never stands together with the line above. It needs
        // an animal whose type is not in TargetList; a missing level gives the price 0.
        Tell("Others", hunt.MustLive == 0 && animals.Exists(t => !hunt.TargetList.Contains(t.m_targetData.Type)), OthersText, level?.WrongKillPrice ?? 0);

        void Tell(string line, bool isSo, int text, int number = 0)
        {
            SceneObject row = p_root["Dangers"][line];
            row.Active = isSo;
            // The number fills the text's placeholder, if it has one; a text without one ignores
            // it.
            row["Text"].Require<Label>().Text = string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(text), number);
        }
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
