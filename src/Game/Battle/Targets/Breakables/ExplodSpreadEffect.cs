using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Physics;

namespace Windage.Battle.Targets.Breakables;

/// <summary>Hit anywhere, its parts stop moving, come loose and fall.</summary>
public sealed class ExplodSpreadEffect : AnimationPlayer
{
    private const float Takes = 10, Force = 10, Above = 10, Radius = 5;

    /// <summary>The parts, seen from the beginning.</summary>
    [Child("Extra")] public LoosePieces Extra { get; set; } = null!;

    private bool isLoose;

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction) => FallApart();
    public override float death(ShootResult sr, ShootData data) => FallApart();

    private float FallApart()
    {
        if (isLoose)
            return Takes;
        isLoose = true;
        foreach (ClipPlayer clips in Object.GetAllInChildren<ClipPlayer>())
            clips.Stop();
        IReadOnlyList<Body> parts = Extra.Release();
        if (parts.Count > 1)
            parts[0].AddExplosion(Force, parts[0].Object.Position + new Vector3(0, Above, 0), Radius);
        return Takes;
    }
}
