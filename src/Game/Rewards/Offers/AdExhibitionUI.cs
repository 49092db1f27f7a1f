namespace Windage.Rewards.Offers;

/// <summary>The ground under a banner at the bottom of the window, so that nothing of the game shows around it.</summary>
public sealed class AdExhibitionUI : Component, IAdExhibition
{
    [Child] public Image AdBgImg { get; set; } = null!;

    public void OnShowBanner(float height)
    {
        AdBgImg.Object.Active = true;
        AdBgImg.Object.Rect!.SizeDelta = new Vector2(0, height);
    }
}
