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
