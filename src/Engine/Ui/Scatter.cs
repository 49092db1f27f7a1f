/*
 * Picks random spots once for a size and paints them from the list until the size changes. Paint
 * calls Strew when needed; Strew draws candidates from a seeded Random and keeps those that IsFree
 * allows, which in turn asks IsClear about the objects to keep off. Spots are in units from the
 * lower left corner of the rectangle.
 */
using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Many small pictures strewn over its rectangle, such as the trees of a map: the same ones for the same seed, far ones behind near ones.</summary>
[Tag("scatter")]
public sealed class Scatter : Graphic
{
    /// <summary>
    /// Limits the count and also each share, so that a huge number in the text can't fill the
    /// memory.
    /// </summary>
    private const int Most = 2000;

    private readonly record struct Spot(Vector2 Foot, Sprite Sprite, float Scale, Color Tint);

    private readonly List<Spot> spots = [];
    private bool strewn;

    /// <summary>Sprites, each with its share: "pine:9 bush:3 rock:1".</summary>
    public string Of { get; set; } = "";
    public int Count { get; set; } = 100;
    public int Seed { get; set; } = 1;

    /// <summary>Least distance between two of them.</summary>
    public float Gap { get; set; } = 25;

    /// <summary>Smallest and largest, against their natural size.</summary>
    public Vector2 Sizes { get; set; } = new(0.85f, 1.15f);

    /// <summary>Taken in turn; none leaves them as they are.</summary>
    public Color[] Tints { get; set; } = [];

    /// <summary>Leaves wide clearings.</summary>
    public bool Clearings { get; set; }

    /// <summary>Keeps off the pictures and trails below this object, and this far from the edge of a trail.</summary>
    public SceneObject? Around { get; set; }
    public float Verge { get; set; } = 26;

    internal override Vector2 Measure(float width) => Vector2.Zero;

    internal override void SizeChanged() => strewn = false;

    internal override void Paint(Painter painter, in Brush brush)
    {
        if (!strewn)
            Strew();
        Matrix4x4 place = brush.PixelsFrom(-Rect.Pivot * Rect.Size);
        uint effect = brush.Effect();
        foreach (Spot spot in spots)
        {
            Vector2 size = spot.Sprite.Size * spot.Scale;
            // A picture for which the atlas has no region is left out of this painting.
            if (Atlas.Shared.Find(spot.Sprite, size.X, size.Y) is not { } region)
                continue;
            uint color = brush.Mix(spot.Tint * Tint);
            Painter.Stamp stamp = new(place, brush, effect) { FootColor = color, TopColor = color, Material = Material };
            // The foot is the middle of the lower edge, hence half the width to the left.
            painter.Picture(stamp, region, (spot.Foot - new Vector2(size.X / 2, 0)) * brush.Scale, size * brush.Scale);
        }
    }

    private void Strew()
    {
        // Set first, so that an empty list isn't strewn again at each painting.
        strewn = true;
        spots.Clear();
        List<Sprite> drawn = [];
        foreach (string word in Of.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = word.Split(':');
            // A sprite is repeated by its share: "pine:9 bush:3 rock:1" makes 13 entries, and a
            // pine comes up 9 times in 13. A missing or unreadable share counts as 1.
            if (Assets.Resources.Load<Sprite>(parts[0]) is { } sprite)
                drawn.AddRange(Enumerable.Repeat(sprite, parts.Length > 1 && int.TryParse(parts[1], out int share) ? Math.Clamp(share, 0, Most) : 1));
        }
        if (drawn.Count == 0)
            return;
        Random random = new(Seed);
        Vector2 size = Rect.Size;
        int wanted = Math.Min(Count, Most);
        // Twelve tries for each wanted picture, so a crowded rectangle ends with fewer instead of
        // looping on.
        for (int tries = wanted * 12; tries > 0 && spots.Count < wanted; tries--)
        {
            // The order of the random calls decides the result: another order strews the same seed
            // differently.
            Vector2 at = new Vector2(random.NextSingle(), random.NextSingle()) * size;
            Sprite sprite = drawn[random.Next(drawn.Count)];
            float scale = Sizes.X + (Sizes.Y - Sizes.X) * random.NextSingle();
            if (IsFree(at))
                spots.Add(new Spot(at, sprite, scale, Tints.Length > 0 ? Tints[spots.Count % Tints.Length] : Color.White));
        }
        // Higher feet come first and are painted first, so nearer ones cover them.
        spots.Sort(static (a, b) => b.Foot.Y.CompareTo(a.Foot.Y));
    }

    private bool IsFree(Vector2 at)
    {
        // Two waves, about 483 units long across and 571 upwards, whose sum runs from -2 to 2.
        // Where it falls below -0.3 nothing grows, and the seed shifts them.
        if (Clearings && MathF.Sin(at.X * 0.013f + Seed) + MathF.Sin(at.Y * 0.011f + Seed * 2) < -0.3f)
            return false;
        foreach (Spot spot in spots)
            if (Vector2.DistanceSquared(spot.Foot, at) < Gap * Gap)
                return false;
        return !Around || IsClear(Around, at);
    }

    /// <summary>
    /// Looks at direct children only, and skips those without a graphic.
    /// </summary>
    private bool IsClear(SceneObject below, Vector2 at)
    {
        foreach (SceneObject child in below.Children)
        {
            if (child.Rect is not { Graphic: not null } rect)
                continue;
            if (rect.Graphic is Trail trail)
            {
                // The spot goes through the screen into the trail's own coordinates, 12 above the
                // foot. A trail 20 wide with a Verge of 26 keeps it 36 from the middle line.
                if (trail.DistanceTo(rect.FromScreen(Rect.ToScreen(at - Rect.Pivot * Rect.Size)) + rect.Pivot * rect.Size + new Vector2(0, 12)) < trail.Width / 2 + Verge)
                    return false;
                continue;
            }
            // How far the spot lies outside the picture each way, negative inside. A picture 40
            // wide keeps feet 32 from its middle sideways, unless they are clear above or below.
            Vector2 middle = Rect.FromScreen(rect.ScreenPoint) + Rect.Pivot * Rect.Size, away = Vector2.Abs(at - middle) - rect.Size / 2;
            if (away.X < 12 && away.Y < 8)
                return false;
        }
        return true;
    }
}
