/*
 * Shows a reward's picture and writes its amount through a timer. InitData sets the picture and
 * visibility; UpdateText starts the count, and UpdateNum turns the time left into a number.
 */
namespace Windage.Ui.Hud;

/// <summary>A reward with its amount, which counts up once the panel stands.</summary>
public sealed class RewardIcon(SceneObject root)
{
    private const float Length = 2.4f, CountUp = 1.5f, Tick = 0.001f;

    private readonly Image s_Sprite = root.Require<Image>();
    private readonly Label s_ItemValueText = root["num_1"].Require<Label>();

    public SceneObject root { get; } = root;

    /// <summary>A reward of nothing is not shown.</summary>
    public void InitData(Sprite? sprite, int amount)
    {
        s_Sprite.Sprite = sprite;
        root.Active = amount != 0;
    }

    public void UpdateText(int amount) => TimerSystemManager.Instance.AddTimer(TimerSystemId.Normal,
        new SafeCallBackCountDown(Length, Tick, (float left) => UpdateNum(left, CountUp, 0, amount), null) { executionObject = s_ItemValueText.Object });

    /// <summary>
    /// With 2.4 seconds on the timer and 1.5 for the count, x0 stands for 0.9 seconds; at 0.75
    /// left, 100 reads x50.
    /// </summary>
    public void UpdateNum(float remaining, float total, int start, int end) =>
        s_ItemValueText.Text = $"x{(int)float.Lerp(start, end, Math.Clamp(1 - remaining / total, 0, 1))}";
}
