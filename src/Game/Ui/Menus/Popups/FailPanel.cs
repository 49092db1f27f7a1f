using Windage.Ui.Menus.Pause;

namespace Windage.Ui.Menus.Popups;

/// <summary>A lost level costs a heart. The player sees it break, and goes again while one is left.</summary>
public sealed class FailPanel : Component
{
    private ShootView? view;
    private Action? doJob;
    private int level;

    [Child("Dialog/Card/Level")] public Label mTextLv { get; set; } = null!;
    [Child("Dialog/Card/btnRePlay")] public Button btnRePlay { get; set; } = null!;
    [Child("Dialog/Card/btnClose")] public Button btnClose { get; set; } = null!;

    /// <summary>A heart for each point of stamina, each with its full half in it.</summary>
    [Child("Dialog/Card/Hearts")] public SceneObject heartPoint { get; set; } = null!;

    protected override void OnCreated()
    {
        btnRePlay.Clicked += OnClickReplay;
        btnClose.Clicked += OnClickClose;
    }

    /// <param name="pProxy">How the lost battle was entered.</param>
    /// <param name="view">Only a battle can be begun again.</param>
    /// <param name="doJob">What leaving does.</param>
    public void OnInit(PlayerProxy pProxy, ShootView? view, Action? doJob)
    {
        (this.view, this.doJob, level) = (view, doJob, pProxy.param.choosenFieldID);
        pProxy.changeParam(pProxy.param.gameType);
        mTextLv.Text = Texts.Say("LEVEL {0}", DataManager.Instance.csvData.GetLevelByID(level)?.realID ?? level);
        heartPoint.Active = !BattleLinks.Instance.IsOpenRanking;
        if (!heartPoint.Active)
            return;
        int hearts = Math.Clamp(Player.instance.hp, 0, Global.physicalStandard);
        for (int i = 0; i < heartPoint.ChildCount; i++)
            heartPoint.Child(i)["Full"].Active = i < hearts;
        if (hearts > 0)
            Tween.Delay(Require<ClipPlayer>().Length("FailPanelAni"), () => heartPoint.Child(hearts - 1).Require<ClipPlayer>().Play("PhysiclHeartAni"), Object);
        OnPhysiclValueChange();
    }

    public void OnPhysiclValueChange()
    {
        int points = Player.instance.hp;
        // The wait for the next point begins with the first one lost.
        if (points >= Global.physicalStandard)
            Preferences.SetInt(Global.timeStampChange, Utils.GetCurrentTimeUnix());
        Player.instance.SetHp(Math.Max(points - 1, 0));
        btnRePlay.Object.Active = points > 1;
    }

    private void OnClickReplay() => Replay(level);

    private void OnClickClose()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        doJob?.Invoke();
    }

    public void Replay(int id)
    {
        if (!view)
            return;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Global.currLevel = id;
        QuitView.Replay(view, id, GlobalDataSource.Instance.EnterLevel);
    }
}
