namespace Windage.Ui.Shop;

/// <summary>One figure of a weapon: its name, its value and the bar beside it, which also shows a gain.</summary>
public sealed class AttributeUIClass
{
    private readonly SceneObject root;
    private readonly Label s_attributeValueText, s_attributeOffsetValueText;
    private readonly Image s_attributeValueSlider, s_attributeOffsetValueSlider;

    public AttributeUIClass(SceneObject root, AttributeType type)
    {
        this.root = root;
        (s_attributeValueText, s_attributeOffsetValueText) = (root["Text"].Require<Label>(), root["Text2"].Require<Label>());
        (s_attributeValueSlider, s_attributeOffsetValueSlider) = (root["Value/Slider"].Require<Image>(), root["Value/Slider2"].Require<Image>());
        root["AttributeNameText"].Require<Label>().Text = AttributeInfo.GetTypeName(type);
    }

    /// <param name="text">The value in words.</param>
    /// <param name="upper">A full bar.</param>
    public void SetValue(string text, float value, float gain, float upper)
    {
        s_attributeValueSlider.Amount = Math.Clamp(value / upper, 0, 1);
        s_attributeOffsetValueSlider.Amount = Math.Clamp(Math.Max(value, value + gain) / upper, 0, 1);
        (s_attributeOffsetValueSlider.Object.Active, s_attributeOffsetValueText.Object.Active) = (gain != 0, gain != 0);
        s_attributeValueText.Text = text;
        s_attributeOffsetValueText.Text = (gain > 0 ? "+" : "") + AttributeBars.Number(gain);
    }

    /// <summary>It has gained, and shines up.</summary>
    public void Celebrate() => root.Require<ClipPlayer>().Play("improve");
}
