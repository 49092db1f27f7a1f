using Windage.Engine.Animation;
using Windage.Engine.Ui;

namespace Windage.Ui.Menus.Lobby;

/// <summary>A button into the next level that can draw the eye: for a lobby without a map. Ours has one, so no template holds it yet.</summary>
public sealed class GameEnterCtrl : Component
{
    [Child(Optional = true)] public Button? btn_Enter { get; set; }
    [Child(Optional = true)] public Label? text { get; set; }
    [Child(Optional = true)] public Label? curLevel { get; set; }
    [Child(Optional = true)] public ClipPlayer? mAnim { get; set; }

    /// <summary>Levels from which it can be seen and pressed.</summary>
    public int btnShowLv { get; set; } = 15;
    public int btnUnlockLv { get; set; } = 20;

    /// <summary>For a lesson's own button. Levels are entered from the map, so there is nothing to do.</summary>
    public void OnEnter() { }

    /// <summary>Plays the clip, and in a loop once more after each pause, as long as it is there.</summary>
    public static void PlayAni(ClipPlayer? animation, string clipName, float interval, bool loop)
    {
        if (!animation)
            return;
        animation.Play(clipName);
        if (loop)
            Game.DelayedCall(() => PlayAni(animation, clipName, interval, loop), animation.Length(clipName) + interval);
    }
}
