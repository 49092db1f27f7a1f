using System.Runtime.CompilerServices;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>A model's triangles as they are, for things that stand still; with a body it falls as its hull.</summary>
[Tag("mesh")]
public sealed class MeshCollider : TriangleCollider
{
    private static readonly ConditionalWeakTable<Model, TriangleTree> Known = new();
    private static readonly TriangleTree Nothing = new([]);
    private TriangleTree triangles = Nothing;

    /// <summary>None takes the model that its object draws.</summary>
    public Model? Model { get; set => Change(ref field, value); }

    private protected override Bounds Extent => triangles.Extent;

    internal override Bounds Place()
    {
        triangles = (Model ?? Object.Get<ModelRenderer>()?.Model) is { } model ? Known.GetValue(model, static m => new TriangleTree(Of(m))) : Nothing;
        return base.Place();
    }

    internal override Solid? Whole()
    {
        Place();
        return (Model ?? Object.Get<ModelRenderer>()?.Model) is { } model ? new Solid(HullCollider.PointsOf(model), Frame, 0) : null;
    }

    private protected override void Find(in Ray ray, ref TriangleSearch search) => triangles.Find(ray, ref search);

    private static Triangle[] Of(Model model)
    {
        List<Triangle> all = [];
        foreach (Mesh mesh in model.Meshes)
            for (int i = 0; i + 2 < mesh.Indices.Length; i += 3)
                all.Add(new Triangle(mesh.Positions[mesh.Indices[i]], mesh.Positions[mesh.Indices[i + 1]], mesh.Positions[mesh.Indices[i + 2]]));
        return [.. all];
    }
}
