using System.Numerics;
using Windage.Engine.Assets;

namespace Windage.Engine.Rendering;

/// <summary>A model file: meshes, bones, clips, and the extras its author put in. Kept in our left-handed space.</summary>
public sealed class Model
{
    static Model() => Resources.Register(new AssetKind<Model>("models", [".glb"], (name, file) => new Model(name)));

    internal Model(string name) => Name = name;

    public string Name { get; }
    public Vector3 Min { get; init; }
    public Vector3 Max { get; init; }
}
