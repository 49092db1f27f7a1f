/*
 * Tests the animator on a wolf whose small controller is written out in the constructor. A test
 * sets parameters or calls Play or CrossFade, lets the world run, then reads the state, its time
 * and length, the bones, or the calls that Ear has noted. Read takes controller text through a
 * temporary file, for the shared controller as well as for the faulty ones at the end.
 */
using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public sealed class AnimatorTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };
    private readonly SceneObject wolf = new("Wolf");
    private readonly Animator animator;
    private readonly ModelRenderer body;

    public AnimatorTests()
    {
        body = wolf.Add(new ModelRenderer { Model = Resources.Load<Model>("creatures/wolf") });
        wolf.Add<Ear>();
        // The tests pull on ways at three depths: one in Empty for State = 4, one on the machine
        // Idle that needs Show without Lying, and one at the root for State = 7. They count on the
        // fades, the names and the call at .5 as well, so a change here moves the values expected
        // below.
        animator = wolf.Add(new Animator { Controller = Read("""
            <animator start="Idle.Empty">
              <int n="State"/><float n="Pace"/><float n="Rate" value="1"/><bool n="Lying"/><trigger n="Show"/>
              <machine n="Idle">
                <state n="Empty" clip="idle"><to state="Move" when="State = 4" fade=".5"/></state>
                <machine n="Normal"><state n="Behavior" clip="nothing alert"/></machine>
                <to state="Bite" when="Show, !Lying" fade="0"/>
              </machine>
              <state n="Move"><blend x="Pace"><clip n="walk" at="0"/><clip n="run" at="1"/></blend></state>
              <state n="Bite" clip="attack" times="Rate">
                <enter call="Hear" arg="in"/><during at=".5" call="Hear" arg="half"/><exit call="Hear" arg="out"/>
                <to state="Empty" after="1" n="Done" fade=".2"/>
              </state>
              <state n="Dead" clip="death"/>
              <to state="Dead" when="State = 7" fade=".1"/>
            </animator>
            """) });
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Its methods are found by name: the controller asks for Hear, and no C# here calls either of
    /// them. Renaming one breaks the link without an error from the compiler.
    /// </summary>
    private sealed class Ear : Component
    {
        public readonly List<string> Heard = [];
        private void Hear(string what) => Heard.Add(what);
        private void bite() => Heard.Add("clip");
    }

    private static AnimatorController Read(string text)
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, text);
        // The file must go even when reading throws, which the test of mistakes brings about on
        // purpose.
        try
        {
            return AnimatorController.Read("test", file);
        }
        finally
        {
            File.Delete(file);
        }
    }

    private Vector3 Bone(string name) => body.MountPose(body.BoneIndex(name)).Translation;

    [Fact]
    public void WaysAreTakenWhenTheirConditionsHold()
    {
        Assert.Equal("Idle.Empty", animator.State);
        world.Step();
        animator.SetInt("State", 4);
        world.Step(2);
        // Two steps in, the fade of half a second is still under way, yet State already names the
        // goal.
        Assert.Equal(("Move", true, true), (animator.State, animator.IsInTransition, animator.IsInTransitionNamed("Empty -> Move")));
        Assert.False(animator.IsInTransitionNamed("Empty -> Dead"));
        world.Run(0.5f);
        Assert.False(animator.IsInTransition);

        // From anywhere, but not over and over.
        animator.SetInt("State", 7);
        world.Run(1);
        Assert.True(animator.IsIn("Dead"));
        // State is still 7, so the condition still holds. Were the way taken again and again, the
        // time would keep starting over and not get past 0.5.
        Assert.True(animator.StateTime > 0.5f);
    }

    [Fact]
    public void StatesAndClipsTellWhatHappens()
    {
        Ear ear = wolf.Require<Ear>();
        List<string> events = [];
        animator.StateEntered += s => events.Add("+" + s);
        animator.StateExited += s => events.Add("-" + s);
        animator.SetBool("Lying", true);
        // Set while Lying bars the way, and not set again later: the trigger has to wait, unspent,
        // until the other condition holds too.
        animator.SetTrigger("Show");
        world.Step(3);
        Assert.Empty(events);
        animator.SetBool("Lying", false);
        world.Run(2);
        // "clip" comes from the method bite, which the controller doesn't mention; the attack clip
        // itself must call it, between the start and the half.
        Assert.Equal(["in", "clip", "half", "out"], ear.Heard);
        Assert.Equal(["-Idle.Empty", "+Bite", "-Bite", "+Idle.Empty"], events);
    }

    [Fact]
    public void SpeedTurnsBackHoldsAndStretchesAState()
    {
        animator.Play("Bite", 0.5f);
        float length = animator.StateLength;
        animator.SetFloat("Rate", 0.5f);
        Assert.Equal(length * 2, animator.StateLength, 3);
        // At half the rate the state lasts two lengths, so half a length of time is a quarter of
        // it: 0.5 + 0.25 = 0.75. At −1, a quarter of a length then leads back to 0.5.
        world.Run(length / 2);
        Assert.Equal(0.75f, animator.StateTime, 1);
        animator.SetFloat("Rate", -1);
        world.Run(length / 4);
        Assert.Equal(0.5f, animator.StateTime, 1);
        animator.Speed = 0;
        Vector3 head = Bone("head");
        world.Run(1);
        Assert.Equal(head, Bone("head"));
        animator.Speed = 1;
        // Rate is still −1, so half of this time brings the state back to its start. It has to be
        // left from there as well.
        world.Run(length);
        Assert.Equal("Idle.Empty", animator.State);
    }

    [Fact]
    public void AFadeTakesTheBonesOverWithoutAJumpEvenWhenItIsBrokenOff()
    {
        world.Run(0.3f);
        Vector3 before = Bone("head");
        float worst = 0;
        foreach (string state in (string[])["Dead", "Move", "Idle.Normal.Behavior", "Bite", "Dead", "Idle.Empty"])
        {
            animator.CrossFade(state, 0.4f);
            for (int i = 0; i < 12; i++)
            {
                world.Step();
                // The pose before is carried over from one state to the next, so the first step of
                // a new fade is measured against the last of the old one, just where a jump would
                // show.
                worst = Math.Max(worst, Vector3.Distance(before, Bone("head")));
                before = Bone("head");
            }
        }
        // The lower bound matters too: a head that didn't move at all would give 0 and pass for
        // smooth.
        Assert.InRange(worst, 0.05f, 0.6f);
    }

    [Fact]
    public void ABlendLiesBetweenItsClips()
    {
        animator.Play("Move");
        float walk = animator.StateLength;
        animator.SetFloat("Pace", 1);
        float run = animator.StateLength;
        animator.SetFloat("Pace", 0.25f);
        // Lengths blend as the clips do: with 1 second for walk and 0.6 for run, a Pace of 0.25
        // would give 0.9.
        Assert.Equal(walk * 0.75f + run * 0.25f, animator.StateLength, 3);
        // Far beyond the last clip, which stands at 1: run alone must be left, with nothing
        // reckoned past it.
        animator.SetFloat("Pace", 7);
        Assert.Equal(run, animator.StateLength, 3);
    }

    [Fact]
    public void ClipsAreReplacedByNameAndHiddenThingsComeBackFresh()
    {
        float attack = animator.ClipLength("attack"), death = animator.ClipLength("death");
        // With equal lengths, the check after the replacement would prove nothing.
        Assert.NotEqual(attack, death);
        animator.ReplaceClip("attack", "death");
        animator.Play("Bite");
        Assert.Equal(death, animator.StateLength);
        animator.SetInt("State", 7);
        // No step lies between setting State and hiding, so Dead isn't entered; coming back must
        // clear the 7, or the next step could lead there.
        wolf.Active = false;
        wolf.Active = true;
        Assert.Equal(("Idle.Empty", 0), (animator.State, animator.GetInt("State")));
    }

    [Fact]
    public void WhatHangsOnABoneGoesWithIt()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, """<model m="creatures/wolf"><node n="Hat" bone="head" pos="0,1,0"/></model>""");
        SceneObject made = TemplateReader.Read("test", file).Instantiate(new Vector3(10, 0, 0), Quaternion.Identity);
        File.Delete(file);
        made.Add(new Animator { Controller = animator.Controller });
        Vector3 before = made["Hat"].Position;
        Assert.InRange(before.X, 8, 12);
        // Starts at the end of the clip, where the wolf lies. The hat's place is read without a
        // step between, so it has to follow the bone at once.
        made.Require<Animator>().Play("Dead", 1);
        Assert.True(made["Hat"].Position.Y < before.Y - 1);
        SceneObject hat = made["Hat"];
        // Off the bone, the hat must keep its place in the world while the wolf gets up again.
        hat.SetParent(null);
        Vector3 lying = hat.Position;
        made.Require<Animator>().Play("Idle.Empty");
        world.Step();
        Assert.Equal(lying, hat.Position);
    }

    [Theory]
    [InlineData("<animator>\n<state n=\"A\"><to state=\"B\"/></state></animator>", 2, "no state 'B'")]
    [InlineData("<animator>\n<state n=\"A\"/><to state=\"A\" when=\"Speed > 1\"/></animator>", 2, "no parameter 'Speed'")]
    [InlineData("<animator><int n=\"S\"/>\n\n<state n=\"A\"/><to state=\"A\" when=\"S is 1\"/></animator>", 3, "expected a parameter")]
    public void AMistakeNamesItsLine(string text, int line, string problem)
    {
        ContentException error = Assert.Throws<ContentException>(() => Read(text));
        Assert.Equal(line, error.Line);
        Assert.Contains(problem, error.Message);
    }
}
