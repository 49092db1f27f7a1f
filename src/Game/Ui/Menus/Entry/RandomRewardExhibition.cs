/*
 * Looks up the prize for a level or a stage, puts it on the reward cell and then plays the clip
 * that presents it.
 */
namespace Windage.Ui.Menus.Entry;

/// <summary>Celebrates what the reel has brought, and leads straight into the level with it.</summary>
public sealed class RandomRewardExhibition : Component
{
    [Child] public RewardItemRollCtrl reward { get; set; } = null!;
    [Child] public Button btn_enter { get; set; } = null!;
    [Child] public Button btn_close { get; set; } = null!;

    public void OnExhibitionReward(int level)
    {
        int id = RewardRandomInfo.GetRewardItemID(level);
        Show(id, id);
    }

    public void OnExhibitionReward_stage(int stageID) => Show(RewardRandomInfo.GetRewardItemID_stage(stageID), 0);

    /// <summary>
    /// The picture follows id and the text follows told; a stage passes 0 there, for a prize
    /// without more to say.
    /// </summary>
    private void Show(int id, int told)
    {
        reward.SetRewardNativeSize(new(told, GlobalDataSource.GetUnlockWeaponImg(id)));
        Require<ClipPlayer>().Play("RewardExhibitionAni");
    }
}
