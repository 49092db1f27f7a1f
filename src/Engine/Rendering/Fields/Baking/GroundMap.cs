/*
 * Samples the near land on a regular grid and bakes it into a lit ground picture. The constructor
 * derives heights, then normals, then colours and hill shadows, and last darkens the ground around
 * plants; each stage reads the one before. At blends the four samples around a point, and Paint
 * calls it for each pixel, adding canopy, prop shadows, grain and lamps. The SunMap given to Paint
 * must already be drawn.
 */
using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>What the ground looks like, every half metre: colour, slope and how much light the land and the props leave to it.</summary>
internal sealed class GroundMap
{
    /// <summary>
    /// The extra sample puts one on both borders. Arrays run west to east, then row by row to the
    /// north.
    /// </summary>
    private const int PerMetre = 2, Samples = LandGrid.Size * PerMetre + 1;

    private readonly Vector3[] colors = new Vector3[Samples * Samples], normals = new Vector3[Samples * Samples];

    /// <summary>x: how much sky props leave open; y: sunlight past the hills.</summary>
    private readonly Vector2[] light = new Vector2[Samples * Samples];
    private readonly Landscape land;

    public GroundMap(Landscape land, Lighting lighting)
    {
        this.land = land;
        Terrain terrain = land.Terrain;
        float[] heights = new float[Samples * Samples];
        Rows((i, x, z) => heights[i] = terrain.Height(x, z));
        Parallel.For(0, Samples, j =>
        {
            for (int i = 0; i < Samples; i++)
            {
                // At the border a sample stands in for its missing neighbour. Inside, the two
                // neighbours lie 1 metre apart, which is the 2f / PerMetre below: heights 3 and
                // 3.5 give (-0.5, 1, 0) before normalizing, leaning away from the rise.
                int left = j * Samples + Math.Max(i - 1, 0), right = j * Samples + Math.Min(i + 1, Samples - 1), low = Math.Max(j - 1, 0) * Samples + i, high = Math.Min(j + 1, Samples - 1) * Samples + i;
                normals[j * Samples + i] = Vector3.Normalize(new Vector3(heights[left] - heights[right], 2f / PerMetre, heights[low] - heights[high]));
            }
        });
        Rows((i, x, z) =>
        {
            colors[i] = terrain.Color(x, z, normals[i]);
            light[i] = new Vector2(1, PastHills(x, heights[i], z, lighting.Sun));
        });
        // Must follow the pass above, which sets the sky share to 1. It runs one plant at a time
        // because overlapping plants multiply into the same samples.
        foreach (Plant plant in land.Plants)
            Darken(plant);
    }

    private static void Rows(Action<int, float, float> act) => Parallel.For(0, Samples, j =>
    {
        for (int i = 0; i < Samples; i++)
            act(j * Samples + i, LandGrid.West + i / (float)PerMetre, LandGrid.South + j / (float)PerMetre);
    });

    /// <summary>Walks towards the sun: a hill that reaches above the way takes the light, softly at its edge.</summary>
    private float PastHills(float x, float y, float z, Vector3 sun)
    {
        float open = 1;
        // Sixteen steps at most, from 3 to about 85 metres, closer together near the ground point
        // where small rises matter. It stops early once the light is gone.
        for (float way = 3; way < 90 && open > 0; way *= 1.25f)
        {
            Vector3 at = new Vector3(x, y, z) + sun * way;
            if (MathF.Abs(at.X) > LandGrid.Size / 2 || at.Z < LandGrid.South || at.Z > LandGrid.South + LandGrid.Size)
                break;
            // The soft edge widens with distance: 20 metres out, a ray 0.5 above the land is fully
            // open, one level with it half open, one 0.5 below it shut.
            open = MathF.Min(open, 0.5f + (at.Y - land.Grid.Height(at.X, at.Z)) / (way * 0.05f));
        }
        return Math.Clamp(open, 0, 1);
    }

    private void Darken(Plant plant)
    {
        // Everything here is in samples, not metres. A reach of 0 makes away infinite or NaN; both
        // fail the test below, so nothing darkens.
        float reach = plant.Kind.Contact * plant.Size.X * PerMetre, x = (plant.Place.X - LandGrid.West) * PerMetre, z = (plant.Place.Z - LandGrid.South) * PerMetre;
        for (int j = Math.Max(0, (int)(z - reach)); j <= Math.Min(Samples - 1, z + reach); j++)
            for (int i = Math.Max(0, (int)(x - reach)); i <= Math.Min(Samples - 1, x + reach); i++)
            {
                // Squared distance, so halfway out it is 0.25 and leaves 0.625 of the sky, against
                // 0.5 at the centre.
                float away = ((i - x) * (i - x) + (j - z) * (j - z)) / (reach * reach);
                if (away < 1)
                    light[j * Samples + i].X *= Noise.Mix(0.5f, 1, away);
            }
    }

    public (Vector3 Color, Vector3 Normal, float Sky, float Sun) At(float x, float z)
    {
        // Places outside take the edge's values. Stopping just short of the last sample keeps at +
        // 1 and at + Samples inside the arrays.
        float u = Math.Clamp((x - LandGrid.West) * PerMetre, 0, Samples - 1.001f), v = Math.Clamp((z - LandGrid.South) * PerMetre, 0, Samples - 1.001f);
        int at = (int)v * Samples + (int)u;
        u -= (int)u;
        v -= (int)v;
        Vector2 l = Vector2.Lerp(Vector2.Lerp(light[at], light[at + 1], u), Vector2.Lerp(light[at + Samples], light[at + Samples + 1], u), v);
        // Blend captures u and v, so they must be cut to their fractions first. Blended unit
        // vectors come out shorter, hence the second Normalize.
        return (Blend(colors), Vector3.Normalize(Blend(normals)), l.X, l.Y);

        Vector3 Blend(Vector3[] of) => Vector3.Lerp(Vector3.Lerp(of[at], of[at + 1], u), Vector3.Lerp(of[at + Samples], of[at + Samples + 1], u), v);
    }

    /// <summary>The finished ground, lit; alpha holds how much sun reaches it, for shadows of what moves.</summary>
    public byte[] Paint(int size, SunMap sun, Lighting lighting, Lamp[] lamps)
    {
        byte[] picture = new byte[size * size * 4];
        Parallel.For(0, size, j =>
        {
            Span<uint> row = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(picture.AsSpan(j * size * 4, size * 4));
            float z = LandGrid.South + (j + 0.5f) * LandGrid.Size / size;
            for (int i = 0; i < size; i++)
            {
                float x = LandGrid.West + (i + 0.5f) * LandGrid.Size / size;
                var (color, normal, sky, past) = At(x, z);
                Vector3 place = new(x, land.Grid.Height(x, z), z);
                // Hills, leaves and props multiply, so any of them can take the sun away. Where
                // hills already shut it out, the shadow lookup is skipped.
                float canopy = land.Terrain.Canopy(x, z), sunlight = past <= 0 ? 0 : past * canopy * sun.Light(place, 0.12f, 12, 0.55f);
                color *= land.Terrain.Grain(x, z);
                Vector3 lit = lighting.On(color, normal, sky * (0.6f + 0.4f * canopy), 0, sunlight);
                foreach (Lamp lamp in lamps)
                    lit += color * lamp.On(place, normal);
                // Alpha takes the sunlight alone; lamps brighten the colour but leave it as it is.
                row[i] = Fields.Paint.Pack(lit, (byte)(sunlight * 255));
            }
        });
        return picture;
    }
}
