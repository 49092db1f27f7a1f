namespace Windage.Core.Panels;

/// <summary>Lets the clips of its object be started through the <see cref="AnimationManager"/> while it is shown.</summary>
public sealed class Animation_Listen : Component
{
    private ClipPlayer? clips;

    protected override void OnCreated() => clips = Get<ClipPlayer>();

    protected override void OnEnabled()
    {
        if (clips)
            AnimationManager.Instance.AddListen(clips);
    }

    protected override void OnDisabled()
    {
        if (clips is not null)
            AnimationManager.Instance.RemoveListen(clips);
    }
}
