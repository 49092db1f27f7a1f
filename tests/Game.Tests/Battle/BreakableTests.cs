/*
 * Checks how breakable targets burst, fall and pass damage on when they are hit. Each test builds
 * its rows with Thing, starts a battle through the inherited Begin, hits a named zone with Shoot
 * and lets simulated time pass with World.Run before it reads the outcome. Towers are one parent
 * row that names its blocks by id, so the block rows have to be in the shared target table before
 * Begin is called. In the list that Begin returns, the parent comes first and its blocks follow in
 * the order in which it names them.
 */
namespace Windage.Tests.Battle;

/// <summary>Things that burst, fall and topple.</summary>
public sealed class BreakableTests : TargetTest
{
    /// <summary>
    /// With a life of 1, a shot of strength 1 is enough to kill. A test that needs a survivor
    /// raises Life on the returned row before it calls Begin.
    /// </summary>
    private static TargetDataDefine Thing(int id, string model, float x = 0) => new()
    {
        ID = id, ResourceName = model, Type = -1, Attrib = (int)TargetAttribs.DeadNextRound, Life = 1, Scale = 1, TargetPos = [x, 0, 60], TargetRot = [0, 180, 0],
    };

    [Fact]
    public void ADrumFliesApartOnceAndItsPiecesComeToRestAndGo()
    {
        TargetObject drum = Begin(Thing(1, "drum"))[0];
        // The pieces are switched off until the burst, so the search has to include inactive
        // objects.
        LoosePieces inner = drum.m_objShape.GetInChildren<LoosePieces>(inactive: true)!;
        Assert.False(inner.Object.Active);
        Shoot(drum, "body", 1);
        Assert.Equal((true, true, false), (drum.s_isDead, inner.Object.Active, drum.m_objShape["Parts outer"].Active));
        Body[] pieces = [.. inner.Object.Children.Select(static c => c.Require<Body>())];
        Assert.Equal(7, pieces.Length);
        World.Run(5);
        // Taken once the pieces have come to rest, as the reference for the second death below.
        Vector3[] lying = [.. pieces.Select(static p => p.Object.Position)];
        Assert.All(lying, static p => Assert.InRange(p.Y, 0, 1.5f));
        // A spread of more than 5 tells flying apart from collapsing in a heap.
        Assert.True(lying.Max(static p => p.X) - lying.Min(static p => p.X) > 5);
        // A second death must not throw the pieces again: one second later each may be at most 0.1
        // from where it lay.
        drum.aniPlayer!.death(null!, null!);
        World.Run(1);
        Assert.All(pieces.Zip(lying), static p => Assert.Equal(0, Vector3.Distance(p.First.Object.Position, p.Second), 0.1f));
        // Twelve seconds after the shot (5 + 1 + 6) the pieces have been put away.
        World.Run(6);
        Assert.False(inner.Object.Active);
    }

    [Theory, InlineData("melon", true), InlineData("pumpkin", true), InlineData("apple", true), InlineData("coconut", true), InlineData("RollDroid", false)]
    public void FruitBurstsAtAnyHitAndAPiggyBankOnlyWhenItDies(string model, bool atOnce)
    {
        TargetDataDefine row = Thing(1, model);
        // A life of 100 outlasts the first shot of 1, which keeps bursting and dying apart; the
        // later shot of 200 kills.
        row.Life = 100;
        TargetObject thing = Begin(row)[0];
        LoosePieces pieces = thing.m_objShape.GetInChildren<LoosePieces>(inactive: true)!;
        Shoot(thing, "body", 1);
        Assert.Equal((false, atOnce), (thing.s_isDead, pieces.Object.Active));
        Shoot(thing, "body", 200);
        Assert.Equal((true, true, true), (thing.s_isDead, pieces.Object.Active, pieces.Object.ChildCount > 3));
    }

    /// <summary>A tower of three storeys, each of two posts and a beam; gives the bodies of its blocks by their places.</summary>
    private Dictionary<string, (TargetObject Target, Body Body)> BuildTower(string post, string roof)
    {
        // Place i is entry i + 1 of the started targets, as entry 0 is the tower itself. Child and
        // cNode are both built from this list, so ids and places stay in step.
        string[] places = ["post1", "post2", "beam1", "post3", "post4", "beam2", "post5", "post6", "beam3", "roof"];
        TargetDataDefine tower = Thing(1, "tower");
        tower.TargetRot = [0, 0, 0];
        // Gives 2#2#3#2#2#3#2#2#3#4: row 2 for a post, 3 for a beam and 4 for the roof.
        tower.Child = string.Join('#', places.Select(static p => p == "roof" ? 4 : p.StartsWith("beam", StringComparison.Ordinal) ? 3 : 2));
        tower.cNode = string.Join('#', places);
        foreach (var (id, model) in ((int, string)[])[(2, post), (3, "beam"), (4, roof)])
        {
            TargetDataDefine block = Thing(id, model);
            (block.TargetPos, block.TargetRot) = ([0, 0, 0], [0, 0, 0]);
            Tables.TargetData.Add(id, block);
        }
        List<TargetObject> all = Begin(tower);
        return places.Select((place, i) => (place, all[i + 1])).ToDictionary(static b => b.place, static b => (b.Item2, b.Item2.m_objShape.GetInChildren<Body>()!));
    }

    [Fact]
    public void ATowerStandsUntilTheStoneThatCarriesItIsShot()
    {
        var tower = BuildTower("timber", "brick");
        Shoot(tower["roof"].Target, "body", 1);
        // No time has run since the shot, so these are still the places where the blocks were
        // built.
        Dictionary<string, Vector3> built = tower.ToDictionary(static b => b.Key, static b => b.Value.Body.Object.Position);
        World.Run(4);
        Assert.All(tower.Where(static b => b.Key != "roof"), b =>
        {
            Assert.False(b.Value.Body.IsKinematic);
            // It sways a little until it has settled.
            Assert.Equal(0, Vector3.Distance(built[b.Key], b.Value.Body.Object.Position), 0.4f);
        });
        // This post stands in the lowest storey. The blocks checked afterwards belong to the
        // storeys above, and each must sink by more than 2.5.
        Shoot(tower["post1"].Target, "body", 1);
        World.Run(3);
        Assert.All((string[])["post3", "beam2", "post5", "beam3"], place => Assert.True(tower[place].Body.Object.Position.Y < built[place].Y - 2.5f, place));
    }

    [Fact]
    public void WhatRestsOnFruitFallsWhenThatBursts()
    {
        TargetDataDefine pyramid = Thing(1, "pyramid");
        (pyramid.TargetRot, pyramid.Child, pyramid.cNode) = ([0, 0, 0], "2#2#2#3#3#2#4", "block1#block2#block3#block4#block5#block6#roof");
        foreach (var (id, model) in ((int, string)[])[(2, "brick"), (3, "melon"), (4, "pumpkin")])
        {
            TargetDataDefine part = Thing(id, model);
            (part.TargetPos, part.TargetRot) = ([0, 0, 0], [0, 0, 0]);
            Tables.TargetData.Add(id, part);
        }
        List<TargetObject> all = Begin(pyramid);
        // Entry 0 is the pyramid, so entry 6 is block6, a brick, and entries 4 and 5, shot below,
        // are the melons block4 and block5.
        Body top = all[6].m_objShape.GetInChildren<Body>()!;
        float built = top.Object.Position.Y;
        Shoot(all[4], "body", 1);
        Shoot(all[5], "body", 1);
        World.Run(3);
        Assert.True(top.Object.Position.Y < built - 1);
    }

    [Fact]
    public void OilSetsOffOilBreaksWhatIsNearAndShakesTheRestLoose()
    {
        // Along X they stand at 0, 10, 20 and 60. The shot oil sets off its neighbour, the brick
        // at 20 breaks too, and the one at 60 survives but is no longer held in place.
        TargetObject[] all = [.. Begin(Thing(1, "oil"), Thing(2, "oil", 10), Thing(3, "brick", 20), Thing(4, "brick", 60))];
        Shoot(all[0], "body", 1);
        // No time runs between the shot and this check, so the whole chain has to play out within
        // the shot.
        Assert.Equal([true, true, true, false], all.Select(static t => t.s_isDead));
        Assert.False(all[3].m_objShape.GetInChildren<Body>()!.IsKinematic);
        Assert.False(Targets.checkRoundTarget(0));
        World.Run(8);
        Assert.Equal([false, false, true], all[1..].Select(static t => t.m_objShape.Active));
    }

    [Fact]
    public void IceThatWasKnockedOffItsPlaceBreaksOnTheGround()
    {
        var tower = BuildTower("brick", "ice");
        // Ten to the side, the ice no longer rests on the tower and drops as soon as the blocks
        // come loose.
        tower["roof"].Body.Object.Position += new Vector3(10, 0, 0);
        Shoot(tower["post5"].Target, "body", 1);
        // The shot at the post must leave the ice whole, or the check after three seconds would
        // not show that the fall broke it.
        Assert.False(tower["roof"].Target.s_isDead);
        World.Run(3);
        Assert.True(tower["roof"].Target.s_isDead);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void ABombGoesOffOnceWhenItIsShotOrItsTimeIsUp(bool shot)
    {
        TargetObject bomb = Begin(Thing(1, "bomb"))[0];
        TimeBombTarget clock = (TimeBombTarget)bomb.aniPlayer!;
        World.Run(5);
        // Held with the battle.
        Targets.OnPauseOrStart(0, 0);
        World.Run(5);
        // Ten seconds have run but only the first five counted, which puts the full clock at about
        // 15.
        Assert.Equal(10, clock.AutoDestTime, 0.2f);
        Targets.OnPauseOrStart(0, 1);
        if (shot)
            Shoot(bomb, "body", 1);
        else
            World.Run(10.2f);
        // The bomb bursts either way, but it counts as dead only when it was shot.
        Assert.Equal((shot, false, true), (bomb.s_isDead, clock.partsOuterRoot!.Active, clock.partsInnerRoot!.Object.Active));
        Assert.Equal(shot, Targets.checkRoundTarget(0));
        World.Run(4);
        Assert.Equal((true, false), (Targets.checkRoundTarget(0), bomb.m_objShape.Active));
        // Longer than the ten seconds left on the clock when the bomb was shot, so a second blast
        // would fall within this time.
        World.Run(12);
        Assert.False(bomb.m_objShape.Active);
    }

    [Fact]
    public void OnlyTheButtonLetsTheClownOutAndOnlyThenHisBellyCounts()
    {
        TargetDataDefine row = Thing(1, "clown");
        row.Attrib = (int)TargetAttribs.RebornNextRound;
        TargetObject clown = Begin(row)[0];
        Engine.Animation.Animator moves = clown.m_objShape.GetInChildren<Engine.Animation.Animator>()!;
        List<string> seen = [];
        // Each pair is a zone and the seconds to wait before the state is read. The belly does
        // nothing while the box is closed; the button opens it, the belly then gives a hit, and
        // the box leaves him swinging. The second button shot and eight seconds end with him
        // closed, where the belly is dead again.
        foreach (var (zone, wait) in ((string, float)[])[("belly", 1), ("button", 0.5f), ("belly", 0.5f), ("box", 2), ("button", 8), ("belly", 1)])
        {
            Shoot(clown, zone, 1);
            World.Run(wait);
            seen.Add(moves.State);
        }
        Assert.Equal(["closed", "openAction", "hitAction", "swing", "closed", "closed"], seen);
    }

    [Fact]
    public void ADrumLeavesAllThatLiveABitOfLifeAndScattersAWoodpile()
    {
        TargetDataDefine pile = Thing(3, "woodpile", 20);
        pile.fakeTarget = 1;
        TargetObject[] all = [.. Begin(Thing(1, "drum"), Animal(2, new(-20, 0, 70)), pile)];
        SceneObject logs = all[2].m_objShape["Extra"];
        // Measured before the blast between the centres of the outermost logs; afterwards the pile
        // must be more than 1.3 times as wide.
        float width = Width();
        Shoot(all[0], "body", 1);
        // The blast leaves the animal a life of exactly 1, so the leg shot of strength 1 at the
        // end must kill it.
        Assert.Equal((true, false, 1), (all[0].s_isDead, all[1].s_isDead, all[1].m_life));
        Assert.False(Targets.checkRoundTarget(0));
        World.Run(3);
        Assert.True(Width() > 1.3f * width);
        Shoot(all[1], "leg", 1);
        Assert.True(all[1].s_isDead);

        float Width() => logs.Children.Max(static log => log.Position.X) - logs.Children.Min(static log => log.Position.X);
    }
}
