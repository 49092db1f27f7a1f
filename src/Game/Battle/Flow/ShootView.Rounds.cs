/*
 * Runs a level from the moment the shooter is ready: it shows lessons and rewards, then starts the
 * round at once, after a countdown, or behind the announcement of a wave. OnShootReady picks the
 * path, and the paths meet in RoundStart, which shows the round's targets and may draw wind. Later
 * starts come through NewRoundStart and OnRoundChanged; in levels with waves they raise
 * readyForRoundStart, and OnWaveChange lowers it again when the wave begins. Pending starts are
 * kept in tweens that OnPause holds and resumes. Tick counts time only while timerEnable is set.
 */
using System.Globalization;

namespace Windage.Battle.Flow;

// Rounds and waves, the wind, the clock of time levels.
public sealed partial class ShootView
{
    /// <summary>
    /// Seconds. A weapon reward holds the start back by RewardShow; BuffShow puts off only the buff
    /// itself, when the item state is Gold, and adds nothing to the start.
    /// </summary>
    private const float RewardShow = 2, BuffShow = 1;

    /// <summary>The last level that shows how to aim.</summary>
    private const int LastLesson = 2;
    private const int BoltText = 50033, AppleText = 50035, ClownText = 50036;

    /// <summary>
    /// Pending work: m_ani is the countdown's animation, m_ctrlDelayCall the wait before the clock
    /// or the wave's announcement, ltdAniStart the wait for the ready animation. OnPause and
    /// OnDestroyed reach pending starts through these fields.
    /// </summary>
    private Tween? m_ani, m_ctrlDelayCall, ltdAniStart;

    /// <summary>Calls to <see cref="RoundStart"/>; the wind turns with them.</summary>
    private int reCalcWindCount;

    /// <summary>The clock of a time level runs.</summary>
    [Hidden] public bool timerEnable { get; set; }
    [Hidden] public float elapsedTime { get; private set; }
    [Hidden] public Action<float>? OnElapsedTimeUpdate { get; set; }

    private BattlePlayerInfo CurPlayer => mMediator.CurPlayer;

    /// <summary>The shooter can shoot: the level begins.</summary>
    public void OnShootReady()
    {
        World.Current.Shared<PictureWork>().Begin();
        Object.GetInChildren<IEntryAward>(inactive: true)?.CheckCurrAward(proChallengData!);
        DisplayUseItem();
        // Both conditions have to hold: level 2 shows the hand while maxlevel is 0 or 1, but not
        // when it is played again with maxlevel at 2.
        Show(goHand, CurPlayer.choosenFieldID <= LastLesson && PlayerProxy.Instance.maxlevel < LastLesson);
        if (weaponType.IsShotgun() && Tables.GetLevelByID(CurPlayer.choosenFieldID)?.crownPower > 0)
            firstWords?.Tell(BoltText);
        // A newcomer sees a figure among rings and shoots it.
        if (targetMgr?.targets.FindAll(static t => t.Kind == TargetController.ObstacleType.Woman) is { Count: > 0 } friends)
        {
            scoreView?.ShowHeart();
            if (friends.Exists(static t => t.m_targetData.Child.Length > 0))
                firstWords?.Tell(AppleText);
        }
        // Nobody guesses that his box counts nothing.
        if (targetMgr?.targets.Exists(static t => t.aniPlayer is Targets.Breakables.ClownController) == true)
            firstWords?.Tell(ClownText);
        // The lambda reads Mistakes.HelpText anew at each call, so its answer can change after
        // this line, whatever help held.
        if (Mistakes.HelpText is > 0 and var help)
            firstWords?.Tell(help, static () => Mistakes.HelpText > 0);
        ItemState items = GetUseItemState();
        // The switch below sets this wait and doesn't add to it: a weapon from a level item
        // together with a weapon reward still waits 2 seconds, not 4.
        float delay = items == ItemState.Weapon ? RewardShow : 0;
        switch (RewardRandomInfo.CheckReward(CurPlayer.choosenFieldID))
        {
            case LotteryResults.RewardWeapon:
                // A weapon of a level item is used up first.
                if (items != ItemState.Weapon)
                    rewardCtrl?.OnObtainsTheReward();
                delay = RewardShow;
                break;
            case LotteryResults.RewardBuff when items == ItemState.Gold:
                Tween.Delay(BuffShow, () => rewardCtrl?.OnObtainsTheReward(), Object);
                break;
            case LotteryResults.RewardBuff:
                rewardCtrl?.OnObtainsTheReward();
                break;
        }
        // A start still pending from an earlier call is dropped, or it would go off besides the
        // new one.
        m_ani?.Cancel();
        m_ctrlDelayCall?.Cancel();
        if (IsTimeLevel)
        {
            m_ani = countDownstart?.PlayCountDownAni(delay);
            BattleDataSource.Tell(UIMessageContent.OpenTimerAnimation);
            // With a delay of 2 and an animation of 3 seconds, clock and round start after 5.
            // Without a countdown piece the length counts as 0.
            m_ctrlDelayCall = Tween.Delay(delay + (countDownstart?.GetAniLength() ?? 0), () =>
            {
                timerEnable = true;
                RoundStart();
            }, Object);
        }
        else if (mMediator.MaxRound > 0)
        {
            // OnWaveChange turns back unless this is set, and the delayed call below relies on it.
            readyForRoundStart = true;
        }
        else
        {
            // LoadScene has already called RoundStart for such a level, so this is normally the
            // second call, the first at which InitWind can draw.
            RoundStart();
        }
        if (mMediator.MaxRound > 0)
            m_ctrlDelayCall = Tween.Delay(delay, OnWaveChange, Object);
    }

    /// <summary>
    /// In levels without waves this also runs between shots of one round, which is how the wind can
    /// change within it.
    /// </summary>
    public override void RoundStart()
    {
        int round = CurPlayer.curRound;
        targetMgr!.showRoundTarget(round);
        InitWind();
        // Targets play their entry only while no arrow is counted; a repeated start would
        // otherwise send them in again.
        if (CurPlayer.curArrow > 0)
            return;
        foreach (TargetObject target in targetMgr.GetRoundTargets(round))
            if (target.animator)
                target.animator.SetBool("PlayAdmission", true);
    }

    /// <summary>The first start of a battle draws no wind, the second does, then every so many.</summary>
    private void InitWind()
    {
        // Turns back before the count, so starts without wind don't shift the rhythm.
        if (!BattleLinks.Instance.OpenWind || !IsOpenWindScrene)
            return;
        int before = reCalcWindCount++;
        LevelDefine? level = Tables.GetLevelByID(CurPlayer.choosenFieldID);
        // With windChange 3, wind is drawn when before is 1, 4 and 7: at the second, fifth and
        // eighth start. Math.Max turns a zero into 1, which avoids a division by zero and draws at
        // each start from the second on.
        if (before == 0 || (before - 1) % Math.Max(level?.windChange ?? 1, 1) != 0)
            return;
        WindManager wind = WindManager.Instance;
        int round = CurPlayer.curRound;
        // The casts cut off fractions: a windMax of 0.9 becomes 0, and CalcWind leaves the air
        // still below 1.
        wind.CalcWind(new RoundFactorGCfg
        {
            ID = round, GroupID = round, WindRate = 90, MinWindPower = (int)(level?.windMin ?? 0), MaxWindPower = (int)(level?.windMax ?? 0),
            TargetGroupID = round.ToString(CultureInfo.InvariantCulture),
        });
        // Told even when the draw left the air still, so that the indicator and the field don't
        // keep the previous wind.
        windUI?.showWindUI(wind.getActivatedWind, wind.getActivatedWindWithBuff);
        fieldMgr?.windTakeEffect(wind.getActivatedWind);
        if (wind.realWind == default)
            return;
        headShots?.MakeRoom();
        firstWords?.Tell(Mistakes.WindText);
    }

    /// <summary>A companion takes the wind away, or lets it blow again.</summary>
    public void OnHandleWind(bool disable)
    {
        // IsDisableWind still holds the previous state here, so it must be written afterwards. A
        // false shows the indicator only if the wind had been taken away before.
        if (windUI is { } wind && (disable || IsDisableWind))
            wind.Object.Active = !disable;
        IsDisableWind = disable;
    }

    [Hidden] public bool IsDisableWind { get; private set; }

    public override void NewRoundStart()
    {
        if (!shooter)
            return;
        ShootData? shot = CurPlayer.curShoot;
        switch (CurPlayer.tempWeaponType)
        {
            case TemporaryWeaponType.Pistol:
                // The pistol's shots are looked up by useItemCurShootCount; without an entry,
                // curShoot is used.
                shot = CurPlayer.curShootDataDict.GetValueOrDefault(CurPlayer.useItemCurShootCount) ?? shot;
                shooter.resetPreArrow();
                break;
            case TemporaryWeaponType.Grenade:
                if (grenadeEffectCtrl)
                    grenadeEffectCtrl.ShowEffect(false, 0);
                shooter.resetPreArrow();
                break;
            default:
                if (shot is null || shooter.getNewOrResetArrow(shot.getHited, EnvMaterials.None, shot.targetType))
                    shooter.resetPreArrow();
                else
                    shooter.getNewArrow();
                break;
        }
        // A shot of another round means that the round has moved on. The |= keeps a flag that is
        // already raised. Within the same round, only levels without waves start again here.
        if (shot is null || shot.round != CurPlayer.curRound)
            readyForRoundStart |= mMediator.MaxRound > 0;
        else if (mMediator.MaxRound == 0)
            RoundStart();
        shooter.PlayerOnReady(isCancelShoot: false, isNewRound: readyForRoundStart, needFillBullets: false);
        GiveBackWeapon();
        if (!HasBullets)
            TakeOther();
    }

    /// <summary>The next round has come: its wave is announced. Only shotgun levels have waves.</summary>
    public void OnRoundChanged(int round)
    {
        if (round == 0)
            return;
        if (readyForRoundStart)
            DragProcessor.IsActivated = false;
        // Whatever is lent to the player meanwhile.
        if (!weaponType.IsShotgun() && weaponType != WeaponType.Machinegun)
            return;
        readyForRoundStart = true;
        OnWaveChange();
    }

    /// <summary>
    /// Announces the wave, waits out the ready animation, then starts the round. The flag falls
    /// only in the delayed call, so NewRoundStart reports a new round throughout the announcement.
    /// </summary>
    private void OnWaveChange()
    {
        if (mMediator.MaxRound == 0 || !readyForRoundStart)
            return;
        int round = CurPlayer.curRound;
        ShowWaveTips(round);
        BattleDataSource.Instance.wave = round;
        targetStateContrlUI?.PlayReadyAni();
        // The strip and BattleDataSource get the round captured above, while RoundStart reads
        // curRound when the wait is over.
        ltdAniStart = Tween.Delay(targetStateContrlUI?.ReadyTime() ?? 0, () =>
        {
            readyForRoundStart = false;
            RoundStart();
            targetStateContrlUI?.OnWaveInit(targetMgr!, round);
            BattleDataSource.Instance.OnWaveInit(round);
        }, Object);
    }

    private void ShowWaveTips(int round)
    {
        if (waveCount && waveCount.GetInChildren<Label>(inactive: true) is { } number)
        {
            waveCount.Active = true;
            // Rounds count from 0, players from 1: round 2 reads 3.
            number.SetNumber(round + 1);
        }
        SetWeaponClickable(true);
        // LoadScene has already set the count for the round that opens the level.
        if (round > 0)
            targetStateContrlUI?.SetTargetCount(targetMgr!, round);
    }

    /// <summary>No touch of the battle counts any more.</summary>
    public void OnLevelEnd() => DragProcessor.IsActivated = false;

    // ---- the clock

    protected override void Tick()
    {
        if (!timerEnable)
            return;
        elapsedTime += Time.Delta;
        SetCountDown(elapsedTime);
        OnElapsedTimeUpdate?.Invoke(elapsedTime);
    }

    /// <summary>
    /// Passes on the whole seconds left and the share left: of 60 seconds with 15.5 gone, 45 and
    /// about 0.74. Without a time limit it turns back, which also avoids a division by zero.
    /// </summary>
    private void SetCountDown(float elapsed)
    {
        if (countDown is not { } clock || CurPlayer.initedSecord <= 0)
            return;
        // The clock appears on the first call, which OnStart makes with 0, before the countdown
        // has run.
        if (!clock.Object.Active && IsTimeLevel)
        {
            clock.Object.Active = true;
            Show(TargetScoreStar, false);
        }
        clock.OnCountDown(CurPlayer.initedSecord - (int)elapsed, 1 - elapsed / CurPlayer.initedSecord);
    }

    /// <summary>The battle is held: its clocks, banners and pending starts too.</summary>
    public override void OnPause(bool isPause)
    {
        foreach (int clocks in (ReadOnlySpan<int>)[TimerSystemId.Normal, TimerSystemId.Alert_special])
            TimerSystemManager.Instance.SetTimerSystemTimeScale(clocks, isPause ? 0 : 1);
        BattleDataSource.Instance.HoldBattery(isPause);
        // Held in levels of either kind, since it delays the clock in one and the wave in the
        // other.
        Hold(m_ctrlDelayCall);
        if (IsTimeLevel)
        {
            Hold(m_ani);
            countDownstart?.PauseAni(isPause);
        }
        else
        {
            Hold(ltdAniStart);
            targetStateContrlUI?.PauseReadyAni(isPause);
        }
        foreach (ILevelItemCell cell in mItemCellList)
            cell.OnPause(isPause);

        void Hold(Tween? call)
        {
            if (isPause)
                call?.Pause();
            else
                call?.Resume();
        }
    }
}
