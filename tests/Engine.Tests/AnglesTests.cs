/*
 * Pins down which way Angles.FromEuler turns by sending unit axes through it, and checks that
 * Angles.ToEuler gives the same degrees back. Both go through Near, which measures the distance
 * between whole vectors.
 */
using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

public class AnglesTests
{
    [Fact]
    public void PositiveYawTurnsRightAndPositivePitchLooksDown()
    {
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, 90, 0)));
        Near(-Vector3.UnitY, Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(90, 0, 0)));
        Near(Vector3.UnitY, Vector3.Transform(Vector3.UnitX, Angles.FromEuler(0, 0, 90)));
    }

    [Fact]
    public void RollComesFirstThenPitchThenYaw() =>
        Near(new Vector3(0, 0, -1), Vector3.Transform(Vector3.UnitX, Angles.FromEuler(0, 90, 0)));

    /// <summary>
    /// 350 must come back as 350, not as −10. At a pitch of 90 or 270 yaw and roll turn about one
    /// line, so those rows keep roll at 0.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 30), InlineData(350, 200, 5), InlineData(0, 0, 0), InlineData(90, 40, 0), InlineData(270, 40, 0), InlineData(45, 315, 170)]
    public void EulerReadsBackFromZeroTo360(float x, float y, float z) => Near(new Vector3(x, y, z), Angles.ToEuler(Angles.FromEuler(x, y, z)), 0.05f);

    private static void Near(Vector3 expected, Vector3 actual, float tolerance = 1e-4f) =>
        Assert.True(Vector3.Distance(expected, actual) < tolerance, $"expected {expected}, got {actual}");
}
