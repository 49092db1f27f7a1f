/*
 * Draws one reward on the path: Init picks its picture, State shows or hides the mark for having
 * it, and Play opens it with sound and clip.
 */
namespace Windage.Rewards.Results;

/// <summary>Something to win on the path of ten levels.</summary>
public sealed class BattleResultItem : Component
{
    public enum SettleRewardType { Box, Key, Coin, Weapon }

    [Child("Body/Icon")] public Image Icon { get; set; } = null!;
    [Child("Body/Got")] public SceneObject Got { get; set; } = null!;

    /// <summary>
    /// The weapon number matters only for Weapon, where it selects the diagram; Box takes the
    /// default chest.
    /// </summary>
    public void Init(SettleRewardType type, int weapon = 0) => Icon.Sprite = Resources.Load<Sprite>(type switch
    {
        SettleRewardType.Weapon => $"Weapon/WeaponDiagram/{weapon}",
        SettleRewardType.Key => "key",
        SettleRewardType.Coin => "coin",
        _ => "chest",
    });

    public void State(bool complete) => Got.Active = complete;

    public void Play()
    {
        SoundManager.Instance.Play(GlobalConstans.SE_OPEN_BOX);
        Require<ClipPlayer>().Play("opens");
        State(complete: true);
    }
}
