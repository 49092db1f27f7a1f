/*
 * Makes the meshes of huts, barns, saloons, chapels, warehouses, containers and tents, and lists
 * them as kinds with their solid boxes and lamps. House derives a kind's bounds from three sizes,
 * and its maker turns a recipe into a new Shape when called. The makers put a building together
 * from shared pieces: Boards and Courses for walls, Roof, Window and Arched. Pieces that need
 * turning or shifting are built in a Shape of their own and added through a matrix. Fittings lie a
 * few hundredths before the wall that bears them, so a change to a wall's size must be carried
 * over to them by hand.
 */
using System.Numerics;
using Windage.Engine.Rendering.Fields.Baking;

namespace Windage.Engine.Rendering.Fields.Props;

/// <summary>Buildings, their fronts towards +z. Lit windows are brighter than white, so that they glow at night.</summary>
internal static class Houses
{
    /// <summary>
    /// These must stay above Kinds: static fields are set in the order of the text, and Kinds reads
    /// Warm while it is built, so below it the lamps would get a zero colour.
    /// </summary>
    internal static readonly Vector3 Glow = new(5.5f, 2.6f, 0.7f), Dark = new(0.02f, 0.022f, 0.03f), White = new(0.62f, 0.58f, 0.5f), Iron = new(0.09f, 0.085f, 0.085f), Warm = new(4.5f, 2.2f, 0.7f);

    /// <summary>
    /// A lamp stands a little before the lit window it belongs to: the hut's window is at (1.1,
    /// 1.35, 2.17) and its lamp at (1.1, 1.6, 3). Whoever moves or darkens a window in a maker must
    /// change the lamp here too.
    /// </summary>
    public static readonly PropKind[] Kinds =
    [
        House("hut", Hut, 5.4f, 3.9f, 4.4f, "wood") with { Lamps = [new Lamp(new(1.1f, 1.6f, 3), Warm, 9)] },
        House("barn", Barn, 9, 7.4f, 12, "wood"),
        House("saloon", static r => Saloon(r, Dark * 2), 8, 6, 7, "wood"),
        House("saloon_lit", static r => Saloon(r, Glow), 8, 6, 7, "wood") with { Lamps = [new Lamp(new(-2.1f, 1.6f, 4.6f), Warm, 8), new Lamp(new(2.1f, 1.6f, 4.6f), Warm, 8)] },
        House("chapel", Chapel, 6, 9, 10, "brick") with { Lamps = [new Lamp(new(3.2f, 2, -1.3f), Warm, 8), new Lamp(new(-3.2f, 2, -1.3f), Warm, 8)] },
        House("warehouse", Warehouse, 13, 6.5f, 9, "brick") with { Lamps = [new Lamp(new(3, 2.7f, 5.5f), Warm, 10)] },
        House("container", Container, 2.5f, 2.6f, 6, "metal"),
        House("tent", Tent, 4, 2.4f, 5, "cloth"),
    ];

    /// <summary>
    /// The hut, 5.4 wide and 3.9 high, gets a Contact of 4.05, a Width of 2.97 and a solid box 3.12
    /// high, which ends between its eaves at 2.3 and its ridge at 4.1.
    /// </summary>
    private static PropKind House(string name, Func<Recipe, Shape> make, float width, float height, float depth, string tag) =>
        new(name, Growth.Solid, tag, make) { Contact = width * 0.75f, Width = width * 0.55f, Height = height, Solids = [SolidPart.Box(width, height * 0.8f, depth)], IsLarge = true };

    /// <summary>
    /// A wall's boards that lie across, each of its own shade and darker at its foot, from corner to corner. They are flush: a gap or a ledge
    /// would be thinner than a pixel, and break into dots.
    /// </summary>
    private static void Courses(Shape shape, Vector3 foot, float halfWidth, float halfDepth, float height, float board, Func<int, Vector3> shade)
    {
        // The count is rounded and the height then shared out evenly, so the boards fill the wall
        // exactly: 2.25 at 0.25 gives 9. A wall lower than half a board gets none.
        int count = (int)MathF.Round(height / board);
        for (int i = 0; i < count; i++)
        {
            Vector3 low = foot + new Vector3(0, height * i / count, 0), high = foot + new Vector3(0, height * (i + 1) / count, 0), color = shade(i);
            for (int side = 0; side < 4; side++)
            {
                // With along a quarter turn from out_, their difference and sum point at the two
                // corners of a side: (-1, 0, 1) and (1, 0, 1) for the front. The right corner of
                // one side is the left one of the next, so the walls close.
                Vector3 out_ = side switch { 0 => Vector3.UnitZ, 1 => Vector3.UnitX, 2 => -Vector3.UnitZ, _ => -Vector3.UnitX }, along = new(out_.Z, 0, -out_.X);
                Vector3 left = (out_ - along) * new Vector3(halfWidth, 0, halfDepth), right = (out_ + along) * new Vector3(halfWidth, 0, halfDepth);
                shape.Quad(shape.Add(low + left, out_, color * 0.8f), shape.Add(low + right, out_, color * 0.8f), shape.Add(high + right, out_, color), shape.Add(high + left, out_, color));
            }
        }
    }

    /// <summary>Boards or beams, each of its own shade.</summary>
    private static void Boards(Shape shape, Recipe r, float width, float depth, float height, float board, bool upright)
    {
        if (!upright)
        {
            // The shade depends on the board's number and the seed and not on a draw, so the
            // number of boards does not shift the draws that follow.
            Courses(shape, Vector3.Zero, width / 2 + 0.04f, depth / 2 + 0.04f, height, board, i => r.A * (0.85f + 0.3f * Noise.Random(i, 0, r.Seed)));
            return;
        }
        if (r.Detail == 0)
        {
            shape.Box(new(0, height / 2, 0), new(width / 2, height / 2, depth / 2), r.A);
            return;
        }
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            // The 0.01 keeps rounding in the running sum from adding a sliver at the end: a width
            // of 9 at 0.45 gives 20 boards.
            for (float x = -width / 2; x < width / 2 - 0.01f; x += board)
                shape.Face(new(x, 0, s * depth / 2), new(x + board, 0, s * depth / 2), new(x + board, height, s * depth / 2), new(x, height, s * depth / 2), Shade(x), 1, new Vector3(0, 0, s));
            // The 50 keeps the numbers of the side boards, 440 and up for the barn, apart from
            // those of its front, -45 to 40, so that they do not repeat its shades.
            for (float z = -depth / 2; z < depth / 2 - 0.01f; z += board)
                shape.Face(new(s * width / 2, 0, z), new(s * width / 2, 0, z + board), new(s * width / 2, height, z + board), new(s * width / 2, height, z), Shade(z + 50), 1, new Vector3(s, 0, 0));
        }

        Vector3 Shade(float at) => r.A * (0.8f + 0.4f * Noise.Random((int)(at * 10), 1, r.Seed));
    }

    /// <summary>Two slopes with the ridge along x or z, and the walls below their ends.</summary>
    internal static void Roof(Shape shape, Recipe r, float width, float depth, float eaves, float ridge, bool alongZ, float over = 0.5f, Vector3? gable = null)
    {
        // The roof is built with its ridge along x and given a quarter turn at the end if it
        // should run along z. Hence the swap of width and depth, after which width is the length
        // along the ridge.
        Shape roof = new();
        if (alongZ)
            (width, depth) = (depth, width);
        Vector3 tiles = r.Top(r.B);
        // The slope goes on past the wall at the same pitch. For the hut, 1.8 * 0.5 / 2.1 = 0.43,
        // so the outer edge hangs at 1.87, while the roof is at 2.3 right above the wall.
        float drop = (ridge - eaves) * over / (depth / 2);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            int rows = r.Detail == 0 ? 1 : 5;
            for (int i = 0; i < rows; i++)
            {
                Vector3 a = Slope(i / (float)rows, s), b = Slope((i + 1) / (float)rows, s), edge = new(width / 2 + over, 0, 0);
                roof.Face(a - edge, a + edge, b + edge, b - edge, tiles * (0.88f + 0.24f * Noise.Random(i, s, r.Seed)), 1, new Vector3(0, 1, s));
            }
            Vector3 low = Slope(1, s), thick = new(0, -0.12f, 0), under = thick * 0.8f, far = new(width / 2 + over, 0, 0);
            roof.Face(low - far, low + far, low + far + thick, low - far + thick, r.A * 0.6f, 1, new Vector3(0, 0, s));
            // Else one sees from below what the sun shines on.
            roof.Face(Slope(0, s) - far + under, Slope(0, s) + far + under, low + far + under, low - far + under, r.A * 0.6f, 0.6f, -Vector3.UnitY);
            foreach (int e in (ReadOnlySpan<int>)[-1, 1])
            {
                int at = roof.Corners.Count;
                roof.Add(new(e * width / 2, eaves, -depth / 2), new(e, 0, 0), gable ?? r.A);
                roof.Add(new(e * width / 2, eaves, depth / 2), new(e, 0, 0), gable ?? r.A);
                roof.Add(new(e * width / 2, ridge - 0.05f, 0), new(e, 0, 0), (gable ?? r.A) * 1.1f);
                // A gable spans both slopes, so one of the two passes draws it. Its peak is 0.05
                // below the ridge to stay under the tiles.
                if (s == 1)
                    roof.Triangle(at, at + 1, at + 2);
                roof.Face(Slope(0, s) + new Vector3(e * (width / 2 + over), 0.02f, 0), low + new Vector3(e * (width / 2 + over), 0.02f, 0), low + thick + new Vector3(e * (width / 2 + over), 0, 0), Slope(0, s) + thick + new Vector3(e * (width / 2 + over), 0, 0), White * 0.7f, 1, new Vector3(e, 0, 0));
            }
        }
        shape.Add(roof, alongZ ? Matrix4x4.CreateRotationY(MathF.PI / 2) : Matrix4x4.Identity);

        // Here t runs from 0 at the ridge to 1 at the outer edge, beyond the wall, and s picks the
        // slope.
        Vector3 Slope(float t, int s) => new(0, ridge - (ridge - eaves + drop) * t, s * (depth / 2 + over) * t);
    }

    /// <summary>
    /// Measured from the centre, the glass reaches 0.04 forward, the bars 0.06 and the frame 0.07,
    /// so each stands out from the one before. The offsets go towards +z, so it fits front walls.
    /// The frame adds 0.05 around the given width and height.
    /// </summary>
    internal static void Window(Shape shape, Vector3 centre, float width, float height, Vector3 glass, Vector3 frame)
    {
        shape.Box(centre, new(width / 2, height / 2, 0.04f), glass);
        shape.Box(centre + new Vector3(0, 0, 0.03f), new(0.03f, height / 2, 0.03f), frame);
        shape.Box(centre + new Vector3(0, 0, 0.03f), new(width / 2, 0.03f, 0.03f), frame);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(centre + new Vector3(s * width / 2, 0, 0.02f), new(0.05f, height / 2 + 0.05f, 0.05f), frame);
            shape.Box(centre + new Vector3(0, s * height / 2, 0.02f), new(width / 2, 0.05f, 0.05f), frame);
        }
    }

    /// <summary>
    /// Courses sets the boards 0.04 outside the given size, at z = 2.14. The door and the window,
    /// at 2.16 and 2.17, therefore stand out in front while their backs stay inside the boards.
    /// </summary>
    private static Shape Hut(Recipe r)
    {
        Shape shape = new();
        Boards(shape, r, 5.2f, 4.2f, 2.25f, 0.25f, upright: false);
        Roof(shape, r, 5.2f, 4.2f, 2.3f, 4.1f, alongZ: false);
        shape.Box(new(-0.9f, 1, 2.16f), new(0.42f, 0.95f, 0.04f), r.A * 0.45f);
        Window(shape, new(1.1f, 1.35f, 2.17f), 0.9f, 0.76f, Glow, r.A * 0.5f);
        shape.Box(new(1.5f, 4.1f, -0.6f), new(0.28f, 0.8f, 0.28f), Iron * 1.4f, 0, r.Top(Iron));
        return shape;
    }

    /// <summary>A hay barn: upright boards, a kinked roof, a big door with a white cross.</summary>
    private static Shape Barn(Recipe r)
    {
        Shape shape = new();
        Boards(shape, r, 9, 12, 4, 0.45f, upright: true);
        // Half of the roof's profile, from the eaves to the ridge. The eaves lie 0.4 outside the
        // walls and a little below their top, which is at 4.
        ReadOnlySpan<(float X, float Y)> bend = [(4.9f, 3.75f), (3.1f, 6.1f), (0, 7.4f)];
        for (int i = 0; i + 1 < bend.Length; i++)
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            {
                var ((x0, y0), (x1, y1)) = (bend[i], bend[i + 1]);
                shape.Face(new(s * x0, y0, -6.4f), new(s * x0, y0, 6.4f), new(s * x1, y1, 6.4f), new(s * x1, y1, -6.4f), r.Top(r.B) * (i == 0 ? 0.9f : 1.05f), 1, new Vector3(s, 1, 0));
                foreach (int e in (ReadOnlySpan<int>)[-1, 1])
                {
                    // The gable stops at the wall, 4.5, although the roof goes on to 4.9. In the
                    // upper part x1 is 0, so two corners fall together and the face is a triangle,
                    // kept 0.05 below the ridge.
                    float inner0 = MathF.Min(x0, 4.5f), top = i == 0 ? y1 : y1 - 0.05f;
                    shape.Face(new(0, y0, e * 6), new(s * inner0, y0, e * 6), new(s * x1, top, e * 6), new(0, top, e * 6), r.A * (0.95f + 0.1f * i), 1, new Vector3(0, 0, e));
                    shape.Beam(new(s * x0, y0, e * 6.42f), new(s * x1, y1, e * 6.42f), 0.18f, White);
                }
            }
        // The fittings of the front lie 0.05 before the wall at 6, and the white trim another 0.06
        // further out, so that it covers the door.
        const float front = 6.05f;
        shape.Box(new(0, 1.6f, front), new(1.7f, 1.6f, 0.04f), r.A * 0.75f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Beam(new(s * 1.7f, 0, front + 0.06f), new(s * 1.7f, 3.2f, front + 0.06f), 0.14f, White);
            shape.Beam(new(0, 0.1f, front + 0.06f), new(s * 1.65f, 3.1f, front + 0.06f), 0.11f, White);
            shape.Beam(new(s * 1.65f, 0.1f, front + 0.06f), new(0, 3.1f, front + 0.06f), 0.11f, White);
            Window(shape, new(s * 3.1f, 2, front), 0.8f, 0.9f, Dark, White);
        }
        shape.Beam(new(0, 0, front + 0.06f), new(0, 3.2f, front + 0.06f), 0.12f, White);
        shape.Beam(new(-1.75f, 3.2f, front + 0.06f), new(1.75f, 3.2f, front + 0.06f), 0.14f, White);
        Window(shape, new(0, 5.1f, front), 1.3f, 1.2f, Dark, White);
        return shape;
    }

    /// <summary>A town house of the old west: a false front, a porch, dusty glass.</summary>
    private static Shape Saloon(Recipe r, Vector3 glass)
    {
        Shape shape = new();
        Chance chance = r.Chance;
        // The front rises at least 1 above the walls and the ridge only 0.9, so the roof stays
        // hidden from the street. The glass has no part in the draws, so it does not affect the
        // building's size.
        float height = chance.Range(3.2f, 4.6f), front = height + chance.Range(1, 1.7f);
        Boards(shape, r, 7, 6, height - 0.05f, 0.4f, upright: false);
        // It ends behind the front, which hides its edges.
        Shape roof = new();
        // Half of 5.9, plus the overhang of 0.08, less the shift of 0.03, puts the roof's edge at
        // z = 3.00, inside the false front, which fills 2.99 to 3.11.
        Roof(roof, r, 7, 5.9f, height, height + 0.9f, alongZ: true, 0.08f);
        shape.Add(roof, Matrix4x4.CreateTranslation(0, 0, -0.03f));
        Courses(shape, new(0, 0, 3.05f), 3.6f, 0.06f, front, 0.3f, i => r.A * (0.9f + 0.35f * Noise.Random(i * 3, 2, r.Seed)));
        shape.Box(new(0, front + 0.08f, 3.05f), new(3.8f, 0.1f, 0.16f), r.B);
        shape.Box(new(0, front - 0.75f, 3.14f), new(2.1f, 0.4f, 0.04f), r.B * 1.3f);
        // The porch.
        shape.Box(new(0, 0.16f, 4.1f), new(3.6f, 0.08f, 1.05f), r.A * 0.8f);
        // It falls from 2.75 to 2.45 and is at 2.48 above the posts, whose tops are at 2.46.
        shape.Face(new(-3.7f, 2.75f, 3.1f), new(3.7f, 2.75f, 3.1f), new(3.7f, 2.45f, 5.2f), new(-3.7f, 2.45f, 5.2f), r.B * 0.9f);
        foreach (float x in (ReadOnlySpan<float>)[-3.4f, -1.2f, 1.2f, 3.4f])
            shape.Box(new(x, 1.28f, 5), new(0.07f, 1.18f, 0.07f), r.A * 0.9f);
        shape.Box(new(0, 1.15f, 3.12f), new(0.65f, 1, 0.04f), Dark);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            Window(shape, new(s * 2.1f, 1.5f, 3.13f), 1.1f, 1.1f, glass, r.B);
        return shape;
    }

    /// <summary>
    /// Nave and tower are built around their own origins and then shifted: the nave covers z from
    /// -5 to 3 and the tower from 2.15 to 4.65, so they overlap and leave no gap. The arched
    /// openings lie 0.03 outside these walls and must move with them.
    /// </summary>
    private static Shape Chapel(Recipe r)
    {
        Shape shape = new(), nave = new();
        nave.Box(new(0, 2, 0), new(2.6f, 2, 4), r.A);
        Roof(nave, r, 5.2f, 8, 4, 6.9f, alongZ: true, 0.35f);
        shape.Add(nave, Matrix4x4.CreateTranslation(0, 0, -1));
        Shape tower = new();
        tower.Box(new(0, 3.6f, 0), new(1.25f, 3.6f, 1.25f), r.A * 1.05f);
        Vector3 tip = new(0, 11.4f, 0);
        for (int i = 0; i < 4; i++)
        {
            Vector3 a = Corner(i), b = Corner(i + 1);
            // Giving the tip twice makes a triangle of the face. The last vector is the middle of
            // the lower edge less 6 in height, (0, 1.2, 1.45) for the front, which points outwards
            // and up.
            tower.Face(a, b, tip, tip, r.Top(r.B), 1, (a + b) / 2 - new Vector3(0, 6, 0));
        }
        tower.Face(Corner(0), Corner(1), Corner(2), Corner(3), r.B * 0.7f, 0.5f, -Vector3.UnitY);
        tower.Box(new(0, 11.9f, 0), new(0.05f, 0.6f, 0.05f), Iron);
        tower.Box(new(0, 12.05f, 0), new(0.28f, 0.05f, 0.05f), Iron);
        shape.Add(tower, Matrix4x4.CreateTranslation(0, 0, 3.4f));
        Arched(shape, new(0, 0, 4.68f), 0.75f, 1.5f, r.A * 0.25f, Vector3.UnitZ);
        Arched(shape, new(0, 4.6f, 4.68f), 0.38f, 0.9f, Dark, Vector3.UnitZ);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i < 3; i++)
                Arched(shape, new(s * 2.63f, 1.2f, -3.6f + i * 2.3f), 0.36f, 1.1f, i == 1 ? Glow * 0.7f : Dark * 2, new Vector3(s, 0, 0));
        return shape;

        // The corners go round the square, and the remainder makes Corner(4) the same as
        // Corner(0), which closes the last side of the spire.
        static Vector3 Corner(int i) => new(i % 4 is 0 or 3 ? 1.45f : -1.45f, 7.2f, i % 4 < 2 ? 1.45f : -1.45f);
    }

    /// <summary>A flat opening with a round top.</summary>
    internal static void Arched(Shape shape, Vector3 foot, float half, float height, Vector3 color, Vector3 normal)
    {
        // The normal must be level and of length one: an upright one gives no side at all, and
        // another length changes the width.
        Vector3 side = Vector3.Cross(Vector3.UnitY, normal);
        int centre = shape.Add(foot + new Vector3(0, height * 0.6f, 0), normal, color), first = shape.Corners.Count;
        shape.Add(foot - side * half, normal, color);
        for (int i = 0; i <= 8; i++)
            shape.Add(foot + new Vector3(0, height + MathF.Sin(i * MathF.PI / 8) * half, 0) - side * MathF.Cos(i * MathF.PI / 8) * half, normal, color);
        shape.Add(foot + side * half, normal, color);
        // The rim has 11 corners: one foot, nine on the arch and the other foot. The remainder
        // closes the sill. The top is at height + half, so the chapel's door of 1.5 ends at 2.25.
        for (int i = 0; i < 11; i++)
            shape.Triangle(centre, first + i, first + (i + 1) % 11);
    }

    private static Shape Warehouse(Recipe r)
    {
        Shape shape = new();
        shape.Box(new(0, 2.4f, 0), new(6.5f, 2.4f, 4.5f), r.A);
        // Saw-tooth roof: glass looks one way, tiles the other.
        for (int i = 0; i < 4; i++)
        {
            // Four bays of 3.25 make up the width of 13. The glass stands upright at x, from 4.8
            // to 6.3, and the tiles fall back to 4.8 where the next bay begins.
            float x = -6.5f + i * 3.25f;
            shape.Face(new(x, 6.3f, -4.6f), new(x, 6.3f, 4.6f), new(x + 3.25f, 4.8f, 4.6f), new(x + 3.25f, 4.8f, -4.6f), r.Top(r.B));
            shape.Face(new(x, 4.8f, -4.6f), new(x, 4.8f, 4.6f), new(x, 6.3f, 4.6f), new(x, 6.3f, -4.6f), Dark * 3, 1, -Vector3.UnitX);
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                shape.Face(new(x, 4.8f, s * 4.5f), new(x + 3.25f, 4.8f, s * 4.5f), new(x, 6.25f, s * 4.5f), new(x, 6.25f, s * 4.5f), r.A * 0.95f, 1, new Vector3(0, 0, s));
        }
        shape.Box(new(0, 1.6f, 4.53f), new(1.8f, 1.6f, 0.05f), r.B * 0.6f);
        for (int i = 0; i < 6; i++)
            shape.Box(new(0, 0.3f + i * 0.52f, 4.59f), new(1.78f, 0.03f, 0.02f), r.B * 0.4f);
        // Comparing with 3 is exact, as x comes straight from this list. That window is the one
        // with the lamp before it.
        foreach (float x in (ReadOnlySpan<float>)[-5, -3, 3, 5])
            Window(shape, new(x, 2.9f, 4.52f), 1.3f, 1.1f, x == 3 ? Glow * 0.8f : Dark * 2.5f, r.A * 0.5f);
        for (int i = 0; i < 5; i++)
            shape.Box(new(-6.5f + i * 3.25f, 2.4f, 4.55f), new(0.16f, 2.4f, 0.12f), r.A * 0.8f);
        return shape;
    }

    private static Shape Container(Recipe r)
    {
        Shape shape = new();
        shape.Box(new(0, 1.3f, 0), new(1.2f, 1.28f, 3), r.A, 0, r.Top(r.A * 0.9f));
        int ribs = r.Detail == 0 ? 0 : 20;
        // Here s serves twice: as left and right for the ribs, posts and door bars, and as below
        // and above for the rails across the front.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            for (int i = 0; i < ribs; i++)
                shape.Box(new(s * 1.21f, 1.3f, -2.85f + i * 0.3f), new(0.03f, 1.18f, 0.07f), r.A * 0.85f);
            foreach (int e in (ReadOnlySpan<int>)[-1, 1])
                shape.Box(new(s * 1.2f, 1.3f, e * 3), new(0.07f, 1.3f, 0.07f), r.B);
            shape.Box(new(s * 0.35f, 1.3f, 3.03f), new(0.03f, 1.15f, 0.03f), r.B * 1.2f);
            shape.Box(new(0, 1.3f + s * 1.27f, 3), new(1.2f, 0.06f, 0.06f), r.B);
        }
        return shape;
    }

    private static Shape Tent(Recipe r)
    {
        Shape shape = new();
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            for (int i = 0; i < 4; i++)
            {
                // The ridge sags by up to 0.12, half way along, and not at all at the ends, where
                // it must meet the front and back at 2.35. One panel's next is the sag of the
                // panel after it, so the seams stay shut.
                float a = i / 4f, b = (i + 1) / 4f, za = -2.4f + 4.8f * a, zb = -2.4f + 4.8f * b, sag = 0.12f * MathF.Sin(a * MathF.PI), next = 0.12f * MathF.Sin(b * MathF.PI);
                shape.Face(new(0, 2.35f - sag, za), new(0, 2.35f - next, zb), new(s * 1.55f, 0.8f, zb), new(s * 1.55f, 0.8f, za), r.A * (0.95f + 0.1f * (i % 2)), 1, new Vector3(s, 1, 0));
                shape.Face(new(s * 1.55f, 0.8f, za), new(s * 1.55f, 0.8f, zb), new(s * 1.75f, 0, zb), new(s * 1.75f, 0, za), r.A * 0.85f, 0.8f, new Vector3(s, 0, 0));
            }
            // The two halves of the front leave a narrow gap, 0.5 wide at the ground and closed at
            // the top. The dark triangle drawn last, 0.02 behind them, fills it as the entrance.
            shape.Face(new(s * 0.25f, 0, 2.4f), new(s * 1.75f, 0, 2.4f), new(s * 1.55f, 0.8f, 2.4f), new(0, 2.35f, 2.4f), r.B, 0.9f, Vector3.UnitZ);
            shape.Face(new(0, 0, -2.4f), new(s * 1.75f, 0, -2.4f), new(s * 1.55f, 0.8f, -2.4f), new(0, 2.35f, -2.4f), r.B, 0.9f, -Vector3.UnitZ);
            shape.Beam(new(s * 1.55f, 0.8f, 2.4f), new(s * 2.9f, 0, 2.9f), 0.03f, White);
        }
        shape.Face(new(-0.25f, 0, 2.38f), new(0.25f, 0, 2.38f), new(0, 2.3f, 2.38f), new(0, 2.3f, 2.38f), Dark, 1, Vector3.UnitZ);
        return shape;
    }
}
