/*
 * Shows one name and value with an optional icon, and reads them back from the controls
 * themselves, which hold the only copy.
 */
namespace Windage.Ui.Menus.Entry;

/// <summary>One thing that a level wishes of the weapon.</summary>
public sealed class RecommendedAttribute : Component
{
    [Child("Icon", Optional = true)] public Image? m_attributeIcon { get; set; }
    [Child("Name")] public Label m_attributeName { get; set; } = null!;
    [Child("Value")] public Label m_attributeValue { get; set; } = null!;

    public void UpdateShow(Sprite? sprite, string name, string value)
    {
        (m_attributeName.Text, m_attributeValue.Text) = (name, value);
        // A null sprite leaves the icon as it was; a row without an icon still gets its texts.
        if (sprite is not null && m_attributeIcon)
            m_attributeIcon.Sprite = sprite;
    }

    public void SetColor(Color color) => (m_attributeName.Tint, m_attributeValue.Tint) = (color, color);

    public Sprite? GetSprite() => m_attributeIcon ? m_attributeIcon.Sprite : null;
    public string GetName() => m_attributeName.Text;
    public string GetValue() => m_attributeValue.Text;
    /// <summary>
    /// The name's tint answers for both labels, since SetColor gives them the same one.
    /// </summary>
    public Color GetColor() => m_attributeName.Tint;
}
