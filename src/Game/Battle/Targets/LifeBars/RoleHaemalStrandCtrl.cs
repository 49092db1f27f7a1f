namespace Windage.Battle.Targets.LifeBars;

/// <summary>Gives a target a life bar of segments, one for each hit that it stands.</summary>
public sealed class RoleHaemalStrandCtrl : Component
{
    public void Init(int life) { }
    public void OnBeingHit(int life) { }
}
