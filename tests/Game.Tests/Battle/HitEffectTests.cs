/*
 * Loads the pools of hit effects and hit sounds from short texts and checks what a struck ring
 * gets from them.
 */
using Windage.Battle.Targets.Pools;

namespace Windage.Tests.Battle;

/// <summary>Effects and sounds of hits, by the ring that was struck.</summary>
public sealed class HitEffectTests : GameTest
{
    /// <summary>
    /// Rings and effects are paired by their order, so ring 2 of 1,2,3 gives bullseye. The word any
    /// serves rings not listed, and lists of unequal length give nothing.
    /// </summary>
    [Theory]
    [InlineData("1,2,3&sparks,bullseye,sparks", 3, "sparks")]
    [InlineData("1,2,3&sparks,bullseye,sparks", 2, "bullseye")]
    [InlineData("1,2,3&sparks,bullseye,sparks", 5, null)]
    [InlineData("any,2&sparks,bullseye", 5, "sparks")]
    [InlineData("1&sparks,bullseye", 1, null)]
    [InlineData("sparks", 1, null)]
    [InlineData("none", 1, null)]
    public void ARingHasItsEffect(string spec, int ring, string? shown)
    {
        TargetFx pool = new();
        pool.load(TargetEffStatus.Hit, spec);
        SceneObject? effect = pool.getFxList(TargetEffStatus.Hit, ring);
        Assert.Equal(shown, effect?.Name.Replace("(Clone)", ""));
        Assert.Null(pool.getFxList(TargetEffStatus.Death, ring));
        pool.clearAll();
        Assert.Null(pool.getFxList(TargetEffStatus.Hit, ring));
        // The cleared effect is asked whether it is destroyed only after a step.
        World.Step();
        Assert.True(effect is null || effect.IsDestroyed);
    }

    /// <summary>
    /// A name without @ serves the rings not listed; of two names for ring 3 the later wins. An @
    /// without a number leaves even hit_wood unheard.
    /// </summary>
    [Theory]
    [InlineData("hit_wood,star_1@3,reel@3,ready@0", 3, "reel")]
    [InlineData("hit_wood,star_1@3", 7, "hit_wood")]
    [InlineData("hit_wood,star_1@", 3, null)]
    [InlineData("star_1@3", 7, null)]
    public void ARingHasItsSound(string spec, int ring, string? heard)
    {
        TargetAudioPool pool = new();
        pool.load(TargetEffStatus.HitBase, spec);
        Assert.Equal(heard, pool.getTargetEffect(TargetEffStatus.HitBase, ring)?.Name);
    }
}
