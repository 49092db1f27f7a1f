namespace Windage.DevTools;

/// <summary>For who opens the twelfth hunt, or makes the next one, without a rifle from the eleven before it.</summary>
internal static class FittingWeapon
{
    /// <summary>The weakest that the level lets in, unless the player's own will do.</summary>
    public static void Give(LevelDefine level)
    {
        int wish = Array.IndexOf(level.AttributeTypeData, (int)AttributeType.Hurt);
        Player player = Player.instance;
        if (wish < 0 || DataManager.Instance.csvData.GetWeaponByid(player.GetWeaponInUse((WeaponType)level.fittedWeapon)) is { } own && own.attack >= level.AttributeValueData[wish])
            return;
        if (DataManager.Instance.csvData.Weapon.Where(each => each.isCommon > 0 && each.weaponType == level.fittedWeapon && each.attack >= level.AttributeValueData[wish]).MinBy(static each => each.attack) is not { } fit)
            return;
        player.SetWeaponOwn(fit.id);
        player.SetWeaponInUse(fit.id);
    }
}
