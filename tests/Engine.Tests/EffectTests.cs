using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Effects;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public sealed class EffectTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };

    public void Dispose() => world.Dispose();

    [Fact]
    public void AnEffectLastsAsLongAsItsLongestSystemAndCopiesPlayToo()
    {
        SceneObject original = new();
        ParticleEffect effect = original.Add<ParticleEffect>();
        effect.Add(new ParticleSystem { Burst = 5, Life = new Vector2(0.2f, 0.4f) });
        effect.Add(new ParticleSystem { Delay = 0.5f, Rate = 10, Duration = 1, Life = new Vector2(0.1f, 0.5f) });
        Assert.Equal(2, effect.Duration, 0.001f);
        effect.Play();
        world.Run(1.9f);
        Assert.True(effect.IsPlaying);
        world.Run(0.2f);
        Assert.False(effect.IsPlaying);

        ParticleEffect copy = original.Instantiate().Require<ParticleEffect>();
        Assert.Equal(2, copy.Duration, 0.001f);
        copy.Play();
        copy.Stop();
        world.Step();
        Assert.False(copy.IsPlaying);

        effect.Add(new ParticleSystem { Rate = 3, Loop = true });
        effect.Play();
        world.Run(60);
        Assert.True(effect.IsPlaying && float.IsPositiveInfinity(effect.Duration));
    }

    [Fact]
    public void EqualWordsShareAMaterialUntilOneWantsItsOwn()
    {
        Material? one = Resources.Load<Material>("heat:0.9 color:#FF0000 two-sided"), same = Resources.Load<Material>("heat:0.9 color:#FF0000 two-sided");
        Assert.Same(one, same);
        Assert.Equal((0.9f, Color.Red, true), (one!.Get("heat"), one.Color, one.TwoSided));
        Material own = one.Copy();
        own.Set("heat", 0.1f);
        Assert.Equal(0.9f, one.Get("heat"));
        Assert.Null(Resources.Load<Material>("heat:warm"));
    }

    [Fact]
    public void CamerasDrawByDepthAndOnlyWhileTheyRun()
    {
        Camera Make(float depth)
        {
            Camera made = new SceneObject().Add<Camera>();
            made.Depth = depth;
            return made;
        }
        Camera top = Make(5), low = Make(-1), middle = Make(2);
        DrawList list = DrawList.Current;
        Assert.Equal([low, middle, top], list.Cameras);
        low.Depth = 9;
        middle.Object.Active = false;
        Assert.Equal([top, low], list.Cameras);
        top.Object.DestroyNow();
        Assert.Equal([low], list.Cameras);
    }
}
