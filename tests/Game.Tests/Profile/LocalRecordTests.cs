/*
 * Covers the level record that PlayerProxy keeps in usr.bin: what a finished level changes in it,
 * how it is enciphered, and how it is recovered from damage. Most tests change the shared proxy
 * and then ask Reread() for a second one, which knows only what the files hold. The remaining
 * tests cover the cipher, the name of the install, the registry of models and the diary form of
 * the same file.
 */
using System.Text;

namespace Windage.Tests.Profile;

public sealed class LocalRecordTests : ProfileTest
{
    private static PlayerProxy Proxy => PlayerProxy.Instance;
    private static string PathOf(string name) => Path.Combine(AppFolders.Data, name);

    /// <summary>
    /// The order matters: first the next start, then a file manager without memory of the old one,
    /// and last a proxy that loads through it.
    /// </summary>
    private static PlayerProxy Reread()
    {
        NextStart();
        World.Current.Share(new LocalIOManager());
        return new PlayerProxy();
    }

    /// <summary>
    /// create() sets the level under way and shootParam its outcome; Save() needs both to decide
    /// what the record gains.
    /// </summary>
    private static void Play(int level, ShootPhase phase, WinOrLose end = WinOrLose.Win)
    {
        Proxy.create(1, 100, 100, 100, level, Hand.RightHand, GameMode.Play, BattleType.TargetPractice);
        Proxy.shootParam = new PlayerShootParam { phase = phase, winLose = end };
        Proxy.Save();
    }

    [Fact]
    public void AWinKeepsTheLevelAndTheBestMedal()
    {
        List<int> raised = [];
        ProfileLinks.Current.LevelRaised += raised.Add;
        Play(5, ShootPhase.Silver);
        Play(3, ShootPhase.Gold);
        Play(3, ShootPhase.Copper);
        Play(7, ShootPhase.Gold, WinOrLose.Lose);
        Play(10001, ShootPhase.Crown);
        PlayerProxy later = Reread();
        // Level 3 comes after 5 and level 7 is lost, so 5 stays the highest. 10001 goes to the
        // animal levels and leaves maxlevel alone.
        Assert.Equal((5, 10001), (later.maxlevel, later.maxlevelAnimal));
        // Level 3 keeps its Gold (4) although Copper came later, and the lost level 7 has no
        // entry.
        Assert.Equal([(5, 3), (3, 4), (10001, 5)], later.GetLevelMedal.Values.Select(m => (m.ID, (int)m.Medal)));
        Assert.Equal((ShootPhase.Gold, ShootPhase.None), (later.getMedal(3), later.getMedal(7)));
        Assert.Equal([5], raised);
    }

    [Fact]
    public void TheResultScreenUsesUpThePhase()
    {
        Proxy.create(1, 100, 100, 100, 2, Hand.RightHand, GameMode.Play, BattleType.TargetPractice);
        Proxy.shootParam = new PlayerShootParam { phase = ShootPhase.Gold, score = 9 };
        Proxy.changeParam(BattleType.TargetPractice);
        // The phase is spent so that the same result can't count twice, while the score stays for
        // display.
        Assert.Equal((ShootPhase.None, 9), (Proxy.shootParam.phase, Proxy.shootParam.score));
        Assert.Equal(2, Reread().maxlevel);
    }

    [Fact]
    public void TheRecordIsEncipheredAndItsCopyAndThatOfItsSaltStandInForDamagedOnes()
    {
        Proxy.maxlevel = 8;
        Proxy.asyncSave();
        World.Step();
        byte[] block = Convert.FromBase64String(System.IO.File.ReadAllText(PathOf("usr.bin")));
        Assert.Equal("10000000", Convert.ToHexString(block[..4]));
        // The first four bytes are 16 as a little-endian number; all after them comes in blocks of
        // 16, hence the remainder of 4.
        Assert.Equal(4, block.Length % 16);
        Assert.DoesNotContain("level", Encoding.UTF8.GetString(block));
        Assert.Equal(14, new FileInfo(PathOf("salt.bin")).Length);

        // No text, too few bytes, plain JSON, zeros of a valid length, and a real record that
        // lacks its last block.
        foreach (string damage in (string[])["", "AAAA", "{\"user\":{}}", Convert.ToBase64String(new byte[52]), Convert.ToBase64String(block[..^16])])
            foreach (string file in (string[])["usr.bin", "salt.bin"])
            {
                System.IO.File.WriteAllText(PathOf(file), damage);
                // Each round damages one file and relies on the reading before it having put both
                // in order again.
                Assert.Equal(8, Reread().maxlevel);
                Assert.Equal(damage, System.IO.File.ReadAllText(PathOf(file + ".damaged")));
            }
    }

    [Fact]
    public void TheCipherIsTheOneThatOldFilesWereMadeWith()
    {
        // The expected text is tied to a fixed key, salt and message. If the derivation of the key
        // or the layout changes, this fails, and players' existing files would be unreadable.
        Crypto crypto = new("QUARTZFERN", "t3915587pqW2h8"u8.ToArray());
        Assert.Equal("{\"user\":{\"mute\":1}}", crypto.DecryptStringAES(
            "EAAAAAABAgMEBQYHCAkKCwwNDg/pJS8PIKLhdUMnIMYwNzn8hEF6Hk/gyiapPPW9iNVs3A=="));
        // The ä takes two bytes in UTF-8, so the text fills one block of 16 exactly, the edge case
        // for padding.
        Assert.Equal("ä 16 bytes long", crypto.DecryptStringAES(crypto.EncryptStringAES("ä 16 bytes long")));
        Assert.NotEqual(crypto.EncryptStringAES("a"), crypto.EncryptStringAES("a"));
    }

    [Fact]
    public void TheInstallKeepsItsName()
    {
        string name = UniqueGUID.getInstance().getUniqueIdetify();
        Assert.Matches("^[0-9a-f]{32}$", name);
        // A second object gives the same name, so it doesn't depend on the first one.
        Assert.Equal(name, new UniqueGUID().getUniqueIdetify());
    }

    [Fact]
    public void ModelsAreMadeOnce()
    {
        Assert.Same(PlayerProxy.Instance, DataCore.Instance.getNetworkProxy<PlayerProxy>());
        Assert.Null(DataCore.Instance.getNetworkProxy<LocalUser>());
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void ATornLineOfADiarySpoilsNoOther(bool encrypt)
    {
        LocalIOManager files = DataCore.Instance.ioMgr;
        Assert.True(files.AppendToLocalFileSystem(new LocalUserData { user = { level = 1 } }, encrypt));
        // The torn line has no line end, so the next append must not simply continue it, or record
        // 2 would be lost along with it.
        System.IO.File.AppendAllText(PathOf("usr.bin"), "\n{\"user\":{\"le");
        Assert.True(files.AppendToLocalFileSystem(new LocalUserData { user = { level = 2 } }, encrypt));
        Assert.Equal([1, 2], files.prefs.loadValue<LocalUserData>(System.IO.File.ReadAllBytes(PathOf("usr.bin")), encrypt).Select(data => data.user.level));
    }
}
