namespace Windage.Profile;

/// <summary>An amount of gold, diamonds or items, as rewards carry it.</summary>
public sealed class Currency
{
    public CurrencyType type;
    public int value;

    /// <summary>The level item, when it is one.</summary>
    public int itemID;

    /// <summary>Reads "target:type:value|…"; the first entry of a target counts.</summary>
    public static Dictionary<int, Currency> GetCurrencyDict(string? text)
    {
        Dictionary<int, Currency> all = [];
        foreach (string item in (text ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries))
            if (Utils.Numbers(item) is [var key, var type, var value, ..])
                all.TryAdd(key, new Currency { type = (CurrencyType)type, value = value });
            else
                Log.Error($"'{item}' is no price: it should read target:type:value");
        return all;
    }
}
