namespace Windage.Ui.Widgets;

/// <summary>The same out of a box, whose half sides are given.</summary>
public sealed class UIFlyCurrencyImprove : UIFlyCurrency
{
    public Vector2 boxRange { get; set; } = new(120, 60);

    protected override Vector2 Burst() => new Vector2(World.Current.Dice.Range(-1f, 1f), World.Current.Dice.Range(-1f, 1f)) * boxRange;
}
