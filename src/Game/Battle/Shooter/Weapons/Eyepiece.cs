namespace Windage.Battle.Shooter.Weapons;

/// <summary>
/// The glass at a scope's end. While the weapon comes up it shows the field as it was a moment before, dim and drawing near, until the eye is
/// at the glass and sees for itself.
/// </summary>
[Requires(typeof(ModelRenderer))]
public sealed class Eyepiece : Component
{
    /// <summary>Of the screen's shorter side: room for a view that turns meanwhile.</summary>
    private const float Kept = 0.6f;
    private const float FarAhead = 1000;

    private Material glass = null!;
    private ScreenCopy? picture;
    private Camera? eye;
    private Vector3 ahead;
    private float zoom;

    protected override void OnCreated() => glass = Require<ModelRenderer>().OwnMaterial;

    /// <param name="eye">What it sees now is kept: soon the scope stands before it.</param>
    /// <param name="zoom">How much larger the field shows in the glass.</param>
    public void Look(Camera eye, float zoom)
    {
        if (!ScreenCopy.IsPossible)
            return;
        (this.eye, this.zoom) = (eye, zoom);
        eye.AfterDraw -= Keep;
        eye.AfterDraw += Keep;
    }

    private void Keep(Camera eye)
    {
        eye.AfterDraw -= Keep;
        int side = (int)(Math.Min(Screen.Width, Screen.Height) * Kept);
        if (picture?.Width != side)
            glass.Set("texture0", picture = new ScreenCopy(side, side));
        picture.Take();
        ahead = eye.Object.Forward * FarAhead;
    }

    protected override void LateTick()
    {
        if (picture is null || !eye)
            return;
        Vector3 moved = eye.WorldToViewport(eye.Object.Position + ahead);
        Vector2 screen = new Vector2(Screen.Width, Screen.Height) / picture.Width;
        glass.Set("seen", new Vector4((moved.X - 0.5f) * screen.X, (moved.Y - 0.5f) * screen.Y, screen.X / (2 * zoom), screen.Y / (2 * zoom)));
    }
}
