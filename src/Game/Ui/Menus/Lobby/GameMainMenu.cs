namespace Windage.Ui.Menus.Lobby;

/// <summary>Lets the parts of a menu slide to their places when it opens.</summary>
public sealed class GameMainMenu : Component
{
    private const float SlideTime = 0.3f;

    public SceneObject[] ani_Rect { get; set; } = [];

    protected override void OnStart()
    {
        foreach (SceneObject part in ani_Rect)
            Tween.MoveAnchored(part, Vector2.Zero, SlideTime);
    }
}
