namespace Windage.Rewards.Treasures;

/// <summary>Which weapon the treasure boxes bring now, and how far the player is with it.</summary>
public static class TreaseureManager
{
    private static TableData Tables => DataManager.Instance.csvData;

    /// <summary>The first in line that isn't the player's yet.</summary>
    public static TreasureBoxDefine? GetFirstTreasure() => Tables.TreasureBox.Where(static row => row.gunID > 0 && (IsEquipment(row)
        ? !IsCollectComplete(row.gunID) : Tables.Weapon.Has(row.gunID) && !Player.instance.IsWeaponOwn(row.gunID))).MinBy(static row => row.orderIndex);

    public static bool IsCollectComplete(int equipment) =>
        Tables.GetMateEquipmentByID(equipment) is not { } piece || Player.instance.GetEquipmentFragments(equipment) >= piece.maxFragmentCount;

    /// <summary>It belongs to a companion.</summary>
    public static bool IsEquipment(TreasureBoxDefine row) => row.treasureDropType != 0;

    /// <summary>Stars or crowns, whichever opens these boxes.</summary>
    public static int CountFor(TreasureBoxDefine row) => PlayerProxy.Instance.CaculateCount() is var (stars, crowns) && row.exchangeType == 0 ? stars : crowns;

    /// <param name="row">The weapon's boxes.</param>
    /// <param name="index">1 to 3.</param>
    public static bool IsTaken(TreasureBoxDefine row, int index) => (Player.instance.GetTreasureState(row.gunID) & 1 << index - 1) != 0;
    public static void Take(TreasureBoxDefine row, int index) => Player.instance.SetTreasureState(row.gunID, Player.instance.GetTreasureState(row.gunID) | 1 << index - 1);
}
