using System.Globalization;

namespace Windage.Ui.Shop;

/// <summary>The five figures of a weapon as bars: what it has, what it can reach, and what the next upgrade would add.</summary>
public sealed class AttributeBars
{
    private static readonly string[] Now = ["{0}", "{0}/s", "{0}x", "{0}", "{0}s"], NowAndMost = ["{0}/{1}", "{0}/{1}", "{0}x/{1}x", "{0}/{1}", "{0}/{1}s"];

    /// <summary>A full bar. For power it is the weapon at its best: beside the strongest one an upgrade would hardly move it.</summary>
    private static readonly float[] Full = [0, 10, 20, 20, 10];

    private readonly AttributeUIClass[] rows = new AttributeUIClass[AttributeInfo.attributeCount];

    public AttributeBars(SceneObject root)
    {
        for (int i = 0; i < rows.Length; i++)
            rows[i] = new AttributeUIClass(root[i == 0 ? "WeaponAttributeItem" : $"WeaponAttributeItem ({i})"], (AttributeType)i);
    }

    /// <summary>What the level ahead wishes of the weapon; each figure tells whether it is met.</summary>
    public AttributeShowData[] Wishes { get; set; } = [];

    /// <summary>Without gains the bars tell how far the weapon can go.</summary>
    public void ShowAttribute(WeaponData weapon, float[]? gains = null)
    {
        for (int i = 0; i < rows.Length; i++)
        {
            float value = weapon.attributeValueArray[i];
            string text = string.Format(CultureInfo.InvariantCulture, gains is null ? NowAndMost[i] : Now[i], Number(value), Number(weapon.attributeMaxValueArray[i]));
            rows[i].SetValue(text + Mark((AttributeType)i), value, gains?[i] ?? 0, Math.Max(i == 0 ? weapon.attributeMaxValueArray[0] : Full[i], 1e-3f));
        }
    }

    private string Mark(AttributeType type)
    {
        foreach (AttributeShowData wish in Wishes)
            if (wish.type == type)
                return wish.UpdateState().state == WishState.None ? " [:check]" : $" [:notch]{Number(wish.value)}";
        return "";
    }

    /// <summary>Whatever has gained shines up.</summary>
    public void Celebrate(float[] gains)
    {
        for (int i = 0; i < rows.Length; i++)
            if (gains[i] != 0)
                rows[i].Celebrate();
    }

    /// <summary>Lets a figure and its bar grow from nothing.</summary>
    public static void UpdateText(float number, Label text, string unit, Image bar)
    {
        const float time = 1.5f, full = 500;
        TimerSystemManager.Instance.AddTimer(TimerSystemId.Normal, new SafeCallBackCountDown(time, 0.001f, (float left) =>
        {
            float shown = number * (1 - left / time);
            bar.Amount = shown / full;
            text.Text = Number(shown) + unit;
        }, null) { executionObject = text.Object });
    }

    /// <summary>Cut after two digits.</summary>
    internal static string Number(float value) => (MathF.Truncate(value * 100 + MathF.CopySign(0.01f, value)) / 100).ToString("0.##", CultureInfo.InvariantCulture);
}
