using Windage.Ui.Hud;

namespace Windage.Ui.Menus.Entry;

/// <summary>The reel on the card before a level: spins once, and what it stops at is the player's for that level, or for that weapon's stage.</summary>
public sealed class RandomDrawManager : Component
{
    /// <summary>Said once it stands: from <see cref="Turns"/> until then nobody goes in.</summary>
    public const string CloseRoll = "CLOSE_ROLL_ANIMATION";

    private const string Rotate = "RandomRotateAni", Stop = "RandomAnimation", Roll = "SE_ROLL", RollStop = "SE_ROLL_STOP", Locked = "RandomLevelUnlock", Unlocks = "RandomUnlockAni";
    private const string path = "Weapon/RandomDrawWeaponIcon/";
    private const float Spins = 2, Pause = 0.5f, Slowly = 0.5f;

    private static readonly int[] StagePrizes = [300, 301, 302];

    /// <summary>A stage's reel has no level.</summary>
    private int level, stageLevel;
    private int rewardItemId;

    [Child("Window/Reel")] public SceneObject rewardRollList { get; set; } = null!;
    [Child] public Button btnFree { get; set; } = null!;
    [Child] public RewardedAdButton btnAD { get; set; } = null!;
    [Child] public Button goUnlock { get; set; } = null!;

    /// <summary>Says for how long the prize is his.</summary>
    [Child] public SceneObject Yours { get; set; } = null!;
    public ClipPlayer randomAni { get; set; } = null!;

    public event Action? Turns;

    private static SoundManager Sound => SoundManager.Instance;

    protected override void OnCreated()
    {
        btnFree.Clicked += PlayRandomAni;
        goUnlock.Clicked += PlayTipAni;
        randomAni.SetSpeed(Locked, Slowly);
        btnAD.Answered += watched =>
        {
            if (!watched)
                return;
            BattleLinks.Instance.UpdateTaskPrograss(TaskConditionType.WatchRollerAD, 0);
            PlayRandomAni();
        };
    }

    // ---- what it shows

    /// <summary>Decides what the reel will give.</summary>
    public void SetExhibitionInfo(int challengeID)
    {
        level = challengeID;
        EntryDraw draw = new(DataManager.Instance.csvData.GetLevelByID(level)!, RewardRandomInfo.RandomCount, World.Current.Dice);
        rewardItemId = draw.rewardItemId;
        SetItemSortOrder(draw.Reel);
    }

    public void SetExhibitionInfo_stage(int stageID)
    {
        stageLevel = stageID;
        GetExhibitionItem_stage();
    }

    private void GetExhibitionItem_stage()
    {
        rewardItemId = World.Current.Dice.Pick(StagePrizes);
        SetItemSortOrder_stage([.. StagePrizes, rewardItemId, .. StagePrizes]);
    }

    /// <summary>What it has given for that level.</summary>
    public void OnHaveBeenRewarded(int rewardID)
    {
        SetItemSortOrder([rewardID, rewardID, rewardID]);
        Yours.Active = true;
    }

    public void OnHaveBeenRewarded_stage(int rewardID)
    {
        SetItemSortOrder_stage([rewardID, rewardID, rewardID]);
        Yours.Active = true;
    }

    private void SetItemSortOrder(int[] reel)
    {
        for (int i = 0; i < reel.Length; i++)
            Picture(i).SetRewardNativeSize(new(reel[i], Items.Icon(path + reel[i] + (reel[i] >= RewardRandomInfo.DoubleGold ? "New" : ""))));
    }

    private void SetItemSortOrder_stage(int[] reel)
    {
        for (int i = 0; i < reel.Length; i++)
            Picture(i).SetReward80size(new(0, Items.Icon(path + reel[i])));
    }

    private RewardItemRollCtrl Picture(int index) => rewardRollList.Child(index).Require<RewardItemRollCtrl>();

    // ---- how it opens

    /// <summary>Not open yet.</summary>
    public void PlayTipAni()
    {
        goUnlock.Object.Active = true;
        randomAni.Play(Locked);
    }

    /// <summary>Where it is new the lock goes first, and it turns for nothing; later for an advert.</summary>
    public void PlayEnterAni(int level, int getAwardLevel)
    {
        if (level != getAwardLevel)
        {
            btnAD.Object.Active = true;
            return;
        }
        goUnlock.Object.Active = true;
        randomAni.Play(Unlocks);
        Tween.Delay(randomAni.Length(Unlocks), () =>
        {
            Sound.Play("SE_OPEN_BOX");
            goUnlock.Object.Active = false;
            btnFree.Object.Active = true;
            FingerGuide.ShowGuideHand(btnFree.Object, Vector3.Zero, FingerGuide.FingerDirection.Right, isWorldPos: false);
        }, Object);
    }

    // ---- the draw

    private void PlayRandomAni()
    {
        btnFree.Object.Active = btnAD.Object.Active = false;
        FingerGuide.CloseGuid();
        Turns?.Invoke();
        randomAni.Play(Rotate);
        Sound.Play(Roll, loop: true);
        OnClickRewardAd();
        RewardRandomInfo.RandomCount++;
        Tween.Delay(Spins, () =>
        {
            Sound.Stop(Roll);
            Sound.Play(RollStop);
            randomAni.Play(Stop);
            Tween.Delay(randomAni.Length(Stop) + Pause, Stand, Object);
        }, Object);
    }

    /// <summary>Won with the press: whoever leaves now has it all the same.</summary>
    private void OnClickRewardAd()
    {
        if (stageLevel > 0)
            RewardRandomInfo.SetRewardID_stage(stageLevel, rewardItemId);
        else
            RewardRandomInfo.SetRewardID(level, rewardItemId);
    }

    private void Stand()
    {
        Sound.Play("SE_PITH_ON");
        Yours.Active = true;
        EventBus.Broadcast(CloseRoll);
    }

    protected override void OnDestroyed()
    {
        Sound.Stop(Roll);
        FingerGuide.CloseGuid();
    }
}
