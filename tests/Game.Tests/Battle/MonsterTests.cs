/*
 * Sets monsters loose in a room built by hand and follows them through walking in, throwing, being
 * wounded and dying. Room has to be called before Begin, because the monsters take their way and
 * their places of attack from it. Thrown stones are targets of the same round as the monster, so
 * the tests find them in the round's list and shoot them like any other. The last two tests need
 * no monster: they check how ways are given out and how rooms count their waves.
 */
namespace Windage.Tests.Battle;

/// <summary>Monsters that find their way through a room, and what they throw.</summary>
public sealed class MonsterTests : TargetTest
{
    /// <summary>A way in by a door, and two places of attack.</summary>
    private static BaseRoomInfo Room(int ways = 1)
    {
        SceneObject room = new("Room"), paths = new("pathNode", room);
        BaseRoomInfo made = room.Add(new BaseRoomInfo { pathNode = paths });
        // Further ways lie 30 apart in X at their way points, but share the same two places of
        // attack.
        for (int i = 0; i < ways; i++)
        {
            SceneObject path = new("path", paths), way = new("way", path), attack = new("attack", path);
            // The order counts: a monster starts at the first place, Z 140, and goes on by way of
            // 120.
            Place(way, new Vector3(i * 30, 0, 140));
            Place(way, new Vector3(i * 30, 0, 120));
            Place(attack, new Vector3(-10, 0, 100));
            Place(attack, new Vector3(10, 0, 100));
            path.Add(new EnemyPathfinding { pathType = 1, waypoints = way, attackPoints = attack });
        }
        return made;

        static void Place(SceneObject parent, Vector3 at) => new SceneObject("place", parent) { Position = at }.Add<PathPointInfo>();
    }

    /// <summary>
    /// RouteType 1 matches the pathType of the ways in Room. A life of 1000 outlasts a hit of 10
    /// but not one of 2000.
    /// </summary>
    private static TargetDataDefine Brute(int id)
    {
        TargetDataDefine row = Animal(id, default, "brute");
        (row.Type, row.RouteType, row.Life, row.MoveSpeed) = (6, 1, 1000, 3);
        return row;
    }

    /// <summary>
    /// Stones still in flight; one that was shot stays out of it by s_isDead, so the tests can wait
    /// for the next.
    /// </summary>
    private List<TargetObject> Thrown => Targets.GetRoundTargets(0).FindAll(static t => t.Kind == TargetController.ObstacleType.CSMonsterBullet && !t.s_isDead);

    [Fact]
    public void ABruteComesInThrowsAndGoesToAnotherPlaceAndItsStoneCanBeShot()
    {
        Room();
        TargetObject brute = Begin(Brute(1))[0];
        Assert.Equal(140, brute.getWorldPos().Z, 1f);
        // Waits up to 20 seconds in tenths, so that the place is read soon after the throw.
        for (int i = 0; i < 200 && Thrown.Count == 0; i++)
            World.Run(0.1f);
        Vector3 first = brute.getWorldPos();
        Assert.InRange(first.Z, 95, 106);
        TargetObject stone = Assert.Single(Thrown);
        World.Run(0.5f);
        Shoot(stone, "body", 10);
        Assert.True(stone.s_isDead);
        World.Run(1);
        // The stone breaks: its loose pieces are shown in its stead.
        Assert.True(stone.m_objShape.GetInChildren<LoosePieces>()!.Object.Active);
        for (int i = 0; i < 200 && Thrown.Count == 0; i++)
            World.Run(0.1f);
        // The two places of attack are 20 apart, so more than 8 means that it has changed from one
        // to the other before throwing again.
        Assert.True(Vector3.Distance(first, brute.getWorldPos()) > 8);
        // Nobody shoots the second one: it arrives, and is gone.
        World.Run(4);
        Assert.DoesNotContain(Targets.GetRoundTargets(0), t => t.Kind == TargetController.ObstacleType.CSMonsterBullet && t != stone && t.m_objShape.Active && !t.s_isDead && t.getWorldPos().Z < 20);
    }

    [Fact]
    public void WhoWoundsTheOneWithTheHornetsHurriesTheOthersForAWhile()
    {
        Room();
        TargetDataDefine carrier = Brute(1);
        carrier.ResourceName = "brute_hornets";
        List<TargetObject> all = Begin(carrier, Brute(2));
        float usual = all[1].MoveSpeed, own = all[0].MoveSpeed;
        // Two seconds without a wound show that the hornets do nothing by themselves.
        World.Run(2);
        Assert.Equal(usual, all[1].MoveSpeed);
        Shoot(all[0], "body", 10);
        World.Run(1.5f);
        // The other is now more than 1.3 times as fast, while the carrier keeps its own speed.
        // After 12 more seconds the haste has worn off.
        Assert.True(all[1].MoveSpeed > usual * 1.3f);
        Assert.Equal(own, all[0].MoveSpeed);
        World.Run(12);
        Assert.Equal(usual, all[1].MoveSpeed, 0.01f);
    }

    [Fact]
    public void ItFliesToPiecesWhenItDiesAndThrowsNoMore()
    {
        Room();
        TargetObject brute = Begin(Brute(1))[0];
        World.Run(1);
        Shoot(brute, "body", 2000);
        // The round counts as done at once, before the body has come apart.
        Assert.True(brute.s_isDead && Targets.checkRoundTarget(0));
        World.Run(0.78f);
        Assert.True(brute.m_objShape.GetInChildren<Engine.Physics.LooseLimbs>(inactive: true)!.HasLost("arm1.L"));
        SceneObject head = brute.aniPlayer!.Remains!.Value.Thing;
        World.Run(2);
        // It lies in the middle of the picture, with no limb on it.
        foreach (string limb in (string[])["arm1.L", "arm1.R", "leg1.L", "leg1.R"])
            Assert.InRange(Vector3.Distance(World.Scenes.Find(limb)!.Position with { Y = 0 }, head.Position with { Y = 0 }), 1, 6);
        // Leaves time enough for a throw, if the dead one still made any.
        World.Run(8);
        Assert.Empty(Thrown);
    }

    [Fact]
    public void BoxesNeverShareAWay()
    {
        BaseRoomInfo room = Room(ways: 2);
        room.Init();
        EnemyPathfinding taken = room.GetAllBoxPaths(1)[0];
        // A way that is taken out is no longer offered, so of two ways one remains. Type 2 has
        // none from the start.
        room.RemoveBoxPath(1, taken);
        Assert.Single(room.GetAllBoxPaths(1));
        Assert.DoesNotContain(taken, room.GetAllBoxPaths(1));
        Assert.Empty(room.GetAllBoxPaths(2));
    }

    [Fact]
    public void TheFirstRoomHasItsTargetsToo()
    {
        BattleRoomManager rooms = new();
        Assert.Equal((0, false, 0), (rooms.GetMaxRound(), rooms.isFinishAllRoom(), rooms.GetTargets(0, 0).Count));
        BattleRoomInfo room = new();
        room.SetWave(0, [1, 2]);
        room.SetWave(1, [3]);
        rooms.Begin([room]);
        // The highest round is an index: waves 0 and 1 give 1. With a single room the last one is
        // already reached, and wave 0 has the targets 1 and 2.
        Assert.Equal((1, true, 2), (rooms.GetMaxRound(), rooms.isFinishAllRoom(), rooms.GetCurTargets(0).Count));
        // A text with fewer than three numbers gives the zero vector.
        Assert.Equal((new Vector3(1, 2, 3), default), (BattleRoomManager.GetVecterFromStr("1&2&3"), BattleRoomManager.GetVecterFromStr("1&2")));
    }
}
