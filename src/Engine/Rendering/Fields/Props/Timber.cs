/*
 * Builds the meshes of small props such as logs, fences, crates and boats out of bars, boxes and
 * faces. The table at the top ties a name and its measures to a builder method; the builder gets a
 * recipe, fills a fresh shape and returns it, so no changing state is shared between builds.
 * Chance and seeded noise vary the look, while the recipe's colours A and B paint it. Where a
 * builder looks at the detail, level 0 gets fewer sides. Log and stump share one helper for their
 * sawn ends.
 */
using System.Numerics;
using Windage.Engine.Rendering.Fields.Baking;

namespace Windage.Engine.Rendering.Fields.Props;

/// <summary>Small things of wood and what lies around people's places.</summary>
internal static class Timber
{
    /// <summary>
    /// The measures are written by hand and not taken from the mesh, so a builder and its entry
    /// must change together. The fence's solid box is 5 m long, for example, because its rails
    /// reach 2.5 m to either side of the middle.
    /// </summary>
    public static readonly PropKind[] Kinds =
    [
        new("log", Growth.Solid, "wood", Log) { Contact = 1.1f, Width = 1, Height = 0.5f, Solids = [SolidPart.Box(2.4f, 0.45f, 0.5f)], Leans = true, Wades = true },
        new("stump", Growth.Solid, "wood", Stump) { Contact = 0.8f, Width = 0.35f, Height = 0.6f, Solids = [SolidPart.Post(0.32f, 0.55f)] },
        new("fence", Growth.Solid, "wood", Fence) { Contact = 0.8f, Width = 0.1f, Height = 0.6f, Solids = [SolidPart.Box(5, 1.1f, 0.15f)], Leans = true },
        new("tracks", Growth.Soft, "grass", Tracks) { Contact = 0, Height = 0, IsLarge = true, Drapes = true },
        new("bale", Growth.Solid, "grass", Bale) { Contact = 1.2f, Width = 0.9f, Height = 1.5f, Solids = [SolidPart.Box(1.3f, 1.45f, 1.45f)] },
        new("crate", Growth.Solid, "wood", Crate) { Contact = 0.9f, Width = 0.6f, Height = 1, Solids = [SolidPart.Box(1, 1, 1)] },
        new("barrel", Growth.Solid, "metal", Barrel) { Contact = 0.6f, Width = 0.35f, Height = 0.95f, Solids = [SolidPart.Post(0.32f, 0.95f)] },
        new("boat", Growth.Solid, "wood", Boat) { Contact = 0, Width = 1.4f, Height = 0.7f, Solids = [SolidPart.Box(1.4f, 0.7f, 4.2f)], Floats = true },
        new("pier", Growth.Solid, "wood", Pier) { Contact = 0, Width = 1.5f, Height = 0.9f, Solids = [SolidPart.Box(2.2f, 0.2f, 14, 0, 0, 0.6f)], IsLarge = true, Floats = true },
        new("pole", Growth.Solid, "wood", Pole) { Contact = 0.4f, Width = 0.2f, Height = 7, Solids = [SolidPart.Post(0.14f, 7)] },
        new("lantern", Growth.Solid, "metal", Lantern) { Contact = 0.4f, Width = 0.15f, Height = 3, Solids = [SolidPart.Post(0.1f, 3)], Lamps = [new Lamp(new(0, 2.8f, 0), new(9, 4.6f, 1.6f), 14)] },
        new("cart", Growth.Solid, "wood", Cart) { Contact = 1.5f, Width = 1.2f, Height = 1.2f, Solids = [SolidPart.Box(1.5f, 1.2f, 2.6f)] },
    ];

    private static Shape Log(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        int parts = r.Detail == 0 ? 5 : 15, sides = r.Detail == 0 ? 7 : 14;
        float length = chance.Range(2.2f, 2.9f);
        for (int i = 0; i < parts; i++)
            for (int j = 0; j < sides; j++)
            {
                // The whole-number division i / 3 gives three parts in a row the same shade, so
                // bark shows as long flakes: with 15 parts there are five shades along a side,
                // with 5 parts only two.
                Vector3 bark = r.A * (0.7f + 0.6f * Noise.Random(j, i / 3, r.Seed));
                int at = shape.Corners.Count;
                // The four corners are added anew for this patch and not shared with its
                // neighbours, since a shared corner could not hold two bark shades.
                foreach (var (u, v) in (ReadOnlySpan<(int, int)>)[(i, j), (i + 1, j), (i + 1, j + 1), (i, j + 1)])
                {
                    Vector3 place = Surface(u, v, out Vector3 normal);
                    // Moss follows the upward part of the normal, with noise to fray its edge.
                    // Taking v % sides gives the last column the noise of the first, so the moss
                    // meets itself where the round closes.
                    float moss = Noise.Step(0.25f, 0.75f, normal.Y + 0.45f * Noise.At(place.X * 2.5f, v % sides * 0.6f, r.Seed + 3));
                    // Without snow the top colour covers at most about half of the bark; with snow
                    // it may hide it. The ambient share grows with height from 0.35, which darkens
                    // the side near the ground.
                    shape.Add(place, normal, Vector3.Lerp(bark, r.Top(r.B), moss * (r.Snow > 0 ? 1 : 0.5f)), 0.35f + 0.65f * Noise.Step(0, 0.4f, place.Y));
                }
                shape.Quad(at, at + 1, at + 2, at + 3);
            }
        foreach (int end in (ReadOnlySpan<int>)[0, parts])
        {
            Vector3 normal = new(end == 0 ? -1 : 1, 0, 0), centre = Vector3.Zero;
            // The log is bent and its bark uneven, so the middle of an end is found as the mean of
            // its rim points and not taken from the axis.
            for (int j = 0; j < sides; j++)
                centre += Surface(end, j, out _) / sides;
            // The sawn face stands 1 cm beyond the end of the bark, and its rim is moved by the
            // same amount as its centre, which keeps it flat.
            Rings(shape, centre + normal * 0.01f, normal, sides, j => Surface(end, j, out _) + normal * 0.01f, r.A);
        }
        // Two stubs of broken branches. No inside colour is given, so the tube paints the cut end
        // as a lighter shade of its end colour.
        shape.Tube(new(0.3f, 0.3f, 0), new(0.45f, 0.56f, 0.1f), 0.05f, 0.028f, 7, r.A, r.A * 1.3f, 0, cap: true);
        shape.Tube(new(-0.5f, 0.25f, 0), new(-0.62f, 0.42f, 0.2f), 0.045f, 0.02f, 7, r.A, r.A * 1.3f, 0, cap: true);
        return shape;

        Vector3 Surface(int i, int j, out Vector3 normal)
        {
            // t runs from 0 at one end to 1 at the other, and x from minus half the length to plus
            // half, so the log lies centred on the origin along x.
            float t = i / (float)parts, x = (t - 0.5f) * length, angle = j * MathF.Tau / sides;
            float radius = Noise.Mix(0.27f, 0.19f, t) * (1 + 0.16f * Noise.At(j % sides * 0.9f, x * 2.2f, r.Seed) + 0.07f * (j % 2));
            normal = new Vector3(0, MathF.Cos(angle), MathF.Sin(angle));
            // The two sines bend the axis up and sideways. The seed shifts only the upward bend,
            // so logs differ in how they lie; the radius is then laid off along the normal.
            return new Vector3(x, 0.17f + 0.09f * MathF.Sin(t * 3 + r.Seed), 0.12f * MathF.Sin(t * 4)) + normal * radius;
        }
    }

    /// <summary>Sawn wood: pale, with darker year rings and bark around.</summary>
    private static void Rings(Shape shape, Vector3 centre, Vector3 normal, int sides, Func<int, Vector3> rim, Vector3 bark)
    {
        // Fractions of the way from centre to rim. The close pairs 0.45 and 0.5, and 0.8 and 0.84,
        // make the dark year rings fade out quickly on their outer side.
        ReadOnlySpan<float> rings = [0, 0.45f, 0.5f, 0.8f, 0.84f, 1];
        for (int ring = 0; ring < rings.Length; ring++)
        {
            Vector3 color = ring is 1 or 3 ? bark * 1.5f : ring == 5 ? bark : new Vector3(0.42f, 0.27f, 0.13f);
            // One corner more than there are sides, as the last repeats the first direction and
            // closes the round. On ring 0 they all fall on the centre.
            for (int j = 0; j <= sides; j++)
                shape.Add(Vector3.Lerp(centre, rim(j), rings[ring]), normal, color, 0.85f);
            for (int j = 0; j < sides && ring > 0; j++)
            {
                // Finds corner j of the ring before, counting back from the end of the list. With
                // 7 sides a ring has 8 corners, so after ring 1 the inner ones are 0 to 7 and the
                // outer 8 to 15, and j = 2 joins 2, 3, 11 and 10. Nothing else may be added to the
                // shape between two rings.
                int at = shape.Corners.Count - 2 * (sides + 1) + j;
                shape.Quad(at, at + 1, at + sides + 2, at + sides + 1);
            }
        }
    }

    private static Shape Stump(Recipe r)
    {
        Shape shape = new();
        int sides = r.Detail == 0 ? 7 : 12;
        Vector3 Rim(int j, float radius, float y)
        {
            // Below 0.5 m the foot spreads, most at each third corner, which makes roots. At y =
            // -0.2 a radius of 0.42 grows to about 0.60 there and to 0.46 elsewhere; at 0.5 the
            // factor is 1, so the top stays round.
            float angle = j % sides * MathF.Tau / sides, root = 1 + 0.3f * MathF.Max(0, 0.5f - y) * (j % 3 == 0 ? 2 : 0.4f);
            return new Vector3(MathF.Cos(angle) * radius * root, y, MathF.Sin(angle) * radius * root);
        }
        for (int j = 0; j < sides; j++)
        {
            Vector3 bark = r.A * (0.7f + 0.6f * Noise.Random(j, 0, r.Seed));
            // The last argument only tells the face which way is out; its length does not matter.
            // The foot starts 0.2 m below the ground so that no gap shows on a slope.
            shape.Face(Rim(j, 0.42f, -0.2f), Rim(j + 1, 0.42f, -0.2f), Rim(j + 1, 0.3f, 0.5f), Rim(j, 0.3f, 0.5f), bark, 0.8f, Rim(j, 1, 0));
        }
        Rings(shape, new Vector3(0, 0.5f, 0), Vector3.UnitY, sides, j => Rim(j, 0.3f, 0.5f), r.A);
        return shape;
    }

    private static Shape Fence(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        Vector3? top = r.Snow > 0 ? Paint.Snow : null;
        // Posts stand 2.4 m apart and reach from about 0.2 m under the ground to 1.3 m above it.
        for (int i = 0; i < 3; i++)
            shape.Box(new(-2.4f + i * 2.4f, 0.55f, 0), new(0.08f, 0.75f + chance.Range(-0.05f, 0.05f), 0.08f), r.A * chance.Range(0.8f, 1.2f), chance.Range(-20, 20), top);
        // The rails sit forward of the post centres, and a small turn makes them crooked: at 1.1
        // degrees an end moves by about 5 cm.
        shape.Box(new(0, 0.95f, 0.07f), new(2.5f, 0.06f, 0.03f), r.A * 1.15f, chance.Range(-0.6f, 0.6f), top);
        shape.Box(new(0, 0.5f, 0.07f), new(2.5f, 0.06f, 0.03f), r.A, chance.Range(-1.1f, 1.1f), top);
        return shape;
    }

    /// <summary>Prints in snow, sand or mud, leading away.</summary>
    private static Shape Tracks(Recipe r)
    {
        Shape shape = new();
        for (int i = 0; i < 44; i++)
        {
            // Left and right prints alternate 0.11 m from a line that winds gently. The last, at
            // 43 * 0.42, lies some 18 m from the origin. The 3 cm of height keep the prints off
            // the ground's own surface.
            Vector3 place = new((i % 2 == 0 ? -0.11f : 0.11f) + 0.5f * MathF.Sin(i * 0.16f), 0.03f, i * 0.42f);
            int centre = shape.Add(place, Vector3.UnitY, r.A * 0.55f, 0.7f);
            for (int j = 0; j < 8; j++)
            {
                float angle = j * MathF.Tau / 8;
                // The rim is 2 mm higher than the dark middle. Points 0 to 4 lie on the +z side or
                // at its edge and are darker than the other three, which makes the print look
                // pressed in.
                shape.Add(place + new Vector3(MathF.Cos(angle) * 0.065f, 0.002f, MathF.Sin(angle) * 0.11f), Vector3.UnitY, r.A * (j < 5 ? 0.8f : 1.05f));
            }
            for (int j = 0; j < 8; j++)
                shape.Triangle(centre, centre + 1 + j, centre + 1 + (j + 1) % 8);
        }
        return shape;
    }

    /// <summary>Rolled straw, lying on its side.</summary>
    private static Shape Bale(Recipe r)
    {
        Shape shape = new();
        int sides = r.Detail == 0 ? 9 : 18;
        const float radius = 0.75f, half = 0.62f;
        for (int j = 0; j < sides; j++)
        {
            Vector3 a = Rim(j), b = Rim(j + 1), color = Vector3.Lerp(r.A, r.B, Noise.Random(j, 0, r.Seed));
            // The rim circle has its middle at height radius, so the bale rests on the ground;
            // taking that height off a gives the direction outward from the axis.
            shape.Face(a with { X = -half }, b with { X = -half }, b with { X = half }, a with { X = half }, color, 0.5f + 0.5f * Noise.Step(0, 0.7f, a.Y), a - new Vector3(0, radius, 0));
        }
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            Vector3 normal = new(side, 0, 0), centre = new(side * half, radius, 0);
            for (int ring = 0; ring < 5; ring++)
            {
                for (int j = 0; j <= sides; j++)
                    shape.Add(Vector3.Lerp(centre, Rim(j) with { X = side * half }, ring / 4f), normal, Vector3.Lerp(r.A, r.B, ring % 2 == 0 ? 0.9f : 0.1f), 0.9f);
                for (int j = 0; j < sides && ring > 0; j++)
                {
                    // Counts back over two rings of sides + 1 corners, as the year rings do, so a
                    // ring must be added whole before it is joined.
                    int at = shape.Corners.Count - 2 * (sides + 1) + j;
                    shape.Quad(at, at + 1, at + sides + 2, at + sides + 1);
                }
            }
        }
        return shape;

        static Vector3 RimAt(float angle) => new(0, radius + MathF.Sin(angle) * radius, MathF.Cos(angle) * radius);
        Vector3 Rim(int j) => RimAt(j * MathF.Tau / sides);
    }

    private static Shape Crate(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        float turn = chance.Range(-25, 25);
        shape.Box(new(0, 0.5f, 0), new(0.46f, 0.46f, 0.46f), r.A, turn, r.Top(r.A));
        // A box turns about its own centre, so turning the bars one by one would leave them in the
        // wrong places. The frame is built straight and then turned as a whole, by the same angle
        // as the body.
        Matrix4x4 turned = Matrix4x4.CreateRotationY(turn * MathF.PI / 180);
        Shape frame = new();
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            foreach (int z in (ReadOnlySpan<int>)[-1, 1])
            {
                frame.Box(new(x * 0.46f, 0.5f, z * 0.46f), new(0.05f, 0.5f, 0.05f), r.B);
                // Here x chooses bottom or top and not a side: -1 gives height 0.05, +1 gives
                // 0.95. The next bar uses z in the same way, so four rounds with three bars each
                // make the twelve edges.
                frame.Box(new(0, 0.5f + x * 0.45f, z * 0.46f), new(0.44f, 0.05f, 0.05f), r.B);
                frame.Box(new(x * 0.46f, 0.5f + z * 0.45f, 0), new(0.05f, 0.05f, 0.44f), r.B);
            }
        shape.Add(frame, turned);
        return shape;
    }

    private static Shape Barrel(Recipe r)
    {
        Shape shape = new();
        int sides = r.Detail == 0 ? 7 : 12;
        // An entry sets the height and radius where a section begins and whether that section is a
        // hoop; the last one only ends the section before it. The hoops thus run from 0.12 to 0.2
        // and from 0.72 to 0.8.
        ReadOnlySpan<(float Y, float Radius, bool Hoop)> rings = [(0, 0.26f, false), (0.12f, 0.3f, true), (0.2f, 0.31f, false), (0.47f, 0.34f, false), (0.72f, 0.31f, true), (0.8f, 0.3f, false), (0.92f, 0.27f, false)];
        for (int i = 0; i + 1 < rings.Length; i++)
            shape.Tube(new(0, rings[i].Y, 0), new(0, rings[i + 1].Y, 0), rings[i].Radius, rings[i + 1].Radius, sides, rings[i].Hoop ? r.B : r.A, rings[i].Hoop ? r.B : r.A, 0, cap: i + 2 == rings.Length);
        return shape;
    }

    private static Shape Boat(Recipe r)
    {
        Shape shape = new();
        const int parts = 8;
        (float Half, float Keel, float Rim)[] ribs = new (float, float, float)[parts + 1];
        for (int i = 0; i <= parts; i++)
        {
            float t = i / (float)parts * 2 - 1;
            // The half width is 0.8 amidships and 0.02 at the ends. The power 3 towards +z narrows
            // the bow sooner than the 5 does the stern: at t = 0.5 it is about 0.73, at -0.5 about
            // 0.78. The maximum with 0 keeps rounding from handing a negative base to the root,
            // which would give NaN. Keel and rim both rise towards the ends.
            ribs[i] = (0.78f * MathF.Pow(MathF.Max(0, 1 - MathF.Abs(MathF.Pow(t, t > 0 ? 3 : 5))), 0.7f) + 0.02f, -0.22f + 0.3f * t * t * t * t, 0.42f + 0.28f * t * t);
        }
        for (int i = 0; i < parts; i++)
        {
            float z0 = (i / (float)parts - 0.5f) * 4.2f, z1 = ((i + 1) / (float)parts - 0.5f) * 4.2f;
            var (a, b) = (ribs[i], ribs[i + 1]);
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            {
                Vector3 outward = new(s, 0, 0);
                // From keel to rim come the bottom, the side, the top strip and the inner wall.
                // The direction given last turns the normals, and for the inner wall it points
                // inward and up.
                shape.Face(new(0, a.Keel, z0), new(0, b.Keel, z1), new(s * b.Half * 0.8f, b.Keel + 0.22f, z1), new(s * a.Half * 0.8f, a.Keel + 0.22f, z0), r.A * 0.7f, 0.6f, outward - Vector3.UnitY);
                shape.Face(new(s * a.Half * 0.8f, a.Keel + 0.22f, z0), new(s * b.Half * 0.8f, b.Keel + 0.22f, z1), new(s * b.Half, b.Rim - 0.1f, z1), new(s * a.Half, a.Rim - 0.1f, z0), r.A, 1, outward);
                shape.Face(new(s * a.Half, a.Rim - 0.1f, z0), new(s * b.Half, b.Rim - 0.1f, z1), new(s * b.Half, b.Rim, z1), new(s * a.Half, a.Rim, z0), r.B, 1, outward);
                shape.Face(new(s * a.Half * 0.93f, a.Rim, z0), new(s * b.Half * 0.93f, b.Rim, z1), new(0, b.Keel + 0.12f, z1), new(0, a.Keel + 0.12f, z0), r.A * 0.55f, 0.7f, -outward + Vector3.UnitY);
            }
        }
        foreach (float z in (ReadOnlySpan<float>)[-0.9f, 0.5f])
            shape.Box(new(0, 0.3f, z), new(0.68f, 0.025f, 0.14f), r.B * 0.8f);
        return shape;
    }

    /// <summary>A jetty on posts, leading away; its deck lies above the water.</summary>
    private static Shape Pier(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        for (int i = 0; i < 35; i++)
            shape.Box(new(chance.Range(-0.04f, 0.04f), 0.72f, -7 + i * 0.41f), new(1.1f, 0.035f, 0.18f), r.A * chance.Range(0.75f, 1.2f), chance.Range(-1, 1), r.Snow > 0 ? Paint.Snow : null);
        for (int i = 0; i < 5; i++)
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                shape.Tube(new(s * 1.05f, -2.5f, -6.6f + i * 3.3f), new(s * 1.05f, chance.Range(0.95f, 1.25f), -6.6f + i * 3.3f), 0.11f, 0.1f, 7, r.A * 0.5f, r.B, 0, cap: true);
        return shape;
    }

    private static Shape Pole(Recipe r)
    {
        Shape shape = new();
        shape.Tube(new(0, -0.3f, 0), new(0, 7, 0), 0.14f, 0.09f, 7, r.A * 0.8f, r.A, 0, cap: true);
        shape.Box(new(0, 6.3f, 0), new(1, 0.07f, 0.06f), r.A, 0, r.Top(r.A));
        foreach (float x in (ReadOnlySpan<float>)[-0.85f, -0.4f, 0.4f, 0.85f])
            shape.Box(new(x, 6.45f, 0), new(0.05f, 0.09f, 0.05f), r.B);
        return shape;
    }

    private static Shape Lantern(Recipe r)
    {
        Shape shape = new();
        shape.Tube(new(0, -0.2f, 0), new(0, 2.7f, 0), 0.07f, 0.045f, 7, r.A, r.A);
        // Colour values above 1 make the lamp look lit. The lantern's entry in the table puts its
        // light at height 2.8, inside this box, so move both together.
        shape.Box(new(0, 2.88f, 0), new(0.12f, 0.17f, 0.12f), new Vector3(5.5f, 2.9f, 0.9f));
        shape.Box(new(0, 3.08f, 0), new(0.17f, 0.04f, 0.17f), r.A);
        return shape;
    }

    private static Shape Cart(Recipe r)
    {
        Shape shape = new();
        shape.Box(new(0, 0.75f, 0), new(0.65f, 0.05f, 1.25f), r.A);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(new(s * 0.65f, 1, 0), new(0.03f, 0.25f, 1.25f), r.A * 1.1f);
            shape.Beam(new(s * 0.35f, 0.7f, 1.2f), new(s * 0.3f, 0.15f, 2.9f), 0.08f, r.A * 0.9f);
            // The hub is as high as the wheel's radius of 0.55, which sets the wheel on the
            // ground.
            Vector3 hub = new(s * 0.85f, 0.55f, -0.2f);
            for (int i = 0; i < 12; i++)
            {
                Vector3 a = Spoke(i), b = Spoke(i + 1);
                shape.Beam(hub + a, hub + b, 0.08f, r.B);
                // Twelve straight pieces make the rim, but only the even ones get a spoke, so
                // there are six.
                if (i % 2 == 0)
                    shape.Beam(hub, hub + a, 0.045f, r.B * 1.1f);
            }
        }
        return shape;

        static Vector3 Spoke(int i) => new(0, MathF.Sin(i * MathF.Tau / 12) * 0.55f, MathF.Cos(i * MathF.Tau / 12) * 0.55f);
    }
}
