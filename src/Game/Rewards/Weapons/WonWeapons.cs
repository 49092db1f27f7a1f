namespace Windage.Rewards.Weapons;

/// <summary>Hands over the weapons that the player's levels have earned, each with a panel of its own. It is the player's once he has answered that.</summary>
public static class WonWeapons
{
    private const string Panel = "UnPack/Gain_weaponNew";

    /// <summary>One after another; goes on when all have been seen, at once when there is none.</summary>
    public static void Present(Action next)
    {
        foreach (int id in VersionUpgradeAdapter.Earned(UIManager.rewardWeaponList))
        {
            if (Player.instance.IsWeaponOwn(id) || DataManager.Instance.csvData.GetWeaponByid(id) is not { } weapon)
                continue;
            if (Resources.Load<Template>(Panel)?.Instantiate().Get<PurchaseSuccess>() is not { } shown)
            {
                Player.instance.SetWeaponOwn(id);
                continue;
            }
            shown.OnShow(weapon, WeaponUnlockType.Normal);
            (shown.isWinPanel, shown.OnPurchaseClose) = (true, () =>
            {
                // Gone without an answer, with its scene or the game: the next lobby shows it again.
                if (Player.instance.IsWeaponOwn(id))
                    Present(next);
            });
            return;
        }
        next();
    }
}
