namespace Windage.Profile;

/// <summary>Gold and diamonds that were won and not paid out yet. They outlive a crash: the next screen that can pays them.</summary>
public static class TempCurrency
{
    private const string Coins = "TEMP_COINS", Diamonds = "TEMP_DIAMONDS";

    public static int TempCoins { get => Preferences.GetInt(Coins, 0); set => Preferences.SetInt(Coins, value); }
    public static int TempDiamonds { get => Preferences.GetInt(Diamonds, 0); set => Preferences.SetInt(Diamonds, value); }

    public static bool HasTempCurrency => TempCoins != 0 || TempDiamonds != 0;

    public static void OnClearCurrency() => TempDiamonds = TempCoins = 0;

    /// <summary>Pays what waits.</summary>
    public static void HandleTempCurrency(string reason = "handle temp currency")
    {
        if (!HasTempCurrency)
            return;
        var (coins, diamonds) = (TempCoins, TempDiamonds);
        // Cleared first: a crash in between must not pay twice.
        OnClearCurrency();
        Player.instance.SetDollars(Player.instance.dollars + coins, reason);
        Player.instance.SetDiamonds(Player.instance.diamonds + diamonds);
    }
}
