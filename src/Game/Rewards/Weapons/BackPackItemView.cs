namespace Windage.Rewards.Weapons;

/// <summary>A weapon in a strip: it grows while it is chosen, and its name is green once the player has it.</summary>
public class BackPackItemView : BackpackItemUI
{
    private const float multiple = 1.3f, Grows = 0.12f;

    private static readonly Color textBlueColor = new(0.57f, 0.84f, 1), textGreenColor = new(0.45f, 0.97f, 0.66f);

    private bool isLarge;

    public override void InitState()
    {
        base.InitState();
        weaponName.Tint = State == WeaponState.Own ? textGreenColor : textBlueColor;
    }

    public override void OnSelect(bool isSelected)
    {
        base.OnSelect(isSelected);
        if (isLarge == isSelected)
            return;
        isLarge = isSelected;
        Tween.Scale(Object, new Vector3(isLarge ? multiple : 1), Grows);
    }
}
