/*
 * When the nest dies, FindFlyingEndPos picks up to two targets and gives each a swarm, a Pursuit
 * and a Move run by StepWorkingClass. A flight that ends calls EndAction, which swaps the flying
 * swarm for one on the head and has ContinuousAttackScript call DeadByBeeAttack for the stings.
 * Works pushes worksUntil forward through flight and stinging, and IsAtWork reads it.
 */
namespace Windage.Battle.Targets.Bees;

/// <summary>Its bees go for the two animals nearest to it, and sting them: five times, each time a fifth of a whole life.</summary>
public sealed class TargetHoneyFlyingEffectSecond : BeeNest
{
    private const int Victims = 2, Stings = 5;
    private const float Interval = 0.6f, SeenDead = 1;

    /// <summary>
    /// Filled at launch and not emptied here: an entry whose victim died on the way keeps its
    /// destroyed swarm and IsOnTheWay, so a reader has to check Bees.
    /// </summary>
    private readonly List<Pursuit> pursuits = [];
    private float worksUntil;

    /// <summary>Units a second.</summary>
    public float FlyingSpeed { get; set; } = 10;

    public override IReadOnlyList<Pursuit> Pursuits => pursuits;

    public override bool IsAtWork => Time.Now < worksUntil;

    public override float death(ShootResult sr, ShootData data)
    {
        BattleLinks.Instance.UpdateTaskPrograss(TaskConditionType.HitHoney, 0);
        return base.death(sr, data);
    }

    protected override void FindFlyingEndPos(int round, Vector3 from)
    {
        if (StepWorkingClass.Instance is not { } runner || TargetManager.Instance is not { } targets)
            return;
        foreach (TargetObject victim in GetTargetArray(targets.foundRealTarget(round), Victims))
        {
            HeadPointDraw marker = victim.m_shape!.headPoint!;
            SceneObject head = marker.Object;
            if (MakeBees(HoneyAttackEffect, from) is not { } bees)
                return;
            Works(SeenDead);
            Pursuit pursuit = new(victim, bees);
            pursuits.Add(pursuit);
            Move flight = new(bees, head, FlyingSpeed, marker.GetRange(), () => EndAction(pursuit, head, round));
            // The condition has a side effect: when asked while the swarm exists, it keeps
            // IsAtWork true for one more second. It turns false once the swarm is destroyed.
            runner.AddStepControll(new StepControllClass([flight], () => bees && Works(SeenDead)));
        }
    }

    /// <summary>The nearest ones.</summary>
    private TargetObject[] GetTargetArray(IEnumerable<TargetObject> all, int most) =>
        [.. all.Where(static t => t.m_shape?.headPoint is not null && t.targetCtrl).OrderBy(t => Vector3.DistanceSquared(t.targetCtrl!.Object.Position, Object.Position)).Take(most)];

    /// <summary>For so many seconds more.</summary>
    private bool Works(float seconds)
    {
        // The later end wins, since both swarms share this field: one that has arrived asks for 5
        // * 0.6 + 1 = 4 seconds, and the 1 second asked for by another still in flight must not
        // cut that short.
        worksUntil = MathF.Max(worksUntil, Time.Now + seconds);
        return true;
    }

    private void EndAction(Pursuit pursuit, SceneObject head, int round)
    {
        (TargetObject victim, SceneObject bees) = (pursuit.Victim, pursuit.Bees);
        Vector3 place = bees.Position;
        if (victim.s_isDead || !head)
        {
            PlayDisappearEffect(bees, place);
            return;
        }
        bees.Destroy();
        if (PlayDisappearAttachHead(head, place) is not { } stinging)
            return;
        pursuit.Arrive(stinging);
        Works(Stings * Interval + SeenDead);
        // Kept relative to the head, so that the hit point of a later sting moves along with it.
        Vector3 offset = place - head.Position;
        ContinuousAttackScript stings = stinging.GetOrAdd<ContinuousAttackScript>();
        stings.ResetData();
        stings.SetData(Stings, Interval, true, () => DeadByBeeAttack(victim, offset, head, round));
        if (victim.normalBehavior && DataManager.Instance.csvData.GetTargetEffectConfigureByID(victim.m_targetData.ID)?.HowlSoundPath is { Length: > 0 } howl)
            SoundLoader.Instance.LoadAsync(howl, ResCacheMode.Cache, (clip, _) =>
            {
                if (victim.normalBehavior)
                    victim.normalBehavior.PlayAudio(clip);
            });
    }

    /// <summary>One sting. The animal flees from it, or dies.</summary>
    private static void DeadByBeeAttack(TargetObject victim, Vector3 offset, SceneObject head, int round)
    {
        if (victim.s_isDead || !head)
            return;
        ShootData data = ShootData.GetData(default, default, default, default, 0, EnvMaterials.None, default, round);
        Collider? collider = head.Get<Collider>() ?? victim.targetCtrl!.colliders.FirstOrDefault().collider;
        ShootResult sr = ShootResult.GetData(victim.ID, Vector3.UnitY, head.Position + offset, 0, -1, victim.m_targetData.Value, collider, Vector2.One, Location.None);
        sr.targetObject = victim;
        data.listResults.Add(sr);
        // With a MaxLife of 100 a sting costs 20: a victim with 21 left is hurt and flees, one
        // with 20 or less takes the path of death below.
        int damage = victim.MaxLife / Stings;
        if (damage < victim.m_life)
        {
            victim.HandleDamage(sr, damage);
            if (victim.normalBehavior)
                victim.normalBehavior.EscapeBehavior();
            return;
        }
        // Its fall asks for it.
        victim.HoneyAttackDead = true;
        victim.MultiOnCollider(data, sr, 0, damage);
        if (victim.mediator is not { } battle)
            return;
        battle.Credit(sr.hitScore);
        battle.view.targetStateContrlUI?.OnTargetDie(victim);
        // The end of the match is looked at a second after the death, and the battle's view may be
        // gone by then.
        Game.DelayedCall(() =>
        {
            if (battle.view)
                battle.MatchEndForBottle(victim);
        }, SeenDead);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Sent when the nest is destroyed, shot or not; the flag tells whether its target was
        // dead.
        BattleLinks.Instance.Reports.Horsehoney(GlobalDataSource.Instance.currentLevelID, targetObj is { s_isDead: true });
    }
}
