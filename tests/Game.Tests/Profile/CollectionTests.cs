/*
 * Sets up small tables and drives the player through its public calls, then compares what the
 * getters answer. Rows go into the shared csvData before the calls that look them up, because the
 * player holds only ids, counts and states and takes limits, prices and groupings from those rows.
 * Where a value has to outlast the session, it is read through Reopened() instead of Player.
 */
namespace Windage.Tests.Profile;

/// <summary>Companions, talents and the practice range: their tables are empty as shipped, so each test brings its rows.</summary>
public sealed class CollectionTests : ProfileTest
{
    private static TableData Tables => DataManager.Instance.csvData;

    [Fact]
    public void APieceCompletesItsCompanion()
    {
        Tables.MateEquipment.Add(1, new MateEquipmentDefine { ID = 1, maxFragmentCount = 5 });
        Tables.MateEquipment.Add(2, new MateEquipmentDefine { ID = 2, maxFragmentCount = 2 });
        Tables.GameMate.Add(7, new GameMateDefine { ID = 7, equipments = [1, 2] });
        Player.AddEquipmentFragments(1, 4);
        Player.ReleaseTempFragments(1);
        Player.AddEquipmentFragments(1, 3);
        // The lasting count stops at the row's limit, the temporary one doesn't: 4 + 3 is cut to
        // 5, while the 3 added since the release stay 3.
        Assert.Equal((5, 3), (Player.GetEquipmentFragments(1), Player.GetTempEquipmentFragments(1)));
        // Piece 1 is full, but its companion also needs piece 2, so the answer is -1, as it is for
        // a piece no companion lists.
        Assert.Equal((-1, -1), (Player.CollectAllEquipment(1), Player.CollectAllEquipment(9)));
        Player.AddEquipmentFragments(2, 2);
        Assert.Equal(7, Player.CollectAllEquipment(2));
        // Taking 9 from 2 ends at 0 in both counts, not at -7.
        Player.AddEquipmentFragments(2, -9);
        Assert.Equal((0, 0), (Reopened().GetEquipmentFragments(2), Reopened().GetTempEquipmentFragments(2)));
    }

    [Fact]
    public void TheRangeTalentWidensShotgunsWhereTheDungeonIsOpen()
    {
        Tables.GetTalentByID(3)!.increaseParam = 10;
        Tables.TalentNum.Add(1, new TalentNumDefine { ID = 1, costPoint = 4 });
        int told = 0;
        ProfileLinks.Current.FirstTalentAffordable += () => told++;
        Player.SetTalentPoint(3);
        Player.SetTalentPoint(4);
        Player.SetTalentPoint(5);
        Player.AddDrawTalentCount();
        Player.SetTalentPoint(6);
        // Three of the settings, 4, 5 and 6, reach the row's price of 4, yet only two are
        // announced; a draw is counted between 5 and 6.
        Assert.Equal(2, told);

        Player.AddTalentSkills(3);
        Player.AddTalentSkills(3);
        Player.SetShotgunRangeRatio(1.2f);
        Assert.Equal(1.2f, Player.shotgunRangeRatio);
        ProfileLinks.Current.IsDungeonOpen = () => true;
        Player.SetShotgunRangeRatio(1.2f);
        // Two talent levels of 10 percent make a factor of 1.2, so 1.2 becomes 1.44. Before the
        // dungeon was open the same call left 1.2 as it was.
        Assert.Equal(1.44f, Player.shotgunRangeRatio, 1e-6f);
    }

    [Fact]
    public void VariantsShareTheBestOfTheirStates()
    {
        foreach (var (id, original) in (ReadOnlySpan<(int, int)>)[(901, 901), (902, 901), (903, 901), (904, 904), (905, 904)])
            Tables.Weapon.Add(id, new WeaponDefine { id = id, originalId = original });
        Player.SetWeaponInStock(902);
        Player.SetWeaponOwn(901);
        Player.SetWeaponInStock(903);
        // Set directly in the dictionary, so that 904 is known but worse than its variant 905.
        Player.weapons[904] = WeaponState.Inactive;
        Player.SetWeaponInStock(905);
        Dictionary<int, WeaponState> merged = Player.originalWeapons;
        // The result is keyed by originalId, hence no 902. In the group of 901 Own outranks
        // InStock, although 903 was put in stock last; 904 takes InStock from 905.
        Assert.Equal((WeaponState.Own, WeaponState.InStock, false), (merged[901], merged[904], merged.ContainsKey(902)));
    }

    [Fact]
    public void PracticeWeaponsAreUpgradedInTheirOrder()
    {
        Assert.Equal((-1, true), (Player.UpgradeingWeapon(), Player.IsUpgradeWeapon(-1)));
        foreach (var (id, order, slots) in (ReadOnlySpan<(int, int, int[])>)[(901, 3, [1, 2, 3, 4]), (902, 1, [5, 6, 7, 8]), (903, 2, [9])])
            Tables.Weapon.Add(id, new WeaponDefine { id = id, isCommon = 1, weaponType = (int)WeaponType.Machinegun, orderNum = order, muzzleProperties = slots });
        // Order numbers start at 1, so 0 finds no weapon and gives -1.
        Assert.Equal([-1, 902, 903, 901], Enumerable.Range(0, 4).Select(Player.GetWeaponByOrderId));
        Player.SetWeaponState(WeaponState.Own);
        Player.SetCurUpgradeWeapon(1);
        // Choosing a weapon puts the state back to Inactive, which is why Own is set beforehand.
        // Both the choice and the state are in the file.
        Assert.Equal((902, WeaponState.Inactive), (Reopened().UpgradeingWeapon(), Reopened().GetWeaponState));
        Assert.Equal([5, 6, 7, 8], Player.GetMaxPropertyIDs(902));
        // 901 has four slots in its row too, but it isn't the weapon being upgraded, so it answers
        // with zeros.
        Assert.Equal([0, 0, 0, 0], Player.GetMaxPropertyIDs(901));
        // A weapon without four slots keeps those of the one before.
        Player.SetCurUpgradeWeapon(2);
        Assert.Equal((903, 5, -1), (Player.UpgradeingWeapon(), Player.GetWeaponProperty(PropertyOrder.First), Player.GetWeaponProperty((PropertyOrder)7)));
    }

    [Fact]
    public void TheNextWeaponOfALineOpensOnceAllIsUpgraded()
    {
        WeaponSaveInfo rifle = Player.GetWeaponSaveInfo(34);
        Assert.False(Player.CanUnlocked(WeaponType.Riflt));
        rifle.NextWeaponID = 11;
        Assert.False(Player.CanUnlocked(WeaponType.Riflt));
        // Level 0 is asked for only to learn maxLevel; writing that into the live record leaves no
        // upgrade open. Naming weapon 11 as the next one was not enough without this.
        foreach (AttributeUpdateInfo attribute in rifle.AttributeLevel)
            attribute.AttributeLevel = Player.GetAttributeInfo(attribute.AttributeID, 0).maxLevel;
        Assert.True(Player.CanUnlocked(WeaponType.Riflt));
        // Once 11 has a state of its own there is nothing left to unlock in this line.
        Player.SetWeaponInfo(11, state: 1);
        Assert.False(Player.CanUnlocked(WeaponType.Riflt));
        Assert.False(Player.CanUnlocked(WeaponType.Bow));
    }
}
