/*
 * Moves an animal over a tilted plane at the ground speed of its clip and measures its four toes
 * after each step of the world. Toes near the ground count as standing; they may neither sink far
 * into it nor slide along with the body.
 */
namespace Windage.Tests.Battle;

/// <summary>What walks or runs sets its feet down and leaves them there, on slopes as well.</summary>
public sealed class FootTests : GameTest
{
    /// <summary>
    /// Distance per step is worked out with it, so it has to match the time that `World.Step`
    /// advances.
    /// </summary>
    private const float Tick = 1 / 60f;

    [Theory]
    [InlineData("deer", 0, "walk"), InlineData("deer", 18, "walk"), InlineData("deer", -18, "walk"), InlineData("deer", 18, "run"), InlineData("wolf", 18, "run")]
    public void FeetStandWhereTheyAreSetDown(string animal, float slope, string pace)
    {
        new SceneObject("Hill") { Layer = Layers.Number("Ground"), Euler = new(-slope, 0, 0) }.Add(new BoxCollider { Size = new Vector3(4000, 0.01f, 4000) });
        SceneObject creature = Resources.Load<Template>($"Prefabs/Targets/Animal/{animal}")!.Instantiate();
        // Its own behaviour would move the animal too; only the loop may do that.
        creature.Require<NormalBehavior>().Enabled = false;
        Animator animator = creature.GetInChildren<Animator>()!;
        animator.SetFloat("MoveSpeed", pace == "run" ? 1 : 0);
        animator.SetInt("State", 4);
        ModelRenderer body = creature.GetInChildren<ModelRenderer>()!;
        float speed = body.Model!.Clip(pace)!.GroundSpeed, rise = MathF.Tan(slope * Angles.ToRadians), slid = 0, deepest = 0;
        Vector3[] before = new Vector3[4];
        int standing = 0;
        for (int i = 0; i < 240; i++)
        {
            // The clip's speed runs along the slope, so only its cosine goes into Z, about 95 % at
            // 18 degrees. The height then follows from the tangent.
            float z = creature.Position.Z + speed * Tick * MathF.Cos(slope * Angles.ToRadians);
            creature.Position = new Vector3(0, z * rise, z);
            World.Step();
            for (int f = 0; f < 4; f++)
            {
                Vector3 toe = Toe(body, f), step = (toe - before[f]) with { Y = 0 };
                // Stored before the skip below, or the next step would span several ticks and look
                // like sliding.
                before[f] = toe;
                float above = toe.Y - toe.Z * rise;
                // Leaves out the first 1.5 seconds, in which the pose settles, and feet that are
                // in the air.
                if (i < 90 || above > 0.08f)
                    continue;
                deepest = Math.Min(deepest, above);
                slid += step.Length() / Tick / speed;
                standing++;
            }
        }
        Assert.True(deepest > -0.1f, $"a foot goes {-deepest} into the ground");
        // If no foot ever stood, this would be 0 / 0, which is NaN, and the test would fail and
        // not pass unnoticed.
        Assert.True(slid / standing < 0.2f, $"feet slide at {slid / standing:P0} of its speed");
    }

    private static Vector3 Toe(ModelRenderer body, int foot)
    {
        Skeleton skeleton = body.Model!.Skeleton!;
        int bone = skeleton.IndexOf(((string[])["fore4.L", "fore4.R", "hind4.L", "hind4.R"])[foot]);
        // Takes the point on the ground below the resting bone, then carries it into the bone's
        // space, through the current pose and out into the world.
        Vector3 atRest = skeleton.RestPoses[bone].Translation with { Y = 0 };
        return Vector3.Transform(atRest, skeleton.InverseBind[bone] * body.BonePoses[bone] * body.Object.Matrix);
    }
}
