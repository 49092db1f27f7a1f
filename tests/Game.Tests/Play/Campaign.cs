namespace Windage.Tests.Play;

/// <summary>How somebody plays.</summary>
/// <param name="Tremble">Degrees that a shot may be off; 0 is a sure hand.</param>
/// <param name="Moves">Otherwise he presses and lets go, and never moves the mouse.</param>
/// <param name="MostTries">After so many lost battles he leaves the level out, and goes on as if he had won it.</param>
/// <param name="Aims">Otherwise he fires over everything.</param>
internal sealed record Habit(string Name, float Tremble, bool Moves = true, int MostTries = 6, bool Aims = true);

/// <summary>What somebody plays; the rest counts as won.</summary>
internal enum Track { Both, Levels, Hunts }

/// <summary>Plays the levels in the order in which the game leads through them, from an empty purse, and buys what helps from what they pay.</summary>
internal sealed class Campaign
{
    /// <summary>How one level went.</summary>
    /// <param name="Tries">Battles that it took.</param>
    /// <param name="Won">With the last of them.</param>
    /// <param name="Loss">Why the last lost one was lost.</param>
    /// <param name="Bought">Before the next level.</param>
    /// <param name="Ahead">Levels until the next better weapon can be paid; 0 when there is none.</param>
    /// <param name="Soon">The same for anything that helps.</param>
    /// <param name="Owned">Weapons by then.</param>
    internal readonly record struct Entry(int Level, string Field, int Tries, bool Won, string Loss, int Shots, int Given, int Score, ShootPhase Medal,
        int Pay, int Purse, int Power, float Seconds, string Bought, int Ahead, int Soon, int Owned);

    /// <summary>Seconds until somebody who isn't a machine raises the weapon; those who tremble are slower too.</summary>
    private const float LooksAbout = 0.7f;

    /// <summary>Before he tries what he is too weak for.</summary>
    private const int MostReplays = 5;

    private readonly Habit habit;
    private readonly AutoPlayer player;
    private readonly ShakyHand hand;

    private static TableData Tables => DataManager.Instance.csvData;
    private static Player Owner => Player.instance;

    public Campaign(World world, Habit habit, int seed = 1)
    {
        this.habit = habit;
        // Who can't win waits until he has lost.
        player = new AutoPlayer(world) { Moves = habit.Moves, Patience = LooksAbout + habit.Tremble, MostShots = habit is { Moves: true, Aims: true } ? 30 : 80 };
        hand = new ShakyHand(player, habit.Tremble, seed);
    }

    /// <summary>The level that follows once those are won.</summary>
    private static int Next(int won, int wonHunt) =>
        Tables.GetLevelLinkByID(won) is { } link && wonHunt < link.AnimalLevelID ? Math.Max(wonHunt + 1, GlobalConstans.FirstHunt) : won + 1;

    private static bool IsHunt(int level) => level >= GlobalConstans.FirstHunt;

    /// <summary>From the start, or as one who has won all before that level.</summary>
    public IEnumerable<Entry> Play(int from, int upTo, Track track = Track.Both)
    {
        player.Start();
        Owner.SetDollars(0, "test");
        Owner.SetDiamonds(0);
        PlayerProxy won = PlayerProxy.Instance;
        while (Next(won.maxlevel, won.maxlevelAnimal) is var level && Tables.Level.Has(level) && (IsHunt(level) ? won.maxlevel : level) <= upTo)
        {
            if ((IsHunt(level) ? won.maxlevel : level) < from || track == (IsHunt(level) ? Track.Levels : Track.Hunts))
            {
                LeaveOut(level);
                Spend();
                continue;
            }
            Entry entry = default;
            string loss = "";
            if (IsHunt(level) && !Earn(level))
                (entry, loss) = (new Entry { Level = level, Field = "not let in", Tries = 1 }, "too weak");
            for (int tries = 1; tries <= habit.MostTries && !entry.Won && loss != "too weak"; tries++)
            {
                if (tries > 1)
                    Earn(level);
                entry = Try(level, again: tries > 1) with { Tries = tries };
                loss = entry.Loss.Length > 0 ? entry.Loss : loss;
            }
            if (!entry.Won)
                LeaveOut(level);
            string bought = Spend();
            yield return entry with { Loss = loss, Bought = bought, Purse = Owner.dollars, Ahead = Ahead(NextWeapon()), Soon = Ahead(NextThing()), Owned = Tables.Weapon.Count(static w => w.isCommon == 1 && Owner.IsWeaponOwn(w.id)) };
        }
    }

    /// <summary>Plays each of them so often, as who has lost it before, and goes on with what the first win pays.</summary>
    public IEnumerable<Entry> PlayAgain(int from, int upTo, int times)
    {
        player.Start();
        Owner.SetDollars(0, "test");
        Owner.SetDiamonds(0);
        PlayerProxy won = PlayerProxy.Instance;
        while (Next(won.maxlevel, won.maxlevelAnimal) is var level && Tables.Level.Has(level) && (IsHunt(level) ? won.maxlevel : level) <= upTo)
        {
            int classic = won.maxlevel, hunt = won.maxlevelAnimal, tries = (IsHunt(level) ? classic : level) < from ? 0 : times;
            if (tries > 0 && !Earn(level) && IsHunt(level))
                tries = 0;
            int gold = Owner.dollars;
            int? pay = null;
            for (int time = 0; time < tries; time++)
            {
                Entry entry = Try(level, again: habit.Moves);
                pay ??= entry.Won ? entry.Pay : null;
                (won.maxlevel, won.maxlevelAnimal) = (classic, hunt);
                Owner.SetDollars(gold, "test");
                yield return entry;
            }
            LeaveOut(level);
            if (pay is { } first)
                Owner.SetDollars(gold + first, "test");
            Spend();
        }
    }

    /// <summary>Who is too weak for it plays the last level once more, and again, for its gold; false when that isn't enough.</summary>
    private bool Earn(int level)
    {
        LevelDefine row = Tables.GetLevelByID(level)!;
        for (int more = 0; habit.Moves && Lacks(row) && more < MostReplays && PlayerProxy.Instance.maxlevel is > 0 and var last; more++)
        {
            Try(last, again: false);
            Spend(saves: true);
        }
        return !Lacks(row);
    }

    /// <summary>Counts as won, and pays.</summary>
    private static void LeaveOut(int level)
    {
        PlayerProxy won = PlayerProxy.Instance;
        (won.maxlevel, won.maxlevelAnimal) = IsHunt(level) ? (won.maxlevel, level) : (level, won.maxlevelAnimal);
        Owner.SetDollars(Owner.dollars + PayOf(level), "test");
    }

    private static int PayOf(int level) => Tables.GetLevelByID(level) is { } row ? row.coinsStar1 + row.coinsStar2 + row.coinsStar3 + row.FirstGold : 0;

    /// <summary>What can be taken along, one of each for an advert.</summary>
    private static List<int> Offered(int level)
    {
        List<int> items = [.. Tables.GetLevelByID(level)!.requireItems];
        items.ForEach(static item => Owner.AddLevelItem(item, 1));
        return items;
    }

    /// <param name="again">Whoever has lost it takes along what the level offers, and an advert for more bullets.</param>
    private Entry Try(int level, bool again)
    {
        int gold = Owner.dollars;
        player.Enter(level, again ? Offered(level) : []);
        hand.IsCareful = again && !IsHunt(level) && habit.Tremble > 0;
        float start = Time.Now;
        bool ended = player.Play(habit.Aims ? hand.Aim : DevTools.Marksman.Sky, again ? 1 : 0);
        PlayerShootParam result = PlayerProxy.Instance.shootParam;
        bool won = ended && result.winLose == WinOrLose.Win;
        string loss = won ? "" : !ended ? "gave up" : BattleDataSource.Instance.failReason switch
        {
            FailReason.Death => "killed", FailReason.TargetEscaped => "escaped", FailReason.WrongKillTarget => "wrong one", FailReason.WrongPlace => "wrong place", _ => "score",
        };
        float seconds = Time.Now - start;
        int power = CacheDataClass.GetWeiLi(), given = AutoPlayer.Player.initedArrowCnt;
        // What the result would pay is paid in the lobby as well.
        player.Quit();
        player.Until(static () => !UIManager.HasTempCurrency);
        string field = Tables.GetFieldShapeDataByID(Tables.GetFieldDataByID(level)!.FieldShapeID)!.ResourceName;
        return new Entry(level, field, 1, won, loss, result.arrowed, given, result.score, result.phase, Owner.dollars - gold, Owner.dollars, power, seconds, "", 0, 0, 0);
    }

    // ---- the purse

    /// <summary>What costs less than that part of the weapon he saves for is bought besides.</summary>
    private const int Small = 6;

    private const int LevelsAChapter = 30;

    private static ReadOnlySpan<WeaponType> Kinds => [WeaponType.Riflt_Range, WeaponType.Riflt, WeaponType.Shotgun_Range];

    /// <summary>0 for none.</summary>
    private static int PowerOf(int weapon) => Tables.GetWeaponByid(weapon) is { muzzleProperties: [var muzzle, ..] } && Tables.GetWeaponPropertyByID(muzzle) is { } row
        ? (int)row.ValueList[Owner.GetAttributeUpdateInfo(weapon, row.ID)] : 0;

    private static WeaponDefine? Better(WeaponType type) => Tables.Weapon.Where(w => w.weaponType == (int)type && w.isCommon == 1 && w.price > 0
        && w.unlockLevel <= 1 + PlayerProxy.Instance.maxlevel / LevelsAChapter && !Owner.IsWeaponOwn(w.id) && PowerOf(w.id) > PowerOf(Owner.GetWeaponInUse(type)))
        .MinBy(static w => w.price);

    /// <summary>First what the very next level wishes for, then the next better weapon; from what is left only what costs little beside that.</summary>
    /// <param name="saves">Until he can pay that, he buys nothing else.</param>
    private static string Spend(bool saves = false)
    {
        List<string> bought = [];
        TakeWon(bought);
        if (Tables.GetLevelByID(Next(PlayerProxy.Instance.maxlevel, PlayerProxy.Instance.maxlevelAnimal)) is { } next)
        {
            while (Lacks(next) && (Buy(Better((WeaponType)next.fittedWeapon), bought) || Upgrade((WeaponType)next.fittedWeapon, int.MaxValue, bought)))
            {
            }
            if (saves && Lacks(next))
                return "";
        }
        foreach (WeaponType type in Kinds)
            Buy(Better(type), bought);
        int saving = NextWeapon() ?? int.MaxValue;
        foreach (WeaponType type in Kinds)
            Upgrade(type, saving / Small, bought);
        return string.Join(", ", bought);
    }

    /// <summary>Every tenth level may bring a weapon.</summary>
    private static void TakeWon(List<string> bought)
    {
        foreach (int id in VersionUpgradeAdapter.Earned(UIManager.rewardWeaponList).Where(static id => !Owner.IsWeaponOwn(id)))
        {
            Owner.SetWeaponOwn(id);
            if (PowerOf(id) > PowerOf(Owner.GetWeaponInUse((WeaponType)Tables.GetWeaponByid(id)!.weaponType)))
                Owner.SetWeaponInUse(id);
            bought.Add($"WON {Tables.GetWeaponByid(id)!.name}");
        }
    }

    /// <summary>The level wishes for more power than the player has.</summary>
    private static bool Lacks(LevelDefine level) => Array.IndexOf(level.AttributeTypeData, (int)AttributeType.Hurt) is >= 0 and var wish
        && PowerOf(Owner.GetWeaponInUse((WeaponType)level.fittedWeapon)) < (int)level.AttributeValueData[wish];

    private static bool Buy(WeaponDefine? weapon, List<string> bought)
    {
        if (weapon is null || !Pay(weapon.price))
            return false;
        Owner.SetWeaponOwn(weapon.id);
        Owner.SetWeaponInUse(weapon.id);
        bought.Add(weapon.name);
        return true;
    }

    /// <summary>What gives the weapon in use its power.</summary>
    private static AttributeInfo Muzzle(WeaponType type)
    {
        int weapon = Owner.GetWeaponInUse(type), attribute = Tables.GetWeaponByid(weapon)!.muzzleProperties[0];
        return Player.GetAttributeInfo(attribute, Owner.GetAttributeUpdateInfo(weapon, attribute));
    }

    private static bool Upgrade(WeaponType type, int atMost, List<string> bought)
    {
        int weapon = Owner.GetWeaponInUse(type);
        if (weapon < 1)
            return false;
        AttributeInfo muzzle = Muzzle(type);
        if (muzzle.isUpgradeOver || muzzle.costDatas[0].value is var cost && (cost > atMost || !Pay(cost)))
            return false;
        Owner.SetWeaponInfo(weapon, muzzle.id, muzzle.level + 1);
        WeaponAttributeData.instance.SetWeaponAttributeValue(weapon, AttributeType.Hurt, muzzle.GetValueByLevel(muzzle.level + 1));
        bought.Add($"{Tables.GetWeaponByid(weapon)!.name} {muzzle.GetValueByLevel(muzzle.level + 1):0}");
        return true;
    }

    private static bool Pay(int price)
    {
        if (price > Owner.dollars)
            return false;
        Owner.SetDollars(Owner.dollars - price, "shop");
        return true;
    }

    /// <summary>Levels until that much can be paid.</summary>
    private static int Ahead(int? price)
    {
        int gold = Owner.dollars, level = PlayerProxy.Instance.maxlevel, count = 0;
        for (; gold < price && Tables.Level.Has(level + 1); count++)
            gold += PayOf(++level);
        return count;
    }

    private static int? NextWeapon() => Kinds.ToArray().Select(Better).Min(static w => w?.price);

    /// <summary>That, or more power for one that he has.</summary>
    private static int? NextThing() => Kinds.ToArray().Select(static type => Muzzle(type) is { isUpgradeOver: false } muzzle ? muzzle.costDatas[0].value : (int?)null).Append(NextWeapon()).Min();
}
