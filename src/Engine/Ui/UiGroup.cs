using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Fades everything below it and decides whether touches reach it.</summary>
[Requires(typeof(UiRect))]
public sealed class UiGroup : Component
{
    [Short("alpha", Adds = true)] public float Alpha { get; set; } = 1;
    public bool Interactable { get; set; } = true;
    public bool BlocksTouches { get; set; } = true;
}
