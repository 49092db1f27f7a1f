namespace Windage.Battle.Creatures.Monsters;

/// <summary>The parts of a body that hits are counted for.</summary>
public enum ColliderTag { Head, ArmLeft, ArmRight, Chest, LegLeft, LegRight, Max }

public static class ColliderInfo
{
    /// <summary>By the bone that a hit zone hangs on.</summary>
    public static ColliderTag Of(Engine.Physics.Collider? zone) => zone?.Object.Get<BoneMount>()?.Bone switch
    {
        null => ColliderTag.Max,
        "head" => ColliderTag.Head,
        ['a', 'r', 'm', .., 'L'] => ColliderTag.ArmLeft,
        ['a', 'r', 'm', ..] => ColliderTag.ArmRight,
        ['l', 'e', 'g', .., 'L'] => ColliderTag.LegLeft,
        ['l', 'e', 'g', ..] => ColliderTag.LegRight,
        _ => ColliderTag.Chest,
    };
}
