using Windage.Engine.Assets;
using Windage.Engine.Audio;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public sealed class AudioTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public void Dispose() => world.Dispose();

    [Fact]
    public void ASoundEndsInTimeWithoutASoundCard()
    {
        AudioSource source = new SceneObject().Add<AudioSource>();
        source.Clip = Resources.Load<AudioClip>("heartbeat")!;
        Assert.InRange(source.Clip.Length, 0.3f, 1.2f);
        source.Play();
        world.Run(source.Clip.Length - 0.1f);
        Assert.True(source.IsPlaying);
        source.Pause();
        world.Run(5);
        source.Play();
        Assert.True(source.IsPlaying);
        world.Run(0.2f);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        world.Run(20);
        Assert.True(source.IsPlaying);
        source.Object.Active = false;
        Assert.False(source.IsPlaying);
    }

    [Theory]
    [InlineData("UI_BUTTON", "ui_button.ogg")]
    [InlineData("Sound/SE_MISS_ROCKS", "hit_rock_1.ogg")]
    [InlineData("BGM_LOBBY", "bgm_lobby.ogg")]
    public void SoundsAreFoundByTheNamesTheGameAsksBy(string asked, string file)
    {
        Assert.EndsWith(file, Resources.Load<AudioClip>(asked)!.Variants[0].File);
        Assert.True(Resources.Exists<AudioClip>(asked));
    }

    [Fact]
    public void ManyLoudSoundsAtOnceAreTurnedDownInsteadOfCutOff()
    {
        using SoundRecording heard = Mixer.Record(world);
        for (int i = 0; i < 12; i++)
        {
            AudioSource blast = new SceneObject().Add<AudioSource>();
            blast.Clip = Resources.Load<AudioClip>("explosion");
            blast.Play();
        }
        world.Run(2);
        Assert.InRange(heard.Peak, 0.9f, 1);
    }

    [Fact]
    public void ARecordingHoldsWhatASoundCardWouldPlay()
    {
        using SoundRecording heard = Mixer.Record(world);
        AudioSource music = Play("bgm_hunt", loop: true), left = Play("hit_metal", loop: false);
        (music.StepsBack, left.Spatial) = (true, true);
        new SceneObject("Ear") { Tag = "MainCamera" }.Add<Windage.Engine.Rendering.Camera>();
        left.Object.Position = new(-20, 0, 0);
        world.Run(0.5f);
        Assert.Equal(0.5f * 48000 * 2, heard.Samples.Count);
        Assert.True(Side(0) > Side(1) * 2, "what is on the left is heard there");

        Play("result_win", loop: false);
        world.Run(0.5f);
        Assert.InRange(world.Shared<Mixer>().Room, 0.1f, 0.5f);
        world.Run(8);
        Assert.Equal(1, world.Shared<Mixer>().Room);

        music.Stop();
        world.Run(0.5f);
        float[] last = [.. heard.Samples.Skip(heard.Samples.Count - 48000)];
        Assert.True(last.Zip(last.Skip(2), static (a, b) => Math.Abs(a - b)).Max() < 0.2f, "a stopped sound clicks");
        Assert.All(last.Skip(24000), static sample => Assert.Equal(0, sample));

        AudioSource Play(string name, bool loop)
        {
            AudioSource source = new SceneObject(name).Add<AudioSource>();
            (source.Clip, source.Loop) = (Resources.Load<AudioClip>(name), loop);
            source.Play();
            return source;
        }

        float Side(int side) => heard.Samples.Where((_, i) => i % 2 == side).Max();
    }

    [Fact]
    public void NoVariantPlaysTwiceRunning()
    {
        AudioClip clip = Resources.Load<AudioClip>("rifle_hunting")!;
        string last = "";
        for (int i = 0; i < 50; i++)
        {
            string file = clip.Pick(Random.Shared).File;
            Assert.NotEqual(last, file);
            last = file;
        }
    }
}
