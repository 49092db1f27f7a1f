namespace Windage.Profile;

/// <summary>Brings profiles of earlier versions up to date. Runs at every start, so every step may be repeated.</summary>
public static class VersionUpgradeAdapter
{
    public const int replacementWeapon = 31;

    private const string CoinsReplaced = "MONETARY_SYSTEM_REAPLACE";
    private const int GoldPerCoin = 300;

    /// <summary>Every so many levels there may be a weapon to win.</summary>
    public const int LevelsPerWeapon = 10;

    public static IReadOnlyList<int> removedWeapons { get; } = [3, 5, 9, 19];

    /// <summary>Who had a weapon that left the game gets another for it. The loss itself waits for the next save.</summary>
    public static void CheckWeapons()
    {
        Player player = Player.instance;
        foreach (int removed in removedWeapons)
        {
            if (player.IsWeaponInUse(removed))
            {
                player.SetWeaponOwn(replacementWeapon);
                player.SetWeaponInUse(replacementWeapon);
            }
            if (player.IsWeaponOwn(removed))
                player.SetWeaponOwn(replacementWeapon);
            player.weapons[removed] = WeaponState.Inactive;
        }
    }

    /// <summary>Turns old coins into gold, once.</summary>
    public static void ReplacementOfmonetarySystem()
    {
        if (Preferences.Has(CoinsReplaced))
            return;
        if (Player.instance.coins > 0)
            Player.instance.TurnCoinsIntoGold(GoldPerCoin, "old user gold");
        Preferences.SetInt(CoinsReplaced, 1);
    }

    /// <summary>The weapons of the levels won. The lobby hands over those that the player hasn't got, so that he sees them.</summary>
    /// <param name="rewardWeapons">One for every ten levels; 0 for none.</param>
    public static IEnumerable<int> Earned(IReadOnlyList<int> rewardWeapons) =>
        rewardWeapons.Take(Player.instance.playerProxy.maxlevel / LevelsPerWeapon).Where(static id => id > 0);
}
