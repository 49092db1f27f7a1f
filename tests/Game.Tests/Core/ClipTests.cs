/*
 * Checks clips and tweens on small scenes written as template text. Make writes the text to a
 * temporary file, reads it with TemplateReader and returns the instantiated object; Clips uses it
 * for a player with two clips. The tests start an animation, let World run for some seconds and
 * compare scale, alpha or position with what the keys give at that moment. Times therefore add up
 * within a test, and a changed World.Run shifts the expectations after it.
 */
namespace Windage.Tests.Core;

public sealed class ClipTests : GameTest
{
    private readonly string file = Path.GetTempFileName();

    public override void Dispose()
    {
        base.Dispose();
        File.Delete(file);
    }

    private SceneObject Make(string text)
    {
        File.WriteAllText(file, text);
        return TemplateReader.Read("test", file).Instantiate();
    }

    /// <summary>
    /// The last key sets the length, so idle lasts 1 second and crown 2. Their scales don't overlap
    /// at the start, 1 against 5, which shows which clip was applied.
    /// </summary>
    private ClipPlayer Clips() => Make("""
        <node class="Animation_Listen"><node n="Box"/>
          <clip n="idle"><k on="Box" scale="0:1 1:3 lin"/></clip>
          <clip n="crown"><k on="Box" scale="0:5 2:7 lin"/></clip>
        </node>
        """).Require<ClipPlayer>();

    /// <summary>
    /// SafePlay returns the length of what it started: 2 for crown, 1 for idle, which stands in for
    /// the missing clip, and 0 without a player.
    /// </summary>
    [Fact]
    public void AMissingClipPlaysTheDefaultOneAndAMissingPlayerNothing()
    {
        ClipPlayer clips = Clips();
        Assert.Equal((2, 1, 0), (AnimUtility.SafePlay(clips, "crown"), AnimUtility.SafePlay(clips, "nothing"), AnimUtility.SafePlay(null, "idle")));
        Assert.True(clips.IsPlaying("idle"));
        Assert.Equal("idle", AnimUtility.SafeFirst(clips));
    }

    /// <summary>
    /// A second pause must not remember the paused speed as the one to restore. Half a second at
    /// speed 2 covers 1 of crown's 2 seconds, so 1 remains, measured in clip time; the 5 seconds of
    /// pause don't count. Resuming again returns 0, as nothing is paused.
    /// </summary>
    [Fact]
    public void PausingTwiceFreezesNothingForEverAndOthersKeepTheirSpeed()
    {
        ClipPlayer one = Clips(), other = Clips();
        AnimUtility.SetSpeed(one, "crown", 2);
        AnimUtility.SafePlay(one, "crown");
        World.Run(0.5f);
        AnimUtility.SafePause(one);
        AnimUtility.SafePause(one);
        AnimUtility.SafePause(other);
        World.Run(5);
        AnimUtility.SafeResume(other);
        Assert.Equal(1, AnimUtility.SafeResumeWithRemain(one), 0.05f);
        Assert.Equal((2, 1), (one.Speed("crown"), other.Speed("crown")));
        Assert.Equal(0, AnimUtility.SafeResumeWithRemain(one));
    }

    [Fact]
    public void AClipIsStartedWhereverItIsListenedFor()
    {
        ClipPlayer shown = Clips(), hidden = Clips();
        hidden.Object.Active = false;
        AnimationManager.Instance.SenAnimationPlayMessage("crown");
        Assert.Equal((true, false), (shown.IsPlaying("crown"), hidden.IsPlaying("crown")));
        AnimUtility.Reset(shown, "idle");
        World.Step();
        // Reset shows the first key of idle, scale 1, and leaves no clip running.
        Assert.Equal((1, false), (shown.Object["Box"].LocalScale.X, shown.IsPlaying()));
    }

    [Fact]
    public void TweensOfTemplatesGoThereAndBackInRealTimeAndReachTheEnd()
    {
        SceneObject panel = Make("""
            <panel><node n="Fade" class="TweenCanvasAlpha" from="0" to="1" during="0.5"/>
              <node n="Move" class="TweenMoveRectTransformOffset" at="c 10,0 40x40" offset="50,120" during="1" delay="1" playonawake="1"/>
              <node n="Beat" class="TweenScale" from="1" to="2" during="1" forever="1" playonawake="1"/></panel>
            """);
        // Game time stands still from here, so whatever moves below runs on real time.
        Time.Scale = 0;
        TweenCanvasAlpha fade = panel["Fade"].Require<TweenCanvasAlpha>();
        UiGroup group = fade.Require<UiGroup>();
        Assert.Equal((0, false), (group.Alpha, group.BlocksTouches));
        fade.Play();
        World.Run(0.25f);
        Assert.Equal(0.5f, group.Alpha, 0.05f);
        World.Run(0.75f);
        // One second has passed in all: the fade of 0.5 seconds is over, and Beat is at the top of
        // its first second.
        Assert.Equal((1, true), (group.Alpha, group.BlocksTouches));
        Assert.Equal(2, panel["Beat"].LocalScale.X, 0.05f);
        World.Run(1.1f);
        // After 2.1 seconds Move has finished its delay of 1 and its run of 1. Beat has come back
        // and is 0.1 into its next rise, near 1.1, hence the wider tolerance.
        Assert.Equal(new Vector2(10, 120), panel["Move"].Rect!.Anchored);
        Assert.Equal(1, panel["Beat"].LocalScale.X, 0.2f);
        fade.PlayReverse();
        World.Run(1);
        Assert.Equal((0, false), (group.Alpha, group.BlocksTouches));
    }

    [Theory]
    [InlineData("OutBack")]
    [InlineData("0:0 .3:1.4 .6:.2 lin 1:1 out")]
    public void ATweenGoesBackTheWayItCameAndNeverBeyondItsEnds(string curve)
    {
        TweenScale beat = Make($"""<node class="TweenScale" from="1" to="2" during="1" animationcurve="{curve}"/>""").Require<TweenScale>();
        List<float> there = Play(beat.Play), back = Play(beat.PlayReverse);
        // Both curves overshoot, the second up to 1.4, but the scale must reach exactly its end of
        // 2 and stop there.
        Assert.InRange(there.Max(), 2, 2);
        for (int i = 0; i < there.Count; i++)
            Assert.Equal(there[i], back[^(i + 1)], 0.05f);

        List<float> Play(Action run)
        {
            run();
            List<float> sizes = [];
            for (int i = 0; i < 9; i++)
            {
                World.Run(0.1f);
                sizes.Add(beat.Object.LocalScale.X);
            }
            return sizes;
        }
    }
}
