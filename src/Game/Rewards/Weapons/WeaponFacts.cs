using Windage.Engine.Ui;

namespace Windage.Rewards.Weapons;

/// <summary>What distinguishes a weapon, in figures: of a rifle other ones than of a shotgun.</summary>
public sealed class WeaponFacts : Component
{
    [Child] public SceneObject Riflt { get; set; } = null!;
    [Child] public SceneObject ShotGun { get; set; } = null!;

    public void Show(WeaponDefine weapon)
    {
        bool isShotgun = ((WeaponType)weapon.weaponType).IsShotgun();
        if (!isShotgun && (WeaponType)weapon.weaponType is not (WeaponType.Riflt or WeaponType.Riflt_Range))
        {
            Log.Error("can not found this type of weapon");
            return;
        }
        (Riflt.Active, ShotGun.Active) = (!isShotgun, isShotgun);
        SceneObject figures = isShotgun ? ShotGun : Riflt;
        if (isShotgun)
            Write("Capacity", $"{weapon.displayBulletSpeed}");
        else
        {
            Write("Prepare", FormattableString.Invariant($"{weapon.displayPrepareSpeed}s"));
            Write("Speed", $"{weapon.displayBulletSpeed}m/s");
        }
        Write("Range", $"+{weapon.displayScopeFOV}%");

        void Write(string name, string text) => figures[name]["Value"].Require<Label>().Text = text;
    }
}
