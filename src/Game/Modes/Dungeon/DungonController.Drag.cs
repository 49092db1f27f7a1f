/*
 * Scrolls the wall of cells between 0, its beginning, and limitMaxHeight, which is negative or 0.
 * Dragging only sets targetPos and raises the clouds; TickDrag moves the wall after it and, once
 * the hand lets go, brings target and clouds back. CaculateStandIndexPos reckons the limit anew
 * and jumps there without gliding.
 */
namespace Windage.Modes.Dungeon;

// The wall follows the hand, as far as the next boss; behind it lie clouds.
public sealed partial class DungonController : IDragged
{
    private const float TargetScreenHeight = 1136, limitOffset = 100, dragSpeed = 10, Beyond = 150, CloudGrows = 60;

    /// <summary>A second.</summary>
    private const float CloudShrinks = 600, SpringsBack = 1200;

    /// <summary>
    /// The first says that the wall still has to move, the second that no drag is under way. OnDrag
    /// does nothing until OnBeginDrag has cleared the second.
    /// </summary>
    private bool mIsDragBg, isEndDrag = true;
    private float offset, targetPos, limitMaxHeight, cloudTransheight;

    [Child("Cloud")] public UiRect cloudTrans { get; set; } = null!;

    private UiRect Wall => cellParent.Rect!;

    private DungonCellController? FirstCell => cellDict.Count > 0 ? cellDict.Values.First() : null;

    /// <summary>The boss before the next one that isn't beaten.</summary>
    private DungonCellController? GetBossOtherBoxIndex()
    {
        DungonCell[] bosses = [.. Dungeon.GetDungonDict().Values.Where(static cell => cell.IsBoss)];
        int next = bosses.FirstOrDefault(static cell => cell.state is DungonCellState.Select or DungonCellState.CanSee or DungonCellState.Other)?.boxIndex ?? 0;
        // With the first boss passed and the second in sight, next is 2 and the first boss's cell
        // is returned. Null when the first is still ahead or none is left.
        return next < 2 ? null : cellDict.GetValueOrDefault(bosses.FirstOrDefault(cell => cell.boxIndex == next - 1)?.infoID ?? 0);
    }

    private float Reach() => GetBossOtherBoxIndex() is { } boss && FirstCell is { } first ? boss.GetCellPos().Y + limitOffset - first.GetCellPos().Y : limitOffset;

    private void CaculateStandIndexPos()
    {
        // Kept from the first call, because later the clouds may be stretched.
        cloudTransheight = cloudTransheight == 0 ? cloudTrans.SizeDelta.Y : cloudTransheight;
        limitMaxHeight = LimitMapRange();
        Place(targetPos = limitMaxHeight);
        mIsDragBg = false;
    }

    /// <summary>
    /// With bgHeight 3000 the wall goes no lower than -1864; a Reach of 900 stops it at -900.
    /// bgHeight must be at least 1136, or Math.Clamp throws.
    /// </summary>
    private float LimitMapRange() => FirstCell is null ? 0 : Math.Clamp(-Reach(), TargetScreenHeight - Dungeon.bgHeight, 0);

    public void OnBeginDrag(in Pointer pointer)
    {
        if (boxCanvas.Active)
            return;
        isEndDrag = false;
        CloseWeapons();
        limitMaxHeight = LimitMapRange();
        // The distance from hand to wall, so that the wall doesn't jump to the finger.
        offset = Wall.Anchored.Y - Object.Rect!.FromScreen(pointer.Position).Y;
    }

    public void OnDrag(in Pointer pointer)
    {
        if (boxCanvas.Active || isEndDrag)
            return;
        targetPos = Math.Clamp(offset + Object.Rect!.FromScreen(pointer.Position).Y, limitMaxHeight - Beyond, 0);
        mIsDragBg = true;
        if (targetPos < limitMaxHeight)
            HandleCloudState();
    }

    /// <summary>The farther the wall is pulled beyond its end, the higher they rise.</summary>
    private void HandleCloudState() => cloudTrans.SizeDelta = cloudTrans.SizeDelta with { Y = cloudTransheight + CloudGrows * (limitMaxHeight - targetPos) / Beyond };

    public void OnEndDrag(in Pointer pointer) => isEndDrag = true;

    private void TickDrag()
    {
        if (isEndDrag && cloudTrans.SizeDelta.Y > cloudTransheight)
            cloudTrans.SizeDelta = cloudTrans.SizeDelta with { Y = Math.Max(cloudTransheight, cloudTrans.SizeDelta.Y - CloudShrinks * Time.Delta) };
        // Only the target springs back; the wall follows it below.
        if (isEndDrag && targetPos < limitMaxHeight)
            targetPos = Math.Min(limitMaxHeight, targetPos + SpringsBack * Time.Delta);
        if (!mIsDragBg)
            return;
        // Goes a fifth of the way in a frame of 0.02 seconds. The share ends at 1, so a long frame
        // can't overshoot.
        float now = float.Lerp(Wall.Anchored.Y, targetPos, Math.Clamp(dragSpeed * Time.Delta, 0, 1));
        mIsDragBg = Math.Abs(now - targetPos) > 0.1f || targetPos < limitMaxHeight;
        Place(mIsDragBg ? now : targetPos);
    }

    private void Place(float height) => Wall.Anchored = Wall.Anchored with { Y = height };
}
