/*
 * Tells four kinds of equipment apart; an unset value reads as Arm.
 */
namespace Windage.Battle.Shooter;

public enum EquipType { Arm, Bow, Arrow, Crosshair }
