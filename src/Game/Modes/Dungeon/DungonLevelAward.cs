using Windage.Rewards;

namespace Windage.Modes.Dungeon;

/// <summary>Something that a won battle of the dungeon brings.</summary>
/// <param name="awardID">The weapon or the piece of equipment; 0 for gold and talent points.</param>
public readonly record struct DungonLevelAward(int awardID, DungonRewardType awardType, int awardCount)
{
    private static Player Player => Player.instance;

    public static List<DungonLevelAward> ParseLevelAward(LevelDefine? level) => [.. (level?.dungonBattleRewards ?? [])
        .Select(static text => Utils.Numbers(text)).Where(static n => n.Length == 3).Select(static n => new DungonLevelAward(n[0], (DungonRewardType)n[1], n[2]))];

    /// <summary>One item for each, copied from the first.</summary>
    public static void Show(IEnumerable<DungonLevelAward> awards, SceneObject item)
    {
        item.Active = false;
        foreach (DungonLevelAward award in awards)
        {
            SceneObject shown = item.Instantiate(item.Parent);
            shown["Value"].Require<Label>().SetNumber(award.awardCount);
            shown["Icon"].Require<Image>().Sprite = award.Icon ?? shown["Icon"].Require<Image>().Sprite;
            shown.Active = true;
        }
    }

    public void Grant()
    {
        if (awardType == DungonRewardType.TalentPoint)
            Player.SetTalentPoint(Player.GetTalentPoint() + awardCount);
        else
            Prizes.Grant(new RewardItemData(awardType switch
            {
                DungonRewardType.MateFragment => RewardItemType.MateFragments,
                DungonRewardType.WeaponFragment => RewardItemType.WeaponFagments,
                _ => RewardItemType.Dollars,
            }, awardCount, awardID), "dungon reward gold", isNews: false);
    }

    private Sprite? Icon => awardType switch
    {
        DungonRewardType.Gold => Resources.Load<Sprite>("coin"),
        DungonRewardType.TalentPoint => Resources.Load<Sprite>("book"),
        DungonRewardType.WeaponFragment => GlobalDataSource.GetUnlockWeaponImg(awardID),
        _ when DataManager.Instance.csvData.GetMateEquipmentByID(awardID) is { } piece => Resources.Load<Sprite>($"MateIcon/{piece.iconName}"),
        _ => null,
    };
}
