using System.Runtime.CompilerServices;

namespace Windage.Core.Tools;

/// <summary>Plays, pauses and rewinds clips. Without a player or the clip nothing happens, and lengths are 0.</summary>
public static class AnimUtility
{
    private static readonly PerGame<ConditionalWeakTable<ClipPlayer, float[]>> Paused = new(() => []);

    public static void SetSpeed(ClipPlayer? animation, string name, float speed)
    {
        if (HasClip(animation, name))
            animation!.SetSpeed(name, speed);
    }

    public static void SetWrapMode(ClipPlayer? animation, string name, Repeat wrap)
    {
        if (HasClip(animation, name))
            animation!.SetWrap(name, wrap);
    }

    /// <summary>Holds every clip. A second pause keeps the speeds of the first.</summary>
    public static void SafePause(ClipPlayer? animation)
    {
        if (!animation || Paused.Value.TryGetValue(animation, out _))
            return;
        float[] speeds = [.. animation.Clips.Select(animation.Speed)];
        Paused.Value.Add(animation, speeds);
        foreach (string clip in animation.Clips)
            animation.SetSpeed(clip, 0);
    }

    public static void SafeResume(ClipPlayer? animation) => SafeResumeWithRemain(animation);

    /// <summary>Seconds that the last clip still has to run.</summary>
    public static float SafeResumeWithRemain(ClipPlayer? animation)
    {
        if (!animation || !Paused.Value.TryGetValue(animation, out float[]? speeds))
            return 0;
        Paused.Value.Remove(animation);
        for (int i = 0; i < speeds.Length; i++)
            animation.SetSpeed(animation.Clips[i], speeds[i]);
        return speeds.Length == 0 ? 0 : animation.Length(animation.Clips[^1]) - animation.TimeOf(animation.Clips[^1]);
    }

    /// <summary>The clip of that name, else the default one; returns its length.</summary>
    public static float SafePlay(ClipPlayer? animation, string? name)
    {
        if (!animation)
            return 0;
        string? clip = HasClip(animation, name) ? name : null;
        return animation.Play(clip) ? animation.Length(clip) : 0;
    }

    public static string? SafeFirst(ClipPlayer? animation) => animation && animation.Clips.Count > 0 ? animation.Clips[0] : null;

    public static void SafeStop(ClipPlayer? animation)
    {
        if (animation)
            animation.Stop();
    }

    public static bool HasClip(ClipPlayer? animation, string? name) => animation && !string.IsNullOrEmpty(name) && animation.Has(name);

    /// <summary>Plays from the first frame, whatever played before.</summary>
    public static void ResetPlay(ClipPlayer? animation, string name)
    {
        Reset(animation, name);
        if (HasClip(animation, name))
            animation!.Play(name);
    }

    /// <summary>Leaves the pose of the default clip's first frame.</summary>
    public static void Reset(ClipPlayer? animation) => Reset(animation, SafeFirst(animation));

    public static void Reset(ClipPlayer? animation, string? name)
    {
        if (!HasClip(animation, name))
            return;
        animation!.Stop();
        animation.Rewind(name);
        animation.Sample(name!, 0);
    }
}
