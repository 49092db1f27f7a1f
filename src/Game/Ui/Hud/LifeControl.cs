namespace Windage.Ui.Hud;

/// <summary>Closes a panel by itself: presses its button some time after it was shown.</summary>
public sealed class LifeControl : Component
{
    private float left;

    /// <summary>Seconds.</summary>
    public float lifeTime { get; set; } = 2;
    public Button closeButton { get; set; } = null!;

    protected override void OnEnabled() => left = lifeTime;

    protected override void Tick()
    {
        if (left < 0 || (left -= Time.Delta) >= 0)
            return;
        closeButton.Click();
    }
}
