/*
 * Checks which of the eight sound channels play, at what volume and whether muted, as music and
 * effects are started, stopped, faded and silenced. Clips load in the background, so a test calls
 * Arrive after a request before it looks at Channels. Channel 0 carries the music and the others
 * the effects, as far as SoundManager hands them out. Some tests go below it to SoundEngine,
 * others above it to GlobalDataSource, whose mute settings act on the same channels.
 */
using Windage.Engine.Audio;

namespace Windage.Tests.Services;

public sealed class SoundTests : GameTest
{
    private static SoundManager Sound => SoundManager.Instance;
    private static IReadOnlyList<AudioSource> Channels => SoundEngine.Instance.Object.GetAllInChildren<AudioSource>();

    /// <summary>
    /// Goes round twice so that loads begun during the first steps are finished as well.
    /// </summary>
    private void Arrive()
    {
        Resources.FinishLoads();
        World.Step(2);
        Resources.FinishLoads();
        World.Step(2);
    }

    [Fact]
    public void MusicHasItsChannelAndEffectsShareTheOthers()
    {
        Sound.PlayBGM("BGM_LOBBY");
        // Nine loops ask for seven effect channels; the surplus must not push the music off its
        // own.
        for (int i = 0; i < 9; i++)
            Sound.Play("wind_gust_1", loop: true);
        Arrive();
        Assert.All(Channels, c => Assert.True(c.IsPlaying));
        // IsPlaying answers for effects: it is false for the music although channel 0 is playing.
        Assert.Equal((true, false), (Sound.IsPlaying("wind_gust_1"), Sound.IsPlaying("BGM_LOBBY")));
        Sound.Stop("wind_gust_1");
        Assert.Equal([true, false, false, false, false, false, false, false], Channels.Select(c => c.IsPlaying));
        Sound.PlayBGM("bgm_hunt");
        Arrive();
        Assert.Contains("hunt", Channels[0].Clip!.Name);
    }

    [Fact]
    public void AFadeEndsInSilenceAndOneWithoutTimeAtOnce()
    {
        Sound.PlayBGM("BGM_LOBBY");
        Arrive();
        Sound.FadeOutSound(0, 1);
        World.Run(0.5f);
        // Halfway through a fade of one second the volume is about half; the tolerance allows for
        // the length of a step.
        Assert.Equal(0.5f, Channels[0].Volume, 0.03f);
        World.Run(0.6f);
        Assert.False(Channels[0].IsPlaying);
        Sound.PlayBGM("BGM_LOBBY");
        Arrive();
        // Music started after a fade must be back at full volume, not at the silence where the
        // fade ended.
        Assert.Equal((true, 1), (Channels[0].IsPlaying, Channels[0].Volume));
        Sound.FadeOutSound(0, 0);
        Assert.False(Channels[0].IsPlaying);
    }

    [Fact]
    public void MutedEffectsEndButLoopsAreBackWithTheSound()
    {
        Sound.PlayBGM("BGM_LOBBY");
        Sound.Play("wind_gust_1", loop: true);
        Sound.Play("level_up");
        Arrive();
        // Still loading when the effects are muted, unlike the two before it, so muting has to
        // reach sounds on their way too.
        Sound.Play("open_box");
        GlobalDataSource.Instance.SetMuteType(MuteType.SoundEff, isClear: true);
        Sound.Play("ui_button");
        Sound.Play("heartbeat", loop: true);
        Arrive();
        Assert.Equal(["bgm_lobby"], Heard());
        // The music and both loops run on, the loops muted. The three single sounds have ended or
        // never began.
        Assert.Equal(3, Channels.Count(c => c.IsPlaying));
        GlobalDataSource.Instance.SetMuteType(MuteType.SoundEff, isClear: false);
        Assert.Equal(["bgm_lobby", "heartbeat", "wind_gust_1"], Heard());
        Sound.Play("heartbeat_fast", loop: true);
        // The fast heartbeat hasn't loaded yet; stopping the loops has to cancel it too.
        Sound.StopLoops();
        Arrive();
        Assert.Equal(["bgm_lobby"], Heard());
    }

    private static IEnumerable<string> Heard() => Channels.Where(c => c is { IsPlaying: true, IsMuted: false }).Select(c => c.Clip!.Name.ToLowerInvariant()).Order();

    [Fact]
    public void AStoppedSoundNeverArrives()
    {
        Sound.Play("wind_gust_1", loop: true);
        Sound.Stop("wind_gust_1");
        Sound.PlayBGM("bgm_hunt");
        // The later request wins, even though the clip of the earlier one may arrive as well.
        Sound.PlayBGM("BGM_LOBBY");
        Arrive();
        Assert.Equal([true, false], Channels.Take(2).Select(c => c.IsPlaying));
        Assert.DoesNotContain("hunt", Channels[0].Clip!.Name);
    }

    [Fact]
    public void AClipIsKnownOnEveryChannelThatHasIt()
    {
        SoundEngine engine = SoundEngine.Instance;
        AudioClip gust = SoundLoader.Instance.Load("wind_gust_1", ResCacheMode.Cache)!, beat = SoundLoader.Instance.Load("heartbeat", ResCacheMode.Cache)!;
        // PlayClip returns the channel it took. Asked directly, the engine begins with channel 0,
        // and one clip can hold two channels.
        Assert.Equal([0, 1, 2], [engine.PlayClip(gust, loop: true), engine.PlayClip(beat, loop: true), engine.PlayClip(gust, loop: true)]);
        engine.SetVolume(gust, 0, 1);
        World.Run(0.5f);
        // The fade reaches the second copy of the gust on channel 2, while the heartbeat on
        // channel 1 must stay at exactly 1.
        Assert.Equal((0.5f, 1), (Channels[2].Volume, Channels[1].Volume), (a, b) => Math.Abs(a.Item1 - b.Item1) < 0.03f && a.Item2 == b.Item2);
        engine.StopClip(gust);
        Assert.Equal([false, true, false], Channels.Take(3).Select(c => c.IsPlaying));
        // The first channel swells from where its fade was broken off.
        Assert.Equal(0, engine.PlayClip(gust, loop: true, time: 1));
        World.Run(0.5f);
        // The fade stopped at 0.5; half of a one-second rise from there to 1 gives 0.75.
        Assert.Equal(0.75f, Channels[0].Volume, 0.03f);
    }

    [Fact]
    public void DuringAnAdNothingIsHeardAndTheMuteMaskStays()
    {
        GlobalDataSource state = GlobalDataSource.Instance;
        state.muteType = MuteType.BG;
        state.PauseSound();
        // Pausing twice must need only one PlaySound to undo, so pauses aren't counted.
        state.PauseSound();
        Sound.Play("wind_gust_1");
        Arrive();
        Assert.All(Channels, c => Assert.True(c.IsMuted));
        Assert.Equal(MuteType.BG, state.muteType);
        state.PlaySound();
        Assert.All(Channels, c => Assert.False(c.IsMuted));
    }

    /// <summary>
    /// Silencing adds the given kinds to the mask and lifting takes them away: ALL without BG
    /// leaves SoundEff.
    /// </summary>
    [Theory]
    [InlineData(MuteType.BG, MuteType.ALL, true, MuteType.ALL), InlineData(MuteType.BG, MuteType.ALL, false, MuteType.BG)]
    [InlineData(MuteType.ALL, MuteType.BG, false, MuteType.SoundEff)]
    public void KindsOfSoundAreSwitchedTogether(MuteType before, MuteType kinds, bool silence, MuteType after)
    {
        GlobalDataSource.Instance.muteType = before;
        GlobalDataSource.Instance.SetMuteType(kinds, silence);
        Assert.Equal(after, GlobalDataSource.Instance.muteType);
    }

    [Fact]
    public void TheMusicFollowsTheScene()
    {
        new SceneObject().Add<BGMusic>();
        GamePlayFSM.Instance.registerStateReceiver(World.Scenes.FindComponent<BGMusic>());
        // The row ties the scene's name to its music, which is how the jump to that scene below
        // finds bgm_hunt.
        DataManager.Instance.csvData.FieldShapeData.Add(1, new FieldShapeDataDefine { ID = 1, ResourceName = SceneName.Bake_Icemap, BGMusic = "bgm_hunt" });
        Go("Splash", SceneName.GameScene, "lobby");
        Go(SceneName.GameScene, SceneName.Bake_Icemap, "hunt");
        PlayerProxy.Instance.forBGPhase = ShootPhase.Gold;
        Go(SceneName.Bake_Icemap, SceneName.GameScene, "lobby");
        // The phase was set to Gold before the jump; arriving in the game scene puts it back to
        // None.
        Assert.Equal(ShootPhase.None, PlayerProxy.Instance.forBGPhase);
        GlobalDataSource.Instance.SetMuteType(MuteType.BG, isClear: true);
        // Muting the music stops its channel, unlike effect loops, which run on unheard; it has to
        // be loaded again afterwards, hence the Arrive.
        Assert.False(Channels[0].IsPlaying);
        GlobalDataSource.Instance.SetMuteType(MuteType.BG, isClear: false);
        Arrive();
        Assert.Equal((true, true), (Channels[0].IsPlaying, Channels[0].Clip!.Name.Contains("lobby", StringComparison.OrdinalIgnoreCase)));

        void Go(string from, string to, string music)
        {
            SceneUtils.JumpToScene(GamePlayFSM.Instance, from, to);
            Arrive();
            Assert.Contains(music, Channels[0].Clip!.Name, StringComparison.OrdinalIgnoreCase);
        }
    }
}
