/*
 * Follows targets from their table rows to their end, mostly through the base class: rows are
 * adjusted first, Begin loads and shows them, Shoot delivers a hit, and showRoundTarget moves the
 * round on. The checks read the target's life, its model and whether checkRoundTarget calls the
 * round cleared. Successors, children, routes and random groups are tested by the objects that
 * come out of the loading. A few tests go round Begin to reach the manager or its helpers
 * directly.
 */
namespace Windage.Tests.Battle;

/// <summary>Whole lives of targets: built from rows, shown, hit by body part, dead, scored, their round cleared.</summary>
public sealed class TargetLifeTests : TargetTest
{
    [Fact]
    public void AnAnimalLivesThroughAWoundAndDiesOfTheNext()
    {
        TargetObject deer = Begin(Animal(1, new(0, 0, 100)))[0];
        Assert.False(Targets.checkRoundTarget(0));
        Assert.False(deer.hpManger!.Object.Active);
        // The leg scores 1, so power 60 takes 60 of the 100 lives and leaves 40. The life bar is
        // hidden until this first wound.
        Assert.Equal(1, Shoot(deer, "leg", 60).hitScore);
        Assert.Equal((40, false, true), (deer.m_life, deer.s_isDead, deer.hpManger.Object.Active));
        ShootResult last = Shoot(deer, "heart", 60);
        // The killing hit reports the row's Value of 120 and no longer the score of the zone.
        Assert.Equal((true, 120, Location.Heart), (deer.s_isDead, last.hitScore, last.location));
        Assert.True(Targets.checkRoundTarget(0));
        Assert.False(deer.hpManger.Object.Active);

        // The dead take no more hits; the body lies a while and is gone.
        Assert.Equal(1, Shoot(deer, "leg", 60).hitScore);
        World.Run(4);
        Assert.True(deer.m_objShape.Active);
        // Twelve seconds after death the body must be gone; after four it still lay there.
        World.Run(8);
        Assert.False(deer.m_objShape.Active);
    }

    [Theory]
    [InlineData(TargetAttribs.RebornNextRound, 10, false, 10, true)]
    [InlineData(TargetAttribs.ExistAlways, 10, false, 10, true)]
    [InlineData(TargetAttribs.DeadNextRound, 10, true, -20, true)]
    [InlineData(TargetAttribs.IsPenetrative, 10, true, -20, false)]
    public void WhatHasNoBehaviourRefillsOrDiesByItsAttributes(TargetAttribs attribs, int life, bool dies, int left, bool stopsShot)
    {
        TargetDataDefine row = Ring(1);
        (row.Attrib, row.Life) = ((int)attribs, life);
        TargetObject ring = Begin(row)[0];
        Assert.True(ring.m_objShape.Active);
        ShootResult hit = Shoot(ring, "gold", 3);
        Assert.Equal((10, dies, left, stopsShot), (hit.hitScore, ring.s_isDead, ring.m_life, ring.IsStopArrowMoving));
        // A refilled ring still counts as alive, so its round stays open.
        Assert.Equal(dies, Targets.checkRoundTarget(0));
    }

    [Fact]
    public void AShotMeetsTheRingThatItIsAimedAt()
    {
        TargetObject ring = Begin(Ring(1))[0];
        Assert.Equal(0, ring.getWorldPos().Y, 0.01f);
        Vector3 middle = ring.ModelCenter!.Position;
        foreach (var (off, score) in ((float, int)[])[(0, 10), (0.8f, 8), (1.4f, 6), (2, 4), (2.6f, 2), (3.3f, 0)])
        {
            List<Hit> hits = [];
            Rays.CastAll(middle + new Vector3(off, 0, -20), Vector3.UnitZ, hits, 100, Layers.Mask("Target"));
            // A ray can go through several rings at once, so the best score counts; a ray that
            // meets none gives 0.
            Assert.Equal(score, hits.Select(h => ring.targetCtrl!.GetScore(h.Collider)).DefaultIfEmpty(0).Max());
        }
    }

    [Fact]
    public void WeakSpotsCountFromAnAnimalsBodyOnWhereTheyAreClosed()
    {
        // Both settings come before Begin, so that they hold when the deer and the scores of its
        // colliders are built.
        StateLinks.Instance.IsOpenVulnerabilityLimit = static () => true;
        Global.currLevel = 5;
        TargetObject deer = Begin(Animal(1, new(0, 0, 100)))[0];
        Assert.All(deer.targetCtrl!.colliders, z => Assert.True(z.score <= 1));
        Assert.Equal(1, Shoot(deer, "head", 10).hitScore);
        // The heart is switched off altogether, while the head can still be struck but scores no
        // more than the body.
        Assert.False(deer.m_objShape.FindDeep("heart")!.ActiveInTree);
        Assert.True(deer.m_objShape.FindDeep("head")!.ActiveInTree);
    }

    [Theory]
    [InlineData(7, 1.5f, 10)]
    [InlineData(7, 0.5f, 3)]
    public void TheLevelScalesLife(int life, float by, int expected)
    {
        Row.hpCoefficient = by;
        TargetDataDefine row = Animal(1, new(0, 0, 100));
        row.Life = life;
        Assert.Equal(expected, Begin(row)[0].MaxLife);
    }

    [Fact]
    public void AWaitingSuccessorComesWhenThePlaceIsFree()
    {
        TargetDataDefine first = Ring(1), second = Ring(2);
        (first.DieRule, first.ReID, first.Attrib) = (2, 2, (int)TargetAttribs.DeadNextRound);
        (second.Attrib, second.PosX, second.PosZ) = ((int)TargetAttribs.DeadNextRound, 5, 90);
        // The successor goes into the table only and is not handed to Begin, so it can be loaded
        // only through the first row's ReID.
        Tables.TargetData.Add(2, second);
        List<TargetObject> all = Begin(first);
        Assert.Equal(2, all.Count);
        // Until its turn it is linked from the first ring and parked below the ground behind the
        // player.
        Assert.Equal((all[1], new Vector3(0, -50, -50)), (all[0].nextTarObj, all[1].getWorldPos()));
        Shoot(all[0], "gold", 3);
        // The death alone swaps nothing here; showing the round again hides the dead ring and puts
        // the successor at its own x 5 and z 90.
        Targets.showRoundTarget(0);
        Assert.False(all[0].m_objShape.Active);
        Assert.Equal((true, 5f, 90f), (all[1].m_objShape.Active, all[1].getWorldPos().X, all[1].getWorldPos().Z));
    }

    [Fact]
    public void ADeadRingWithASuccessorHoldsItsRoundOpenUntilThatOneIsThere()
    {
        TargetDataDefine first = Ring(1), second = Ring(2);
        (first.DieRule, first.ReID, first.Attrib, second.Attrib) = (4, 2, 4, 4);
        Tables.TargetData.Add(2, second);
        TargetObject old = Begin(first).Single();
        Shoot(old, "gold", 3);
        // The only target is dead, yet the round is not cleared, since its successor has still to
        // be built by the next showRoundTarget.
        Assert.False(Targets.checkRoundTarget(0));
        Targets.showRoundTarget(0);
        TargetObject next = Targets.targets.Single();
        Assert.Equal((2, true), (next.m_targetData.ID, next.m_objShape.Active));
        Shoot(next, "gold", 3);
        Assert.True(Targets.checkRoundTarget(0));
    }

    [Fact]
    public void RowsThatLeadBackToThemselvesEnd()
    {
        // Row 1 names itself as successor and row 2 as child, and row 2 names both as children.
        // Loading must stop at one object for each row instead of going round for ever.
        TargetDataDefine first = Ring(1), part = Ring(2);
        (first.DieRule, first.ReID, first.Child) = (1, 1, "2");
        part.Child = "1#2";
        Tables.TargetData.Add(2, part);
        Assert.Equal(2, Begin(first).Count);
    }

    [Fact]
    public void OfARandomGroupOneAtATimeIsUp()
    {
        TargetDataDefine[] rows = [Ring(1), Ring(2, 5), Ring(3, -5)];
        foreach (TargetDataDefine row in rows)
            row.Attrib = (int)(TargetAttribs.ShowRandomOne | TargetAttribs.RebornNextRound);
        List<TargetObject> all = Begin(rows);
        HashSet<TargetObject> shown = [];
        // Three looks must find three different rings, so none comes up twice before the others
        // have had their turn.
        for (int i = 0; i < 3; i++)
        {
            shown.Add(Assert.Single(all, t => !t.IsWait));
            Targets.showRoundTarget(0);
        }
        Assert.Equal(3, shown.Count);
    }

    [Fact]
    public void RoundsHaveTheirOwnTargetsAndCanBeCarriedOver()
    {
        // The bar separates rounds: row 1 goes to round 0 and row 2 to round 1. Row 3 is named in
        // neither and comes out in round 0.
        Row.roundTargetIds = "1|2";
        List<TargetObject> all = Begin(Animal(1, new(0, 0, 100)), Animal(2, new(30, 0, 100)), Animal(3, new(-30, 0, 100)));
        Assert.Equal([all[0], all[2]], Targets.GetRoundTargets(0));
        Assert.Equal([all[1]], Targets.GetRoundTargets(1));
        Shoot(all[0], "heart", 100);
        // Carries the living third animal over into round 1; the dead first one stays behind,
        // which leaves round 0 cleared.
        Targets.ResetRoundTargets(1);
        Assert.Equal([all[1], all[2]], Targets.GetRoundTargets(1));
        Assert.Equal([all[0]], Targets.GetRoundTargets(0));
        Assert.True(Targets.checkRoundTarget(0));
        Assert.Same(all[1], Targets.foundTarget(1, all[1].targetCtrl!.colliders[0].collider));
        Assert.Same(all[1], Targets.FindObject(1, all[1].ID));
        // Looking up by ID is bound to the round, so a target of round 1 is not found in round 0.
        Assert.Null(Targets.FindObject(0, all[1].ID));
    }

    [Fact]
    public void AHuntAssignsBeastsAndGivesEachAWayOfItsKindWhileThereIsOne()
    {
        (Row.gameType, Row.assignBeast, Row.useRouteList) = ((int)GameType.Animal, [1, 2, 3], [1, 2]);
        // The rows ask for type 2, which only the first route has. The first animal starts there
        // at x 40, and the second gets the free route of the other type at -40.
        foreach (var (id, type, x) in ((int, int, int)[])[(1, 2, 40), (2, 5, -40)])
            Tables.Route.Add(id, new RouteDefine { ID = id, type = type, pointList = [$"{x},0,120", $"{x},0,160"], useTimeList = [5, 5] });
        TargetDataDefine[] rows = [Animal(1, default), Animal(2, default), Animal(3, default)];
        foreach (TargetDataDefine row in rows)
            row.RouteType = 2;
        List<TargetObject> all = Begin(rows);
        Assert.Equal([40, -40], all.Take(2).Select(t => MathF.Round(t.getWorldPos().X)));

        // The third has to share, and stands beside the one whose way it is.
        Assert.InRange(Vector3.Distance(all[2].getWorldPos(), all[0].getWorldPos()), 5, 25);
    }

    [Fact]
    public void DrawsFollowTheirWeightsAndRepeatOnlyWhenTheyMay()
    {
        int[] many = TargetManager.GetRandomArray([7, 8, 9], [0, 3, 1], 400);
        Assert.DoesNotContain(7, many);
        // Weights 3 and 1 make three quarters of 400 draws, about 300; the margin of 40 is more
        // than four standard deviations, so chance hardly ever fails it.
        Assert.InRange(many.Count(static id => id == 8), 260, 340);
        for (int i = 0; i < 20; i++)
            Assert.Equal(2, TargetManager.GetRandomArray([7, 8, 9], [1, 5, 1], 2, isRepeat: false).Distinct().Count());
        // Five are wanted but only two exist; without repeats the draw ends with those two.
        Assert.Equal([7, 8], TargetManager.GetRandomArray([7, 8], [1, 1], 5, isRepeat: false));
        Assert.Empty(TargetManager.GetRandomArray([], [], 2));
    }

    [Fact]
    public void ATargetGoesWhenItsClipEndsAndAPauseHoldsBoth()
    {
        TargetDataDefine row = Ring(1);
        (row.Attrib, row.CtrlAniFileName, row.CtrlAniSpeed, row.CtrlAniStartDelay) = ((int)TargetAttribs.DeadNextRound, "slide", 4, 1);
        Tables.TargetData.Add(1, row);
        Targets = new TargetManager(null);
        // Loaded by hand instead of through Begin, because the flag on the next line has to be set
        // before the target is first shown.
        TargetObject ring = Targets.LoadTree(null, row, null, 0, "", -1, 1, default)!;
        ring.targetCtrl!.autoDestoryOnAnimEnd = true;
        Targets.showRoundTarget(0);

        // A clip of 8 s at speed 4, after a wait of 1 s.
        float x = ring.ModelCenter!.Position.X;
        World.Run(0.9f);
        Assert.Equal(x, ring.ModelCenter.Position.X, 0.01f);
        World.Run(0.5f);
        Assert.NotEqual(x, ring.ModelCenter.Position.X, 0.5f);
        // The second argument is 0 to pause and 1 to go on.
        Targets.OnPauseOrStart(0, 0);
        x = ring.ModelCenter.Position.X;
        World.Run(10);
        Assert.Equal(x, ring.ModelCenter.Position.X, 0.01f);
        Targets.OnPauseOrStart(0, 1);
        // One second of waiting and two of motion end at 3 s. Without the pause, 0.9, 0.5 and 1.5
        // make 2.9, so the ring is still up; another 0.3 takes it past the end.
        World.Run(1.5f);
        Assert.True(ring.m_objShape.Active);
        World.Run(0.3f);
        Assert.Equal((true, false), (ring.s_isDead, ring.m_objShape.Active));

        // A pause starts no timer that rests.
        ring.PauseDelayTarget(true);
        ring.PauseDelayTarget(false);
        Assert.False(ring.targetCtrl.destoryTimerEnable);
    }

    [Fact]
    public void WhatLeavesTheBattleHearsItNoMore()
    {
        TargetObject deer = Begin(Animal(1, new(0, 0, 100)))[0];
        Assert.True(EventBus.HasListener("Pause"));
        deer.m_objShape.DestroyNow();
        // The deer was the listener, so destroying its model must take its handlers off the bus.
        Assert.False(EventBus.HasListener("Pause"));
        Assert.False(EventBus.HasListener("CameraAnimationEnd"));
    }

    private sealed class Loot(TargetManager targets, int id, List<int> taken) : IDropItem
    {
        public int Id => id;

        /// <summary>
        /// The item takes itself out of the manager; were it to stay there, a later PickUpItem
        /// could collect it again.
        /// </summary>
        public void PickUp()
        {
            taken.Add(id);
            targets.RemoveDropItem(this);
        }
    }

    [Fact]
    public void WhatMonstersLeaveIsPickedUpOnce()
    {
        TargetManager targets = new(null);
        List<int> taken = [];
        Loot early = new(targets, 1, taken);
        targets.AddDropItem(early);
        targets.AddDropItem(new Loot(targets, 2, taken));
        targets.AddDropItem(new Loot(targets, 3, taken));
        early.PickUp();
        targets.PickUpItem();
        targets.PickUpItem();
        // The list shows order and repeats alike: each id once, in the order of dropping.
        Assert.Equal([1, 2, 3], taken);
    }

    [Theory]
    [InlineData("dummy_10", 6), InlineData("Stoneroadblocks", -1), InlineData("container_lift 1", -1), InlineData("Dummy", null)]
    public void ModelsAreSortedIntoKinds(string model, int? group) => Assert.Equal(group, TargetTypeManager.GroupOf(model));

    [Theory]
    [InlineData("#F00", 0, 1, 1), InlineData("#0F0", 1 / 3f, 1, 1), InlineData("#008", 2 / 3f, 1, 8 / 15f), InlineData("#F08", 0.91111f, 1, 1), InlineData("#888", 0, 0, 8 / 15f)]
    public void ColoursAreKnownByHueAsWell(string text, float hue, float saturation, float value)
    {
        Assert.True(Color.TryParse(text, out Color color));
        HSVColor seen = HSVColor.RGBToHSV(color);
        Assert.Equal(0, Vector3.Distance(new(hue, saturation, value), new(seen.h, seen.s, seen.v)), 1e-4f);
    }

    private sealed class Strong : AttributeDataBaseClass
    {
        public override int GetWeiLi() => 50;
    }

    [Fact]
    public void ASpreadingBlastKillsAllButWhatBlewUp()
    {
        // Becomes the only source of attributes, so that GetWeiLi gives 50 whatever weapon is
        // carried.
        CacheDataClass.Sources.Value = [new Strong()];
        List<TargetObject> herd = Begin(Animal(1, new(0, 0, 100)), Animal(2, new(40, 0, 100)), Animal(3, new(0, 0, 160)));
        // The others stand 40 and 60 units from the first and both die of its blast; the first is
        // passed as the origin and lives.
        herd[0].CheckSpreadTarget(herd[0].ID, 0);
        Assert.Equal([false, true, true], herd.Select(animal => animal.s_isDead));
    }
}
