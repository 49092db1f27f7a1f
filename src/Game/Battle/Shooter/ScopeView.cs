namespace Windage.Battle.Shooter;

/// <summary>
/// The player's eye: breathes, jumps with the shot, and looks through the scope, whose picture opens out of the dark and zooms without a
/// jump. Its parent is what moves, so that the crosshair and the shot go along.
/// </summary>
[Requires(typeof(Camera))]
public sealed class ScopeView : Component
{
    /// <summary>In widths of the picture, in wide windows in heights: all of it is to be seen.</summary>
    private const float Round = 0.478f, RoundAtFirst = 0.38f;
    private const float OpenTime = 0.16f, DimAtFirst = 0.45f, ZoomRate = 9, FirstZoom = 1.35f;

    // A shot through the scope: its light lasts so many seconds, and it throws the eye harder, and back.
    private const float FlashTime = 0.11f, ScopeKick = 2, ThrownBack = 1.1f;

    // Seconds for which a breath is held, until it has gone quiet, and for which the eye stays to see where a shot went.
    private const float Held = 6, Quiet = 1.2f, StaysAfterShot = 0.5f;

    private Camera eye = null!;
    private ScreenEffect lens = null!;
    private bool isOpen, hasFlash;
    private float openTime, sinceShot = 10, nakedFov;
    private Action? closed;
    private Vector2 kick, kickSpeed;

    /// <summary>How far the eye drifts, in shares of what it sees: while it breathes, and at its calmest.</summary>
    public float Sway { get; set; } = 0.011f;
    public float Calm { get; set; } = 0.002f;

    /// <summary>The one it narrows or widens to.</summary>
    [Hidden] public float FieldOfView { get; set; }

    public bool IsOpen => isOpen;

    protected override void OnCreated()
    {
        eye = Require<Camera>();
        FieldOfView = eye.FieldOfView;
        lens = Object.Add(new ScreenEffect { Shader = "lens", Strength = 0 });
    }

    /// <summary>How much larger things look in the first moment of such a scope than they do now.</summary>
    public float ZoomAtFirst(float fieldOfView) =>
        MathF.Tan(eye.FieldOfView * Angles.ToRadians / 2) / MathF.Tan(fieldOfView * FirstZoom * Angles.ToRadians / 2);

    /// <summary>The scope is at the eye.</summary>
    public void Open(float fieldOfView)
    {
        (isOpen, openTime, FieldOfView, closed) = (true, 0, fieldOfView, null);
        eye.FieldOfView = fieldOfView * FirstZoom;
        lens.Strength = 1;
        ShowOpening(0);
    }

    /// <summary>Back to the naked eye, right after a shot not at once. The callback hears when the weapon is to be seen again.</summary>
    public void Close(float fieldOfView, bool atOnce, Action closed)
    {
        (nakedFov, this.closed) = (fieldOfView, closed);
        if (atOnce || !isOpen || sinceShot > StaysAfterShot)
            Lower();
    }

    private void Lower()
    {
        FieldOfView = nakedFov;
        if (isOpen)
            eye.FieldOfView = nakedFov;
        isOpen = false;
        lens.Strength = 0;
        Action? told = closed;
        closed = null;
        told?.Invoke();
    }

    /// <summary>The shot throws it up; it settles where it was. The strength is a share of what it sees.</summary>
    /// <param name="hasFlash">Fire leaves the weapon, and lights the glass.</param>
    public void Kick(float strength, bool hasFlash)
    {
        this.hasFlash = hasFlash;
        kickSpeed += new Vector2(World.Current.Dice.Range(-0.3f, 0.3f), 1) * strength * (isOpen ? ScopeKick : 1) * 30;
        sinceShot = 0;
        if (isOpen)
            eye.FieldOfView *= ThrownBack;
    }

    protected override void LateTick()
    {
        sinceShot += Time.Delta;
        if (closed is not null && sinceShot > StaysAfterShot)
            Lower();
        if (isOpen)
        {
            openTime += Time.Delta;
            ShowOpening(Math.Min(openTime / OpenTime, 1));
            lens.Material.Set("flash", hasFlash ? Math.Max(1 - sinceShot / FlashTime, 0) : 0);
        }
        eye.FieldOfView += (FieldOfView - eye.FieldOfView) * Math.Min(ZoomRate * Time.Delta, 1);

        // A spring that is a little too weak: it comes back past its rest once.
        kickSpeed += (-kick * 260 - kickSpeed * 20) * Time.Delta;
        kick += kickSpeed * Time.Delta;
        Vector2 turn = (kick + Breath()) * eye.FieldOfView;
        if (Object.Parent is { } head)
            head.LocalRotation = Angles.FromEuler(-turn.Y, turn.X, turn.X * 0.3f);
    }

    private void ShowOpening(float share)
    {
        share = 1 - (1 - share) * (1 - share);
        lens.Circle = new Vector3(0, 0, float.Lerp(RoundAtFirst, Round, share) * Math.Min((float)Screen.Height / Screen.Width, 1));
        lens.Material.Set("shut", (1 - share) * DimAtFirst);
    }

    private Vector2 Breath()
    {
        if (!isOpen)
            return Vector2.Zero;
        float restless = openTime < Held ? Math.Max(1 - openTime / Quiet, 0) : Math.Min((openTime - Held) / 3, 1);
        float wide = float.Lerp(Calm, Sway, restless), t = openTime;
        return new Vector2(MathF.Sin(t * 1.1f) + 0.4f * MathF.Sin(t * 2.7f), MathF.Sin(t * 1.7f + 0.6f) + 0.3f * MathF.Sin(t * 3.9f)) * wide;
    }
}
