namespace Windage.Modes.Practice;

/// <summary>The player's life. What a blow takes is gone at once, and seen to go by a second bar behind it.</summary>
public sealed class PlayerHpBarCtrl : Component
{
    private float startTime, from, to;
    private bool isLerping;

    /// <summary>Twice the seconds that the second bar needs.</summary>
    public float timeTakenDuringLerp { get; set; } = 1;

    [Child] public Image playerHpSlider { get; set; } = null!;
    [Child] public Image interiorSlider { get; set; } = null!;

    /// <param name="hp">In percent.</param>
    public void SetPlayerHp(float hp)
    {
        playerHpSlider.Amount = to = Math.Clamp(hp / 100, 0, 1);
        (from, startTime, isLerping) = (interiorSlider.Amount, Time.Real, true);
    }

    protected override void Tick()
    {
        if (!isLerping)
            return;
        float gone = (Time.Real - startTime) * 2 / timeTakenDuringLerp;
        interiorSlider.Amount = float.Lerp(from, to, Math.Min(gone, 1));
        isLerping = gone < 1;
    }
}
