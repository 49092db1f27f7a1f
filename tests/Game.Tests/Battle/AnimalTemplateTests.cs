using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Physics;
using Windage.Engine.Rendering;

namespace Windage.Tests.Battle;

/// <summary>The animals as battles get them: what their behaviours ask of the animator, and where shots meet them.</summary>
public sealed class AnimalTemplateTests : GameTest
{
    private static readonly string[] Ground = ["deer", "bear", "wolf", "boar"];

    private static SceneObject Make(string name, Vector3 at = default) =>
        Resources.Load<Template>($"Prefabs/Targets/Animal/{name}")!.Instantiate(at, Quaternion.Identity);

    [Fact]
    public void AGroundAnimalGoesThroughItsStatesAsItsBehaviourAsks()
    {
        foreach (string name in Ground)
        {
            Animator animator = Make(name).GetInChildren<Animator>()!;
            World.Step();
            Ask(1, 1, -1);
            Assert.True(animator.IsIn("Idle.Normal.Feed"), name);
            Ask(2, 1, -1);
            Assert.True(animator.IsIn("Alert01"), name);
            animator.CrossFade("Idle.Empty", 0.1f);
            Ask(4, 0, 0.001f);
            Assert.True(animator.IsInTransitionNamed("Empty -> Move"), name);

            // A stagger is played out before the run begins.
            animator.Play("Idle.Empty");
            Ask(6, 0, -1);
            Assert.True(animator.IsIn("Hit"), name);
            Ask(4, 0, 1);
            Assert.True(animator.IsIn("Hit"), name);
            World.Run(1.2f);
            Assert.True(animator.IsIn("Move"), name);
            Ask(5, 1, -1);
            Assert.True(animator.IsIn("Attack.Attack01"), name);
            Ask(7, 1, 1);
            Assert.True(animator.IsIn("Death01"), name);

            // Its behaviour takes the state back once the fall has been played; the dead stay down.
            World.Run(4);
            Ask(0, 0, -1);
            Assert.True(animator.IsIn("Death01"), name);

            void Ask(int state, int child, float pace)
            {
                animator.SetFloat("MoveSpeed", pace);
                animator.SetInt("State", state);
                animator.SetInt("ChildState", child);
                World.Step(2);
            }
        }
    }

    [Fact]
    public void AShotMeetsTheBodyAndThenTheHeartWithinIt()
    {
        int skin = Layers.Mask("Target"), organs = Layers.Mask("Viscera");
        foreach (string name in Ground)
        {
            SceneObject animal = Make(name, new Vector3(0, 0, 100));
            World.Step();
            Vector3 heart = animal.FindDeep("heart")!.Position;
            Vector3 from = heart with { X = -40 };
            Assert.True(Rays.Cast(from, Vector3.UnitX, out Hit first, 1000, skin), name);
            Assert.Equal("target", first.Tag);
            Assert.True(Rays.Cast(first.Point, Vector3.UnitX, out Hit inner, 100, organs), name);
            Assert.Equal("heart", inner.Object.Name);

            // Where it lies, its zones lie too.
            animal.GetInChildren<Animator>()!.Play("Death02", 1);
            Assert.False(Rays.Cast(from, Vector3.UnitX, out _, 1000, organs), name);
            animal.DestroyNow();
        }
    }

    [Fact]
    public void FeetStayWhereTheyAreSetDown()
    {
        foreach (string name in Ground)
            foreach (string clip in (string[])["walk", "run"])
            {
                Model model = Resources.Load<Model>($"creatures/{name}")!;
                ModelClip played = model.Clip(clip)!;
                BonePose pose = new(model.Skeleton!);
                float worst = 0;
                foreach (string foot in (string[])["fore4.L", "fore4.R", "hind4.L", "hind4.R"])
                {
                    float low = float.PositiveInfinity;
                    int bone = model.Skeleton!.IndexOf(foot);
                    Vector3[] way = new Vector3[played.FrameCount];
                    for (int f = 0; f < way.Length; f++)
                    {
                        pose.Begin();
                        pose.Mix(played, f / (way.Length - 1f), 1);
                        pose.Finish();
                        way[f] = pose.Matrices[bone].Translation + new Vector3(0, 0, played.GroundSpeed * played.Length * f / (way.Length - 1));
                        low = Math.Min(low, way[f].Y);
                    }
                    for (int f = 1; f < way.Length; f++)
                        if (way[f].Y < low + 0.02f && way[f - 1].Y < low + 0.02f)
                            worst = Math.Max(worst, MathF.Abs(way[f].Z - way[f - 1].Z));
                }
                Assert.True(worst < 0.05f, $"{name} {clip}: a planted foot slides {worst:0.00} units in a frame");
            }
    }

    [Fact]
    public void AHerdOnTheMoveMakesNoGarbage()
    {
        ModelRenderer[] bodies = [.. Enumerable.Range(0, 40).Select(i => Make(Ground[i % 4], new Vector3(i * 20, 0, 0)).GetInChildren<ModelRenderer>()!)];
        foreach (ModelRenderer body in bodies)
            body.Require<Animator>().SetInt("State", 4);
        Pass(120);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Pass(120);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Pass(int ticks)
        {
            for (int i = 0; i < ticks; i++)
            {
                World.Step();
                foreach (ModelRenderer body in bodies)
                    _ = body.BonePoses;
                Rays.Cast(new Vector3(-10, 4, 0), Vector3.UnitX, out _);
            }
        }
    }
}
