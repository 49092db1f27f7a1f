namespace Windage.Battle.Targets;

/// <summary>Harm that comes from no shot of the player: blasts, bites, what breaks.</summary>
public sealed partial class TargetObject
{
    private const float BlastReach = 1000;

    /// <summary>A hit from outside a shot, on its first zone. None for a model without hit zones.</summary>
    public ShootResult? Killed(int index, int round, int damage)
    {
        if (!targetCtrl)
            return null;
        TargetColliderEntity zone = targetCtrl.colliders.FirstOrDefault();
        int score = mediator?.CurPlayer.gameType == BattleType.ActualCombat ? 0 : zone.score;
        var (data, sr) = Strike(zone.collider, round, Vector3.Zero, zone.collider is null ? Vector3.Zero : zone.collider.Object.Position, score);
        (data.hitDamage, data.baseDamage, data.hitAccuracy) = (Math.Max(damage, 1), Math.Max(damage, 1), 100);
        MultiOnCollider(data, sr, index, GetAttackDamage(data) * score);
        return sr;
    }

    /// <summary>It has fallen to the ground, which breaks it however much life it has.</summary>
    public void KilledByFall()
    {
        if (!targetCtrl || s_isDead)
            return;
        TargetColliderEntity zone = targetCtrl.colliders.FirstOrDefault();
        var (data, sr) = Strike(zone.collider, mediator?.CurPlayer.curRound ?? 0, Vector3.Zero, transCenter.Position, zone.score);
        MultiOnCollider(data, sr, 0, Math.Max(m_life, 1));
    }

    /// <summary>Counts what no shot has hit, and shows it there.</summary>
    public void AddScore(Vector3 place)
    {
        if (!isRealTarget || targetCtrl is not { colliders: [{ score: > 0 and var score }, ..] })
            return;
        BattleDataSource.Instance.currentScore += score;
        BattleDataSource.Instance.ShowWon(score, place);
        if (mediator?.CurPlayer.curShoot is { } shot)
        {
            shot.felled++;
            shot.felledScore += score;
        }
    }

    /// <summary>Lets it fall, if it hangs.</summary>
    public void DropDownRigibody()
    {
        if (aniPlayer is DropDownTarget hanging)
            hanging.OpenRigiAndDropDown();
    }

    /// <summary>All others of the round that stand nearer than that; all of them for no radius.</summary>
    public void KilledWithRadius(int round, int damage, float radius) =>
        KillOthers(round, damage, other => radius <= 0 || Utils.CheckDistance(other.getWorldPos(), getWorldPos(), radius));

    /// <summary>All others of the round that stand within the polygon, seen from above.</summary>
    public void KilledWithRectangle(int round, int damage, IReadOnlyList<Vector3> polygon) =>
        KillOthers(round, damage, other => Utils.IsPointInPolygon(other.getWorldPos(), polygon));

    private void KillOthers(int round, int damage, Predicate<TargetObject> isMeant)
    {
        int index = 0;
        foreach (TargetObject other in GetTargetMgr.GetRoundTargets(round).ToArray())
            if (other != this && !other.s_isDead && isMeant(other))
                other.Killed(index++, round, damage);
    }

    /// <summary>This one blows up: whatever lives in its round is struck and left with a last bit of life, and what is only piled up falls apart.</summary>
    public void BoomAllTarget(int round)
    {
        if (!ModelCenter)
            return;
        int index = 0;
        foreach (TargetObject victim in GetTargetMgr.GetRoundTargets(round).ToArray())
        {
            if (victim == this || !victim.isRealTarget && victim.aniPlayer is not ExplodSpreadEffect || victim.s_isDead || !victim.ModelCenter)
                continue;
            Vector3 way = Vector3.Normalize(victim.ModelCenter.Position - ModelCenter.Position);
            if (!Rays.Cast(ModelCenter.Position, way, out Hit hit, BlastReach))
                continue;
            // The ray mostly ends at the drum's own shell, which must not bleed.
            Vector3 wound = victim.FindCollider(hit.Collider) ? hit.Point : victim.ModelCenter.Position;
            var (data, sr) = victim.Strike(hit.Collider, round, way, wound, 0);
            victim.m_life = 1;
            victim.MultiOnCollider(data, sr, index++, 0);
        }
    }

    /// <summary>The target of that id blows up, and its blast spreads: all others of the round are struck, unless they stand behind one that shields them.</summary>
    public void CheckSpreadTarget(int id, int round)
    {
        const int Score = 10;
        if (GetTargetMgr.FindObject(round, id) is not { } origin)
            return;
        List<TargetObject> others = GetTargetMgr.GetRoundTargets(round).FindAll(other => other != origin && !other.s_isDead);
        List<Collider> sheltered = [];
        foreach (TargetObject shield in others)
            if (shield.IsShield)
                FindBehind(shield, origin, sheltered);
        int index = 0;
        foreach (TargetObject victim in others)
        {
            if (!victim.isRealTarget || victim.IsShield || sheltered.Exists(victim.FindCollider))
                continue;
            Vector3 way = Vector3.Normalize(victim.transCenter.Position - origin.transCenter.Position);
            if (!Rays.Cast(origin.transCenter.Position, way, out Hit hit, BlastReach))
                continue;
            var (data, sr) = victim.Strike(hit.Collider, round, way, hit.Point, Score);
            victim.m_life = 1;
            victim.MultiOnCollider(data, sr, index++, GetAttackDamage(data) * Score);
        }
    }

    private bool IsShield => IsBlockExplod && !viewAttribute.check(TargetAttribs.IsPenetrative);

    private static void FindBehind(TargetObject shield, TargetObject blast, List<Collider> found)
    {
        const float Width = 6;
        Vector3 at = shield.transCenter.Position, way = Vector3.Normalize(at - blast.transCenter.Position);
        List<Collider> behind = [];
        Rays.Overlap(at + way * Width, at + way * BlastReach, Width, behind);
        found.AddRange(behind);
    }

    private (ShootData, ShootResult) Strike(Collider? collider, int round, Vector3 way, Vector3 at, int score)
    {
        ShootData data = ShootData.GetData(default, default, default, default, 0, CommonDefines.getMaterial(collider?.Object.Tag),
            CommonDefines.getHitType(Layers.NameOf(collider?.Object.Layer ?? 0)), round);
        ShootResult sr = ShootResult.GetData(ID, way, at, 0, -1, score, collider, Vector2.One, Location.None);
        sr.targetObject = this;
        data.listResults.Add(sr);
        return (data, sr);
    }
}
