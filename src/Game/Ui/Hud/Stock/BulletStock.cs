namespace Windage.Ui.Hud.Stock;

/// <summary>The bullets that a weapon keeps. Below its limit they come back one by one, also while the game is closed.</summary>
public static class BulletStock
{
    private const float Minute = 60;

    /// <summary>Each is written once: a countdown asks for its text in every frame.</summary>
    private static readonly string?[] clocks = new string?[60 * 60];

    private static Player Owner => Player.instance;

    /// <summary>Gives what has come back since the last look. A wait that has begun goes on.</summary>
    public static void CatchUp(WeaponDefine weapon)
    {
        if (Owner.IsFullBullets(weapon.id))
            return;
        int now = Utils.timestamp;
        double interval = Interval(weapon), elapsed = now - Since(weapon, now);
        int gained = (int)Math.Min(Math.Floor(elapsed / interval), weapon.bulletLimit);
        if (gained > 0)
            Add(weapon, gained, now - (int)(elapsed % interval));
    }

    /// <summary>Each frame: gives the next bullet when its time has come. Tells how many seconds it still takes.</summary>
    public static int Wait(WeaponDefine weapon)
    {
        int now = Utils.timestamp, left = Since(weapon, now) + (int)Interval(weapon) - now;
        if (left <= 0)
            Add(weapon, 1, now);
        return Math.Max(left, 0);
    }

    /// <summary>"01:30".</summary>
    public static string Clock(int seconds) => clocks[Math.Max(seconds, 0) % clocks.Length] ??= $"{seconds / 60 % 60:d2}:{seconds % 60:d2}";

    private static float Interval(WeaponDefine weapon) => Minute / weapon.restoreSpeed;

    /// <summary>When the wait began. After a clock was set back it begins anew: nobody waits for longer than a bullet takes.</summary>
    private static int Since(WeaponDefine weapon, int now)
    {
        if (Owner.GetRestoreTimestamp(weapon.id) > now)
            Owner.OnBulletsRestore(weapon.id, now);
        return Owner.GetRestoreTimestamp(weapon.id);
    }

    private static void Add(WeaponDefine weapon, int count, int since)
    {
        Owner.SetWeaponBulletCount(weapon.id, Owner.GetWeaponBulletCount(weapon.id) + count);
        Owner.OnBulletsRestore(weapon.id, since);
    }
}
