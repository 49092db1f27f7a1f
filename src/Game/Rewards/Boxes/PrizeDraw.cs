namespace Windage.Rewards.Boxes;

/// <summary>
/// Draws what a chest or a machine holds: pieces of weapons and of companions' equipment, things to take into a level, and gold where nothing
/// else is left to win. The first draws give many pieces of the weapons that stand first in line, later ones fewer of more.
/// </summary>
/// <param name="rewardRange">By draw: from how many of the first in line.</param>
/// <param name="rewardCount">By draw: how many pieces.</param>
public sealed class PrizeDraw(int[] rewardRange, int[] rewardCount)
{
    private const int FirstGold = 1000;

    private static readonly float[] DollarNum = [1, 1.5f, 2, 2.5f], DollarWei = [20, 30, 30, 20];

    private readonly WeightNum DollarWeightNum = new();
    private readonly List<WeaponDefine> mWeaponList = UIManager.GetLuckyDrawList();
    private readonly List<MateEquipmentDefine> mEquipmentList = HasMates ? UIManager.GetLuckyEquipmentDrawList() : [];

    public List<RewardItemData> Datas { get; } = [];

    private static bool HasMates => StateLinks.Instance.Switches.AddGameMate;
    private static Dice Dice => World.Current.Dice;

    public void InitRewardGold(int maxRewardCount)
    {
        for (int i = 0; i < maxRewardCount; i++)
            AddGold(i);
    }

    /// <summary>As much as the stars of the farthest level bring, or up to two and a half times that.</summary>
    public void AddGold(int index)
    {
        DollarWeightNum.InitData(DollarNum, DollarWei);
        Datas.Add(new RewardItemData(RewardItemType.Dollars, (int)(UIManager.GetLuckyDrawDollars() * DollarWeightNum.GetData()), FirstGold + index));
    }

    /// <summary>A weapon with all its pieces.</summary>
    public void AddWhole(int weaponId)
    {
        if (DataManager.Instance.csvData.GetWeaponByid(weaponId) is { } weapon)
            Datas.Add(new RewardItemData(RewardItemType.WeaponFagments, weapon.maxFragmentCount, weaponId));
    }

    public void InitRewardWithWeaponAndEquip(int maxRewardCount)
    {
        for (int i = 0; i < maxRewardCount; i++)
            Add(HasMates && Dice.Value > 0.7f ? RewardItemType.MateFragments : RewardItemType.WeaponFagments, i);
    }

    /// <param name="levelID">Says which things to take along it may bring.</param>
    /// <param name="maxRewardCount">Draws.</param>
    /// <param name="maxItems">At most so many of them bring such a thing.</param>
    public void InitRewardWithWeaponAndEquipAndItem(int levelID, int maxRewardCount, int maxItems = int.MaxValue)
    {
        string[] drops = DataManager.Instance.csvData.Level.Get(levelID)?.DropItemRandom ?? [];
        for (int i = 0; i < maxRewardCount; i++)
        {
            RewardItemType type = GetRandomRewardType();
            if (type != RewardItemType.LevelItem || drops.Length == 0 || maxItems <= 0)
            {
                Add(type, i);
                continue;
            }
            if (GetRewardFromLevelItem(Dice.Pick(drops)) is not { Count: > 0, Id: > 0 } item)
                continue;
            maxItems--;
            Datas.Add(item);
            RewardLinks.Instance.Reports.OnRandomLevelItemReward(item.Id);
        }
    }

    public static RewardItemType GetRandomRewardType() => (Dice.Value, HasMates) switch
    {
        (< 0.35f, true) or (< 0.4f, false) => RewardItemType.WeaponFagments,
        (< 0.5f, true) => RewardItemType.MateFragments,
        _ => RewardItemType.LevelItem,
    };

    /// <summary>Reads "item#count".</summary>
    public static RewardItemData GetRewardFromLevelItem(string? itemInfo) =>
        Utils.Numbers(itemInfo, '#') is [var item, var count] ? new RewardItemData(RewardItemType.LevelItem, count, item) : default;

    /// <summary>What there is nothing left of gives way to the other pieces, and those to gold.</summary>
    private void Add(RewardItemType type, int index)
    {
        if (mWeaponList.Count == 0 && mEquipmentList.Count == 0)
            AddGold(index);
        else
            HandleRewardData(mWeaponList.Count > 0 && (type != RewardItemType.MateFragments || mEquipmentList.Count == 0) ? RewardItemType.WeaponFagments : RewardItemType.MateFragments, index);
    }

    /// <summary>What is still missing once all that was drawn is there.</summary>
    private int GetRemainCount(RewardItemType type, int id, int missing) => missing - Datas.Where(data => data.Type == type && data.Id == id).Sum(static data => data.Count);

    private void HandleRewardData(RewardItemType type, int index)
    {
        index = Math.Min(index, rewardCount.Length - 1);
        if (type == RewardItemType.WeaponFagments)
        {
            WeaponDefine weapon = Pick(mWeaponList);
            Take(mWeaponList, weapon, weapon.id, weapon.rewardFragmentCount - Player.instance.GetFragmentCounts(weapon.id));
        }
        else
        {
            MateEquipmentDefine piece = Pick(mEquipmentList);
            Take(mEquipmentList, piece, piece.ID, piece.rewardFragmentCount - Player.instance.GetEquipmentFragments(piece.ID));
        }

        T Pick<T>(List<T> line) => line[Dice.Range(0, Math.Min(rewardRange[index], line.Count) - 1)];

        void Take<T>(List<T> line, T row, int id, int missing)
        {
            int left = GetRemainCount(type, id, missing), count = rewardCount[index];
            if (count >= left)
                line.Remove(row);
            Datas.Add(new RewardItemData(type, Math.Min(count, left), id));
        }
    }
}
