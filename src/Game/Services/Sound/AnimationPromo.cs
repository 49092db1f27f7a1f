namespace Windage.Services.Sound;

/// <summary>Lets events of a clip start other clips, sounds and the progress of a promotion.</summary>
public sealed class AnimationPromo : Component
{
    /// <summary>The object below whose clips are meant.</summary>
    public string ObjectName { get; set; } = "";

    public void AnimationPlay(string clip)
    {
        if (SceneUtils.FindChild(Object, ObjectName)?.Get<ClipPlayer>() is { } clips && clips.Has(clip))
            clips.Play(clip);
    }

    public void AnimationPlay2(string clip) => AnimationManager.Instance.SenAnimationPlayMessage(clip);
    public void PlayAudioClip(string name) => SoundManager.Instance.Play(name);
    public void StopAudioClip(string name) => SoundManager.Instance.Stop(name);

    public void AnimationEventInt(int value)
    {
        GlobalDataSource.Instance.animationEventIntParameter = value;
        UIBaseController.Instance?.SendControllerMessage(UIMessageContent.AnimationEventProgress);
    }
}
