using Windage.Engine.Animation;
using Windage.Engine.Ui;
using Windage.Ui.Hud;

namespace Windage.Ui.Menus.Entry;

/// <summary>The reel on the card before a level: spins once, and what it stops at is the player's for that level.</summary>
public sealed class RandomDrawManager : Component
{
    public const string CloseRoll = "CLOSE_ROLL_ANIMATION";

    private const string Rotate = "RandomRotateAni", Stop = "RandomAnimation", Locked = "RandomLevelUnlock", Roll = "SE_ROLL", RollStop = "SE_ROLL_STOP";
    private const float Spins = 2, Stands = 0.5f;

    private EntryDraw? draw;
    private int level;

    [Child("Window/Reel")] public SceneObject rewardRollList { get; set; } = null!;
    public ClipPlayer randomAni { get; set; } = null!;

    private static SoundManager Sound => SoundManager.Instance;

    /// <summary>Decides what the reel will give.</summary>
    public void SetExhibitionInfo(LevelDefine level)
    {
        this.level = level.ID;
        draw = new EntryDraw(level, RewardRandomInfo.RandomCount, World.Current.Dice);
        int[] reel = draw.Reel;
        for (int i = 0; i < reel.Length; i++)
            Show(rewardRollList.Child(i), reel[i]);
    }

    /// <summary>A weapon with its power, or how often the level's gold counts.</summary>
    private static void Show(SceneObject cell, int id)
    {
        bool isWeapon = RewardRandomInfo.GetRewardType(id) == LotteryResults.RewardWeapon;
        cell["Icon"].Require<Image>().Sprite = Items.Icon(isWeapon ? $"Weapon/WeaponDiagram/{id}" : "coin");
        WeaponDefine? weapon = isWeapon ? DataManager.Instance.csvData.GetWeaponByid(id) : null;
        cell["Text"].Require<Label>().Text = weapon is null ? id == 100 ? "x2" : "x3"
            : $"[:power] {EntryDraw.PowerOf(weapon)}";
    }

    /// <summary>Not open yet.</summary>
    public void PlayTipAni() => randomAni.Play(Locked);

    public void PlayRandomAni()
    {
        if (draw is null)
            return;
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
            Tween.Delay(randomAni.Length(Stop) + Stands, static () =>
            {
                Sound.Play("SE_PITH_ON");
                EventBus.Broadcast(CloseRoll);
            }, Object);
        }, Object);
    }

    protected override void OnDestroyed() => Sound.Stop(Roll);
}
