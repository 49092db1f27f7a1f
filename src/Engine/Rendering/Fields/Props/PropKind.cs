using System.Numerics;
using Windage.Engine.Rendering.Fields.Baking;

namespace Windage.Engine.Rendering.Fields.Props;

/// <summary>What a prop is made from: the same numbers give the same prop.</summary>
/// <param name="Detail">0 far away, 1 in the middle, 2 near or through a lens.</param>
internal readonly record struct Recipe(int Seed, int Detail, Vector3 A, Vector3 B, float Snow)
{
    public Chance Chance => new(Seed);

    /// <summary>What lies on top: snow, or the given colour.</summary>
    public Vector3 Top(Vector3 otherwise) => Snow > 0 ? Paint.Snow : otherwise;
}

internal enum Growth : byte
{
    /// <summary>Stands in the way, hides things, casts a shadow.</summary>
    Solid,
    /// <summary>Solid, with a crown that hides things; kept out of the viewer's lane.</summary>
    Tree,
    /// <summary>Walked through.</summary>
    Soft,
    /// <summary>Grass and flowers: many, small, thinned out in lower quality classes except from the hunter's place.</summary>
    Grass,
}

/// <summary>A solid part of a prop at scale 1, in metres: a box, or a post when its size is a radius and a height.</summary>
internal readonly record struct SolidPart(Vector3 Centre, Vector3 Size, bool IsPost = false)
{
    public static SolidPart Post(float radius, float height) => new(new Vector3(0, height / 2, 0), new Vector3(radius, height, radius), true);
    public static SolidPart Box(float width, float height, float depth, float x = 0, float z = 0, float y = 0) => new(new Vector3(x, y + height / 2, z), new Vector3(width, height, depth));
}

/// <summary>One kind of thing that a field can hold, with all that the rest of the engine wants to know of it.</summary>
internal sealed record PropKind(string Name, Growth Growth, string Tag, Func<Recipe, Shape> Make)
{
    /// <summary>Radius of the dark that it lays on the ground around its foot.</summary>
    public float Contact { get; init; } = 1.3f;

    /// <summary>Radius and top of what hides a target behind it.</summary>
    public float Width { get; init; } = 0.8f;
    public float Height { get; init; } = 1;
    public SolidPart[] Solids
    {
        get;
        init
        {
            field = value;
            foreach (SolidPart part in value)
                if (!part.IsPost)
                    Reach = MathF.Max(Reach, new Vector2(part.Centre.X, part.Centre.Z).Length() + new Vector2(part.Size.X, part.Size.Z).Length() / 2);
        }
    } = [];

    /// <summary>How far its boxes reach from its foot; negative without any.</summary>
    public float Reach { get; private init; } = float.NegativeInfinity;

    /// <summary>The radius without its leaves: 0 for what has nothing else.</summary>
    public float Firm => Growth switch
    {
        Growth.Solid => Width,
        Growth.Tree when Solids is [{ IsPost: true } trunk, ..] => trunk.Size.X,
        _ => 0,
    };

    /// <summary>What lies beside some of its kind, and can be met as well.</summary>
    public Func<Recipe, SolidPart?>? Fallen { get; init; }

    /// <summary>Rays and bodies meet its own shape in place of those parts.</summary>
    public bool IsHull { get; init; }

    /// <summary>Lights of it, which show on what is near.</summary>
    public Lamp[] Lamps { get; init; } = [];

    /// <summary>Nobody sees its faces from behind, so those needn't be drawn.</summary>
    public bool IsClosed { get; init; }

    /// <summary>Leans with the slope instead of standing upright.</summary>
    public bool Leans { get; init; }

    /// <summary>Shows its details from further away than a tree does.</summary>
    public bool IsLarge { get; init; }

    /// <summary>Grass high enough to hide a target: it keeps out of the viewer's sight lines as solid things do.</summary>
    public bool IsTall { get; init; }

    /// <summary>Lies on the water, not on its ground.</summary>
    public bool Floats { get; init; }

    /// <summary>Follows the ground point by point, as footprints do.</summary>
    public bool Drapes { get; init; }

    /// <summary>Stands in water as well.</summary>
    public bool Wades { get; init; }

    public bool IsGrass => Growth == Growth.Grass;

    private static readonly Dictionary<string, PropKind> All = new[] { Plants.Kinds, Grasses.Kinds, Stones.Kinds, Timber.Kinds, Houses.Kinds, Towers.Kinds, Ruins.Kinds }
        .SelectMany(k => k).ToDictionary(k => k.Name, StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<string> Names => All.Keys.Order();

    public static PropKind? Find(string name) => All.GetValueOrDefault(name);
}
