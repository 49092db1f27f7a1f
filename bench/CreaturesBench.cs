/*
 * Measures first the loading of five models and then the steps of a herd of forty on a tilted
 * plate. Each step moves the world, reads the bone poses of each body and casts one ray, so the
 * cost of all three is in the figures. The herd runs 600 steps before measuring starts, which
 * keeps its beginning out of them.
 */
using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Physics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Bench;

/// <summary>Forty animals on a slope, all of them moving and looked at, with a ray through the herd in every step.</summary>
internal static class CreaturesBench
{
    private static readonly string[] Names = ["deer", "bear", "wolf", "boar"];

    public static IEnumerable<Figure> Measure()
    {
        // Processor time of the whole process, so work on other threads counts and the sleeping
        // below hardly does.
        TimeSpan start = Environment.CpuUsage.TotalTime;
        AssetLoad<Model>[] loads = [.. Names.Append("goose").Select(n => Resources.LoadAsync<Model>($"creatures/{n}"))];
        while (loads.Any(l => !l.IsDone))
            Thread.Sleep(1);
        yield return new Figure("creatures.load", (Environment.CpuUsage.TotalTime - start).TotalMilliseconds, "ms, all cores", 250);

        using World world = new(seed: 1);
        SceneObject hill = new("Hill") { Layer = Layers.Number("Ground"), Euler = new Vector3(8, 0, 3) };
        hill.Add<BoxCollider>().Size = new Vector3(2000, 0.01f, 2000);
        List<ModelRenderer> bodies = [];
        for (int i = 0; i < 40; i++)
        {
            // Eight to a row, 20 apart: animal 13 is a bear at x 100, z 20.
            SceneObject animal = Resources.Load<Template>($"Prefabs/Targets/Animal/{Names[i % Names.Length]}")!.Instantiate(new Vector3(i % 8 * 20, 0, i / 8 * 20), Quaternion.Identity);
            animal.Require<Battle.Creatures.NormalBehavior>().Enabled = false;
            bodies.Add(animal.GetInChildren<ModelRenderer>()!);
            Animator animator = animal.GetInChildren<Animator>()!;
            animator.SetInt("State", 4);
            // Gives 0, 0.5 and 1 in turn, so the herd mixes three speeds.
            animator.SetFloat("MoveSpeed", i % 3 / 2f);
        }
        Step(600);
        Steps measured = new(600, Step);
        yield return new Figure("creatures.ms", measured.At(0.5), "ms a step", 0.5);
        yield return new Figure("creatures.bytes", measured.BytesEach, "a step", 0);

        void Step(int steps)
        {
            for (int i = 0; i < steps; i++)
            {
                world.Step();
                foreach (ModelRenderer body in bodies)
                    _ = body.BonePoses;
                // Runs along x = z, the line on which animals 0, 9, 18, 27 and 36 were placed.
                Rays.Cast(new Vector3(-50, 5, -50), Vector3.Normalize(new Vector3(1, 0, 1)), out _);
            }
        }
    }
}
