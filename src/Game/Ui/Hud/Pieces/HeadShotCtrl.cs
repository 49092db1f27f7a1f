namespace Windage.Ui.Hud.Pieces;

/// <summary>Praises shots into the head, and counts them while they follow each other.</summary>
public sealed class HeadShotCtrl : Component, IHeadShots
{
    private const string Enter = "HeadShotShow", Count = "HeadShotTextAni";

    private float curTime;

    public ClipPlayer mAni { get; set; } = null!;
    [Child] public SceneObject point { get; set; } = null!;
    [Child("point/headShotCount")] public Label headShotCount { get; set; } = null!;

    /// <summary>Seconds that the banner stays after the last of them.</summary>
    public float timer { get; set; } = 5;

    public void OnHeadShot(BattlePlayerInfo player)
    {
        curTime = 0;
        player.headShot++;
        if (point.Active)
        {
            ShowCount();
            return;
        }
        headShotCount.Text = "";
        point.Active = true;
        mAni.Play(Enter);
        Tween.Delay(mAni.Length(Enter), ShowCount, Object);

        void ShowCount()
        {
            headShotCount.Text = $"x{player.headShot}";
            mAni.Rewind(Count);
            mAni.Play(Count);
        }
    }

    public void MakeRoom() => point.Active = false;

    protected override void Tick()
    {
        if (point.Active && (curTime += Time.Delta) >= timer)
            point.Active = false;
    }
}
