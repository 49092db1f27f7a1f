using System.Numerics;
using System.Text.Json;
using Windage.Engine.Animation;
using Windage.Engine.Assets;

namespace Windage.Engine.Rendering;

/// <summary>A model file: meshes, bones, clips, and the extras its author put in. Kept in our left-handed space.</summary>
public sealed class Model
{
    static Model() => Resources.Register(new AssetKind<Model>("models", [".glb"], (name, file) => new Model { Name = name, Meshes = [] }));

    public required string Name { get; init; }
    public required Mesh[] Meshes { get; init; }
    public Skeleton? Skeleton { get; init; }
    public ModelClip[] Clips { get; init; } = [];

    /// <summary>Hit zones, events, speeds: whatever the file carries beside its shape.</summary>
    public JsonElement Extras { get; init; }
    public Vector3 Min { get; init; }
    public Vector3 Max { get; init; }
}
