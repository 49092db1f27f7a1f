/*
 * Shows a single prize in the machine, with its picture, its count and a frame chosen by worth.
 * SlotMachineView fills it through InitState, switches its light as the run passes over it, and
 * calls UpdateComplete where the light stops.
 */
namespace Windage.Rewards.Boxes;

/// <summary>One slot of the machine: what it holds, on a frame that tells how much that is.</summary>
public sealed class SlotMachineItem : Component
{
    [Child] public Image Frame { get; set; } = null!;
    [Child] public Image Icon { get; set; } = null!;
    [Child] public Label StateTxt { get; set; } = null!;
    [Child] public SceneObject Light { get; set; } = null!;
    [Child] public SceneObject Won { get; set; } = null!;

    /// <summary>Frames for little, more and much.</summary>
    public Sprite[] Frames { get; set; } = [];

    [Hidden] public RewardItemData Data { get; private set; }

    public void InitState(RewardItemData data)
    {
        Data = data;
        Icon.Sprite = Resources.Load<Sprite>(PictureOf(data));
        StateTxt.Text = $"x{data.Count}";
        // Gold of 2500 gives 2, five pieces give 2, three give 1, and one or two give 0; level
        // items stay at 0.
        int worth = data.Type == RewardItemType.Dollars ? data.Count / 1000 : data.Type == RewardItemType.LevelItem ? 0 : (data.Count - 1) / 2;
        // More worth than there are frames takes the last one. At least one frame is needed, as
        // Clamp throws when its upper bound is -1.
        Frame.Sprite = Frames[Math.Clamp(worth, 0, Frames.Length - 1)];
        (Light.Active, Won.Active) = (false, false);
    }

    private static string PictureOf(RewardItemData data) => data.Type switch
    {
        RewardItemType.WeaponFagments => $"Weapon/WeaponDiagram/{data.Id}",
        RewardItemType.MateFragments => $"MateIcon/{DataManager.Instance.csvData.GetMateEquipmentByID(data.Id)?.iconName}",
        RewardItemType.LevelItem => LevelItemManager.GetLevelItemsByID(data.Id).itemIcon ?? "",
        _ => "coin",
    };

    public void UpdateSelect(bool isSelected) => Light.Active = isSelected;

    public void UpdateComplete()
    {
        // Stays on when the light moves away; only InitState clears it.
        Won.Active = true;
        SoundManager.Instance.Play(GlobalConstans.SE_GETCURRENCY);
        Require<ClipPlayer>().Play("won");
    }
}
