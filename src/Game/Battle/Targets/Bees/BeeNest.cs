using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Targets.Bees;

/// <summary>A nest that bursts at the first hit. Where its bees go when it is killed is each kind's own.</summary>
public abstract class BeeNest : BurstingTarget
{
    private const float Takes = 10, ExplodeShown = 1;

    /// <summary>Round the whole nest.</summary>
    [Child("Bees", Optional = true)] public Swarm? SurroundEffect { get; set; }
    [Child("Burst", Optional = true)] public SceneObject? ExplodeEffect { get; set; }

    /// <summary>Bees on their way, round their victim, and leaving one that is dead already.</summary>
    [Names<Template>] public string HoneyAttackEffect { get; set; } = "Prefabs/Effect/bees_fly";
    [Names<Template>] public string AttackDisappear_long { get; set; } = "Prefabs/Effect/bees_sting";
    [Names<Template>] public string AttackDisappear_short { get; set; } = "Prefabs/Effect/bees_leave";

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction)
    {
        Explode();
        return Takes;
    }

    public override float death(ShootResult sr, ShootData data)
    {
        Explode();
        if (ExplodeEffect)
        {
            ExplodeEffect.Active = true;
            Game.DelayedCall(() =>
            {
                if (ExplodeEffect)
                    ExplodeEffect.Active = false;
            }, ExplodeShown);
        }
        FindFlyingEndPos(data.round, sr.hitRealPos);
        return Takes;
    }

    private void Explode()
    {
        if (Burst(new Scatter(Axes, defaultExplosionForce) { Push = new Vector3(0, 0, defaultExplosionForce) }) && SurroundEffect)
            SurroundEffect.Disperse();
    }

    /// <summary>Chooses its victims, and sends them bees.</summary>
    protected abstract void FindFlyingEndPos(int round, Vector3 from);

    protected static SceneObject? MakeBees(string effect, Vector3 place, SceneObject? parent = null)
    {
        if (Resources.Load<Template>(effect)?.Instantiate(parent) is not { } bees)
            return null;
        bees.Position = place;
        return bees;
    }

    /// <summary>They have come, and stay about its head.</summary>
    protected SceneObject? PlayDisappearAttachHead(SceneObject head, Vector3 place) => MakeBees(AttackDisappear_long, place, head);

    /// <summary>Their victim died before they came: they lose themselves.</summary>
    protected void PlayDisappearEffect(SceneObject bees, Vector3 place)
    {
        const float Leaving = 2.5f;
        bees.Destroy();
        if (MakeBees(AttackDisappear_short, place) is { } left)
            Game.DelayedCall(left.Destroy, Leaving);
    }
}
