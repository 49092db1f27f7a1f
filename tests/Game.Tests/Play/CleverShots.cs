using Windage.DevTools;

namespace Windage.Tests.Play;

/// <summary>Plays one level by a plan, to see whether its crown can be had and what the clever shot is worth.</summary>
internal static class CleverShots
{
    /// <summary>Degrees from the middle of a load of pellets to what it still takes.</summary>
    private const float Spread = 2.4f;

    /// <param name="names">What to shoot, one after the other, by the first letters of its template, or two with one shot, as soon as they stand so: "duck+duck"; "next" is what the automatic player would take, which also follows the last one.</param>
    public static int Print(int level, int power, string[] names)
    {
        using World world = new(1);
        AutoPlayer player = new(world) { Patience = 0.7f };
        player.Start();
        LevelDefine row = DataManager.Instance.csvData.GetLevelByID(level)!;
        (PlayerProxy.Instance.maxlevel, PlayerProxy.Instance.maxlevelAnimal) = (Math.Max(2, level < 10000 ? level - 1 : 90), Math.Max(0, level - 10000));
        int weapon = Player.instance.GetWeaponInUse((WeaponType)row.fittedWeapon), muzzle = DataManager.Instance.csvData.GetWeaponByid(weapon)!.muzzleProperties[0];
        DataManager.Instance.csvData.GetWeaponPropertyByID(muzzle)!.ValueList[0] = power;
        player.Enter(level);
        player.Play(shooter =>
        {
            string wanted = names.ElementAtOrDefault(player.Shots) ?? "next";
            if (wanted == "next")
                return Marksman.Next(shooter);
            string[] together = wanted.Split('+');
            return Array.TrueForAll(together, name => Standing(shooter, name).Any()) ? Together(shooter, together, []) : Marksman.Next(shooter);
        });
        PlayerShootParam result = PlayerProxy.Instance.shootParam;
        Console.WriteLine($"level {level}: {result.winLose}, {result.phase}, {result.score} points, {result.arrowed} shots, {result.combo} that hit several");
        return result.winLose == WinOrLose.Win ? 0 : 1;
    }

    private static IEnumerable<TargetObject> Standing(Shooter shooter, string name) =>
        shooter.targetMgr!.GetAllTargets().Where(t => !t.s_isDead && t.m_objShape.ActiveInTree && Marksman.RadiusOf(t) > 0 && t.m_targetData.ResourceName.StartsWith(name, StringComparison.Ordinal));

    /// <summary>The first of those with these names that one shot takes.</summary>
    private static Vector3? Together(Shooter shooter, string[] names, List<TargetObject> chosen)
    {
        if (chosen.Count == names.Length)
            return Between(shooter, chosen);
        foreach (TargetObject next in Standing(shooter, names[chosen.Count]))
            if (!chosen.Contains(next) && Together(shooter, names, [.. chosen, next]) is { } place)
                return place;
        return null;
    }

    /// <summary>Where one shot takes them all; none while they are too far apart, or hidden.</summary>
    private static Vector3? Between(Shooter shooter, List<TargetObject> chosen)
    {
        Vector3 eye = shooter.eyeCamera.Object.Position, way = Vector3.Normalize(chosen.Aggregate(Vector3.Zero, (sum, target) => sum + Vector3.Normalize(Marksman.PlaceOf(target) - eye)));
        float spread = shooter.mCurPlayer!.weaponType.IsShotgun() ? Spread : 0;
        foreach (TargetObject target in chosen)
        {
            Vector3 there = Marksman.PlaceOf(target) - eye;
            if (chosen.Count > 1 && Angles.Between(way, there) > spread + Marksman.RadiusOf(target) / there.Length() * Angles.ToDegrees
                || Rays.Cast(eye, Vector3.Normalize(there), out _, there.Length(), Layers.Mask("Wall", "Ground")))
                return null;
        }
        return eye + way * Vector3.Distance(eye, Marksman.PlaceOf(chosen[0]));
    }
}
