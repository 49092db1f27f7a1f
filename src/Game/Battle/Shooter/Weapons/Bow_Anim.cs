namespace Windage.Battle.Shooter.Weapons;

/// <summary>The steps of a shot as crosshairs show them; their clips have these names.</summary>
public enum Bow_Anim { idle, pull, shoot, shake, intro, hit, end, stand, fastShoot }
