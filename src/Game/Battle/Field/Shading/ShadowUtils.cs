namespace Windage.Battle.Field.Shading;

/// <summary>Fits a camera without perspective, as the sun has one, round what is to throw shadows. How it is turned stays.</summary>
public static class ShadowUtils
{
    /// <summary>Round a box.</summary>
    public static void SetLightCamera(in Bounds box, Camera lightCamera)
    {
        lightCamera.Object.Position = box.Center;
        Quaternion toLight = Quaternion.Inverse(lightCamera.Object.Rotation);
        Vector3 half = box.Size / 2;
        Span<Vector3> corners = stackalloc Vector3[8];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = Vector3.Transform(new Vector3((i & 1) == 0 ? half.X : -half.X, (i & 2) == 0 ? half.Y : -half.Y, (i & 4) == 0 ? half.Z : -half.Z), toLight);
        Fit(corners, lightCamera);
    }

    /// <summary>Round all that another camera sees.</summary>
    public static void SetLightCamera(Camera mainCamera, Camera lightCamera)
    {
        float high = MathF.Tan(mainCamera.FieldOfView * Angles.ToRadians / 2);
        SceneObject eye = mainCamera.Object;
        Span<Vector3> corners = stackalloc Vector3[8];
        for (int i = 0; i < corners.Length; i++)
        {
            float distance = i < 4 ? mainCamera.Near : mainCamera.Far, up = high * distance;
            corners[i] = eye.ToWorld(new Vector3((i & 1) == 0 ? -up * mainCamera.Aspect : up * mainCamera.Aspect, (i & 2) == 0 ? up : -up, distance));
        }
        lightCamera.Object.Position = eye.ToWorld(new Vector3(0, 0, (mainCamera.Near + mainCamera.Far) / 2));
        foreach (ref Vector3 corner in corners)
            corner = lightCamera.Object.ToLocal(corner);
        Fit(corners, lightCamera);
    }

    /// <summary>The corners are as the light sees them. It steps back until all lie before it.</summary>
    private static void Fit(ReadOnlySpan<Vector3> corners, Camera lightCamera)
    {
        Bounds seen = Bounds.Of(corners);
        float back = Math.Max(-seen.Min.Z, 0);
        lightCamera.Object.Position -= lightCamera.Object.Forward * back;
        float wide = Math.Max(Math.Abs(seen.Min.X), Math.Abs(seen.Max.X)), high = Math.Max(Math.Abs(seen.Min.Y), Math.Abs(seen.Max.Y));
        lightCamera.FlatSize = Math.Max(high, wide / lightCamera.Aspect);
        (lightCamera.Near, lightCamera.Far) = (0, seen.Max.Z + back);
    }
}
