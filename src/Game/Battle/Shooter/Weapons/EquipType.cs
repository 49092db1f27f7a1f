/*
 * Kinds of equipment; each needs its entry in EquipTemplateLoader.pathGenerator, or init throws.
 */
namespace Windage.Battle.Shooter.Weapons;

public enum EquipType { Arm, Bow, Arrow, Crosshair }
