/*
 * Loads the real Saloon scene and checks that its ways, doors and robbers fit together. The
 * constructor sets up a main camera and an object pool before the house, then takes one step, and
 * the tests start from there. The first compares the places of each way with the walkable ground,
 * the second works a door by hand, and the third loads a level of one robber and lets him play his
 * part.
 */
using Windage.Engine.Navigation;

namespace Windage.Tests.Battle;

/// <summary>The house of rooms as battles load it, and the robbers in it.</summary>
public sealed class RoomTests : GameTest
{
    private readonly SceneObject house;

    public RoomTests()
    {
        new SceneObject("Eye") { Tag = "MainCamera", Position = new Vector3(0, 8.5f, -8) }.Add<Engine.Rendering.Camera>();
        new SceneObject("Pool").Add<ObjectPool>();
        house = Resources.Load<Template>("Scenes/Saloon")!.Instantiate();
        World.Step();
    }

    [Fact]
    public void EveryPlaceOfARoomCanBeReachedFromItsDoor()
    {
        Ground ground = Ground.Current!;
        EnemyPathfinding[] ways = [.. house.GetAllInChildren<EnemyPathfinding>()];
        // Guards the loop below, which would pass without checking anything if no way were found.
        Assert.Equal(5, ways.Length);
        foreach (EnemyPathfinding way in ways)
            foreach (PathPointInfo place in way.GetAllPoints().Concat(way.GetAttackPoints()))
            {
                Assert.True(ground.IsWalkable(place.postion.X, place.postion.Z), $"{place.Object.PathFromRoot()} {place.postion} stands in a wall");
                // Reaching is measured from the first point of the way, where a robber starts.
                Assert.True(ground.CanReach(way.GetAllPoints()[0].postion, place.postion), $"{place.postion} can't be reached");
            }
    }

    [Fact]
    public void ADoorOpensOnceAndClosesByItself()
    {
        BattleRoomDoorCtrl door = house.GetInChildren<BattleRoomDoorCtrl>()!;
        Assert.InRange(door.OnOpenTheDoor(0), 0.3f, 1);
        // A door already on the move gives 0, so a second call doesn't start it again.
        Assert.Equal(0, door.OnOpenTheDoor(0));
        World.Run(0.8f);
        Assert.Equal(BattleRoomDoorCtrl.DoorState.Opened, door.mDoorState);
        // The door stays open for the time set for wave 0; the extra second lets it swing shut.
        World.Run(door.OpenInWaves[0] + 1);
        Assert.Equal(BattleRoomDoorCtrl.DoorState.Closed, door.mDoorState);
    }

    [Fact]
    public void ARobberComesThroughHisDoorHidesShootsAndGivesUp()
    {
        const int Level = 20;
        TableData tables = DataManager.Instance.csvData;
        tables.Level.Add(Level, new LevelDefine { ID = Level, hpCoefficient = 1, fov = 50 });
        // The rows hang together by number: the group joins target 1 to level 20. RouteType 1
        // sends the robber along a way.
        tables.TargetData.Add(1, new TargetDataDefine { ID = 1, ResourceName = "robber", Type = 6, Attrib = 2, Life = 60, Value = 100, RouteType = 1, Position = "0,0,0", Rotation = "0,0,0", SelfScale = "1,1,1" });
        tables.TargetGroup.Add(1, new TargetGroupDefine { ID = 1, GroupID = Level, TargetID = 1 });
        TargetManager targets = new(null);
        Assert.True(targets.load(Level, "", null, ShadowType.NONE));
        TargetObject robber = targets.targets[0];
        World.Step();
        // His row says 0,0,0, yet he stands at Z 74: the way decides where he begins.
        Assert.Equal(74, robber.getWorldPos().Z, 1f);
        targets.showRoundTarget(0);
        World.Run(0.7f);
        Assert.Contains(house.GetAllInChildren<BattleRoomDoorCtrl>(), static d => d.mDoorState == BattleRoomDoorCtrl.DoorState.Opened);
        Engine.Animation.Animator shown = robber.m_objShape.GetInChildren<Engine.Animation.Animator>()!;
        HashSet<string> did = [];
        // Looks at the state every tenth of a second for 10 seconds. The set keeps what was seen,
        // not in which order, and other states may occur too.
        for (int i = 0; i < 100; i++)
        {
            World.Run(0.1f);
            did.Add(shown.State);
        }
        Assert.Superset(new HashSet<string> { "Go", "Cover", "Aim", "Shoot" }, did);
        Assert.InRange(robber.getWorldPos().Z, 28, 55);
    }
}
