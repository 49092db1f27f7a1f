using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>Gathers plants into patches, and lights every point of them once.</summary>
internal sealed class PatchBuilder(Landscape land, GroundMap ground, SunMap sun, Lighting lighting, Lamp[] lamps)
{
    // Indices have 16 bits.
    private const int MostPoints = 60000;
    private const float SliceAngle = 12;
    private static readonly float[] GrassRings = [5, 11, 24, 50], PropRings = [14, 28, 50, 85];

    private readonly Dictionary<(int Line, int Variant, int Detail), Lazy<Shape>> shapes = [];

    public Shape ShapeOf(Plant plant, int detail)
    {
        if (plant.Kind.IsLarge)
            detail = Math.Min(detail + 1, 2);
        Lazy<Shape>? made;
        lock (shapes)
        {
            if (!shapes.TryGetValue((plant.Line, plant.Variant, detail), out made))
                shapes.Add((plant.Line, plant.Variant, detail), made = new Lazy<Shape>(() => Make(plant, detail)));
        }
        return made.Value;
    }

    private Shape Make(Plant plant, int detail)
    {
        Shape shape = plant.Kind.Make(plant.Recipe(land.Plan, detail));
        if (plant.Kind.IsClosed)
            shape.TurnOutward();
        else if (!plant.Kind.IsGrass)
            shape.AddBacks();
        return shape;
    }

    public Matrix4x4 PlaceOf(Plant plant, int detail) =>
        // Far grass is drawn coarser, and so larger, or the meadow would look bald there.
        Matrix4x4.CreateScale(plant.Kind.IsGrass && detail < 2 ? plant.Size * (1 + 0.8f * Noise.Step(8, 70, plant.Place.Length())) : plant.Size) * Matrix4x4.CreateFromQuaternion(plant.Rotation(land.Grid)) * Matrix4x4.CreateTranslation(plant.Place);

    public Patch[] Build(List<Plant> plants)
    {
        List<Plant[]> groups = [];
        foreach (IGrouping<int, Plant> group in plants.GroupBy(GroupOf))
            Split([.. group], groups);
        Patch[] patches = new Patch[groups.Count];
        Parallel.For(0, patches.Length, i => patches[i] = Build(groups[i]));
        return patches;
    }

    /// <summary>
    /// Slices around the viewer, cut into rings: he mostly turns on the spot, so few of them are in sight at a time, and each is
    /// about as far away, and so as fine, in all its parts.
    /// </summary>
    private static int GroupOf(Plant plant)
    {
        float azimuth = Terrain.AzimuthOf(plant.Place.X, plant.Place.Z), r = plant.Place.Length();
        int slice = MathF.Abs(azimuth) < 90 ? (int)MathF.Floor(azimuth / SliceAngle) : 100 + (int)MathF.Floor(azimuth / 45), ring = 0;
        foreach (float distance in plant.Kind.IsGrass ? GrassRings : PropRings)
            ring += r > distance ? 1 : 0;
        return slice * 10 + ring;
    }

    private void Split(Plant[] plants, List<Plant[]> groups)
    {
        if (plants.Length == 1 || plants.Sum(p => ShapeOf(p, 2).Corners.Count) <= MostPoints)
        {
            groups.Add(plants);
            return;
        }
        Array.Sort(plants, (a, b) => Terrain.AzimuthOf(a.Place.X, a.Place.Z).CompareTo(Terrain.AzimuthOf(b.Place.X, b.Place.Z)));
        Split(plants[..(plants.Length / 2)], groups);
        Split(plants[(plants.Length / 2)..], groups);
    }

    private Patch Build(Plant[] plants)
    {
        bool grass = plants[0].Kind.IsGrass;
        // Lower quality classes draw the first ones only, so any part of the list has to cover the whole patch.
        if (grass)
            new Random(7).Shuffle(plants);
        else
            Array.Sort(plants, (a, b) => a.Place.LengthSquared().CompareTo(b.Place.LengthSquared()));
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        float middle = Terrain.AzimuthOf(plants[0].Place.X, plants[0].Place.Z), left = 0, right = 0;
        foreach (Plant plant in plants)
        {
            Matrix4x4 place = PlaceOf(plant, 0);
            foreach (Corner corner in ShapeOf(plant, 2).Corners)
            {
                Vector3 at = Vector3.Transform(corner.Place, place);
                (low, high) = (Vector3.Min(low, at), Vector3.Max(high, at));
                float azimuth = Angles.Signed(Terrain.AzimuthOf(at.X, at.Z) - middle);
                (left, right) = (MathF.Min(left, azimuth), MathF.Max(right, azimuth));
            }
        }
        Vector3 centre = (low + high) / 2, half = (high - low) / 2 + new Vector3(grass ? 0.3f : 0.8f);
        float reach = MathF.Max(half.X, MathF.Max(half.Y, half.Z));
        PatchMesh usual = Light(plants, 1, centre, reach);
        // Far ones and those behind the viewer are never seen from so near that the finest would show.
        bool far = new Vector2(centre.X, centre.Z).Length() - half.Length() > (grass ? 20 : 85) || MathF.Abs(middle) > 100;
        return new Patch(grass, centre, reach, half, new Vector2(middle + (left + right) / 2, (right - left) / 2), [Light(plants, 0, centre, reach), usual, far ? usual : Light(plants, 2, centre, reach)]);
    }

    private PatchMesh Light(Plant[] plants, int detail, Vector3 centre, float reach)
    {
        int points = 0, indices = 0;
        foreach (Plant plant in plants)
        {
            Shape shape = ShapeOf(plant, detail);
            points += shape.Corners.Count;
            indices += shape.Indices.Count;
        }
        PatchMesh mesh = new(new PatchPoint[points], new ushort[indices], new bool[points]);
        int point = 0, index = 0;
        foreach (Plant plant in plants)
        {
            Shape shape = ShapeOf(plant, detail);
            Matrix4x4 place = PlaceOf(plant, detail), turn = Matrix4x4.CreateFromQuaternion(plant.Rotation(land.Grid));
            foreach (int i in shape.Indices)
                mesh.Indices[index++] = (ushort)(point + i);
            foreach (Corner corner in shape.Corners)
            {
                Vector3 at = Vector3.Transform(corner.Place, place);
                if (plant.Kind.Drapes)
                    at.Y = land.Grid.Height(at.X, at.Z) + corner.Place.Y;
                Vector3 normal = Vector3.Normalize(Vector3.TransformNormal(corner.Normal / plant.Size, turn));
                Vector3 lit = plant.Kind.IsGrass ? LightOnGrass(corner, plant, at, normal) : LightOnProp(corner, plant, at, normal);
                mesh.Bright[point] = KeepsColor(corner, plant);
                // Coarse blades are wider than the fine ones that the patch was measured by: one beyond its rim would come out at the other end.
                Vector3 share = Vector3.Clamp((at - centre) / reach, -Vector3.One, Vector3.One) * 32767;
                mesh.Points[point++] = new PatchPoint
                {
                    X = (short)share.X, Y = (short)share.Y, Z = (short)share.Z,
                    Phase = (short)(plant.Phase * 32767),
                    Light = Paint.Pack(lit, (byte)(Math.Clamp(corner.Sway * plant.Size.X * 0.5f, 0, 1) * 255)),
                };
            }
        }
        return mesh;
    }

    private Vector3 LightOnProp(Corner corner, Plant plant, Vector3 at, Vector3 normal)
    {
        // Brighter than white: it shines by itself.
        if (corner.Color.X > 2)
            return corner.Color * 0.45f;
        float sunlight = sun.Light(at + normal * 0.25f, 0.45f, 8, 0.6f) * land.Terrain.Canopy(at.X, at.Z) * ground.At(at.X, at.Z).Sun;
        // Snow is as white on one thing as on the next, and as on the ground.
        float white = Noise.Step(0.45f, 0.7f, MathF.Min(corner.Color.X, MathF.Min(corner.Color.Y, corner.Color.Z)));
        Vector3 color = corner.Color * Vector3.Lerp(plant.Tint, Vector3.One, white), lit = lighting.On(color, normal, corner.Ambient, corner.Through, sunlight);
        foreach (Lamp lamp in lamps)
            lit += color * lamp.On(at, normal);
        return lit;
    }

    private static bool KeepsColor(Corner corner, Plant plant) => corner.Through > 1 || plant.Kind.Floats;

    private Vector3 LightOnGrass(Corner corner, Plant plant, Vector3 at, Vector3 normal)
    {
        var (soil, _, sky, past) = ground.At(at.X, at.Z);
        float canopy = land.Terrain.Canopy(at.X, at.Z), sunlight = past * canopy * sun.Light(at + new Vector3(0, 0.1f, 0), 0.15f, 6, 0.5f);
        // Far tufts melt into the ground; petals keep their colour.
        float melt = KeepsColor(corner, plant) ? 0 : 0.4f + 0.5f * Noise.Step(12, 50, at.Length());
        Vector3 color = corner.Color.X < 0 ? soil * 0.8f : Vector3.Lerp(corner.Color * plant.Tint, soil * 1.25f, melt);
        Vector3 lit = lighting.On(color, normal, (0.6f + 0.4f * canopy) * corner.Ambient * (0.4f + 0.6f * sky), corner.Through, sunlight);
        foreach (Lamp lamp in lamps)
            lit += color * lamp.On(at, normal);
        return lit;
    }
}
