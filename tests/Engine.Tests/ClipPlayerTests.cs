using System.Numerics;
using System.Runtime.CompilerServices;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Physics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public sealed class ClipPlayerTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };
    private readonly string file = Path.GetTempFileName();

    public void Dispose()
    {
        world.Dispose();
        File.Delete(file);
    }

    public sealed class Bell : Component
    {
        public readonly List<string> Heard = [];
        public Color Colour { get; set; }
        public string Word { get; set; } = "";
        public float Power { get; set; }
        public void Ring(string how) => Heard.Add(how);
        private void Count(int times) => Heard.Add($"{times + 1}");
    }

    public sealed class Leaver : Component
    {
        private void Leave() => Object.Active = false;
    }

    private SceneObject Make(string text)
    {
        File.WriteAllText(file, text);
        return TemplateReader.Read("test", file).Instantiate();
    }

    [Fact]
    public void AClipMovesThingsAwayFromWhereTheyRest()
    {
        SceneObject root = Make("""
            <node n="Root">
              <node n="Stars"><node n="A" pos="1,0,0" scale="2"/><node n="B" pos="5,0,0" scale="2"/></node>
              <clip n="open"><k on="Stars/*" step=".5" move="0:0 1:0,10 lin" scale="0:0 .5:1 lin"/></clip>
            </node>
            """);
        ClipPlayer player = root.Require<ClipPlayer>();
        Assert.Equal(1.5f, player.Length());
        Assert.True(player.Play("open"));
        Assert.Equal(Vector3.Zero, root["Stars/A"].LocalScale);
        world.Run(0.75f);
        Assert.Equal(7.5f, root["Stars/A"].LocalPosition.Y, 2);
        Assert.Equal(2.5f, root["Stars/B"].LocalPosition.Y, 2);
        Assert.Equal(1, root["Stars/B"].LocalScale.X, 2);

        // Whoever puts a thing elsewhere meanwhile gives it a new rest.
        root["Stars/A"].LocalPosition = new Vector3(4, 0, 0);
        world.Run(1);
        Assert.False(player.IsPlaying());
        Assert.Equal(new Vector3(4, 10, 0), root["Stars/A"].LocalPosition);
        player.Play();
        world.Run(2);
        Assert.Equal(new Vector3(4, 10, 0), root["Stars/A"].LocalPosition);
    }

    [Fact]
    public void AnyMemberCanBeMovedAndEventsCallMethods()
    {
        SceneObject root = Make("""
            <node n="Root" class="Bell">
              <clip n="ring" loop="1">
                <k power="0:0 1:10 lin" colour="0:black 1:white lin" Bell.word="0:low .5:high"/>
                <event at="0" call="Ring" arg="ding"/><event at=".5" call="Count" arg="41"/>
              </clip>
            </node>
            """);
        Bell bell = root.Require<Bell>();
        root.Require<ClipPlayer>().Play();
        world.Run(0.25f);
        Assert.Equal((2.5f, "low"), (MathF.Round(bell.Power, 2), bell.Word));
        Assert.Equal(0.25f, bell.Colour.G, 2);
        world.Run(1.5f);
        Assert.Equal("high", bell.Word);
        Assert.Equal(["ding", "42", "ding", "42"], bell.Heard);
    }

    [Fact]
    public void ClipsPlayBackwardsHoldAndMakeRoomForEachOther()
    {
        SceneObject root = Make("""
            <node n="Root" class="Bell" auto="b turn">
              <clip n="a"><k power="0:0 1:1 lin"/></clip><clip n="b"><k power="0:5 1:6 lin"/></clip>
              <clip n="turn" layer="1" loop="1"><k rot="0:0 2:360 lin"/></clip>
            </node>
            """);
        ClipPlayer player = root.Require<ClipPlayer>();
        Bell bell = root.Require<Bell>();
        world.Run(0.5f);
        Assert.Equal(5.5f, bell.Power, 2);
        player.SetSpeed("a", -1);
        player.Play("a");
        Assert.Equal((true, false, true), (player.IsPlaying("a"), player.IsPlaying("b"), player.IsPlaying("turn")));
        world.Run(0.25f);
        Assert.Equal(0.75f, bell.Power, 2);
        player.SetSpeed("a", 0);
        world.Run(0.5f);
        Assert.Equal(0.75f, bell.Power, 2);
        Assert.Equal(225, root.Euler.Z, 0);
        player.Sample("b", 0.5f);
        Assert.Equal(5.5f, bell.Power, 2);
        Assert.Equal((0f, false), (player.Length("none"), player.Play("none")));
    }

    [Fact]
    public void AClipSetsWhatCannotBeMixedEachTimeItIsPlayed()
    {
        Bell bell = Make("""<node n="Root" class="Bell"><clip n="a"><k Bell.word="0:set"/></clip></node>""").Require<Bell>();
        bell.Require<ClipPlayer>().Play();
        world.Run(0.1f);
        bell.Word = "changed";
        bell.Require<ClipPlayer>().Play();
        Assert.Equal("set", bell.Word);
    }

    [Fact]
    public void AClipThatSwitchesItsObjectOffHoldsNoOtherUp()
    {
        SceneObject first = Make("""<node n="First" class="Leaver"><clip n="a"><event at="0" call="Leave"/></clip></node>""");
        SceneObject second = Make("""<node n="Second" class="Bell"><clip n="a"><k power="0:0 1:60 lin"/></clip></node>""");
        first.Require<ClipPlayer>().Play();
        second.Require<ClipPlayer>().Play();
        world.Step();
        Assert.False(first.Active);
        Assert.Equal(1, second.Require<Bell>().Power, 2);
    }

    [Fact]
    public void NothingOfASceneThatWasLeftStaysInMemory()
    {
        WeakReference root = Visit();
        world.Scenes.Enter("next", null);
        world.Step();
        GC.Collect();
        Assert.False(root.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Visit()
        {
            SceneObject root = Make("""<node n="Root" class="FlatGround BoxCollider"><clip n="a"><k move="0:0 1:1"/></clip></node>""");
            root.Require<ClipPlayer>().Play();
            world.Step();
            Assert.True(Rays.Cast(Vector3.UnitY * 9, -Vector3.UnitY, out _));
            return new WeakReference(root);
        }
    }

    [Fact]
    public void AModelPlaysItsOwnClipsUnderOtherNames()
    {
        SceneObject root = Make("""
            <model n="Wolf" m="creatures/wolf" auto="Walk_1">
              <clip n="Walk_1" model="walk"/><clip n="Dead" model="death"/>
            </model>
            """);
        ModelRenderer body = root.Require<ModelRenderer>();
        int head = body.BoneIndex("head");
        world.Run(0.5f);
        float walking = body.MountPose(head).Translation.Y;
        ClipPlayer player = root.Require<ClipPlayer>();
        player.CrossFade("Dead", 0.2f);
        world.Run(0.05f);
        Assert.InRange(body.MountPose(head).Translation.Y, walking - 1, walking + 1);
        world.Run(5);
        Assert.False(player.IsPlaying());
        Assert.True(body.MountPose(head).Translation.Y < walking / 2, "a dead wolf lies");
    }

    [Theory]
    [InlineData("<k on=\"Nobody\" move=\"0:1\"/>", "no 'Nobody' below")]
    [InlineData("<k glow=\"0:1\"/>", "has no 'glow' to move")]
    [InlineData("<k move=\"0:1 soon\"/>", "'soon' is neither a key such as 0.5:1 nor an ease")]
    public void AMistakeInAClipNamesItsLine(string line, string problem)
    {
        ContentException error = Assert.Throws<ContentException>(() => Make($"<node>\n<clip n=\"a\">\n{line}</clip></node>").Require<ClipPlayer>().Play());
        Assert.Equal(3, error.Line);
        Assert.Contains(problem, error.Message);
    }
}
