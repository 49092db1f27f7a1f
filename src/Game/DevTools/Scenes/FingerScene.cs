/*
 * Tries out how FingerDetect judges a finger near the crosshair and how the aim gives way. OnStart
 * builds the eye, an aim that carries the crosshair, and dots along both detection shapes. Each
 * Tick takes a real or a made-up finger, asks detect for its cover, shows the tip of that colour
 * and passes certain changes on to the aim. Colors and tips are indexed by the value of
 * CoverCrosshair, so their order must follow that enum.
 */
using Windage.Battle.Shooter.Cover;
using Windage.DevTools.Tools;
using Windage.Engine.Input;

namespace Windage.DevTools.Scenes;

/// <summary>
/// A finger wanders over the crosshair, which makes way for it: red while it hides all, orange while it hides a part, yellow near by. The dots are the
/// shapes in which a finger of the right hand counts. The mouse takes it over, and its way stays in red for a moment.
/// </summary>
[TestScene("Aid/Finger", Settles = 2)]
public sealed class FingerScene : Component
{
    private const float Away = 2, Swing = 0.2f;
    private static readonly Color[] Colors = [new(0.9f, 0.2f, 0.15f), new(0.95f, 0.55f, 0.1f), new(0.95f, 0.85f, 0.2f), new(0.4f, 0.8f, 0.4f)];

    private readonly SceneObject[] tips = new SceneObject[4];
    private FingerDetect detect = null!;
    private AimController aim = null!;
    private SceneObject crosshair = null!;
    private Camera eye = null!;
    private CoverCrosshair before = CoverCrosshair.Far;
    private GLDrawLines way = null!;

    protected override void OnStart()
    {
        eye = new SceneObject("Eye", Object) { Tag = "MainCamera" }.Add<Camera>();
        (eye.FieldOfView, eye.Clear, eye.Background) = (MagicNum.DRAW_CAMERA_FOV, ClearMode.Color, new Color(0.23f, 0.29f, 0.34f));
        SceneObject view = new("View", Object), held = new("Aim", view);
        aim = held.Add(new AimController { m_aimTrans = held, m_parentTrans = view });
        // Hangs on the aim, not on the scene, so that it and the dots under it swing along when
        // the aim turns.
        crosshair = Dot(held, new Vector3(0, 0, Away), 0.03f, Color.White);
        foreach (Vector2 way in (Vector2[])[new(1, 0), new(-1, 0), new(0, 1), new(0, -1)])
            Dot(crosshair, new Vector3(way * MagicNum.CrossHair_Radius, 0), 0.02f, Color.White);
        way = new SceneObject("Way", Object).Add<GLDrawLines>();
        detect = new FingerDetect(eye, Hand.RightHand);
        // Each edge gets five dots, at 0 to 0.8 of its length; its end is the first dot of the
        // next edge, and the remainder closes the shape.
        foreach (Polygon2D shape in (Polygon2D[])[detect.polygonDetect.mPolygonIn, detect.polygonDetect.mPolygonOut])
            for (int i = 0; i < shape.Vects.Length; i++)
                for (float part = 0; part < 1; part += 0.2f)
                    Dot(crosshair, new Vector3(Vector2.Lerp(shape.Vects[i], shape.Vects[(i + 1) % shape.Vects.Length], part), 0), 0.006f, new Color(0.6f, 0.7f, 0.8f));
        for (int i = 0; i < tips.Length; i++)
            tips[i] = Dot(Object, default, 0.12f, Colors[i]);
    }

    protected override void Tick()
    {
        if (Windage.Engine.Input.Touches.Count > 0)
            DrawWay(Windage.Engine.Input.Touches.Get(0));
        // With no touch, two sines of different pace, 0.9 and 1.3, lead the point across the
        // crosshair. It is worked out at the crosshair's depth and turned into screen units, the
        // same as a touch.
        Vector2 finger = Windage.Engine.Input.Touches.Count > 0 ? InputHelper.TouchPos.AsVector2()
            : eye.WorldToScreen(new Vector3(MathF.Sin(Time.Now * 0.9f) * 0.24f, MathF.Sin(Time.Now * 1.3f) * 0.26f, Away)).AsVector2();
        FingerCover found = detect.detect(crosshair, finger, Shooter.Shoot_Status.Aiming);
        for (int i = 0; i < tips.Length; i++)
            tips[i].Active = i == (int)found.cover;
        // At 2 × 0.98 = 1.96 the tip lies just in front of the crosshair and is not hidden by it.
        tips[(int)found.cover].Position = eye.ScreenToWorld(new Vector3(finger, Away * 0.98f));
        // Reports a change once, not every frame the finger stays. Covers other than these two
        // change only the colour of the tip.
        if (found.cover != before && (found.cover is CoverCrosshair.FullyCover || found.cover == CoverCrosshair.Far))
            aim.OnFingerCover(found.expect_rotate, Swing);
        before = found.cover;
    }

    /// <summary>
    /// Gathers points while the finger is down and moving, and wipes them when it lifts.
    /// </summary>
    private void DrawWay(Touch touch)
    {
        if (touch.Phase is TouchPhase.Began or TouchPhase.Moved)
            way.addPoint(touch.Position);
        else if (touch.Phase == TouchPhase.Ended)
            way.clearPoint();
    }

    private static SceneObject Dot(SceneObject parent, Vector3 place, float size, Color color)
    {
        SceneObject made = new("Dot", parent) { LocalPosition = place };
        made.Add<ModelRenderer>().Model = StandInBox.Make(new Vector3(size, size, 0.001f), default, color);
        return made;
    }
}
