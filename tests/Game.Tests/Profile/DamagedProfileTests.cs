/*
 * Damages the files a profile is kept in and checks that a player can still be built from what is
 * left. The table of cases cuts chosen files short and looks at which gold amount survives. The
 * random runs leave player.bin as the only source, overwrite it again and again, and call on each
 * resulting player what the game needs early. Both ways end in a new Player reading from
 * AppFolders.Data, which the random runs may move into memory.
 */
namespace Windage.Tests.Profile;

/// <summary>Whatever lies where the profile should be, the game starts: with it, with the copy before it, or with a new player.</summary>
public sealed class DamagedProfileTests : ProfileTest
{
    /// <summary>
    /// A memory-backed folder on Linux. Where it doesn't exist, the random runs stay in the test's
    /// usual folder.
    /// </summary>
    private const string Memory = "/dev/shm";

    public override void Dispose()
    {
        // Only Damage moves the data folder here, so for the other tests the condition is false
        // and the base class does the cleaning up.
        if (AppFolders.Data.StartsWith(Memory))
            Directory.Delete(AppFolders.Data, recursive: true);
        base.Dispose();
    }

    // Which of the files are damaged, and what the next start finds.
    [Theory]
    [InlineData("player.bin", 200)]
    [InlineData("progress", 200)]
    [InlineData("progress.bak", 200)]
    [InlineData("player.bin progress", 200)]
    [InlineData("player.bin progress.bak", 200)]
    [InlineData("progress progress.bak", 200)]
    [InlineData("player.bin progress progress.bak", 0)]
    public void TheNewestGoodCopyPlaysOnAndWhatIsDamagedIsSetAside(string names, int found)
    {
        // Two changes, each with its own frame, because the cases need player.bin, progress and
        // progress.bak all on disk: ReadAllBytes throws on a missing one.
        Player.SetDollars(100, "");
        World.Step();
        Player.SetDollars(200, "");
        World.Step();
        foreach (string name in names.Split(' '))
        {
            string path = Path.Combine(AppFolders.Data, name);
            System.IO.File.WriteAllBytes(path, System.IO.File.ReadAllBytes(path)[..20]);
        }
        Player player = Reopened();
        // One good file of the three is enough for 200; only with all of them cut to 20 bytes does
        // the player start at 0.
        Assert.Equal(found, player.dollars);
        player.SetDollars(300, "");
        // The recovered profile must also take new saves, not just be readable.
        Assert.Equal(300, Reopened().dollars);
        Assert.All(names.Split(' ').Where(static name => name != "progress.bak"), static name => Assert.True(System.IO.File.Exists(Path.Combine(AppFolders.Data, name + ".damaged"))));
    }

    [Fact]
    public void ClearingLeavesANewPlayerForTheNextStart()
    {
        Player.SetDollars(100, "");
        Player.ClearInfo();
        Assert.Equal((0, true, true), (Reopened().dollars, Reopened().IsFirstLogin, Reopened().IsWeaponOwn(34)));
    }

    [Fact]
    public void RandomFilesNeverBreakTheStart() => Damage(1_000);

    [Fact, Trait("Category", "Slow")]
    public void AHundredThousandFilesNeverBreakTheStart() => Damage(100_000);

    private static void Damage(int count)
    {
        // What is tried here is the reading, so the files may lie in memory.
        if (Directory.Exists(Memory))
            AppFolders.Data = Path.Combine(Memory, $"windage-test-{Environment.ProcessId}");
        // Fills the profile with a number, a weapon record, a text and a nested message, so that
        // the damage can strike different kinds of fields.
        Player.SetDollars(1_000, "");
        Player.GetWeaponSaveInfo(34);
        Player.SetGunFactoryContents(3, "a text");
        Player.InitMRankData(new RankData { Country = "DE" });
        SaveFolder.Current.Commit();
        byte[] whole = System.IO.File.ReadAllBytes(File);
        // Without these two copies the reader can't fall back on good data and has to cope with
        // the damaged bytes themselves.
        System.IO.File.Delete(Path.Combine(AppFolders.Data, "progress"));
        System.IO.File.Delete(Path.Combine(AppFolders.Data, "progress.bak"));
        // The fixed seed makes a failing file come up again in the next run.
        Random random = new(7);
        for (int i = 0; i < count; i++)
        {
            byte[] file = (byte[])whole.Clone();
            // Of four files one is cut short, one is pure noise and two stay whole; after that up
            // to 4 bytes are overwritten in any of them. An empty file skips this, as it has no
            // index to hit.
            if (i % 4 == 0)
                file = file[..random.Next(file.Length)];
            else if (i % 4 == 1)
                random.NextBytes(file = new byte[random.Next(2_000)]);
            for (int hits = random.Next(5); hits > 0 && file.Length > 0; hits--)
                file[random.Next(file.Length)] = (byte)random.Next(256);
            System.IO.File.WriteAllBytes(File, file);
            // No frame passes, so nothing is written meanwhile: that would cost most of the time.
            World.Current.Share(new SaveFolder());
            Player player = new(File);

            // What the first screens and a battle ask for.
            player.GetWeaponBulletCount(player.GetWeaponInUse(WeaponType.Riflt));
            _ = player.originalWeapons;
            // ToList makes the lazy query run; without it no attribute would be looked up.
            player.GetWeaponSaveInfo(34).AttributeLevel.Select(a => Player.GetAttributeInfo(a.AttributeID, a.AttributeLevel)).ToList();
            player.ResetAdDayCount();
            player.CanUnlocked(WeaponType.Riflt);
            player.SetHp(5);
            // However little could be read, the player must know each common weapon, as later code
            // looks them up by id.
            Assert.DoesNotContain(DataManager.Instance.csvData.Weapon, w => w.isCommon >= 1 && !player.weapons.ContainsKey(w.id));
        }
    }
}
