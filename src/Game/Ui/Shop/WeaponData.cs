using System.Globalization;

namespace Windage.Ui.Shop;

/// <summary>How a weapon stands to the player. Unlock means that it still has to be unlocked.</summary>
public enum ShopWeaponState { Unlock, NotOwned, CanEquipped, Equipped }

/// <summary>The parts of a weapon that are improved together.</summary>
public enum UpgradeItem { muzzle, trigger, scope, magazine }

/// <summary>A weapon as the arsenal offers it.</summary>
public sealed class WeaponData : IWeaponShopEntry
{
    private const int UpgradeItemText = 120000, WonText = 60007, FoundText = 42021;

    public WeaponData(WeaponDefine row)
    {
        weaponID = row.id;
        unlockBuyLevel = row.unlockLevel;
        orderNum = row.orderNum;
        canLookADGet = UIManager.GetAdRewardUnlockCount(row.id) > 0;
        name = row.name;
        assetName = row.srcName;
        grade = row.grade;
        paymentProportion = row.actualProportion;
        currentCost = [new CostData(CostData.CurrencyType.Gold, row.currentcyType == (int)CurrencyType.RewardAdView ? 0 : row.price), new CostData(CostData.CurrencyType.Diamond, row.BuyCostDiamond)];
        (muzzlePropertiesArray, triggerPropertiesArray) = (Group(row.muzzleProperties), Group(row.triggerProperties));
        (scopePropertiesArray, magazinePropertiesArray) = (Group(row.scopeProperties), Group(row.magazineProperties));
        upgradeGroups = [muzzlePropertiesArray, triggerPropertiesArray, scopePropertiesArray, magazinePropertiesArray];
        UpdateAttributeValue();
        GetAttributeMaxValue();
        Player player = Player.instance;
        weaponState = player.IsWeaponInUse(weaponID) ? ShopWeaponState.Equipped
            : player.IsWeaponOwn(weaponID) ? ShopWeaponState.CanEquipped
            : GlobalDataSource.Instance.chapter >= unlockBuyLevel || !player.IsWeaponInactive(weaponID) ? ShopWeaponState.NotOwned
            : ShopWeaponState.Unlock;
        wonAtLevel = row.price == 0 && !IsOwned ? UIManager.LevelOfReward(weaponID) : 0;
        (pieces, mostPieces) = (Math.Min(player.GetFragmentCounts(weaponID), row.maxFragmentCount), row.maxFragmentCount);
        describe = GetDescribe(row, wonAtLevel, IsOwned || IsForSale);

        AttributeInfo[] Group(int[] ids) => [.. ids.Select(id => AttributeInfo.GetAttributeInfoByAttributeID(id, Player.instance.GetAttributeUpdateInfo(weaponID, id)))];
    }

    /// <summary>What there is to know about a weapon; of one that can't be had yet, where it comes from.</summary>
    public static string GetDescribe(WeaponDefine row, int wonAtLevel, bool canBeHad) =>
        wonAtLevel > 0 ? string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(WonText), wonAtLevel) : Texts.GetLanguage(canBeHad ? row.Describe : FoundText);

    public int weaponID { get; }

    /// <summary>The chapter from which gold buys it.</summary>
    public int unlockBuyLevel { get; }
    public int orderNum { get; }

    /// <summary>It isn't sold: winning that level brings it. 0 for others.</summary>
    public int wonAtLevel { get; }

    /// <summary>What the player has to reach for it first; empty when it can be had.</summary>
    public string wall => wonAtLevel > 0 ? Texts.Say("LEVEL {0}", wonAtLevel) : weaponState == ShopWeaponState.Unlock ? Texts.Say("CHAP{0}", unlockBuyLevel) : "";

    /// <summary>Won of it so far, and how many make it whole.</summary>
    public int pieces { get; }
    public int mostPieces { get; }

    /// <summary>Adverts pay for it too.</summary>
    public bool canLookADGet { get; }
    public string name { get; }
    public string assetName { get; }
    public int grade { get; }
    public string describe { get; }
    public ShopWeaponState weaponState { get; set; }

    /// <summary>The full price in gold, then in diamonds; 0 where that currency doesn't buy it.</summary>
    public CostData[] currentCost { get; }

    /// <summary>Others are won, or gathered in pieces.</summary>
    public bool IsForSale => Array.Exists(currentCost, static cost => cost.value > 0);

    public AttributeInfo[] muzzlePropertiesArray { get; }
    public AttributeInfo[] triggerPropertiesArray { get; }
    public AttributeInfo[] scopePropertiesArray { get; }
    public AttributeInfo[] magazinePropertiesArray { get; }

    /// <summary>The four, by <see cref="UpgradeItem"/>.</summary>
    public AttributeInfo[][] upgradeGroups { get; }

    /// <summary>By <see cref="AttributeType"/>: as the weapon is now, and with everything improved.</summary>
    public float[] attributeValueArray { get; } = new float[AttributeInfo.attributeCount];
    public float[] attributeMaxValueArray { get; } = new float[AttributeInfo.attributeCount];

    /// <summary>The share of the price that is paid while it stands in the window.</summary>
    public float paymentProportion { get; }
    public bool isTakeProportion { get; set; }
    public float actualProportion => isTakeProportion ? paymentProportion : 1;
    public bool IsOwned => weaponState is ShopWeaponState.CanEquipped or ShopWeaponState.Equipped;

    /// <summary>What is really paid; a lower price is a round one too.</summary>
    public int GetCoinValue(CostData.CurrencyType currency)
    {
        int full = currentCost[(int)currency].value;
        float price = full * actualProportion;
        int round = price >= 1000 ? 100 : 5;
        return isTakeProportion && price > round ? (int)(price / round) * round : full;
    }

    public static string GetUpgradeItemName(UpgradeItem item) => Enum.IsDefined(item) ? Texts.GetLanguage(UpgradeItemText + (int)item) : "";

    /// <summary>Battles use what is summed up here.</summary>
    public void UpdateAttributeValue()
    {
        Sum(attributeValueArray, static record => record.value);
        for (int type = 0; type < attributeValueArray.Length; type++)
            Profile.WeaponAttributeData.instance.SetWeaponAttributeValue(weaponID, (AttributeType)type, attributeValueArray[type]);
    }

    public void GetAttributeMaxValue() => Sum(attributeMaxValueArray, static record => record.GetValueByLevel(record.maxLevel));

    private void Sum(float[] into, Func<AttributeInfo, float> value)
    {
        Array.Clear(into);
        foreach (AttributeInfo[] group in upgradeGroups)
            foreach (AttributeInfo record in group)
                if (record.type != AttributeType.NoFind)
                    into[(int)record.type] += value(record);
    }
}
