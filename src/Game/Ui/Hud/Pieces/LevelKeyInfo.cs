namespace Windage.Ui.Hud.Pieces;

/// <summary>The slots for the keys of the treasure chests, and the way of a key from the target that had it into its slot.</summary>
public sealed class LevelKeyInfo : Component, IKeyDisplay
{
    private const float Wait = 2, Rest = 0.5f, Flight = 0.5f;

    /// <summary>The slots, left to right; each lights its first child.</summary>
    [Child] public SceneObject mList { get; set; } = null!;
    public ClipPlayer mAni { get; set; } = null!;
    [Names<Template>] public Template Key { get; set; } = null!;

    public void OnFallKey(Vector3 hitPos)
    {
        int index = Player.instance.Keys;
        for (int i = 0; i < mList.ChildCount; i++)
            mList.Child(i).Child(0).Active = index < mList.ChildCount && i < index;
        mAni.Play("KeyPointAni");
        Tween.Delay(Wait, () => Drop(mList.Child(Math.Clamp(index, 0, mList.ChildCount - 1)), hitPos), Object);
    }

    private void Drop(SceneObject slot, Vector3 hitPos)
    {
        SceneObject key = Key.Instantiate(Object);
        ClipPlayer clips = key.Require<ClipPlayer>();
        SoundManager.Instance.Play(GlobalConstans.SE_OPEN_BOX);
        clips.Play("KeyBeginAni");
        Tween.Value(0, 1, clips.Length("KeyBeginAni") + Rest, _ => key.LocalPosition = BattleDataSource.Instance.PlaceOnPanels(hitPos), key).Done(() =>
        {
            SoundManager.Instance.Play(GlobalConstans.UI_STAGE_INFO);
            Tween.Move(key, slot.Position, Flight).Done(() =>
            {
                SoundManager.Instance.Play(GlobalConstans.SE_GETCURRENCY);
                clips.Play("KeyFinishAni");
                Tween.Delay(clips.Length("KeyFinishAni") + 1, () =>
                {
                    slot.Child(0).Active = true;
                    key.Destroy();
                    mAni.Play("KeyPointDisappearAni");
                }, key);
            });
        });
    }
}
