namespace Windage.Battle.Targets.Breakables;

/// <summary>Hit anywhere, its parts stop moving, come loose and fall.</summary>
public sealed class ExplodSpreadEffect : AnimationPlayer
{
    private const float Takes = 10, Radius = 10;

    /// <summary>The parts, seen from the beginning.</summary>
    [Child("Extra")] public LoosePieces Extra { get; set; } = null!;

    /// <summary>Drives them from the middle, or they would lean on each other as before.</summary>
    public float defaultExplosionForce { get; set; } = 300;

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
        foreach (Body part in Extra.Release())
            part.AddExplosion(defaultExplosionForce, Object.Position, Radius);
        return Takes;
    }
}
