namespace Windage.Battle.Shooter.Weapons;

/// <summary>Where the templates of one kind of equipment lie.</summary>
public interface IEquipPath
{
    string assetPath(string assetName);
}
