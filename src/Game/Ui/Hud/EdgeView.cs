namespace Windage.Ui.Hud;

/// <summary>On which side of the picture something lies that can't be seen.</summary>
internal static class EdgeView
{
    /// <summary>The view across: 0 and less is left of the picture, 1 and more is right of it. Up: 0 to 1.</summary>
    public static Vector2 Of(Vector3 point, Camera eye)
    {
        Vector3 seen = eye.WorldToViewport(PositionCalibration(point, eye));
        return new Vector2(seen.X, seen.Y);
    }

    /// <summary>What lies behind the eye is moved up to it, so that it keeps its side.</summary>
    private static Vector3 PositionCalibration(Vector3 point, Camera eye)
    {
        Vector3 ahead = eye.Object.Forward;
        float missing = eye.Near - Vector3.Dot(point - eye.Object.Position, ahead);
        return missing > 0 ? point + ahead * (missing + 0.001f) : point;
    }

    public static bool IsSeen(float across) => across is > 0 and < 1;
}
