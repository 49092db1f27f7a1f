using System.Numerics;

namespace Windage.Tests.Battle;

/// <summary>Birds of a level's flock.</summary>
public sealed class BirdTests : TargetTest
{
    private List<TargetObject> BeginFlock()
    {
        (Row.gameType, Row.birdPool, Row.birdWeight, Row.birdCount, Row.birdFlockID) = ((int)GameType.Animal, [1], [1], 6, 1);
        Tables.BirdInfo.Add(2, new BirdInfoDefine
        {
            ID = 2, Damping = [0.8f, 1.4f], DiveValue = 6, DiveFrequency = 0.1f, GlideMaxTime = 2.5f, GlideFrequency = 0.35f, AnimationSpeed = [0.9f, 1.1f], MoveSpeed = [30, 40], DeadPower = 10,
        });
        Tables.BirdFlock.Add(1, new BirdFlockDefine
        {
            ID = 1, BirdFlyArea = [100, 8, 50], BirdFlyOffset = [0, 40, 200], BirdTakeOffPos = ["-90,40,200", "90,40,200"], SpawnWayPoint = [14, 4, 14], RandomSphereRatio = 0.25f, ForceChildWaypoints = 1, birdNumInGroup = 3, spawnPosType = 1,
        });
        TargetDataDefine goose = Animal(1, default, "goose");
        (goose.BirdID, goose.Attrib) = (2, (int)TargetAttribs.IsPenetrative);
        return Begin(goose);
    }

    [Fact]
    public void AFlockStaysInTheAirAboveItsPlaceAndHoldsWithTheBattle()
    {
        List<TargetObject> birds = BeginFlock();
        Assert.Equal([0, 0, 0, 1, 1, 1], birds.Select(b => ((BirdAnimatorController)b.aniPlayer!).groupIndex));
        for (int second = 0; second < 60; second++)
        {
            World.Run(1);
            foreach (TargetObject bird in birds)
            {
                Vector3 off = bird.getWorldPos() - new Vector3(0, 40, 200);
                Assert.True(MathF.Abs(off.X) < 190 && MathF.Abs(off.Y) < 35 && MathF.Abs(off.Z) < 130, $"a bird {off} off its place");
            }
        }
        EventBus.Broadcast("Pause");
        Vector3 held = birds[0].getWorldPos();
        World.Run(1);
        Assert.Equal(held, birds[0].getWorldPos());
        EventBus.Broadcast("Play");
        World.Run(1);
        Assert.InRange(Vector3.Distance(held, birds[0].getWorldPos()), 10, 50);
        Assert.Empty(Targets.FoundAnimalTargetNoBird(0));
    }

    [Fact]
    public void OneThatIsShotFallsToTheGroundAndTheOthersFlyOn()
    {
        List<TargetObject> birds = BeginFlock();
        World.Run(3);
        Shoot(birds[0], "body", 100);
        Assert.True(birds[0].s_isDead);
        World.Run(4.5f);
        Assert.InRange(birds[0].ModelCenter!.Position.Y, -1, 3);
        Assert.True(birds[0].normalBehavior!.effectHandleScript!.isCollision, "nobody hears it fall");
        Assert.True(birds[1].getWorldPos().Y > 15);
        World.Run(1);
        Assert.False(birds[0].m_objShape.Active);
        Assert.Equal(5, Targets.Flock!.activeChildren);
    }
}
