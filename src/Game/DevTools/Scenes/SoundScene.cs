/*
 * Plays two looping sounds and leads a wolf with a spatial howl round the camera, with Tick both
 * moving the wolf and starting its howl anew whenever it has ended.
 */
using Windage.Engine.Audio;

namespace Windage.DevTools.Scenes;

/// <summary>A wolf walks round the listener and howls; behind it the place and its music.</summary>
[TestScene("Service/Sound")]
public sealed class SoundScene : Component
{
    private AudioSource wolf = null!;

    protected override void OnStart()
    {
        Studio.Look(Object, new Vector3(0, 5, 60), 30).Object.SetPose(new Vector3(0, 8, 0), Quaternion.Identity);
        Loop("bgm_hunt");
        Loop("amb_meadow");
        SceneObject body = new("Wolf", Object);
        body.Add<ModelRenderer>().Model = Resources.Load<Model>("creatures/wolf");
        wolf = body.Add<AudioSource>();
        wolf.Clip = Resources.Load<AudioClip>("wolf_howl");
        wolf.Spatial = true;
    }

    private void Loop([Names<AudioClip>] string name)
    {
        AudioSource source = new SceneObject(name, Object).Add<AudioSource>();
        source.Clip = Resources.Load<AudioClip>(name);
        source.Loop = true;
        source.Play();
    }

    protected override void Tick()
    {
        // 0.7 radians a second make a full round in about 9 seconds.
        float angle = Time.Real * 0.7f;
        wolf.Object.Position = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * 50;
        // The yaw is a quarter turn ahead of the bearing, to follow the path: at angle 0 the wolf
        // stands at Z 50 and moves towards positive X.
        wolf.Object.Rotation = Angles.FromEuler(0, angle * Angles.ToDegrees + 90, 0);
        if (!wolf.IsPlaying)
            wolf.Play();
    }
}
