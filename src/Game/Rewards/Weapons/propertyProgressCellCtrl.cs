/*
 * InitData fills the whole cell in one call and can be repeated, since each call sets visibility
 * and the lit state both ways.
 */
namespace Windage.Rewards.Weapons;

/// <summary>A part that a weapon gets after so many upgrades.</summary>
public sealed class propertyProgressCellCtrl : Component
{
    [Child] public SceneObject bg { get; set; } = null!;
    [Child] public Image icon { get; set; } = null!;
    [Child] public Label Value { get; set; } = null!;

    public void InitData(WeaponPartDefine? part, int reached)
    {
        Object.Active = part is not null;
        if (part is null)
            return;
        // Reaching the level exactly counts: with equipLevel 5, reached 5 shows the check, reached
        // 3 a grey icon and "3/5".
        bool isLit = reached >= part.equipLevel;
        bg.Active = isLit;
        icon.Sprite = Resources.Load<Sprite>(part.partType == 1 ? "scope" : "power");
        icon.Object.GetOrAdd<UiGroup>().Grey = isLit ? 0 : 1;
        Value.Text = isLit ? "[:check]" : $"{reached}/{part.equipLevel}";
    }
}
