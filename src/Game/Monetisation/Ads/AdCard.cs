using System.Globalization;

namespace Windage.Monetisation.Ads;

/// <summary>A full-screen advert of the game's own making. It can be closed when its seconds have run.</summary>
public sealed class AdCard : Component
{
    private const float Shortest = 0.1f, Usual = 5;

    private float seconds, left;

    [Child("Timer/Left")] public Label Left { get; set; } = null!;
    [Child("Timer/Ring")] public Image Ring { get; set; } = null!;
    [Child] public SceneObject Timer { get; set; } = null!;
    [Child] public Button Close { get; set; } = null!;
    [Child] public SceneObject Adverts { get; set; } = null!;

    public event Action? Ended, Closed;

    /// <param name="setting">Names how long it runs.</param>
    public static AdCard? Open(string setting)
    {
        if (Resources.Load<Template>("UnPack/AdCard")?.Instantiate().Get<AdCard>() is not { } card)
            return null;
        card.Object.SurviveLoads();
        // Only its end shows the way back to the game, so it has to run.
        card.seconds = card.left = float.TryParse(Settings.Text(setting), CultureInfo.InvariantCulture, out float time) ? Math.Max(time, Shortest) : Usual;
        return card;
    }

    protected override void OnCreated()
    {
        int shown = World.Current.Dice.Range(0, Adverts.ChildCount);
        for (int i = 0; i < Adverts.ChildCount; i++)
            Adverts.Child(i).Active = i == shown;
        Close.Object.Active = false;
        Close.Clicked += () =>
        {
            Object.DestroyNow();
            Closed?.Invoke();
        };
    }

    protected override void Tick()
    {
        if (left <= 0)
            return;
        left -= Time.UnscaledDelta;
        Left.SetNumber((int)MathF.Ceiling(left));
        Ring.Amount = left / seconds;
        if (left > 0)
            return;
        Timer.Active = false;
        Close.Object.Active = true;
        Ended?.Invoke();
    }
}
