using System.Numerics;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Effects;

/// <summary>Draws soft sprites in the world. Colours come multiplied by alpha: alpha 0 adds light.</summary>
internal sealed class SpriteBatch
{
    private static readonly SpriteBatch Shared = new();
    private readonly QuadBatch quads = new(1024);
    private int serial;

    private Vector3 light, eye;
    private bool isThermal;

    public static SpriteBatch Begin(View view)
    {
        Shared.Start(view);
        return Shared;
    }

    /// <summary>Draws a sprite that nobody sees, so that the first shot's flash finds all ready.</summary>
    public static void Rehearse(View view)
    {
        SpriteBatch batch = Begin(view);
        batch.Add(default, default, default, default, 0, 0);
        batch.End();
    }

    private void Start(View view)
    {
        DrawState.SeeThrough();
        ShaderProgram.Get("sprite").Use(view);
        ShaderProgram.SetTexture(0, SoftSprites.Texture.Id);
        if (serial == view.Serial)
            return;
        serial = view.Serial;
        eye = view.Eye;
        Daylight day = Daylight.Current;
        light = day.SunColor * 0.6f + day.SkyColor * 0.8f;
        isThermal = view.Thermal;
    }

    /// <summary>What a thing painted so looks like in today's light; the part of it that glows needs none.</summary>
    public Color Lit(Color paint, float glow)
    {
        if (isThermal)
            return new Color(0.2f + glow * 0.7f, 0.2f, 0.2f, paint.A);
        Vector3 c = new(paint.R, paint.G, paint.B);
        c = Vector3.Lerp(Daylight.Current.Tone(c * c * light), c, glow);
        return new Color(c.X, c.Y, c.Z, paint.A);
    }

    /// <summary>Half its width and height go to the right and up.</summary>
    /// <param name="nearer">
    /// Brings it this far towards the eye, made smaller so that it looks the same: the ground it stands on no longer cuts it off.
    /// </param>
    /// <param name="least">The share of its distance that it keeps: whatever stands nearer than that hides it still.</param>
    public void Add(Vector3 place, Vector3 right, Vector3 up, Vector2 middle, float half, uint color, float nearer = 0, float least = 0.5f)
    {
        if (nearer > 0)
        {
            Vector3 way = place - eye;
            float keep = Math.Max(1 - nearer / Math.Max(way.Length(), 0.01f), least);
            place = eye + way * keep;
            right *= keep;
            up *= keep;
        }
        quads.Add(
            new Corner(place - right - up, middle + new Vector2(-half, -half), color),
            new Corner(place - right + up, middle + new Vector2(-half, half), color),
            new Corner(place + right + up, middle + new Vector2(half, half), color),
            new Corner(place + right - up, middle + new Vector2(half, -half), color));
    }

    /// <summary>A soft-edged piece of a line that always shows its flat side.</summary>
    public void AddBand(Vector3 from, Vector3 to, float fromWidth, float toWidth, Color fromColor, Color toColor, float glow)
    {
        Vector3 across = Vector3.Cross(to - from, eye - to);
        if (across.LengthSquared() < 1e-12f)
            return;
        across = Vector3.Normalize(across);
        var (middle, half) = SoftSprites.Place(SoftSprite.Dot);
        Vector2 low = middle - new Vector2(half, 0), high = middle + new Vector2(half, 0);
        uint a = Bytes(fromColor, glow), b = Bytes(toColor, glow);
        Vector3 p = across * (fromWidth / 2), q = across * (toWidth / 2);
        quads.Add(new Corner(from - p, low, a), new Corner(from + p, high, a), new Corner(to + q, high, b), new Corner(to - q, low, b));
    }

    /// <summary>Multiplied by alpha, and without the share of alpha that only adds light.</summary>
    public static uint Bytes(Color c, float glow) => new Color(c.R * c.A, c.G * c.A, c.B * c.A, c.A * (1 - glow)).ToBytes();

    public void End() => quads.Flush();
}
