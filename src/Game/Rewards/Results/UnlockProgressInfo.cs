namespace Windage.Rewards.Results;

/// <summary>How far it is to the next chest: ten levels for the first two, twenty for each later one. Three of them are marked on the way.</summary>
public sealed class UnlockProgressInfo : Component
{
    private const int Short = 10, Long = 20, LongFrom = 21;
    private const float StepTime = 0.35f, LidTime = 0.4f, OpenTime = 0.9f;

    private int length, done;

    [Child("Bar/Fill")] public Image Bar { get; set; } = null!;
    [Child] public SceneObject Markers { get; set; } = null!;
    [Child] public Image goBox { get; set; } = null!;

    /// <summary>The shape of the weapon that lies in it, or a coin.</summary>
    [Child] public Image gunLock { get; set; } = null!;

    private static TableData Tables => DataManager.Instance.csvData;

    /// <summary>All levels before this one are won.</summary>
    public void SetButtonInfo(int level)
    {
        length = level < LongFrom ? Short : Long;
        done = (level - 1) % length;
        Bar.Amount = (float)done / length;
        SetImage(level - 1 - done + length);
        for (int i = 0; i < Markers.ChildCount; i++)
        {
            int way = length == Short ? 3 * (i + 1) : 5 * (i + 1) + 1;
            UiRect marker = Markers.Child(i).Rect!;
            marker.Anchored = marker.Anchored with { X = Bar.Object.Rect!.Size.X * ((float)way / length - 0.5f) };
            marker.Object.Require<UnlockLevelInfo>().OnSetBtnInfo(level - 1 - done + way);
        }
    }

    /// <summary>Of what the chest at that level holds; without anything there is no chest.</summary>
    private void SetImage(int level)
    {
        RewardedItem? first = RewardedItem.GetRewardedItem(Tables.GetLevelByID(level)?.rewardedItems).FirstOrDefault();
        goBox.Object.Active = gunLock.Object.Active = first is not null;
        if (first?.type == RewardedItem.RewardedItemType.WeaponItem)
            gunLock.Sprite = Resources.Load<Sprite>($"Weapon/WeaponDiagram/{first.subType}");
        else if (first is not null)
            (gunLock.Sprite, gunLock.Tint) = (Resources.Load<Sprite>("coin"), Color.White);
    }

    public void Advance()
    {
        SoundManager.Instance.Play(GlobalConstans.SE_SCORE_SHOW);
        Tween.Value((float)done / length, (float)(done + 1) / length, StepTime, amount => Bar.Amount = amount, Object).With(Ease.InOutCubic);
    }

    /// <summary>In how many seconds all is to be seen.</summary>
    public float Open()
    {
        SoundManager.Instance.Play(GlobalConstans.SE_OPEN_BOX);
        Require<ClipPlayer>().Play("BoxOpenAni");
        Tween.Delay(LidTime, () => goBox.Sprite = Resources.Load<Sprite>("chest-open"), Object);
        return OpenTime;
    }
}
