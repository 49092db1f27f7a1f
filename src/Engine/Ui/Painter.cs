using System.Numerics;
using Windage.Engine.Rendering;

namespace Windage.Engine.Ui;

/// <summary>Turns a canvas into quads. It knows nothing of the graphics card.</summary>
internal sealed class Painter
{
    /// <summary>Pixels from which on it pays to draw a picture apart from all else: a processor that draws looks for letters and masks in each of them.</summary>
    private const float Large = 40000;

    private readonly List<(Canvas Canvas, Brush Brush)> lifted = [];
    private Vector2 screen;

    public UiMesh Mesh { get; } = new();

    public void Paint(Canvas canvas, int width, int height)
    {
        screen = new Vector2(width, height);
        Atlas atlas = Atlas.Shared;
        PaintAll(canvas);
        if (atlas.IsComplete)
            return;
        atlas.Complete();
        PaintAll(canvas);
    }

    private void PaintAll(Canvas canvas)
    {
        Mesh.Clear();
        lifted.Clear();
        Brush brush = new() { Pose = canvas.PoseOnScreen, Scale = canvas.Scale, Alpha = 1, Clip = new Vector4(-2, -2, screen.X + 2, screen.Y + 2) };
        PaintTree(canvas.Rect, brush);
        for (int i = 0; i < lifted.Count; i++)
            PaintTree(lifted[i].Canvas.Rect, lifted[i].Brush);
        Mesh.End();
    }

    private void PaintTree(UiRect rect, Brush brush)
    {
        if (rect.Group is { Enabled: true } group)
        {
            brush = brush with { Alpha = brush.Alpha * group.Alpha, Grey = Math.Max(brush.Grey, group.Grey) };
            if (brush.Alpha < 0.004f)
                return;
        }
        if (rect.Control is { Enabled: true } control)
            brush = brush with { Held = control.IsHeld, Grey = control.Interactable ? brush.Grey : 1 };
        if (rect.Graphic is { Enabled: true } graphic && graphic.Tint.A > 0.003f)
            graphic.Paint(this, brush);
        if (rect.Mask is { Enabled: true } mask && !Cut(rect, mask, ref brush))
            return;
        for (int i = 0; i < rect.Object.ChildCount; i++)
        {
            if (rect.Object.Child(i) is not { Active: true, Rect: { } child })
                continue;
            Brush own = brush with { Pose = child.PoseIn(brush.Pose, brush.Held ? child.Press : default) };
            if (child.Canvas is { Enabled: true } canvas)
                Lift(canvas, own);
            else
                PaintTree(child, own);
        }
    }

    /// <summary>Canvases within a canvas wait until the rest is painted, then come by their order.</summary>
    private void Lift(Canvas canvas, in Brush brush)
    {
        int at = lifted.Count;
        while (at > 0 && lifted[at - 1].Canvas.Order > canvas.Order)
            at--;
        lifted.Insert(at, (canvas, brush));
    }

    private static bool Cut(UiRect rect, Mask mask, ref Brush brush)
    {
        Vector2 low = -rect.Pivot * rect.Size, high = low + rect.Size;
        Vector3 a = Vector3.Transform(new Vector3(low, 0), brush.Pose), b = Vector3.Transform(new Vector3(high, 0), brush.Pose);
        Vector4 old = brush.Clip;
        Vector4 clip = new(Math.Max(old.X, Math.Min(a.X, b.X)), Math.Max(old.Y, Math.Min(a.Y, b.Y)), Math.Min(old.Z, Math.Max(a.X, b.X)), Math.Min(old.W, Math.Max(a.Y, b.Y)));
        brush = brush with { Clip = clip, Soft = mask.Soft * brush.Scale };
        return clip.X < clip.Z && clip.Y < clip.W;
    }

    /// <summary>Where a quad gets its picture, look and corners; all but the corners is the same for all quads of an object.</summary>
    public readonly struct Stamp(in Matrix4x4 place, in Brush brush, uint effect)
    {
        public readonly Matrix4x4 Place = place;
        public readonly Vector4 Clip = brush.Clip;
        public readonly uint Effect = effect;
        public Material? Material { get; init; }
        public Texture? Texture { get; init; }

        /// <summary>For letters.</summary>
        public Vector2 Edge { get; init; }

        /// <summary>For pictures with a material of their own: the whole picture's size, so that each corner knows its place in it.</summary>
        public Vector2 Extent { get; init; }

        /// <summary>Between these heights the colour goes from the foot's to the top's.</summary>
        public float Foot { get; init; }
        public float Top { get; init; }
        public uint FootColor { get; init; }
        public uint TopColor { get; init; }
    }

    /// <summary>One quad: places in pixels with y up, and the part of the region that it shows with y down.</summary>
    public void Quad(in Stamp stamp, Region region, Vector2 low, Vector2 high, Vector2 from, Vector2 to)
    {
        Vector2 corner = new(region.X, region.Y);
        Quad(stamp, region.Page, low, high, region.Share(corner + from), region.Share(corner + to));
    }

    /// <summary>A whole picture in its box, in pixels. The region was drawn for a size near this one, with room round it for outline and shadow.</summary>
    public void Picture(in Stamp stamp, Region region, Vector2 low, Vector2 size)
    {
        Vector2 pad = region.PadIn(size);
        Quad(stamp, region, low + pad, low + size - pad, Vector2.Zero, new Vector2(region.Width, region.Height));
    }

    /// <summary>The same with places in the texture, 0 to 1: "from" is the upper left one.</summary>
    public void Quad(in Stamp stamp, AtlasPage? page, Vector2 low, Vector2 high, Vector2 from, Vector2 to)
    {
        Matrix4x4 m = stamp.Place;
        Vector4 origin = m.X * low.X + m.Y * low.Y + m.W, right = m.X * (high.X - low.X), up = m.Y * (high.Y - low.Y);
        Vector4 b = origin + right, c = b + up, d = origin + up;
        Vector4 least = Vector4.Min(Vector4.Min(origin, b), Vector4.Min(c, d)), most = Vector4.Max(Vector4.Max(origin, b), Vector4.Max(c, d));
        if (most.X < stamp.Clip.X || most.Y < stamp.Clip.Y || least.X > stamp.Clip.Z || least.Y > stamp.Clip.W)
            return;
        Vector4 clip = stamp.Clip, span = most - least;
        // What reaches beyond the screen needs no mask for that.
        bool isWhole = (clip.X < 0 || least.X >= clip.X) && (clip.Y < 0 || least.Y >= clip.Y) && (clip.Z > screen.X || most.X <= clip.Z) && (clip.W > screen.Y || most.Y <= clip.W);
        // Neither grey nor under a soft edge. Small ones that follow a large one go with it.
        bool isPlain = isWhole && (Mesh.IsPlain || span.X * span.Y > Large) && (stamp.Effect & 0xff00ff) == 0 && stamp.Material is null && page is not { HoldsLetters: true };
        Span<UiCorner> corners = Mesh.Add(page, stamp.Texture, stamp.Material, isPlain);
        uint foot = ColorAt(stamp, low.Y), top = ColorAt(stamp, high.Y);
        Set(ref corners[0], origin, new Vector2(from.X, to.Y), foot, page, stamp);
        Set(ref corners[1], b, to, foot, page, stamp);
        Set(ref corners[2], c, new Vector2(to.X, from.Y), top, page, stamp);
        Set(ref corners[3], d, from, top, page, stamp);
        if (stamp.Extent.X <= 0)
            return;
        (corners[0].Edge, corners[1].Edge) = (low / stamp.Extent, new Vector2(high.X, low.Y) / stamp.Extent);
        (corners[2].Edge, corners[3].Edge) = (high / stamp.Extent, new Vector2(low.X, high.Y) / stamp.Extent);
    }

    /// <summary>A piece of a trail: any four corners, across which the middle column of the picture is drawn.</summary>
    public void Strip(in Stamp stamp, Region region, Vector2 left, Vector2 right, Vector2 nextRight, Vector2 nextLeft)
    {
        Vector4 least = new(float.MaxValue), most = new(float.MinValue);
        Span<Vector4> places = stackalloc Vector4[4];
        Span<Vector2> corners = [left, right, nextRight, nextLeft];
        for (int i = 0; i < 4; i++)
        {
            places[i] = stamp.Place.X * corners[i].X + stamp.Place.Y * corners[i].Y + stamp.Place.W;
            (least, most) = (Vector4.Min(least, places[i]), Vector4.Max(most, places[i]));
        }
        if (most.X < stamp.Clip.X || most.Y < stamp.Clip.Y || least.X > stamp.Clip.Z || least.Y > stamp.Clip.W)
            return;
        Span<UiCorner> quad = Mesh.Add(region.Page, stamp.Texture, stamp.Material);
        for (int i = 0; i < 4; i++)
            Set(ref quad[i], places[i], region.Share(new Vector2(region.X + region.Width / 2f, region.Y + (i is 0 or 3 ? 0 : region.Height))), stamp.TopColor, region.Page, stamp);
    }

    /// <summary>The part of a picture between two directions from its middle, as shares of a turn clockwise from the top.</summary>
    public void Wedge(in Stamp stamp, Region region, Vector2 low, Vector2 high, float from, float to)
    {
        Span<UiCorner> corners = Mesh.Add(region.Page, stamp.Texture, stamp.Material);
        Span<Vector2> shares = [new Vector2(0.5f), OnEdge(from), OnEdge((from + to) / 2), OnEdge(to)];
        for (int i = 0; i < 4; i++)
        {
            Vector2 at = low + (high - low) * shares[i], uv = new Vector2(region.X, region.Y) + new Vector2(shares[i].X, 1 - shares[i].Y) * new Vector2(region.Width, region.Height);
            Set(ref corners[i], stamp.Place.X * at.X + stamp.Place.Y * at.Y + stamp.Place.W, region.Share(uv), ColorAt(stamp, at.Y), region.Page, stamp);
        }

        static Vector2 OnEdge(float turn)
        {
            var (x, y) = MathF.SinCos(turn * MathF.Tau);
            return new Vector2(0.5f) + new Vector2(x, y) / (2 * Math.Max(MathF.Abs(x), MathF.Abs(y)));
        }
    }

    private static void Set(ref UiCorner corner, Vector4 place, Vector2 uv, uint color, AtlasPage? page, in Stamp stamp)
    {
        corner.Position = new Vector3(place.X, place.Y, place.Z);
        corner.Uv = uv;
        corner.Clip = stamp.Clip;
        corner.Color = color;
        corner.Effect = stamp.Effect | (page is { HoldsLetters: true } ? 255u << 24 : 0);
        corner.Edge = stamp.Edge;
    }

    private static uint ColorAt(in Stamp stamp, float y)
    {
        uint a = stamp.FootColor, b = stamp.TopColor;
        if (a == b)
            return a;
        float share = Math.Clamp((y - stamp.Foot) / Math.Max(stamp.Top - stamp.Foot, 0.001f), 0, 1);
        uint mixed = 0;
        for (int shift = 0; shift < 32; shift += 8)
            mixed |= (uint)((a >> shift & 255) + ((b >> shift & 255) - (float)(a >> shift & 255)) * share) << shift;
        return mixed;
    }
}
