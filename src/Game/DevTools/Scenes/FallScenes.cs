/*
 * Shoots one creature per round in the way named by the second word of Chosen. Show loads it, lets
 * it stand or run, and hands it to its Ragdoll with the direction and point of the shot. Meanwhile
 * LateTick shifts the eye by each step of the watched body and keeps the last place in look, which
 * Show uses to put the eye back for the next round.
 */
using System.Collections;

namespace Windage.DevTools.Scenes;

/// <summary>
/// One creature that is shot, again and again, from another side each time: into its side it staggers before it falls, in the head it drops,
/// in the heart it takes a few last steps, in full run it tumbles, and on a hill it goes over downhill.
/// </summary>
[TestSceneFamily("Fall", Settles = 2)]
public sealed class FallScenes : Component, ITestSceneFamily
{
    private const string Folder = "Prefabs/Targets/Animal/";
    private const float Hill = 20;
    private static readonly string[] Ways = ["side", "head", "heart", "run", "hill"];

    private SceneObject eye = null!;
    private SceneObject? watched;
    private Vector3 look;

    public static IEnumerable<string> Names =>
        from name in Studio.Creatures
        from way in Ways
        select $"{name} {way}";

    [Hidden] public string Chosen { get; set; } = "";

    /// <summary>
    /// Names joins creature and way with a space, so "deer run" gives "run". A creature's name must
    /// not contain a space itself.
    /// </summary>
    private string Way => Chosen.Split(' ')[1];

    protected override void OnStart()
    {
        Vector3 middle = new(0, 3, 0);
        eye = (Way == "hill" ? Studio.Look(Object, middle, 16) : Studio.Outdoors(Object, middle, 16)).Object;
        if (Way == "hill")
        {
            // The drawn floor and the thin collider share this object, so both slope by the same
            // 20 degrees.
            SceneObject hill = new("Hill", Object) { Layer = Layers.Number("Ground"), Euler = new Vector3(-Hill, 0, 0) };
            hill.Add<ModelRenderer>().Model = Studio.Floor(6);
            hill.Add<BoxCollider>().Size = new Vector3(100, 0.01f, 100);
        }
        StartRoutine(Show());
    }

    protected override void LateTick()
    {
        // Along with what runs.
        if (watched is null || watched.IsDestroyed)
            return;
        Vector3 now = watched.Position;
        eye.Position += now - look;
        look = now;
    }

    private IEnumerator Show()
    {
        for (int round = 0; ; round++)
        {
            SceneObject creature = Resources.Load<Template>(Folder + Chosen.Split(' ')[0])!.Instantiate(Object);
            if (creature.Get<NormalBehavior>() is { } behaviour)
                behaviour.Enabled = false;
            creature.Euler = new Vector3(0, 90, 0);
            // The eye stands at its first place plus look. If the last body ended at x = 8, this
            // takes the 8 off again, and look must then start from zero.
            eye.Position -= look;
            look = default;
            ModelRenderer body = creature.GetInChildren<ModelRenderer>()!;
            watched = body.Object;
            Ragdoll ragdoll = watched.GetOrAdd<Ragdoll>();
            float height = body.Model!.Max.Y;
            // Turns by 130 degrees a round: 0, 130, 260, then 390, which is 30. A direction comes
            // back only after 36 rounds.
            Vector3 shot = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, round * 130, 0));
            if (Way == "run" && creature.GetInChildren<Animator>() is { } animator)
            {
                animator.SetFloat("MoveSpeed", 1);
                animator.SetInt("State", 4);
                for (float time = 0; time < 1; time += Time.Delta)
                {
                    // Moves at the clip's own ground speed, so that steps and way agree. Without a
                    // "run" clip the speed is 0 and it stays in place.
                    creature.Position += creature.Forward * (body.Model.Clip("run")?.GroundSpeed ?? 0) * Time.Delta;
                    yield return null;
                }
            }
            else
                yield return Wait.Seconds(0.5f);
            if (Way == "side")
            {
                // The blow comes a second before the fall, which leaves time to stagger.
                ragdoll.HitPart(new Vector3(height * 0.4f, height * 0.9f, 0), shot);
                yield return Wait.Seconds(1);
            }
            ragdoll.LastSteps = Way == "heart" ? 1.2f : 0;
            // A creature without the wanted node is hit at the position of its body.
            Vector3 at = (Way == "head" ? creature.FindDeep("Spark") : creature.FindDeep("modelCenter"))?.Position ?? watched.Position;
            ragdoll.Fall(shot, at, shot * 0.3f);
            yield return Wait.Seconds(4.5f);
            creature.Destroy();
        }
    }
}
