/*
 * Plays an opening clip and, once its length has passed, the main clip, while the close button, if
 * the page has one, grows into sight. PlayAni has to be called from outside; OnStart only wires
 * the button.
 */
namespace Windage.Ui.Menus.Popups;

/// <summary>A page that explains something by itself, and can be closed once it has been seen.</summary>
public sealed class NewGuidance : Component
{
    private const string Opening = "GuideStart", Goes = "GuideAnimation";
    private const float ButtonGrows = 0.2f;

    private ClipPlayer? ani;

    [Child(Optional = true)] public Button? btnClose { get; set; }

    protected override void OnStart()
    {
        if (btnClose)
            btnClose.Clicked += Close;
    }

    public void PlayAni()
    {
        ani = Require<ClipPlayer>();
        // At zero scale the button can't be seen until the opening is over.
        if (btnClose)
            btnClose.Object.LocalScale = Vector3.Zero;
        ani.Play(Opening);
        Tween.Delay(ani.Length(Opening), () =>
        {
            if (btnClose)
                Tween.Scale(btnClose.Object, Vector3.One, ButtonGrows);
            ani.Play(Goes);
        }, Object);
    }

    public void Close() => Object.Destroy();
}
