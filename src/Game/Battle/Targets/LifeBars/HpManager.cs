using System.Numerics;

namespace Windage.Battle.Targets.LifeBars;

/// <summary>The life bar over an animal, seen from its first hit on.</summary>
public sealed class HpManager : Component
{
    public void Init(TargetObject target, Vector3 lookPoint) { }
    public void OnAttacked(int life) { }
    public void OnDie() { }
    public void SwitchAttackHp(SceneObject parent) { }
}
