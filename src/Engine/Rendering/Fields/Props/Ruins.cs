/*
 * Builds a column, a wall, a gate and a tower out of single stones, each from a recipe alone. The
 * table ties every builder to the simple solids that bodies meet, so a change of measure in one
 * needs the same in the other. Wall, gate and tower lay their blocks through Stone, which picks
 * shade and moss by a number; the column stacks rings instead. The column and its fallen drum
 * agree only because both draw the count of drums first from the same seed.
 */
using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Props;

/// <summary>What is left of old buildings.</summary>
internal static class Ruins
{
    /// <summary>
    /// The gate's boxes stand at 2.4 m to either side and are 1.5 m wide, which leaves a way of 3.3
    /// m between them.
    /// </summary>
    public static readonly PropKind[] Kinds =
    [
        new("column", Growth.Solid, "rock", Column) { Contact = 1.3f, Width = 0.6f, Height = 5, Solids = [SolidPart.Post(0.5f, 4)], Fallen = FallenDrum, IsClosed = true },
        new("wall", Growth.Solid, "brick", Wall) { Contact = 1.6f, Width = 3, Height = 2.4f, Solids = [SolidPart.Box(6, 2, 0.7f)] },
        new("gate", Growth.Solid, "brick", Gate) { Contact = 2, Width = 3.4f, Height = 6, Solids = [SolidPart.Box(1.5f, 5, 1.3f, -2.4f), SolidPart.Box(1.5f, 5, 1.3f, 2.4f)], IsLarge = true },
        new("tower", Growth.Solid, "brick", Tower) { Contact = 4.5f, Width = 3.2f, Height = 10, Solids = [SolidPart.Post(3, 9)], IsLarge = true },
    ];

    /// <summary>One hewn stone: lichen and moss on its top.</summary>
    private static void Stone(Shape shape, Recipe r, Vector3 centre, Vector3 half, int number, float turn = 0, float below = 0.3f)
    {
        // The stone's number and the seed decide its look, so the same recipe gives the same
        // stones. Shade and moss use different second arguments (3 and 5), or the shade would
        // settle the moss too.
        Vector3 color = r.A * (0.78f + 0.44f * Noise.Random(number, 3, r.Seed));
        bool mossy = Noise.Random(number, 5, r.Seed) < 0.55f;
        shape.Box(centre, half, color, turn, r.Snow > 0 ? Paint.Snow : mossy ? r.B : color * 1.1f, below);
    }

    /// <summary>Drums of a column that still stands whole; beside any other lies one.</summary>
    private const int Whole = 6;

    /// <summary>
    /// Two drums at least, and Whole at most. It must be the first draw from a fresh Chance in both
    /// callers: a draw before it in one of them would put a fallen drum beside a whole column, or
    /// none beside a broken one.
    /// </summary>
    private static int Drums(ref Chance chance) => Whole - 4 + chance.Below(5);

    private static SolidPart? FallenDrum(Recipe r)
    {
        Chance chance = r.Chance;
        // Encloses the lying tube that Column draws from (1.1, 0.3, 0.4) to (1.9, 0.33, 0.9): its
        // middle is at x 1.5 and z 0.65 as well.
        return Drums(ref chance) < Whole ? SolidPart.Box(1, 0.76f, 0.9f, 1.5f, 0.65f) : null;
    }

    private static Shape Column(Recipe r)
    {
        // The shaft is apart from the plinth because Ring takes an empty corner list as the sign
        // that there is no ring below to join.
        Shape shape = new(), shaft = new();
        Chance chance = r.Chance;
        int sides = r.Detail == 0 ? 7 : 14, drums = Drums(ref chance);
        shape.Box(new(0, 0.15f, 0), new(0.75f, 0.2f, 0.75f), r.A * 0.9f, 0, r.Top(r.A));
        float below = 0;
        for (int i = 0; i < drums; i++)
        {
            // The plinth ends at 0.35, where the first drum begins. Drums are 0.81 high at a step
            // of 0.85, and the groove's ring goes in the middle of the 0.04 between: for drum 1 at
            // 1.18, between 1.16 and 1.2.
            float shift = i * chance.Range(-0.02f, 0.02f), foot = 0.35f + i * 0.85f, wide = 0.5f - i * 0.015f;
            Vector3 color = r.A * chance.Range(0.85f, 1.15f);
            // A groove that is closed and dark in itself: no light falls through it or lies on its ledge.
            if (i > 0)
                Ring((shift + below) / 2, foot - 0.02f, wide - 0.035f, r.A * 0.08f, i);
            Ring(shift, foot, wide, color, i);
            Ring(shift, foot + 0.81f, wide - 0.01f, r.A, i);
            below = shift;
        }
        shape.Add(shaft, Matrix4x4.Identity);
        Vector3 end = r.A * 1.2f;
        if (drums == Whole)
        {
            shape.Box(new(0, 5.58f, 0), new(0.72f, 0.17f, 0.72f), r.A, 0, r.Top(r.A));
            return shape;
        }
        // Height and radius are those of the last ring: with 3 drums 2.86 and 0.46, as 2.05 + 0.81
        // and 0.47 - 0.01 give.
        shape.Disc(new(below, drums * 0.85f + 0.31f, 0), Vector3.UnitY, 0.505f - drums * 0.015f, sides, r.Top(end), r.Top(end));
        Vector3 from = new(1.1f, 0.3f, 0.4f), to = new(1.9f, 0.33f, 0.9f);
        shape.Tube(from, to, 0.46f, 0.46f, sides, r.A, r.A * 1.05f, 0, cap: true, inside: end);
        shape.Disc(from, Vector3.Normalize(from - to), 0.46f, sides, end, end);
        return shape;

        // Goes on from the one before.
        void Ring(float x, float y, float radius, Vector3 color, int drum)
        {
            int first = shaft.Corners.Count;
            // One corner more than there are sides: the last lies on the first, and i % sides
            // gives it the same shade, so no seam shows.
            for (int i = 0; i <= sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
                shaft.Add(new(x - sin * radius, y, -cos * radius), new(-sin, 0, -cos), color * (0.72f + 0.5f * Noise.Random(i % sides, drum, 5)));
            }
            for (int i = first; first > 0 && i < first + sides; i++)
                shaft.Quad(i - sides - 1, i - sides, i + 1, i);
        }
    }

    private static Shape Wall(Recipe r)
    {
        Shape shape = new();
        int courses = r.Detail == 0 ? 3 : 6;
        float high = 2.7f / courses;
        for (int j = 0; j < courses; j++)
            for (int i = 0; i < 8; i++)
            {
                // Odd courses shift by 0.3 so that joints don't line up. The noise runs along the
                // wall and makes its broken top; at noise 0 that is 1.375, and courses that start
                // at 0, 0.45, 0.9 and 1.35 are laid.
                float x = -3 + i * 0.78f + j % 2 * 0.3f, top = 2.5f * (0.55f + 0.6f * Noise.At(x * 0.45f, 2, r.Seed));
                if (j * high < top)
                    Stone(shape, r, new(x, (j + 0.5f) * high, 0.04f * Noise.At(i, j, r.Seed)), new(0.385f, high * 0.51f, 0.34f), i * 17 + j, 2 * Noise.At(i * 3.1f, j * 2.7f, r.Seed));
            }
        Chance chance = r.Chance;
        for (int i = 0; i < 5; i++)
            Stone(shape, r, new(chance.Range(-3.4f, 3.4f), 0.12f, chance.Range(0.6f, 1.5f)), new(0.3f, 0.2f, 0.25f), i + 300, chance.Range(0, 90));
        return shape;
    }

    private static Shape Gate(Recipe r)
    {
        Shape shape = new();
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            for (int j = 0; j < 7; j++)
                Stone(shape, r, new(s * 2.4f, j * 0.6f + 0.3f, 0), new(0.72f + j % 2 * 0.06f, 0.305f, 0.62f), j * 2 + s + 1);
        // Wedge stones; the last one to the right fell out long ago.
        for (int i = 0; i < 11; i++)
        {
            if (i == 8)
                continue;
            float angle = MathF.PI * (i + 0.5f) / 11;
            // Built at the origin, then turned and only then moved: the other order would swing
            // the stone around the foot of the gate.
            Shape wedge = new();
            Stone(wedge, r, Vector3.Zero, new(0.6f, 0.4f, 0.6f), i + 40);
            shape.Add(wedge, Matrix4x4.CreateRotationZ(angle) * Matrix4x4.CreateTranslation(MathF.Cos(angle) * 2.4f, 4.15f + MathF.Sin(angle) * 2.4f, 0));
        }
        // A stump of wall that steps down to the left: the tops are at 1.6, 1.18, 0.76 and 0.34,
        // while the feet stay at the ground or just below.
        for (int i = 0; i < 4; i++)
            Stone(shape, r, new(-3.6f - i * 0.8f, 0.8f - i * 0.22f, 0), new(0.4f, 0.8f - i * 0.2f, 0.45f), i + 70);
        return shape;
    }

    private static Shape Tower(Recipe r)
    {
        Shape shape = new();
        int around = r.Detail == 0 ? 9 : 15, courses = r.Detail == 0 ? 8 : 15;
        // Half the width of a stone at radius 3: 0.63 with 15 around.
        float high = 9f / courses, wide = MathF.Tau * 3 / around / 2;
        for (int j = 0; j < courses; j++)
            for (int i = 0; i < around; i++)
            {
                // Noise is read on a circle, not along the angle, so the broken top meets itself
                // after a full turn.
                float angle = (i + j % 2 * 0.5f) * MathF.Tau / around, top = 9 * (0.72f + 0.5f * Noise.At(MathF.Cos(angle) * 1.1f + 3, MathF.Sin(angle) * 1.1f, r.Seed));
                // A doorway towards +Z. It takes one stone out of each low course in both details:
                // four courses of 0.6 near by, two of 1.125 far away.
                bool opening = MathF.Abs(angle - MathF.PI / 2) < 0.28f && j * high < 2.2f;
                if (j * high >= top || opening)
                    continue;
                float lean = 3 - j * high * 0.05f;
                // Joints and the undersides of corners that stand out are less than a pixel high from afar: dark ones would show as broken dashes.
                Stone(shape, r, new(MathF.Cos(angle) * lean, (j + 0.5f) * high, MathF.Sin(angle) * lean), new(wide * 1.03f, high * 0.54f, 0.42f), i * 31 + j, 90 - angle * 180 / MathF.PI, below: 1);
            }
        return shape;
    }
}
