using System.Numerics;
using Windage.Engine.Rendering.Fields.Props;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Fields;

/// <summary>One thing on the land, in metres.</summary>
/// <param name="Line">Its line in the plan.</param>
/// <param name="Turn">Radians to the right; 0 looks along +z.</param>
internal readonly record struct Plant(PropKind Kind, int Line, int Variant, Vector3 Place, float Turn, Vector3 Size, Vector3 Tint, float Phase)
{
    public Recipe Recipe(FieldPlan plan, int detail)
    {
        PropPlan prop = plan.Props[Line];
        return new Recipe(plan.Seed * 31 + Line * 7 + Variant, detail, prop.A, prop.B, prop.Snow);
    }

    /// <summary>Some kinds lean with the slope.</summary>
    public Quaternion Rotation(LandGrid land)
    {
        Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, Turn);
        return Kind.Leans ? Angles.Turn(Vector3.UnitY, land.Normal(Place.X, Place.Z)) * turn : turn;
    }
}

/// <summary>Spreads the props of a plan over its land: off the paths, out of the water, never between the shooter and a stand.</summary>
internal sealed class Planter(FieldPlan plan, Terrain terrain, LandGrid land)
{
    private const float Front = 80, EyeHeight = 1.7f;

    private readonly Vector3[] stands = [.. plan.Stands.Select(s => OnLand(land, Terrain.Direction(s[0]) * s[1]))];
    private readonly float eye = land.Height(0, 0) + EyeHeight;

    public List<Plant> Solids() => Plant(grass: false);

    public List<Plant> Grass() => Plant(grass: true);

    private List<Plant> Plant(bool grass)
    {
        List<Plant>[] lines = new List<Plant>[plan.Props.Length];
        Parallel.For(0, lines.Length, i =>
        {
            lines[i] = [];
            if (PropKind.Find(plan.Props[i].Kind) is { } kind && kind.IsGrass == grass)
                Plant(lines[i], i, plan.Props[i], kind);
        });
        return [.. lines.SelectMany(l => l)];
    }

    private void Plant(List<Plant> plants, int line, PropPlan prop, PropKind kind)
    {
        // Its own dice for each line: editing one moves nothing else.
        Chance chance = new(plan.Seed * 131 + line * 17);
        if (prop.At is [var azimuth, var distance, .. var rest])
        {
            // Turned towards the shooter, then by what the plan says.
            float turn = (azimuth + 180 + (rest.Length > 0 ? rest[0] : 0)) * MathF.PI / 180;
            plants.Add(new Plant(kind, line, 0, Stand(kind, Terrain.Direction(azimuth) * distance), turn, new Vector3(prop.Scale[0]), Vector3.One, 0));
            return;
        }
        if (prop.Azimuth is [var from, var to])
        {
            Spread(plants, line, prop, kind, ref chance, prop.Count, from, to, prop.Range[0], prop.Range[1]);
            return;
        }
        Spread(plants, line, prop, kind, ref chance, prop.Count, -Front, Front, prop.Range[0], prop.Range[1]);
        Spread(plants, line, prop, kind, ref chance, prop.Count / (kind.IsGrass ? 12 : 5), Front, 360 - Front, prop.BehindEdge ? 9 : MathF.Min(prop.Range[0], 20), 48);
    }

    private void Spread(List<Plant> plants, int line, PropPlan prop, PropKind kind, ref Chance chance, int count, float from, float to, float near, float far)
    {
        for (int tries = count * 12; count > 0 && tries > 0; tries--)
        {
            float azimuth = chance.Range(from, to), t = chance.Next();
            // Small things are spread evenly over the picture, not over the map.
            float r = kind.IsGrass ? near * MathF.Pow(far / near, t) : MathF.Sqrt(Noise.Mix(near * near, far * far, t));
            Vector3 place = Terrain.Direction(azimuth) * r;
            float edge = terrain.Edge(azimuth > 180 ? azimuth - 360 : azimuth), scale = chance.Range(prop.Scale[0], prop.Scale[1]), dice = chance.Next();
            if (!IsFree(prop, kind, line, place, azimuth, r, edge, scale, dice))
                continue;
            float hue = chance.Range(-0.12f, 0.12f), bright = chance.Range(0.82f, 1.18f);
            plants.Add(new Plant(kind, line, chance.Below(5), Stand(kind, place), chance.Next() * MathF.Tau, new Vector3(scale, scale * chance.Range(0.88f, 1.16f), scale), new Vector3(1 + hue, 1, 1 - hue) * bright, chance.Next()));
            count--;
        }
    }

    private bool IsFree(PropPlan prop, PropKind kind, int line, Vector3 place, float azimuth, float r, float edge, float scale, float dice)
    {
        if (MathF.Abs(place.X) > LandGrid.Size / 2 - 2 || place.Z < LandGrid.South + 2 || place.Z > LandGrid.South + LandGrid.Size - 2)
            return false;
        if (prop.BehindEdge ? r < edge || dice > Noise.Step(0, 7, r - edge) + 0.35f : kind.IsGrass && r > edge + 12)
            return false;
        if (kind.Growth == Growth.Tree && scale > 0.3f && r < 60 && MathF.Abs(azimuth) < plan.Land.Lane)
            return false;
        if (prop.Clump > 0 && Noise.Layers(place.X / 11 + line * 9, place.Z / 11, 2, plan.Seed + 60 + line) < prop.Clump * 0.3f)
            return false;
        if (plan.Water is { } water)
        {
            float above = land.Height(place.X, place.Z) - water.Level;
            if (kind.Floats ? above > -0.25f : above < (kind.Wades ? -0.4f : 0.05f))
                return false;
        }
        else if (kind.Floats)
        {
            return false;
        }
        if (r < edge && terrain.PathAt(place.X, place.Z, out _) < (kind.IsGrass ? 0.55f : 1 + kind.Width * scale))
            return false;
        return kind.IsGrass || !Hides(kind, place, scale);
    }

    private Vector3 Stand(PropKind kind, Vector3 place) =>
        kind.Floats && plan.Water is { } water ? place with { Y = water.Level } : OnLand(land, place);

    private static Vector3 OnLand(LandGrid land, Vector3 place) => place with { Y = land.Height(place.X, place.Z) };

    /// <summary>Whether a thing would cover a stand, seen from the shooter, or stand on it.</summary>
    private bool Hides(PropKind kind, Vector3 place, float scale)
    {
        float width = kind.Width * scale + 0.9f, top = land.Height(place.X, place.Z) + kind.Height * scale;
        foreach (Vector3 stand in stands)
        {
            Vector2 way = new(stand.X, stand.Z), at = new(place.X, place.Z);
            if ((at - way).Length() < width + 1.2f)
                return true;
            float t = Vector2.Dot(at, way) / way.LengthSquared();
            if (t is > 0 and < 1 && (at - way * t).Length() < width && top > Noise.Mix(eye, stand.Y + 0.3f, t))
                return true;
        }
        return false;
    }
}
