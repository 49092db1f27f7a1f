namespace Windage.Battle.Flow;

// What the first levels tell a new player.
public sealed partial class ShootView
{
    private const float ShotGuideAfter = 2.5f;
    private const int LevelOne = 1, HowToShoot = 2, Crown = 3;

    private IGuidePanel? guidePanel;

    bool IShooterView.GuideLevel(Action done) => CreatGuidePanel(isInitWords: false, done);

    bool IShooterView.GuideShot(Action done)
    {
        if (!UIManager.ExecuteGuideAni(CurPlayer.choosenFieldID))
            return false;
        Game.DelayedCall(() =>
        {
            if (this && !CreatGuidePanel(isInitWords: true, done))
                done();
        }, ShotGuideAfter);
        return true;
    }

    /// <summary>False when the level has nothing to tell.</summary>
    public bool CreatGuidePanel(bool isInitWords, Action? done)
    {
        int level = CurPlayer.choosenFieldID;
        if (!UIManager.ExecuteGuideAni(level))
            return false;
        if (guidePanel is { } old && old.Object)
            old.Object.Destroy();
        guidePanel = Resources.Load<Template>("UnPack/Guide")?.Instantiate(Object).Get<IGuidePanel>();
        guidePanel?.OnInit(isInitWords ? HowToShoot : level == 1 ? LevelOne : Crown, this, done);
        return guidePanel is not null;
    }

    void IShooterView.OnPrepareShoot(float length) => uiProgressTip?.OnPrepareShoot(length);
    void IShooterView.OnCancelPrepare() => uiProgressTip?.OnCancelPrepare();
}
