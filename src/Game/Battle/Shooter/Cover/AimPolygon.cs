namespace Windage.Battle.Shooter.Cover;

/// <summary>How a finger stands to the crosshair: first it must come into a small shape, then it counts until it leaves a larger one.</summary>
public enum PolygonStatus { None, Enter_Small, Enter_Big }

/// <summary>The shape of a hand's finger around the crosshair, so that one that lies across it counts as covering it.</summary>
public sealed class AimPolygon
{
    private const float Small = 1.6f, Big = 2.6f;

    // For the right hand, in radii of the crosshair.
    private static readonly Vector2[] In = [new(1, 0), new(0, 2), new(-1.3f, 2.1f), new(-1.8f, 1.8f), new(-2.1f, 1), new(-1.3f, 0), new(-0.4f, -0.5f), new(0, -0.6f)];
    private static readonly Vector2[] Out =
    [
        new(2, 0), new(1.5f, 1.5f), new(0, 2), new(-1.3f, 2.1f), new(-1.8f, 1.8f), new(-2.1f, 1), new(-2, 0), new(-2.1f, -1), new(-1.8f, -1.8f), new(-1.3f, -2.1f), new(0, -2), new(1.5f, -1.5f),
    ];

    private readonly Polygon2D righthandPolygonIn, righthandPolygonOut, lefthandPolygonIn, lefthandPolygonOut;

    public AimPolygon(float crosshair_radius, Hand handLike)
    {
        Vector2[] inner = [.. In.Select(v => v * crosshair_radius * Small)], outer = [.. Out.Select(v => v * crosshair_radius * Big)];
        (righthandPolygonIn, righthandPolygonOut) = (new Polygon2D(inner), new Polygon2D(outer));
        (lefthandPolygonIn, lefthandPolygonOut) = (Inverse_Polygon2D.create(inner), Inverse_Polygon2D.create(outer));
        (mPolygonIn, mPolygonOut) = (righthandPolygonIn, righthandPolygonOut);
        OnHandLikeChanged(handLike);
    }

    public Polygon2D mPolygonIn { get; private set; }
    public Polygon2D mPolygonOut { get; private set; }
    public PolygonStatus status { get; private set; }

    public void OnHandLikeChanged(Hand handLike) =>
        (mPolygonIn, mPolygonOut) = handLike == Hand.RightHand ? (righthandPolygonIn, righthandPolygonOut) : (lefthandPolygonIn, lefthandPolygonOut);

    /// <param name="point">From the middle of the crosshair.</param>
    public PolygonStatus inPolygon(Vector2 point) => status = status == PolygonStatus.None
        ? mPolygonIn.PointInPolygon(point) ? PolygonStatus.Enter_Small : PolygonStatus.None
        : mPolygonOut.PointInPolygon(point) ? PolygonStatus.Enter_Big : PolygonStatus.None;

    public void Reset() => status = PolygonStatus.None;
}
