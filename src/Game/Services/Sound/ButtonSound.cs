namespace Windage.Services.Sound;

/// <summary>Binds the buttons of pooled panels, at each opening anew, and lets them click when pressed.</summary>
public static class ButtonSound
{
    /// <summary>The button at that path does this from now on, and nothing else.</summary>
    public static Button Bind(this SceneObject panel, string path, Action pressed, bool isSilent = false)
    {
        Button button = panel[path].Require<Button>();
        button.RemoveListeners();
        if (!isSilent)
            button.Clicked += static () => SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        button.Clicked += pressed;
        return button;
    }
}
