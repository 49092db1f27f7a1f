using System.Numerics;
using System.Runtime.CompilerServices;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>The skin stretched round a model, hollows filled: for props of any shape that fall and roll.</summary>
[Tag("hull")]
public sealed class HullCollider : ConvexCollider
{
    private static readonly ConditionalWeakTable<Model, Vector3[]> Known = new();

    /// <summary>None takes the model that its object draws.</summary>
    public Model? Model { get; set => Change(ref field, value); }

    /// <summary>Points to stretch the skin round, in place of a model's.</summary>
    public Vector3[] Points { get; set => Change(ref field, value); } = [];

    internal override Bounds Place()
    {
        Vector3[] points = Points;
        if (points.Length == 0 && (Model ?? Object.Get<ModelRenderer>()?.Model) is { } model)
            points = PointsOf(model);
        Matrix4x4 frame = Matrix4x4.CreateTranslation(Center) * Object.Matrix;
        Solid = new Solid(points.Length == 0 ? [default] : points, frame, 0);
        return Bounds.Of(points).Moved(frame);
    }

    internal static Vector3[] PointsOf(Model model) => Known.GetValue(model, Skin);

    // Some sixty outermost points stand for thousands: every query runs over all of them.
    private static Vector3[] Skin(Model model)
    {
        Vector3[] all = [.. model.Meshes.SelectMany(static m => m.Positions).ToHashSet()];
        return all.Length <= 64 ? all : [.. ShapeHelper.SampleHull(all.Select(p => (JVector)p), 2).Select(p => (Vector3)p)];
    }
}
