namespace Windage.Battle.Targets.Breakables;

/// <summary>The piggy bank that hides a level's key: only its death breaks it, and the key falls out.</summary>
public sealed class ExplodingKeyPig : BurstingTarget
{
    private const float Takes = 10;

    [Names<Template>] public string splashEffect { get; set; } = "";

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction) => Takes;

    public override float death(ShootResult sr, ShootData data)
    {
        if (!Burst(new Scatter(Axes, defaultExplosionForce) { Push = new Vector3(0, 0, defaultExplosionForce) }))
            return Takes;
        Vector3 middle = (targetObj?.ModelCenter ?? Object).Position;
        if (splashEffect.Length > 0)
            Global.CreateEffect(splashEffect, middle);
        // A blast kills without a collider.
        if (targetObj?.mediator?.baseView is ShootView view && targetObj.m_shape is { } shape)
            view.OnDropKey(shape.targetDataID, sr?.hitCollider?.Object.Position ?? middle);
        return Takes;
    }
}
