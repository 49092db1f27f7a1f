/*
 * Walks agents over simple grounds and checks where they go, how fast, and what they report on the
 * way. Each test puts a ground into its own world, cuts holes into it where nobody may walk, gives
 * the agent a goal with GoTo and steps the world until HasPath turns false or the time is up. The
 * ground has to exist before GoTo, which otherwise refuses. Distances are mostly measured flat,
 * without height.
 */
using System.Numerics;
using Windage.Engine.Navigation;
using Windage.Engine.Physics;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests.Navigation;

public sealed class AgentTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public void Dispose() => world.Dispose();

    private static Agent Walker(Vector3 at, float speed = 20) => new SceneObject("deer") { Position = at }.Add(new Agent { Speed = speed });

    private static float Between(Vector3 a, Vector3 b) => Vector3.Distance(a with { Y = 0 }, b with { Y = 0 });

    /// <summary>
    /// A slope of 45 degrees that can be walked everywhere: each unit along X also climbs one.
    /// </summary>
    private sealed class Hills : Ground
    {
        public override float HeightAt(float x, float z) => x;
        public override bool IsWalkable(float x, float z) => true;
    }

    [Theory]
    [InlineData(5), InlineData(20), InlineData(70)]
    public void ItWalksThereWhereverItLooksAndStopsAtItsDistance(float speed)
    {
        new SceneObject().Add<FlatGround>();
        Agent agent = Walker(default, speed);
        // Starts out looking almost straight away from its goal, so it has to turn first.
        agent.Object.Euler = new(0, 170, 0);
        agent.StoppingDistance = 3;
        Assert.True(agent.GoTo(new(10, 0, 60)));
        Assert.Equal((PathState.Complete, new Vector3(10, 0, 60)), (agent.PathState, agent.Destination));
        // The way is sqrt(10² + 60²) = 60.8 long. The limit adds 6 s for turning and braking: at
        // speed 5 that makes about 18 s.
        Assert.True(world.RunUntil(() => !agent.HasPath, 60.8f / speed + 6));
        Assert.Equal(3, Between(agent.Object.Position, new(10, 0, 60)), 0.5f);
        Assert.Equal(default, agent.Velocity);
    }

    [Fact]
    public void ItGoesRoundWhatCannotBeWalked()
    {
        FlatGround ground = new SceneObject().Add<FlatGround>();
        // The second vector is half the size: this hole reaches from -60 to 60 in X and from 45 to
        // 55 in Z.
        ground.Holes.Add(Bounds.Around(new(0, 0, 50), new(60, 0, 5)));
        // A wing along the right end, from 5 to 55 in Z, makes that side the longer way.
        ground.Holes.Add(Bounds.Around(new(57, 0, 30), new(3, 0, 25)));
        Agent agent = Walker(default);
        Assert.True(agent.GoTo(new(5, 0, 100)));
        // The straight line is about 100. Round the left end it is about 75 + 10 + 79 = 164, so
        // the distance must follow the path and not the line.
        Assert.InRange(agent.RemainingDistance, 150, 200);
        Assert.True(world.RunUntil(() =>
        {
            // Asked within the condition, so that cutting a corner on the way fails too, not just
            // a wrong end.
            Assert.True(agent.IsOnGround, $"{agent.Object.Position}");
            return !agent.HasPath;
        }));
        Assert.True(Between(agent.Object.Position, new(5, 0, 100)) < 1);
    }

    [Fact]
    public void OneThatStandsInTheOnlyGapKeepsNobodyForEver()
    {
        FlatGround ground = new SceneObject().Add<FlatGround>();
        // The two walls leave X from -6 to 6 open, a gap of 12.
        ground.Holes.Add(Bounds.Around(new(-130, 0, 50), new(124, 0, 5)));
        ground.Holes.Add(Bounds.Around(new(130, 0, 50), new(124, 0, 5)));
        (Agent stands, Agent walks) = (Walker(new(0, 0, 50)), Walker(default));
        (stands.Radius, walks.Radius) = (4.5f, 4.5f);
        Assert.True(walks.GoTo(new(0, 0, 100)));
        // The way takes about 5 s unhindered; the rest of the 20 s is for getting past.
        Assert.True(world.RunUntil(() => walks.Object.Position.Z > 95, 20));
    }

    [Fact]
    public void APlaceThatCannotBeReachedIsApproached()
    {
        FlatGround ground = new SceneObject().Add<FlatGround>();
        ground.Holes.Add(Bounds.Around(new(0, 0, 100), new(20, 0, 20)));
        Agent agent = Walker(default);
        // The goal lies inside the hole, yet the order is accepted; only PathState tells that the
        // path is partial.
        Assert.True(agent.GoTo(new(0, 0, 95)));
        Assert.Equal(PathState.Partial, agent.PathState);
        Assert.True(world.RunUntil(() => !agent.HasPath));
        // The hole begins at Z = 80, and the agent must stop close before it.
        Assert.InRange(agent.Object.Position.Z, 74, 80);
    }

    [Fact]
    public void OffTheGroundItStandsStillAndSaysSo()
    {
        Agent agent = Walker(new(0, 0, 5));
        // There is no ground at all yet. Below there is one, but the agent stands in its hole;
        // both cases must refuse.
        Assert.False(agent.GoTo(new(0, 0, 50)));
        FlatGround ground = new SceneObject().Add<FlatGround>();
        ground.Holes.Add(Bounds.Around(default, new(10)));
        Assert.False(agent.IsOnGround);
        Assert.False(agent.GoTo(new(0, 0, 50)));
        world.Run(1);
        Assert.Equal((new Vector3(0, 0, 5), PathState.Invalid), (agent.Object.Position, agent.PathState));
        // The place asked for is still over the hole and 3 above the land, so Warp itself has to
        // find walkable ground nearby and set the agent down on it.
        Assert.True(agent.Warp(new(0, 3, 5)));
        Assert.True(agent.IsOnGround && agent.Object.Position.Y == 0);
        Assert.True(agent.GoTo(new(0, 0, 50)));
    }

    [Fact]
    public void StoppedItStandsAndResumesItsWay()
    {
        new SceneObject().Add<FlatGround>();
        Agent agent = Walker(default);
        agent.GoTo(new(0, 0, 50));
        world.Run(1);
        Vector3 place = agent.Object.Position;
        agent.IsStopped = true;
        world.Run(1);
        Assert.Equal(place, agent.Object.Position);
        agent.IsStopped = false;
        // No second GoTo is given: the path must outlast the stop.
        Assert.True(world.RunUntil(() => !agent.HasPath));
        Assert.Equal(50, agent.Object.Position.Z, 1f);
    }

    [Fact]
    public void SpeedIsMeasuredAlongTheSlope()
    {
        new SceneObject().Add<Hills>();
        Agent agent = Walker(default);
        agent.GoTo(new(100, 0, 0));
        world.Run(3);
        // Speed counts in space, so on this slope only about 14 of the 20 go into X. The way of
        // 141 takes some 7 s, so after 3 s the agent is still in full stride.
        Assert.Equal(20, agent.Velocity.Length(), 0.2f);
        Assert.Equal(agent.Object.Position.X, agent.Object.Position.Y, 1e-3f);
    }

    [Fact]
    public void ManyCrossWithoutRunningThroughEachOther()
    {
        new SceneObject().Add<FlatGround>();
        List<Agent> herd = [];
        for (int i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24);
            herd.Add(Walker(new(60 * sin, 0, 60 * cos)));
            // Each goes to the point opposite its own, so their ways all cross in the middle at
            // about the same time.
            herd[i].GoTo(-herd[i].Object.Position);
        }
        int close = 0;
        bool arrived = world.RunUntil(() =>
        {
            for (int a = 0; a < herd.Count; a++)
                for (int b = a + 1; b < herd.Count; b++)
                    if (Between(herd[a].Object.Position, herd[b].Object.Position) < 1.2f)
                        close++;
            return herd.TrueForAll(a => !a.HasPath);
        });
        Assert.True(arrived, $"{herd.Count(a => a.HasPath)} still walk");
        Assert.True(close < 60, $"{close} times two stood in each other");
    }
}
