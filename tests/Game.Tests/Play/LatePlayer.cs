/*
 * Starts a game on the given folder, records wins with gold for the chosen levels and hunts, adds
 * weapons and gold, and saves. The folder has to be set and the preferences opened before the
 * player starts, or the game would begin on other files.
 */
using Windage.Services.StartUp;

namespace Windage.Tests.Play;

/// <summary>Writes the files of somebody who has come far, so that what he meets can be seen with ./play --data.</summary>
internal static class LatePlayer
{
    public static int Save(string folder, int levels, int hunts, int gold, IEnumerable<int> weapons)
    {
        Directory.CreateDirectory(folder);
        using World world = new(seed: 1);
        AppFolders.Data = folder;
        PreferenceStore.Open(Path.Combine(folder, "preferences"));
        new AutoPlayer(world).Start();
        PlayerProxy profile = PlayerProxy.Instance;
        // With 30 levels and 3 hunts these are the rows up to 30 and the three from FirstHunt on.
        foreach (LevelDefine row in DataManager.Instance.csvData.Level.Where(row => row.ID <= levels || row.ID >= GlobalConstans.FirstHunt && row.ID < GlobalConstans.FirstHunt + hunts))
        {
            profile.create(1, 1, 1, 1, row.ID, profile.curHand, GameMode.Play, BattleType.TargetPractice);
            profile.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = ShootPhase.Gold };
            profile.Save();
        }
        foreach (int weapon in VersionUpgradeAdapter.Earned(UIManager.rewardWeaponList).Concat(weapons))
            Player.instance.SetWeaponOwn(weapon);
        Player.instance.SetDollars(gold, "test");
        world.Step();
        Preferences.Save();
        return 0;
    }
}
