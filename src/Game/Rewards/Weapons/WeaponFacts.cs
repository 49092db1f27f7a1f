namespace Windage.Rewards.Weapons;

/// <summary>What distinguishes a weapon, in figures with a bar for each: of a rifle other ones than of a shotgun.</summary>
public sealed class WeaponFacts : Component
{
    /// <summary>Points that fill a bar.</summary>
    private const float Most = 10;

    [Child] public SceneObject Riflt { get; set; } = null!;
    [Child] public SceneObject ShotGun { get; set; } = null!;

    public void ShowWeaponInfo(WeaponDefine weapon)
    {
        bool isShotgun = ((WeaponType)weapon.weaponType).IsShotgun();
        if (!isShotgun && (WeaponType)weapon.weaponType is not (WeaponType.Riflt or WeaponType.Riflt_Range))
        {
            Log.Error("can not found this type of weapon");
            return;
        }
        PropertiesShow(!isShotgun);
        SceneObject figures = isShotgun ? ShotGun : Riflt;
        if (isShotgun)
        {
            SetPropertyVaule("Capacity", $"{weapon.displayBulletSpeed}", GetCartridgeCapacity(weapon.displayBulletSpeed));
            SetPropertyVaule("Range", $"+{weapon.displayScopeFOV}%", GetAttackRange(weapon.displayScopeFOV));
        }
        else
        {
            SetPropertyVaule("Prepare", FormattableString.Invariant($"{weapon.displayPrepareSpeed}s"), GetPrepareSpeedRatio(weapon.displayPrepareSpeed));
            SetPropertyVaule("Speed", $"{weapon.displayBulletSpeed}m/s", GetBulletSpeedRatio(weapon.displayBulletSpeed));
            SetPropertyVaule("Range", $"+{weapon.displayScopeFOV}%", GetScopeFOVRatio(weapon.displayScopeFOV));
        }

        void SetPropertyVaule(string name, string text, int points)
        {
            figures[name]["Value"].Require<Label>().Text = text;
            figures[name]["Bar/Fill"].Require<Image>().Amount = Math.Clamp(points / Most, 0, 1);
        }
    }

    private void PropertiesShow(bool isRifle) => (Riflt.Active, ShotGun.Active) = (isRifle, !isRifle);

    // Each figure has a scale of its own: what the first weapons have is little, what the best have is nearly all.
    private static int GetPrepareSpeedRatio(float seconds) => (int)MathF.Floor((2.5f / seconds - 1) / 0.12f + 1);
    private static int GetBulletSpeedRatio(int speed) => (speed - 432) / 64;
    private static int GetScopeFOVRatio(int zoom) => (int)MathF.Round((zoom / 100f + 0.15f) / 0.14f);
    private static int GetCartridgeCapacity(int shells) => (int)MathF.Round((shells + 1.3f) / 1.35f - 1);
    private static int GetAttackRange(int spread) => (int)MathF.Round((spread + 1.3f) / 1.35f - 1);
}
