namespace Windage.Modes.Practice;

/// <summary>Where a machine gun is shown.</summary>
public enum ExhibitionModelType { MainPanelExhibition, MainPanelBuy }

/// <summary>How a model stands there.</summary>
public readonly record struct ModelData(Vector3 postion, Vector3 rotation, Vector3 scale);

/// <summary>How each machine gun of the range stands in its row, and on the panel that celebrates its purchase.</summary>
public static class WeaponExhibitionData
{
    private static readonly int[] weapons = [35, .. Enumerable.Range(40, 10)];

    /// <summary>Nothing of a weapon that has no place is seen.</summary>
    public static ModelData GetModelData(int weaponId, ExhibitionModelType type)
    {
        bool isWide = UIManager.isHorizontalVersion;
        if (weapons.Contains(weaponId))
            switch (type)
            {
                case ExhibitionModelType.MainPanelExhibition: return new ModelData(Vector3.One, Vector3.Zero, Vector3.One);
                case ExhibitionModelType.MainPanelBuy: return new ModelData(new Vector3(320, isWide ? 567.97f : 568, 98), Vector3.Zero, new Vector3(SizeOf(weaponId, isWide)));
            }
        Log.Error($"Model data error:weaponId:{weaponId}::{type}");
        return default;
    }

    /// <summary>The long ones leave some room, all the more on a wide screen.</summary>
    private static float SizeOf(int weaponId, bool isWide) => (weaponId, isWide) switch { (41, _) => 0.9f, (35, true) => 0.7f, ( > 41, true) => 0.8f, _ => 1 };
}
