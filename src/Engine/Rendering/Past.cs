using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Where a thing was a tick ago. Screens faster than the ticks show it on its way from there.</summary>
internal struct Past
{
    /// <summary>A thing that came further than this in one tick has jumped.</summary>
    private const float Jump = 6;

    private Matrix4x4 place;
    private int version;
    private bool known;

    /// <summary>How much of the last tick is shown, 0 to 1; 1 is the present.</summary>
    public static float Share { get; set; } = 1;

    public void Remember(SceneObject thing) => (place, version, known) = (thing.Matrix, thing.PoseVersion, true);

    public readonly Matrix4x4 Now(SceneObject thing)
    {
        Matrix4x4 now = thing.Matrix;
        return Share >= 1 || !known || version == thing.PoseVersion || Vector3.DistanceSquared(now.Translation, place.Translation) > Jump * Jump
            ? now : Matrix4x4.Lerp(place, now, Share);
    }
}

/// <summary>The same for a model's bones.</summary>
internal sealed class PastBones
{
    private Matrix4x4[] past = [], shown = [];
    private bool known;

    public void Forget() => known = false;

    public void Remember(Matrix4x4[] poses)
    {
        known = true;
        if (past.Length != poses.Length)
            (past, shown) = (new Matrix4x4[poses.Length], new Matrix4x4[poses.Length]);
        poses.CopyTo(past, 0);
    }

    public Matrix4x4[] Now(Matrix4x4[] poses)
    {
        if (!known || past.Length != poses.Length)
            return poses;
        for (int i = 0; i < poses.Length; i++)
            shown[i] = Matrix4x4.Lerp(past[i], poses[i], Past.Share);
        return shown;
    }
}
