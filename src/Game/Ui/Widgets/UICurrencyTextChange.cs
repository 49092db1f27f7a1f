using System.Globalization;

namespace Windage.Ui.Widgets;

/// <summary>A number that is set at once, or counts up to what it will be.</summary>
public sealed class UICurrencyTextChange : Component
{
    private const float CountTime = 0.5f;

    private int mCurNum;
    private Tween? counting;

    [Child(Optional = true)] public Label? currency { get; set; }

    /// <summary>Large numbers are told in thousands.</summary>
    public bool isChangeScale { get; set; }

    public void RefreshCurrency(int destNum)
    {
        counting?.Cancel();
        Write(mCurNum = destNum);
    }

    /// <summary>Counts from what was set last.</summary>
    public void RefreshCurrencyWithAnim(int destNum)
    {
        counting?.Cancel();
        int from = mCurNum;
        counting = Tween.Value(0, 1, CountTime, share => Write((int)Math.Round(double.Lerp(from, destNum, share))), Object);
    }

    private void Write(int number)
    {
        if ((currency ??= Get<Label>()) is { } text && text)
            text.Text = isChangeScale ? Global.CurrencyScaleConversion(number) : number.ToString(CultureInfo.InvariantCulture);
    }
}
