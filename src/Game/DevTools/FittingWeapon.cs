namespace Windage.DevTools;

/// <summary>For who opens the twelfth hunt, or makes the next one, without a rifle from the eleven before it.</summary>
public static class FittingWeapon
{
    /// <summary>The weakest that the level lets in, unless the player's own will do.</summary>
    public static void Give(LevelDefine level)
    {
        int wish = Array.IndexOf(level.AttributeTypeData, (int)AttributeType.Hurt);
        Player player = Player.instance;
        if (wish < 0 || player.GetWeaponInUse((WeaponType)level.fittedWeapon) > 0 && WeaponAttributeData.instance.GetWeiLi((WeaponType)level.fittedWeapon) >= level.AttributeValueData[wish])
            return;
        if (DataManager.Instance.csvData.Weapon.Where(each => each.isCommon > 0 && each.weaponType == level.fittedWeapon && Power(each) >= level.AttributeValueData[wish]).MinBy(Power) is not { } fit)
            return;
        player.SetWeaponOwn(fit.id);
        player.SetWeaponInUse(fit.id);
    }

    private static float Power(WeaponDefine weapon) => AttributeInfo.LeastOf(weapon, AttributeType.Hurt);
}
