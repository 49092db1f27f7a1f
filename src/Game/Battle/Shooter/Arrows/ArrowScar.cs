namespace Windage.Battle.Shooter.Arrows;

/// <summary>What a projectile leaves where it struck: an arrow's cut or a bullet's hole.</summary>
public sealed class ArrowScar : Component
{
    [Engine.Scene.Child] public SceneObject arrowScar { get; set; } = null!;
    [Engine.Scene.Child] public SceneObject bulletDecal { get; set; } = null!;

    protected override void OnCreated() => Object.Active = false;

    /// <summary>Goes along at the projectile's tip until it is seen.</summary>
    public void addParent(ArrowObject arrow)
    {
        SceneUtils.AddChild(Object, arrow.m_transHeader);
        Object.LocalPosition = default;
    }

    /// <summary>Lies on the surface, turned by chance.</summary>
    public void showScar(System.Numerics.Vector3 position, System.Numerics.Vector3 normal, int weaponId)
    {
        arrowScar.Active = ArrowObject.IsRealArrow(weaponId);
        bulletDecal.Active = !arrowScar.Active;
        Object.Active = true;
        Object.SetPose(position, Angles.Look(normal) * Angles.FromEuler(0, 0, World.Current.Dice.Range(0, 180)));
    }

    /// <summary>It is seen by every camera that sees what it lies on.</summary>
    public void ChangeChildLayer()
    {
        foreach (SceneObject mark in Object.Children)
            mark.SetLayerDeep(0);
    }
}
