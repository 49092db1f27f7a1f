namespace Windage.Battle.Flow;

// Levels in which hitting the wrong thing ends the battle.
public sealed partial class ShootMediator
{
    /// <summary>After a while goes on to what follows a shot; after a hit obstacle, that is the end. Without a delay nothing comes.</summary>
    public void NextRoundStartCallBack(float delay, TargetObject? obstacle = null)
    {
        if (delay <= 0)
            return;
        if (obstacle is { targetCtrl: { } hit })
            Later(Math.Max(delay, hit.DelayMatchedTime), HitObstcleGameOver);
        else
            Later(delay, () => NextRoundStart(costBullet: true));
    }

    /// <summary>Lost, without a result screen: an advert where one is due, then the lobby.</summary>
    public void HitObstcleGameOver()
    {
        if (!Close())
            return;
        BattleDataSource.Instance.CloseBattleUI();
        playerProxy.shootParam = Result(ShootPhase.Fail);
        playerProxy.forBGPhase = ShootPhase.Fail;
        BattleLinks.Instance.Reports.MissionFailed($"{challenge.ID}", "");
        StateLinks.Instance.Ads.PlayInterstitialAd();
        OnGameOver();
    }
}
