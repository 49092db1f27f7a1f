namespace Windage.Rewards;

public enum RewardItemType { None, Dollars, WeaponFagments, MateFragments, LevelItem }

/// <summary>Something that can be won: so much gold, so many pieces of a weapon or of a companion's equipment, or things to take into a level.</summary>
/// <param name="Id">The weapon, piece of equipment or level item.</param>
public readonly record struct RewardItemData(RewardItemType Type, int Count, int Id = 0);

/// <summary>Hands the player what he has won. Every panel grants through this, before it shows anything.</summary>
public static class Prizes
{
    /// <param name="isNews">The lobby shows it later. Not for who has read of it already.</param>
    /// <returns>The weapon whose pieces are all there now; 0 for none.</returns>
    public static int Grant(RewardItemData prize, string reason, bool isNews = true)
    {
        var (type, count, id) = prize;
        Player player = Player.instance;
        switch (type)
        {
            case RewardItemType.Dollars:
                player.SetDollars(player.dollars + count, reason);
                break;
            case RewardItemType.WeaponFagments:
                return AddPieces(id, count, isNews);
            case RewardItemType.MateFragments:
                player.AddEquipmentFragments(id, count);
                if (isNews)
                    UIManager.AddGetItem(count, id, GetItemType.AddMateEquipment);
                if (player.CollectAllEquipment(id) is >= 0 and var mate)
                    RewardLinks.Instance.Reports.OnMateUnlock(mate);
                break;
            case RewardItemType.LevelItem:
                player.AddLevelItem(id, count);
                if (isNews)
                    UIManager.AddGetItem(count, id, GetItemType.AddLevelItem);
                break;
        }
        return 0;
    }

    private static int AddPieces(int weaponId, int count, bool isNews)
    {
        Player player = Player.instance;
        if (DataManager.Instance.csvData.GetWeaponByid(weaponId) is not { } weapon)
            return 0;
        int before = player.GetFragmentCounts(weaponId), most = weapon.maxFragmentCount;
        player.SetFragmentCounts(weaponId, Math.Clamp(before + count, 0, most));
        if (isNews)
            UIManager.AddGetItem(count, weaponId, GetItemType.AddWeaponEquipment);
        if (before + count < most || player.IsWeaponOwn(weaponId))
            return 0;
        Complete(weapon);
        return weaponId;
    }

    /// <summary>A weapon that is whole can be bought, whatever chapter offers it; one without a price is the player's.</summary>
    public static void Complete(WeaponDefine weapon)
    {
        if (weapon.maxFragmentCount > 0 && (weapon.price == 0 || StateLinks.Instance.Switches.IsRemoveCurrency))
            Player.instance.SetWeaponOwn(weapon.id);
        else if (Player.instance.IsWeaponInactive(weapon.id))
            Player.instance.SetWeaponInStock(weapon.id);
    }
}
