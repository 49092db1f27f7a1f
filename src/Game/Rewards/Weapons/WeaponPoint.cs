namespace Windage.Rewards.Weapons;

/// <summary>A place in a scene where a weapon stands: it takes the model that a page has just made.</summary>
public sealed class WeaponPoint : Component
{
    public const string MSG_WEAPON_POINT = "SetWeaponPoint";

    protected override void OnCreated()
    {
        // Weapons are shown over the dungeon too, and its map has to hear of its cells afterwards.
        EventBus.MarkAsPermanent("REFRESH_DUNGON_CELL");
        EventBus.AddListener<SceneObject>(MSG_WEAPON_POINT, SetChild);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener<SceneObject>(MSG_WEAPON_POINT, SetChild);

    /// <summary>It keeps its size and the way it faces.</summary>
    public void SetChild(SceneObject model)
    {
        model.SetParent(Object, keepWorld: true);
        model.LocalPosition = Vector3.Zero;
    }
}
