namespace Windage.Core.Tools;

/// <summary>Small helpers used all over the game. What C# can say by itself has none here: <c>?.Invoke</c>, <c>is A or B</c>, <c>Contains</c>.</summary>
public static partial class Utils
{
    /// <summary>In place; returns the list.</summary>
    public static List<T> RandomSortList<T>(List<T> list)
    {
        for (int i = list.Count - 1; i >= 0; i--)
        {
            int j = World.Current.Dice.Range(0, i + 1);
            (list[i], list[j]) = (list[j], list[i]);
        }
        return list;
    }

    public static bool CheckDistance(Vector3 a, Vector3 b, float distance) => Vector3.DistanceSquared(a, b) < distance * distance;

    /// <summary>The squared distance: compare it with a squared threshold.</summary>
    public static float GetDistance(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b);

    /// <summary>A number, a text or an enumeration, nullable or not.</summary>
    public static bool IsSimpleType(Type type) =>
        Nullable.GetUnderlyingType(type) is { } inner ? IsSimpleType(inner) : type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal);

    /// <summary>The largest absolute value of the three.</summary>
    public static float GetMaxMultiple(Vector3 v) => MathF.Max(MathF.Abs(v.X), MathF.Max(MathF.Abs(v.Y), MathF.Abs(v.Z)));

    /// <summary>The field of view that magnifies by this factor.</summary>
    public static float GetNewFovBy(float fov, float proportion) => 2 * MathF.Atan(HalfTangent(fov) / proportion) * Angles.ToDegrees;

    public static float GetProportionByFov(float fov1, float fov2) => HalfTangent(fov1) / HalfTangent(fov2);

    /// <summary>How much farther than at 50 degrees a thing has to stand to look as large as there; 0 counts as 50.</summary>
    public static float GetAspectFromFov(int destFov) => destFov == 0 ? 1 : 9.326154f / (HalfTangent(destFov) * 20);

    /// <summary>The field of view that suits a target at that distance, as 50 degrees suit 28 metres.</summary>
    public static float GetRealFov(float distance) => 100 / distance * 14;

    private static float HalfTangent(float degrees) => MathF.Tan(degrees / 2 * Angles.ToRadians);

    /// <summary>A value at a level: grown by a fixed step or by a share each time.</summary>
    public static float CalculationValueByFormula(float value, bool proportional, float increase, int level)
    {
        if (!proportional)
            return value + level * increase;
        for (int i = 0; i < level; i++)
            value *= 1 + increase;
        return value;
    }

    /// <summary>On the ground, heights ignored; a point on an edge is inside.</summary>
    public static bool IsPointInPolygon(Vector3 point, IReadOnlyList<Vector3> polygon)
    {
        int left = 0, right = 0;
        for (int i = 0; i < polygon.Count; i++)
        {
            Vector3 a = polygon[i], b = polygon[(i + 1) % polygon.Count];
            if (a.Z <= point.Z == b.Z <= point.Z)
                continue;
            float crossing = a.X + (point.Z - a.Z) * (b.X - a.X) / (b.Z - a.Z);
            if (crossing < point.X)
                left++;
            else if (crossing > point.X)
                right++;
        }
        return left % 2 == 1 || right % 2 == 1;
    }

    /// <summary>The corners at height 0, clockwise from the far right.</summary>
    public static Vector3[] GetRectangle(Vector3 center, Vector2 offset, Vector2 size)
    {
        float x = center.X + offset.X, z = center.Z + offset.Y, hx = size.X / 2, hz = size.Y / 2;
        return [new(x + hx, 0, z + hz), new(x + hx, 0, z - hz), new(x - hx, 0, z - hz), new(x - hx, 0, z + hz)];
    }

    /// <summary>Seconds of the default clip.</summary>
    public static float GetAnimationLen(ClipPlayer? clips) => clips ? clips.Length() : 0;
    public static float GetAnimationLen(SceneObject thing) => GetAnimationLen(thing.Get<ClipPlayer>());

    public static TransformData WriteTransformData(SceneObject? thing) => new(thing);

    public static void ReadTransformData(SceneObject thing, TransformData data)
    {
        thing.SetLocalPose(data.localPosition, Angles.FromEuler(data.localRotation));
        thing.LocalScale = data.localScale;
    }
}
