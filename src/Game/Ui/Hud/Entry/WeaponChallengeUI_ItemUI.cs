using System.Globalization;

namespace Windage.Ui.Hud.Entry;

/// <summary>A row of what the level wishes of the weapon: what the weapon has, and at the notch what is recommended, as in the arsenal.</summary>
public sealed class WeaponChallengeUI_ItemUI(SceneObject root)
{
    /// <summary>The notch stands here, so that a weapon can also be shown to have more than enough.</summary>
    private const float NotchAt = 0.66f;

    private static readonly string[] Marks = ["Sprite/004", "Sprite/006", "Sprite/005"], Bars = ["bar-green", "bar-gold", "bar-red"];

    private readonly Image challengeSprite = root["icon"].Require<Image>(), itemSprite = root["item"].Require<Image>(), fill = root["Bar/Fill"].Require<Image>();
    private readonly Label number = root["Text"].Require<Label>(), name = root["Name"].Require<Label>();

    public SceneObject root { get; } = root;
    public WishState state { get; private set; }

    public void InitData(AttributeType wished) => InitData(Items.Icon(LevelItemManager.GetChallengeItemsByID((int)wished).itemIcon), AttributeInfo.GetTypeName(wished));
    public void InitData(Sprite? icon, string name) => (challengeSprite.Sprite, this.name.Text) = (icon, name);

    public void Show(AttributeShowData wish) => Show(wish, CacheDataClass.GetAttributeByType(wish.type));

    /// <param name="wish">The level's.</param>
    /// <param name="has">What the weapon can do that the player takes.</param>
    public void Show(AttributeShowData wish, float has)
    {
        UpdateStateIcon(wish.state);
        float share = wish.type == AttributeType.Reload ? wish.value / Math.Max(has, 0.01f) : has / Math.Max(wish.value, 0.01f);
        fill.Amount = Math.Clamp(share * NotchAt, 0.05f, 1);
        UpdateCount(has, wish.value, wish.type switch { AttributeType.Speed => "/s", AttributeType.Range => "x", AttributeType.Reload => "s", _ => "" });
    }

    private void UpdateStateIcon(WishState state)
    {
        this.state = state;
        itemSprite.Sprite = Items.Icon(Marks[(int)state]);
        fill.Sprite = Items.Icon(Bars[(int)state]);
    }

    private void UpdateCount(float has, float wanted, string unit)
    {
        number.Text = string.Create(CultureInfo.InvariantCulture, $"{MathF.Truncate(has * 100) / 100}{unit} [:notch]{MathF.Truncate(wanted * 100) / 100}{unit}");
        number.Tint = state switch { WishState.None => Color.White, WishState.YellowWarn => new Color(1, 0.88f, 0.3f), _ => number.Tint };
    }
}
