using System.Numerics;

namespace Windage.Battle.Creatures;

/// <summary>The behaviour of animals that walk: their way, their alarm, their flight and their attack.</summary>
public class NormalBehavior : Component
{
    /// <summary>Life bars hang here; while it attacks, there.</summary>
    [Child(Optional = true)] public SceneObject? hpRoot { get; set; }
    [Child(Optional = true)] public SceneObject? hpRootAttack { get; set; }

    [Hidden] public TargetObject? targetObject { get; private set; }
    [Hidden] public NormalAnimatorController? animatorController { get; private set; }

    public virtual void SetRoute(int routeID) { }
    public virtual void SetHitWeight(NormalAnimatorController.StateData[] behaviorArray) { }
    public virtual void SetReturnWeight(int returnWeight) { }
    public virtual void SetMoveMultiplier(float moveMultiplier) { }
    public virtual void BindingTargetObject(TargetObject targetObject) => this.targetObject = targetObject;

    public void Pause() { }
    public void Play() { }

    /// <summary>A shot fell near it, or another one died.</summary>
    public virtual void Alert() { }

    /// <summary>Flees, if it does nothing else yet.</summary>
    public virtual void EscapeBehavior() { }

    /// <summary>Flees whatever it does: the battle drives all away.</summary>
    public void ForceRun() { }

    /// <summary>How far before its victim an attacking animal stops.</summary>
    public float GetOffset() => 0;
}
