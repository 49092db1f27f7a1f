/*
 * Turns the lines of a field's plan into things standing on its land, and tells whether such a
 * thing comes in the way of a straight line. A line with a fixed place gives one plant unchecked;
 * the others throw places at random and keep those that pass the rules for edge, water, paths and
 * clumps. What isn't low grass is then tested against the sight lines to the stands, with the same
 * test that the landscape uses later. A planter reads heights as soon as it is made, so the land
 * grid must be finished before. Dice are seeded from the plan, so the same plan grows the same
 * field.
 */
using System.Numerics;
using Windage.Engine.Physics;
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

    /// <summary>Whether it comes closer than this to the line between two points.</summary>
    /// <param name="isBare">Without its leaves.</param>
    public bool IsBetween(Vector3 from, Vector3 to, float room, bool isBare = false)
    {
        float width = isBare ? Kind.Firm : Kind.Width;
        // A kind without width is never in the way, and neither are its boxes.
        if (width == 0)
            return false;
        Vector2 start = new(from.X, from.Z), way = new Vector2(to.X, to.Z) - start, away = new Vector2(Place.X, Place.Z) - start;
        // Seen from above: t is the share of the way nearest to the plant, aside its distance
        // there. From (0, 0) to (0, 10), a plant at (1, 5) gives 0.5 and 1. The lower bound avoids
        // dividing by zero when both points share a place.
        float t = Math.Clamp(Vector2.Dot(away, way) / MathF.Max(way.LengthSquared(), 1e-4f), 0, 1), aside = (away - way * t).Length();
        if (t > 0 && aside < width * Size.X + room && Noise.Mix(from.Y, to.Y, t) < Place.Y + Kind.Height * Size.Y)
            return true;
        // Boxes grow by the room on each side, and so by half as much again at their corners.
        if (aside > Kind.Reach * Size.X + room * 1.5f)
            return false;
        // Brings the line into the prop's own space, where its boxes lie straight. The room has to
        // shrink by the same scale below.
        Matrix4x4 back = Matrix4x4.CreateTranslation(-Place) * Matrix4x4.CreateRotationY(-Turn) * Matrix4x4.CreateScale(1 / Size.X);
        Ray ray = new Ray(from, to - from).Into(back);
        foreach (SolidPart part in Kind.Solids)
            if (!part.IsPost && ray.Crosses(Bounds.Around(part.Centre, part.Size / 2 + new Vector3(room / Size.X)), out float enter, out _) && enter < 1)
                return true;
        // An entry of 1 or more lies at or past the far end. Posts aren't tried as boxes; only the
        // round check above can catch them.
        return false;
    }

    /// <summary>Some kinds lean with the slope.</summary>
    public Quaternion Rotation(LandGrid land)
    {
        Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, Turn);
        // The right factor acts first: the thing is turned upright, then tilted to the slope.
        return Kind.Leans ? Angles.Turn(Vector3.UnitY, land.Normal(Place.X, Place.Z)) * turn : turn;
    }
}

/// <summary>Spreads the props of a plan over its land: off the paths, out of the water, never between the viewer and a stand.</summary>
internal sealed class Planter(FieldPlan plan, Terrain terrain, LandGrid land)
{
    private const float Front = 80, EyeHeight = 1.7f;

    /// <summary>
    /// OnLand is static and is handed the land because a field's initializer can't call instance
    /// methods.
    /// </summary>
    private readonly Vector3[] stands = [.. plan.Stands.Select(s => OnLand(land, Terrain.Direction(s[0]) * s[1]))];
    private readonly float eye = land.Height(0, 0) + EyeHeight;

    public List<Plant> Solids() => Plant(grass: false);

    public List<Plant> Grass() => Plant(grass: true);

    /// <summary>How thick grass grows at each corner of the land, for what is grown where a camera comes close.</summary>
    public byte[] Cover()
    {
        byte[] cover = new byte[LandGrid.Samples * LandGrid.Samples];
        int line = Array.FindIndex(plan.Props, p => p.Kind == "grass");
        if (line < 0)
            return cover;
        PropPlan prop = plan.Props[line];
        PropKind kind = PropKind.Find(prop.Kind)!;
        // 2250 plants give half, stored as 127; 900 or fewer give a fifth, stored as 51.
        byte thick = (byte)(Math.Clamp(prop.Count / 4500f, 0.2f, 1) * 255);
        Parallel.For(0, LandGrid.Samples, z =>
        {
            for (int x = 0; x < LandGrid.Samples; x++)
            {
                Vector3 place = new(LandGrid.West + x, 0, LandGrid.South + z);
                float azimuth = Terrain.AzimuthOf(place.X, place.Z), r = place.Length();
                // A dice of 0 passes the thinning behind the edge, so cover there has no random
                // gaps.
                if (r < prop.Range[1] * 1.3f && IsFree(prop, kind, line, place, azimuth, r, terrain.Edge(azimuth), 1, 0))
                    cover[z * LandGrid.Samples + x] = thick;
            }
        });
        return cover;
    }

    private List<Plant> Plant(bool grass)
    {
        List<Plant>[] lines = new List<Plant>[plan.Props.Length];
        Parallel.For(0, lines.Length, i =>
        {
            // Lists are kept by line number, so the order of the result doesn't depend on which
            // thread ends first. A kind that isn't found leaves its list empty.
            lines[i] = [];
            if (PropKind.Find(plan.Props[i].Kind) is { } kind && kind.IsGrass == grass)
                Plant(lines[i], i, plan.Props[i], kind);
        });
        List<Plant> all = new(lines.Sum(static l => l.Count));
        foreach (List<Plant> line in lines)
            all.AddRange(line);
        return all;
    }

    private void Plant(List<Plant> plants, int line, PropPlan prop, PropKind kind)
    {
        // Its own dice for each line: editing one moves nothing else.
        Chance chance = new(plan.Seed * 131 + line * 17);
        if (prop.At is [var azimuth, var distance, .. var rest])
        {
            // Turned towards the viewer, then by what the plan says.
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
        // The rest of the circle gets a thinner share: 1200 grass plants in front mean 100 here.
        // The dice are passed by reference, since a copy of the struct would repeat the numbers of
        // the first spread.
        Spread(plants, line, prop, kind, ref chance, prop.Count / (kind.IsGrass ? 12 : kind.Growth == Growth.Tree ? 3 : 5), Front, 360 - Front, prop.BehindEdge ? 9 : MathF.Min(prop.Range[0], 20), 48);
    }

    private void Spread(List<Plant> plants, int line, PropPlan prop, PropKind kind, ref Chance chance, int count, float from, float to, float near, float far)
    {
        // Twelve tries for each plant wanted, so a crowded or narrow line ends with fewer instead
        // of looping forever.
        for (int tries = count * 12; count > 0 && tries > 0; tries--)
        {
            // For grass, equal steps of t multiply the distance: from 2 to 32 metres, a t of 0.5
            // gives 8. The near bound must be above 0 there. Other kinds are spread evenly by
            // area.
            float azimuth = chance.Range(from, to), t = chance.Next();
            // Small things are spread evenly over the picture, not over the map.
            float r = kind.IsGrass ? near * MathF.Pow(far / near, t) : MathF.Sqrt(Noise.Mix(near * near, far * far, t));
            Vector3 place = Terrain.Direction(azimuth) * r;
            // Angles run up to 280 behind the viewer, but the edge is asked for within ±180, so
            // 280 becomes −80. Scale and dice are drawn before any check; changing the order of
            // draws moves all later plants of the line.
            float edge = terrain.Edge(azimuth > 180 ? azimuth - 360 : azimuth), scale = chance.Range(prop.Scale[0], prop.Scale[1]), dice = chance.Next();
            if (!IsFree(prop, kind, line, place, azimuth, r, edge, scale, dice))
                continue;
            if (prop.Kind == "grass")
                scale *= Grown(prop, line, place, r);
            float hue = chance.Range(-0.12f, 0.12f), bright = chance.Range(0.82f, 1.18f);
            Plant plant = new(kind, line, chance.Below(5), Stand(kind, place), chance.Next() * MathF.Tau, new Vector3(scale, scale * chance.Range(0.88f, 1.16f), scale), new Vector3(1 + hue, 1, 1 - hue) * bright, chance.Next());
            if ((!kind.IsGrass || kind.IsTall) && Disturbs(plant))
                continue;
            plants.Add(plant);
            count--;
        }
    }

    private bool IsFree(PropPlan prop, PropKind kind, int line, Vector3 place, float azimuth, float r, float edge, float scale, float dice)
    {
        if (MathF.Abs(place.X) > LandGrid.Size / 2 - 2 || place.Z < LandGrid.South + 2 || place.Z > LandGrid.South + LandGrid.Size - 2)
            return false;
        // Behind the edge things thicken with distance: about 35 % of the throws pass right at it,
        // 85 % at 3.5 metres. Other grass ends 12 metres past it.
        if (prop.BehindEdge ? r < edge || dice > Noise.Step(0, 7, r - edge) + 0.35f : kind.IsGrass && r > edge + 12)
            return false;
        if (kind.Growth == Growth.Tree && scale > 0.3f && r < 60 && MathF.Abs(azimuth) < plan.Land.Lane)
            return false;
        // The line number shifts the noise, so each line has its own clumps. Grown repeats this
        // sum and has to change with it.
        if (prop.Clump > 0 && Noise.Layers(place.X / 11 + line * 9, place.Z / 11, 2, plan.Seed + 60 + line) < prop.Clump * 0.3f)
            return false;
        if (plan.Water is { } water)
        {
            float above = land.Height(place.X, place.Z) - water.Level;
            // Floating kinds need a quarter metre of water, wading ones bear up to 0.4, the rest
            // stay 5 centimetres above it.
            if (kind.Floats ? above > -0.25f : above < (kind.Wades ? -0.4f : 0.05f))
                return false;
        }
        else if (kind.Floats)
        {
            return false;
        }
        // Paths only count before the edge. Wider things keep further away: a width of 0.5 at
        // scale 2 needs 2, grass just 0.55.
        return r >= edge || terrain.PathAt(place.X, place.Z, out _) >= (kind.IsGrass ? 0.55f : 1 + kind.Width * scale);
    }

    /// <summary>Lower towards paths, bare ground and the viewer's feet: a meadow as tall up to there would end like a wall.</summary>
    private float Grown(PropPlan prop, int line, Vector3 place, float r)
    {
        // The closest limit decides. Grass 0.7 metres past the start of its range, with the others
        // far off, gets 0.5 and so 0.65 of its height; at a limit 0.3 is left.
        float within = MathF.Min((r - prop.Range[0]) / 1.4f, (terrain.PathAt(place.X, place.Z, out _) - 0.55f) / 0.7f);
        if (prop.Clump > 0)
            within = MathF.Min(within, (Noise.Layers(place.X / 11 + line * 9, place.Z / 11, 2, plan.Seed + 60 + line) - prop.Clump * 0.3f) / 0.05f);
        return 0.3f + 0.7f * Noise.Step(0, 1, within);
    }

    private Vector3 Stand(PropKind kind, Vector3 place) =>
        kind.Floats && plan.Water is { } water ? place with { Y = water.Level } : OnLand(land, place);

    private static Vector3 OnLand(LandGrid land, Vector3 place) => place with { Y = land.Height(place.X, place.Z) };

    /// <summary>Whether a thing would stand on a target's place, or before it.</summary>
    private bool Disturbs(Plant plant)
    {
        // Keeps 2 metres free around each stand beyond the plant's own width, and 0.9 to each side
        // of the line from the viewer's eye to just above the stand's ground.
        foreach (Vector3 stand in stands)
            if (new Vector2(stand.X - plant.Place.X, stand.Z - plant.Place.Z).Length() < plant.Kind.Width * plant.Size.X + 2 || plant.IsBetween(new Vector3(0, eye, 0), stand + new Vector3(0, 0.3f, 0), 0.9f))
                return true;
        return false;
    }
}
