namespace Windage.Battle.Field;

/// <summary>Opens the doors of a field that has some; events of its clips call it.</summary>
public sealed class SceneLoadInitialize : Component
{
    public float delayTime { get; set; } = 1;

    /// <summary>The doors stand below it.</summary>
    public SceneObject mTrans { get; set; } = null!;

    public void PlayInitAni()
    {
        List<ClipPlayer> doors = mTrans.GetAllInChildren<ClipPlayer>();
        Tween.Delay(delayTime, () =>
        {
            SoundManager.Instance.Play("SE_OPEN_DOOR_LAND");
            foreach (ClipPlayer door in doors)
                door.Play("open");
        }, Object);
    }

    /// <summary>Plays whatever is below it.</summary>
    public static void PlayInitAni(SceneObject root)
    {
        foreach (ClipPlayer clips in root.GetAllInChildren<ClipPlayer>())
            clips.Play();
    }
}
