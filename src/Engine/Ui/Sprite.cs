using System.Numerics;
using Windage.Engine.Assets;

namespace Windage.Engine.Ui;

/// <summary>One picture of the interface, by name: a symbol of the SVG sheets, or a PNG.</summary>
public sealed class Sprite
{
    static Sprite() => Resources.Register(new AssetKind<Sprite>("sprites", [".png"], (name, _) => new Sprite(name, default)));

    internal Sprite(string name, Vector2 size) => (Name, Size) = (name, size);

    public string Name { get; }

    /// <summary>Natural size in reference units.</summary>
    public Vector2 Size { get; }
}
