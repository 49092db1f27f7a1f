/*
 * Copies one byte in four, the last of each pixel, out of the stored ground picture into a small
 * grid on construction, so that At answers from memory without the store.
 */
using Windage.Engine.Rendering.Fields.Baking;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>How much sun the painted ground gets, coarsely, for the light on whoever walks there.</summary>
internal sealed class Sunlight
{
    private const int Side = 256, Step = FieldPicture.GroundSize / Side;
    private readonly byte[] amounts = new byte[Side * Side];

    public Sunlight(FieldStore store)
    {
        byte[] row = new byte[FieldPicture.GroundSize * 4];
        for (int z = 0; z < Side; z++)
        {
            // Reads one whole row through the middle of each band of Step rows, so only Side rows
            // are fetched.
            store.Read(new Piece(store.Ground.At + (long)(z * Step + Step / 2) * row.Length, row.Length), row);
            for (int x = 0; x < Side; x++)
                amounts[z * Side + x] = row[(x * Step + Step / 2) * 4 + 3];
        }
    }

    public float At(float x, float z)
    {
        // Samples sit in the middle of their cells, hence the half taken off; the upper limit
        // 254.999 keeps i + 1 and j + 1 within the grid.
        float u = Place(x / Landscape.UnitsPerMetre - LandGrid.West), v = Place(z / Landscape.UnitsPerMetre - LandGrid.South);
        int i = (int)u, j = (int)v, at = j * Side + i;
        float low = float.Lerp(amounts[at], amounts[at + 1], u - i), high = float.Lerp(amounts[at + Side], amounts[at + Side + 1], u - i);
        return float.Lerp(low, high, v - j) / 255;

        static float Place(float metres) => Math.Clamp(metres / LandGrid.Size * Side - 0.5f, 0, Side - 1.001f);
    }
}
