/*
 * Checks how a finger on the screen hides the crosshair, and how long a finger counts as being
 * inside the aiming polygon. The first test places crosshair and finger in the world before a
 * turned camera and projects them; the second feeds points to one polygon in sequence, because its
 * answer depends on the points before.
 */
using Windage.Battle.Shooter.Cover;
using Status = Windage.Battle.Shooter.Shooter.Shoot_Status;

namespace Windage.Tests.Battle.Shooting;

/// <summary>A finger that hides what is aimed at.</summary>
public sealed class FingerTests : GameTest
{
    [Theory]
    [InlineData(0.12f, Status.Aiming, CoverCrosshair.PartlyCover, -2.4f)]
    [InlineData(0.12f, Status.Drawing, CoverCrosshair.FullyCover, -3.6f)]
    [InlineData(0.25f, Status.Aiming, CoverCrosshair.Near, 0)]
    [InlineData(0.25f, Status.Drawing, CoverCrosshair.PartlyCover, -1)]
    [InlineData(0.4f, Status.Aiming, CoverCrosshair.Far, 0)]
    public void TheNearerTheMoreItHidesWhereverThePlayerLooks(float below, Status status, CoverCrosshair cover, float rise)
    {
        Camera eye = new SceneObject("Eye") { Position = new Vector3(3, 8, 40), Euler = new Vector3(10, 130, 0) }.Add<Camera>();
        SceneObject crosshair = new("Crosshair") { Position = eye.Object.Position + eye.Object.Forward * 3 };
        // The finger is projected from a point the given distance below the crosshair, so detect
        // has to recover that same distance from screen coordinates.
        Vector2 finger = eye.WorldToScreen(crosshair.Position - eye.Object.Up * below).AsVector2();
        FingerCover found = new FingerDetect(eye, Hand.RightHand).detect(crosshair, finger, status);
        Assert.Equal(cover, found.cover);
        Assert.Equal(below, found.distance, 0.001f);
        Assert.Equal(rise, found.expect_rotate.X, 0.01f);
    }

    [Fact]
    public void OnceItHasComeInItCountsUntilItIsFarAway()
    {
        foreach (var (hand, side) in ((Hand, int)[])[(Hand.RightHand, -1), (Hand.LeftHand, 1)])
        {
            AimPolygon shape = new(1, hand);
            // The same outside point gives None at first but Enter_Big after the inside one; only
            // twice as far out is it None again. The side mirrors the points for the left hand.
            Vector2 outside = new(side * 4.5f, 1), inside = new(side * 2, 2);
            Assert.Equal([PolygonStatus.None, PolygonStatus.Enter_Small, PolygonStatus.Enter_Big, PolygonStatus.None],
                [shape.inPolygon(outside), shape.inPolygon(inside), shape.inPolygon(outside), shape.inPolygon(outside * 2)]);
        }
    }
}
