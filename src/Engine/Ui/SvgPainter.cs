/*
 * Paints a sprite's drawing on a Skia canvas by walking its XML tree. Each part saves the canvas,
 * sets its transform, clip and opacity, then walks on into a group or turns a shape into an
 * outline to fill and stroke. Colours and other texts pass through SpriteSheets.Say, which
 * resolves names with "@"; gradients and clips are found by id. What can't be understood throws a
 * FormatException, and whatever was painted before it stays on the canvas.
 */
using System.Xml.Linq;
using SkiaSharp;
using Windage.Engine.Assets;

namespace Windage.Engine.Ui;

/// <summary>Draws as much of SVG as sprites are made of: simple shapes, groups, gradients and clips.</summary>
internal sealed class SvgPainter
{
    private readonly Sprite sprite;
    private readonly SKCanvas canvas;

    private SvgPainter(Sprite sprite, SKCanvas canvas) => (this.sprite, this.canvas) = (sprite, canvas);

    /// <exception cref="FormatException">Something in it can't be drawn.</exception>
    public static void Draw(Sprite sprite, SKCanvas canvas) => new SvgPainter(sprite, canvas).DrawAll(sprite.Drawn!);

    /// <summary>
    /// Document order is drawing order, so later parts cover earlier ones. Definitions are left out
    /// here, as OutlineOf would refuse them.
    /// </summary>
    private void DrawAll(XElement group)
    {
        foreach (XElement part in group.Elements())
            if (!IsDefinition(part))
                Draw(part);
    }

    private void Draw(XElement part)
    {
        // This one number is enough to undo the transform, the clip and, if there was one, the
        // layer, so nothing leaks into the next sibling.
        int outside = canvas.Save();
        // Comes before the clip, so that the clip's shapes are measured in the part's own, already
        // transformed coordinates.
        canvas.Concat(TransformOf(part));
        if (part.Attribute("clip-path") is { } clip)
        {
            using SKPathBuilder edge = new();
            foreach (XElement shape in Def(clip.Value).Elements())
            {
                using SKPath outline = OutlineOf(shape);
                edge.AddPath(outline);
            }
            using SKPath all = edge.Detach();
            canvas.ClipPath(all, antialias: true);
        }
        // The layer fades the part as a whole: where two shapes of a half-clear group overlap, the
        // lower one doesn't shine through. At 1 no layer is needed; 0.5 gives an alpha of 128.
        if (Number(part, "opacity", 1) is < 1 and var opacity)
        {
            using SKPaint thin = new() { Color = SKColors.White.WithAlpha(Byte(opacity)) };
            canvas.SaveLayer(thin);
        }
        if (part.Name == "g")
            DrawAll(part);
        else
            DrawShape(part);
        canvas.RestoreToCount(outside);
    }

    private void DrawShape(XElement shape)
    {
        using SKPath outline = OutlineOf(shape);
        if (Inherited(shape, "fill-rule", "") == "evenodd")
            outline.FillType = SKPathFillType.EvenOdd;
        using SKPaint paint = new() { IsAntialias = true };
        // The filling comes first, so the line covers its edge. Both use one paint; Dip sets
        // shader and colour anew each time, so a gradient of the filling can't stay on for the
        // line.
        if (Dip(paint, shape, "fill", "#000", outline))
            canvas.DrawPath(outline, paint);
        if (!Dip(paint, shape, "stroke", "none", outline))
            return;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = Number(Inherited(shape, "stroke-width", "1"));
        paint.StrokeCap = Inherited(shape, "stroke-linecap", "") switch { "round" => SKStrokeCap.Round, "square" => SKStrokeCap.Square, _ => SKStrokeCap.Butt };
        paint.StrokeJoin = Inherited(shape, "stroke-linejoin", "") switch { "round" => SKStrokeJoin.Round, "bevel" => SKStrokeJoin.Bevel, _ => SKStrokeJoin.Miter };
        using SKPathEffect? dashes = Numbers(Inherited(shape, "stroke-dasharray", "")) is { Length: > 0 } lengths ? SKPathEffect.CreateDash(lengths.Length % 2 == 0 ? lengths : [.. lengths, .. lengths], 0) : null;
        // Dashes come in pairs of line and gap, so an odd list is written twice: "5 3 2" becomes 5
        // 3 2 5 3 2. Null leaves the line whole.
        paint.PathEffect = dashes;
        canvas.DrawPath(outline, paint);
    }

    /// <summary>Takes up a shape's colour or gradient; false for none.</summary>
    private bool Dip(SKPaint paint, XElement shape, string into, string usual, SKPath outline)
    {
        string wanted = Inherited(shape, into, usual);
        if (wanted == "none")
            return false;
        bool isGradient = wanted.StartsWith("url(", StringComparison.Ordinal);
        float opacity = Number(Inherited(shape, $"{into}-opacity", "1"));
        paint.Shader = isGradient ? Gradient(Def(wanted), outline.TightBounds) : null;
        // With a shader, only the alpha of the paint's colour counts, so black doesn't darken the
        // gradient.
        paint.Color = isGradient ? SKColors.Black.WithAlpha(Byte(opacity)) : ColorOf(wanted, opacity);
        return true;
    }

    /// <param name="gradient">Its own measures are shares of the box, unless it says otherwise.</param>
    /// <param name="box">Round the shape.</param>
    private SKShader Gradient(XElement gradient, SKRect box)
    {
        // Colours and places come from the same children in the same order, as Skia wants one
        // place for each colour.
        SKColor[] colors = [.. gradient.Elements().Select(s => ColorOf(Text(s, "stop-color", "#000"), Number(s, "stop-opacity", 1)))];
        float[] places = [.. gradient.Elements().Select(s => Number(s, "offset", 0))];
        // Maps the unit square onto the box: with Left 10 and Width 40, an x of 0.5 lands at 30.
        SKMatrix place = Text(gradient, "gradientUnits", "") == "userSpaceOnUse" ? SKMatrix.Identity : new SKMatrix(box.Width, 0, box.Left, 0, box.Height, box.Top, 0, 0, 1);
        return gradient.Name == "radialGradient"
            ? SKShader.CreateRadialGradient(new SKPoint(Number(gradient, "cx", 0.5f), Number(gradient, "cy", 0.5f)), Number(gradient, "r", 0.5f), colors, places, SKShaderTileMode.Clamp, place)
            : SKShader.CreateLinearGradient(new SKPoint(Number(gradient, "x1", 0), Number(gradient, "y1", 0)), new SKPoint(Number(gradient, "x2", 1), Number(gradient, "y2", 0)), colors, places, SKShaderTileMode.Clamp, place);
    }

    /// <summary>
    /// The caller owns the path and has to dispose of it.
    /// </summary>
    private SKPath OutlineOf(XElement shape)
    {
        if (shape.Name == "path")
            return SKPath.ParseSvgPathData(Text(shape, "d", "")) ?? throw new FormatException($"no path: '{Text(shape, "d", "")}'");
        using SKPathBuilder made = new();
        switch (shape.Name.LocalName)
        {
            case "rect":
                float rx = Number(shape, "rx", 0), width = Number(shape, "width", 0), height = Number(shape, "height", 0);
                // A missing ry takes rx, and neither radius passes half its side: 20 by 10 with an
                // rx of 8 gets radii of 8 and 5.
                made.AddRoundRect(SKRect.Create(Number(shape, "x", 0), Number(shape, "y", 0), width, height), Math.Min(rx, width / 2), Math.Min(Number(shape, "ry", rx), height / 2));
                break;
            case "circle":
                made.AddCircle(Number(shape, "cx", 0), Number(shape, "cy", 0), Number(shape, "r", 0));
                break;
            case "ellipse":
                float wide = Number(shape, "rx", 0), high = Number(shape, "ry", 0);
                made.AddOval(SKRect.Create(Number(shape, "cx", 0) - wide, Number(shape, "cy", 0) - high, 2 * wide, 2 * high));
                break;
            default:
                throw new FormatException($"<{shape.Name}> isn't drawn; there are path, rect, circle, ellipse and g");
        }
        return made.Detach();
    }

    /// <summary>Moves, turns and sizes in the order in which they are written.</summary>
    private SKMatrix TransformOf(XElement part)
    {
        SKMatrix made = SKMatrix.Identity;
        // Splitting at ")" leaves steps such as "scale(2", which are cut again at "(" into name
        // and numbers.
        foreach (string step in Text(part, "transform", "").Split(')', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            string[] halves = step.Split('(');
            SKMatrix next = (halves[0], Numbers(halves[^1])) switch
            {
                ("translate", [var x, var y]) => SKMatrix.CreateTranslation(x, y),
                ("scale", [var both]) => SKMatrix.CreateScale(both, both),
                ("scale", [var x, var y]) => SKMatrix.CreateScale(x, y),
                ("rotate", [var angle]) => SKMatrix.CreateRotationDegrees(angle),
                ("rotate", [var angle, var x, var y]) => SKMatrix.CreateRotationDegrees(angle, x, y),
                _ => throw new FormatException($"transform '{step})' isn't known; there are translate, scale and rotate"),
            };
            // PreConcat lets the later step act on the shape first: with "translate(10,5)
            // scale(2)" the point (3,0) becomes (6,0), then (16,5).
            made = made.PreConcat(next);
        }
        return made;
    }

    /// <summary>Wherever it stands, it only shows in what refers to it.</summary>
    private static bool IsDefinition(XElement element) => element.Name.LocalName is "linearGradient" or "radialGradient" or "clipPath" or "defs";

    /// <summary>A sprite's own count before those that all share.</summary>
    private XElement Def(string reference) =>
        reference.Split('#', ')') is [_, var id, _] && (sprite.Drawn!.Descendants().LastOrDefault(d => IsDefinition(d) && Text(d, "id", "") == id) ?? SpriteSheets.Shared(id)) is { } def
            ? def : throw new FormatException($"there is no {reference}");

    /// <summary>
    /// The alpha comes from the opacity alone and replaces one written in the colour.
    /// </summary>
    private static SKColor ColorOf(string text, float opacity) => SKColor.TryParse(text, out SKColor color) ? color.WithAlpha(Byte(opacity)) : throw new FormatException($"'{text}' is no colour such as #FF8000");
    /// <summary>
    /// Clamping first keeps the cast within a byte: 1.5 gives 255.
    /// </summary>
    private static byte Byte(float share) => (byte)MathF.Round(255 * Math.Clamp(share, 0, 1));

    private string Text(XElement element, string attribute, string usual) => element.Attribute(attribute) is { } written ? SpriteSheets.Say(sprite, written.Value) : usual;

    /// <summary>As the element says, or else the group that it is in.</summary>
    private string Inherited(XElement element, string attribute, string usual) =>
        Text(element.AncestorsAndSelf().FirstOrDefault(e => e.Attribute(attribute) is not null) ?? element, attribute, usual);

    /// <summary>
    /// The usual value is only for a missing attribute; one that is there but can't be read throws.
    /// </summary>
    private static float Number(XElement element, string attribute, float usual) => element.Attribute(attribute) is { } written ? Number(written.Value) : usual;
    private static float Number(string text) => Values.Number(text, out float value) ? value : throw new FormatException($"'{text}' is no number");
    /// <summary>
    /// Empty text gives an empty array and no exception, so callers tell by the length what was
    /// written.
    /// </summary>
    public static float[] Numbers(string text) => [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number)];
}
