namespace Windage.Ui.Hud.Pieces;

/// <summary>A line over the battle for what a player meets for the first time; it steps aside while he watches a shot. What he has been told is kept.</summary>
public sealed class FirstWords : Component, IFirstWords
{
    private const string Clip = "tell";

    // The lens, rim and all, in widths of a tall window; under it stands the name of what is aimed at; and how near the bottom the words may come: the bullets are there.
    private const float LensRadius = 0.505f, NameHeight = 76, LeastBelow = 136;

    // A wide window's lens leaves only the corners free: the one beside the score takes the words in two lines.
    private static readonly UiPlace InCorner = new() { AnchorMin = Vector2.One, AnchorMax = Vector2.One, Pivot = Vector2.One, Offset = new Vector2(-16, -18), Size = new Vector2(384, 96) };
    private const float LeastForCorner = 1500;

    private const float ButtonWidth = 130;

    private UiPlace belowLens;
    private bool isAiming;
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

    public void MakeRoom(bool isAiming) => this.isAiming = isAiming;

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
        if (room.X >= LeastForCorner)
        {
            Plate.Place = InCorner;
            return;
        }
        float down = Math.Min(room.X * LensRadius + belowLens.Size.Y / 2 + NameHeight, room.Y / 2 - LeastBelow), narrower = isAiming ? ButtonWidth : 0;
        Plate.Place = belowLens with { Offset = new Vector2(-narrower / 2, -down), Size = belowLens.Size - new Vector2(narrower, 0) };
    }
}
