/*
 * Checks the ground animals' prefabs and models by themselves, without a battle. Make spawns a
 * prefab with its behaviour switched off, and the tests write the animator's State, ChildState and
 * MoveSpeed in its stead, step the world and look at states, ray hits or bone poses. The tests of
 * planted feet and footfalls need no spawned animal and read the clips straight from the model.
 * Where animals are made one after another on the same spot, each is destroyed before the next if
 * its body could disturb the measurement.
 */
namespace Windage.Tests.Battle;

/// <summary>The animals as battles get them: what their behaviours ask of the animator, and where shots meet them.</summary>
public sealed class AnimalTemplateTests : GameTest
{
    /// <summary>
    /// Each name is used twice, for the prefab and for the model under creatures. A new one needs
    /// both, with the same animator states, bones and clips that the tests ask for.
    /// </summary>
    private static readonly string[] Ground = ["deer", "bear", "wolf", "boar"];

    /// <summary>Without its behaviour, whose part the tests play.</summary>
    private static SceneObject Make(string name, Vector3 at = default)
    {
        SceneObject animal = Resources.Load<Template>($"Prefabs/Targets/Animal/{name}")!.Instantiate(at, Quaternion.Identity);
        // Left enabled, the behaviour would write to the same animator parameters as the tests. A
        // prefab without one is accepted as it is.
        if (animal.Get<NormalBehavior>() is { } behaviour)
            behaviour.Enabled = false;
        return animal;
    }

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
            // Even a pace barely above zero sets the animal moving. From Idle.Empty the change has
            // a name of its own, which can be seen only while the blend is under way.
            Ask(4, 0, 0.001f);
            Assert.True(animator.IsInTransitionNamed("Empty -> Move"), name);

            // A stagger is played out before the run begins.
            animator.Play("Idle.Empty");
            Ask(6, 0, -1);
            Assert.True(animator.IsIn("Hit"), name);
            Ask(4, 0, 1);
            Assert.True(animator.IsIn("Hit"), name);
            // State is still 4 from the request made during the stagger, so the run begins by
            // itself once Hit has played out.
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
                // The values are all set before the world steps, so the animator sees them
                // together. Two steps are enough to enter a state but leave a blend unfinished,
                // which the check for the named transition needs.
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
            // Level with the heart but 40 units to the side, so that a ray along X enters through
            // the flank.
            Vector3 from = heart with { X = -40 };
            Assert.True(Rays.Cast(from, Vector3.UnitX, out Hit first, 1000, skin), name);
            Assert.Equal("target", first.Tag);
            // The second ray starts where the first met the skin; the heart must be the first
            // organ behind that point.
            Assert.True(Rays.Cast(first.Point, Vector3.UnitX, out Hit inner, 100, organs), name);
            Assert.Equal("heart", inner.Object.Name);

            // Where it lies, its zones lie too.
            animal.GetInChildren<Animator>()!.Play("Death02", 1);
            // No step runs after Play, so the zones must follow the pose at once: at the height of
            // the standing heart there is nothing left to hit.
            Assert.False(Rays.Cast(from, Vector3.UnitX, out _, 1000, organs), name);
            // The next animal stands on the same spot, and its rays must not meet this one.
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
                        // Adds the ground covered so far to the foot's place in the clip. At a
                        // speed of 10, a length of 1 and 11 frames, frame 5 adds 5 units; a
                        // planted foot slides back by as much and so stays put.
                        way[f] = pose.Matrices[bone].Translation + new Vector3(0, 0, played.GroundSpeed * played.Length * f / (way.Length - 1));
                        low = Math.Min(low, way[f].Y);
                    }
                    // The lowest point is known only after the whole clip has been sampled, hence
                    // a second pass. A foot counts as planted when it is within 0.02 of that point
                    // in two frames running.
                    for (int f = 1; f < way.Length; f++)
                        if (way[f].Y < low + 0.02f && way[f - 1].Y < low + 0.02f)
                            worst = Math.Max(worst, MathF.Abs(way[f].Z - way[f - 1].Z));
                }
                Assert.True(worst < 0.05f, $"{name} {clip}: a planted foot slides {worst:0.00} units in a frame");
            }
    }

    /// <summary>Most that come for the player are wounded: he is to hear them.</summary>
    [Fact]
    public void FootfallsAreHeardOfThoseThatLimpToo()
    {
        foreach (string name in Ground)
            foreach (string clip in (string[])["run", "limp"])
                Assert.True(Resources.Load<Model>($"creatures/{name}")!.Clip(clip)!.Events.Length > 2, $"{name} {clip}");
    }

    [Theory]
    [InlineData(15, 0)]
    [InlineData(-12, 10)]
    public void OnASlopeAllFeetReachTheGround(float pitch, float roll)
    {
        // The thin box is tilted about the origin, where Make puts the animals, so they stand on
        // its middle.
        SceneObject hill = new("Hill") { Layer = Layers.Number("Ground"), Euler = new Vector3(pitch, 0, roll) };
        hill.Add<BoxCollider>().Size = new Vector3(400, 0.01f, 400);
        foreach (string name in Ground)
        {
            SceneObject animal = Make(name);
            ModelRenderer body = animal.GetInChildren<ModelRenderer>()!;
            Skeleton skeleton = body.Model!.Skeleton!;
            for (int i = 0; i < 90; i++)
            {
                World.Step();
                // Read for what the reading brings about, not for its value; 90 steps give the
                // feet time to settle on the slope.
                _ = body.BonePoses;
            }
            foreach (string foot in (string[])["fore4.L", "fore4.R", "hind4.L", "hind4.R"])
            {
                int bone = skeleton.IndexOf(foot);
                Vector3 place = body.MountPose(bone).Translation;
                // In the hill's own space Y is the distance from the slope. The bone sits above
                // the sole, so it is compared with its height in the rest pose and not with zero.
                float height = hill.ToLocal(place).Y, level = skeleton.RestPoses[bone].Translation.Y;
                Assert.True(MathF.Abs(height - level) < 0.25f, $"{name} {foot}: {height:0.00} above the ground, not {level:0.00}");
            }
            animal.DestroyNow();
        }
    }

    [Fact]
    public void AnAlarmedAnimalTurnsItsHeadToTheHunter()
    {
        // The main camera stands for the hunter. Seen from the origin it is about 63 degrees to
        // the side of straight ahead.
        SceneObject eye = new("Eye") { Tag = "MainCamera", Position = new Vector3(60, 8, 30) };
        eye.Add<Camera>();
        foreach (string name in Ground)
        {
            SceneObject animal = Make(name);
            ModelRenderer body = animal.GetInChildren<ModelRenderer>()!;
            int head = body.BoneIndex("head");
            Vector3 before = Face();
            animal.GetInChildren<Animator>()!.SetInt("State", 2);
            World.Run(1.5f);
            Vector3 way = eye.Position - body.MountPose(head).Translation;
            // The second condition makes sure that the head really had to turn and did not face
            // the camera from the start.
            Assert.True(Angles.Between(Face(), way) < 15 && Angles.Between(before, way) > 40, $"{name}: {Angles.Between(Face(), way):0} degrees off");
            animal.DestroyNow();

            Vector3 Face()
            {
                // A bone's own axes may point anywhere. Undoing the rest pose first leaves only
                // the turn since then, which is applied to the model's forward direction.
                Matrix4x4.Invert(body.Model!.Skeleton!.RestPoses[head], out Matrix4x4 rest);
                return Vector3.TransformNormal(Vector3.UnitZ, rest * body.MountPose(head));
            }
        }
    }

    [Fact]
    public void AHerdOnTheMoveMakesNoGarbage()
    {
        ModelRenderer[] bodies = [.. Enumerable.Range(0, 40).Select(i => Make(Ground[i % 4], new Vector3(i * 20, 0, 0)).GetInChildren<ModelRenderer>()!)];
        foreach (ModelRenderer body in bodies)
            body.Require<Animator>().SetInt("State", 4);
        // The first pass takes up whatever is allocated once only; the second, of the same length,
        // must then allocate nothing at all.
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
                // The ray runs along the whole row of animals, so that hit testing is measured
                // too.
                Rays.Cast(new Vector3(-10, 4, 0), Vector3.UnitX, out _);
            }
        }
    }
}
