namespace Windage.Battle.Targets.Breakables;

/// <summary>Hangs in the air. Shot there it bursts and lets all others of its kind fall; each of them bursts on the ground and counts.</summary>
public sealed class DropDownTarget : BurstingTarget
{
    private const float TestAfter = 1;
    private static readonly int Ground = Layers.Number("Ground");

    /// <summary>False for one that only hangs along: shot, it bursts alone.</summary>
    public bool holdsOthers { get; set; } = true;

    /// <summary>What throws its pieces: in the air, and after it has fallen.</summary>
    public float ExplosionForce { get; set; } = 200;
    public float dropForce { get; set; } = 500;
    public float dropMass { get; set; } = 1;
    public float ChunksRotation { get; set; } = 20;

    /// <summary>Seconds that its pieces are to be seen.</summary>
    public float displayTime { get; set; } = 8;

    [Names<Engine.Audio.AudioClip>] public string dropDownSound { get; set; } = "";
    [Names<Template>] public string hitEffect { get; set; } = "";

    [Hidden] public bool mIsOnGround { get; private set; }

    public override bool DropsDown => true;

    /// <summary>All that hangs there comes down.</summary>
    public override (float Seconds, float Distance) Spectacle => holdsOthers ? (2.2f, 42) : base.Spectacle;

    public override float death(ShootResult sr, ShootData data)
    {
        Crushing();
        if (targetObj is not { } target)
            return displayTime;
        if (!mIsOnGround)
        {
            if (holdsOthers)
                DropDown(data);
            return displayTime;
        }
        if (dropDownSound.Length > 0)
            SoundManager.Instance.Play(dropDownSound);
        BattleDataSource battle = BattleDataSource.Instance;
        battle.ShowWon(sr.hitScore, Object.Position);
        if (battle.curPlayer?.ConstraintType == Enum_ConstraintType.Time)
            return displayTime;
        battle.currentScore += sr.hitScore;
        if (target.mediator is { } match)
            Game.DelayedCall(() => match.MatchEndForBottle(), TestAfter);
        return displayTime;
    }

    /// <summary>Only its string holds it: nothing else that gives way lets it fall.</summary>
    public override void FallDown() { }

    /// <summary>Nothing holds it any more.</summary>
    public void OpenRigiAndDropDown()
    {
        targetObj?.StandAlone();
        base.FallDown();
    }

    protected override void OnContact(in Contact contact)
    {
        if (mIsOnGround || contact.Other.Object.Layer != Ground)
            return;
        mIsOnGround = true;
        targetObj?.KilledByFall();
    }

    private void DropDown(ShootData data)
    {
        foreach (TargetObject other in targetObj!.GetTargetMgr.GetRoundTargets(data.round).ToArray())
            if (other != targetObj && !other.s_isDead)
                other.DropDownRigibody();
    }

    private void Crushing()
    {
        if (mIsOnGround && partsInnerRoot)
            foreach (Body piece in partsInnerRoot.Release())
                piece.Mass = dropMass;
        if (!Burst(new Scatter(Axes, mIsOnGround ? dropForce : ExplosionForce) { Up = (0.2f, 0.5f), Aside = (-0.5f, 0.5f), Whirl = ChunksRotation }))
            return;
        if (hitEffect.Length > 0)
            Global.CreateEffect(hitEffect, (targetObj?.ModelCenter ?? Object).Position);
    }
}
