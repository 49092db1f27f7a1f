/*
 * Follows birds through flying, sitting, taking fright and falling. AddFlock writes the flock's
 * tables and its count into the level's row and so has to run before Begin; BeginFlock does both
 * for a flock drawn from the pool. Which of the two bird rows a target names by its BirdID decides
 * whether it begins on a perch or in the air. The tests then let the world run and read positions,
 * IsStanding or the flock's count.
 */
namespace Windage.Tests.Battle;

/// <summary>Birds of a level's flock.</summary>
public sealed class BirdTests : TargetTest
{
    private List<TargetObject> BeginFlock()
    {
        (Row.gameType, Row.birdPool, Row.birdWeight) = ((int)GameType.Animal, [1], [1]);
        AddFlock(6);
        TargetDataDefine goose = Animal(1, default, "goose");
        (goose.BirdID, goose.Attrib) = (2, (int)TargetAttribs.IsPenetrative);
        return Begin(goose);
    }

    /// <summary>Rows 1 for birds that begin sitting and 2 for others.</summary>
    private void AddFlock(int birds)
    {
        (Row.birdCount, Row.birdFlockID) = (birds, 1);
        // BirdInitType comes out as 1 for row 1, which sits, and 0 for row 2, which flies.
        for (int id = 1; id <= 2; id++)
            Tables.BirdInfo.Add(id, new BirdInfoDefine
            {
                ID = id, BirdInitType = 2 - id, Damping = [0.8f, 1.4f], DiveValue = 6, DiveFrequency = 0.1f, GlideMaxTime = 2.5f, GlideFrequency = 0.35f, AnimationSpeed = [0.9f, 1.1f], MoveSpeed = [30, 40],
                DeadPower = 10, LandSpeedDownRate = 0.5f, LandDamping = 5,
            });
        Tables.BirdFlock.Add(1, new BirdFlockDefine
        {
            ID = 1, BirdFlyArea = [100, 8, 50], BirdFlyOffset = [0, 40, 200], BirdTakeOffPos = ["-90,40,200", "90,40,200"], SpawnWayPoint = [14, 4, 14], RandomSphereRatio = 0.25f, ForceChildWaypoints = 1, birdNumInGroup = 3, spawnPosType = 1,
        });
    }

    [Fact]
    public void AFlockStaysInTheAirAboveItsPlaceAndHoldsWithTheBattle()
    {
        List<TargetObject> birds = BeginFlock();
        // With three birds to a group, six fill the groups 0 and 1 in order.
        Assert.Equal([0, 0, 0, 1, 1, 1], birds.Select(b => ((BirdAnimatorController)b.aniPlayer!).groupIndex));
        for (int second = 0; second < 60; second++)
        {
            World.Run(1);
            foreach (TargetObject bird in birds)
            {
                Vector3 off = bird.getWorldPos() - new Vector3(0, 40, 200);
                // The bounds are wider than the flock's area of 100, 8 and 50, since birds swing
                // out beyond it when they turn.
                Assert.True(MathF.Abs(off.X) < 190 && MathF.Abs(off.Y) < 35 && MathF.Abs(off.Z) < 130, $"a bird {off} off its place");
            }
        }
        EventBus.Broadcast("Pause");
        Vector3 held = birds[0].getWorldPos();
        World.Run(1);
        Assert.Equal(held, birds[0].getWorldPos());
        EventBus.Broadcast("Play");
        World.Run(1);
        // At 30 to 40 units a second a curving bird ends up nearer than it has flown, hence the
        // low lower bound.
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
        // The bird fell from about 40 units up; the range allows for the body's centre lying a
        // little off the ground.
        Assert.InRange(birds[0].ModelCenter!.Position.Y, -1, 3);
        Assert.True(birds[0].normalBehavior!.effectHandleScript!.isCollision, "nobody hears it fall");
        Assert.True(birds[1].getWorldPos().Y > 15);
        World.Run(1);
        Assert.False(birds[0].m_objShape.Active);
        // The flock gives up the dead bird, which leaves five of six.
        Assert.Equal(5, Targets.Flock!.activeChildren);
    }

    [Fact]
    public void OneOnTheGroundSitsUntilAShotFrightensIt()
    {
        AddFlock(1);
        TargetDataDefine goose = Animal(1, new Vector3(5, 3, 80), "goose");
        goose.BirdID = 1;
        TargetObject bird = Begin(goose)[0];
        World.Run(3);
        // The row asks for a height of 3, but a sitting bird is set down on the ground at 0.
        Assert.True(Vector3.Distance(new Vector3(5, 0, 80), bird.getWorldPos()) < 0.01f);
        Assert.True(bird.m_objShape.Active);
        Assert.False(Targets.checkRoundTarget(0), "the round is over before a shot");
        // Stands in for the shot: the bird is alarmed directly and not hit.
        bird.normalBehavior!.Alert();
        World.Run(3);
        Assert.True(bird.getWorldPos().Y > 8, $"it is still at {bird.getWorldPos()}");
    }

    [Fact]
    public void BirdsComeDownToAStagsAntlersAndLeaveWhenItTakesAlarm()
    {
        AddFlock(5);
        TargetDataDefine[] crows = [.. Enumerable.Range(2, 5).Select(static id => Animal(id, new Vector3(0, 40, 200), "crow"))];
        // Only the crow with ID 2 begins sitting; the other four fly and have to come down by
        // themselves.
        foreach (TargetDataDefine crow in crows)
            (crow.Type, crow.BirdID) = (15, crow.ID == 2 ? 1 : 2);
        List<TargetObject> all = Begin([Animal(1, new Vector3(0, 0, 80), "deer_crows"), .. crows]);
        Assert.Equal(1, Sitting());
        int most = 1;
        for (int second = 0; second < 30; second++)
        {
            World.Run(1);
            most = Math.Max(most, Sitting());
        }
        // Of five crows no more than three ever sit on the stag at once.
        Assert.Equal(3, most);
        all[0].normalBehavior!.Alert();
        World.Run(2);
        Assert.Equal(0, Sitting());

        // Standing alone is not enough: the bird must also be within 20 units of the stag, so one
        // perched elsewhere does not count.
        int Sitting() => all.Count(t => t.aniPlayer is BirdAnimatorController { IsStanding: true } && Vector3.Distance(t.getWorldPos(), all[0].getWorldPos()) < 20);
    }

    [Fact]
    public void WhoeverWalksByATreeFrightensTheCrowsOnIt()
    {
        AddFlock(1);
        TargetDataDefine tree = Animal(1, new Vector3(0, 0, 100), "crow_tree"), crow = Animal(2, new Vector3(0, 40, 200), "crow");
        (tree.fakeTarget, crow.Type, crow.BirdID) = (1, 15, 1);
        List<TargetObject> all = Begin(tree, crow, Animal(3, new Vector3(90, 0, 100), "wolf"));
        BirdAnimatorController bird = (BirdAnimatorController)all[1].aniPlayer!;
        World.Run(2);
        Assert.True(bird.IsStanding);
        // The wolf is moved by hand from X 90 to 32, two units each tenth of a second, past the
        // tree at 0.
        for (float x = 90; x > 30; x -= 2)
        {
            all[2].SetPos(new Vector3(x, 0, 100), world: true);
            World.Run(0.1f);
            // The crow may leave only once the wolf is nearer than 50; after the loop it must be
            // gone.
            Assert.True(bird.IsStanding || x < 50, $"it minds somebody {x} units away");
        }
        Assert.False(bird.IsStanding);
    }
}
