namespace Windage.Battle.Creatures;

// A young animal has no way of its own: it keeps to its mother, and runs when she runs.
public partial class NormalBehavior
{
    /// <summary>How near it wants to be, and how far she may go until it follows.</summary>
    private const float Beside = 9, Strays = 16;

    private NormalBehavior? leader;

    /// <summary>She sets out running.</summary>
    private event Action? Bolts;

    /// <summary>Models of those that it takes for its mother.</summary>
    public string[] follows { get; set; } = [];

    /// <summary>The nearest that lives; none for a grown one.</summary>
    private NormalBehavior? Mother
    {
        get
        {
            if (follows.Length == 0 || leader is { IsLiving: true })
                return leader;
            Leave();
            if (targetObject is null)
                return null;
            float nearest = float.MaxValue;
            foreach (TargetObject other in targetObject.GetTargetMgr.targets)
                if (other.normalBehavior is { IsLiving: true } grown && follows.Contains(other.m_targetData.ResourceName)
                    && Vector3.DistanceSquared(grown.Object.Position, Object.Position) is var away && away < nearest)
                    (leader, nearest) = (grown, away);
            if (leader is not null)
                leader.Bolts += BoltToo;
            return leader;
        }
    }

    private bool IsLeftBehind => Mother is { } mother && Vector3.DistanceSquared(mother.Object.Position, Object.Position) > Strays * Strays;

    private void Leave()
    {
        if (leader is not null)
            leader.Bolts -= BoltToo;
        leader = null;
    }

    private void BoltToo()
    {
        if (IsLiving && animatorController is { behaviorType: NormalAnimatorController.BehaviorType.Normal })
            Do(startle);
    }

    /// <summary>At her side, a little behind, for a few seconds; false for a grown one.</summary>
    private bool KeepsToMother()
    {
        if (Mother is not { } mother)
            return false;
        route.Clear();
        route.Add(new PointData(PlaceBeside(mother), World.Current.Dice.Range(2, 6)));
        m_index = 0;
        return true;
    }

    private Vector3 PlaceBeside(NormalBehavior mother)
    {
        SceneObject she = mother.Object;
        float side = Vector3.Dot(Object.Position - she.Position, she.Right) < 0 ? -1 : 1;
        return she.Position + (she.Right * side * 0.8f - she.Forward * 0.6f) * Beside;
    }

    /// <summary>She has gone on meanwhile.</summary>
    private void KeepUp()
    {
        if (agent && animatorController is { behaviorType: NormalAnimatorController.BehaviorType.Normal } && Mother is { } mother
            && Vector3.DistanceSquared(agent.Destination, mother.Object.Position) > Strays * Strays)
            GoTo(PlaceBeside(mother));
    }
}
