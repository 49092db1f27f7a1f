namespace Windage.Ui.Hud.Pieces;

// The bubble that gives something for an advert in the middle of a battle. What it gives depends on the level.
public sealed partial class RewardInfoContrl
{
    public enum Enum_RewardItemType { none, Time, Bullet, AttackRange }

    private const int RewardSeconds = 15, RewardBullets = 2, RewardRange = 3;
    private const float Patience = 3, Flight = 0.5f, Turn = 5, SlowTargets = 0.7f;
    private const string OpenAni = "rewardShowOpenAni", CloseAni = "rewardShowCloseAni";

    private ShootView view = null!;

    /// <summary>An offer may still come in this battle.</summary>
    private bool isLoadedReward = true;
    private float t;

    /// <summary>What the entry of the level has promised.</summary>
    private float entryRange = 1;

    /// <summary>The spread was won in this battle, and the factor of a level item that is in force; 0 without one.</summary>
    private bool mReceiveADAttackRange;
    private int mUseItemAttackRange;

    /// <summary>From this level on it is offered by itself. As shipped no level comes so far, since nobody should be asked in the midst of a battle.</summary>
    public int rewardLevel { get; set; } = 999;

    /// <summary>Seconds between two looks whether it can be offered.</summary>
    public float flag { get; set; } = 0.5f;

    /// <summary>Hidden until the level offers it.</summary>
    [Child] public Button btnAD { get; set; } = null!;
    [Child("btnAD/Icon")] public Image offered { get; set; } = null!;
    [Child] public SceneObject rewardBG { get; set; } = null!;
    [Child("rewardBG/getReward")] public ClipPlayer getReward { get; set; } = null!;
    [Child("rewardBG/getReward/btn_receive")] public Button btn_receive { get; set; } = null!;
    [Child("rewardBG/getReward/Text")] public Label rewardText { get; set; } = null!;
    [Child("rewardBG/lightCircul")] public SceneObject lightCircul { get; set; } = null!;

    /// <summary>The reward, which flies to where it counts.</summary>
    [Child("rewardBG/go_ball")] public SceneObject go_ball { get; set; } = null!;

    public Enum_RewardItemType Type
    {
        get
        {
            WeaponType weapon = view.weaponType;
            if (weapon.IsRifle())
                return Enum_RewardItemType.Bullet;
            if (!weapon.IsShotgun())
                return Enum_RewardItemType.none;
            return view.IsTimeLevel ? Enum_RewardItemType.Time : view.mMediator.MaxRound != 0 ? Enum_RewardItemType.AttackRange : Enum_RewardItemType.Bullet;
        }
    }

    private void InitBubble()
    {
        view = Object.GetInParents<ShootView>()!;
        btnAD.Clicked += OnClickAD;
        btn_receive.Clicked += OnReceive;
    }

    protected override void Tick()
    {
        if (!isLoadedReward || (t += Time.Delta) < flag)
            return;
        t = 0;
        if (Level < rewardLevel || GlobalDataSource.Instance.gameType != GameType.Common || !BattleMode.Current.HasOffers
            || !StateLinks.Instance.Ads.HasLoadedFakeRwdAd || view.IsTimeLevel && !view.timerEnable)
            return;
        isLoadedReward = false;
        Offer();
    }

    /// <summary>Offers the level's reward. Some weapons have none.</summary>
    public void Offer()
    {
        if (Type == Enum_RewardItemType.none)
            return;
        offered.Sprite = Picture.Sprite;
        btnAD.Object.Active = true;
    }

    private (Sprite? Sprite, string Text) Picture => Type switch
    {
        Enum_RewardItemType.Time => (Items.Icon("clock"), $"+{RewardSeconds} s"),
        Enum_RewardItemType.Bullet => (Items.Icon("bullet"), $"+{RewardBullets}"),
        _ => (Items.Icon("aim"), $"x{RewardRange}"),
    };

    private void OnClickAD()
    {
        if (StateLinks.Instance.Ads.IsInitialized)
            StateLinks.Instance.Ads.LoadAndShowFakeRwdAd(OnWatched, Patience);
    }

    /// <summary>The advert is over.</summary>
    public void OnWatched(bool watched)
    {
        BattleLinks.Instance.Reports.LogAdInBattle();
        // The battle may have ended meanwhile.
        if (!this || !btnAD.Object.Active)
            return;
        if (!watched)
        {
            EventBus.Broadcast("TIPS_OF_NOAD");
            return;
        }
        btnAD.Object.Active = false;
        (go_ball.Require<Image>().Sprite, rewardText.Text) = Picture;
        (go_ball.LocalPosition, go_ball.LocalScale) = (lightCircul.LocalPosition, Vector3.One);
        getReward.Object.Active = rewardBG.Active = true;
        getReward.Play(OpenAni);
        Tween.Turn(lightCircul, new Vector3(0, 0, 360), Turn).Repeating(Repeat.Loop).InRealTime();
        SoundManager.Instance.Play(GlobalConstans.SE_OPEN_BOX);
        view.pauseCtrl?.HoldAll(true);
    }

    private void OnReceive()
    {
        btn_receive.Interactable = false;
        getReward.Play(CloseAni);
        Tween.Delay(getReward.Length(CloseAni), () =>
        {
            getReward.Object.Active = false;
            btn_receive.Interactable = true;
            switch (Type)
            {
                case Enum_RewardItemType.Time:
                    FlyBall("Score", () => view.OnRewardTime(RewardSeconds));
                    break;
                case Enum_RewardItemType.Bullet:
                    FlyBall("Bullets", () => view.OnRewardBulltes(RewardBullets));
                    break;
                case Enum_RewardItemType.AttackRange:
                    FlyBall("Crosshair", () =>
                    {
                        mReceiveADAttackRange = true;
                        SetRange();
                    });
                    break;
                default:
                    GoOn();
                    break;
            }
        }, Object);
    }

    private void FlyBall(string point, Action arrived) => Tween.Move(go_ball, view.points![point].Position, Flight).Done(() =>
    {
        arrived();
        SoundManager.Instance.Play(GlobalConstans.SE_BINGOBOARD);
        Tween.Scale(go_ball, Vector3.Zero, Step).Done(GoOn);
    });

    private void GoOn()
    {
        Tween.CancelAll(lightCircul);
        rewardBG.Active = false;
        view.pauseCtrl?.HoldAll(false);
    }

    /// <summary>All targets of the battle move slower from now on.</summary>
    public void OnReceiveRewardSpeedCut() => FlyBall("Targets", SlowDown);

    private void SlowDown()
    {
        if (view.targetMgr is not { } targets)
            return;
        for (int round = 0; round <= view.mMediator.MaxRound; round++)
            targets.ChangeRoundAnimSpeed(round, SlowTargets);
        view.targetStateContrlUI?.OnChangeTargetSpeed();
        targets.SetDestroyDelay(view.mMediator.CurPlayer.curRound);
    }

    // ---- a shotgun's spread

    public void AddEntryRange(int percent)
    {
        entryRange = 1 + percent / 100f;
        SetRange();
    }

    public void UseItemAddAttackRange(int factor)
    {
        mUseItemAttackRange = factor;
        SetRange();
    }

    public void UseItemReduceAttackRange()
    {
        mUseItemAttackRange = 0;
        SetRange();
    }

    /// <summary>What was won and what an item gives widen it together; the crosshair tells both.</summary>
    private void SetRange()
    {
        Player.instance.SetShotgunRangeRatio(entryRange * (mReceiveADAttackRange ? RewardRange : 1) * Math.Max(mUseItemAttackRange, 1));
        ReplaceCrossHair();
    }

    private void ReplaceCrossHair()
    {
        if (StaticObjectManager.goCrossHair is not { } crosshair || !crosshair)
            return;
        if (crosshair.FindDeep("ItemRange") is { } ofItem)
            ofItem.Active = mUseItemAttackRange > 0;
        if (crosshair.FindDeep("RewardRange") is { } ofReward)
            ofReward.Active = mReceiveADAttackRange;
    }
}
