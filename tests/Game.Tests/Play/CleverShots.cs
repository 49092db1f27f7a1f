using System.Numerics;
using Windage.DevTools;

namespace Windage.Tests.Play;

/// <summary>Plays one level by a plan, to see whether its crown can be had and what the clever shot is worth.</summary>
internal static class CleverShots
{
    /// <param name="names">What to shoot, one after the other, by the first letters of its template, or between two: "duck+duck"; "next" is what the automatic player would take, which also follows the last one.</param>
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
            List<TargetObject> chosen = [];
            foreach (string name in wanted.Split('+'))
                if (shooter.targetMgr!.GetAllTargets().Find(t => !t.s_isDead && t.m_objShape.ActiveInTree && !chosen.Contains(t) && t.m_targetData.ResourceName.StartsWith(name, StringComparison.Ordinal)) is { } target)
                    chosen.Add(target);
            return chosen.Count == 0 ? Marksman.Next(shooter) : chosen.Aggregate(Vector3.Zero, static (sum, target) => sum + target.transCenter.Position) / chosen.Count;
        });
        PlayerShootParam result = PlayerProxy.Instance.shootParam;
        Console.WriteLine($"level {level}: {result.winLose}, {result.phase}, {result.score} points, {result.arrowed} shots, {result.combo} that hit several");
        return result.winLose == WinOrLose.Win ? 0 : 1;
    }
}
