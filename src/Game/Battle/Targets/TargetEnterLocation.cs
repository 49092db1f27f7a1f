namespace Windage.Battle.Targets;

/// <summary>A place at which targets enter: it goes along with the battle's panel.</summary>
public sealed class TargetEnterLocation : Component
{
    [Hidden] public ShootView? shootView { get; private set; }

    public void OnInit()
    {
        shootView = Object.World.Scenes.FindComponent<ShootView>();
        if (shootView)
            Object.SetParent(shootView.Object);
    }
}
