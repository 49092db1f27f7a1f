/*
 * Makes rocks, cliffs, buttes, arches and graves from a recipe. A rock is a ball cut by planes,
 * which Chiselled shades with partly smoothed normals. Cliff, butte and arch are grids of points
 * that go round and close on themselves, coloured by Bed and handed to Facet, which gives each
 * triangle one flat normal. Facet takes the outside from the order of the corners, while Chiselled
 * turns normals away from the origin, so the two can't be exchanged. OnTop lays moss or snow on
 * both sorts.
 */
using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Props;

/// <summary>Rocks, cliffs and gravestones.</summary>
internal static class Stones
{
    /// <summary>
    /// The rock has a box although IsHull makes bodies meet its own shape: setting Solids also
    /// works out Reach, here 1.17 m. Posts don't count for that, so the butte's Reach stays
    /// negative.
    /// </summary>
    public static readonly PropKind[] Kinds =
    [
        new("rock", Growth.Solid, "rock", Rock) { Contact = 1.3f, Width = 1.1f, Height = 0.95f, Solids = [SolidPart.Box(1.7f, 0.95f, 1.6f)], IsHull = true, Leans = true, Wades = true, IsClosed = true },
        new("cliff", Growth.Solid, "rock", Cliff) { Contact = 4, Width = 12, Height = 15, Solids = [SolidPart.Box(21, 14, 8)], IsLarge = true, IsClosed = true },
        new("butte", Growth.Solid, "rock", Butte) { Contact = 9, Width = 7, Height = 16, Solids = [SolidPart.Post(6.5f, 15)], IsLarge = true, IsClosed = true },
        new("arch", Growth.Solid, "rock", Arch) { Contact = 3, Width = 8, Height = 9, Solids = [SolidPart.Box(3, 7, 3, -6), SolidPart.Box(3, 7, 3, 6)], IsLarge = true },
        new("grave", Growth.Solid, "rock", Grave) { Contact = 0.8f, Width = 0.4f, Height = 1.2f, Solids = [SolidPart.Box(0.8f, 1.2f, 0.3f)] },
    ];

    /// <summary>
    /// Moss covers three quarters at most, so stone shows through; snow covers as much as the
    /// recipe's Snow says.
    /// </summary>
    private static Vector3 OnTop(Recipe r, Vector3 color, float up) => Vector3.Lerp(color, r.Top(r.B), up * (r.Snow > 0 ? r.Snow : 0.75f));

    /// <summary>A ball chopped into facets by planes.</summary>
    private static Shape Rock(Recipe r)
    {
        // All draws come before Detail is looked at, so a rock keeps its size and cuts when its
        // detail changes.
        Chance chance = r.Chance;
        Vector3 size = new(chance.Range(0.8f, 1.4f), chance.Range(0.55f, 0.9f), chance.Range(0.8f, 1.2f));
        (Vector3 Normal, float Distance)[] cuts = new (Vector3, float)[9];
        // Normals point down by little or not at all, so the cuts shape mainly the top and the
        // sides.
        for (int i = 0; i < cuts.Length; i++)
            cuts[i] = (Vector3.Normalize(new Vector3(chance.Range(-1, 1), chance.Range(-0.3f, 1), chance.Range(-1, 1))), chance.Range(0.62f, 0.86f));
        var (ball, triangles) = Shape.Ball(r.Detail == 0 ? 1 : 2);
        Vector3[] points = [.. ball.Select(p =>
        {
            Vector3 q = p;
            // A point beyond a plane is drawn back onto it along the normal: at 1 with the plane
            // at 0.7 it moves by 0.3. Points within stay. Each cut works on what the last one
            // left.
            foreach (var (normal, distance) in cuts)
                q -= normal * MathF.Max(Vector3.Dot(q, normal) - distance, 0);
            q *= 1 + 0.07f * Noise.At(p.X * 3 + r.Seed % 97, p.Y * 3 + p.Z * 2, r.Seed);
            q *= new Vector3(1 + 0.4f * Drift(r, p), 1, 1 + 0.4f * Drift(r, p));
            // The middle of the ball ends up at 0.35 of the height factor, so its lower part is
            // sunk in the ground.
            return q * size + new Vector3(0, size.Y * 0.35f, 0);
        })];
        return Chiselled(r, ball, points, triangles);
    }

    /// <summary>Snow has blown against its foot, and leads over to the ground: a bare one would seem to hover over the white.</summary>
    /// <param name="ball">The point before it was cut.</param>
    private static float Drift(Recipe r, Vector3 ball) => r.Snow * Noise.Step(0, -0.4f, ball.Y);

    /// <summary>Sharp where two cuts meet, even in between: a shade and an edge for each triangle would make a chequered ball of it.</summary>
    /// <param name="ball">The points before they were cut: how far up each is.</param>
    private static Shape Chiselled(Recipe r, Vector3[] ball, Vector3[] points, int[] triangles)
    {
        Vector3[] normals = new Vector3[triangles.Length / 3];
        for (int i = 0; i < normals.Length; i++)
        {
            Vector3 a = points[triangles[i * 3]], b = points[triangles[i * 3 + 1]], c = points[triangles[i * 3 + 2]], across = Vector3.Cross(b - a, c - a);
            // Cuts can press a triangle flat. It gets a zero normal, which adds nothing to its
            // neighbours and keeps it out of the shape. The others are turned away from the
            // origin, which works as the rock lies around it.
            normals[i] = across.LengthSquared() < 1e-10f ? Vector3.Zero : Vector3.Normalize(Vector3.Dot(across, a + b + c) < 0 ? -across : across);
        }
        // From each point to the normals of all triangles that touch it, the asking triangle's own
        // among them.
        ILookup<int, Vector3> around = Enumerable.Range(0, triangles.Length).ToLookup(i => triangles[i], i => normals[i / 3]);
        Shape shape = new();
        for (int i = 0; i < triangles.Length; i++)
        {
            Vector3 own = normals[i / 3], normal = own, p = points[triangles[i]];
            if (own == Vector3.Zero)
                continue;
            // Neighbours within about 18 degrees (cosine 0.95) count in full and those beyond
            // about 37 (cosine 0.8) not at all: gentle bends get smooth and edges between cuts
            // stay sharp.
            foreach (Vector3 next in around[triangles[i]])
                normal += next * Noise.Step(0.8f, 0.95f, Vector3.Dot(next, own));
            float stain = Noise.At(p.X * 1.7f + p.Y, p.Z * 1.7f - p.Y, r.Seed + 1), drift = Drift(r, ball[triangles[i]]);
            // Drifted snow takes the light as level ground does, so its normal leans to upright.
            normal = Vector3.Normalize(Vector3.Lerp(Vector3.Normalize(normal), Vector3.UnitY, drift));
            // Height on the uncut ball weighs more than the slope, so moss spreads evenly over the
            // top and doesn't jump from facet to facet.
            float top = Noise.Step(0.3f, 0.6f, 0.65f * ball[triangles[i]].Y + 0.35f * normal.Y + 0.1f * stain);
            shape.Add(p, normal, OnTop(r, r.A * (1 + 0.15f * stain), MathF.Max(top, drift)), 0.45f + 0.55f * MathF.Max(Noise.Step(-0.1f, 0.6f, p.Y), drift));
            // Corners aren't shared between triangles. A flat triangle skips all three of its
            // corners, so the last three added belong together.
            if (i % 3 == 2)
                shape.Triangle(shape.Corners.Count - 3, shape.Corners.Count - 2, shape.Corners.Count - 1);
        }
        return shape;
    }

    /// <summary>Its corners go clockwise for whoever stands outside: in deep cracks nothing else tells where that is.</summary>
    private static void Facet(Shape shape, Recipe r, int number, Vector3 a, Vector3 b, Vector3 c, Vector3 color, float contact)
    {
        // Not turned round if it points inwards: callers must give the corners in the right order.
        Vector3 normal = Vector3.Cross(b - a, c - a);
        if (normal.LengthSquared() < 1e-10f)
            return;
        normal = Vector3.Normalize(normal);
        Vector3 paint = OnTop(r, color, Noise.Step(0.45f, 0.85f, normal.Y + 0.15f * (Noise.Random(number, 1, r.Seed) - 0.5f)));
        int at = shape.Corners.Count;
        foreach (Vector3 p in (ReadOnlySpan<Vector3>)[a, b, c])
            shape.Add(p, normal, paint, 0.45f + 0.55f * Noise.Step(-0.1f, contact, p.Y));
        shape.Triangle(at, at + 1, at + 2);
    }

    /// <summary>Beds of hard and soft stone: hard ones stand out.</summary>
    private static (float Out, Vector3 Color) Bed(Recipe r, float height)
    {
        // Beds are 1.25 m thick: height 3 is in bed 2, from 2.5 to 3.75. The seed has no part in
        // it, so beds of the same colours run on at the same height from one prop to the next.
        int bed = (int)MathF.Floor(height * 0.8f);
        return (Noise.Random(bed, 7, 3), Vector3.Lerp(r.A, r.B, 0.15f + 0.6f * Noise.Random(bed, 3, 11)) * (0.86f + 0.28f * Noise.Random(bed, 5, 2)));
    }

    private static Shape Cliff(Recipe r) => Massif(r, 11, 4.5f, 15);

    private static Shape Butte(Recipe r) => Massif(r, 6, 6, 16);

    /// <summary>A block of layered stone, split by cracks, on a skirt of fallen rubble.</summary>
    private static Shape Massif(Recipe r, float halfWidth, float halfDepth, float height)
    {
        Shape shape = new();
        int around = r.Detail == 0 ? 16 : 34, rows = r.Detail == 0 ? 7 : 14;
        Vector3[,] points = new Vector3[around + 1, rows + 1];
        for (int i = 0; i <= around; i++)
        {
            // The last column repeats the first through i % around, so the block closes without a
            // gap.
            float angle = i % around * MathF.Tau / around;
            var (sin, cos) = MathF.SinCos(angle);
            // Rounder than a box, squarer than an egg.
            Vector3 away = new(sin, 0, cos), rim = new Vector3(MathF.CopySign(MathF.Pow(MathF.Abs(sin), 0.6f), sin) * halfWidth, 0, MathF.CopySign(MathF.Pow(MathF.Abs(cos), 0.6f), cos) * halfDepth);
            // Where the noise crosses zero, crack falls to 0 and the stone steps back by 1.4 m. It
            // depends on the place along the rim alone, so a crack runs up the whole face.
            float crack = MathF.Pow(MathF.Abs(Noise.At(rim.X * 0.42f + r.Seed % 31, rim.Z * 0.42f, r.Seed)), 0.6f), tall = height * (0.9f + 0.16f * Noise.At(rim.X * 0.16f, rim.Z * 0.16f + 5, r.Seed + 2));
            for (int j = 0; j <= rows; j++)
            {
                // Rubble reaches out 4.2 m at the foot, 1.3 m at v = 0.2 and ends at v = 0.385.
                float v = j / (float)rows, y = v * tall, rubble = MathF.Pow(MathF.Max(0, 1 - v * 2.6f), 1.6f) * 4.2f;
                // Cracks fade in between v = 0.1 and 0.35, which leaves the rubble whole; the last
                // term draws the top in by 0.9 m.
                float reach = rubble + (Bed(r, y).Out - 0.5f) * 0.9f + (crack * 2.4f - 1.4f) * Noise.Step(0.1f, 0.35f, v) + 0.35f * Noise.At(i % around * 0.9f, y * 0.6f, r.Seed + 1) - v * 0.9f;
                // The lowest row goes 5 m down, so that no gap opens under the foot on a slope.
                points[i, j] = rim + away * reach + new Vector3(0, j == 0 ? -5 : y, 0);
            }
        }
        for (int i = 0; i < around; i++)
            for (int j = 0; j < rows; j++)
            {
                // The sunken row would pull the mean below the ground, hence the 0. Both triangles
                // of a square share one shade but for the 0.96.
                Vector3 color = Bed(r, MathF.Max((points[i, j].Y + points[i + 1, j + 1].Y) / 2, 0)).Color * (0.92f + 0.16f * Noise.Random(i, j, r.Seed));
                // At angle 0 the face looks to +Z, the next column lies towards +X and the next
                // row up: X cross Y gives +Z, outwards.
                Facet(shape, r, i * 99 + j, points[i, j], points[i + 1, j], points[i + 1, j + 1], color, 3);
                Facet(shape, r, i * 99 + j + 50, points[i, j], points[i + 1, j + 1], points[i, j + 1], color * 0.96f, 3);
            }
        // The rim varies in height, so the top is a fan of triangles to one point in the middle.
        Vector3 crown = new(0, height, 0);
        for (int i = 0; i < around; i++)
            Facet(shape, r, i, points[i, rows], points[i + 1, rows], crown, Bed(r, height).Color, 3);
        return shape;
    }

    /// <summary>A natural bridge of stone.</summary>
    private static Shape Arch(Recipe r)
    {
        Shape shape = new();
        int along = r.Detail == 0 ? 12 : 26, around = r.Detail == 0 ? 6 : 10;
        Vector3[,] points = new Vector3[along + 1, around + 1];
        Vector3[] spine = new Vector3[along + 1];
        for (int i = 0; i <= along; i++)
        {
            // 1 at both feet and 0 at the crown; the cube keeps it small between: 0.125 at a
            // quarter of the way.
            float t = i / (float)along, angle = MathF.PI * t, leg = MathF.Pow(MathF.Abs(t * 2 - 1), 3);
            Vector3 out_ = Vector3.Normalize(new Vector3(-MathF.Cos(angle), MathF.Sin(angle) * 0.8f, 0));
            // The leg term sets both ends 2 m under the ground. Nothing closes the tube there, so
            // they must stay buried.
            spine[i] = new Vector3(-MathF.Cos(angle) * 6.5f + 0.5f * Noise.At(i * 0.4f, 1, r.Seed), MathF.Sin(angle) * 7.6f - leg * 2, 0.6f * Noise.At(i * 0.3f, 9, r.Seed));
            for (int j = 0; j <= around; j++)
            {
                // About 3.1 m thick at the feet and 1.1 m at the crown, before noise and beds.
                float turn = j % around * MathF.Tau / around, size = 1.1f + leg * 2 + 0.55f * Noise.At(i * 0.5f, j % around * 0.9f, r.Seed) + (Bed(r, MathF.Max(spine[i].Y, 0)).Out - 0.5f) * 0.5f;
                points[i, j] = spine[i] + (out_ * MathF.Cos(turn) + Vector3.UnitZ * MathF.Sin(turn)) * size;
            }
        }
        for (int i = 0; i < along; i++)
            for (int j = 0; j < around; j++)
            {
                Vector3 color = Bed(r, MathF.Max((points[i, j].Y + points[i + 1, j + 1].Y) / 2, 0)).Color * (0.92f + 0.16f * Noise.Random(i, j, r.Seed));
                // The corners go the other way round than in Massif, because here i runs along the
                // arch and j around it: this order points outwards.
                Facet(shape, r, i * 40 + j, points[i, j], points[i + 1, j + 1], points[i + 1, j], color, 2);
                Facet(shape, r, i * 40 + j + 19, points[i, j], points[i, j + 1], points[i + 1, j + 1], color * 0.95f, 2);
            }
        return shape;
    }

    private static Shape Grave(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        float turn = chance.Range(-7, 7);
        if (chance.Next() < 0.35f)
        {
            shape.Box(new(0, 0.75f, 0), new(0.09f, 0.8f, 0.07f), r.A, turn);
            shape.Box(new(0, 1.05f, 0), new(0.38f, 0.09f, 0.07f), r.A, turn);
        }
        else
        {
            shape.Box(new(0, 0.4f, 0), new(0.36f, 0.45f, 0.09f), r.A, turn, r.B);
            // Its radius is the slab's half width and its length the slab's depth, so the upper
            // half makes a round head, up to 1.18 m.
            shape.Tube(new(0, 0.82f, -0.09f), new(0, 0.82f, 0.09f), 0.36f, 0.36f, 12, r.A, r.A, 0, cap: true);
        }
        shape.Box(new(0, 0.05f, 0), new(0.5f, 0.1f, 0.25f), r.A * 0.8f, turn, r.B);
        return shape;
    }
}
