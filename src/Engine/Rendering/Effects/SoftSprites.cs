/*
 * Paints sixteen sprites by formula into one square texture, four cells a side, and tells where
 * each lies in it. Prepare starts the painting on another thread; the Texture getter waits for the
 * bytes, uploads them, and does so again whenever the graphics card's Generation has changed.
 * PaintAll asks Paint for the shade and alpha of each pixel. Paint shapes its edges with Step and
 * its uneven forms with Clouds, which rests on Noise; no random state is involved, so the picture
 * is the same each time.
 */
using System.Numerics;

namespace Windage.Engine.Rendering.Effects;

/// <summary>
/// The number is also the cell: Feather, 5, lies in column 1 of row 1. Sixteen fill the texture, so
/// one more needs a larger Columns, and a case in Paint, or it is painted as Splat.
/// </summary>
public enum SoftSprite : byte { Dot, Smoke, Spark, Chip, Blade, Feather, Ring, Star, Drop, Flame, Flake, Paper, Hole, Crack, Scorch, Splat }

/// <summary>The little pictures that particles, trails and marks are made of, painted by code into one texture.</summary>
internal static class SoftSprites
{
    private const int Cell = 128, Columns = 4;
    private static Texture? texture;
    private static int paintedFor;

    /// <summary>Until the graphics card has it.</summary>
    private static Task<byte[]>? painted;

    /// <summary>Painted beside the start of the game; whoever needs it sooner waits.</summary>
    public static void Prepare() => painted ??= Task.Run(PaintAll);

    public static Texture Texture
    {
        get
        {
            if (texture is null || paintedFor != GraphicsCard.Generation)
            {
                // Starts a painting only if none is under way. The right side below is evaluated
                // first, so Result is read before painted becomes null; clearing it lets go of the
                // bytes and makes the next Generation paint anew.
                Prepare();
                (texture, paintedFor, painted) = (new Texture(Cell * Columns, Cell * Columns, painted!.Result, mipmaps: true), GraphicsCard.Generation, null);
            }
            return texture;
        }
    }

    /// <summary>The middle of a sprite in the texture, and half its side. The rim is left out, as it would let neighbours in.</summary>
    public static (Vector2 Middle, float Half) Place(SoftSprite sprite) =>
        (new Vector2((int)sprite % Columns + 0.5f, (int)sprite / Columns + 0.5f) / Columns, 0.485f / Columns);

    private static byte[] PaintAll()
    {
        byte[] pixels = new byte[Cell * Columns * Cell * Columns * 4];
        // Each sprite writes only to its own cell, so the threads need no lock.
        Parallel.ForEach(Enum.GetValues<SoftSprite>(), sprite =>
        {
            int left = (int)sprite % Columns * Cell, bottom = (int)sprite / Columns * Cell;
            for (int y = 0; y < Cell; y++)
                for (int x = 0; x < Cell; x++)
                {
                    // The pixel's middle, from -1 to 1 across the cell: x = 0 gives -0.992, x =
                    // 127 gives 0.992.
                    Vector2 p = new((x + 0.5f) / Cell * 2 - 1, (y + 0.5f) / Cell * 2 - 1);
                    var (shade, alpha) = Paint(sprite, p);
                    // Nothing may touch the cell's rim.
                    alpha = Math.Clamp(alpha, 0, 1) * Step(1, 0.94f, Math.Max(MathF.Abs(p.X), MathF.Abs(p.Y)));
                    int at = ((bottom + y) * Cell * Columns + left + x) * 4;
                    // Colour is stored already multiplied by alpha: shade 1 at alpha 0.5 becomes
                    // 128. The added 0.5 rounds instead of cutting off.
                    pixels[at] = pixels[at + 1] = pixels[at + 2] = (byte)(Math.Clamp(shade, 0, 1) * alpha * 255 + 0.5f);
                    pixels[at + 3] = (byte)(alpha * 255 + 0.5f);
                }
        });
        return pixels;
    }

    /// <summary>
    /// Takes a place from -1 to 1 on both axes. What it returns may stray outside 0 to 1, as
    /// PaintAll clamps both.
    /// </summary>
    private static (float Shade, float Alpha) Paint(SoftSprite sprite, Vector2 p)
    {
        float r = p.Length(), angle = MathF.Atan2(p.Y, p.X);
        switch (sprite)
        {
            case SoftSprite.Dot:
                return (1, Step(1, 0, r) * Step(1, 0, r));
            case SoftSprite.Smoke:
            {
                // Billows: round lumps that bulge at the rim, lit from above.
                float lumps = Clouds(p * 2.3f + new Vector2(5)), fine = Clouds(p * 5 + new Vector2(11));
                // The noise shifts the radius: where lumps is 0.8, r counts as 0.27 less, so the
                // rim bulges outward there.
                float body = Step(0.92f, 0.3f, r + (0.5f - lumps) * 0.9f + (0.5f - fine) * 0.25f);
                return (0.76f + 0.2f * p.Y + 0.4f * (fine - 0.5f) + 0.3f * (lumps - 0.5f), body);
            }
            case SoftSprite.Spark:
            {
                // Narrows towards both tips; the last 0.01 keeps the division below from meeting
                // zero.
                float width = 0.16f * Step(1, 0.1f, MathF.Abs(p.Y)) + 0.01f;
                float line = MathF.Exp(-p.X * p.X / (width * width));
                return (1, line * Step(1, 0.2f, MathF.Abs(p.Y)));
            }
            case SoftSprite.Chip:
            {
                // An uneven five-sided splinter with a lit and a dark face.
                float edge = -1;
                // Five straight sides about a fifth of a turn apart, each with its own distance.
                // The greatest signed distance wins, so edge is negative only inside all of them.
                for (int i = 0; i < 5; i++)
                {
                    float way = i * 1.257f + 0.35f * MathF.Sin(i * 2.7f);
                    edge = Math.Max(edge, p.X * MathF.Cos(way) + p.Y * MathF.Sin(way) - 0.42f - 0.16f * MathF.Sin(i * 3.9f));
                }
                return (p.X * 0.7f + p.Y > 0.08f ? 1 : 0.66f, Step(0.02f, -0.04f, edge));
            }
            case SoftSprite.Blade:
            {
                float bend = 0.08f * p.Y * p.Y, width = 0.13f * (1 - MathF.Pow(MathF.Abs(p.Y), 1.6f));
                return (p.X > bend ? 1 : 0.72f, Step(width, width - 0.04f, MathF.Abs(p.X - bend)));
            }
            case SoftSprite.Feather:
            {
                float bend = 0.2f * p.Y * p.Y, across = p.X - bend, y = p.Y * 0.5f + 0.5f;
                // The vane is narrow at the quill's foot and widens from there, then draws in
                // again towards the tip.
                float width = 0.3f * MathF.Sqrt(Math.Max(0, y * (1.06f - y))) * 1.9f * Step(0.02f, 0.4f, y);
                float barbs = 0.86f + 0.14f * MathF.Sin((y * 2 - MathF.Abs(across)) * 60);
                float vane = Step(width, width - 0.1f, MathF.Abs(across)) * barbs, quill = Step(0.035f, 0.01f, MathF.Abs(across));
                return (quill > 0.5f ? 0.7f : 0.92f + 0.08f * barbs, Math.Max(vane * 0.95f, quill * Step(1, 0.9f, MathF.Abs(p.Y))));
            }
            case SoftSprite.Ring:
                // Brightest at radius 0.78 and gone 0.2 to either side; at 0.88 it is 0.5 squared,
                // 0.25.
                return (1, MathF.Pow(Math.Max(0, 1 - MathF.Abs(r - 0.78f) / 0.2f), 2));
            case SoftSprite.Star:
            {
                // The product is zero along both axes, which gives the four arms; at (0.2, 0.2)
                // only 0.09 is left.
                float cross = 0.012f / (MathF.Abs(p.X * p.Y) * 3 + 0.012f);
                return (1, Math.Min(1, cross * Step(1, 0, r) * Step(1, 0, r) + Step(0.3f, 0, r) * 0.8f));
            }
            case SoftSprite.Drop:
                return (0.8f + 0.2f * Step(0.4f, 0.1f, Vector2.Distance(p, new Vector2(-0.25f, 0.3f))), Step(0.72f, 0.6f, r));
            case SoftSprite.Flame:
            {
                // The sideways lick is multiplied by y below, so the foot stands still while the
                // tip wavers.
                float y = p.Y * 0.5f + 0.5f, lick = Clouds(new Vector2(p.X * 2.2f + 3, p.Y * 1.6f + 7)) - 0.5f;
                // The added 0.04 keeps width above zero, so that the two bounds given to Step
                // differ.
                float width = 0.62f * MathF.Sqrt(Math.Max(0, 1 - y)) * Step(0, 0.25f, y) + 0.04f;
                float body = Step(width, width * 0.15f, MathF.Abs(p.X + lick * 0.9f * y));
                return (0.75f + 0.25f * body, body * Step(0.02f, 0.2f, y) * Step(1, 0.55f, y + lick * 0.5f));
            }
            case SoftSprite.Flake:
                // Where the cosine is negative the radius counts as less, which makes six arms.
                return (1, Step(0.85f, 0.35f, r * (1 + 0.12f * MathF.Cos(angle * 6))));
            case SoftSprite.Paper:
                return (p.X + p.Y > 0 ? 1 : 0.86f, Step(0.6f, 0.54f, Math.Max(MathF.Abs(p.X), MathF.Abs(p.Y) * 1.5f)));
            case SoftSprite.Hole:
            {
                // A dark hole with a torn, lighter rim.
                float torn = r + 0.03f * MathF.Sin(angle * 7 + 1) + 0.02f * MathF.Sin(angle * 11);
                // The rim is lighter below the hole than above it, 0.85 against 0.25; the lower
                // bound on r guards the division near the middle.
                float dark = Step(0.42f, 0.32f, torn), lit = 0.55f - 0.3f * p.Y / Math.Max(r, 0.1f);
                return (lit * (1 - dark), Math.Max(dark, Step(0.6f, 0.4f, torn) * 0.75f));
            }
            case SoftSprite.Crack:
            {
                // Straight rays with a kink each, and pieces of a ring between them, as glass breaks.
                float line = Step(0.03f, 0.01f, MathF.Abs(r - 0.45f - 0.04f * MathF.Sin(angle * 5))) * (MathF.Sin(angle * 3 + 1) > -0.2f ? 0.8f : 0);
                // Eleven rays, 0.571 being an eleventh of a turn, each shifted by a sine of its
                // number.
                for (int i = 0; i < 11; i++)
                {
                    float length = 0.55f + 0.38f * MathF.Abs(MathF.Sin(i * 1.7f)), kink = r > 0.4f ? (r - 0.4f) * 0.35f * MathF.Sin(i * 4.1f) : 0;
                    // The remainder brings the difference into half a turn either way, so a ray
                    // across the seam of Atan2 stays whole: 3.1 against -3.1 gives about -0.08,
                    // not 6.2. Times r it is a length, which keeps the ray equally wide all along.
                    float off = MathF.Abs(MathF.IEEERemainder(angle - i * 0.571f - 0.18f * MathF.Sin(i * 2.4f) - kink, MathF.Tau)) * r;
                    line = Math.Max(line, Step(0.026f, 0.006f, off) * Step(length, length - 0.15f, r));
                }
                return (r < 0.13f ? 0.05f : 0.95f, Math.Max(line, Step(0.16f, 0.11f, r)));
            }
            case SoftSprite.Scorch:
                return (0.05f, Step(0.95f, 0.15f, r + (Clouds(p * 3) - 0.5f) * 0.6f) * 0.9f);
            default:
            {
                // Whole multiples of the angle make the outline close without a seam.
                float splash = 0.42f + 0.16f * MathF.Sin(angle * 5 + 1) + 0.12f * MathF.Sin(angle * 9 + 2.5f) + 0.08f * MathF.Sin(angle * 14);
                float body = Step(splash, splash - 0.07f, r);
                // Seven loose drops around the splash; Max joins them to it without adding up
                // alpha.
                for (int i = 0; i < 7; i++)
                {
                    float way = i * 0.9f + 0.4f, far = 0.62f + 0.22f * MathF.Sin(i * 3.1f), size = 0.05f + 0.05f * MathF.Abs(MathF.Sin(i * 5));
                    body = Math.Max(body, Step(size, size - 0.03f, Vector2.Distance(p, new Vector2(MathF.Cos(way), MathF.Sin(way)) * far)));
                }
                return (0.85f + 0.15f * Step(0.3f, 0, Vector2.Distance(p, new Vector2(-0.1f, 0.15f))), body);
            }
        }
    }

    /// <summary>0 at the first bound, 1 at the second, smooth between; the bounds may be given either way round.</summary>
    private static float Step(float from, float to, float x)
    {
        // With the bounds reversed both differences change sign: Step(1, 0, 0.25) gives t = 0.75
        // and so 0.84. The bounds must not be equal, as their difference divides.
        float t = Math.Clamp((x - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>
    /// The three weights add up to 1, so the sum stays within 0 to 1 as Noise does.
    /// </summary>
    private static float Clouds(Vector2 p) => 0.55f * Noise(p) + 0.3f * Noise(p * 2.1f + new Vector2(4)) + 0.15f * Noise(p * 4.3f + new Vector2(9));

    private static float Noise(Vector2 p)
    {
        // Floor, not a bare cast, which would round negative places towards zero: -0.3 must give
        // cell -1 and 0.7 within it.
        int x = (int)MathF.Floor(p.X), y = (int)MathF.Floor(p.Y);
        float u = p.X - x, v = p.Y - y;
        (u, v) = (u * u * (3 - 2 * u), v * v * (3 - 2 * v));
        // Blends the values at the cell's four corners; neighbouring cells share corners, so no
        // edge shows between them.
        float low = float.Lerp(Hash(x, y), Hash(x + 1, y), u), high = float.Lerp(Hash(x, y + 1), Hash(x + 1, y + 1), u);
        return float.Lerp(low, high, v);

        static float Hash(int x, int y)
        {
            // Relies on the products wrapping round on overflow; checked arithmetic would throw
            // here. The low 16 bits then become a value from 0 to 1, the same for the same corner.
            uint h = (uint)(x * 374761393 + y * 668265263);
            h = (h ^ h >> 13) * 1274126177;
            return ((h ^ h >> 16) & 0xffff) / 65535f;
        }
    }
}
