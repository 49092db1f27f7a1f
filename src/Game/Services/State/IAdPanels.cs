namespace Windage.Services.State;

/// <summary>Tells the player that an advert comes, and goes on after it.</summary>
public interface IInterstitialNotice
{
    void OnInterstitialEnter(Action callBack);
}

/// <summary>Gold for an advert.</summary>
public interface IAdGold
{
    /// <summary>What one is worth.</summary>
    int goldBaseNumber { set; }
}

/// <summary>A weapon for adverts.</summary>
public interface IAdWeapon
{
    /// <param name="weaponId">−1 for the next that the player lacks.</param>
    void OnShow(int weaponId);
}

/// <summary>What lies behind the strip of adverts.</summary>
public interface IAdExhibition
{
    void OnShowBanner(float height);
}
