using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Ui;

namespace Windage.Ui.Menus;

/// <summary>The start screen: the title, and a button that leads into the game when it is ready.</summary>
public sealed class SplashView : Component
{
    [Child] public SceneObject Loading { get; set; } = null!;
    [Child] public Button Login { get; set; } = null!;

    [Hidden] public Action? login { get; set; }

    protected override void OnCreated() => Login.Clicked += () =>
    {
        Login.Interactable = false;
        login?.Invoke();
    };

    public void showLogin() => Game.DelayedCall(() =>
    {
        if (!this)
            return;
        Loading.Active = false;
        Login.Object.Active = true;
        Login.Object.LocalScale = Vector3.One * 0.8f;
        Tween.Scale(Login.Object, Vector3.One * 1.3f, 0.25f).Done(() => Tween.Scale(Login.Object, Vector3.One, 0.1f));
    }, 1);
}
