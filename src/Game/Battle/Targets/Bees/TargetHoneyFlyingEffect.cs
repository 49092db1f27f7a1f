/*
 * Sends bees after one woman when the nest dies: the death in BeeNest calls FindFlyingEndPos,
 * which stores her, the place of her head and the round. Tick then flies the bees straight to that
 * stored place. On arrival they either settle on her through Attack, which strikes her some
 * seconds later, or leave through PlayDisappearEffect.
 */
namespace Windage.Battle.Targets.Bees;

/// <summary>Its bees go for the first person among the targets, to where her head was as it was shot: who moves on is lucky.</summary>
public sealed class TargetHoneyFlyingEffect : BeeNest
{
    private const float StrikesAfter = 3, Stay = 6.5f, Near = 0.1f;

    private TargetObject? woman;
    private SceneObject? honeyFlyingGo;
    private Vector3 FlyingEndPos;
    private int curRound;

    /// <summary>Units a second.</summary>
    public float FlyingSpeed { get; set; } = 5;

    protected override void FindFlyingEndPos(int round, Vector3 from)
    {
        woman = TargetManager.Instance?.FoundObstacleTarget(round).Find(static t => t is { Kind: TargetController.ObstacleType.Woman, s_isDead: false, aniPlayer: TargetExplodEffect { head: not null } });
        if (woman is not { aniPlayer: TargetExplodEffect person })
            return;
        person.IsAttackedByBee = true;
        (FlyingEndPos, curRound) = (person.head!.Position, round);
        honeyFlyingGo = MakeBees(HoneyAttackEffect, from);
    }

    protected override void Tick()
    {
        if (honeyFlyingGo is not { } bees || !bees)
            return;
        Vector3 way = FlyingEndPos - bees.Position;
        float far = way.Length(), step = FlyingSpeed * Time.Delta;
        // Within one step of the goal counts as arrived, or the bees would fly past it and back.
        // At speed 5 and a frame of 0.1 s that is 0.5 units; in frames shorter than 0.02 s Near
        // decides.
        if (far > Math.Max(step, Near))
        {
            bees.Position += way / far * step;
            return;
        }
        // Cleared first, so that an arrival is handled once. What counts now is that she lives and
        // has a BeePos, not how far she is from the stored place.
        honeyFlyingGo = null;
        if (woman is { s_isDead: false, aniPlayer: TargetExplodEffect { BeePos: { } place } person } && person)
            Attack(woman, person, bees, place);
        else
            PlayDisappearEffect(bees, FlyingEndPos);
    }

    private void Attack(TargetObject woman, TargetExplodEffect person, SceneObject bees, SceneObject place)
    {
        bees.Destroy();
        person.BeeAction();
        if (PlayDisappearAttachHead(place, place.Position) is { } stinging)
            Game.DelayedCall(stinging.Destroy, Stay);
        Game.DelayedCall(() =>
        {
            if (person)
                WomanDeadByBeeAttack(woman);
        }, StrikesAfter);
    }

    /// <summary>It leaves her the very last life.</summary>
    private void WomanDeadByBeeAttack(TargetObject woman)
    {
        if (woman.s_isDead)
            return;
        ShootData data = ShootData.GetData(default, default, default, default, 0, EnvMaterials.None, default, curRound);
        ShootResult sr = ShootResult.GetData(woman.ID, Vector3.UnitY, FlyingEndPos, 0, -1, 0, woman.targetCtrl!.colliders.FirstOrDefault().collider, Vector2.One, Location.None);
        sr.targetObject = woman;
        data.listResults.Add(sr);
        // Set just before the hit, whatever life she had left.
        woman.m_life = 1;
        woman.MultiOnCollider(data, sr, 0, 0);
    }
}
