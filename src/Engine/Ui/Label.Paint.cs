using System.Numerics;
using Windage.Engine.Scene;
using Windage.Engine.Text;

namespace Windage.Engine.Ui;

public sealed partial class Label
{
    /// <summary>How far stored distances rise over an em, as a share of their range.</summary>
    private const float RisePerEm = GlyphArt.Em * (127f / GlyphArt.Reach) / 255;

    /// <summary>An edge above 1 holds two: how many such steps the inner one is, and the outer one behind the point.</summary>
    private const int RingSteps = 1000;

    private enum Pass : byte { Shadow, Outline, Face }

    internal override void Paint(Painter painter, in Brush brush)
    {
        TextBlock laid = Laid;
        if (laid.Glyphs.IsEmpty)
            return;
        TextStyle look = UsedStyle;
        Matrix4x4 place = brush.PixelsFrom(Rect.Size * (new Vector2(0.5f) - Rect.Pivot));
        // All shadows, then all outlines, then all faces, or neighbours would cover each other.
        if (look.Shadow != Vector2.Zero)
            PaintGlyphs(painter, brush, place, laid, look, Pass.Shadow);
        if (look.Outline > 0)
            PaintGlyphs(painter, brush, place, laid, look, Pass.Outline);
        PaintGlyphs(painter, brush, place, laid, look, Pass.Face);
    }

    private void PaintGlyphs(Painter painter, in Brush brush, in Matrix4x4 place, TextBlock laid, TextStyle look, Pass pass)
    {
        float em = laid.FontSize * brush.Scale, texel = em / GlyphArt.Em;
        // The steepness follows the real size on screen, so that letters stay sharp while they grow.
        float zoom = MathF.Sqrt(MathF.Abs(place.M11 * place.M22 - place.M12 * place.M21)), steep = Math.Max(em * Math.Max(zoom, 0.01f) / RisePerEm, 1);
        Matrix4x4 at = place;
        if (pass == Pass.Shadow)
        {
            Vector2 way = look.Shadow * em;
            at.W += at.X * MathF.Round(way.X) + at.Y * MathF.Round(way.Y);
        }
        float strength = brush.Alpha * Tint.A;
        bool tinted = Tint with { A = 1 } != Color.White, isFading = strength < 0.995f;
        uint effect = brush.Effect();
        Brush ink = isFading && pass == Pass.Shadow ? brush with { Alpha = brush.Alpha * MathF.Pow(strength, 3) } : brush;
        // It thins as it fades: where those of neighbours overlap they would be a dark blot.
        float outline = pass == Pass.Face ? 0 : look.Outline * (isFading ? strength : 1);
        foreach (ref readonly PlacedGlyph glyph in laid.Glyphs)
        {
            if (Shown >= 0 && glyph.Letter >= Shown)
                continue;
            if (glyph.Face is not { } face)
            {
                if (pass == Pass.Face && glyph.Icon is not null)
                    PaintIcon(painter, brush, place, glyph, laid.FontSize);
                continue;
            }
            if (Atlas.Shared.Find(face, glyph.Glyph) is not { } region)
                continue;
            float edge = 128 / 255f - (face.Fat + outline) * RisePerEm;
            // Through a letter that fades nothing dark may be seen: its outline is a ring then, and its shadow goes first.
            if (isFading && pass == Pass.Outline)
                edge += MathF.Round((128 / 255f - face.Fat * RisePerEm) * RingSteps);
            Color top = Mixed(look, pass, glyph, look.Top, tinted), foot = Mixed(look, pass, glyph, look.Foot, tinted);
            Painter.Stamp stamp = new(at, brush, effect)
            {
                Material = Material, Edge = new Vector2(edge, steep),
                Foot = glyph.Y * brush.Scale, Top = glyph.Y * brush.Scale + FontFace.Capitals * em, FootColor = ink.Mix(foot), TopColor = ink.Mix(top),
            };
            Vector2 corner = new(glyph.X * brush.Scale + region.Left * texel, glyph.Y * brush.Scale - (region.Top + region.Height) * texel);
            painter.Quad(stamp, region, corner, corner + new Vector2(region.Width, region.Height) * texel, Vector2.Zero, new Vector2(region.Width, region.Height));
        }
    }

    private Color Mixed(TextStyle look, Pass pass, in PlacedGlyph glyph, Color own, bool tinted)
    {
        Color color = pass switch { Pass.Shadow => look.ShadowColor, Pass.Outline => look.OutlineColor, _ => glyph.Color ?? (tinted ? Tint : own) };
        return pass == Pass.Face && tinted && glyph.Color is null ? color : color.WithAlpha(color.A * Tint.A);
    }

    private static void PaintIcon(Painter painter, in Brush brush, in Matrix4x4 place, in PlacedGlyph glyph, float fontSize)
    {
        Sprite icon = glyph.Icon!;
        float box = fontSize * 1.1f, zoom = box / Math.Max(icon.Size.X, icon.Size.Y);
        Vector2 size = icon.Size * zoom, middle = new((glyph.X + glyph.Right) / 2, glyph.Y + FontFace.Capitals / 2 * fontSize);
        if (Atlas.Shared.Find(icon, size.X, size.Y) is not { } region)
            return;
        uint white = brush.Mix(Color.White);
        Painter.Stamp stamp = new(place, brush, brush.Effect()) { FootColor = white, TopColor = white };
        Vector2 pixels = size * brush.Scale, low = middle * brush.Scale - pixels / 2;
        painter.Picture(stamp, region, new Vector2(MathF.Round(low.X), MathF.Round(low.Y)), pixels);
    }
}
