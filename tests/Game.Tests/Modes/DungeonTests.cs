/*
 * Plays the dungeon through its manager, and in two tests through its canvas, to check how maps
 * follow each other, what is kept in the profile and what is paid out. BuildDungon sets up the map
 * from the player's stored state. A cell is then passed in two calls, FinishBattleLevelCell and
 * MoveTo, and after the last boss the next refresh leads to the next map. The later tests call the
 * award methods directly, with small made-up definitions or fragment counts, and compare the
 * player before and after.
 */
using Windage.Modes.Dungeon;
using Windage.Tests.Profile;

namespace Windage.Tests.Modes;

public sealed class DungeonTests : ProfileTest
{
    private static DungonManager Dungeon => DungonManager.Instance;
    private static TableData Tables => DataManager.Instance.csvData;

    public DungeonTests() => Player.SetWeaponOwn(1);

    /// <summary>
    /// A player without a map gets the first one, an unbeaten map starts again, and a beaten one
    /// leads on, from 1 to 2 or from 9 to 10.
    /// </summary>
    [Theory, InlineData(0, 0, false, 1, 1), InlineData(1, 1, false, 1, 1), InlineData(1, 1, true, 2, 2), InlineData(9, 9, true, 10, 10)]
    public void OnlyWhoBeatsTheLastBossGetsAnotherMap(int round, int map, bool beaten, int nextRound, int nextMap)
    {
        Player.SetDungonRound(round);
        Player.SetDungonMapID(map);
        // A map counts as beaten when as many cells are passed as its content has entries.
        if (beaten)
            Player.SetDungonPassedCells(Tables.GetDungonMapByID(map)!.mapContent.Length);
        // The number counts bullets already used, so 10 leaves the player's weapon empty. The
        // refresh has to clear this along with the passed cells.
        Player.SetDungonBullet(1, 10);
        Assert.True(DungonManager.IsEmptyBullet());
        Dungeon.BuildDungon(refresh: true);
        Assert.Equal((nextRound, nextMap, 1), (Player.GetDungonRound(), Player.GetDungonMapID(), Player.GetDungonStandInfoID()));
        Assert.Equal((false, 0), (DungonManager.IsEmptyBullet(), Player.GetDungonPassedCells().Count));
        // The clock may have ticked meanwhile.
        Assert.InRange(DungonManager.SecondsLeft, DungonManager.DungonRefreshTime - 5, DungonManager.DungonRefreshTime);
    }

    /// <summary>As the screen moves the player on, by whatever cell is open.</summary>
    [Fact]
    public void EveryWayThroughEveryMapEndsAtItsLastBoss()
    {
        // The seed is fixed, so a way that fails can be walked again.
        Random chance = new(1);
        for (int map = 1; map <= 10; map++)
        {
            // The refresh only moves on because the loop before it ended at the last boss; that is
            // why the map's number can be expected to equal the counter.
            Dungeon.BuildDungon(refresh: true);
            Assert.Equal(map, Player.GetDungonMapID());
            while (!DungonManager.IsPassFinalBoss())
            {
                DungonCell[] open = [.. Dungeon.GetDungonDict().Values.Where(static cell => cell.state == DungonCellState.Select)];
                // Without an open cell the player would be stuck before the boss, and the loop
                // could not go on.
                Assert.NotEmpty(open);
                DungonCell next = open[chance.Next(open.Length)];
                Assert.Equal(next.IsBattle, next.levelID > 0);
                // The cell is finished first and entered second, which opens the ones behind it
                // for the next turn.
                Dungeon.FinishBattleLevelCell(next.infoID);
                Dungeon.MoveTo(next.infoID);
            }
        }
    }

    [Fact]
    public void TheNextStartFindsTheDungeonAsItWas()
    {
        Dungeon.BuildDungon(refresh: true);
        Dungeon.FinishBattleLevelCell(3);
        Dungeon.MoveTo(3, from: 1);
        string before = Shown();
        NextStart();
        // A new manager takes the place of the old one, so nothing it remembers can help: the same
        // cells and states have to come from the stored profile. The Dungeon property follows, as
        // it asks for the instance at each use.
        World.Share(new DungonManager());
        Dungeon.BuildDungon(refresh: false);
        Assert.Equal(before, Shown());

        // The dictionary's first entry is left out, and the rest are sorted by ID so that the
        // order in which they were added doesn't matter.
        static string Shown() => string.Join(' ', Dungeon.GetDungonDict().Values.Skip(1).OrderBy(static cell => cell.infoID).Select(static cell => $"{cell.infoID}{cell.state}"));
    }

    /// <summary>Back to the map after its last boss, in time or a minute late; the box lies there unopened.</summary>
    [Theory, InlineData(0, 1), InlineData(DungonManager.DungonRefreshTime, 2)]
    public void WhatTheLastBossLeavesIsThePlayersHoweverHeLeaves(int secondsAgo, int map)
    {
        Dungeon.BuildDungon(refresh: true);
        // Only marks the boss's battle as the last one won; the canvas made below has to do the
        // rest when it starts.
        Player.SetLastDungonLevelCellInfoID(Dungeon.mFinalBossInfoID);
        // With 0 the time is not yet up and map 1 remains. With the whole refresh time gone the
        // dungeon moves on to map 2, but the award must arrive all the same.
        Player.SetDungonRefreshTime(Utils.timestamp - secondsAgo);
        Resources.Load<Template>("Prefabs/UI/DungonCanvas")!.Instantiate();
        World.Step(2);
        Player next = Reopened();
        Assert.Equal((map, true, true), (next.GetDungonMapID(), next.dollars >= 1600, next.GetTalentPoint() >= 10));
    }

    /// <summary>In the first map nobody gets past the fifth cell but through it.</summary>
    [Fact]
    public void AFactoryWithNothingToChooseGivesBullets()
    {
        // The keys are copied first because SetWeaponOwn may change the dictionary that is being
        // walked.
        foreach (int id in Player.weapons.Keys.Where(static id => id != 22).ToArray())
            Player.SetWeaponOwn(id);
        Dungeon.BuildDungon(refresh: true);
        Player.SetDungonBullet(22, 3);
        // Cell 5 can only be entered from a neighbour, so the player is first taken from cell 1 to
        // cell 2.
        Dungeon.FinishBattleLevelCell(2);
        Dungeon.MoveTo(2, from: 1);
        Resources.Load<Template>("Prefabs/UI/DungonCanvas")!.Instantiate();
        World.Step(2);
        // Views without a cell give null here and are passed over.
        World.Scenes.FindComponents<DungonCellController>().Single(static view => view.GetCell()?.infoID == 5).Require<Button>().Click();
        World.Step(2);
        Assert.NotNull(World.Scenes.FindComponent<Windage.Ui.Hud.Stock.DungonBulletsPanel>());
    }

    /// <summary>
    /// Each kind of award that the player can't use is replaced by the fixed 500: owned gun and
    /// complete equipment give 1500, the gun alone 1000. A gun still missing gives fragments of
    /// weapon 22 and leaves the gold at 500.
    /// </summary>
    [Theory, InlineData(true, true, 3), InlineData(true, false, 2), InlineData(false, false, 1)]
    public void ABossLeavesMoreGoldToWhoNeedsNothingElse(bool ownsGuns, bool hasPieces, int times)
    {
        DungonKindsDefine kind = new() { fixedGoldAward = 500, gunAwards = ["22:4"], equipAwards = hasPieces ? ["7:3"] : [] };
        Tables.MateEquipment.Add(7, new MateEquipmentDefine { ID = 7, maxFragmentCount = 5 });
        // Equipment 7 needs 5 pieces and gets all 5, so a further piece would be useless.
        Player.AddEquipmentFragments(7, 5);
        if (ownsGuns)
            Player.SetWeaponOwn(22);
        BossAward award = new() { gold = kind.fixedGoldAward };
        DungonManager.RandomEquipAward(kind, award);
        DungonManager.RandomWeaponAward(kind, award);
        Assert.Equal((500 * times, ownsGuns ? 0 : 22, 0), (award.gold, award.weaponFragmentID, award.equipFragmentID));
    }

    [Fact]
    public void ALevelPaysOnceAndItsLastPieceOfAWeaponPutsThatUpForSale()
    {
        // The last number of each entry is the amount: 480 dollars, 2 talent points, 2 fragments
        // of weapon 31 and 3 of equipment 2105.
        LevelDefine level = new() { dungonBattleRewards = ["0:0:480", "0:3:2", "31:2:2", "2105:1:3"] };
        // Exactly two fragments are missing, the number that the level gives.
        Player.SetFragmentCounts(31, Tables.GetWeaponByid(31)!.maxFragmentCount - 2);
        (int gold, int points) = (Player.dollars, Player.GetTalentPoint());
        DungonLevelAward.ParseLevelAward(level).ForEach(static award => award.Grant());
        Assert.Equal((480, 2, 3), (Player.dollars - gold, Player.GetTalentPoint() - points, Player.GetEquipmentFragments(2105)));
        Assert.Equal(WeaponState.InStock, Player.weapons[31]);
    }

    /// <summary>
    /// Weapon 11 is whole at 20 fragments, and what is over is kept: 18 and 5 make 23, which leaves
    /// 3. With 19 it is not whole, and winning none changes nothing.
    /// </summary>
    [Theory, InlineData(19, 1, true, 0), InlineData(18, 1, false, 19), InlineData(18, 5, true, 3), InlineData(3, 0, false, 3)]
    public void AWeaponIsWholeWithItsLastFragment(int had, int won, bool isWhole, int left)
    {
        Player.SetFragmentCounts(11, had);
        Assert.Equal(isWhole, DungonManager.AddWeaponFragment(11, won));
        Assert.Equal((isWhole, left), (Player.IsWeaponOwn(11), Player.GetFragmentCounts(11)));
    }

    [Fact]
    public void AFactoryOffersTheSameUntilAllOfItIsThePlayers()
    {
        // Puts enough weapons in stock for a full offer of four and for a second one after those
        // are bought.
        foreach (int id in (int[])[22, 33, 21, 24, 25, 29, 14, 30, 31, 27, 28])
            Player.SetWeaponInStock(id);
        Dungeon.BuildDungon(refresh: true);
        int[] offer = Offer();
        Assert.Equal((4, 2), (offer.Length, offer.Count(static id => ((WeaponType)Tables.GetWeaponByid(id)!.weaponType).IsShotgun())));
        // Asking again without any change must not draw new weapons.
        Assert.Equal(offer, Offer());
        // Those for hunts can't be taken into the dungeon's levels.
        Assert.All(offer, static id => Assert.Contains(Tables.GetWeaponByid(id)!.weaponType, Tables.Level.Where(static level => level.dungonCondition > 0).Select(static level => level.fittedWeapon)));
        foreach (int id in offer)
            Player.SetWeaponOwn(id);
        // Once the whole offer is owned, the rebuilt dungeon has to offer others, none of them
        // from before.
        Dungeon.BuildDungon(refresh: true);
        Assert.NotEmpty(Offer());
        Assert.Empty(Offer().Intersect(offer));

        static int[] Offer() => [.. DungonManager.GetRewardWeapons(5).Select(static weapon => weapon.id)];
    }
}
