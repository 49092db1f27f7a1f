using Windage.Engine.Assets;
using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

/// <summary>While it is enabled, its camera shows warmth.</summary>
[Requires(typeof(Camera))]
public sealed class ThermalTest : Component
{
}
