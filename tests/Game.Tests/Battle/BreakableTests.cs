using System.Numerics;
using Windage.Engine.Physics;

namespace Windage.Tests.Battle;

/// <summary>Things that burst, fall and topple.</summary>
public sealed class BreakableTests : TargetTest
{
    private static TargetDataDefine Thing(int id, string model, float x = 0) => new()
    {
        ID = id, ResourceName = model, Type = -1, Attrib = (int)TargetAttribs.DeadNextRound, Life = 1, Scale = 1, TargetPos = [x, 0, 60], TargetRot = [0, 180, 0],
    };

    [Fact]
    public void APowderKegFliesApartOnceAndItsStavesComeToRestAndGo()
    {
        TargetObject keg = Begin(Thing(1, "keg"))[0];
        LoosePieces pieces = keg.m_objShape.GetInChildren<LoosePieces>(inactive: true)!;
        Assert.False(pieces.Object.Active);
        Shoot(keg, "body", 1);
        Assert.Equal((true, true, false), (keg.s_isDead, pieces.Object.Active, keg.m_objShape["Parts outer"].Active));
        Body[] staves = [.. pieces.Object.Children.Select(static c => c.Require<Body>())];
        Assert.Equal(14, staves.Length);
        World.Run(5);
        Vector3[] lying = [.. staves.Select(static s => s.Object.Position)];
        Assert.All(lying, static p => Assert.InRange(p.Y, 0, 1.5f));
        Assert.True(lying.Max(static p => p.X) - lying.Min(static p => p.X) > 5);
        keg.aniPlayer!.death(null!, null!);
        World.Run(1);
        Assert.All(staves.Zip(lying), static s => Assert.Equal(0, Vector3.Distance(s.First.Object.Position, s.Second), 0.1f));
        World.Run(6);
        Assert.False(pieces.Object.Active);
    }

    [Theory, InlineData("melon", true), InlineData("pumpkin", true), InlineData("apple", true), InlineData("coconut", true), InlineData("RollDroid", false)]
    public void FruitBurstsAtAnyHitAndAPiggyBankOnlyWhenItDies(string model, bool atOnce)
    {
        TargetDataDefine row = Thing(1, model);
        row.Life = 100;
        TargetObject thing = Begin(row)[0];
        LoosePieces pieces = thing.m_objShape.GetInChildren<LoosePieces>(inactive: true)!;
        Shoot(thing, "body", 1);
        Assert.Equal((false, atOnce), (thing.s_isDead, pieces.Object.Active));
        Shoot(thing, "body", 200);
        Assert.Equal((true, true, true), (thing.s_isDead, pieces.Object.Active, pieces.Object.ChildCount > 3));
    }
}
