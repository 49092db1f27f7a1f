/*
 * Draws a sprite into a bitmap with a margin wide enough for its finish. Draw makes the flat
 * picture from a model, a PNG or a symbol, then WithShadow or WithOutline turns it into a new
 * bitmap and disposes the flat one. The caller owns the bitmap in the returned Pixels and must
 * dispose it; Pad tells where the picture starts inside.
 */
using SkiaSharp;
using Windage.Engine.Assets;
using Windage.Engine.Scene;
using Windage.Engine.Text;

namespace Windage.Engine.Ui;

/// <summary>Turns sprites into pixels: draws the symbol and adds its finish. Any thread may draw.</summary>
internal static class SpriteArt
{
    /// <summary>Pixels with colours multiplied by alpha, and how far the picture itself lies inside them.</summary>
    public readonly record struct Pixels(SKBitmap Bitmap, int Pad) : IDisposable
    {
        public void Dispose() => Bitmap.Dispose();
    }

    /// <param name="width">Of the picture itself, in pixels.</param>
    /// <param name="scale">Pixels to a unit, for outlines and shadows.</param>
    public static Pixels Draw(Sprite sprite, int width, int height, float scale)
    {
        bool icon = sprite.Finish == SpriteFinish.Icon;
        // Thicker for larger icons: 100 x 100 at scale 1 gives 1.3 + 1.8 = 3.1 pixels.
        float outline = icon ? 1.3f * scale + 0.018f * Math.Min(width, height) : 0;
        // The ink reaches twice the outline downwards, once by growing and once by shifting, so
        // the margin must be larger: 3.1 gives 8 pixels on each side.
        int pad = (int)MathF.Ceiling(icon ? outline * 2.2f + 1 : sprite.Pad * scale);
        SKImageInfo info = new(width + 2 * pad, height + 2 * pad, SKColorType.Rgba8888, SKAlphaType.Premul);
        SKBitmap flat = new(info);
        using (SKCanvas canvas = new(flat))
        {
            canvas.Clear();
            canvas.Translate(pad, pad);
            // A model is already rendered at the final pixel size, so it is drawn before the
            // canvas is scaled.
            if (sprite.Picture is { } model)
            {
                using SKBitmap seen = model.Draw(width, height);
                canvas.DrawBitmap(seen, 0, 0, SKSamplingOptions.Default);
            }
            // From here on drawing is in the sprite's own units.
            canvas.Scale(width / sprite.Size.X, height / sprite.Size.Y);
            if (sprite.Picture is null)
                DrawFlat(sprite, canvas);
        }
        if (sprite.Finish == SpriteFinish.Drop)
            return new Pixels(WithShadow(flat, sprite.Pad * scale), pad);
        return new Pixels(icon ? WithOutline(flat, pad, outline) : flat, pad);
    }

    private static void DrawFlat(Sprite sprite, SKCanvas canvas)
    {
        if (sprite.File.Length > 0)
        {
            using SKImage? image = SKImage.FromEncodedData(ContentFile.Read(sprite.File));
            if (image is null)
            {
                // The loud colour makes a broken picture stand out on the screen as well as in the
                // log.
                Log.Error($"{sprite.File}: this picture can't be read");
                using SKPaint loud = new() { Color = new SKColor(0xFF, 0, 0xCC) };
                canvas.DrawRect(0, 0, sprite.Size.X, sprite.Size.Y, loud);
            }
            else
                canvas.DrawImage(image, SKRect.Create(sprite.Size.X, sprite.Size.Y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            return;
        }
        // A faulty symbol is logged and whatever was drawn before the fault remains, so one bad
        // sprite doesn't stop the rest. Other exceptions pass through.
        try
        {
            SvgPainter.Draw(sprite, canvas);
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            Log.Error($"sprite '{sprite.Name}' can't be drawn: {e.Message}");
        }
    }

    /// <summary>
    /// Takes over flat and disposes it. A reach of 10 puts the shadow 4 pixels down with a blur of
    /// 2.8.
    /// </summary>
    private static SKBitmap WithShadow(SKBitmap flat, float reach)
    {
        SKBitmap made = new(flat.Info);
        using SKCanvas canvas = new(made);
        canvas.Clear();
        using SKImageFilter shadow = SKImageFilter.CreateDropShadow(0, reach * 0.4f, reach * 0.28f, reach * 0.28f, new SKColor(20, 8, 0, 130));
        using SKPaint paint = new() { ImageFilter = shadow };
        // The filter draws the picture together with its shadow, so one call is enough.
        canvas.DrawBitmap(flat, 0, 0, SKSamplingOptions.Default, paint);
        flat.Dispose();
        return made;
    }

    /// <summary>
    /// Takes over art, changes it and disposes it.
    /// </summary>
    private static SKBitmap WithOutline(SKBitmap art, int pad, float outline)
    {
        using SKImage shape = SKImage.FromBitmap(art);
        // Recolours only what art already covers, so the silhouette in shape still fits
        // afterwards.
        Light(art, shape, pad, outline);

        // The built-in way to grow a shape makes square corners, so its silhouette is stamped all round; thicker below.
        SKBitmap made = new(art.Info);
        using SKCanvas canvas = new(made);
        canvas.Clear();
        using SKBitmap grown = new(art.Info);
        using (SKCanvas stamp = new(grown))
        {
            stamp.Clear();
            using SKPaint ink = Flat(Ink);
            // More stamps for a larger circle keep the edge smooth: at an outline of 8, 24 of them
            // lie about 2.1 pixels apart.
            int ways = outline < 4 ? 12 : outline < 8 ? 16 : 24;
            for (int i = 0; i < ways; i++)
            {
                float angle = i * MathF.Tau / ways;
                stamp.DrawImage(shape, MathF.Cos(angle) * outline, MathF.Sin(angle) * outline, new SKSamplingOptions(SKFilterMode.Linear), ink);
            }
        }
        canvas.DrawBitmap(grown, 0, 0, SKSamplingOptions.Default);
        // The copies half and fully shifted thicken the lower edge to about twice the upper one;
        // the middle copy closes gaps between the other two.
        canvas.DrawBitmap(grown, 0, MathF.Round(outline * 0.5f), SKSamplingOptions.Default);
        canvas.DrawBitmap(grown, 0, MathF.Round(outline), SKSamplingOptions.Default);
        // Last, so that the ink shows only round the picture.
        canvas.DrawBitmap(art, 0, 0, SKSamplingOptions.Default);
        art.Dispose();
        return made;
    }

    /// <summary>Light from above, shade below, and a bright upper rim.</summary>
    private static void Light(SKBitmap art, SKImage shape, int pad, float outline)
    {
        using SKCanvas canvas = new(art);
        using SKShader fall = SKShader.CreateLinearGradient(new SKPoint(0, pad), new SKPoint(0, art.Height - pad),
            [new SKColor(255, 255, 255, 60), new SKColor(255, 255, 255, 0), new SKColor(60, 10, 0, 70)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using SKPaint light = new() { Shader = fall, BlendMode = SKBlendMode.SrcATop };
        // SrcATop leaves the alpha alone: the shading stays within the shape and the margin empty.
        canvas.DrawRect(0, 0, art.Width, art.Height, light);

        using SKBitmap rim = new(art.Info);
        using (SKCanvas edge = new(rim))
        {
            edge.Clear();
            using SKPaint white = Flat(SKColors.White), cut = new() { BlendMode = SKBlendMode.DstOut };
            edge.DrawImage(shape, 0, 0, SKSamplingOptions.Default, white);
            // Cuts the same shape, moved down, out of the white one. What is left is a strip along
            // the upper edges, 0.8 of the outline high.
            edge.DrawImage(shape, 0, outline * 0.8f, new SKSamplingOptions(SKFilterMode.Linear), cut);
        }
        using SKPaint shine = new() { BlendMode = SKBlendMode.SrcATop, Color = SKColors.White.WithAlpha(150) };
        canvas.DrawBitmap(rim, 0, 0, SKSamplingOptions.Default, shine);
    }

    /// <summary>
    /// SrcIn keeps the alpha of what is drawn and replaces its colour, which turns a picture into a
    /// silhouette.
    /// </summary>
    private static SKPaint Flat(SKColor color) => new() { ColorFilter = SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn) };

    private static SKColor Ink
    {
        get
        {
            // Red is in the lowest byte. The alpha is dropped, so the ink is opaque, and black
            // serves when no "ink" colour is known.
            uint ink = (TextStyles.TryColor("ink", out Color known) ? known : Color.Black).ToBytes();
            return new SKColor((byte)ink, (byte)(ink >> 8), (byte)(ink >> 16));
        }
    }
}
