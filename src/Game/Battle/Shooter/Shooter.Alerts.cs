namespace Windage.Battle.Shooter;

// What a shot stirs up, and what the player is looking at.
public sealed partial class Shooter
{
    /// <summary>How far from its end a shot is noticed.</summary>
    private enum HitType { None = 5, Animal = 10 }

    private readonly List<TargetObject> s_waitAlertList = [];
    private TargetObject? s_lookAtTargetObject;

    /// <summary>Around the player, where enemies aim: ranges to the side and down.</summary>
    public Vector2 offsetScopeX { get; set; } = new(-0.05f, 0.05f);
    public Vector2 offsetScopeY { get; set; } = new(0.5f, 2);

    private void TriggerAlert(ShootData shot, Vector3 centre, HitType factor)
    {
        s_waitAlertList.Clear();
        float reach = MathF.Abs(Object.LossyScale.X) * (int)factor;
        foreach (TargetObject target in targetMgr!.GetRoundTargets(Round))
        {
            if (target.targetCtrl is not { } zones || !zones || target.s_isDead || shot.HasHit(target))
                continue;
            float own = zones.GetJinJie() is SphereCollider ball ? ball.Radius * ball.Object.LossyScale.X : 0;
            if (s_alertList.Contains(target) || Utils.CheckDistance(zones.Object.Position, centre, reach + own))
                s_waitAlertList.Add(target);
        }
    }

    /// <summary>The shot has landed: now it is heard.</summary>
    private void AlertBatch()
    {
        foreach (TargetObject target in s_waitAlertList)
            if (target.normalBehavior is { } animal && animal)
                animal.Alert();
        s_waitAlertList.Clear();
    }

    private void SetLookTargetObject(TargetObject? target)
    {
        BattleDataSource shown = BattleDataSource.Instance;
        if (target == s_lookAtTargetObject && (target is not null || shown.lookObjectName.Length == 0))
            return;
        s_lookAtTargetObject = target;
        shown.Name(target);
        UIBaseController.Instance?.SendControllerMessage(UIMessageContent.UpdateObjectName);
    }

    /// <summary>Where enemies aim, and where words about the player float.</summary>
    public Vector3 GetPlayerTargetPos()
    {
        Dice dice = World.Current.Dice;
        return aimCtrl.GetPlayerCenter() + new Vector3(dice.Range(offsetScopeX.X, offsetScopeX.Y), -dice.Range(offsetScopeY.X, offsetScopeY.Y), 0);
    }
}
