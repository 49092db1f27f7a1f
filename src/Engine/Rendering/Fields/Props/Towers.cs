/*
 * Builds the meshes of tall landmarks, from silo and lighthouse to harbour crane, which the table
 * at the top ties to their names, measures and solids. A builder starts from an empty shape and
 * mostly stacks tapering tubes from the ground up, where a section must begin with the height and
 * radius at which the last one ended. Water tower, watchtower and crane stand on the same braced
 * legs. Doors, windows, the watchtower's roof and some colours come from the houses' helpers,
 * which write into the same shape.
 */
using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Props;

/// <summary>Tall things that show from afar, their fronts towards +z.</summary>
internal static class Towers
{
    /// <summary>
    /// Heights and solids are set by hand beside the builders, so a taller mesh needs new numbers
    /// here too. Solids may be simpler than what is seen: the windmill's post ends at 9 m and
    /// leaves out the sails.
    /// </summary>
    public static readonly PropKind[] Kinds =
    [
        new("silo", Growth.Solid, "metal", Silo) { Contact = 3, Width = 1.9f, Height = 9, Solids = [SolidPart.Post(1.8f, 9)], IsLarge = true },
        new("chimney", Growth.Solid, "brick", Chimney) { Contact = 2, Width = 1.3f, Height = 19, Solids = [SolidPart.Post(1.2f, 19)], IsLarge = true },
        new("lighthouse", Growth.Solid, "brick", Lighthouse) { Contact = 3.5f, Width = 2.3f, Height = 16, Solids = [SolidPart.Post(2.1f, 15)], IsLarge = true },
        new("windmill", Growth.Solid, "wood", Windmill) { Contact = 4, Width = 2.4f, Height = 12, Solids = [SolidPart.Post(2.3f, 9)], IsLarge = true },
        new("watertower", Growth.Solid, "wood", WaterTower) { Contact = 3, Width = 1.7f, Height = 9, Solids = [SolidPart.Box(3, 4, 3), SolidPart.Box(3.4f, 3.4f, 3.4f, 0, 0, 4)], IsLarge = true },
        new("watchtower", Growth.Solid, "wood", Watchtower) { Contact = 2.4f, Width = 1.6f, Height = 8, Solids = [SolidPart.Box(2.4f, 7.5f, 2.4f)], IsLarge = true },
        new("crane", Growth.Solid, "metal", Crane) { Contact = 3, Width = 2, Height = 18, Solids = [SolidPart.Box(3.4f, 12, 3.4f)], IsLarge = true, Wades = true },
    ];

    private static Shape Silo(Recipe r)
    {
        Shape shape = new();
        int sides = r.Detail == 0 ? 9 : 18;
        // Nine sheets of 0.85 m reach 7.65 m, a little into the dome that starts at 7.6. Shades
        // alternate so that the seams show.
        for (int i = 0; i < 9; i++)
            shape.Tube(new(0, i * 0.85f, 0), new(0, (i + 1) * 0.85f, 0), 1.75f, 1.75f, sides, r.A * (0.95f + 0.1f * (i % 2)), r.A);
        for (int i = 0; i < 4; i++)
        {
            // Four steps of 0.36 radians follow a quarter round up to 1.44, just short of upright.
            // A hole of about 0.24 m radius is left at the top, which the cap of the last step
            // closes.
            float a = i * 0.36f, b = (i + 1) * 0.36f;
            shape.Tube(new(0, 7.6f + MathF.Sin(a) * 1.35f, 0), new(0, 7.6f + MathF.Sin(b) * 1.35f, 0), 1.85f * MathF.Cos(a), 1.85f * MathF.Cos(b), sides, r.Top(r.B), r.Top(r.B), 0, cap: i == 3);
        }
        for (int i = 0; i < 16; i++)
            shape.Box(new(0, 0.3f + i * 0.45f, 1.86f), new(0.2f, 0.02f, 0.03f), Houses.Iron);
        return shape;
    }

    private static Shape Chimney(Recipe r)
    {
        Shape shape = new();
        int sides = r.Detail == 0 ? 8 : 14;
        shape.Box(new(0, 1, 0), new(1.5f, 1, 1.5f), r.A * 0.9f);
        // The shaft narrows from 1.15 to 0.6 m between heights 2 and 19; a section's upper radius
        // is the next one's lower, so there is no ledge.
        for (int i = 0; i < 10; i++)
            shape.Tube(new(0, 2 + i * 1.7f, 0), new(0, 2 + (i + 1) * 1.7f, 0), 1.15f - i * 0.055f, 1.15f - (i + 1) * 0.055f, sides, r.A * (0.85f + 0.3f * Noise.Random(i, 0, r.Seed)), r.A);
        // The collar is wider than the shaft and starts below its end, so it hides the open top,
        // and its cap closes it.
        shape.Tube(new(0, 18.6f, 0), new(0, 19.2f, 0), 0.75f, 0.78f, sides, r.B, r.B, 0, cap: true);
        return shape;
    }

    private static Shape Lighthouse(Recipe r)
    {
        Shape shape = new();
        const int sides = 16;
        for (int i = 0; i < 6; i++)
            shape.Tube(new(0, i * 2, 0), new(0, i * 2 + 2, 0), 2.2f - i * 0.19f, 2.2f - (i + 1) * 0.19f, sides, i % 2 == 0 ? r.A : r.B, i % 2 == 0 ? r.A : r.B);
        // The cap is the gallery's floor. The lamp room begins 5 cm below it, so no slit shows
        // between them.
        shape.Tube(new(0, 12, 0), new(0, 12.25f, 0), 1.55f, 1.55f, sides, Houses.Iron, Houses.Iron, 0, cap: true);
        shape.Tube(new(0, 12.2f, 0), new(0, 13.7f, 0), 0.72f, 0.72f, 10, Houses.Glow, Houses.Glow);
        shape.Tube(new(0, 13.7f, 0), new(0, 14.9f, 0), 1, 0.06f, 10, r.B, r.B * 0.8f);
        for (int i = 0; i < 10; i++)
        {
            // 0.628 is about a tenth of a full turn. Ten steps miss the start by some 5 mm, less
            // than the 5 cm beam is thick, so the railing looks closed.
            Vector3 post = new(MathF.Cos(i * 0.628f) * 1.45f, 12.25f, MathF.Sin(i * 0.628f) * 1.45f), next = new(MathF.Cos((i + 1) * 0.628f) * 1.45f, 13, MathF.Sin((i + 1) * 0.628f) * 1.45f);
            shape.Beam(post, post with { Y = 13 }, 0.05f, Houses.Iron);
            shape.Beam(post with { Y = 13 }, next, 0.05f, Houses.Iron);
        }
        Houses.Arched(shape, new(0, 0, 2.22f), 0.45f, 1.3f, Houses.Dark * 2, Vector3.UnitZ);
        foreach (float y in (ReadOnlySpan<float>)[4, 7.5f])
            Houses.Window(shape, new(0, y, 2.24f - y * 0.095f), 0.5f, 0.8f, Houses.Dark * 2, Houses.White);
        return shape;
    }

    private static Shape Windmill(Recipe r)
    {
        Shape shape = new();
        const int sides = 8;
        for (int i = 0; i < 5; i++)
            shape.Tube(new(0, i * 1.6f, 0), new(0, i * 1.6f + 1.6f, 0), 2.5f - i * 0.24f, 2.5f - (i + 1) * 0.24f, sides, r.A * (0.92f + 0.16f * Noise.Random(i, 0, r.Seed)), r.A);
        shape.Tube(new(0, 8, 0), new(0, 9.7f, 0), 1.55f, 0.1f, sides, r.Top(r.B), r.Top(r.B) * 0.9f);
        Vector3 hub = new(0, 8.1f, 1.85f);
        shape.Beam(new(0, 8.1f, 0.5f), hub, 0.25f, r.B * 0.7f);
        for (int i = 0; i < 4; i++)
        {
            // The extra half radian tilts the sails, so that they do not stand as an upright
            // cross.
            float angle = i * MathF.PI / 2 + 0.5f;
            // Both directions lie in the plane facing +z and are square to each other: way runs
            // along the arm, side across it.
            Vector3 way = new(MathF.Cos(angle), MathF.Sin(angle), 0), side = new(-way.Y, way.X, 0);
            shape.Beam(hub, hub + way * 5, 0.13f, r.B * 0.8f);
            for (int k = 1; k < 9; k++)
                shape.Beam(hub + way * (0.6f + k * 0.5f), hub + way * (0.6f + k * 0.5f) + side * 0.95f, 0.05f, r.B);
            Vector3 a = hub + way * 1.1f + side * 0.08f, b = hub + way * 4.7f + side * 0.08f;
            shape.Face(a, b, b + side * 0.85f, a + side * 0.85f, Houses.White * 1.1f, 1, Vector3.UnitZ);
        }
        Houses.Arched(shape, new(0, 0, 2.48f), 0.5f, 1.4f, r.B * 0.5f, Vector3.UnitZ);
        Houses.Window(shape, new(0, 4.6f, 1.86f), 0.6f, 0.7f, Houses.Glow * 0.5f, Houses.White);
        return shape;
    }

    /// <summary>
    /// Four legs with crossed braces and a frame on top. Inset is a factor and not a distance: with
    /// half 1.8 and inset 0.72 the legs end about 1.3 m from the middle on either axis.
    /// </summary>
    private static void Legs(Shape shape, float half, float top, float inset, Vector3 color)
    {
        for (int i = 0; i < 4; i++)
        {
            Vector3 a = Foot(i), b = Foot(i + 1);
            shape.Beam(a, Up(a), 0.2f, color);
            // The feet are 0.2 m deep in the ground; adding that much starts the braces at ground
            // level.
            shape.Beam(a + new Vector3(0, 0.2f, 0), Up(b), 0.09f, color * 0.85f);
            shape.Beam(b + new Vector3(0, 0.2f, 0), Up(a), 0.09f, color * 0.85f);
            shape.Beam(Up(a), Up(b), 0.14f, color);
        }

        // Goes round the square by way of (+,+), (-,+), (-,-) and (+,-). The remainder makes foot
        // 4 the same as foot 0, so the last side closes.
        Vector3 Foot(int i) => new(i % 4 is 0 or 3 ? half : -half, -0.2f, i % 4 < 2 ? half : -half);
        Vector3 Up(Vector3 foot) => new(foot.X * inset, top, foot.Z * inset);
    }

    private static Shape WaterTower(Recipe r)
    {
        Shape shape = new();
        // The legs end at 4.4 m, where the tank begins; the two heights must stay equal.
        Legs(shape, 1.8f, 4.4f, 0.72f, r.A * 0.8f);
        int sides = r.Detail == 0 ? 9 : 16;
        shape.Tube(new(0, 4.4f, 0), new(0, 7.4f, 0), 1.7f, 1.6f, sides, r.A, r.A * 1.1f);
        foreach (float y in (ReadOnlySpan<float>)[4.7f, 5.8f, 6.9f])
            shape.Tube(new(0, y, 0), new(0, y + 0.09f, 0), 1.74f, 1.72f, sides, Houses.Iron, Houses.Iron);
        shape.Tube(new(0, 7.4f, 0), new(0, 8.6f, 0), 1.9f, 0.05f, sides, r.Top(r.B), r.Top(r.B) * 0.9f);
        return shape;
    }

    private static Shape Watchtower(Recipe r)
    {
        Shape shape = new();
        Legs(shape, 1.5f, 5, 0.75f, r.A);
        shape.Box(new(0, 5.05f, 0), new(1.5f, 0.07f, 1.5f), r.A * 1.1f);
        for (int i = 0; i < 4; i++)
        {
            float angle = i * MathF.PI / 2;
            // Quarter turns give the four outward directions, with side square to them. A turn
            // sets only the post at its +side corner, so four turns fill the four corners without
            // doubling any.
            Vector3 out_ = new(MathF.Sin(angle), 0, MathF.Cos(angle)), side = new(out_.Z, 0, -out_.X);
            shape.Beam(out_ * 1.4f + side * 1.4f + new Vector3(0, 5, 0), out_ * 1.4f + side * 1.4f + new Vector3(0, 7, 0), 0.12f, r.A);
            shape.Face(out_ * 1.42f + side * 1.4f + new Vector3(0, 5.1f, 0), out_ * 1.42f - side * 1.4f + new Vector3(0, 5.1f, 0), out_ * 1.42f - side * 1.4f + new Vector3(0, 5.95f, 0), out_ * 1.42f + side * 1.4f + new Vector3(0, 5.95f, 0), r.A * 0.9f, 1, out_);
        }
        // The posts end at height 7, the same number that is passed to the roof.
        Houses.Roof(shape, r, 3, 3, 7, 8, alongZ: false, 0.3f);
        return shape;
    }

    /// <summary>A harbour crane: lattice legs, a cabin, a long arm over the water.</summary>
    private static Shape Crane(Recipe r)
    {
        Shape shape = new();
        Legs(shape, 2, 6, 0.9f, r.A);
        shape.Box(new(0, 7, 0), new(1.7f, 1, 1.5f), r.A * 1.1f, 0, r.Top(r.B));
        Houses.Window(shape, new(0.6f, 7.1f, 1.52f), 0.9f, 0.8f, Houses.Dark * 3, r.B);
        // The foot of the arm lies on top of the cabin, which spans heights 6 to 8. Back is the
        // point behind it that holds the stays and the counterweight.
        Vector3 foot = new(0, 8, 0), tip = new(0, 17, 11), back = new(0, 11, -3.5f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            Vector3 side = new(s * 0.6f, 0, 0);
            // The two arm beams start 0.6 m from the middle and close in to 0.18 m at the tip.
            shape.Beam(foot + side, tip + side * 0.3f, 0.16f, r.A);
            shape.Beam(foot + side, back + side * 0.6f, 0.14f, r.A);
            shape.Beam(back + side * 0.6f, tip + side * 0.3f, 0.05f, Houses.Iron);
        }
        for (int i = 0; i < 10; i++)
        {
            Vector3 a = Vector3.Lerp(foot, tip, i / 10f), b = Vector3.Lerp(foot, tip, (i + 1) / 10f);
            // The width shrinks as the arm beams close in, since 0.6 * (1 - 0.07 * i) is their
            // distance at step i. The changing sign makes a zigzag: step 0 crosses from +0.6 to
            // -0.6, step 1 returns from -0.56 to +0.56.
            float wide = 0.6f * (1 - i * 0.07f) * (i % 2 == 0 ? 1 : -1);
            shape.Beam(a + new Vector3(wide, 0, 0), b - new Vector3(wide, 0, 0), 0.07f, r.A * 0.9f);
        }
        shape.Beam(tip, tip - new Vector3(0, 9, 0), 0.05f, Houses.Iron);
        // The block spans heights 7.45 to 8.15, so the rope's end at 8 is hidden in it.
        shape.Box(tip - new Vector3(0, 9.2f, 0), new(0.25f, 0.35f, 0.2f), r.B);
        shape.Box(back - new Vector3(0, 0.8f, 0), new(0.9f, 0.7f, 0.8f), r.B * 0.7f);
        return shape;
    }
}
