namespace Windage.Services.State;

/// <summary>Tells the player that an advert comes, and goes on after it.</summary>
public interface IInterstitialNotice
{
    void OnInterstitialEnter(Action callBack);
}

/// <summary>What lies behind the strip of adverts.</summary>
public interface IAdExhibition
{
    void OnShowBanner(float height);
}
