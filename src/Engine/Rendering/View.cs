using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>From where a picture is taken that nobody will see; of the hands, with all that they hold out of sight.</summary>
internal enum Pretence : byte { None, Lens, Flight, Hands }

/// <summary>One picture on its way: from where it is seen, and how places in the world come onto it. Reused for the next picture.</summary>
public sealed class View
{
    /// <summary>The zoom of 46 degrees, as one sees with the naked eye.</summary>
    private const float NakedEye = 1.178f;

    /// <summary>Of all depths, for what lies before the rest.</summary>
    private const float FirstShare = 0.05f;

    private const float LensAngle = 8, FlightAhead = 60;

    private static int lastSerial;
    private readonly Vector4[] planes = new Vector4[5];

    /// <summary>None while things are drawn straight onto the screen.</summary>
    public Camera? Camera { get; private set; }

    /// <summary>From the world (left-handed) to the picture, for row vectors.</summary>
    public Matrix4x4 Project { get; private set; }
    public Vector3 Eye { get; private set; }
    public Vector3 Forward { get; private set; }
    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }

    /// <summary>Size in pixels of what is drawn into.</summary>
    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>How large one unit at one unit's distance is, in picture heights; 0 without perspective.</summary>
    public float Zoom { get; private set; }

    /// <summary>Everything that gives off warmth glows; the rest is dim.</summary>
    public bool Thermal { get; internal set; }

    /// <summary>Distances times this look as they do to the naked eye: below 1 through a lens.</summary>
    public float Nearness { get; private set; } = 1;

    /// <summary>None without a mask: in lower classes, through a thermal sight, in rooms of the interface, perhaps right after a cut.</summary>
    internal ShadowMask? Shadows { get; set; }

    internal Pretence Pretence { get; set; }

    /// <summary>A field was there to be drawn, and not still computed.</summary>
    internal bool ShowsField { get; set; }

    /// <summary>Another one for every picture, whoever takes it, so that shaders know when to take new values.</summary>
    public int Serial { get; private set; }

    /// <summary>Whether any of a box may be in the picture, given by half its size.</summary>
    public bool Sees(Vector3 centre, Vector3 half)
    {
        if (IsBehind(centre, Reach(Forward, half)))
            return false;
        foreach (Vector4 plane in planes)
            if (plane.X * centre.X + plane.Y * centre.Y + plane.Z * centre.Z + plane.W < -Reach(new Vector3(plane.X, plane.Y, plane.Z), half))
                return false;
        return true;

        static float Reach(Vector3 normal, Vector3 half) => Vector3.Dot(Vector3.Abs(normal), half);
    }

    /// <summary>Whether a shadow of the mask may fall into a box.</summary>
    internal bool HasShadowOn(Vector3 centre, Vector3 half)
    {
        if (Shadows is null)
            return false;
        Vector3 sun = Daylight.Current.Sun;
        foreach (var (caster, radius) in Shadows.Casters)
        {
            // From the caster away from the sun, down to the lowest ground of the box.
            Vector3 way = sun * (Math.Max(caster.Y + radius - centre.Y + half.Y, 0) / Math.Max(sun.Y, 0.02f) / 2);
            Vector3 apart = Vector3.Abs(caster - way - centre) - Vector3.Abs(way) - half;
            if (apart.X < radius && apart.Z < radius)
                return true;
        }
        return false;
    }

    // The sides of the view meet at the eye and part again behind it.
    private bool IsBehind(Vector3 centre, float radius) => Vector3.Dot(centre - Eye, Forward) < -radius;

    public bool Sees(Vector3 centre, float radius)
    {
        if (IsBehind(centre, radius))
            return false;
        foreach (Vector4 plane in planes)
            if (plane.X * centre.X + plane.Y * centre.Y + plane.Z * centre.Z + plane.W < -radius)
                return false;
        return true;
    }

    /// <param name="camera">Through which one looks.</param>
    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="isBefore">All that it sees lies before whatever others see.</param>
    public void Look(Camera camera, int width, int height, bool isBefore = false)
    {
        Matrix4x4 place = camera.Past.Now(camera.Object);
        Quaternion turn = Past.Share >= 1 ? camera.Object.Rotation : Angles.RotationOf(place);
        Vector3 eye = place.Translation + (Pretence == Pretence.Flight ? Vector3.Transform(Vector3.UnitZ, turn) * FlightAhead : Vector3.Zero);
        float wide = Pretence == Pretence.Lens ? LensAngle : camera.FieldOfView;
        Camera = camera;
        (Width, Height) = (width, height);
        Thermal = camera.Thermal;
        float aspect = width / (float)height;
        if (camera.FlatSize > 0)
        {
            (Zoom, Nearness) = (0, 0);
            Begin(eye, turn, Flat(camera.FlatSize * aspect, camera.FlatSize, camera.Near, camera.Far));
            return;
        }
        Zoom = 0.5f / MathF.Tan(wide * Angles.ToRadians / 2);
        Nearness = NakedEye / Zoom;
        Matrix4x4 projection = Perspective(wide, aspect, camera.Near, camera.Far);
        if (isBefore)
            (projection.M33, projection.M43) = (float.Lerp(-projection.M34, projection.M33, FirstShare), projection.M43 * FirstShare);
        Begin(eye, turn, projection);
    }

    /// <summary>Only what a scope leaves open counts as in sight.</summary>
    /// <param name="circle">Its middle from the picture's, in shares of that, and its radius in widths.</param>
    internal void Narrow(Vector3 circle)
    {
        Vector2 middle = new(2 * circle.X, 2 * circle.Y), radius = new Vector2(1, Width / (float)Height) * 2 * circle.Z;
        SetPlanes(middle - radius, middle + radius);
    }

    /// <summary>Sees without perspective, as the sun does.</summary>
    internal void LookFlat(Vector3 eye, Quaternion rotation, Vector2 halfSize, float depth, int pixels)
    {
        Camera = null;
        Thermal = false;
        Width = Height = pixels;
        Begin(eye, rotation, Flat(halfSize.X, halfSize.Y, 0, depth));
    }

    /// <summary>The same picture is now drawn into something of another size.</summary>
    internal void Resize(int width, int height) => (Width, Height) = (width, height);

    internal void LookAtScreen(int width, int height)
    {
        Camera = null;
        Thermal = false;
        (Width, Height) = (width, height);
        Matrix4x4 pixels = Matrix4x4.Identity;
        (pixels.M11, pixels.M22, pixels.M33, pixels.M41, pixels.M42) = (2f / width, 2f / height, 0.0001f, -1, -1);
        Begin(Vector3.Zero, Quaternion.Identity, pixels);
    }

    private void Begin(Vector3 eye, Quaternion rotation, Matrix4x4 projection)
    {
        Serial = ++lastSerial;
        Eye = eye;
        Right = Vector3.Transform(Vector3.UnitX, rotation);
        Up = Vector3.Transform(Vector3.UnitY, rotation);
        Forward = Vector3.Transform(Vector3.UnitZ, rotation);
        Project = Matrix4x4.CreateTranslation(-eye) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(rotation)) * projection;

        SetPlanes(-Vector2.One, Vector2.One);
    }

    /// <summary>Of what lies between two corners of the picture, which itself goes from −1 to 1.</summary>
    private void SetPlanes(Vector2 low, Vector2 high)
    {
        Matrix4x4 m = Project;
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42), z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        (planes[0], planes[1], planes[2], planes[3], planes[4]) = (x - w * low.X, w * high.X - x, y - w * low.Y, w * high.Y - y, w - z);
        for (int i = 0; i < planes.Length; i++)
            planes[i] /= Math.Max(new Vector3(planes[i].X, planes[i].Y, planes[i].Z).Length(), 1e-9f);
    }

    private static Matrix4x4 Flat(float halfWidth, float halfHeight, float near, float far)
    {
        Matrix4x4 flat = Matrix4x4.Identity;
        (flat.M11, flat.M22, flat.M33, flat.M43) = (1 / halfWidth, 1 / halfHeight, 2 / (far - near), -(far + near) / (far - near));
        return flat;
    }

    /// <summary>Left-handed space to the graphics card's: the one place besides model import where handedness is met.</summary>
    private static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far)
    {
        float zoom = 1 / MathF.Tan(fieldOfView * Angles.ToRadians / 2);
        return new Matrix4x4(
            zoom / aspect, 0, 0, 0,
            0, zoom, 0, 0,
            0, 0, (far + near) / (far - near), 1,
            0, 0, -2 * far * near / (far - near), 0);
    }
}
