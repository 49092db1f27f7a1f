namespace Windage.Ui.Menus.Entry;

/// <summary>Celebrates what the reel has brought, and leads straight into the level with it.</summary>
public sealed class RandomRewardExhibition : Component
{
    [Child] public Image reward { get; set; } = null!;
    [Child] public Label buff { get; set; } = null!;
    [Child] public Button btn_enter { get; set; } = null!;
    [Child] public Button btn_close { get; set; } = null!;

    public void OnExhibitionReward(int level)
    {
        RandomDrawManager.Show(RewardRandomInfo.GetRewardItemID(level), reward, buff);
        Require<ClipPlayer>().Play("RewardExhibitionAni");
    }
}
