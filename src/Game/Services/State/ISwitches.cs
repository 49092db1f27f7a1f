namespace Windage.Services.State;

/// <summary>The features that a part above switches on and off, as the game ships them.</summary>
public interface ISwitches
{
    bool IsOpenTask => false;
    bool IsWeaponLevelUp => true;
    bool AddGameMate => false;
    bool AddDungeonExpedition => false;
    bool AddLottery10 => false;
    bool IsOpenRanking => false;

    /// <summary>The lobby does without its tabs.</summary>
    bool IsNoStab => true;

    /// <summary>The map goes by chapters, which have to be opened.</summary>
    bool IsOriginalMap => true;

    /// <summary>A weapon whose pieces are all there costs nothing more.</summary>
    bool IsRemoveCurrency => false;

    /// <summary>A strip of adverts stands at the foot of every screen.</summary>
    bool persistentBanner => false;

    /// <summary>The first or the second variant of the configuration.</summary>
    bool overwriteCfg => false;
    bool IsV2 => false;

    /// <summary>Which weapons every tenth level gives; the first that is on decides.</summary>
    bool weaponAwardIn10_100 => false;
    bool weaponAwardIn10_50 => false;
    bool weaponAwardIn10_480 => true;
}
