/*
 * Keeps a column of pooled bullet pictures in step with a count, and empties it after a battle.
 * SetBullet adds or removes pictures at the end of the stack and sets the number below them.
 * PlayEndAnimation turns the stack round, and Next then calls itself until the last bullet has
 * left, using the count that SetBullet stored. Destroy stops the tweens and gives everything back,
 * after which SetBullet can fill the column anew.
 */
namespace Windage.Ui.Hud;

/// <summary>
/// The bullets that are left, as a column of pictures, and below it how many there are in all when that is more. Of a shotgun's only the
/// loaded ones are pictured. After a battle they fly away one by one.
/// </summary>
public sealed class BulletShowClass(SceneObject root, SceneObject? targetPos)
{
    private const int Most = 8;
    private const float s_bulletSpace = -32, Pause = 0.3f, Flight = 0.3f, MoveUp = 0.2f, End = 0.5f;

    private readonly SceneObject s_bulletBgPoint = root["BulletsBgPoint"], s_bulletPoint = root["BulletsPoint"];
    private readonly Label s_bulletNumberText = root["BulletNumberText"].Require<Label>();
    private readonly Stack<BulletItemClass> s_bulletStack = [];
    /// <summary>
    /// Bullets in flight. They have left the stack, so Destroy finds them here.
    /// </summary>
    private readonly Queue<BulletItemClass> s_waitHandleBulletQueue = [];
    private readonly List<Tween> s_tweenHandleList = [];
    /// <summary>
    /// These stay when their bullets leave, so empty places remain visible until Destroy.
    /// </summary>
    private readonly List<SceneObject> backgrounds = [];
    /// <summary>
    /// Where the column stood before the end animation moved it; Destroy puts it back there.
    /// </summary>
    private readonly Vector3 rest = root["BulletsPoint"].LocalPosition;
    private int s_currentCount;
    private Sprite?[] sprites = [null, null];

    public void SetBullet(int currentCount, bool isplayAnimation, int? loaded = null)
    {
        s_currentCount = currentCount;
        // Comes before any picture is added, since Add uses the sprites read here.
        SetBulletIcon();
        // With 12 bullets and no loaded count, 8 are pictured and the number reads x12.
        int pictured = Math.Min(loaded ?? currentCount, Most);
        while (s_bulletStack.Count > Math.Max(pictured, 0))
        {
            if (isplayAnimation)
                s_bulletStack.Pop().PlayAnimation();
            else
                s_bulletStack.Pop().Exit();
        }
        // After the loop this holds for a negative count alone, and the number is then left as it
        // was.
        if (s_bulletStack.Count > pictured)
            return;
        // Add gives false when the pool has no bullet, which ends the loop early; the number then
        // covers the missing ones too.
        while (s_bulletStack.Count < pictured && Add()) { }
        bool hasMore = currentCount > s_bulletStack.Count;
        s_bulletNumberText.Object.Active = hasMore;
        if (!hasMore)
            return;
        // Stands below the longer of the two columns, so with 8 backgrounds it is at -256 even
        // when few bullets are left.
        s_bulletNumberText.Object.LocalPosition = Slot(Math.Max(backgrounds.Count, s_bulletStack.Count));
        s_bulletNumberText.Text = $"x{currentCount}";
    }

    /// <summary>Another weapon may shoot other things.</summary>
    private void SetBulletIcon()
    {
        Sprite? before = sprites[0];
        sprites = BattleDataSource.GetBulletSpriteGroup();
        if (before == sprites[0])
            return;
        foreach (BulletItemClass bullet in s_bulletStack)
            bullet.SetSprite(sprites[0], sprites[1]);
        foreach (SceneObject background in backgrounds)
            background["Bullet"].Require<Image>().Sprite = sprites[0];
    }

    private static Vector3 Slot(int index) => new(0, s_bulletSpace * index, 0);

    private bool Add()
    {
        int index = s_bulletStack.Count;
        if (backgrounds.Count <= index && Items.Take(UITag.BulletItemBG, s_bulletBgPoint) is { } background)
        {
            background.LocalPosition = Slot(index);
            background["Bullet"].Require<Image>().Sprite = sprites[0];
            backgrounds.Add(background);
        }
        if (Items.Take(UITag.BulletItem, s_bulletPoint) is not { } made)
            return false;
        made.LocalPosition = Slot(index);
        BulletItemClass bullet = new(made);
        bullet.SetSprite(sprites[0], sprites[1]);
        s_bulletStack.Push(bullet);
        return true;
    }

    /// <summary>All bullets fly to the target, the uppermost first. Tells for how many each stands, and when all is over.</summary>
    public void PlayEndAnimation(Action? callBack, Action<int>? bulletcallBack)
    {
        // A stack is read from its top, which is the lowest bullet. Pushing in that order turns it
        // round, so that the uppermost is popped first.
        BulletItemClass[] all = [.. s_bulletStack];
        s_bulletStack.Clear();
        foreach (BulletItemClass bullet in all)
            s_bulletStack.Push(bullet);
        s_tweenHandleList.Add(Tween.Delay(Pause, () =>
        {
            s_bulletNumberText.Object.Active = false;
            if (s_bulletStack.Count == 0)
            {
                // Spare ones behind an empty magazine have no picture that could fly.
                if (s_currentCount > 0)
                    bulletcallBack?.Invoke(s_currentCount);
                callBack?.Invoke();
                return;
            }
            // Bullets without a picture are credited to the last one: of 12 with 8 pictured, seven
            // report 1 and the last reports 5.
            Next(Math.Max(s_currentCount - s_bulletStack.Count, 0), callBack, bulletcallBack);
        }));
    }

    private void Next(int hidden, Action? callBack, Action<int>? bulletcallBack)
    {
        if (!s_bulletStack.TryPop(out BulletItemClass? bullet))
            return;
        s_waitHandleBulletQueue.Enqueue(bullet);
        SoundManager.Instance.Play(GlobalConstans.UI_STAGE_INFO);
        bool isLast = s_bulletStack.Count == 0;
        s_tweenHandleList.Add(Tween.Move(bullet.root, (targetPos ? targetPos : root).Position, Flight).Done(() =>
        {
            // A flight takes longer than the move up, so two bullets can be in the air at once.
            // All flights last equally long, so the first in the queue is the one that lands.
            s_waitHandleBulletQueue.Dequeue().Exit();
            bulletcallBack?.Invoke(isLast ? hidden + 1 : 1);
            if (isLast)
                s_tweenHandleList.Add(Tween.Delay(End, () => callBack?.Invoke()));
        }));
        // The column moves up one place, and the next bullet leaves when it has arrived.
        if (!isLast)
            s_tweenHandleList.Add(Tween.MoveLocal(s_bulletPoint, s_bulletPoint.LocalPosition - Slot(1), MoveUp).Done(() => Next(hidden, callBack, bulletcallBack)));
    }

    public void Destroy()
    {
        // Tweens go first, or their callbacks would still reach for bullets that are given back
        // below.
        foreach (Tween tween in s_tweenHandleList)
            tween.Cancel();
        s_tweenHandleList.Clear();
        while (s_bulletStack.TryPop(out BulletItemClass? bullet))
            bullet.Exit();
        while (s_waitHandleBulletQueue.TryDequeue(out BulletItemClass? bullet))
            bullet.Exit();
        foreach (SceneObject background in backgrounds)
            Items.GiveBack(background);
        backgrounds.Clear();
        if (s_bulletPoint)
            s_bulletPoint.LocalPosition = rest;
    }
}
