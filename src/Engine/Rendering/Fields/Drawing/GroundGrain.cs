/*
 * Paints a small repeating grey texture of the ground's detail: grass, snow, or sand with stones.
 * Of picks a painter by the field's surface and air, the painter fills a square of light offsets
 * around 0, and Finish turns them into opaque grey pixels. Writes past one edge come back in at
 * the opposite one, which is what hides the seam.
 */
namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>Brings close ground to life: how much lighter or darker than its picture each spot is, half light for as it is. Repeats without a seam.</summary>
internal static class GroundGrain
{
    /// <summary>
    /// Both have to be powers of two, since &amp; with size - 1 wraps a coordinate only then. It
    /// wraps negative ones as well: -3 &amp; 255 is 253.
    /// </summary>
    private const int BladesSize = 256, PebblesSize = 512;

    /// <summary>
    /// Grass is asked for first, so a grass field in cold air still gets blades.
    /// </summary>
    public static Texture Of(FieldPlan plan) => plan.Surface == "grass" ? Blades() : plan.Air.Cold ? Snow() : Pebbles();

    /// <summary>Short strokes, as of lying blades.</summary>
    private static Texture Blades()
    {
        float[] strokes = new float[BladesSize * BladesSize];
        Chance chance = new(3);
        for (int i = 0; i < 5200; i++)
        {
            float x = chance.Next() * BladesSize, y = chance.Next() * BladesSize, angle = chance.Range(-0.6f, 0.6f) + MathF.PI / 2, length = chance.Range(5, 16), bright = chance.Range(-0.5f, 0.55f);
            for (float along = 0; along < length; along++)
            {
                int at = ((int)(y + along * MathF.Sin(angle)) & BladesSize - 1) * BladesSize + ((int)(x + along * MathF.Cos(angle)) & BladesSize - 1);
                strokes[at] = Noise.Mix(strokes[at], bright, 0.55f);
            }
        }
        return Finish(strokes, BladesSize);
    }

    /// <summary>Coarse sand with stones in it, each light on one side, with its shadow on the other.</summary>
    private static Texture Pebbles()
    {
        float[] ground = new float[PebblesSize * PebblesSize];
        Chance chance = new(4);
        for (int i = 0; i < ground.Length; i++)
            ground[i] = chance.Range(-0.22f, 0.22f);
        for (int i = 0; i < 1500; i++)
        {
            // The fourth power keeps most stones small: a draw of 0.5 gives a size of 1.975, while
            // the largest come to 7.6.
            float size = 1.6f + 6 * MathF.Pow(chance.Next(), 4), flat = chance.Range(0.6f, 1), own = chance.Range(-0.15f, 0.2f);
            // Along either axis the shadow ends within 1.5 sizes of the centre, so this takes it
            // in whole: a size of 5 gives a reach of 9.
            int x = (int)(chance.Next() * PebblesSize), y = (int)(chance.Next() * PebblesSize), reach = (int)(size * 1.6f) + 1;
            for (int j = -reach; j <= reach; j++)
                for (int k = -reach; k <= reach; k++)
                {
                    ref float spot = ref ground[(y + j & PebblesSize - 1) * PebblesSize + (x + k & PebblesSize - 1)];
                    float across = k / size, up = j / (size * flat), far = across * across + up * up;
                    // A stone covers whatever earlier ones left here. Its shadow falls only
                    // outside its own outline, towards smaller x and y, where its shading is
                    // darkest too.
                    if (far < 1)
                        spot = own + 0.45f * (across * 0.5f + up * 0.85f);
                    else if ((across + 0.35f) * (across + 0.35f) + (up + 0.5f) * (up + 0.5f) < 1)
                        spot = -0.5f;
                }
        }
        return Finish(ground, PebblesSize);
    }

    /// <summary>Crystals, and the shallow waves that wind leaves.</summary>
    private static Texture Snow()
    {
        float[] ground = new float[PebblesSize * PebblesSize];
        Chance chance = new(6);
        for (int i = 0; i < ground.Length; i++)
            ground[i] = chance.Next() < 0.008f ? 0.9f : chance.Range(-0.2f, 0.2f);
        for (int i = 0; i < 500; i++)
        {
            int wide = (int)chance.Range(8, 26), high = (int)chance.Range(5, 12), x = (int)(chance.Next() * PebblesSize), y = (int)(chance.Next() * PebblesSize);
            for (int j = -high; j <= high; j++)
                for (int k = -wide; k <= wide; k++)
                {
                    // This falls from 1 in the middle to 0 at the rim, so a wave has no visible
                    // edge; the sign of up darkens one half and lightens the other.
                    float up = j / (float)high, across = k / (float)wide, inside = Math.Max(1 - across * across - up * up, 0);
                    // Overlapping waves add up. The ends of each are moved by up to 4 rows, which
                    // bends it into an arc.
                    ground[(y + j + (int)(4 * across * across) & PebblesSize - 1) * PebblesSize + (x + k & PebblesSize - 1)] += 0.3f * up * inside;
                }
        }
        return Finish(ground, PebblesSize);
    }

    private static Texture Finish(float[] light, int size)
    {
        byte[] pixels = new byte[light.Length * 4];
        for (int i = 0; i < light.Length; i++)
        {
            // An offset of 0 gives 127 and a stone's shadow of -0.5 gives 57; beyond about 0.91
            // either way it is clipped.
            byte v = (byte)(Math.Clamp(0.5f + light[i] * 0.55f, 0, 1) * 255);
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (v, v, v, 255);
        }
        return new Texture(size, size, pixels, repeats: true, mipmaps: true);
    }
}
