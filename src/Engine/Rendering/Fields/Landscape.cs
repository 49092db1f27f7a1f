using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering.Fields.Props;

namespace Windage.Engine.Rendering.Fields;

/// <summary>
/// The solid side of a field: heights, water, what stands on it and where one can walk. Worked out in some milliseconds, without a
/// window; the pictures are another matter. Everything public is in world units.
/// </summary>
public sealed class Landscape
{
    public const float UnitsPerMetre = 5;

    private const int CellsPerMetre = 2, Cells = LandGrid.Size * CellsPerMetre;
    private readonly bool[] blocked = new bool[Cells * Cells];

    static Landscape() => Resources.Register(new AssetKind<Landscape>("fields", [".json"], Read)
    {
        StandIn = () => new Landscape("", new FieldPlan()),
        Large = static _ => true,
    });

    public Landscape(string name, FieldPlan plan, string source = "")
    {
        (Name, Plan, Source) = (name, plan, source);
        Terrain = new Terrain(plan);
        Grid = new LandGrid(Terrain);
        Plants = new Planter(plan, Terrain, Grid).Solids();
        Stands = [.. plan.Stands.Select(s => Place(s[0], s[1]))];
        BlockGround();
        foreach (Plant plant in Plants)
            foreach (SolidPart part in plant.Kind.Solids)
                Block(plant, part);
    }

    private static Landscape Read(string name, string file)
    {
        string text = FieldPlan.Complete(file, ContentFile.ReadText(file));
        return new Landscape(name, FieldPlan.Read(file, text), text);
    }

    public string Name { get; }

    /// <summary>The text it was made from.</summary>
    internal string Source { get; }
    public FieldPlan Plan { get; }

    /// <summary>Places for targets, in plain view.</summary>
    public IReadOnlyList<Vector3> Stands { get; }

    /// <summary>None when the field is dry.</summary>
    public float? WaterLevel => Plan.Water?.Level * UnitsPerMetre;

    internal Terrain Terrain { get; }
    internal LandGrid Grid { get; }
    internal List<Plant> Plants { get; }

    public float HeightAt(float x, float z) => Grid.Height(x / UnitsPerMetre, z / UnitsPerMetre) * UnitsPerMetre;

    public bool IsWalkable(float x, float z)
    {
        int i = (int)MathF.Floor((x / UnitsPerMetre - LandGrid.West) * CellsPerMetre), j = (int)MathF.Floor((z / UnitsPerMetre - LandGrid.South) * CellsPerMetre);
        return (uint)i < Cells && (uint)j < Cells && !blocked[j * Cells + i];
    }

    /// <summary>On the ground, by compass angle and metres from the viewer.</summary>
    public Vector3 Place(float azimuth, float metres)
    {
        Vector3 place = Terrain.Direction(azimuth) * metres;
        return (place with { Y = Grid.Height(place.X, place.Z) }) * UnitsPerMetre;
    }

    /// <summary>Whether neither land nor anything that stands on it lies between two points.</summary>
    public bool IsClear(Vector3 from, Vector3 to)
    {
        Vector3 a = from / UnitsPerMetre, b = to / UnitsPerMetre;
        int steps = (int)(Vector3.Distance(a, b) * 2) + 1;
        for (int i = 1; i < steps; i++)
        {
            Vector3 at = Vector3.Lerp(a, b, i / (float)steps);
            if (at.Y < Grid.Height(at.X, at.Z))
                return false;
        }
        foreach (Plant plant in Plants)
            if (plant.IsBetween(a, b, 0))
                return false;
        return true;
    }

    /// <summary>How many plants and other things a straight way touches, when it needs so much room to each side.</summary>
    /// <param name="cleared">The first share of the way, on which leaves and grass aren't drawn (see <see cref="Camera.ClearTo"/>).</param>
    public int CountBetween(Vector3 from, Vector3 to, float room = 0, float cleared = 0)
    {
        Vector3 a = from / UnitsPerMetre, b = to / UnitsPerMetre, leaves = Vector3.Lerp(a, b, cleared);
        room /= UnitsPerMetre;
        int count = 0;
        foreach (Plant plant in Plants)
            count += plant.IsBetween(leaves, b, room) || cleared > 0 && plant.IsBetween(a, leaves, room, isBare: true) ? 1 : 0;
        return count;
    }

    public void FindBushes(Vector3 place, float near, List<Vector4> found)
    {
        Vector3 at = place / UnitsPerMetre;
        float reach = near / UnitsPerMetre;
        foreach (Plant plant in Plants)
            if (plant.Kind.Growth == Growth.Soft && MathF.Abs(plant.Place.X - at.X) < reach && MathF.Abs(plant.Place.Z - at.Z) < reach)
                found.Add(new Vector4(plant.Place, plant.Kind.Width * plant.Size.X) * UnitsPerMetre);
    }

    private void BlockGround() => Parallel.For(0, Cells, j =>
    {
        for (int i = 0; i < Cells; i++)
        {
            float x = LandGrid.West + (i + 0.5f) / CellsPerMetre, z = LandGrid.South + (j + 0.5f) / CellsPerMetre;
            bool outside = MathF.Min(MathF.Min(i, Cells - 1 - i), MathF.Min(j, Cells - 1 - j)) < 3 * CellsPerMetre;
            blocked[j * Cells + i] = outside || Grid.Normal(x, z).Y < 0.72f || Plan.Water is { } water && Grid.Height(x, z) < water.Level - water.Wade;
        }
    });

    private void Block(Plant plant, SolidPart part)
    {
        const float room = 0.25f;
        var (sin, cos) = MathF.SinCos(plant.Turn);
        float scale = plant.Size.X, halfX = (part.IsPost ? part.Size.X : part.Size.X / 2) * scale + room, halfZ = (part.IsPost ? part.Size.X : part.Size.Z / 2) * scale + room;
        // Small stones are stepped over, high beams walked under.
        if (part.Centre.Y + part.Size.Y / 2 < 0.3f / scale || (part.Centre.Y - part.Size.Y / 2) * scale > 1.8f)
            return;
        Vector2 centre = new(plant.Place.X + (part.Centre.X * cos + part.Centre.Z * sin) * scale, plant.Place.Z + (part.Centre.Z * cos - part.Centre.X * sin) * scale);
        float reach = part.IsPost ? halfX : MathF.Sqrt(halfX * halfX + halfZ * halfZ);
        int left = Cell(centre.X - reach, LandGrid.West), right = Cell(centre.X + reach, LandGrid.West), low = Cell(centre.Y - reach, LandGrid.South), high = Cell(centre.Y + reach, LandGrid.South);
        for (int j = low; j <= high; j++)
            for (int i = left; i <= right; i++)
            {
                float dx = LandGrid.West + (i + 0.5f) / CellsPerMetre - centre.X, dz = LandGrid.South + (j + 0.5f) / CellsPerMetre - centre.Y;
                bool inside = part.IsPost ? dx * dx + dz * dz < halfX * halfX : MathF.Abs(dx * cos - dz * sin) < halfX && MathF.Abs(dx * sin + dz * cos) < halfZ;
                if (inside)
                    blocked[j * Cells + i] = true;
            }

        static int Cell(float at, int first) => Math.Clamp((int)((at - first) * CellsPerMetre), 0, Cells - 1);
    }
}
