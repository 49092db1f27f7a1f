namespace Windage.Battle.Flow;

/// <summary>Holds a battle and lets it go on, while a panel or an advert covers it.</summary>
public sealed class PauseCtrl : Component
{
    /// <summary>The clock of a time level ran; during its count-down it doesn't yet.</summary>
    private bool timerRan;

    /// <summary>The creatures stand still for another reason already.</summary>
    private bool s_openInPause;
    private int holders;

    public ShootView view { get; set; } = null!;
    [Hidden] public bool Pause { get; private set; }

    public void PauseOrStart(bool isPause)
    {
        if (!view.shooter)
            return;
        if (!Pause)
            timerRan = view.timerEnable;
        Pause = isPause;
        view.OnPause(isPause);
        view.targetMgr?.OnPauseOrStart(view.mMediator.CurPlayer.curRound, isPause ? 0 : 1);
        view.targetStateContrlUI?.OnPauseOrStart(isPause);
        if (!isPause && view.IsTimeLevel)
            view.timerEnable = timerRan;
    }

    /// <summary>The creatures stand still too, also when a shot lands meanwhile. Of several who hold a battle, the last lets it go on.</summary>
    public void HoldAll(bool isPause)
    {
        holders = Math.Max(holders + (isPause ? 1 : -1), 0);
        if (holders > (isPause ? 1 : 0))
            return;
        if (isPause)
            s_openInPause = BattlePause.IsHeld;
        PauseOrStart(isPause);
        if (!s_openInPause && !ShootMediator.isMatch)
            EventBus.Broadcast(isPause ? "Pause" : "Play");
    }

    protected override void Tick()
    {
        if (Pause && view.IsTimeLevel)
            view.timerEnable = false;
    }
}
