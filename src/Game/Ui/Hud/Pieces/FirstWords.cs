namespace Windage.Ui.Hud.Pieces;

/// <summary>A line over the battle for what a player meets for the first time; it steps aside while he watches a shot. What he has been told is kept.</summary>
public sealed class FirstWords : Component, IFirstWords
{
    private const string Clip = "tell";

    // The lens, rim and all, in widths of a tall window; and how near the bottom the words may come: the bullets are there.
    private const float LensRadius = 0.505f, LeastBelow = 136;

    // A wide window's lens leaves only the corners free: the one beside the score takes the words in two lines.
    private static readonly UiPlace InCorner = new() { AnchorMin = Vector2.One, AnchorMax = Vector2.One, Pivot = Vector2.One, Offset = new Vector2(-16, -18), Size = new Vector2(384, 96) };
    private const float LeastForCorner = 1500;

    private UiPlace belowLens;
    private Func<bool>? holds;

    public ClipPlayer ani { get; set; } = null!;
    [Child] public UiRect Plate { get; set; } = null!;
    [Child("Plate/Words")] public Label Words { get; set; } = null!;

    protected override void OnCreated() => belowLens = Plate.Place;

    public void Tell([TextId] int text, Func<bool>? holds = null)
    {
        string told = $"TOLD_{text}";
        if (Preferences.GetInt(told, 0) != 0)
            return;
        Preferences.SetInt(told, 1);
        Words.Text = Texts.GetLanguage(text);
        this.holds = holds;
        Object.Active = true;
        KeepOffLens();
        ani.Play(Clip);
    }

    protected override void Tick()
    {
        bool waits = BattleDataSource.Instance.isWatchingShot;
        Plate.Object.Active = !waits;
        KeepOffLens();
        ani.SetSpeed(Clip, waits ? 0 : 1);
        if (!ani.IsPlaying(Clip) || holds?.Invoke() == false)
            Object.Active = false;
    }

    /// <summary>What the words speak of is looked for through the scope.</summary>
    private void KeepOffLens()
    {
        Vector2 room = Object.Require<UiRect>().Size;
        Plate.Place = room.X >= LeastForCorner ? InCorner : belowLens with { Offset = new Vector2(0, -Math.Min(room.X * LensRadius + belowLens.Size.Y / 2 + 8, room.Y / 2 - LeastBelow)) };
    }
}
