namespace Windage.Battle.Shooter.Weapons;

/// <summary>Where the templates of one kind of equipment lie.</summary>
public interface IEquipPath
{
    string assetPath(string assetName);
}

public sealed class ArmPath : IEquipPath
{
    public string assetPath(string assetName) => $"Prefabs/Arm/{assetName}";
}

public sealed class BowPath : IEquipPath
{
    public string assetPath(string assetName) => $"Prefabs/Bow/{assetName}";
}

public sealed class ArrowPath : IEquipPath
{
    public string assetPath(string assetName) => $"Prefabs/Arrow/{assetName}";
}

public sealed class CrosshairPath : IEquipPath
{
    public string assetPath(string assetName) => $"Prefabs/Crosshairs/{assetName}";
}
