namespace Windage.Battle.Creatures;

/// <summary>Hears the events of an animal's clips: the pace of its attack, and the moment in which it strikes.</summary>
[Requires(typeof(Animator))]
public sealed class AnimatEventCtrl : Component
{
    public void AnimalAttackBegin(float animSpeed) => Require<Animator>().Speed = animSpeed;
    public void AnimalAttackEnd() => Require<Animator>().Speed = 1;
    public void HitEvent() => Object.GetInParents<NormalBehavior>()?.HitEvent();

    // As the clips of animals call it: teeth, and paws.
    public void bite() => HitEvent();
    public void swipe() => HitEvent();
}
