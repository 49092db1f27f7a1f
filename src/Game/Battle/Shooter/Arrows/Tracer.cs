using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Shooter.Arrows;

/// <summary>One of a machine gun's bullets: a streak of light from the muzzle to where it strikes. What it hits feels it when it gets there.</summary>
public sealed class Tracer : Component
{
    private Shooter? shooter;
    private ShootData? shot;
    private Vector3 from;
    private float since;

    public void Fly(Shooter shooter, Vector3 from, ShootData shot)
    {
        (this.shooter, this.from, this.shot, since) = (shooter, from, shot, 0);
        Object.Position = from;
        Require<Ribbon>().Clear();
    }

    protected override void Tick()
    {
        if (shot is null)
            return;
        since += Time.Delta;
        float flown = shot.hitTime > 0 ? Math.Min(since / shot.hitTime, 1) : 1;
        Object.Position = Vector3.Lerp(from, shot.fireDestPos, flown);
        if (flown < 1)
            return;
        ObjectPools.Destroy(Object);
        if (shooter && shooter.targetMgr is { } targets)
            Land(shooter, shot, targets);
    }

    private static void Land(Shooter shooter, ShootData shot, TargetManager targets)
    {
        for (int i = 0; i < shot.listResults.Count; i++)
        {
            ShootResult hit = shot.listResults[i];
            // Another one may have been quicker.
            if (targets.FindObject(shot.round, hit.id) is { s_isDead: false } target)
                target.MultiOnCollider(shot, hit, i, TargetObject.GetAttackDamage(shot) * hit.hitScore);
        }
        shooter.camTrack.OnBurstHit(shot);
    }
}
