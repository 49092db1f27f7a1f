namespace Windage.Rewards.Offers;

/// <summary>One of the day's steps: what it pays, and whether it was taken or comes next.</summary>
public sealed class DailyGoldItemCtrl : Component
{
    [Child] public Label goldNumber { get; set; } = null!;
    [Child] public SceneObject ok { get; set; } = null!;
    [Child] public SceneObject curItemBg { get; set; } = null!;

    public void InitData(int index, bool isCur, bool isBefore)
    {
        goldNumber.SetNumber(CSAdManager.Instance.GetDailyGold(index));
        (ok.Active, curItemBg.Active) = (isBefore, isCur);
    }
}
