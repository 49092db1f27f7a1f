using Windage.Engine.Animation;

namespace Windage.Ui.Menus.Lobby;

/// <summary>Lets the button into the next level draw the eye.</summary>
public static class GameEnterCtrl
{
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
