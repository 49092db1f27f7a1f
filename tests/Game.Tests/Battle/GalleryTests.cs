/*
 * Builds small groups of targets, often a carrier with things at its named places, starts them and
 * then shoots or throws them. `Load` writes the rows and returns the carrier at index 0 with its
 * things behind it in the given order, which is how the tests address them. World time runs
 * between action and check, because falls, breaks and explosions take a while.
 */
namespace Windage.Tests.Battle;

/// <summary>Bottles, what carries them, and what hangs on a line.</summary>
public sealed class GalleryTests : TargetTest
{
    private static TargetDataDefine Thing(int id, string model, TargetAttribs attrib, int life = 1) => new()
    {
        ID = id, ResourceName = model, Type = -1, Attrib = (int)attrib, Life = life, Scale = 1, TargetPos = [0, 0, 0], TargetRot = [0, 0, 0],
    };

    /// <summary>A carrier with things at its first places: it comes first, they follow.</summary>
    private List<TargetObject> Load(string carrier, params string[] things)
    {
        // The carrier has ID 1, so things start at 2 while their places start at 1. Three things
        // give the children `2#3#4` at `place1#place2#place3`. A life of 500 is just used up by
        // the shots of 500 below.
        for (int i = 0; i < things.Length; i++)
            Tables.TargetData.Add(2 + i, Thing(2 + i, things[i], TargetAttribs.IsPenetrative, life: 500));
        TargetDataDefine row = Thing(1, carrier, TargetAttribs.ExistAlways);
        row.TargetPos = [0, 0, 60];
        row.Child = string.Join('#', Enumerable.Range(2, things.Length));
        row.cNode = string.Join('#', things.Select(static (_, i) => $"place{i + 1}"));
        return Begin(row);
    }

    [Fact]
    public void BottlesStayOnTheirShelfAndRideOnACartWhenOneOfThemIsShot()
    {
        foreach (string carrier in (string[])["shelf", "cart"])
        {
            List<TargetObject> all = Load(carrier, "bottle", "bottle", "can");
            Vector3 start = all[0].getWorldPos(), before = all[2].getWorldPos() - start;
            Shoot(all[1], "body", 500);
            World.Run(2);
            Assert.Equal([false, true, false, false], all.Select(static t => t.s_isDead));
            // Compares the place relative to the carrier, so the second bottle has to keep its
            // spot even when the cart has rolled more than 3 away.
            Assert.Equal(0, Vector3.Distance(before, all[2].getWorldPos() - all[0].getWorldPos()), 0.05f);
            Assert.Equal(carrier == "cart", Vector3.Distance(start, all[0].getWorldPos()) > 3);
            // The second carrier uses the same IDs again.
            Tables.TargetData.Clear();
            Tables.TargetGroup.Clear();
        }
    }

    [Fact]
    public void ABottleBreaksOnTheGroundHoweverMuchLifeItHasAndCounts()
    {
        // The score is kept in the player's info, which must exist before anything falls.
        BattleDataSource.Instance.curPlayer = new BattlePlayerInfo();
        List<TargetObject> all = Load("shelf", "bottle", "bottle");
        EventBus.Broadcast<List<int>?>(PhysicPlayBreakCtrl.Open, null);
        World.Run(0.5f);
        Assert.False(all[1].s_isDead);
        // Throws the first bottle off the shelf. No shot touches its life of 500, so only the fall
        // can break it; the other bottle stays whole.
        all[1].m_objShape.Require<Body>().Velocity = new Vector3(0, 2, -12);
        World.Run(2);
        Assert.Equal((true, false, 10), (all[1].s_isDead, all[2].s_isDead, BattleDataSource.Instance.currentScore));
    }

    [Fact]
    public void WhoeverShootsTheLanternBringsDownAllThatHangsThere()
    {
        BattleDataSource.Instance.curPlayer = new BattlePlayerInfo();
        List<TargetObject> all = Load("line", "melon_hung", "melon_hung", "lantern", "pumpkin_hung");
        // A melon that is shot falls alone. The lantern takes the others with it, but they die
        // only when some time has passed: not after 0.3 seconds, but by 1.8. The line itself
        // remains.
        Shoot(all[1], "body", 500);
        World.Run(1.5f);
        Assert.Equal([false, true, false, false, false], all.Select(static t => t.s_isDead));
        Shoot(all[3], "body", 500);
        World.Run(0.3f);
        Assert.False(all[2].s_isDead);
        World.Run(1.5f);
        Assert.Equal([false, true, true, true, true], all.Select(static t => t.s_isDead));
        Assert.Equal(10, BattleDataSource.Instance.currentScore);
    }

    [Fact]
    public void ABanditLosesHisGunAndHisArmsButOnlyHisChestFellsHim()
    {
        TargetObject bandit = Begin(Thing(1, "bandit", TargetAttribs.DeadNextRound))[0];
        // The row gives him a life of 1, yet 100 damage to the gun or an arm doesn't kill him.
        // Losing an arm also hides the hand on it.
        Assert.Equal(15, Shoot(bandit, "gun", 100).hitScore);
        Assert.Equal(["hand_r"], Gone());
        Shoot(bandit, "arm_l", 100);
        Assert.Equal(["arm_l", "hand_l", "hand_r"], Gone());
        Assert.Equal(3, World.Scenes.Active!.Roots.Count(static r => r.Get<LoosePieces>() is not null));
        Assert.False(bandit.s_isDead);
        Shoot(bandit, "body", 100);
        Assert.True(bandit.s_isDead);

        // Lists hidden limbs in the order of this array, not in the order they were lost.
        string[] Gone() => [.. ((string[])["arm_l", "arm_r", "hand_l", "hand_r"]).Where(limb => !bandit.m_objShape.FindDeep(limb)!.Active)];
    }

    [Fact]
    public void ADoorStandsUntilItsLifeIsGoneThenItFallsIn()
    {
        TargetDataDefine row = Thing(1, "door", TargetAttribs.IsPenetrative, life: 150);
        TargetObject door = Begin(row)[0];
        SceneObject leaf = door.m_objShape.FindDeep("leaf")!;
        // Of the 150 life 50 are left, so the door stands; the second shot uses them up. `Up.Y` is
        // the cosine of the tilt: 0.99 is about 8 degrees, 0.1 about 84.
        Shoot(door, "leaf", 100);
        World.Run(1);
        Assert.True(leaf.Up.Y > 0.99f);
        Shoot(door, "leaf", 100);
        World.Run(1.5f);
        Assert.True(leaf.Up.Y < 0.1f);
    }

    [Fact]
    public void AKegOfFireworksTakesOffWhenItIsKnockedLooseAndBlowsUpWhereItComesDown()
    {
        List<TargetObject> all = Load("doorway", "keg_flies", "bottle");
        Body keg = all[1].m_objShape.GetInChildren<Body>()!;
        float start = keg.Object.Position.Y;
        EventBus.Broadcast<List<int>?>(PhysicPlayBreakCtrl.Open, null);
        World.Run(0.5f);
        // Opening the physics must not set the keg off while it rests in its place.
        Assert.Equal(start, keg.Object.Position.Y, 0.3f);
        // The push knocks it loose. When it comes down it blows up and takes the bottle along, but
        // not the doorway.
        keg.Velocity = new Vector3(0, 12, 0);
        World.Run(0.4f);
        Assert.True(keg.Object.Position.Y > start + 3);
        World.Run(2);
        Assert.Equal([false, true, true], all.Select(static t => t.s_isDead));
    }
}
