/*
 * Lines up the species of Rows on one field, in three rows, and poses them as Chosen says. OnStart
 * switches off a creature's own behaviour, places it, and then picks the means by what animates
 * it: Begin sets up the animators of birds and of those with a NormalAnimatorController, and
 * LayDown puts the others on the ground through their ClipPlayer. The eye is set up last and aimed
 * at the middle row.
 */
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>All species side by side, as large as they are: who looks like a guest from another game is seen at once. Best in a wide window.</summary>
[TestSceneFamily("Family", Settles = 3)]
public sealed class FamilyScene : Component, ITestSceneFamily
{
    private const float Nearest = 66, Between = 13;

    /// <summary>The small ones in front.</summary>
    private static readonly (float Width, string[] Names)[] Rows =
    [
        (5.8f, ["crow", "duck", "hare", "goose", "pheasant", "fox", "fawn"]),
        (11.5f, ["wolf", "lioness", "lion", "leopard", "boar"]),
        (11, ["zombie", "zebra", "moose", "deer", "doe", "bear"]),
    ];

    public static IEnumerable<string> Names => ["stands", "from-behind", "walks", "runs", "rests", "fallen"];

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        for (int row = 0; row < Rows.Length; row++)
        {
            var (width, names) = Rows[row];
            for (int i = 0; i < names.Length; i++)
            {
                SceneObject creature = Resources.Load<Template>($"Prefabs/Targets/Animal/{names[i]}")!.Instantiate(Object);
                if (creature.Get<NormalBehavior>() is { } behaviour)
                    behaviour.Enabled = false;
                // Centres the row: seven names at 5.8 run from -17.4 over 0 to 17.4, and six at 11
                // from -27.5 to 27.5.
                float across = (i - (names.Length - 1) / 2f) * width;
                creature.Position = field.At(across, Nearest + row * Between);
                // Turned 38 degrees aside, the left half one way and the right half the other. One
                // in the very middle goes with the right.
                creature.Euler = new Vector3(0, (Chosen == "from-behind" ? 0 : 180) + (across < 0 ? -38 : 38), 0);
                bool bird = creature.GetInChildren<BirdAnimatorController>() is not null;
                if (bird || creature.GetInChildren<NormalAnimatorController>() is not null)
                    Begin(creature.GetInChildren<Animator>()!, bird);
                else if (Chosen == "fallen" && creature.GetInChildren<ClipPlayer>() is { } player)
                    LayDown(creature, player, Zombie.DeathAniNames[0]);
            }
        }
        SceneObject eye = new("Eye", Object) { Tag = "MainCamera", Position = field.At(0, 14) + new Vector3(0, 13, 0) };
        eye.Add<Camera>().FieldOfView = 24;
        eye.LookAt(field.At(0, Nearest + Between) + new Vector3(0, 3, 0));
    }

    private static void LayDown(SceneObject dead, ClipPlayer player, string clip)
    {
        // Switched off first, so that it does not put another clip over this one. Setting the time
        // to the clip's full length then shows its last pose at once.
        dead.GetInChildren<AnimationPlayer>()!.Enabled = false;
        player.Play(clip);
        player.SetTime(clip, player.Length(clip));
    }

    private void Begin(Animator animator, bool bird)
    {
        if (bird)
        {
            // Birds know only two poses here: for all names but "fallen" they idle.
            animator.Play(Chosen == "fallen" ? "GroundDead" : "Idle1", Chosen == "fallen" ? 1 : 0);
            return;
        }
        // "walks" and "runs" differ only in speed, 0 against 1. "stands" and "from-behind" share
        // the default, as only the heading sets them apart.
        var (state, pose, speed) = Chosen switch { "walks" => (4, 0, 0f), "runs" => (4, 0, 1), "rests" => (1, 3, -1), "fallen" => (7, 2, -1), _ => (1, 2, -1) };
        AnimatorControllerTest.SetValue(animator, state, pose, speed);
    }
}
