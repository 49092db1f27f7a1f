namespace Windage.Battle.Shooter.Weapons;

/// <summary>
/// The glass at a scope's end. While the weapon comes up it shows the field behind it as it was a moment before, dim and drawing near, until the
/// eye is at the glass and sees for itself.
/// </summary>
[Requires(typeof(ModelRenderer))]
public sealed class Eyepiece : Component
{
    private const float FarAhead = 1000;

    private Material glass = null!;
    private ScreenCopy? picture;
    private Camera? eye;
    private Vector3 ahead;
    private float zoom;

    /// <summary>Of the screen, in pixels, when the picture was taken: a window may be drawn larger while the weapon comes up.</summary>
    private float heightThen;

    protected override void OnCreated()
    {
        glass = Require<ModelRenderer>().OwnMaterial;
        // Empty at first: the glass is drawn once behind the loading screen, with all that it will need.
        if (ScreenCopy.IsPossible)
            MakeRoom();
    }

    private ScreenCopy MakeRoom()
    {
        int side = Math.Min(Screen.Width, Screen.Height);
        if (picture?.Width != side)
            glass.Set("texture0", picture = new ScreenCopy(side, side));
        return picture;
    }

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
        MakeRoom().Take(eye);
        heightThen = Screen.Height;
        ahead = eye.Object.Forward * FarAhead;
    }

    protected override void LateTick()
    {
        if (picture is null || !eye)
            return;
        Vector3 moved = eye.WorldToViewport(eye.Object.Position + ahead);
        Vector2 screen = new Vector2(eye.Aspect, 1) * heightThen / picture.Width;
        Vector2 turned = new Vector2(moved.X - 0.5f, moved.Y - 0.5f) * screen;
        glass.Set("seen", new Vector4(turned, screen.X / (2 * zoom), screen.Y / (2 * zoom)));
    }
}
