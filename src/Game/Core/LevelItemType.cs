namespace Windage.Core;

/// <summary>What a level item does.</summary>
public enum LevelItemType { None, GunClip, ScoreBag, DoubleGold, SlowDown, TargetDoubleScore, ShotgunFireRange, Grenade, Pistol }

/// <summary>The weapon that a level item puts into the player's hands for a while.</summary>
public enum TemporaryWeaponType { None, Grenade, Pistol }
