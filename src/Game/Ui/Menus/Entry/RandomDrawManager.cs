using Windage.Ui.Hud;

namespace Windage.Ui.Menus.Entry;

/// <summary>The reel on the card before a level: spins once, and what it stops at is the player's for that level.</summary>
public sealed class RandomDrawManager : Component
{
    /// <summary>Said once it stands: from <see cref="Turns"/> until then nobody goes in.</summary>
    public const string CloseRoll = "CLOSE_ROLL_ANIMATION";

    private const string Rotate = "RandomRotateAni", Stop = "RandomAnimation", Roll = "SE_ROLL", RollStop = "SE_ROLL_STOP", Locked = "RandomLevelUnlock";
    private const float Spins = 2, Pause = 0.5f;

    /// <summary>From this level on there is a reel; there it turns for nothing.</summary>
    private const int getAwardLevel = 13;

    private EntryDraw? draw;
    private int level;

    [Child("Window/Reel")] public SceneObject rewardRollList { get; set; } = null!;
    [Child] public Button btnFree { get; set; } = null!;
    [Child] public RewardedAdButton btnAD { get; set; } = null!;
    [Child] public Button goUnlock { get; set; } = null!;

    /// <summary>Says for how long the prize is his.</summary>
    [Child] public SceneObject Yours { get; set; } = null!;
    public ClipPlayer randomAni { get; set; } = null!;

    public event Action? Turns;

    public bool IsFree => btnFree.Object.Active;

    private static SoundManager Sound => SoundManager.Instance;

    protected override void OnCreated()
    {
        btnFree.Clicked += PlayRandomAni;
        goUnlock.Clicked += PlayTipAni;
        btnAD.Answered += watched =>
        {
            if (watched)
                PlayRandomAni();
        };
    }

    /// <summary>Decides what the reel will give, or shows what it has given for that level.</summary>
    public void SetExhibitionInfo(LevelDefine level)
    {
        this.level = level.ID;
        int won = RewardRandomInfo.GetRewardItemID(level.ID);
        btnFree.Object.Active = won == 0 && level.ID == getAwardLevel;
        btnAD.Object.Active = won == 0 && level.ID > getAwardLevel;
        goUnlock.Object.Active = level.ID < getAwardLevel;
        Yours.Active = won > 0;
        goUnlock.Object["Text"].Require<Label>().Text = $"{Texts.GetLanguage(60013)} {getAwardLevel}";
        if (won > 0)
        {
            ShowReel([won, won, won]);
            return;
        }
        draw = new EntryDraw(level, RewardRandomInfo.RandomCount, World.Current.Dice);
        ShowReel(draw.Reel);
        if (IsFree)
            FingerGuide.ShowGuideHand(btnFree.Object, Vector3.Zero, FingerGuide.FingerDirection.Right, isWorldPos: false);
    }

    private void ShowReel(int[] reel)
    {
        for (int i = 0; i < reel.Length; i++)
            Show(reel[i], rewardRollList.Child(i)["Icon"].Require<Image>(), rewardRollList.Child(i)["Text"].Require<Label>());
    }

    /// <summary>A weapon with its power, or its grade where power can't be improved; or how often the level's gold counts.</summary>
    public static void Show(int id, Image icon, Label text)
    {
        WeaponDefine? weapon = RewardRandomInfo.GetRewardType(id) == LotteryResults.RewardWeapon ? DataManager.Instance.csvData.GetWeaponByid(id) : null;
        icon.Sprite = Items.Icon(weapon is null ? "coin" : $"Weapon/WeaponDiagram/{id}");
        text.Text = weapon is null ? id == 100 ? "x2" : "x3"
            : StateLinks.Instance.Switches.IsWeaponLevelUp ? $"[:power] {EntryDraw.PowerOf(weapon)}"
            : $"[:{GlobalDataSource.GetWeaponGrade(weapon.grade)?.Name}]";
    }

    /// <summary>Not open yet.</summary>
    private void PlayTipAni() => randomAni.Play(Locked);

    private void PlayRandomAni()
    {
        if (draw is null)
            return;
        btnFree.Object.Active = btnAD.Object.Active = false;
        FingerGuide.CloseGuid();
        Turns?.Invoke();
        BattleLinks.Instance.UpdateTaskPrograss(TaskConditionType.WatchRollerAD, 0);
        randomAni.Play(Rotate);
        Sound.Play(Roll, loop: true);
        // Won with the press: whoever leaves now has it all the same.
        RewardRandomInfo.SetRewardID(level, draw.rewardItemId);
        RewardRandomInfo.RandomCount++;
        Tween.Delay(Spins, () =>
        {
            Sound.Stop(Roll);
            Sound.Play(RollStop);
            randomAni.Play(Stop);
            Tween.Delay(randomAni.Length(Stop) + Pause, Stand, Object);
        }, Object);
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
