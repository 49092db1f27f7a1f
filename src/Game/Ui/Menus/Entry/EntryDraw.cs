namespace Windage.Ui.Menus.Entry;

/// <summary>
/// What the reel before a level will give, and what it shows beside it: a weapon to try there, or more gold. Weapons are of the level's kind, strong
/// enough for it, and not the player's own.
/// </summary>
public sealed class EntryDraw
{
    private const int DoubleGold = RewardRandomInfo.DoubleGold, TripleGold = RewardRandomInfo.TripleGold;

    /// <summary>Luck is drawn from 0 to that.</summary>
    private const int Most = 100;

    private readonly LevelDefine level;
    private readonly Dice dice;

    /// <summary>Not to be drawn again.</summary>
    private int tempID;

    /// <param name="count">Which draw of the player it is, from 1.</param>
    public EntryDraw(LevelDefine level, int count, Dice dice)
    {
        (this.level, this.dice) = (level, dice);
        GetExhibitionItem((((WeaponType)level.fittedWeapon).IsShotgun() ? RewardRandomInfo.RandomInfoShotGun : RewardRandomInfo.RandomInfoRifle)[count]);
    }

    public int displayItemId { get; private set; }
    public int rewardItemId { get; private set; }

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

    private void GetExhibitionItem(RewardInfo info)
    {
        displayItemId = RandomExhibition(info, 0);
        GetRewardItem(info);
        if (rewardItemId == displayItemId)
            displayItemId = Other(rewardItemId);
    }

    private void GetRewardItem(RewardInfo info)
    {
        int roll = dice.Range(0, Most + 1);
        float upTo = 0;
        for (int i = 0; i < RewardRandomInfo.drawTheOrder.Count; i++)
        {
            RewardType type = RewardRandomInfo.drawTheOrder[i];
            if (roll > (upTo += GlobalDataSource.GetProbability(info, type)))
                continue;
            if (info.rewardInfoDic[type].rewardList is [>= DoubleGold and var gold, ..])
                rewardItemId = gold;
            else
                GetRewardWeapon(info, i);
            return;
        }
        rewardItemId = DoubleGold;
    }

    /// <summary>Where no weapon is left, it is the gold that isn't shown.</summary>
    private void GetRewardWeapon(RewardInfo info, int index)
    {
        if (IsGold(displayItemId))
        {
            rewardItemId = Other(displayItemId);
            return;
        }
        rewardItemId = RandomExhibition(info, index);
        if (rewardItemId != displayItemId)
            return;
        tempID = rewardItemId;
        displayItemId = RandomExhibition(info, index);
    }

    /// <summary>A weapon of that class or, where none is left, of the next; else gold.</summary>
    private int RandomExhibition(RewardInfo info, int currIndex)
    {
        for (int i = currIndex; RewardRandomInfo.drawTheOrder[i] != RewardType.HighCurrency; i++)
        {
            int[] left = [.. ExcludeNoReachedWeaponMaxAttribute(info.rewardInfoDic[RewardRandomInfo.drawTheOrder[i]].rewardList)
                .Where(id => id != tempID && RewardRandomInfo.IsTrailWeapon(id)).Distinct()];
            if (left.Length > 0)
                return dice.Pick(left);
        }
        return dice.Range(0, 2) == 0 ? DoubleGold : TripleGold;
    }

    /// <summary>Those weapons, or the ones of their grade that the level takes, as far as they are strong enough for it.</summary>
    private IEnumerable<int> ExcludeNoReachedWeaponMaxAttribute(int[] list)
    {
        TableData tables = DataManager.Instance.csvData;
        foreach (int id in list)
        {
            WeaponDefine? listed = tables.GetWeaponByid(id), fits = listed?.weaponType == level.fittedWeapon ? listed
                : tables.Weapon.FirstOrDefault(row => row.weaponType == level.fittedWeapon && row.isCommon == 1 && row.grade == listed?.grade);
            if (fits is not null && (level.AttributeValueData is not [var wished, ..] || PowerOf(fits) >= (int)wished))
                yield return fits.id;
        }
    }

    /// <summary>As it comes, without upgrades.</summary>
    public static int PowerOf(WeaponDefine weapon) => DataManager.Instance.csvData.GetWeaponPropertyByID(weapon.muzzleProperties[0]) is { ValueList: [var first, ..] } ? (int)first : 0;
}
