/*
 * Makes the meshes of trees, bushes, cacti and ferns, with snow on pines and leafy crowns, and
 * lists them as kinds with their sizes and solid posts. A kind's function takes a recipe and
 * returns a new Shape. Detail (2 near, 0 far) sets the number of parts and the chance varies them,
 * so the order of the draws is part of the result. Pine stacks cones through Skirt, while Leafy
 * builds broadleaf, acacia, birch and bush from a Crown: it places the balls first and then covers
 * them through Leaf and Heap. The other makers use local functions for their limbs and curves.
 */
using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Props;

/// <summary>Trees and bushes.</summary>
internal static class Plants
{
    /// <summary>
    /// Four kinds share this array, so a change to it changes them all. It must stay above Kinds,
    /// which reads it while static fields are set in the order of the text. The crowns may stand
    /// further down, as they are read only when a maker runs.
    /// </summary>
    private static readonly SolidPart[] Trunk = [SolidPart.Post(0.3f, 4)];

    public static readonly PropKind[] Kinds =
    [
        new("pine", Growth.Tree, "wood", r => Pine(r, r.Chance.Range(0.9f, 1.6f))) { Contact = 2.6f, Width = 1.7f, Height = 10, Solids = Trunk, IsClosed = true },
        new("tallpine", Growth.Tree, "wood", r => Pine(r, r.Chance.Range(4, 5.2f))) { Contact = 2, Width = 0.5f, Height = 10, Solids = Trunk, IsClosed = true },
        new("broadleaf", Growth.Tree, "wood", r => Leafy(r, Round)) { Contact = 3.4f, Width = 2.9f, Height = 7.5f, Solids = Trunk, IsClosed = true },
        new("acacia", Growth.Tree, "wood", r => Leafy(r, Umbrella)) { Contact = 3.4f, Width = 3.6f, Height = 7, Solids = Trunk, IsClosed = true },
        new("birch", Growth.Tree, "wood", r => Leafy(r, Birch)) { Contact = 2.6f, Width = 1.7f, Height = 8, Solids = [SolidPart.Post(0.2f, 4)], IsClosed = true },
        new("bush", Growth.Soft, "grass", r => Leafy(r, r.Snow > 0 ? SnowyBush : Bush)) { Contact = 1.2f, Width = 1.1f, Height = 1.3f, IsClosed = true },
        new("dead", Growth.Tree, "wood", Dead) { Contact = 1, Width = 0.5f, Height = 4, Solids = [SolidPart.Post(0.25f, 3)], Wades = true, IsClosed = true },
        new("palm", Growth.Tree, "wood", Palm) { Contact = 2, Width = 0.6f, Height = 7, Solids = [SolidPart.Post(0.22f, 6)] },
        new("cactus", Growth.Solid, "wood", Cactus) { Contact = 0.8f, Width = 0.6f, Height = 4, Solids = [SolidPart.Post(0.3f, 4)], IsClosed = true },
        new("fern", Growth.Soft, "grass", Fern) { Contact = 0.9f, Width = 0.6f, Height = 0.7f, Leans = true },
    ];

    /// <summary>Tiers of drooping branches. Snow lies on top as a second, shorter skirt, so that the green fringe stays sharp.</summary>
    private static Shape Pine(Recipe r, float lowest)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        int tiers = r.Detail switch { 2 => 13, 1 => 9, _ => 6 }, branches = r.Detail switch { 2 => 11, 1 => 8, _ => 5 }, rim = branches * 2;
        const float height = 10;
        // Trees that grew up among others are slim, and bare below.
        float width = chance.Range(2, 2.6f) * (lowest > 3 ? 0.72f : 1);
        shape.Tube(new(0, -0.5f, 0), new(0, height * 0.8f, 0), 0.26f, 0.05f, r.Detail == 0 ? 4 : 7, Paint.Bark * 0.7f, Paint.Bark * (lowest > 3 ? 1.8f : 1), 0.5f);
        // The array is filled anew for each tier. That works because Skirt puts the corners into
        // the shape before the next tier overwrites them.
        Corner[] skirt = new Corner[rim];
        for (int tier = tiers - 1; tier >= 0; tier--)
        {
            // Here t is 0 at the lowest tier and stays below 1 at the highest. Radius shrinks and
            // sway grows with it, so the treetop is slim and moves most.
            float t = tier / (float)tiers, y = lowest + (height - lowest) * MathF.Pow(t, 0.92f);
            float radius = width * MathF.Pow(1 - t, 0.8f) * chance.Range(0.88f, 1.1f) + 0.12f, droop = radius * 0.34f, sway = 0.15f + t * 0.85f;
            // A tier's top reaches 1.75 tier steps above its rim, so that it ends inside the tiers
            // above and no trunk shows between them: 13 tiers over 9 units give 0.69 * 1.75 =
            // 1.21. The highest tier ends in the treetop at 10.5 instead.
            Vector3 top = new(chance.Range(-0.05f, 0.05f), tier == tiers - 1 ? height + 0.5f : y + (height - lowest) / tiers * 1.75f, chance.Range(-0.05f, 0.05f));
            float turn = chance.Next() * 6, inside = 0.4f + 0.3f * t;
            for (int i = 0; i < rim; i++)
            {
                bool tip = i % 2 == 0;
                // Even corners are the tips of branches and odd ones the gaps between them, which
                // reach about 0.6 of the way and hardly droop. That gives the rim its star shape.
                float angle = turn + i * MathF.PI / branches + chance.Range(-0.08f, 0.08f), reach = radius * (tip ? chance.Range(0.82f, 1.18f) : chance.Range(0.52f, 0.68f));
                Vector3 way = new(MathF.Cos(angle), 0, MathF.Sin(angle));
                Vector3 place = way * reach + new Vector3(0, y - (tip ? droop * chance.Range(0.8f, 1.4f) : droop * 0.1f), 0);
                skirt[i] = new Corner(place, Vector3.Normalize(way + new Vector3(0, 0.55f, 0)), Vector3.Lerp(r.A, r.B, tip ? chance.Range(0.6f, 1.1f) : 0.18f), tip ? 1 : 0.5f, 0.22f, sway);
            }
            Corner middle = new(top, Vector3.UnitY, Vector3.Lerp(r.A, r.B, 0.12f), inside, 0.05f, sway);
            Skirt(shape, middle, skirt, r.Detail > 0 ? 0.75f : 0);
            // From afar each tier gets its snow. Near, a tier is left green if its draw is 0.35 +
            // Snow or more, so at a Snow of 0.2 somewhat over half are white. The draw is not made
            // without snow or from afar.
            if (r.Snow <= 0 || r.Detail > 0 && chance.Next() >= 0.35f + r.Snow)
                continue;
            bool far = r.Detail == 0;
            Vector3 lift = new(0, far ? 0.12f : 0.07f, 0);
            Corner[] white = new Corner[rim];
            for (int i = 0; i < rim; i++)
            {
                // Near, it fills the gaps between branches and thins out towards their tips, or only scraps of it would show under the tier above.
                bool thin = !far && i % 2 == 0;
                // The share is how far the snow reaches from the top towards the green rim. From
                // afar it could come to 0.84 * 1.22 = 1.02, so the limit of 0.97 keeps a green
                // edge.
                float share = far ? MathF.Min(0.97f, (0.62f + 0.22f * r.Snow * chance.Next()) * chance.Range(0.72f, 1.22f))
                    : thin ? chance.Range(0.5f, 0.7f) + 0.3f * r.Snow * chance.Next() : chance.Range(0.74f, 1.02f);
                // The lift keeps the snow from lying in the same plane as the branches and
                // flickering with them.
                white[i] = skirt[i] with { Place = Vector3.Lerp(top, skirt[i].Place, share) + lift, Color = Vector3.Lerp(Paint.Snow, skirt[i].Color, thin ? 0.15f : 0), Ambient = 1 };
            }
            Skirt(shape, middle with { Place = top + lift, Color = Paint.Snow, Ambient = far ? 0.75f : 0.5f }, white, far ? 0 : 0.2f);
        }
        return shape;
    }

    /// <param name="crisp">How much each of its facets shows; 0 for none.</param>
    private static void Skirt(Shape shape, Corner top, Corner[] rim, float crisp)
    {
        // Without crispness the corners are shared, one per rim corner and one for the top, and
        // light runs smoothly over the cone. Otherwise a triangle needs three corners of its own,
        // since its normals differ from its neighbours'. Both ways wind alike.
        if (crisp == 0)
        {
            int centre = shape.Add(top.Place, top.Normal, top.Color, top.Ambient, top.Through, top.Sway), first = shape.Corners.Count;
            shape.Corners.AddRange(rim);
            for (int i = 0; i < rim.Length; i++)
                shape.Triangle(centre, first + (i + 1) % rim.Length, first + i);
            return;
        }
        for (int i = 0; i < rim.Length; i++)
        {
            // Each half branch is a facet of its own, lit as a mix of itself and the whole cone.
            Corner a = rim[i], b = rim[(i + 1) % rim.Length];
            // The rim runs from x towards z, so b before a makes this product point up. The check
            // turns it round where a steep or odd facet comes out downwards.
            Vector3 facet = Vector3.Normalize(Vector3.Cross(b.Place - top.Place, a.Place - top.Place));
            if (facet.Y < 0)
                facet = -facet;
            int at = shape.Corners.Count;
            foreach (Corner corner in (ReadOnlySpan<Corner>)[top, b, a])
                shape.Corners.Add(corner with { Normal = Vector3.Normalize(corner.Normal * 0.45f + facet * crisp) });
            shape.Triangle(at, at + 1, at + 2);
        }
    }

    /// <summary>How a crown of leaves is put together: balls of leaves around a trunk.</summary>
    private readonly record struct Crown(float Trunk, int Balls, float Spread, float Size, float Flat, float Leaf, int Leaves, float Bark = 1);

    /// <summary>
    /// The numbers also choose the form in Leafy: a Trunk of 0 puts the balls near the ground, a
    /// Flat below 0.5 spreads them in a level canopy, and a Bark above 1 gives a thin, pale trunk.
    /// Balls must be at least 1, as Min and Max throw on an empty array. Bush must come before
    /// SnowyBush, which copies it.
    /// </summary>
    private static readonly Crown Round = new(3.4f, 7, 1.55f, 1.57f, 0.85f, 0.36f, 330), Umbrella = new(4.6f, 6, 2.1f, 1.8f, 0.36f, 0.36f, 330),
        Birch = new(4.2f, 7, 0.9f, 1.15f, 1.1f, 0.27f, 300, 6), Bush = new(0, 3, 0.55f, 0.75f, 0.85f, 0.2f, 170), SnowyBush = Bush with { Leaf = 0.25f };

    /// <summary>A dark core with loose leaves around it that borrow its normals: soft light, crisp edges. Snow lies on top in heaps, and leaves show below.</summary>
    private static Shape Leafy(Recipe r, Crown crown)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        Vector3 bark = Paint.Bark * crown.Bark;
        bool snowy = r.Snow > 0;
        if (crown.Trunk > 0)
        {
            Vector3 fork = new(chance.Range(-0.4f, 0.4f), crown.Trunk + 1.2f, chance.Range(-0.4f, 0.4f));
            float thick = crown.Bark > 1 ? 0.17f : 0.34f;
            shape.Tube(new(0, -0.5f, 0), fork, thick, thick * 0.47f, r.Detail == 0 ? 4 : 7, bark * 1.1f, bark * 1.4f, 0.2f);
            for (int i = 0; i < 4 && r.Detail > 0; i++)
            {
                float a = i * 1.7f + chance.Next();
                // The limbs begin at 0.75 of the fork, still inside the trunk, so that their ends
                // do not show.
                shape.Tube(fork * 0.75f, fork + new Vector3(MathF.Cos(a) * crown.Spread * 1.15f, chance.Range(0.4f, 1.2f), MathF.Sin(a) * crown.Spread * 1.15f), thick * 0.38f, thick * 0.15f, 5, bark * 1.3f, bark * 1.3f, 0.4f);
            }
        }
        (Vector3 Centre, Vector3 Size)[] balls = new (Vector3, Vector3)[crown.Balls];
        for (int i = 0; i < balls.Length; i++)
        {
            // Steps of 2.4 radians, about 137 degrees, spread the balls round the trunk without
            // lining them up, whatever their number.
            float a = i * 2.4f + chance.Next(), size = crown.Size * chance.Range(0.86f, 1.15f);
            // The sixth and seventh ball of a tall crown go near the axis and higher up, and fill
            // the top that the ring of the first five leaves open.
            bool upper = crown.Trunk > 0 && crown.Flat > 0.5f && i >= 5;
            float away = upper ? 0.5f : crown.Spread, y = crown.Trunk == 0 ? 0.55f + 0.2f * chance.Next()
                : crown.Flat < 0.5f ? crown.Trunk + 1.4f + chance.Range(0, 0.45f)
                : crown.Trunk + (upper ? 2.9f + chance.Next() * 0.8f : 0.8f + chance.Range(0, 1.6f));
            balls[i] = (new Vector3(MathF.Cos(a) * away, y, MathF.Sin(a) * away), new Vector3(size, size * crown.Flat, size));
        }
        // The whole crown's extent must be known before leaves are made, as shade and colour
        // follow a leaf's height in the crown, 0 at the bottom and 1 at the top, and not in its
        // ball.
        float bottom = balls.Min(b => b.Centre.Y - b.Size.Y), height = balls.Max(b => b.Centre.Y + b.Size.Y) - bottom;
        Vector3 middle = new(0, bottom + height / 2, 0);
        var (points, triangles) = Shape.Ball(r.Detail == 0 ? 0 : 1);
        // This is the number of tries for one ball: 330 gives 330, 138 or 24. Leaves grow as they
        // get fewer, from 0.7 to 1.9 times their size, to keep the crown closed.
        int leaves = (int)(crown.Leaves * r.Detail switch { 2 => 1f, 1 => 0.42f, _ => 0.075f });
        float leaf = crown.Leaf * r.Detail switch { 2 => 0.7f, 1 => 0.98f, _ => 1.9f };
        foreach (var (centre, size) in balls)
        {
            int first = shape.Corners.Count;
            foreach (Vector3 point in points)
            {
                // The core is a little smaller than the ball, so that leaves, placed from 0.86
                // outwards, lie on or above it.
                Vector3 place = centre + point * size * 0.86f;
                float up = (place.Y - bottom) / height;
                // Snow around it brightens it.
                shape.Add(place, point, Vector3.Lerp(r.A, r.B, snowy ? 0.3f : 0.25f * up), (snowy ? 0.55f : 0.3f) + 0.4f * up, 0.05f, 0.4f);
            }
            foreach (int index in triangles)
                shape.Indices.Add(first + index);
            for (int i = 0; i < leaves; i++)
            {
                Vector3 out_ = OnBall(ref chance), place = centre + out_ * size * chance.Range(0.86f, 1.08f);
                if (IsInside(place, centre) || snowy && out_.Y > 0.42f)
                    continue;
                float up = (place.Y - bottom) / height;
                // The leaf is lit by this normal, a mix of its ball's and the whole crown's
                // roundness, and not by flat, the way it really faces. Lighting by flat would make
                // the crown look speckled.
                Vector3 normal = Vector3.Normalize(out_ + 0.5f * Vector3.Normalize(place - middle));
                Vector3 flat = Vector3.Normalize(out_ + new Vector3(chance.Range(-0.8f, 0.8f), chance.Range(-0.5f, 0.9f), chance.Range(-0.8f, 0.8f)));
                Leaf(shape, ref chance, place, flat, normal, leaf * chance.Range(0.7f, 1.35f), Vector3.Lerp(r.A, r.B, Math.Clamp(0.25f + 0.55f * up + chance.Range(-0.3f, 0.38f), 0, 1.25f)), 0.5f + 0.5f * up);
            }
            if (snowy)
                Heap(shape, ref chance, centre, size, r.Detail);
        }
        return shape;

        // Tells whether a leaf would be hidden in another ball; its own is known by its centre. A
        // squared distance of 0.7 is 0.84 of the radius, just inside the core at 0.86. On a snowy
        // ball's upper part 1.2, or 1.1 of the radius, also clears the snow, which reaches 1.08.
        bool IsInside(Vector3 place, Vector3 own)
        {
            foreach (var (centre, size) in balls)
            {
                Vector3 away = (place - centre) / size;
                if (centre != own && away.LengthSquared() < (snowy && away.Y > 0.2f ? 1.2f : 0.7f))
                    return true;
            }
            return false;
        }
    }

    /// <summary>Snow on a ball, thick to its wavy rim.</summary>
    private static void Heap(Shape shape, ref Chance chance, Vector3 centre, Vector3 size, int detail)
    {
        int sides = detail switch { 2 => 14, 1 => 8, _ => 5 };
        // How far down from the top, how far out, and how much of the sky it sees: the last one goes back under the rim.
        ReadOnlySpan<(float Down, float Out, float Sky)> rings = detail switch
        {
            2 => [(0.45f, 1.06f, 1), (0.84f, 1.08f, 0.95f), (1, 1.02f, 0.7f), (0.98f, 0.84f, 0.4f)],
            1 => [(0.6f, 1.08f, 1), (0.95f, 1.05f, 0.8f), (0.98f, 0.84f, 0.4f)],
            _ => [(1, 1.03f, 0.9f)],
        };
        float two = chance.Next() * 6, three = chance.Next() * 6;
        int top = shape.Add(centre + new Vector3(0, size.Y * 1.05f, 0), Vector3.UnitY, Paint.Snow, 1, 0, 0.4f), first = top + 1;
        for (int i = 0; i < sides; i++)
        {
            // The rim lies 0.84 to 1.56 radians from the top, so it stays above the ball's widest
            // place at 1.57. Whole numbers of waves, 2 and 3, make it meet itself after a full
            // turn.
            float angle = i * MathF.Tau / sides, rim = 1.2f + 0.16f * MathF.Sin(angle * 2 + two) + 0.13f * MathF.Sin(angle * 3 + three) + chance.Range(-0.07f, 0.07f);
            foreach (var (down, out_, sky) in rings)
            {
                var (sin, cos) = MathF.SinCos(rim * down);
                Vector3 way = new(MathF.Cos(angle) * sin, cos, MathF.Sin(angle) * sin), under = new(MathF.Cos(angle) * cos, -sin, MathF.Sin(angle) * cos);
                // A ring with an Out below 1 goes back under the snow and takes the normal that
                // points down along the ball. At 0.84 it ends inside the core, which hides the
                // edge.
                shape.Add(centre + way * size * out_, out_ < 1 ? under : way, Paint.Snow, sky, 0, 0.4f);
            }
        }
        for (int i = 0; i < sides; i++)
        {
            // Corners are stored spoke by spoke, from the top ring to the last, so a spoke begins
            // each rings.Length corners. The remainder joins the last spoke to the first.
            int a = first + i * rings.Length, b = first + (i + 1) % sides * rings.Length;
            shape.Triangle(top, a, b);
            for (int k = 1; k < rings.Length; k++)
                shape.Quad(a + k - 1, a + k, b + k, b + k - 1);
        }
    }

    /// <summary>
    /// A height drawn evenly spreads points evenly over a ball, as equal slices of it have equal
    /// area. Starting at -0.75 leaves out the underside. Height must stay within -1 and 1 for the
    /// root.
    /// </summary>
    private static Vector3 OnBall(ref Chance chance)
    {
        float up = chance.Range(-0.75f, 1), angle = chance.Next() * MathF.Tau, flat = MathF.Sqrt(1 - up * up);
        return new Vector3(MathF.Cos(angle) * flat, up, MathF.Sin(angle) * flat);
    }

    /// <summary>
    /// A diamond in the plane across flat, twice size long and 0.62 as wide. The chance comes by
    /// ref, so that these draws continue the caller's sequence. Sway follows ambient, which Leafy
    /// raises with height, so upper leaves move more.
    /// </summary>
    private static void Leaf(Shape shape, ref Chance chance, Vector3 place, Vector3 flat, Vector3 normal, float size, Vector3 color, float ambient)
    {
        Vector3 along = Vector3.Normalize(Vector3.Cross(flat, new Vector3(chance.Range(-1, 1), chance.Range(-1, 1), chance.Range(-1, 1)))) * size, across = Vector3.Cross(flat, along) * 0.62f;
        float sway = 0.2f + 0.8f * ambient;
        shape.Quad(
            shape.Add(place - along, normal, color * 0.85f, ambient, 0.35f, sway),
            shape.Add(place + across, normal, color, ambient, 0.35f, sway),
            shape.Add(place + along, normal, color * 1.12f, ambient, 0.35f, sway + 0.1f),
            shape.Add(place - across, normal, color, ambient, 0.35f, sway));
    }

    private static Shape Dead(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        Branch(new Vector3(0, -0.3f, 0), Vector3.Normalize(new Vector3(chance.Range(-0.15f, 0.15f), 1, chance.Range(-0.15f, 0.15f))), 2.4f, 0.24f, 0);
        return shape;

        // Draws a branch and then its children, until depth 3, or 2 from afar. The trunk splits in
        // three and later branches in two, which makes 1 + 3 + 6 + 12 = 22 tubes near and 10 from
        // afar. One more level would double the last number.
        void Branch(Vector3 from, Vector3 way, float length, float thick, int depth)
        {
            Vector3 to = from + way * length;
            shape.Tube(from, to, thick, thick * 0.62f, depth == 0 ? 7 : 5, r.A, r.A * (1 + 0.2f * depth), 0.2f + 0.2f * depth);
            if (depth >= (r.Detail == 0 ? 2 : 3))
                return;
            // The children start at the tip and a little below it, 0.12 of the length apart. At
            // 0.58 of the thickness they fit into the parent's end, which is 0.62.
            for (int i = 0; i < (depth == 0 ? 3 : 2); i++)
                Branch(to - way * length * 0.12f * i, Vector3.Normalize(way + new Vector3(chance.Range(-0.95f, 0.95f), chance.Range(-0.1f, 0.5f), chance.Range(-0.95f, 0.95f))), length * chance.Range(0.55f, 0.75f), thick * 0.58f, depth + 1);
        }
    }

    private static Shape Palm(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        Vector3 foot = new(0, -0.4f, 0), lean = new(chance.Range(-1.3f, 1.3f), 0, chance.Range(-1.3f, 1.3f)), bark = Paint.Hex(0x8a6f52);
        float height = chance.Range(5.5f, 7);
        const int rings = 6;
        // The lean grows with the square of t, so the trunk leaves the ground upright and bends
        // further up. Inside this method the name hides the field Trunk.
        Vector3 Trunk(float t) => foot + lean * t * t + new Vector3(0, height * t, 0);
        for (int i = 0; i < rings; i++)
            shape.Tube(Trunk(i / (float)rings), Trunk((i + 1) / (float)rings), 0.24f - 0.1f * i / rings, 0.2f - 0.1f * i / rings, r.Detail == 0 ? 4 : 7, bark * 0.7f, bark, 0.15f * i / rings);
        Vector3 crown = Trunk(1);
        int fronds = r.Detail == 0 ? 9 : 14, parts = r.Detail == 0 ? 3 : 6;
        for (int f = 0; f < fronds; f++)
        {
            float angle = f * 2.4f, length = chance.Range(2.2f, 3.1f), rise = chance.Range(0.1f, 1.1f);
            Vector3 way = new(MathF.Cos(angle), 0, MathF.Sin(angle)), side = new(-way.Z, 0, way.X);
            Vector3 color = Vector3.Lerp(r.A, r.B, chance.Next());
            // The frond rises first and then falls with the square of t. With a rise of 1 it is
            // 0.49 above the crown half way and 1.01 below it at the tip.
            Vector3 Along(float t) => crown + way * length * t + new Vector3(0, rise * MathF.Sin(t * 2) * 1.2f - 2.1f * t * t, 0);
            for (int i = 0; i < parts; i++)
            {
                // The width starts at 0.13, swells and comes to 0 at the tip, where the sine
                // reaches half a turn. One part's next is the following part's wide, so the parts
                // join.
                float a = i / (float)parts, b = (i + 1) / (float)parts, wide = 0.34f * MathF.Sin(MathF.PI * (0.12f + 0.88f * a)), next = 0.34f * MathF.Sin(MathF.PI * (0.12f + 0.88f * b));
                foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                {
                    // Each half of the frond hangs down from the midrib by 0.55 of its width, so
                    // that it has the section of a roof and does not vanish when seen edge on.
                    Vector3 normal = Vector3.Normalize(Vector3.UnitY + side * s * 0.5f + way * a * 0.5f), hang = new(0, -0.55f, 0);
                    int k = shape.Add(Along(a), normal, color * 0.8f, 0.6f + 0.4f * a, 0.3f, 0.2f + a);
                    shape.Add(Along(b), normal, color, 0.7f + 0.3f * b, 0.3f, 0.2f + b);
                    shape.Add(Along(b) + (side * s + hang) * next, normal, color * 1.15f, 1, 0.4f, 0.3f + b);
                    shape.Add(Along(a) + (side * s + hang) * wide, normal, color * 1.1f, 1, 0.4f, 0.3f + a);
                    shape.Quad(k, k + 1, k + 2, k + 3);
                }
            }
        }
        return shape;
    }

    private static Shape Cactus(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        int sides = r.Detail == 0 ? 6 : 10;
        Limb(new(0, -0.2f, 0), new(0, 3.6f, 0), 0.28f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // A draw of 0.85 or more leaves out the arm on this side, so a cactus has none, one or
            // two.
            if (chance.Next() >= 0.85f)
                continue;
            float y = chance.Range(1.1f, 2.1f), reach = chance.Range(0.7f, 1);
            Limb(new(0, y, 0), new(side * reach, y + 0.1f, 0), 0.18f);
            Limb(new(side * reach, y, 0), new(side * reach, y + chance.Range(0.9f, 1.5f), 0), 0.19f);
        }
        return shape;

        // A tube with a short, tapering end on top. The end starts with the radius and colour the
        // tube stops with, so no seam shows. On the level part of an arm it vanishes inside the
        // upright part, being 0.13 long against a radius of 0.19.
        void Limb(Vector3 from, Vector3 to, float thick)
        {
            shape.Tube(from, to, thick, thick * 0.95f, sides, r.A, r.A * 1.2f);
            shape.Tube(to, to + Vector3.Normalize(to - from) * thick * 0.7f, thick * 0.95f, thick * 0.3f, sides, r.A * 1.2f, r.A * 1.5f, 0, cap: true);
        }
    }

    private static Shape Fern(Recipe r)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        int fronds = r.Detail switch { 2 => 11, 1 => 8, _ => 5 }, parts = r.Detail == 2 ? 5 : 2;
        for (int f = 0; f < fronds; f++)
        {
            float angle = f * 2.4f + chance.Range(-0.2f, 0.2f), length = chance.Range(0.6f, 1), rise = chance.Range(0.5f, 0.9f);
            Vector3 way = new(MathF.Cos(angle), 0, MathF.Sin(angle)), side = new(-way.Z, 0, way.X), color = Vector3.Lerp(r.A, r.B, chance.Next());
            // The frond is highest at about 0.65 of its length, where the sine peaks, and bows
            // down a little after it, to two thirds of that height.
            Vector3 Along(float t) => way * length * t + new Vector3(0, rise * MathF.Sin(t * 2.4f) * 0.8f, 0);
            for (int i = 0; i < parts; i++)
            {
                // Fronds narrow from 0.17 to 0.034 and so end blunt. Sway is half of the way
                // along, so the root stays still.
                float a = i / (float)parts, b = (i + 1) / (float)parts, wide = 0.17f * (1 - a * 0.8f), next = 0.17f * (1 - b * 0.8f);
                Vector3 normal = Vector3.Normalize(Vector3.UnitY + way * a * 0.6f);
                shape.Quad(
                    shape.Add(Along(a) - side * wide, normal, color * (0.6f + 0.4f * a), 0.5f + 0.5f * a, 0.3f, a * 0.5f),
                    shape.Add(Along(a) + side * wide, normal, color * (0.6f + 0.4f * a), 0.5f + 0.5f * a, 0.3f, a * 0.5f),
                    shape.Add(Along(b) + side * next, normal, color * (0.7f + 0.4f * b), 0.6f + 0.4f * b, 0.35f, b * 0.5f),
                    shape.Add(Along(b) - side * next, normal, color * (0.7f + 0.4f * b), 0.6f + 0.4f * b, 0.35f, b * 0.5f));
            }
        }
        return shape;
    }
}
