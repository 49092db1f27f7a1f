namespace Windage.Rewards.Weapons;

/// <summary>Which weapons stand in the backpack and in the shop, in this order.</summary>
public static class WeaponShowContrl
{
    public static readonly int[] rifleShowOrder = [1, 11, 14, 7, 31, 16, 17, 22, 32, 21, 33, 34, 30, 39], ShotGunShowOrder = [23, 27, 2, 28, 37, 25, 24, 36, 38, 29, 26];
}
