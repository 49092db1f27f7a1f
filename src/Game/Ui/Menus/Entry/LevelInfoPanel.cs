/*
 * Lays out texts and wishes that are handed to it; LevelUIData reads them from the tables and
 * calls SetLevelStarConditions and SetAttributeData. The rows for the wishes stand ready under
 * m_attributeRoot and are shown, hidden and moved, not made. GetLoadSprite stands apart from that
 * and keeps the pictures it has read by key.
 */
using System.Globalization;

namespace Windage.Ui.Menus.Entry;

/// <summary>What a level asks for, how its stars are won, and in green or red what it wishes of the weapon.</summary>
public sealed class LevelInfoPanel : Component
{
    private const int Recommended = 60006;

    /// <summary>
    /// A null kept here means that the template was read but had no Image.
    /// </summary>
    private readonly Dictionary<string, Sprite?> resourcesLoadDictionary = [];
    private RecommendedAttribute[] m_recommendedAttributeArray = [];

    [Child("Card/Recommended")] public Label commandContent { get; set; } = null!;
    [Child("Card/Target")] public Label m_target_contentText { get; set; } = null!;
    [Child("Card/Star1/Text")] public Label m_target01_contentText { get; set; } = null!;
    [Child("Card/Star2/Text")] public Label m_target02_contentText { get; set; } = null!;
    [Child("Card/Star3/Text")] public Label m_target03_contentText { get; set; } = null!;

    /// <summary>Its children are the rows.</summary>
    [Child("Card/Attributes")] public SceneObject m_attributeRoot { get; set; } = null!;

    [Child("Card/Close")] public Button btnClose { get; set; } = null!;

    /// <summary>From one row to the next.</summary>
    public int m_spaceDisance { get; set; } = 144;
    public Color m_attributeValueOK { get; set; } = new(0, 1, 0);
    public Color m_attributeValueNoOK { get; set; } = new(1, 0, 0);

    protected override void OnCreated() => btnClose.Clicked += Object.Destroy;

    protected override void OnStart() => commandContent.Text = Texts.GetLanguage(Recommended);

    public RecommendedAttribute[] GetRecommendedAttributeArray()
    {
        // An empty array counts as not read yet, so a root without rows is searched again at each
        // call. Children without a RecommendedAttribute are left out.
        if (m_recommendedAttributeArray.Length == 0)
            m_recommendedAttributeArray = [.. m_attributeRoot.Children.Select(static row => row.Get<RecommendedAttribute>()).OfType<RecommendedAttribute>()];
        return m_recommendedAttributeArray;
    }

    public void SetLevelStarConditions(string target, string star1, string star2, string star3)
    {
        m_target_contentText.Text = target;
        (m_target01_contentText.Text, m_target02_contentText.Text, m_target03_contentText.Text) = (star1, star2, star3);
    }

    /// <summary>The rows stand centred; those that aren't needed hide.</summary>
    public void SetAttributeData(LevelUIData.Attribute[] data)
    {
        RecommendedAttribute[] rows = GetRecommendedAttributeArray();
        // Half the width to the left of the middle: with steps of 144, three wishes stand at -144,
        // 0 and 144, two at -72 and 72, and one at 0.
        int first = (int)((1 - data.Length) * 0.5f * m_spaceDisance);
        for (int i = 0; i < rows.Length; i++)
        {
            RecommendedAttribute row = rows[i];
            // The number of rows is the limit: wishes beyond it aren't shown.
            row.Object.Active = i < data.Length;
            if (i >= data.Length)
                continue;
            LevelUIData.Attribute wish = data[i];
            string value = wish.currentValue.ToString(CultureInfo.InvariantCulture);
            // Types 1, 2 and 5 are percentages: a value of 30 reads 30% for type 1, but 30 for
            // type 3.
            row.UpdateShow(null, wish.content, wish.type is 1 or 2 or 5 ? $"{value}%" : value);
            row.SetColor(wish.isSatisfy ? m_attributeValueOK : m_attributeValueNoOK);
            // Only X changes; the row keeps its own height on the card.
            row.Object.Rect!.Anchored = row.Object.Rect.Anchored with { X = first + i * m_spaceDisance };
        }
    }

    /// <summary>The picture of a template, read once.</summary>
    public Sprite? GetLoadSprite(string key, string path)
    {
        // The key alone decides: once it is known, another path under it still gives the first
        // picture. A template that isn't found is not remembered, so the next call looks again.
        if (!resourcesLoadDictionary.TryGetValue(key, out Sprite? sprite) && Resources.Find<Template>(path) is { } template)
        {
            // The template has to be instantiated for its Image to be read; the copy goes again at
            // once.
            SceneObject made = template.Instantiate(Object);
            resourcesLoadDictionary[key] = sprite = made.Get<Image>()?.Sprite;
            made.Destroy();
        }
        return sprite;
    }
}
