using System.Numerics;
using System.Runtime.CompilerServices;
using Windage.Engine.Assets;
using Windage.Engine.Scene;
using Windage.Engine.Ui;

namespace Windage.Engine.Animation;

internal enum RestKind : byte { Move, Scale, Rot, Alpha }

/// <summary>
/// Where one object rests, and how far clips have taken it from there. Whoever else puts the object somewhere gives it a new rest:
/// then the value found is not the one written last. One that was shrunk or faded to nothing rests as before, or it would never be seen again.
/// </summary>
internal sealed class RestPose
{
    /// <summary>Clips of several players may move one object, but it rests in one place.</summary>
    private static readonly ConditionalWeakTable<SceneObject, RestPose?[]> Known = [];

    private readonly SceneObject target;
    private readonly RestKind kind;
    private readonly UiGroup? group;
    private Vector4 rest, written = new(float.NaN);
    private Vector3 away;

    public static RestPose Of(SceneObject target, RestKind kind, TemplateNode line) =>
        Known.GetValue(target, static _ => new RestPose?[Enum.GetValues<RestKind>().Length])[(int)kind] ??= new RestPose(target, kind, line);

    private RestPose(SceneObject target, RestKind kind, TemplateNode line)
    {
        (this.target, this.kind) = (target, kind);
        away = kind is RestKind.Scale or RestKind.Alpha ? Vector3.One : Vector3.Zero;
        rest = Vector4.One;
        if (kind == RestKind.Alpha)
            group = target.Get<UiRect>() is not null ? target.GetOrAdd<UiGroup>() : throw line.Mistake($"'{target.PathFromRoot()}' is no interface object: it has no alpha to move");
    }

    /// <summary>One number scales all axes alike, turns in the plane, or is the alpha.</summary>
    public Vector3[] Read(ClipKeys keys)
    {
        if (kind is RestKind.Alpha)
            return keys.Read(text => new Vector3(keys.Parse<float>(text)));
        if (kind == RestKind.Rot)
            return keys.Read(text => text.Contains(',') ? keys.Parse<Vector3>(text) : new Vector3(0, 0, keys.Parse<float>(text)));
        return keys.Read(text => keys.Parse<Vector3>(kind == RestKind.Scale && text.Count(c => c == ',') == 1 ? text + ",1" : text));
    }

    public void Apply(Vector3 offset, float share)
    {
        away = share < 1 ? Vector3.Lerp(away, offset, share) : offset;
        Vector4 now = Now;
        if (now != written && !(kind is RestKind.Scale or RestKind.Alpha && now.X == 0))
            rest = now;
        Now = kind switch
        {
            RestKind.Move => rest + new Vector4(away, 0),
            RestKind.Rot => Together(Quaternion.Normalize(new Quaternion(rest.X, rest.Y, rest.Z, rest.W) * Angles.FromEuler(away))),
            _ => rest * new Vector4(away, 1),
        };
        written = Now;
    }

    private Vector4 Now
    {
        get => kind switch
        {
            RestKind.Move => target.Rect is { } rect ? new Vector4(rect.Anchored, 0, 0) : new Vector4(target.LocalPosition, 0),
            RestKind.Scale => new Vector4(target.LocalScale, 1),
            RestKind.Rot => Together(target.LocalRotation),
            _ => new Vector4(group!.Alpha),
        };
        set
        {
            if (kind == RestKind.Scale)
                target.LocalScale = new Vector3(value.X, value.Y, value.Z);
            else if (kind == RestKind.Rot)
                target.LocalRotation = new Quaternion(value.X, value.Y, value.Z, value.W);
            else if (kind == RestKind.Alpha)
                group!.Alpha = value.X;
            else if (target.Rect is { } rect)
                rect.Anchored = new Vector2(value.X, value.Y);
            else
                target.LocalPosition = new Vector3(value.X, value.Y, value.Z);
        }
    }

    private static Vector4 Together(Quaternion q) => new(q.X, q.Y, q.Z, q.W);
}
