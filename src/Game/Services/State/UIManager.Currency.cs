namespace Windage.Services.State;

// Gold and diamonds that were won and not paid out yet. They outlive a crash: the next screen that can pays them.
public sealed partial class UIManager
{
    private const string Coins = "TEMP_COINS", Diamonds = "TEMP_DIAMONDS";

    public static int TempCoins { get => Preferences.GetInt(Coins, 0); set => Owe(Coins, value); }
    public static int TempDiamonds { get => Preferences.GetInt(Diamonds, 0); set => Owe(Diamonds, value); }

    public static bool HasTempCurrency => TempCoins != 0 || TempDiamonds != 0;

    public static void OnClearCurrency() => TempDiamonds = TempCoins = 0;

    /// <summary>A reward that is paid now, or never will be, waits no longer.</summary>
    public static void RemoveTempCurrency(Currency reward)
    {
        if (reward.type == CurrencyType.Dollar)
            TempCoins -= Math.Min(reward.value, TempCoins);
        else if (reward.type == CurrencyType.Diamond)
            TempDiamonds -= Math.Min(reward.value, TempDiamonds);
    }

    /// <summary>Pays what waits.</summary>
    public static void HandleTempCurrency(string reason = "handle temp currency")
    {
        if (!HasTempCurrency)
            return;
        var (coins, diamonds) = (TempCoins, TempDiamonds);
        OnClearCurrency();
        Player.instance.SetDollars(Player.instance.dollars + coins, reason);
        Player.instance.SetDiamonds(Player.instance.diamonds + diamonds);
    }

    private static void Owe(string key, int value)
    {
        Preferences.SetInt(key, value);
        Preferences.Save();
    }
}
