/*
 * Blends its object's local scale between two vectors by the clamped way that CurveTween hands to
 * Show.
 */
namespace Windage.Core.Panels;

/// <summary>Makes its object grow or shrink.</summary>
public sealed class TweenScale : CurveTween
{
    public Vector3 from { get; set; } = Vector3.One;
    public Vector3 to { get; set; } = Vector3.One;

    protected override void Show(float way) => Object.LocalScale = Vector3.Lerp(from, to, way);
}
