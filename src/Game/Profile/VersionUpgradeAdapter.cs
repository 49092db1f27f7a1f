namespace Windage.Profile;

/// <summary>Brings profiles of earlier versions up to date. Runs at every start, so every step may be repeated.</summary>
public static class VersionUpgradeAdapter
{
    public const int replacementWeapon = 31;

    private const string CoinsReplaced = "MONETARY_SYSTEM_REAPLACE";
    private const int GoldPerCoin = 300, LevelsPerWeapon = 10;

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

    /// <summary>Turns old coins into gold, once, and gives the weapons that the levels won have earned.</summary>
    /// <param name="rewardWeapons">One for every ten levels; 0 for none.</param>
    public static void ReplacementOfmonetarySystem(IReadOnlyList<int> rewardWeapons)
    {
        Player player = Player.instance;
        if (!Preferences.Has(CoinsReplaced))
        {
            if (player.coins > 0)
                player.TurnCoinsIntoGold(GoldPerCoin, "old user gold");
            Preferences.SetInt(CoinsReplaced, 1);
        }
        foreach (int weapon in Earned(rewardWeapons))
            player.SetWeaponOwn(weapon);
    }

    /// <summary>Those of the levels won.</summary>
    public static IEnumerable<int> Earned(IReadOnlyList<int> rewardWeapons) =>
        rewardWeapons.Take(Player.instance.playerProxy.maxlevel / LevelsPerWeapon).Where(static id => id > 0);
}
