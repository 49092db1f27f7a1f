using System.Numerics;
using Windage.Engine.Physics;
using Windage.Engine.Scene;

namespace Windage.Engine.Navigation;

/// <summary>Level ground at its object's height, for rooms and tests. Holes are places that cannot be walked.</summary>
public sealed class FlatGround : Ground
{
    /// <summary>Along x and z, the object in the middle.</summary>
    public Vector2 Size { get; set; } = new(500);

    [Hidden] public List<Bounds> Holes { get; } = [];

    public override Bounds Area => Bounds.Around(Object.Position, new Vector3(Size.X / 2, 0, Size.Y / 2));

    public override float HeightAt(float x, float z) => Object.Position.Y;

    public override bool IsWalkable(float x, float z)
    {
        if (!Inside(Area, x, z))
            return false;
        foreach (Bounds hole in Holes)
            if (Inside(hole, x, z))
                return false;
        return true;
    }

    private static bool Inside(in Bounds area, float x, float z) => x >= area.Min.X && x <= area.Max.X && z >= area.Min.Z && z <= area.Max.Z;
}
