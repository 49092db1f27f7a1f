namespace Windage.Ui.Menus.Entry;

/// <summary>
/// What the reel before a level will give, and what it shows beside it: a weapon to try there, or more gold. Weapons are of the level's kind, strong
/// enough for it, and not the player's own.
/// </summary>
public sealed class EntryDraw
{
    private const int DoubleGold = 100, TripleGold = 200;

    private readonly LevelDefine level;
    private readonly RewardInfo odds;
    private readonly Dice dice;

    /// <param name="count">Which draw of the player it is, from 1.</param>
    public EntryDraw(LevelDefine level, int count, Dice dice)
    {
        (this.level, this.dice) = (level, dice);
        odds = (((WeaponType)level.fittedWeapon).IsShotgun() ? RewardRandomInfo.RandomInfoShotGun : RewardRandomInfo.RandomInfoRifle)[count];
        displayItemId = Pick(0, without: 0);
        rewardItemId = GetRewardItem();
        if (rewardItemId == displayItemId)
            displayItemId = IsGold(rewardItemId) ? Other(rewardItemId) : Pick(0, without: rewardItemId);
    }

    public int displayItemId { get; }
    public int rewardItemId { get; }

    /// <summary>What stands on the reel; the fourth is the prize.</summary>
    public int[] Reel => (IsGold(displayItemId), IsGold(rewardItemId)) switch
    {
        (false, false) => [DoubleGold, displayItemId, TripleGold, rewardItemId, DoubleGold, displayItemId, TripleGold],
        (false, true) => [displayItemId, Other(rewardItemId), displayItemId, rewardItemId, displayItemId, Other(rewardItemId), displayItemId],
        (true, false) => [DoubleGold, rewardItemId, TripleGold, rewardItemId, DoubleGold, rewardItemId, TripleGold],
        _ => [displayItemId, rewardItemId, displayItemId, rewardItemId, displayItemId, rewardItemId, displayItemId],
    };

    private static bool IsGold(int id) => id >= DoubleGold;
    private static int Other(int gold) => gold == DoubleGold ? TripleGold : DoubleGold;

    private int GetRewardItem()
    {
        float roll = dice.Value;
        for (int i = 0; i < RewardRandomInfo.drawTheOrder.Count; i++)
        {
            RewardItem item = odds.rewardInfoDic[RewardRandomInfo.drawTheOrder[i]];
            if ((roll -= item.probability) <= 0 && item.probability > 0)
                return IsGold(item.rewardList.FirstOrDefault()) ? item.rewardList[0] : Pick(i, without: 0);
        }
        return DoubleGold;
    }

    /// <summary>A weapon of that class or, where none is left, of the next; else gold.</summary>
    private int Pick(int from, int without)
    {
        for (int i = from; i < RewardRandomInfo.drawTheOrder.Count; i++)
        {
            int[] list = odds.rewardInfoDic[RewardRandomInfo.drawTheOrder[i]].rewardList;
            if (list is [>= DoubleGold, ..])
                break;
            int[] left = [.. list.Select(Fitting).Where(id => id > 0 && id != without).Distinct()];
            if (left.Length > 0)
                return left[dice.Range(0, left.Length)];
        }
        return dice.Range(0, 2) == 0 ? DoubleGold : TripleGold;
    }

    /// <summary>That weapon, or the one of its grade that the level takes; 0 for one that is too weak for it or owned.</summary>
    private int Fitting(int id)
    {
        TableData tables = DataManager.Instance.csvData;
        WeaponDefine? listed = tables.GetWeaponByid(id), fits = listed?.weaponType == level.fittedWeapon ? listed
            : tables.Weapon.FirstOrDefault(row => row.weaponType == level.fittedWeapon && row.isCommon == 1 && row.grade == listed?.grade);
        return fits is not null && RewardRandomInfo.IsTrailWeapon(fits.id) && (level.AttributeValueData is not [var wished, ..] || PowerOf(fits) >= (int)wished) ? fits.id : 0;
    }

    /// <summary>As it comes, without upgrades.</summary>
    public static int PowerOf(WeaponDefine weapon) => DataManager.Instance.csvData.GetWeaponPropertyByID(weapon.muzzleProperties[0]) is { ValueList: [var first, ..] } ? (int)first : 0;
}
