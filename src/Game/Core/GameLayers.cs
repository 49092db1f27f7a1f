using System.Runtime.CompilerServices;

namespace Windage.Core;

/// <summary>The game's layers, known by name as soon as any of its code runs.</summary>
internal static class GameLayers
{
    [ModuleInitializer]
    internal static void Define()
    {
        ReadOnlySpan<(int, string)> layers =
        [
            (8, "Target"), (9, "Wall"), (10, "Bow"), (11, "Arrow"), (12, "JvJiao"), (13, "Fragment"), (14, "Ground"),
            (15, "Sky"), (16, "ShadowCaster"), (22, "JinJie"), (17, "Arm"), (18, "MuzzleEffect"), (27, "SelfWater"), (28, "Viscera"),
        ];
        foreach (var (number, name) in layers)
            Layers.Define(number, name);
    }
}
