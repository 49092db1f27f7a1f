using System.Globalization;
using System.Numerics;
using Windage.DevTools;

namespace Windage.Tests.Play;

/// <summary>Plays the levels in the order in which the game leads through them, from an empty purse, and buys upgrades from what they pay.</summary>
/// <param name="tremble">Degrees that a shot is off, as a rule; 0 is a sure hand.</param>
internal sealed class Campaign(World world, float tremble, int seed = 1)
{
    /// <summary>How one level went.</summary>
    /// <param name="Tries">With the last, which won; 0 when none did.</param>
    internal readonly record struct Entry(int Level, string Field, int Tries, int Shots, int Given, int Score, ShootPhase Medal, int Pay, int Purse, int Power, float Seconds);

    private const int MostTries = 3;

    private readonly AutoPlayer player = new(world);
    private readonly Dice hand = new(seed);
    private int aimedShot = -1;
    private Vector2 off;

    private static TableData Tables => DataManager.Instance.csvData;
    private static Player Owner => Player.instance;

    /// <summary>The level that follows once those are won.</summary>
    private static int Next(PlayerProxy won) =>
        Tables.GetLevelLinkByID(won.maxlevel) is { } link && Math.Max(won.maxlevelAnimal, 10000) < link.AnimalLevelID ? Math.Max(won.maxlevelAnimal, 10000) + 1 : won.maxlevel + 1;

    /// <summary>From the start, or as one who has won all before that level with the first weapons.</summary>
    public IEnumerable<Entry> Play(int from, int upTo)
    {
        player.Start();
        Owner.SetDollars(0, "test");
        Owner.SetDiamonds(0);
        if (from > 1)
            (PlayerProxy.Instance.maxlevel, PlayerProxy.Instance.maxlevelAnimal) = (from - 1, Tables.GetLevelLinkByID(from - 1)!.AnimalLevelID);
        for (int level = Next(PlayerProxy.Instance); Tables.Level.Has(level) && ((level > 10000 ? PlayerProxy.Instance.maxlevel : level) <= upTo); level = Next(PlayerProxy.Instance))
        {
            Entry entry = default;
            for (int tries = 1; tries <= MostTries && entry.Tries == 0; tries++)
                entry = Try(level, tries);
            yield return entry;
            if (entry.Tries == 0)
                yield break;
            Spend();
        }
    }

    private Entry Try(int level, int tries)
    {
        int gold = Owner.dollars;
        player.Enter(level);
        float start = Time.Now;
        player.Play(Aim);
        PlayerShootParam result = PlayerProxy.Instance.shootParam;
        float seconds = Time.Now - start;
        int power = CacheDataClass.GetWeiLi(), given = AutoPlayer.Player.initedArrowCnt;
        // What the result would pay is paid in the lobby as well.
        player.Quit();
        player.Until(static () => !UIManager.HasTempCurrency);
        string field = Tables.GetFieldShapeDataByID(Tables.GetFieldDataByID(level)!.FieldShapeID)!.ResourceName;
        return new Entry(level, field, result.winLose == WinOrLose.Win ? tries : 0, result.arrowed, given, result.score, result.phase,
            Owner.dollars - gold, Owner.dollars, power, seconds);
    }

    /// <summary>The nearest target, as well as the hand can.</summary>
    private Vector3? Aim(Shooter shooter)
    {
        if (Marksman.Nearest(shooter) is not { } place)
            return null;
        if (aimedShot != player.Shots)
            (aimedShot, off) = (player.Shots, hand.InCircle() * tremble * Angles.ToRadians);
        return place + Vector3.Distance(shooter.eyeCamera.Object.Position, place) * new Vector3(off, 0);
    }

    /// <summary>More damage for the weapon of each kind of level; once that costs half as much as a better weapon, the player saves for that one.</summary>
    private static void Spend()
    {
        foreach (WeaponType type in (ReadOnlySpan<WeaponType>)[WeaponType.Riflt_Range, WeaponType.Riflt, WeaponType.Shotgun_Range])
        {
            int weapon = Owner.GetWeaponInUse(type), attribute = Tables.GetWeaponByid(weapon)!.muzzleProperties[0];
            AttributeInfo muzzle = Player.GetAttributeInfo(attribute, Owner.GetAttributeUpdateInfo(weapon, attribute));
            int upgrade = muzzle.isUpgradeOver ? int.MaxValue : muzzle.costDatas[0].value;
            WeaponDefine? better = Tables.Weapon.FirstOrDefault(w => w.weaponType == (int)type && w.unlockLevel <= 1 && !Owner.IsWeaponOwn(w.id));
            if (better is not null && upgrade >= better.price / 2)
            {
                if (!Pay(better.price))
                    continue;
                Owner.SetWeaponOwn(better.id);
                Owner.SetWeaponInUse(better.id);
            }
            else if (Pay(upgrade))
            {
                Owner.SetWeaponInfo(weapon, attribute, muzzle.level + 1);
                WeaponAttributeData.instance.SetWeaponAttributeValue(weapon, AttributeType.Hurt, muzzle.GetValueByLevel(muzzle.level + 1));
            }
        }
    }

    private static bool Pay(int price)
    {
        if (price > Owner.dollars)
            return false;
        Owner.SetDollars(Owner.dollars - price, "shop");
        return true;
    }

    /// <summary>Plays them all, and prints how each went.</summary>
    public static int Print(int from, int upTo, float tremble, int seed)
    {
        using World world = new(seed);
        Console.WriteLine("level  field                    tries  shots    score  medal    pay  purse  power  seconds");
        bool won = true;
        foreach (Entry e in new Campaign(world, tremble, seed).Play(from, upTo))
        {
            won = e.Tries > 0;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{e.Level,5}  {e.Field,-24} {(won ? e.Tries : "lost"),5}  {e.Shots,2} of {(e.Given > 99 ? "-" : e.Given),-2} {e.Score,6}  {e.Medal,-6} {e.Pay,5}  {e.Purse,5}  {e.Power,5}  {e.Seconds,7:0}"));
        }
        return won ? 0 : 1;
    }
}
