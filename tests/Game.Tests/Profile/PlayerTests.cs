/*
 * Checks what the profile file holds after the player has been changed, and what a player built
 * from that file answers. Changes are made on Player, a frame step or a reopening brings them to
 * disk, and Reopened() or ReadFile() shows the result. A table of small changes runs through one
 * shared test; other tests cover the bytes of the message, the events in ProfileLinks, daily
 * limits by a clock set by hand, weapon upgrades and the conversion of old profiles.
 */
using Google.Protobuf;

namespace Windage.Tests.Profile;

public sealed class PlayerTests : ProfileTest
{
    [Fact]
    public void ANewPlayerOwnsTheFirstWeaponsAndSeesTheOthers()
    {
        PlayerInfo info = PlayerInfo.Parser.ParseFrom(ReadFile());
        // The key is the weapon type, the value the weapon's id.
        Assert.Equal([(0, 34), (4, 1), (5, 23)], info.WeaponsInUse.Select(w => (w.Key, w.Value)));
        Assert.Equal([34, 1, 23], info.Weapons.Where(w => w.Value == WeaponState.Own).Select(w => w.Key));
        // Every common weapon of the table gets an entry, so the weapons not owned are listed as
        // well.
        Assert.Equal(DataManager.Instance.csvData.Weapon.Count(static w => w.isCommon >= 1), info.Weapons.Count);
        Assert.Equal((5, 0, 1f, true), (info.Hp, info.Dollars, info.ShotgunRangeRatio, info.FirstLogin));
    }

    [Fact]
    public void AStartWithoutNewsWritesNothing()
    {
        Player.SetDollars(5, "");
        Assert.Equal(5, Reopened().dollars);
        List<string> steps = [];
        // The file writer reports each of its steps here. An empty list thus proves that opening a
        // profile and passing a frame touch no file.
        SafeFile.Reached = steps.Add;
        World.Step();
        SafeFile.Reached = null;
        Assert.Empty(steps);
    }

    [Fact]
    public void WhatAnOlderVersionHasSavedSinceCounts()
    {
        Player.SetDollars(5, "");
        PlayerInfo old = PlayerInfo.Parser.ParseFrom(ReadFile());
        // Stands for a version that doesn't know weapon 11; the next start has to add it.
        old.Weapons.Remove(11);
        old.Dollars = 70;
        // Writes player.bin alone, past the save folder, whose own copy still says 5. The
        // differing file must win, with 70.
        old.Save(File);
        Player player = Reopened();
        Assert.Equal((70, true), (player.dollars, player.weapons.ContainsKey(11)));
        // A second start must find 70 again, so the value taken over isn't replaced by the older
        // copy.
        Assert.Equal(70, Reopened().dollars);
        Assert.False(System.IO.File.Exists(SafeFile.BackupOf(File)));
    }

    // Bytes as players' files hold them, and what a save makes of them.
    [Theory]
    [InlineData("", "")]
    [InlineData("B002FFFFFFFFFFFFFFFFFF01", "B002FFFFFFFFFFFFFFFFFF01")]
    [InlineData("E20300", "E20300")]
    [InlineData("D80103D80107", "DA01020307")]
    [InlineData("20051805", "18052005")]
    [InlineData("0A04080510010A04080010020A0408051009", "0A28F00F3EDB164CAF4C")]
    [InlineData("AA040722050803100118FF", null)]
    public void TheMessageKeepsItsForm(string bytes, string? saved)
    {
        // Null marks bytes the parser has to refuse. The other rows give the exact bytes of the
        // next save, which may differ from those read: 20051805 comes back as 18052005.
        if (saved is null)
            Assert.Throws<InvalidProtocolBufferException>(() => PlayerInfo.Parser.ParseFrom(Convert.FromHexString(bytes)));
        else
            Assert.Equal(saved, Convert.ToHexString(PlayerInfo.Parser.ParseFrom(Convert.FromHexString(bytes)).ToByteArray()));
    }

    /// <summary>
    /// Each row holds a name, a change, a reading and the expected value. The reading is done on a
    /// reopened player, so a limit must already hold in the file: 1000 bullets for weapon 34 read
    /// back as 60. Results are compared with Equals, which suits numbers and tuples but not
    /// collections; that is why rows about lists read a count, a single item or a joined text.
    /// </summary>
    public static TheoryData<string, Action<Player>, Func<Player, object?>, object?> Changes => new()
    {
        { "gold", p => p.SetDollars(120, ""), p => p.dollars, 120 },
        { "gold never falls below 0", p => p.SetDollars(-5, ""), p => p.dollars, 0 },
        { "nor do diamonds", p => p.CostCurrency(CostData.CurrencyType.Diamond, 30, ""), p => p.diamonds, 0 },
        { "weapon owned", p => p.SetWeaponOwn(11), p => p.IsWeaponOwn(11) && p.GetOwnWeaponNum() == 4, true },
        { "weapon 0 is none", p => p.SetWeaponOwn(0), p => p.weapons.ContainsKey(0), false },
        { "weapon in use, by type", p => p.SetWeaponInUse(11), p => (p.GetWeaponInUse(WeaponType.Riflt_Range), p.GetWeaponInUse(WeaponType.Riflt), p.GetWeaponInUse(WeaponType.Bow)), (11, 34, -1) },
        { "weapon that doesn't exist", p => p.SetWeaponInUse(777), p => p.IsWeaponInUse(777), false },
        { "bullets up to the limit", p => p.SetWeaponBulletCount(34, 1000), p => p.GetWeaponBulletCount(34), 60 },
        { "bullets down to 0", p => p.SetWeaponBulletCount(34, -3), p => p.GetWeaponBulletCount(34), 0 },
        { "a first look finds a full weapon", _ => { }, p => (p.GetWeaponBulletCount(34), p.IsFullBullets(34), p.IsFullBullets(777)), (60, true, false) },
        { "key of target 0", p => p.SetLevelKey(4, 0), p => (p.IsGetKey(4), p.IsGetKey(5), p.GetLevelKey(4)), (true, false, 0) },
        { "guides", p => { p.HasNeedGuid(GuidType.Task); p.SetGuid(GuidType.Task, false); }, p => p.HasNeedGuid(GuidType.Task), false },
        { "shop item 2", p => { p.SetIapItem(2, true); p.SetIapItem(4, true); }, p => (p.IapItem(1), p.IapItem(2), p.IapItem(4)), (false, true, false) },
        { "waits for the next save", p => p.SetLevelConditionValue(3, 7), p => p.GetLevelConditionValue(3), 0 },
        { "and goes along with it", p => { p.SetLevelConditionValue(3, 7); p.SetKeys(1); }, p => p.GetLevelConditionValue(3), 7 },
        { "level items", p => { p.AddLevelItem(2, 2); p.ConsumeLevelItem(2); p.ConsumeLevelItem(3); p.AddLevelItem(0, 5); }, p => (p.GetLevelItemCountByID(2), p.GetLevelItemCountByID(0)), (1, 0) },
        { "the last item leaves", p => { p.AddLevelItem(2, 1); p.ConsumeLevelItem(2); }, p => p.GetLevelItemCountByID(2), 0 },
        { "ad weapon of one day", p => { p.SetDayAdWeapon("a", 1); p.SetDayAdWeapon("b", 2); }, p => (p.IsRandomComplete("a"), p.GetDayAdsWeapon("b")), (false, 2) },
        { "dungeon cells count once", p => { p.SetDungonPassedCells(3); p.SetDungonPassedCells(3); }, p => p.GetDungonPassedCells().Count, 1 },
        { "dungeon begins at cell 1", _ => { }, p => p.GetDungonStandInfoID(), 1 },
        { "dungeon guns", p => { p.ResetDungonBullet(); p.SetDungonBullet(34, 5); p.SetWeaponOwn(11); p.SyncDungonOwnGun(); }, p => string.Join(' ', p.GetDungonBullets()), "[34, 5] [1, 0] [23, 0] [11, 0]" },
        { "dungeon weapons by family", p => { p.SetDungonUsedWeapon(WeaponType.Riflt_Range, 11); p.SetDungonUsedWeapon(WeaponType.Shotgun, 27); p.SetDungonUsedWeapon(WeaponType.Machinegun, 9); }, p => (p.GetDungonUsedWeapon(WeaponType.Riflt), p.GetDungonUsedWeapon(WeaponType.Machinegun)), (11, 27) },
        { "task finished before it began", p => p.FinishTask(8, TaskTab.Main), p => p.IsMainTaskDone(8), true },
        { "first of two equal tasks", p => p.RefreshDailyTask([new TaskData { TaskID = 1, TaskPoint = 5 }, new TaskData { TaskID = 1 }]), p => (p.GetDailyTaskData().Single().TaskPoint, p.IsDailyTaskOverTime()), (5, false) },
        { "no own entry to change", p => p.SetRankTime(9), p => p.MRankData, null },
        { "own entry", p => { p.InitMRankData(new RankData()); p.SetRankTime(9); }, p => p.MRankData!.ConsumeTime, 9 },
        { "talents", p => { p.AddTalentSkills(1); p.AddTalentSkills(1); }, p => p.GetTalentSkills(1), 2 },
    };

    [Theory, MemberData(nameof(Changes))]
    public void AChangeIsInTheFileWithItsFrame(string what, Action<Player> change, Func<Player, object?> read, object? expected)
    {
        // The first use creates the profile and the step saves it, so that the change below has a
        // frame of its own.
        _ = Player;
        World.Step();
        change(Player);
        World.Step();
        object? found = read(Reopened());
        // Names the row and the value found, as all rows share this one assertion.
        Assert.True(Equals(expected, found), $"{what}: {found}");
    }

    [Fact]
    public void ReportsTellRealChanges()
    {
        List<string> heard = [];
        ProfileLinks.Current.GoldChanged += (change, why, balance) => heard.Add($"{change} {why} {balance}");
        ProfileLinks.Current.WeaponOwned += () => heard.Add("weapon");
        Player.SetDollars(100, "found");
        Player.CostCurrency(CostData.CurrencyType.Gold, 130, "spent");
        Player.SetWeaponOwn(11);
        Player.SetWeaponOwn(11);
        // Reports carry what really changed: 130 asked of 100 is told as -100 with a balance of 0,
        // and owning weapon 11 a second time is not told at all.
        Assert.Equal(["100 found 100", "-100 spent 0", "weapon"], heard);
    }

    [Fact]
    public void WhatIsOwedIsPaidOnce()
    {
        (UIManager.TempCoins, UIManager.TempDiamonds) = (350, 5);
        UIManager.RemoveTempCurrency(new Currency { type = CurrencyType.Dollar, value = 100 });
        // Only the coins owed shrink, 350 - 100 = 250; the diamonds belong to another currency.
        Assert.Equal((250, 5), (UIManager.TempCoins, UIManager.TempDiamonds));
        UIManager.HandleTempCurrency();
        // The second call must find nothing owed, or the player would get 500 instead of 250.
        UIManager.HandleTempCurrency();
        Assert.Equal((250, 5, false), (Player.dollars, Player.diamonds, UIManager.HasTempCurrency));
    }

    [Fact]
    public void DailyOffersComeBackOnceADay()
    {
        DateTime now = new(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc);
        // The clock reads the variable each time, so assigning now later on moves the game's time.
        World.Clock.UtcNow = () => now;
        List<string> days = [];
        ProfileLinks.Current.DailyGoldUsed += (day, free, ad) => days.Add($"{free} {ad}");
        Player.ResetAdDayCount();
        for (int i = 0; i < 25; i++)
            Player.UseAds(DayKey.GetGoldFree, 1);
        // The free offers end at 0 after 20 uses; the 5 further ones neither go below that nor
        // take from those behind an ad.
        Assert.Equal((0, 20), (Player.GetAdsDayUse(DayKey.GetGoldFree), Player.GetAdsDayUse(DayKey.GetGoldAD)));
        // On the same day a reset gives nothing back.
        Player.ResetAdDayCount();
        Assert.Equal(0, Player.GetAdsDayUse(DayKey.GetGoldFree));
        now = now.AddDays(1);
        Player.ReduceAdDayCount();
        Assert.Equal(20, Player.GetAdsDayUse(DayKey.GetGoldFree));
        // The report tells what was used, not what is left. On the second day no free offer was
        // left of 20 and all 20 ad offers were, hence 20 and 0.
        Assert.Equal(["20 20", "20 0"], days);

        ProfileLinks.Current.IsAdReady = () => true;
        Assert.Equal(0, Player.GetAdDayCount());
        // The answer lags behind: an ad just become ready still counts as 0, and only after the
        // clock has moved does it give 999.
        now = now.AddSeconds(2);
        Assert.Equal(999, Player.GetAdDayCount());
    }

    [Fact]
    public void UpgradesGiveTheWeaponInUseItsNumbers()
    {
        // CacheDataClass takes no weapon as argument, so the type set here decides whose numbers
        // it gives.
        WeaponAttributeData.instance.currentUseWeaponType = WeaponType.Riflt;
        Assert.Equal((70, 5), (CacheDataClass.GetWeiLi(), CacheDataClass.GetMagazine()));
        WeaponSaveInfo record = Player.GetWeaponSaveInfo(34);
        // The order is part of what is checked: 342 stands before 341.
        Assert.Equal([340, 342, 341, 343, 344], record.AttributeLevel.Select(a => a.AttributeID));
        Player.SetWeaponInfo(34, 340, 2);
        AttributeInfo power = AttributeInfo.GetAttributeInfoByAttributeID(340, Player.GetAttributeUpdateInfo(34, 340));
        // Level 2 adds 5.6 twice to the 70 the weapon starts with, which makes 81.2.
        Assert.Equal((2, 81.2f, 5, false, "Power"), (power.level, power.value, power.maxLevel, power.isUpgradeOver, power.name));
        WeaponAttributeData.instance.SetWeaponAttributeValue(34, AttributeType.Hurt, power.value);
        // The cached number is whole, so 81.2 is read as 81. A type that isn't found gives 0.
        Assert.Equal((81f, 0f), (CacheDataClass.GetAttributeByType(AttributeType.Hurt), CacheDataClass.GetAttributeByType(AttributeType.NoFind)));
        Assert.Equal((2, 0), (Reopened().GetWeaponAttributeSumLevel(34), Reopened().GetWeaponAttributeSumLevel(1)));
        Assert.Equal(AttributeType.NoFind, AttributeInfo.GetAttributeInfoByAttributeID(9, 0).type);
        // Level 99 is treated as the highest, 5: 70 + 5 × 5.6 = 98.
        Assert.Equal(98, AttributeInfo.GetAttributeInfoByAttributeID(340, 99).value);
    }

    [Fact]
    public void OldProfilesAreBroughtUpToDateOnce()
    {
        // Put straight into the dictionary to imitate an old profile that owns weapon 5.
        Player.weapons[5] = WeaponState.Own;
        Player.SetCoins(12);
        Player.SetDollars(50, "");
        Player.playerProxy.maxlevel = 25;
        // The second pass stands for the next start and must change nothing more.
        for (int start = 0; start < 2; start++)
        {
            VersionUpgradeAdapter.CheckWeapons();
            VersionUpgradeAdapter.ReplacementOfmonetarySystem();
        }
        // Each of the 12 coins becomes 300 gold, 3600 on top of the 50. The coins end at 0, so the
        // second pass has nothing to turn.
        Assert.Equal((3650, 0), (Player.dollars, Player.coins));
        Assert.Equal([11], VersionUpgradeAdapter.Earned([11, 0, 2]));
        // Weapon 5 is no longer owned and 31 is. Sorted, because the order of the entries doesn't
        // matter here.
        Assert.Equal([1, 23, 31, 34], Player.weapons.Where(w => w.Value == WeaponState.Own).Select(w => w.Key).Order());
    }

    /// <summary>
    /// Touching Player creates the profile and the step writes it; without both there might be no
    /// file to read.
    /// </summary>
    private byte[] ReadFile()
    {
        _ = Player;
        World.Step();
        return System.IO.File.ReadAllBytes(File);
    }
}
