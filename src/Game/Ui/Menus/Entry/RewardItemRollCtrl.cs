namespace Windage.Ui.Menus.Entry;

/// <summary>A prize and its picture; 0 for one of which there is nothing more to say.</summary>
public readonly record struct RewardRollEntity(int weaponID, Sprite? rewardSp);

/// <summary>A prize on the reel before a level, or alone once it is won.</summary>
public sealed class RewardItemRollCtrl : Component
{
    private const float Height = 80;

    [Child("Icon")] public Image rewardIcon { get; set; } = null!;
    [Child("Text")] public Label weaponPower { get; set; } = null!;

    public void SetRewardNativeSize(RewardRollEntity reward)
    {
        rewardIcon.Sprite = reward.rewardSp;
        DisplayWeaponAttribute(reward.weaponID);
    }

    /// <summary>Where the reel has pictures alone.</summary>
    public void SetReward80size(RewardRollEntity reward)
    {
        rewardIcon.Object.Rect!.Anchored = Vector2.Zero;
        rewardIcon.Object.Rect.SizeDelta = rewardIcon.Object.Rect.SizeDelta with { Y = Height };
        SetRewardNativeSize(reward);
    }

    /// <summary>How often the level's gold counts; a weapon's power, or its grade where power can't be improved.</summary>
    public void DisplayWeaponAttribute(int weaponId) => weaponPower.Text = weaponId switch
    {
        RewardRandomInfo.DoubleGold => "x2",
        RewardRandomInfo.TripleGold => "x3",
        _ => DataManager.Instance.csvData.GetWeaponByid(weaponId) is not { } weapon ? ""
            : StateLinks.Instance.Switches.IsWeaponLevelUp ? $"[:power] {EntryDraw.PowerOf(weapon)}"
            : $"[:{GlobalDataSource.GetWeaponGrade(weapon.grade)?.Name}]",
    };
}
