using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Shows what is below it only inside its rectangle.</summary>
[Requires(typeof(UiRect))]
public sealed class Mask : Component
{
    /// <summary>Width of the soft edge.</summary>
    [Short("mask", Adds = true)] public float Soft { get; set; }

    internal override void OnAttached() => Object.GetOrAddRect().Mask = this;
}
