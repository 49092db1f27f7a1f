namespace Windage.Ui.Menus.Lobby;

/// <summary>The page of a lobby without a map: the practice range's main panel waits behind it until the player wants in.</summary>
public sealed class GameMainPanel : Component
{
    private SceneObject? goFx;

    [Child] public Button btnLogin { get; set; } = null!;

    /// <summary>An effect that plays meanwhile.</summary>
    [Names<Template>] public string FX { get; set; } = "";
    public SceneObject? praMainPanel { get; set; }

    protected override void OnCreated() => goFx = FX.Length > 0 ? Resources.Load<Template>(FX)?.Instantiate() : null;

    protected override void OnStart() => btnLogin.Clicked += OnLogin;

    protected override void OnDestroyed()
    {
        if (goFx)
            goFx.Destroy();
    }

    public void OnLogin()
    {
        if (praMainPanel)
            praMainPanel.Active = true;
        Object.Destroy();
    }
}
