/*
 * Makes the meshes of grass, reeds, wheat, flowers and water lilies, and lists them as kinds. A
 * kind's function takes a recipe and returns a new Shape: Detail (2 near, 0 far) sets how finely
 * it is made, A and B are the ends of its colour range, and the chance varies each plant. The
 * makers add corners first and join them by index after, so they rely on corners being numbered in
 * the order of adding. Tuft and Wheat draw their stems through Blade, while Flower and Lily lay
 * out their own corners.
 */
using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Props;

/// <summary>Tufts and flowers. Their roots take the colour of the ground, so that they grow out of it.</summary>
internal static class Grasses
{
    /// <summary>
    /// Negative red is no real colour, so it can mark a root corner that is to take the ground's
    /// colour. Blade and Flower pass it on unscaled, unlike their other colours, as a shade factor
    /// would change the mark.
    /// </summary>
    private static readonly Vector3 Root = new(-1, 0, 0);

    public static readonly PropKind[] Kinds =
    [
        new("grass", Growth.Grass, "grass", r => Tuft(r, 1)) { Leans = true },
        new("reed", Growth.Grass, "grass", r => Tuft(r, 2.2f)) { Leans = true, Wades = true, IsTall = true, Width = 0.3f, Height = 1.1f },
        new("wheat", Growth.Grass, "grass", Wheat) { Leans = true, IsTall = true, Width = 0.3f, Height = 1 },
        new("flower", Growth.Grass, "grass", Flower) { Leans = true },
        new("lily", Growth.Grass, "grass", Lily) { Floats = true },
    ];

    private static Shape Tuft(Recipe r, float tall)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        // Width makes up for number: 13 blades of 0.017, 8 of 0.03 and 5 of 0.06 add up to 0.22,
        // 0.24 and 0.3, so a tuft does not thin out as detail drops. Change both together.
        int blades = r.Detail switch { 2 => 13, 1 => 8, _ => 5 };
        float thick = r.Detail switch { 2 => 0.017f, 1 => 0.03f, _ => 0.06f } * (tall > 1 ? 1.3f : 1), spread = r.Detail == 2 ? 0.17f : 0.25f;
        for (int i = 0; i < blades; i++)
        {
            float angle = chance.Next() * MathF.Tau, height = chance.Range(0.22f, 0.5f) * tall, bend = chance.Range(0.15f, 0.5f) * height;
            Vector3 foot = new(chance.Range(-spread, spread), -0.03f, chance.Range(-spread, spread)), way = new(MathF.Cos(angle), 0, MathF.Sin(angle));
            Blade(shape, foot, way, thick * chance.Range(0.7f, 1.4f), height, bend, Vector3.Lerp(r.A, r.B, chance.Next()), r.Detail == 2);
        }
        return shape;
    }

    /// <summary>
    /// The tip leans out by bend along way, which must be level and of length one, as turning it a
    /// quarter and scaling it by thick gives half the blade's width. The normal points mostly up,
    /// so that a blade is lit much like the ground and not like an upright card.
    /// </summary>
    private static void Blade(Shape shape, Vector3 foot, Vector3 way, float thick, float height, float bend, Vector3 color, bool jointed)
    {
        Vector3 side = new Vector3(-way.Z, 0, way.X) * thick, normal = Vector3.Normalize(Vector3.UnitY + way * 0.25f), tip = foot + way * bend + new Vector3(0, height, 0);
        int root = shape.Add(foot - side, normal, Root, 0.5f, 0.1f);
        shape.Add(foot + side, normal, Root, 0.5f, 0.1f);
        if (!jointed)
        {
            shape.Triangle(root, root + 1, shape.Add(tip, normal, color * 1.1f, 1, 0.45f, 1));
            return;
        }
        // The joint has 0.6 of the height but 0.35 of the bend, where a straight blade would have
        // 0.6 of both, so the blade rises first and curves over later.
        Vector3 middle = foot + way * bend * 0.35f + new Vector3(0, height * 0.6f, 0);
        shape.Add(middle - side * 0.75f, normal, color * 0.8f, 0.85f, 0.35f, 0.35f);
        shape.Add(middle + side * 0.75f, normal, color * 0.8f, 0.85f, 0.35f, 0.35f);
        // The corners were added as left foot, right foot, left middle, right middle. The last two
        // change places here to go round the quad and not across it.
        shape.Quad(root, root + 1, root + 3, root + 2);
        shape.Triangle(root + 2, root + 3, shape.Add(tip, normal, color * 1.15f, 1, 0.5f, 1));
    }

    private static Shape Wheat(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        int stalks = r.Detail switch { 2 => 15, 1 => 9, _ => 5 };
        float thick = r.Detail switch { 2 => 0.006f, 1 => 0.012f, _ => 0.028f }, plump = r.Detail switch { 2 => 0.009f, 1 => 0.015f, _ => 0.034f };
        for (int i = 0; i < stalks; i++)
        {
            float angle = chance.Next() * MathF.Tau, height = chance.Range(0.7f, 0.95f);
            Vector3 foot = new(chance.Range(-0.28f, 0.28f), 0, chance.Range(-0.28f, 0.28f)), way = new(MathF.Cos(angle), 0, MathF.Sin(angle)), color = Vector3.Lerp(r.A, r.B, chance.Next());
            // With a bend of 0.08 the stalk is 0.074 out at 0.93 of its height, which is where the
            // ear is put, at 0.07. Change these numbers together or the ear comes off.
            Blade(shape, foot, way, thick, height, 0.08f, color * 0.6f, false);
            // The ear bows over, darker where it grows from the stalk.
            Vector3 ear = foot + way * 0.07f + new Vector3(0, height * 0.93f, 0), side = new Vector3(-way.Z, 0, way.X) * plump, end = ear + way * 0.1f + new Vector3(0, 0.13f, 0);
            int at = shape.Add(ear, Vector3.UnitY, color * 0.7f, 0.85f, 0.3f, 0.95f);
            shape.Add(Vector3.Lerp(ear, end, 0.4f) + side, Vector3.UnitY, color, 1, 0.35f, 1);
            shape.Add(end, Vector3.UnitY, color * 1.3f, 1, 0.5f, 1);
            shape.Add(Vector3.Lerp(ear, end, 0.4f) - side, Vector3.UnitY, color * 0.85f, 1, 0.35f, 1);
            shape.Quad(at, at + 1, at + 2, at + 3);
        }
        return shape;
    }

    private static Shape Flower(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        for (int i = 0; i < 6; i++)
        {
            Vector3 head = new(chance.Range(-0.4f, 0.4f), chance.Range(0.24f, 0.52f), chance.Range(-0.4f, 0.4f)), stem = new(0.006f, 0, 0), foot = head with { Y = 0 };
            Vector3 color = Vector3.Lerp(r.A, r.B, chance.Next());
            float size = chance.Range(0.011f, 0.02f) * (r.Detail == 0 ? 1.6f : 1);
            shape.Triangle(shape.Add(foot - stem, Vector3.UnitY, Root, 0.6f, 0.2f), shape.Add(foot + stem, Vector3.UnitY, Root, 0.6f, 0.2f), shape.Add(head, Vector3.UnitY, new Vector3(0.08f, 0.16f, 0.03f), 1, 0.4f, 1));
            int petals = r.Detail == 0 ? 4 : 6, first = shape.Corners.Count;
            for (int k = 0; k < petals; k++)
            {
                float angle = k * MathF.Tau / petals;
                // The sine moves the ring up by 0.75 and along z by 0.7 of size, so the head is
                // tilted and shows from the side as well as from above.
                shape.Add(head + new Vector3(MathF.Cos(angle) * size, 0.012f + 0.75f * size * MathF.Sin(angle), MathF.Sin(angle) * size * 0.7f), Vector3.UnitY, color, 1, 1.1f, 1);
            }
            // From afar a head is a pixel or two.
            if (r.Detail == 0)
            {
                shape.Quad(first, first + 1, first + 2, first + 3);
                continue;
            }
            int eye = shape.Add(head + new Vector3(0, 0.004f, 0), Vector3.UnitY, new Vector3(0.75f, 0.45f, 0.05f), 1, 0.3f, 1);
            // The eye lies 0.008 below the middle of the ring, which makes a shallow cup. The
            // remainder joins the last petal to the first.
            for (int k = 0; k < petals; k++)
                shape.Triangle(eye, first + k, first + (k + 1) % petals);
        }
        return shape;
    }

    /// <summary>Round leaves on the water, some with a blossom.</summary>
    private static Shape Lily(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        int sides = r.Detail == 0 ? 6 : 9;
        for (int i = 0; i < 5; i++)
        {
            Vector3 place = new(chance.Range(-0.9f, 0.9f), 0.02f, chance.Range(-0.9f, 0.9f)), color = Vector3.Lerp(r.A, r.B, chance.Next());
            float size = chance.Range(0.16f, 0.3f), turn = chance.Next() * 6;
            int centre = shape.Add(place, Vector3.UnitY, color * 0.8f), first = shape.Corners.Count;
            for (int k = 0; k <= sides; k++)
            {
                // The rim covers 5.9 of 6.28 radians and leaves a notch of about 22 degrees. It is
                // open, so it has one corner more than it has sides, and the fan does not wrap
                // round.
                float angle = turn + k * 5.9f / sides;
                shape.Add(place + new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * size, Vector3.UnitY, color);
            }
            for (int k = 0; k < sides; k++)
                shape.Triangle(centre, first + k, first + k + 1);
            if (chance.Next() > 0.35f)
                continue;
            for (int k = 0; k < 6; k++)
            {
                Vector3 way = new(MathF.Cos(k * 1.047f), 0, MathF.Sin(k * 1.047f)), side = new(-way.Z * 0.035f, 0.05f, way.X * 0.035f);
                int petal = shape.Add(place, Vector3.UnitY, new Vector3(0.8f, 0.5f, 0.55f), 1, 0.6f);
                shape.Add(place + way * 0.05f + side, Vector3.UnitY, new Vector3(0.9f, 0.7f, 0.75f), 1, 0.6f);
                shape.Add(place + way * 0.1f + new Vector3(0, 0.09f, 0), Vector3.UnitY, new Vector3(1, 0.9f, 0.92f), 1, 0.6f);
                // Only X and Z turn round, and only those of side, as with binds tighter than the
                // sum. Its Y of 0.05 thus lifts both flanks of the petal.
                shape.Add(place + way * 0.05f + side with { X = -side.X, Z = -side.Z }, Vector3.UnitY, new Vector3(0.9f, 0.7f, 0.75f), 1, 0.6f);
                shape.Quad(petal, petal + 1, petal + 2, petal + 3);
            }
        }
        return shape;
    }
}
