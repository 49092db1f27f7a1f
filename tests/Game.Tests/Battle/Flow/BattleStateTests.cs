/*
 * Checks the numbers that a battle starts from and pays out, and how its wind changes. Many tests
 * write their own values into rows of Tables, such as clip, coins or wind range, and then start a
 * battle or call the calculation, so the expected numbers follow from the test and not from the
 * shipped data. Skills of mates come in through a delegate on BattleLinks, which has to be set
 * before the value that uses it is worked out.
 */
namespace Windage.Tests.Battle.Flow;

/// <summary>What a battle begins with, what it pays, and the wind that blows in it.</summary>
public sealed class BattleStateTests : BattleTest
{
    /// <summary>
    /// Starts a simulated battle with weapon 1. The clip is written into the table row first,
    /// because the battle reads it while it is being created.
    /// </summary>
    private static BattlePlayerInfo Begin(Enum_ConstraintType limit, int value, int clip = 5, int cell = 0)
    {
        WeaponDefine weapon = Tables.GetWeaponByid(1)!;
        weapon.clipCapcity = clip;
        Player.instance.SetWeaponInUse(1);
        return BattlePlayerInfo.CreateSimulate(new PlayerParameter { choosenFieldID = 1, cellIndex = cell },
            new ChallengeDataDefine { ID = 1, ConstraintType = (int)limit, ConstraintValue = value }, BattleType.TargetPractice, null);
    }

    [Fact]
    public void TheLevelGivesShotsOrSecondsAndTheWeaponItsClip()
    {
        // The skill adds 2.7 shots, of which the whole part counts: 10 becomes 12.
        BattleLinks.Instance.GetGameMateSkill = static skill => skill == MateSkillType.AddShootTimes ? 2.7f : 0;
        BattlePlayerInfo count = Begin(Enum_ConstraintType.Count, 10);
        Assert.Equal((12, 0, 5), (count.initedArrowCnt, count.initedSecord, count.bulletsInClip));
        BattlePlayerInfo time = Begin(Enum_ConstraintType.Time, 60);
        Assert.Equal((0, 60, 5), (time.initedArrowCnt, time.initedSecord, time.bulletsInClip));
        // The level's own 3 shots cap the clip of 5; the two that the skill adds don't raise this
        // first filling.
        Assert.Equal(3, Begin(Enum_ConstraintType.Count, 3).bulletsInClip);
        // A clip of 0 stands for a weapon without one, not for an empty one. Cell 4 lifts the
        // limit on shots in the same way.
        Assert.Equal(BattlePlayerInfo.Unlimited, Begin(Enum_ConstraintType.Count, 10, clip: 0).bulletsInClip);
        Assert.Equal(BattlePlayerInfo.Unlimited, Begin(Enum_ConstraintType.Count, 10, cell: 4).initedArrowCnt);
    }

    [Fact]
    public void AnotherRifleHoldsWhatIsLeftAndAShotgunSeesToItself()
    {
        BattlePlayerInfo me = Begin(Enum_ConstraintType.Count, 6);
        // Of 6 shots 4 are used, so 2 are left. The shotgun leaves the clip at 1, while the next
        // rifle is filled with those 2 and not with its full clip.
        me.curArrow = 4;
        me.bulletsInClip = 1;
        me.weapon = Tables.GetWeaponByid(23);
        Assert.Equal(1, me.bulletsInClip);
        me.weapon = Tables.GetWeaponByid(11);
        Assert.Equal(2, me.bulletsInClip);
    }

    /// <summary>Gold of the stars is 100, 10 and 1; a first clear adds 5000 gold and 7 diamonds, any end 10000.</summary>
    [Theory]
    [InlineData(1, ShootPhase.None, ShootPhase.Fail, 10000, 0, 0, 0)]
    [InlineData(1, ShootPhase.None, ShootPhase.Copper, 15100, 7, 1, 0)]
    [InlineData(1, ShootPhase.None, ShootPhase.Gold, 15111, 7, 3, 0)]
    [InlineData(1, ShootPhase.Copper, ShootPhase.Gold, 10111, 0, 2, 0)]
    [InlineData(1, ShootPhase.Silver, ShootPhase.Crown, 10111, 0, 1, 0)]
    [InlineData(1, ShootPhase.Gold, ShootPhase.Copper, 10100, 0, 0, 0)]
    [InlineData(10001, ShootPhase.None, ShootPhase.Crown, 15111, 7, 0, 1)]
    [InlineData(10001, ShootPhase.Copper, ShootPhase.Crown, 10111, 0, 0, 0)]
    public void ALevelPaysForItsStarsAndOnceForItsFirstClear(int id, ShootPhase before, ShootPhase now, int gold, int diamonds, int stars, int medals)
    {
        // Gold is paid for each star of the new result, old ones included, while stars count just
        // the gain. From Copper to Gold that is 10000 + 100 + 10 + 1 = 10111 gold and 2 stars.
        // Crown counts as three stars, and level 10001 gives a medal on its first clear in place
        // of stars.
        LevelDefine level = Tables.GetLevelByID(id)!;
        (level.coinsStar1, level.coinsStar2, level.coinsStar3, level.FirstGold, level.FirstDiamond, level.GuaranteedGold) = (100, 10, 1, 5000, 7, 10000);
        Global.currLevel = id;
        PlayerProxy proxy = PlayerProxy.Instance;
        proxy.create(1, 1, 1, 1, id, Hand.RightHand, GameMode.Play, BattleType.TargetPractice);
        if (before > ShootPhase.None)
        {
            // The earlier result has to be saved before the new one is set, as that is what makes
            // this a repeat and not a first clear.
            proxy.shootParam = new PlayerShootParam { phase = before };
            proxy.Save();
        }
        proxy.shootParam = new PlayerShootParam { phase = now };
        List<Currency> reward = Shown.GetRewardList(before);
        // The diamonds have an entry even when they are 0, so the list keeps its two places.
        Assert.Equal([gold, diamonds], reward.Select(r => r.value));
        Assert.Equal((stars, medals), (GlobalDataSource.Instance.starNumber, GlobalDataSource.Instance.medalNumber));
    }

    [Fact]
    public void ANewChapterLeadsOutOfTheBattleAsEveryOtherWayDoes()
    {
        Enter(1);
        // The thermal flag is raised by hand; finding it lowered shows that the new chapter took
        // the way out that clears the battle's state.
        new SceneObject("way out").Add<BattleEntry>();
        (Shown.openThermal, GlobalDataSource.Instance.isUnLockNewChapter) = (true, true);
        GlobalDataSource.Instance.AutoLinkNextLevel();
        Assert.False(Shown.openThermal);
    }

    [Fact]
    public void TheWindBlowsFromTheSecondStartOnAndTurnsEverySoManyRounds()
    {
        // With the lowest and highest wind both at 3, chance can turn the wind but not change its
        // strength, which makes the length testable.
        LevelDefine level = Tables.GetLevelByID(1)!;
        (level.windMin, level.windMax, level.windChange) = (3, 3, 2);
        Enter(1);
        // Entering and getting ready were the first two starts.
        List<Vector3> winds = [];
        for (int i = 0; i < 5; i++)
        {
            // Read before the next start, so the first entry is the wind that entering left
            // behind.
            winds.Add(WindManager.Instance.realWind);
            Battle.view.RoundStart();
        }
        Assert.All(winds, wind => Assert.Equal(0.015f, wind.Length(), 1e-5f));
        // With a change every 2 rounds the five winds form pairs: first and second are alike,
        // third and fourth are alike, the fifth is new.
        Assert.Equal([true, false, true, false], winds.Zip(winds.Skip(1), (a, b) => a == b));
        // At a length of 0.015, an X above 0.0129 keeps the wind within about 31 degrees of the X
        // axis, and it never blows along the line of fire.
        Assert.All(winds, wind => Assert.True(MathF.Abs(wind.X) > 0.0129f && wind.Z == 0));
    }

    [Fact]
    public void ResistanceTakesItsShareOfTheWindAndWithoutWindNothingBends()
    {
        BattleLinks.Instance.GetGameMateSkill = static skill => skill == MateSkillType.AddWindResistance ? 0.25f : 0;
        WindManager wind = WindManager.Instance;
        wind.Init(50);
        wind.CalcWind(new RoundFactorGCfg { MinWindPower = 4, MaxWindPower = 4 });
        // A power of 4 shows as 0.4, and a resistance of 0.25 leaves 0.3 of it.
        Assert.Equal((0.4f, 0.3f), (wind.getActivatedWind.Length(), wind.getActivatedWindWithBuff.Length()), Near);
        wind.OnOpenOrCloseWind(close: true);
        Assert.Equal(0, wind.realWindWithBuff.Length());
        wind.OnOpenOrCloseWind(close: false);
        // Opening brings the same wind back: 4 times 0.005 is 0.02, less a quarter 0.015.
        Assert.Equal(0.015f, wind.realWindWithBuff.Length(), 1e-5f);
        wind.CalcWind(new RoundFactorGCfg());
        Assert.Equal(Vector3.Zero, wind.realWind);
    }

    /// <summary>
    /// Compares pairs with a tolerance. No hash function is given, so it serves for Assert.Equal
    /// but would throw in a set or dictionary.
    /// </summary>
    private static readonly IEqualityComparer<(float, float)> Near =
        EqualityComparer<(float A, float B)>.Create((x, y) => MathF.Abs(x.A - y.A) < 1e-4f && MathF.Abs(x.B - y.B) < 1e-4f);

    [Fact]
    public void AHuntSaysWhatItWantsOfTheWeapon()
    {
        // The three arrays belong together by index: type, wished value, and the value at which
        // entry is refused. For type 4 a refill of up to 2 is fine, 2.5 warns yellow and 3.5,
        // above 3, red. Type 0 asks for nothing, and of the two entries of type 3 the first gives
        // the 4 bullets needed.
        LevelDefine level = Tables.GetLevelByID(10001)!;
        (level.AttributeTypeData, level.AttributeValueData, level.NoEntryAttributeValueData) = ([4, 0, 3, 3], [2, 1, 4, 9], [3, 0, 0, 0]);
        Global.currLevel = 10001;
        foreach (var (refill, state) in ((float, WishState)[])[(1.9f, WishState.None), (2.5f, WishState.YellowWarn), (3.5f, WishState.RedWarn)])
        {
            WeaponAttributeData.instance.SetWeaponAttributeValue(WeaponAttributeData.instance.CurrentUseWeaponID, AttributeType.Reload, refill);
            AttributeShowData[] wishes = Shown.WeaponAttributeData();
            Assert.Equal((state, WishState.None, 4), (wishes[0].state, wishes[1].state, Shown.levelNeedBullet));
        }
    }

    /// <summary>
    /// Up to six digits are written out, seven and eight become thousands with K, and from nine on
    /// millions with M. The last part is rounded, not cut: 1234567 gives 1,235K.
    /// </summary>
    [Theory]
    [InlineData("999", "999"), InlineData("1234", "1,234"), InlineData("123456", "123,456"), InlineData("1000000", "1,000K"), InlineData("1234567", "1,235K")]
    [InlineData("9999999", "10,000K"), InlineData("12345678", "12,346K"), InlineData("123456789", "123M"), InlineData("1234567890", "1,235M")]
    public void MoneyIsWrittenShort(string digits, string shown) => Assert.Equal(shown, BattleDataSource.Numdispose(digits));

    [Fact]
    public void RoundsAreReadFromTheirText()
    {
        // The sign & joins targets of one round and | begins the next, counted from 0.
        Assert.Equal(new Dictionary<int, int> { [1001] = 0, [1002] = 0, [1003] = 1 }, RoundTarget.GetRoundTargetDict("1001&1002|1003"));
        // An empty first round still counts, so 7 belongs to round 1.
        Assert.Equal(new Dictionary<int, int> { [7] = 1 }, RoundTarget.GetRoundTargetDict("|7"));
        Assert.Empty(RoundTarget.GetRoundTargetDict(""));
    }
}
