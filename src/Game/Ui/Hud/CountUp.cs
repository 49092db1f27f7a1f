using System.Globalization;

namespace Windage.Ui.Hud;

/// <summary>Lets a number on the screen rise to its value. It goes on while the game is held, and ends with the text.</summary>
public static class CountUp
{
    public const float Length = 1.5f;

    /// <param name="length">Longer than the count itself, the text stays at its first number before it rises.</param>
    /// <param name="format">Has {0} for the number.</param>
    public static void Run(Label text, int from, int to, float length = Length, string format = "{0}")
    {
        Show(length);
        TimerSystemManager.Instance.AddTimer(TimerSystemId.Normal, new SafeCallBackCountDown(length, 0.001f, Show, () => Show(0)) { executionObject = text.Object });

        void Show(float remaining) =>
            text.Text = string.Format(CultureInfo.InvariantCulture, format, (int)double.Lerp(from, to, Math.Clamp(1 - remaining / Length, 0, 1)));
    }
}
