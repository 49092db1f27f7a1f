namespace Windage.Battle.Shooter.Cover;

public enum CoverCrosshair { FullyCover, PartlyCover, Near, Far }

/// <summary>How much of the crosshair a finger hides, how far it is from its middle, and by how many degrees the aim should make way.</summary>
public readonly record struct FingerCover(CoverCrosshair cover, float distance, Vector2 expect_rotate);

/// <summary>Finds out whether the finger that aims hides the crosshair; <see cref="AimController.OnFingerCover"/> makes way for it.</summary>
public sealed class FingerDetect(Camera eyeCamera, Hand handLike)
{
    private const float DrawFactor = 1.5f, AimFactor = 1, PartlyConverFactor = 2, NearFactor = 3.5f, Rotate = 6;

    public float CrosshairRadius { get; set; } = MagicNum.CrossHair_Radius;
    public AimPolygon polygonDetect { get; } = new(MagicNum.CrossHair_Radius, handLike);

    /// <summary>By rings round the crosshair, which are wider while the weapon comes up.</summary>
    public FingerCover detect(SceneObject trans_Crosshair, Vector2 screenTouchPos, Shooter.Shoot_Status phase)
    {
        Vector2 off = OffCrosshair(trans_Crosshair, screenTouchPos);
        float factor = phase == Shooter.Shoot_Status.Drawing ? DrawFactor : AimFactor, ring = factor * CrosshairRadius, distance = off.Length();
        return distance < ring ? new FingerCover(CoverCrosshair.FullyCover, distance, expectAngle(off, factor))
            : distance < ring * PartlyConverFactor ? new FingerCover(CoverCrosshair.PartlyCover, distance, expectAngle(off, factor))
            : new FingerCover(distance < ring * NearFactor ? CoverCrosshair.Near : CoverCrosshair.Far, distance, Vector2.Zero);
    }

    /// <summary>By the shape of a finger.</summary>
    /// <param name="aimRadio">How far the scope has been drawn near: beyond some there is no crosshair left to hide.</param>
    public FingerCover detect(SceneObject trans_Crosshair, Vector2 screenTouchPos, float aimRadio)
    {
        Vector2 off = OffCrosshair(trans_Crosshair, screenTouchPos);
        bool isCovered = polygonDetect.inPolygon(off) != PolygonStatus.None && aimRadio < MagicNum.Render_Disappear_Radio_Out;
        return new FingerCover(isCovered ? CoverCrosshair.FullyCover : CoverCrosshair.Far, off.Length(), Vector2.Zero);
    }

    /// <summary>The lower the finger, the less the aim has to rise above it.</summary>
    private Vector2 expectAngle(Vector2 off, float factor) => new(-Rotate * off.Y / (2 * factor * CrosshairRadius) - Rotate, 0);

    /// <summary>The finger's place on the plane of the crosshair, as the eye sees it: to the right and up.</summary>
    private Vector2 OffCrosshair(SceneObject crosshair, Vector2 touch)
    {
        float depth = eyeCamera.WorldToScreen(crosshair.Position).Z;
        return eyeCamera.Object.DirectionToLocal(eyeCamera.ScreenToWorld(new Vector3(touch, depth)) - crosshair.Position).AsVector2();
    }
}
