namespace Windage.Profile;

// Gold (dollars), diamonds, keys and stamina (hp).
public sealed partial class Player
{
    /// <summary>The balance of old versions, turned into gold at start.</summary>
    public int coins => info.Coins;
    public int dollars => info.Dollars;
    public int diamonds => info.Diamonds;
    public int Keys => info.Keys;
    public int hp => info.Hp;

    public void SetCoins(int val) => Save(info.Coins = val);
    public void SetDiamonds(int val) => Save(info.Diamonds = Math.Max(0, val));
    public void SetKeys(int val) => Save(info.Keys = val);
    public void SetHp(int val) => Save(info.Hp = val);

    /// <param name="reason">Goes along with the report of the change.</param>
    public void SetDollars(int val, string reason)
    {
        int before = info.Dollars;
        Save(info.Dollars = Math.Max(0, val));
        ProfileLinks.Current.TellGold(info.Dollars - before, reason, info.Dollars);
    }

    internal void TurnCoinsIntoGold(int goldPerCoin, string reason)
    {
        long gold = info.Dollars + (long)info.Coins * goldPerCoin;
        info.Coins = 0;
        SetDollars((int)Math.Min(int.MaxValue, gold), reason);
    }

    /// <summary>Takes what there is when the balance is lower; shops ask the balance first.</summary>
    public void CostCurrency(CostData.CurrencyType currencyType, int value, string reason)
    {
        if (currencyType == CostData.CurrencyType.Diamond)
            SetDiamonds(info.Diamonds - value);
        else if (currencyType == CostData.CurrencyType.Gold)
            SetDollars(info.Dollars - value, reason);
    }
}
