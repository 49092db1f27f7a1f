using System.Numerics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>
/// Lets something fall in a small world of its own on another thread, once: the first use of the solver takes a tenth of a second to
/// compile, which would be seen at the first kill.
/// </summary>
internal static class Rehearsal
{
    private static int begun;

    public static void Begin()
    {
        if (Interlocked.Exchange(ref begun, 1) == 0)
            Task.Run(Play);
    }

    private static void Play()
    {
        using World world = new(seed: 1);
        new SceneObject().Add<LandCollider>().SetHeights(new float[25], 5, 5);
        new SceneObject { Position = new(14, 0, 10) }.Add<BoxCollider>();
        for (int i = 0; i < 3; i++)
        {
            SceneObject thing = new() { Position = new(14, 1 + i, 10) };
            thing.Add<BoxCollider>();
            thing.Add<Body>().AddExplosion(1, default, 50);
        }
        Bone[] bones = [new("trunk", -1, new(0, 2, 0), Quaternion.Identity, Vector3.One), new("limb", 0, new(0, 0, 1), Quaternion.Identity, Vector3.One)];
        SceneObject creature = new() { Position = new(10, 0, 10) };
        creature.Add<ModelRenderer>().Model = new Model
        {
            Name = "rehearsal",
            Meshes = [],
            Skeleton = new Skeleton(bones, [Matrix4x4.CreateTranslation(0, -2, 0), Matrix4x4.CreateTranslation(0, -2, -1)]),
            Zones = [new ModelZone("trunk", 0, new(0, 2, -1), new(0, 2, 1), 0.5f), new ModelZone("limb", 1, new(0, 2, 1), new(0, 1, 2), 0.2f)],
        };
        Ragdoll ragdoll = creature.Add<Ragdoll>();
        ragdoll.Duration = 0.5f;
        ragdoll.Fall(Vector3.UnitZ, default, Vector3.UnitX);
        world.Run(0.7f);
    }
}
