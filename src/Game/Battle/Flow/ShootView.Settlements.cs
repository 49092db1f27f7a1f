namespace Windage.Battle.Flow;

// Results over the battle's own screen, for builds that show them in place of the result panels.
public sealed partial class ShootView
{
    /// <summary>A target that wins the crown was hit.</summary>
    [Hidden] public bool isGetCrown { get; set; }

    /// <summary>The box of rewards on the battle's screen.</summary>
    [Child(Optional = true)] public SceneObject? boxTrans { get; set; }

    /// <summary>Each is false, and calls nothing, where the result is missing.</summary>
    public bool SettleOfWin(PlayerShootParam result, Action? done) => OpenSettlement("UnPack/SettlePanelOfWinNew", result, done) is not null;

    public bool SettleOfCrown(PlayerShootParam result, Action? done) =>
        OpenSettlement(UIManager.isNewCrownSettle ? "UnPack/SettlePanelOfCrownNew" : "UnPack/SettlePanelOfCrown", result, done) is not null;

    /// <summary>The reward box flies into the result, which then takes the screen.</summary>
    public bool CountdownLevelSettle(PlayerShootParam result)
    {
        if (OpenSettlement("UnPack/CountDowSettle", result, null) is not { } settlement)
            return false;
        if (!boxTrans || settlement.BoxPlace is not { } place)
        {
            Enter();
            return true;
        }
        boxTrans.SetParent(place.Parent, keepWorld: true);
        Show(boxTrans, true);
        Tween.Scale(boxTrans, Vector3.One, FadeSeconds);
        settling = Tween.Move(boxTrans, place.Position, FadeSeconds).Done(Enter);
        return true;

        void Enter()
        {
            if (rectTop)
                Tween.MoveAnchored(rectTop, new Vector2(rectTop.Rect!.Anchored.X, TopAside), FadeSeconds);
            settlement.PalyEnterAni();
            Show(boxTrans, false);
        }
    }

    private IBattleSettlement? OpenSettlement(string template, PlayerShootParam result, Action? done)
    {
        if (Resources.Load<Template>(template)?.Instantiate(Object).Get<IBattleSettlement>() is not { } settlement)
            return null;
        HideWind();
        settlement.Settle(this, result, proChallengData, done);
        return settlement;
    }
}
