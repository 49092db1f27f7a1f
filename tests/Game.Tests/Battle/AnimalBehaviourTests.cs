/*
 * Drives living ground animals through a simulated world and checks where they go, what they do
 * next and whether the battle is lost. A test fills in the table rows first, since Begin spawns
 * the animals from them, then releases the herd with ShowEnds where movement is wanted, lets the
 * world run and reads the result. Of gives the controller that holds an animal's state and
 * behaviour type, Place its position in the world. The battle data is a singleton, so a test that
 * wants another setting there writes it straight into the shared instance.
 */
using Windage.Engine.Audio;
using Windage.Engine.Navigation;

namespace Windage.Tests.Battle;

/// <summary>What animals do by themselves and when they are frightened or hurt.</summary>
public sealed class AnimalBehaviourTests : TargetTest
{
    private static BattleDataSource Battle => BattleDataSource.Instance;

    /// <summary>
    /// Animals hold their place until this event comes: the first test lets five seconds pass
    /// without it and finds the wolf unmoved.
    /// </summary>
    private static void ShowEnds() => EventBus.Broadcast("CameraAnimationEnd");
    private static NormalAnimatorController Of(TargetObject animal) => animal.normalBehavior!.animatorController!;
    private static Vector3 Place(TargetObject animal) => animal.getWorldPos();

    /// <summary>
    /// Row, route and animal share the ID 1, by which they find each other. The animal gets no
    /// position of its own because the route's first point places it; points and times belong
    /// together by index.
    /// </summary>
    private TargetObject OnRoute(string[] points, int[] times, string model = "wolf")
    {
        (Row.gameType, Row.assignBeast, Row.useRouteList) = ((int)GameType.Animal, [1], [1]);
        Tables.Route.Add(1, new RouteDefine { ID = 1, pointList = points, useTimeList = times });
        return Begin(Animal(1, default, model))[0];
    }

    [Fact]
    public void AnAnimalWaitsForTheShowThenGoesRoundItsWay()
    {
        // The wolf rests for 3 at the start, passes the corner without a stop and rests for 4 at
        // the far end.
        TargetObject wolf = OnRoute(["0,0,100", "0,0,130", "40,0,130"], [3, 0, 4]);
        World.Run(5);
        Assert.Equal(new Vector3(0, 0, 100), Place(wolf));
        Assert.Equal(Vector3.UnitZ, wolf.m_objShape.Forward);

        // It rests at the first place already; then it passes the corner in a curve and rests at the third.
        ShowEnds();
        // The condition below doubles as a probe: each call keeps the smallest distance yet to the
        // corner. Under 1 would mean a sharp turn on the very point, over 10 a corner cut off.
        float corner = float.MaxValue;
        Assert.True(World.RunUntil(() =>
        {
            corner = MathF.Min(corner, Vector3.Distance(Place(wolf), new Vector3(0, 0, 130)));
            return Vector3.Distance(Place(wolf), new Vector3(40, 0, 130)) < 2;
        }, 60));
        Assert.InRange(corner, 1, 10);
        World.Run(1);
        Assert.Equal(NormalAnimatorController.AniState.Normal, Of(wolf).aniState);
        Vector3 rests = Place(wolf);
        // With the second run above, at most three of the four seconds of rest are gone, so the
        // wolf must still stand exactly where it was.
        World.Run(2);
        Assert.Equal(rests, Place(wolf));
        Assert.True(World.RunUntil(() => Vector3.Distance(Place(wolf), new Vector3(0, 0, 100)) < 2, 60));
    }

    [Fact]
    public void InClassicLevelsOnlyThoseWithAWayOfTheirOwnGoIt()
    {
        Row.useRouteList = [7];
        Tables.Route.Add(7, new RouteDefine { ID = 7, type = 7, pointList = ["0,0,100", "0,0,160"], useTimeList = [0, 0] });
        TargetDataDefine walker = Animal(1, new(60, 0, 60)), grazer = Animal(2, new(-60, 0, 60));
        // This matches the route's type, so the walker starts at 0,0,100 and not at its own
        // 60,0,60. The grazer has no such value and keeps its place.
        walker.RouteType = 7;
        List<TargetObject> all = Begin(walker, grazer);
        Assert.Equal([new Vector3(0, 0, 100), new Vector3(-60, 0, 60)], all.Select(Place));
        ShowEnds();
        Assert.True(World.RunUntil(() => Place(all[0]).Z > 140, 60));
        // The grazer may wander a little about its meadow, so a radius is checked and not a point.
        Assert.InRange(Vector3.Distance(Place(all[1]), new(-60, 0, 60)), 0, 30);
    }

    [Theory, InlineData(14, false), InlineData(15, true)]
    public void FromTheFifteenthLevelOnADeadOneAlarmsThoseBesideIt(int level, bool alarmed)
    {
        // The second wolf stands 12 units from the victim and the third 120, so only the second is
        // near enough to take alarm.
        List<TargetObject> all = Begin(Animal(1, new(0, 0, 100), "wolf"), Animal(2, new(12, 0, 100), "wolf"), Animal(3, new(120, 0, 100), "wolf"));
        Global.currLevel = level;
        Shoot(all[0], "heart", 100);
        World.Run(0.5f);
        Assert.Equal([alarmed, false], all.Skip(1).Select(static a => Of(a).aniState == NormalAnimatorController.AniState.Alert));

        // Once it sinks into the ground nobody minds the place.
        Assert.True(World.RunUntil(() => Of(all[0]).startSink, 10));
        // Eight units is nearer than the 12 at which the other wolf took alarm, so distance cannot
        // be what keeps this one calm.
        all[2].SetPos(Place(all[0]) + new Vector3(8, 0, 0), world: true);
        World.Run(0.3f);
        Assert.NotEqual(NormalAnimatorController.AniState.Alert, Of(all[2]).aniState);
    }

    [Fact]
    public void ABoldOneWatchesForAWhileAndAShyOneIsOff()
    {
        List<TargetObject> all = Begin(Animal(1, new(0, 0, 100), "wolf"), Animal(2, new(40, 0, 100), "deer"));
        foreach (TargetObject each in all)
            Of(each).childStateArray_Normal = [1];
        ShowEnds();
        World.Run(3);
        foreach (TargetObject each in all)
            each.normalBehavior!.Alert();
        // Both were alarmed at the same moment. After 1.2 seconds the wolf still plays its alert
        // while its behaviour type stays Normal; the deer has already changed to Escape.
        World.Run(1.2f);
        Assert.True(Of(all[0]).animator.IsIn("Alert01"));
        Assert.Equal((NormalAnimatorController.BehaviorType.Normal, NormalAnimatorController.BehaviorType.Escape), (Of(all[0]).behaviorType, Of(all[1]).behaviorType));
        World.Run(1);
        Assert.True(all[1].normalBehavior!.Require<Agent>().Velocity.Length() > 30);
        World.Run(3);
        // By now 5.2 seconds have passed since the alarm, and the wolf's watch must be over.
        Assert.False(Of(all[0]).animator.IsIn("Alert01"));
    }

    /// <summary>
    /// With no return weight the deer escapes, with a weight of 100 it turns back, and a forced run
    /// escapes in spite of that weight.
    /// </summary>
    [Theory]
    [InlineData(0, false, true)]
    [InlineData(100, false, false)]
    [InlineData(100, true, true)]
    public void AFrightenedAnimalEscapesOrTurnsBack(int returnWeight, bool forced, bool escapes)
    {
        TargetDataDefine row = Animal(1, new(0, 0, 120));
        row.ReturnWeight = returnWeight;
        TargetObject deer = Begin(row)[0];
        ShowEnds();
        if (forced)
        {
            // The flag has to be up before ForceRun; the third case relies on it to overrule the
            // return weight.
            Battle.isForcedEscape = true;
            deer.normalBehavior!.ForceRun();
        }
        else
        {
            Shoot(deer, "leg", 20);
        }
        World.Run(2);
        // A fleeing animal holds one escape point, and the point lets go of it when the flight
        // ends. The goal is kept here because it could not be found by its animal afterwards.
        EscapePointData goal = Assert.Single(Battle.escapePointDataArray, p => p.targetObject == deer);
        Assert.True(World.RunUntil(() => goal.targetObject is null, 60));
        World.Step(3);
        // An animal that got away counts as dead and its shape is switched off; one that turned
        // back is alive and still shown.
        Assert.Equal((escapes, !escapes), (deer.s_isDead, deer.m_objShape.Active));
        Assert.Equal(escapes ? FailReason.TargetEscaped : FailReason.None, Battle.failReason);
        if (!escapes)
            Assert.True(World.RunUntil(() => Vector3.Distance(Place(deer), new Vector3(0, 0, 120)) < 25, 120));
    }

    [Fact]
    public void OneAttacksTheOthersFleeAndOnlyALivingOneKills()
    {
        TargetDataDefine[] rows = [Animal(1, new(0, 0, 100), "bear"), Animal(2, new(40, 0, 100), "bear"), Animal(3, new(-40, 0, 100), "bear")];
        // Attack is the only choice with weight between attacking and escaping. The return weight
        // of 100 brings back those that flee all the same, so that no escape fails the battle
        // before the blow does.
        foreach (TargetDataDefine row in rows)
            (row.AttackWeight, row.EscapeWeight, row.ReturnWeight) = (1, 0, 100);
        List<TargetObject> all = Begin(rows);
        ShowEnds();
        World.Run(1);
        Shoot(all[0], "leg", 20);
        World.Run(1);
        Shoot(all[1], "leg", 20);
        World.Run(1);
        // Both bears have the same weights, yet the second flees because the first is already
        // attacking.
        Assert.Equal((NormalAnimatorController.BehaviorType.Attack, NormalAnimatorController.BehaviorType.Escape), (Of(all[0]).behaviorType, Of(all[1]).behaviorType));

        // Shot in the middle of its blow it strikes nobody.
        Assert.True(World.RunUntil(() => Of(all[0]).animator.IsIn("Attack01"), 60));
        // The bear came from Z 100 and has stopped just short of the origin to strike.
        Assert.InRange(Place(all[0]).Z, 9, 14);
        Shoot(all[0], "heart", 100);
        // Four seconds are enough for the blow to have landed had the bear lived.
        World.Run(4);
        Assert.Equal(FailReason.None, Battle.failReason);

        // The paw that comes down kills, not the end of the movement.
        Shoot(all[2], "leg", 20);
        Assert.True(World.RunUntil(() => Battle.failReason == FailReason.Death, 60));
        Assert.True(Of(all[2]).animator.IsIn("Attack01"));
        Assert.InRange(Of(all[2]).animator.StateTime, 0.3f, 0.7f);
    }

    [Fact]
    public void WhoCannotComeNearStrikesNobody()
    {
        // A strip without ground lies across the way at Z 50, between the wolf at 100 and the
        // origin it wants to reach.
        World.Scenes.FindComponent<FlatGround>()!.Holes.Add(Bounds.Around(new Vector3(0, 0, 50), new Vector3(400, 10, 5)));
        TargetDataDefine row = Animal(1, new(0, 0, 100), "wolf");
        (row.AttackWeight, row.EscapeWeight, row.ReturnWeight) = (1, 0, 100);
        TargetObject wolf = Begin(row)[0];
        ShowEnds();
        World.Run(1);
        Shoot(wolf, "leg", 20);
        Assert.True(World.RunUntil(() => Of(wolf).behaviorType == NormalAnimatorController.BehaviorType.Attack, 5));
        // The wolf does choose to attack first; only when it finds no way through does it change
        // to Escape.
        Assert.True(World.RunUntil(() => Of(wolf).behaviorType == NormalAnimatorController.BehaviorType.Escape, 60));
        World.Run(10);
        Assert.Equal(FailReason.None, Battle.failReason);
    }

    [Fact]
    public void APauseHoldsAllAndTheyGoOnWhereTheyWere()
    {
        TargetObject wolf = OnRoute(["0,0,100", "0,0,200"], [0, 0]);
        ShowEnds();
        World.Run(3);
        EventBus.Broadcast("Pause");
        // Read before the world takes another step, so that any movement during the pause would
        // show.
        Vector3 held = Place(wolf);
        World.Run(3);
        Assert.Equal((held, 0f), (Place(wolf), Of(wolf).animator.Speed));
        EventBus.Broadcast("Play");
        World.Run(1);
        Assert.True(Place(wolf).Z > held.Z + 2);
    }

    [Fact]
    public void WithoutPlacesToFleeToItComesBackToItsMeadow()
    {
        // An empty array leaves the deer nowhere to run. It must then log a message and fall back
        // to Normal, neither escaping nor dying.
        Battle.escapePointDataArray = [];
        TargetObject deer = Begin(Animal(1, new(0, 0, 100)))[0];
        ShowEnds();
        IReadOnlyList<LogLine> lines = Log.During(() =>
        {
            Shoot(deer, "leg", 20);
            World.Run(3);
        });
        Assert.Contains(lines, l => l.Text.Contains("escapePointList"));
        Assert.Equal((false, NormalAnimatorController.BehaviorType.Normal), (deer.s_isDead, Of(deer).behaviorType));
    }

    [Fact]
    public void OneThatLiesDownForALongRestGetsUpBeforeItRuns()
    {
        TargetObject deer = OnRoute(["0,0,100", "0,0,130"], [30, 30], "deer");
        // Only the third entry is above zero, which makes the deer lie down; the rest of 30 at
        // each point gives it the time to do so.
        Of(deer).childStateArray_Normal = [0, 0, 1];
        ShowEnds();
        Assert.True(World.RunUntil(() => deer.normalBehavior!.IsLieDown(), 60));
        World.Run(3);
        Vector3 lies = Place(deer);
        Shoot(deer, "body", 20);
        // At 0.3 seconds the deer is still getting up, so it must be in EndBehavior and not have
        // moved at all.
        World.Run(0.3f);
        Assert.True(Of(deer).animator.IsIn("EndBehavior"));
        Assert.Equal(lies, Place(deer));
        World.Run(3);
        Assert.True(Vector3.Distance(lies, Place(deer)) > 20);
    }

    [Fact]
    public void WhateverItIsAndFromWhereverItIsShotTheDeadLieOnTheirSide()
    {
        string[] kinds = ["deer", "boar", "wolf", "bear"];
        for (int i = 0; i < 16; i++)
        {
            // Sixteen animals cover four kinds at four headings each: i = 6 gives a wolf at X -60,
            // turned by 6 / 4 * 80 = 80 degrees. Whole-number division keeps the heading the same
            // for four in a row.
            TargetDataDefine row = Animal(i + 1, new(i * 40 - 300, 0, 150), kinds[i % 4]);
            row.Rotation = $"0,{i / 4 * 80},0";
            Tables.TargetData.Add(row.ID, row);
            Tables.TargetGroup.Add(row.ID, new TargetGroupDefine { ID = row.ID, GroupID = Level, TargetID = row.ID });
        }
        List<TargetObject> all = Begin();
        World.Run(0.5f);
        List<string> standing = [];
        foreach (TargetObject each in all)
        {
            SceneObject trunk = each.ModelCenter!;
            // Notes which direction of the trunk's own points up while the animal stands. Turned
            // back into the world after the fall, its Y is the cosine of the tilt, so more than
            // 0.7 means less than about 45 degrees from upright.
            Vector3 up = trunk.DirectionToLocal(Vector3.UnitY);
            Shoot(each, "heart", 100);
            World.Run(4);
            if (trunk.DirectionToWorld(up).Y > 0.7f)
                standing.Add($"{each} at {each.m_targetData.Rotation}");
        }
        Assert.Empty(standing);
    }

    [Fact]
    public void ARunningAnimalIsHeardAndSoIsItsFall()
    {
        TargetDataDefine[] rows = [.. new[] { "deer", "boar", "wolf", "bear" }.Select((kind, i) => Animal(i + 1, new(i * 40, 0, 100), kind))];
        foreach (TargetDataDefine row in rows)
            Tables.TargetEffectConfigure.Add(row.ID, new TargetEffectConfigureDefine { ID = row.ID, FallEffectAshSoundPath = "body_fall" });
        List<TargetObject> all = Begin(rows);
        ShowEnds();
        World.Run(1);
        foreach (TargetObject each in all)
        {
            AudioSource feet = each.normalBehavior!.effectHandleScript!.Require<AudioSource>();
            Assert.False(feet.IsBusy);
            each.normalBehavior.ForceRun();
            Assert.True(World.RunUntil(() => feet.IsBusy, 3), $"{each} runs without a sound");
            Shoot(each, "heart", 100);
            Assert.True(Until(() => SoundManager.Instance.IsPlaying("body_fall"), 3), $"{each} falls without a sound");
            // IsPlaying asks by name and cannot tell whose fall it hears, so some time is left
            // before the next animal is shot.
            World.Run(2);
        }
    }

    [Fact]
    public void WhatFollowsAnAnimalReachesItWhereverItGoes()
    {
        TargetObject deer = OnRoute(["0,0,100", "0,0,200"], [0, 0], "deer");
        ShowEnds();
        SceneObject bee = new("Bee");
        bool stings = false;
        // The bee starts at the origin while the deer walks from Z 100 towards 200, so the step
        // must follow the moving target and not the place where it was at the start.
        StepWorkingClass.Instance!.AddStepControll(new StepControllClass([new Move(bee, deer.ModelCenter!, 30, 1, () => stings = true)], () => true));
        Assert.True(World.RunUntil(() => stings, 10));
        Assert.InRange(Vector3.Distance(bee.Position, deer.ModelCenter!.Position), 0, 1.5f);
    }

    [Theory]
    [InlineData(0), InlineData(3), InlineData(9)]
    public void AHerdOfTwelveLivesWithoutTreadingOnEachOtherAndWithoutGarbage(int chance)
    {
        string[] kinds = ["deer", "boar", "wolf", "bear"];
        // A grid of four columns and three rows, 18 units apart: i = 5 stands at X -9, Z 118.
        // Kinds repeat with the columns.
        List<TargetObject> all = Begin([.. Enumerable.Range(0, 12).Select(i => Animal(i + 1, new(i % 4 * 18 - 27, 0, 100 + i / 4 * 18), kinds[i % 4]))]);
        ShowEnds();
        // Drawing from the dice beforehand shifts all later draws, so each case lets the herd live
        // through a different course of events.
        for (int drawn = 0; drawn < chance; drawn++)
            Windage.Engine.Scene.World.Current.Dice.Range(0, 2);
        // Long enough for each to have shown whatever it can do.
        World.Run(240);
        float nearest = float.MaxValue;
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < 3600; frame++)
        {
            World.Step();
            // With b below a each pair is measured once, 66 pairs for twelve animals.
            for (int a = 0; a < all.Count; a++)
                for (int b = 0; b < a; b++)
                    nearest = MathF.Min(nearest, Vector3.Distance(Place(all[a]), Place(all[b])));
        }
        // Whole-number division: fewer than 3600 bytes over the entire stretch count as none a
        // frame.
        long each = (GC.GetAllocatedBytesForCurrentThread() - before) / 3600;
        Assert.True(each == 0, $"{each} bytes a frame");
        // Side by side, where one squeezes past.
        Assert.True(nearest > 5, $"two stood {nearest:0.0} units apart");
    }
}
