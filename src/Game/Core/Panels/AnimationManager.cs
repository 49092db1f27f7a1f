namespace Windage.Core.Panels;

/// <summary>Starts a clip on every object that has it and listens, such as a crown shown in several places of the HUD.</summary>
public sealed class AnimationManager : SingleDataClass<AnimationManager>
{
    private readonly List<ClipPlayer> listeners = [];

    public void AddListen(ClipPlayer animation) => listeners.Add(animation);
    public void RemoveListen(ClipPlayer animation) => listeners.Remove(animation);
    public ClipPlayer[] GetAllListen() => [.. listeners];

    /// <summary>From its beginning.</summary>
    public void SenAnimationPlayMessage(string clip)
    {
        foreach (ClipPlayer animation in GetAllListen())
        {
            if (!AnimUtility.HasClip(animation, clip))
                continue;
            animation.SetTime(clip, 0);
            animation.Play(clip);
        }
    }
}
