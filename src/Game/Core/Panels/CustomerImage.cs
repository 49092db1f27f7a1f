namespace Windage.Core.Panels;

/// <summary>Lets a picture be touched only within a polygon: a country on a map, a part of a weapon.</summary>
[Requires(typeof(UiRect))]
public sealed class CustomerImage : Component
{
    /// <summary>Its corners one after another, "x,y;x,y;x,y", as local places.</summary>
    public Vector2[] polygon { get; set; } = [];

    protected override void OnCreated() => Object.Rect!.HitTest = IsRaycastLocationValid;

    protected override void OnDestroyed() => Object.Rect!.HitTest = null;

    public bool IsRaycastLocationValid(Vector2 place) => new Polygon2D(polygon).PointInPolygon(place);
}
