using System.Globalization;

namespace Windage.Services.State;

// What the player can win, and what he has won and not seen yet.
public sealed partial class UIManager
{
    private const int MostRewards = 48, PaidBackText = 60008;

    /// <summary>Won by reaching these levels. With tasks, two of the weapons come from those instead.</summary>
    private static readonly Dictionary<int, int> RewardWeapons = new()
    {
        [10] = 11, [20] = 7, [40] = 2, [60] = 16, [80] = 36, [100] = 17, [120] = 22, [140] = 24, [160] = 21, [190] = 29, [220] = 33, [250] = 34, [330] = 30,
        [380] = 26, [430] = 39, [480] = 38,
    };

    private static readonly int[] Upto480 = Rewards(), Upto480WithTasks = Rewards(20, 60), Upto100 = [14, 27, 7, 16, 2, 28, 22, 25, 37], Upto50 = [14, 27, 7, 16],
        Upto60 = [11, 14, 16, 2, 28, 22];

    /// <summary>Of prizes that were sold once.</summary>
    private static readonly Dictionary<int, int> FormerPrices = new() { [11] = 1200, [7] = 4500 };

    /// <summary>By weapon: how many adverts earn it.</summary>
    private static readonly Dictionary<int, int> ForAds = new() { [31] = 5, [17] = 8, [36] = 10, [38] = 15 }, ForAdsWithUpgrades = new() { [31] = 5, [37] = 10, [32] = 15 };

    public static IReadOnlyDictionary<int, int[]> giftPack { get; } = new Dictionary<int, int[]>
    {
        [1] = [33, 28],
        [2] = [21, 34, 26, 29, 30, 39],
        [3] = [31, 17, 36, 38, 14, 27, 7, 28, 22, 25, 37, 32, 21, 33, 34, 30, 29, 26, 39, 24],
    };

    /// <summary>One for every ten levels; 0 for none.</summary>
    public static IReadOnlyList<int> rewardWeaponList => StateLinks.Instance.Switches switch
    {
        { weaponAwardIn10_100: true } => Upto100,
        { weaponAwardIn10_50: true } => Upto50,
        { weaponAwardIn10_480: true, IsOpenTask: var tasks } => tasks ? Upto480WithTasks : Upto480,
        _ => Upto60,
    };

    public static IReadOnlyDictionary<int, int> RewardWeaponDic => StateLinks.Instance.Switches.IsWeaponLevelUp ? ForAdsWithUpgrades : ForAds;

    /// <summary>Weapons that were suggested already.</summary>
    public static readonly PerGame<List<int>> shownWeapons = new(static () => []);

    /// <summary>By item: what the lobby is still to show.</summary>
    public static readonly PerGame<Dictionary<int, UIGetItem>> UIGetItems = new(static () => []);

    /// <summary>Called once, when all of it has been shown.</summary>
    public static readonly PerGame<Action?> OnItemGetComplete = new(static () => null);

    private static TableData Tables => DataManager.Instance.csvData;

    /// <summary>A draw has brought something for the level.</summary>
    public static bool CheckReward(ChallengeDataDefine challenge) => RewardRandomInfo.CheckReward(challenge.ID) != LotteryResults.RewardNone;

    public static bool IsNewSettleWeapon(int weaponId) => rewardWeaponList.Contains(weaponId);

    /// <summary>The level that brings the weapon when it is won; 0 for none.</summary>
    public static int LevelOfReward(int weaponId) => (rewardWeaponList.ToList().IndexOf(weaponId) + 1) * VersionUpgradeAdapter.LevelsPerWeapon;

    /// <summary>The level is won for the first time. Who has bought its weapon before it was a prize gets back what he paid, or the full price where nobody noted it; the lobby pays it.</summary>
    public static void OwePrize(int level)
    {
        if (level % VersionUpgradeAdapter.LevelsPerWeapon == 0 && rewardWeaponList.ElementAtOrDefault(level / VersionUpgradeAdapter.LevelsPerWeapon - 1) is > 0 and var id
            && Player.instance.IsWeaponOwn(id) && Tables.GetWeaponByid(id) is { price: > 0 } weapon)
            Preferences.SetInt(OwedFor(id), Preferences.GetInt(PaidFor(id), weapon.price));
    }

    /// <summary>A weapon was bought; it may have cost less than it says.</summary>
    public static void NotePaid(int weaponId, int gold) => Preferences.SetInt(PaidFor(weaponId), gold);

    private static string PaidFor(int weaponId) => $"PAID_FOR_{weaponId}";

    private static string OwedFor(int weaponId) => $"OWED_FOR_{weaponId}";

    /// <summary>Who bought a weapon that is a prize now has paid for what others win: he gets it back, once, and the lobby shows it.</summary>
    public static void PayBackPrizes()
    {
        foreach (var (id, price) in FormerPrices)
        {
            string paid = $"PAID_BACK_{id}";
            if (!Player.instance.IsWeaponOwn(id) || PlayerProxy.Instance.maxlevel >= LevelOfReward(id) || Preferences.Has(paid))
                continue;
            Preferences.SetInt(paid, 1);
            PayBack(id, price);
        }
        foreach (int id in rewardWeaponList.Where(static id => Preferences.Has(OwedFor(id))))
        {
            PayBack(id, Preferences.GetInt(OwedFor(id)));
            Preferences.Remove(OwedFor(id));
        }

        static void PayBack(int id, int price)
        {
            TempCoins += price;
            StateLinks.Instance.ShowTips(string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(PaidBackText), Tables.GetWeaponByid(id)?.name, LevelOfReward(id), Global.CurrencyScaleConversion(price)));
        }
    }

    public static int GetAdRewardUnlockCount(int weaponId) => RewardWeaponDic.GetValueOrDefault(weaponId);
    public static List<int> GetAdRewardWeaponList() => [.. RewardWeaponDic.Keys.Where(static id => !Player.instance.IsWeaponOwn(id))];

    /// <summary>The weapons of which a draw can still give a piece.</summary>
    public static List<WeaponDefine> GetLuckyDrawList() =>
    [
        .. Tables.Weapon.Where(static w => w.isCommon >= 1 && w.rewardFragmentCount > Player.instance.GetFragmentCounts(w.id)
            && Player.instance.IsWeaponInactive(w.id) && !IsAdRewardWeapon(w.id) && !IsNewSettleWeapon(w.id)).OrderBy(static w => w.orderNum),
    ];

    public static List<MateEquipmentDefine> GetLuckyEquipmentDrawList() =>
        [.. Tables.MateEquipment.Where(static e => e.rewardFragmentCount > Player.instance.GetEquipmentFragments(e.ID)).OrderBy(static e => e.orderNum)];

    /// <summary>All that the stars of the player's farthest level bring.</summary>
    public static float GetLuckyDrawDollars() => Tables.GetLevelByID(PlayerProxy.Instance.maxlevel)?.CoinsFor(3) ?? 0;

    /// <summary>The first companion with that skill who has all his equipment.</summary>
    public static GameMateDefine? GetGameMateBySkillType(MateSkillType type) => !StateLinks.Instance.Switches.AddGameMate ? null
        : Tables.GameMate.FirstOrDefault(mate => mate.mateSkillType == (int)type && IsCollected(mate));

    public static bool IsCollected(GameMateDefine mate) => mate.equipments.All(
        static id => Tables.GetMateEquipmentByID(id) is { } piece && Player.instance.GetEquipmentFragments(id) >= piece.maxFragmentCount);

    /// <summary>The lobby shows it later. The first of an item stays.</summary>
    public static void AddGetItem(int count, int itemId, GetItemType type)
    {
        if (StateLinks.Instance.Switches.AddGameMate)
            UIGetItems.Value.TryAdd(itemId, new UIGetItem(count, itemId, type));
    }

    public static void OnItemsGetComplete()
    {
        Action? then = OnItemGetComplete;
        OnItemGetComplete.Value = null;
        then?.Invoke();
    }

    /// <summary>He joins the player and goes with him from now on.</summary>
    public static void SetMateOwn(int mateId)
    {
        if (Player.instance.MateState(mateId) == MateState.MateOwn)
            return;
        Player.instance.SetMateState(mateId, MateState.MateOwn);
        Player.instance.SetCurMateSelect(mateId);
        StateLinks.Instance.MateJoined(mateId);
    }

    private static int[] Rewards(params int[] without) => [.. Enumerable.Range(1, MostRewards).Select(static ten => ten * VersionUpgradeAdapter.LevelsPerWeapon)
        .Select(level => without.Contains(level) ? 0 : RewardWeapons.GetValueOrDefault(level))];
}
