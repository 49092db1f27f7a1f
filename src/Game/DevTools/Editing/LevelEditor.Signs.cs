/*
 * Draws the helps for the eye into the field and over it. MakeGround lays the arcs and way-out
 * rings, and MarkChosen the marks of the chosen target; both throw away their former parent object
 * and build a new one from line strips. ShowSigns runs in each LateTick instead and places labels
 * on the screen, which it reuses from one tick to the next. Distances are measured from
 * ShooterEye, not from the flying camera.
 */
using System.Globalization;
using Windage.Engine.Navigation;
using Windage.Engine.Rendering.Effects;

namespace Windage.DevTools.Editing;

// What is drawn into the field: distances on the ground, ranges over the targets, and the zones and the way of the chosen one.
public sealed partial class LevelEditor
{
    private const int Arcs = 10, MetresByArc = 10, Side = 65, ArcStep = 3;
    /// <summary>
    /// NearEnough counts in body sizes: a body with a diagonal of 5 units shows the names of its
    /// zones to a camera within 30.
    /// </summary>
    private const float OverGround = 0.6f, NearEnough = 6;

    private static readonly Color Faint = new(1, 0.95f, 0.7f), Bright = new(1, 0.8f, 0.2f), WayColor = new(0.55f, 0.9f, 1), FlightColor = new(1, 0.55f, 0.25f);

    private static readonly int Frightens = Layers.Mask("JinJie", "JvJiao");

    private SceneObject? ground, marks;
    private readonly List<Label> signs = [];

    [Child] public SceneObject Signs { get; set; } = null!;

    /// <summary>
    /// Measured to the middle of the box, in metres: 100 units are 20 m.
    /// </summary>
    private static float MetresTo(TargetObject target) => Vector3.Distance(ShooterEye, TargetStage.BoxOf(target).Center) / UnitsPerMetre;

    /// <summary>An arc each ten metres, and where frightened animals run.</summary>
    private void MakeGround()
    {
        ground?.DestroyNow();
        ground = new SceneObject("Distances");
        // Without ground there is nothing to lay arcs on, and the ways out aren't drawn either.
        if (Ground.Current is not { } land)
            return;
        Vector3 from = ShooterEye;
        // Whole-number division gives 130 / 3 + 1 = 44 points, from -65 to 64 degrees, where 0
        // looks along Z. The third arc lies 3 * 10 * 5 = 150 units away. Each point takes its
        // height from the land.
        for (int arc = 1; arc <= Arcs; arc++)
            Line(ground, Faint, Enumerable.Range(0, 2 * Side / ArcStep + 1).Select(i =>
            {
                var (sin, cos) = MathF.SinCos((i * ArcStep - Side) * Angles.ToRadians);
                return land.At(from.X + sin * arc * MetresByArc * UnitsPerMetre, from.Z + cos * arc * MetresByArc * UnitsPerMetre);
            }));
        foreach (string point in Level.escapePointList)
            Ring(ground, FlightColor, Utils.ToVector3(point), WayOutWidth / 2);
    }

    private void MarkChosen()
    {
        marks?.DestroyNow();
        // Cleared at once, since the method may end here with nothing chosen, and OnDestroyed
        // still looks at the field.
        marks = null;
        if (chosen is not { } target)
            return;
        marks = new SceneObject("Marks");
        Bounds box = TargetStage.BoxOf(target);
        // Half the longer side and a little more, so the ring lies outside the body: a box of 4 by
        // 2 gets a radius of 2.5.
        Ring(marks, Bright, target.m_objShape.Position, Math.Max(box.Size.X, box.Size.Z) / 2 + 0.5f);
        if (LevelRows.WayOf(Tables, Level, target.m_targetData) is { pointList.Length: > 1 } way)
            Line(marks, WayColor, way.pointList.Select(Utils.ToVector3), closed: true);
        foreach (TargetColliderEntity zone in ZonesOf(target))
            Outline(marks, zone);
    }

    /// <summary>What can be hit; not how near a shot frightens it.</summary>
    private static IEnumerable<TargetColliderEntity> ZonesOf(TargetObject target) =>
        target.targetCtrl ? target.targetCtrl.colliders.Where(static zone => zone.collider is not null && (Frightens & 1 << zone.collider.Object.Layer) == 0) : [];

    /// <summary>Red counts most.</summary>
    private static void Outline(SceneObject parent, in TargetColliderEntity zone)
    {
        Color color = zone.score switch { <= 1 => new Color(0.6f, 1, 0.6f), 2 => new Color(1, 0.95f, 0.4f), _ => new Color(1, 0.35f, 0.25f) };
        if (zone.collider is not CapsuleCollider capsule)
        {
            Bounds box = zone.collider.Bounds;
            Ring(parent, color, box.Center, Math.Max(box.Size.X, box.Size.Y) / 2, upright: true);
            return;
        }
        const int corners = 8;
        // The height includes both round ends: height 10 and radius 2 leave 3 on either side of
        // the middle. A capsule shorter than its two ends becomes a ball.
        float half = Math.Max(capsule.Height / 2 - capsule.Radius, 0);
        // Two outlines at right angles, so that the shape can be told from the front and from the
        // side.
        for (int side = 0; side < 2; side++)
        {
            List<Vector3> points = [];
            for (int i = 0; i <= 2 * corners + 1; i++)
            {
                // Points 0 to 8 go over the upper end, from 0 to 180 degrees, and 9 to 17 under
                // the lower one, from 180 to 360. The angle of 180 comes twice, once at each
                // height, which gives one straight side; closing the line gives the other.
                bool upper = i <= corners;
                var (sin, cos) = MathF.SinCos((upper ? i : i - 1) * MathF.PI / corners);
                float aside = cos * capsule.Radius, up = sin * capsule.Radius + (upper ? half : -half);
                points.Add(capsule.Object.ToWorld(capsule.Center + (side == 0 ? new Vector3(aside, up, 0) : new Vector3(0, up, aside))));
            }
            Line(parent, color, points, closed: true, lift: 0);
        }
    }

    /// <summary>
    /// Points 15 degrees apart; the last isn't the first again, as the line is closed. Upright
    /// stands in the XY plane, otherwise it lies flat.
    /// </summary>
    private static void Ring(SceneObject parent, Color color, Vector3 middle, float radius, bool upright = false) => Line(parent, color, Enumerable.Range(0, 24).Select(i =>
    {
        var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24);
        return middle + new Vector3(cos, upright ? sin : 0, upright ? 0 : sin) * radius;
    }), closed: true);

    private static void Line(SceneObject parent, Color color, IEnumerable<Vector3> points, bool closed = false, float lift = OverGround) =>
        new SceneObject("Line", parent).Add(new LineStrip { Color = color, Closed = closed, Width = 0.02f, LeastPixels = 3, Points = [.. points.Select(point => point + new Vector3(0, lift, 0))] });

    /// <summary>Over each target how far it is; on the arcs as well.</summary>
    private void ShowSigns()
    {
        int used = 0;
        Vector3 from = ShooterEye;
        // Signs stand at 10 to 60 m in tens, then at 80 and 100, where the arcs look closer
        // together. They are left out in the shooter's view.
        if (!throughShooter && Ground.Current is { } land)
            for (int arc = 1; arc <= Arcs; arc = arc < 6 ? arc + 1 : arc + 2)
                Sign(land.At(from.X, from.Z + arc * MetresByArc * UnitsPerMetre), $"{arc * MetresByArc} m", Faint);
        foreach (TargetObject target in stage.Targets)
        {
            Bounds box = TargetStage.BoxOf(target);
            Sign(box.Center with { Y = box.Max.Y + 1 }, string.Create(CultureInfo.InvariantCulture, $"{target.m_targetData.ResourceName.Split('#')[0]} {MetresTo(target):0} m{(Level.windMax > 0 ? $", wind {WindManager.DriftOf(Level.windMax, MetresTo(target)):0.0}" : "")}"), target == chosen ? Bright : Color.White);
        }
        // Organs lie within the body, where no line is seen. From afar their names would hide it.
        if (chosen is not null && TargetStage.BoxOf(chosen) is var body && Vector3.Distance(eye.Object.Position, body.Center) < body.Size.Length() * NearEnough)
            foreach (TargetColliderEntity zone in ZonesOf(chosen))
                if (zone.score > 1 || zone.location != Location.None)
                    Sign(zone.collider.Bounds.Center, $"{(zone.location == Location.None ? "" : $"{zone.location} ")}x{zone.score}", Bright);
        // Labels left over from a tick with more signs are hidden and kept for later.
        for (int i = used; i < signs.Count; i++)
            signs[i].Object.Active = false;

        void Sign(Vector3 place, string text, Color color)
        {
            // A place behind the camera would still get a point on the screen, so it is skipped
            // before a label is used up.
            if (eye.WorldToScreen(place).Z <= 0)
                return;
            if (used == signs.Count)
            {
                Label made = new SceneObject("Sign", Signs).Add<Label>();
                (made.Style, made.FontSize) = ("label", 17);
                signs.Add(made);
            }
            Label sign = signs[used++];
            sign.Object.Active = true;
            (sign.Text, sign.Tint) = (text, color);
            sign.Object.Rect!.Anchored = Object.Require<Canvas>().FromWorld(place, eye);
        }
    }
}
