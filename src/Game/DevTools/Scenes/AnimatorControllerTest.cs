/*
 * Stages a creature and one act from a name such as "x walk", where x is the template and walk the
 * act. ActsOf picks the table of acts by the kind of animator controller, and both Names and
 * OnStart go through it, so that an offered name can be found again. OnStart places creature,
 * camera and floor and begins the act; Tick then moves the creature at the clip's ground speed and
 * takes the camera along. In the by-hand act, buttons call Do to switch acts on the same creature.
 */
namespace Windage.DevTools.Scenes;

/// <summary>
/// One animal doing one thing on a floor of one-metre squares, seen from the side by a camera that goes along: a foot that is set down
/// must stay on its spot.
/// </summary>
[TestSceneFamily("Creature", Settles = 2)]
public sealed class AnimatorControllerTest : Component, ITestSceneFamily
{
    private readonly record struct Act(string Name, float Speed, Action<Animator> Begin);

    /// <summary>
    /// Names carry meaning beyond this table: organs, thermal, slope and by-hand begin just like
    /// look, and climb like walk. What sets them apart is done in OnStart and SpeedOf by comparing
    /// the name, so a renamed act has to be changed there too.
    /// </summary>
    private static readonly Act[] Acts =
    [
        new("graze", 0, a => SetValue(a, 1, 1)), new("look", 0, a => SetValue(a, 1, 2)), new("alarm", 0, a => SetValue(a, 2, 1)),
        new("walk", 0.5f, a => SetValue(a, 4, 0, 0)), new("run", 1, a => SetValue(a, 4, 0, 1)),
        new("rest", 0, a => SetValue(a, 1, 3)), new("attack", 0, a => SetValue(a, 5, 1)),
        new("hit-left", 0, a => Hit(a, -0.5f, 0)), new("hit-right", 0, a => Hit(a, 0.5f, 0)), new("hit-front", 0, a => Hit(a, 0, -1)), new("hit-back", 0, a => Hit(a, 1, 1)),
        new("organs", 0, a => SetValue(a, 1, 2)), new("thermal", 0, a => SetValue(a, 1, 2)),
        new("slope", 0, a => SetValue(a, 1, 2)), new("climb", 0.5f, a => SetValue(a, 4, 0, 0)),
        new("fall", 0, a => SetValue(a, 7, 2)), new("tumble", 0, a => SetValue(a, 7, 1)),
        new(ByHand, 0, a => SetValue(a, 1, 2)),
    ];

    /// <summary>A button for each of the others: how one leads into the next.</summary>
    private const string ByHand = "by-hand";

    private static readonly Act[] BirdActs =
    [
        new("fly", 1, a => a.SetTrigger("Fly")), new("glide", 1, a => a.SetTrigger("Glide")), new("stand", 0, a => a.Play("Idle1")),
        new("peck", 0, a => a.Play("Idle2")), new("shot", 0, a => a.SetTrigger("GroundDead")), new("dead", 0, a => a.Play("GroundDead")),
    ];

    /// <summary>Zombies play their model's clips by name.</summary>
    private static Act[] ZombieActs => [.. Resources.Load<Model>("creatures/zombie")!.Clips.Select(c => new Act(c.Name, 0, a => (a.Get<ClipPlayer>() ?? a.Object.Add(new ClipPlayer { OfModel = true })).Play(c.Name)))];

    /// <summary>
    /// The eye's height is its distance above the creature's ground, and middle its distance along
    /// Z from the creature's modelCenter. Both are measured once in OnStart and added again in each
    /// Tick.
    /// </summary>
    private SceneObject creature = null!, eye = null!;
    private Animator animator = null!;
    private float speed, slope, height, middle;
    private Act act;

    public static IEnumerable<string> Names =>
        from name in Studio.Creatures
        from act in ActsOf(name)
        select $"{name} {act.Name}";

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        // The creature comes before the space and the act after it, as Names puts them together.
        string[] words = Chosen.Split(' ');
        act = ActsOf(words[0]).First(a => a.Name == words[1]);
        creature = Resources.Load<Template>($"Prefabs/Targets/Animal/{words[0]}")!.Instantiate(Object);
        // Its own behaviour would set the animator's values too and override the act.
        if (creature.Get<NormalBehavior>() is { } behaviour)
            behaviour.Enabled = false;
        // Which would begin with a clip of its own choice.
        if (creature.GetInChildren<Zombie>() is { } dead)
            dead.Enabled = false;
        animator = creature.GetInChildren<Animator>()!;
        Model model = creature.GetInChildren<ModelRenderer>()!.Model!;
        float length = (model.Max - model.Min).Length();
        eye = Studio.Look(Object, Vector3.Zero, length).Object;
        // All of it, from the tail to a head that reaches for the grass.
        float span = model.Max.Z - model.Min.Z;
        // The centre of the model's length, moved 6% of the span towards +Z, then taken relative
        // to modelCenter. With Z from -2 to 3 that is 0.5 + 0.3 = 0.8, and with modelCenter at 0.2
        // middle becomes 0.6.
        middle = (model.Max.Z + model.Min.Z) / 2 + span * 0.06f - creature.FindDeep("modelCenter")!.Position.Z;
        // The larger of two distances, so that long and bulky animals both fit. A diagonal of 6
        // and a span of 5 give max(11.4, 15.5) = 15.5; the diagonal decides once it is more than
        // about 1.6 times the span.
        eye.Position = new Vector3(MathF.Max(length * 1.9f, span * 3.1f), model.Max.Y * 0.75f, 0);
        height = eye.Position.Y;
        // The buttons need the lower half.
        eye.LookAt(new Vector3(0, model.Max.Y * (act.Name == ByHand ? -0.2f : 0.45f), 0));
        SceneObject floor = new("Floor", Object) { Layer = Layers.Number("Ground") };
        floor.Add<ModelRenderer>().Model = Studio.Floor(60);
        floor.Add<BoxCollider>().Size = new Vector3(1000, 0.01f, 1000);
        // In degrees. The floor is tilted by it here, and Tick raises the creature by the same
        // angle, so the two have to agree.
        slope = act.Name is "slope" or "climb" ? 18 : 0;
        floor.Euler = new Vector3(-slope, 0, 0);
        act.Begin(animator);
        // Both acts uncover heart and lungs; thermal also changes how the camera draws them.
        if (act.Name is "organs" or "thermal")
        {
            foreach (string organ in (string[])["vitalHeart", "vitalLungs"])
                creature.FindDeep(organ)!.Require<ModelRenderer>().Enabled = true;
            if (act.Name == "thermal")
            {
                eye.Require<Camera>().Thermal = true;
                eye.Add<ScreenEffect>().Shader = "thermal";
            }
        }
        speed = SpeedOf(act, model);
        if (act.Name == ByHand)
            Studio.Buttons(Object, [.. Acts.Where(static one => one.Name is not (ByHand or "organs" or "thermal" or "slope" or "climb")).Select(one => (one.Name.ToUpperInvariant(), (Action)(() => Do(one, model))))]);
    }

    /// <summary>The dead get up first.</summary>
    private void Do(Act next, Model model)
    {
        // Fall and tumble are the acts that set state 7. It is left by playing a state directly,
        // before the next act sets its values.
        if (animator.GetInt("State") == 7)
            animator.Play("Idle.Empty");
        next.Begin(animator);
        speed = SpeedOf(next, model);
    }

    /// <summary>
    /// The pace is read from the clip, so that the feet match the ground they cover. Climb uses the
    /// walk clip, a zombie's clips that begin with "Walk" use their own, and the rest stay on the
    /// spot, as does a model without the walk or run clip.
    /// </summary>
    private static float SpeedOf(Act act, Model model) => act.Name switch
    {
        "walk" or "climb" => model.Clip("walk")?.GroundSpeed ?? 0,
        "run" => model.Clip("run")?.GroundSpeed ?? 0,
        _ => act.Name.StartsWith("Walk") ? model.Clip(act.Name)!.GroundSpeed : 0,
    };

    protected override void Tick()
    {
        // Height follows from the distance along the slope: at 18 degrees and Z = 2 it is 2 *
        // tan(18°), about 0.65. On a level floor the tangent is 0 and Y stays 0.
        float z = creature.Position.Z + speed * Time.Delta;
        creature.Position = new Vector3(0, z * MathF.Tan(slope * Angles.ToRadians), z);
        eye.Position = eye.Position with { Y = height + creature.Position.Y, Z = creature.FindDeep("modelCenter")!.Position.Z + middle };
    }

    /// <summary>
    /// A template that is missing, or has no child tagged "model" or no controller named there,
    /// gets the common Acts.
    /// </summary>
    private static Act[] ActsOf(string creature) =>
        Resources.Load<Template>($"Prefabs/Targets/Animal/{creature}")?.Root.Children.Find(c => c.Tag == "model")?["controller"] switch
        {
            "bird" => BirdActs,
            "zombie" => ZombieActs,
            _ => Acts,
        };

    /// <summary>
    /// State is set last, when the two values that go with it are in place. Here walk and climb
    /// pass a pace of 0 and run passes 1; the other acts leave it at -1.
    /// </summary>
    internal static void SetValue(Animator animator, int state, int child, float pace = -1)
    {
        animator.SetInt("ChildState", child);
        animator.SetFloat("MoveSpeed", pace);
        animator.SetInt("State", state);
    }

    /// <summary>
    /// The direction is written before state 6 is entered, so that the hit starts with it.
    /// </summary>
    private static void Hit(Animator animator, float across, float along)
    {
        animator.SetFloat("HitHorizontal", across);
        animator.SetFloat("HitVertical", along);
        SetValue(animator, 6, 0);
    }
}
