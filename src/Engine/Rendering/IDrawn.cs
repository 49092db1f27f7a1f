namespace Windage.Engine.Rendering;

/// <summary>When in a picture something is drawn. Near solid things come first, so that what they hide costs nothing.</summary>
public enum DrawStage : byte
{
    /// <summary>Land, trees and houses, after the models.</summary>
    Solid,
    Sky,
    /// <summary>Canvases in the world, particles, glass: by order, then far ones first. They hide behind solid things but not behind each other.</summary>
    SeeThrough,
    /// <summary>Straight onto the finished picture; the view counts pixels from the bottom left.</summary>
    Screen,
}

/// <summary>Whatever draws itself into a picture, such as a landscape or a canvas. Say so with <see cref="DrawList.Add(IDrawn)"/>.</summary>
public interface IDrawn
{
    DrawStage Stage { get; }

    /// <summary>Cameras that leave this layer out skip it.</summary>
    int Layer { get; }

    /// <summary>Higher ones are in front, whatever their distance.</summary>
    int Order => 0;

    /// <summary>How far away it is, for sorting.</summary>
    float DistanceFrom(View view) => 0;

    void Draw(View view);
}
