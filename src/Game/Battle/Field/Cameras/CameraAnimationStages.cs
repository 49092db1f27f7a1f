using Windage.Engine.Navigation;
using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>A shot that leads from stage to stage round what it looks at, and turns the shooter along.</summary>
public abstract class CameraAnimationStages : CameraAnimationModeBase
{
    private const float ShortestStage = 0.001f, Blend = 0.2f;

    /// <summary>Degrees from straight ahead at which a face is still well seen, and how far the camera goes round for that.</summary>
    private const float Front = 40, MostTurn = 120;

    /// <summary>How long a deer is: the distances are meant for one. Height matters less in a tall picture.</summary>
    private const float Usual = 9, ByHeight = 0.75f;

    private readonly List<CameraAnimationControlBase> controls = [];
    private CameraAnimationControlBase? current;
    private float farthest;

    /// <summary>Places on its way round that are looked at.</summary>
    private const int Steps = 12;

    /// <summary>Of its distance at first.</summary>
    private const float Nearest = 0.85f;

    /// <summary>Of its distance: no grass blades before what it shows.</summary>
    private const float Cleared = 0.86f;

    /// <summary>From what it looks at, on the shooter's side of it.</summary>
    public float distance { get; set; } = 20;

    /// <summary>Added to that, where it begins and where it ends going round; x counts towards the side that its face looks to.</summary>
    public Vector3 startOffset { get; set; }
    public Vector3 endOffset { get; set; }

    /// <summary>Degrees above the picture's middle where it shows what it looks at: there are words below.</summary>
    public float raised { get; set; }

    /// <summary>
    /// Degrees more for those that fly: others of the flock are below the one that it shows. It keeps so many times as far away, or it would be among
    /// them. So high above the ground one flies.
    /// </summary>
    private const float RaisedFlock = 3.5f, FromFlock = 1.8f, Flying = 8;

    private bool Flies => Ground.Current is { } ground && lookTarget!.Position.Y > ground.HeightAt(lookTarget.Position.X, lookTarget.Position.Z) + Flying;
    protected bool IsLast => controls.Count > 0 && current == controls[^1];
    protected float FieldOfView => showCamera!.FieldOfView;

    /// <summary>Builds the stages, below the object that is given.</summary>
    protected abstract void CreatVirtualCamera(SceneObject subject, Vector3 from, Vector3 to);

    protected override void OnStart()
    {
        base.OnStart();
        p_cameraDriver!.Activated += ControlSwitch;
        if (!lookTarget)
        {
            Log.Warn($"'{Name}' has nothing to look at");
            return;
        }
        Vector3 subject = lookTarget.Position, way = showCamera!.Object.Position - subject;
        Vector3 towards = way.LengthSquared() > 0 ? Vector3.Normalize(way) * distance : default;
        // Small animals are looked at from nearer, and all of a large one is in the picture.
        float size = lookTarget.Get<TargetController>() is { } zones ? Math.Clamp(Reach(zones) / Usual, 0.72f, 1.6f) : 1;
        if (Flies)
            size *= FromFlock;
        float toFace = Angles.Between(Angles.Heading(way), Angles.Heading(lookTarget.Forward)), side = toFace > 0 ? 1 : -1;
        Quaternion turn = Angles.FromEuler(0, side * Math.Clamp(MathF.Abs(toFace) - Front, 0, MostTurn), 0);
        Vector3 from = Place(startOffset, showCamera.Object.Position);
        farthest = from.Length();
        CreatVirtualCamera(lookTarget, from, WayRound(subject, from, Place(endOffset, subject + from)));

        // One wants to see faces, and no trees before them.
        Vector3 Place(Vector3 offset, Vector3 before) =>
            CameraPlace.Around(subject, Vector3.Transform(towards + offset with { X = offset.X * -side }, turn) * size, before, isPortrait: true, face: lookTarget.Forward);
    }

    /// <summary>The camera's <see cref="Camera.ClearTo"/> for something that is so far away.</summary>
    internal static float ClearBefore(float distance) => Math.Max(distance * Cleared, Camera.LeastClear);

    /// <summary>From end to end of its body: a tail is no reason to stand back.</summary>
    private static float Reach(TargetController zones)
    {
        float farthest = 0;
        foreach (Bounds one in zones.Body())
            foreach (Bounds other in zones.Body())
                farthest = MathF.Max(farthest, ((one.Center - other.Center) * new Vector3(1, ByHeight, 1)).Length());
        return farthest;
    }

    /// <summary>As far as it can go without passing behind another animal, or over the one that it shows.</summary>
    private static Vector3 WayRound(Vector3 subject, Vector3 from, Vector3 to)
    {
        int before = CameraPlace.CountBefore(subject, subject + from);
        for (int step = 1; step <= Steps; step++)
        {
            Vector3 next = Vector3.Lerp(from, to, step / (float)Steps);
            if (next.Length() < from.Length() * Nearest || CameraPlace.CountBefore(subject, subject + next) > before)
                return Vector3.Lerp(from, to, (step - 1) / (float)Steps);
        }
        return to;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (showCamera)
            showCamera.ClearTo = Camera.LeastClear;
    }

    protected override void Tick()
    {
        if (current is null)
            return;
        current.Tick(Time.Delta);
        showCamera!.ClearTo = ClearBefore(Math.Min(Vector3.Distance(showCamera.Object.Position, lookTarget!.Position), farthest));
        if (updateTarget)
            updateTarget.Rotation = current.virtualCamera.Object.Rotation;
    }

    /// <summary>A stage that takes no time is left out. The last one holds the camera until the shot ends, and is blended to.</summary>
    protected void AddStage(CameraSequence sequence, float seconds, bool isLast, Func<CameraAnimationControlBase> make)
    {
        if (seconds < ShortestStage)
            return;
        CameraAnimationControlBase control = make();
        Add(control);
        sequence.Steps.Add(isLast ? new CameraStep(control.virtualCamera, 0, Blend) : new CameraStep(control.virtualCamera, seconds));
    }

    /// <summary>The only stage there is.</summary>
    protected void SetStage(CameraAnimationControlBase control)
    {
        Add(control);
        control.virtualCamera.Enabled = true;
    }

    private void Add(CameraAnimationControlBase control)
    {
        control.virtualCamera.Raised = raised + (Flies ? RaisedFlock : 0);
        controls.Add(control);
    }

    protected virtual void ControlSwitch(VirtualCamera activated, VirtualCamera? previous)
    {
        if (controls.Find(c => c.virtualCamera == activated) is not { } found)
            return;
        current = found;
        current.Begin();
    }
}
