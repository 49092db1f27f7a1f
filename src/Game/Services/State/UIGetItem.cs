namespace Windage.Services.State;

/// <summary>Where a thing the player got belongs; the lobby shows nothing for Other.</summary>
public enum GetItemType { AddBullet, AddMateEquipment, AddWeaponEquipment, AddLevelItem, Other }

/// <summary>Something the player got and is still to see.</summary>
public sealed record UIGetItem(int count, int itemId, GetItemType type);
