/*
 * Turns a name into a model that stands alone. The public Make splits the name and settles two
 * colours; the private one builds the kind's shape, scales it and copies it into one mesh. A
 * different prefix, an unknown kind or an unreadable colour gives null. Nothing is kept between
 * calls, so each one builds its model anew.
 */
using System.Globalization;
using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Props;

/// <summary>
/// Gives a field's props as models of their own, for things that are carried, pushed or broken: "props/barrel", or "props/barrel#8a6847#5d452f"
/// in colours of its own.
/// </summary>
internal static class PropModel
{
    private const string Folder = "props/";

    /// <summary>None for other names.</summary>
    public static Model? Make(string name)
    {
        if (!name.StartsWith(Folder, StringComparison.OrdinalIgnoreCase))
            return null;
        // The kind, then two colours in hex: "barrel#8a6847#5d452f" gives three words. With any
        // other number of words the usual colours stay.
        string[] words = name[Folder.Length..].Split('#');
        if (PropKind.Find(words[0]) is not { } kind)
            return null;
        var (a, b) = Colors(kind);
        if (words.Length == 3 && (!uint.TryParse(words[1], NumberStyles.HexNumber, null, out a) || !uint.TryParse(words[2], NumberStyles.HexNumber, null, out b)))
            return null;
        return Make(name, kind, a, b);
    }

    private static Model Make(string name, PropKind kind, uint a, uint b)
    {
        // Seed 1, the finest detail and no snow, whatever the name: only the colours can differ
        // between two models of a kind.
        Shape shape = kind.Make(new Recipe(1, 2, Paint.Hex(a), Paint.Hex(b), 0));
        shape.TurnOutward();
        List<Corner> corners = shape.Corners;
        Vector3[] places = [.. corners.Select(c => c.Place * Landscape.UnitsPerMetre)];
        return new Model
        {
            Name = name,
            Meshes = [new Mesh { Positions = places, Normals = [.. corners.Select(c => c.Normal)], Colors = [.. corners.Select(ColorOf)], Indices = [.. shape.Indices.Select(i => (ushort)i)] }],
            Min = places.Aggregate(Vector3.Min),
            Max = places.Aggregate(Vector3.Max),
        };
    }

    /// <summary>Fields choose colours for each of their props; these are the usual ones.</summary>
    private static (uint, uint) Colors(PropKind kind) => (kind.Growth, kind.Tag) switch
    {
        (Growth.Solid, "wood") => (0x8a6847, 0x5d452f),
        (Growth.Solid, "metal") => (0x44607a, 0x8b8f94),
        (Growth.Solid, "brick") => (0x9c4a35, 0x7a6a5c),
        (Growth.Solid, "rock") => (0x8c8a86, 0x7d8f4a),
        (Growth.Solid, _) => (0xb98f3e, 0xe6c878),
        _ => (0x34521f, 0x8fae49),
    };

    /// <summary>
    /// A negative red is a mark, not a colour, and gives a fixed green. Ambient 0 halves the paint,
    /// 1 leaves it whole. The square roots then lift dark tones: 0.25 becomes 0.5.
    /// </summary>
    private static uint ColorOf(Corner corner)
    {
        Vector3 paint = (corner.Color.X < 0 ? new Vector3(0.25f, 0.3f, 0.12f) : corner.Color) * (0.5f + corner.Ambient / 2);
        return new Windage.Engine.Scene.Color(MathF.Sqrt(paint.X), MathF.Sqrt(paint.Y), MathF.Sqrt(paint.Z)).ToBytes();
    }
}
