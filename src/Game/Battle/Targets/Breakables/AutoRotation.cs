/*
 * Runs a dropped item from InitData, which enters it with the TargetManager, to the broadcast that
 * grants its id. OnStart makes the effect and lets Tick begin. Tick grows and turns the item until
 * its time is up, then calls PickUp, which flies it to mPos, destroys it and broadcasts.
 */
namespace Windage.Battle.Targets.Breakables;

/// <summary>An item that was dropped: it grows and turns for a while, then flies to the player, who has it from then on.</summary>
public sealed class AutoRotation : Component, IDropItem
{
    private const string Granted = "ADD_PLAYER_BUFF";
    private const float Flight = 1, Smallest = 0.1f;

    private SceneObject? mEffect;
    private TargetManager? mTargetMgr;
    private Vector3 mPos;
    private float mScale, mHideDletaTime;
    private int mItemID;
    private bool mBeginUpdate;

    /// <summary>Degrees a second.</summary>
    public int mAutoRotationSpeed { get; set; } = 100;

    /// <summary>Seconds until it picks itself up, and until it has grown.</summary>
    public float mHideTime { get; set; } = 5;
    public float mScaleTime { get; set; } = 2;

    [Names<Template>("Prefabs/Effect/{0}")] public string mDisplayEffectName { get; set; } = "diaoluo_wupin";

    int IDropItem.Id => Object.Id;

    /// <param name="pos">Where it flies in the end.</param>
    public void InitData(int itemID, float scale, TargetManager targetMgr, Vector3 pos)
    {
        (mItemID, mScale, mTargetMgr, mPos) = (itemID, scale, targetMgr, pos);
        targetMgr.AddDropItem(this);
    }

    protected override void OnStart()
    {
        if (Resources.Load<Template>($"Prefabs/Effect/{mDisplayEffectName}") is not { } effect)
        {
            // mBeginUpdate stays false on this path, so Tick neither grows the item nor times it
            // out.
            Log.Error($"the dropped item has no effect: the template '{mDisplayEffectName}' is missing");
            return;
        }
        mEffect = effect.Instantiate(Object.Position, Quaternion.Identity);
        mEffect.Get<DelayDisable>()?.PlayEffOnly(needAutoStop: false);
        Object.LocalScale = default;
        mBeginUpdate = true;
    }

    protected override void Tick()
    {
        if (!mBeginUpdate)
            return;
        mHideDletaTime += Time.Delta;
        if (mHideDletaTime > mHideTime)
        {
            PickUp();
            mTargetMgr?.RemoveDropItem(this);
            return;
        }
        // With an mScale of 1.5 and an mScaleTime of 2 it measures 0.75 after one second, and 1.5
        // from two seconds on.
        Object.LocalScale = new Vector3(mScale * Math.Min(mHideDletaTime / mScaleTime, 1));
        Object.Rotation = Angles.FromEuler(0, -mAutoRotationSpeed * Time.Delta, 0) * Object.Rotation;
    }

    /// <summary>
    /// Tick is switched off first, or it would write the scale against the tween. The manager's
    /// list isn't touched here: Tick takes the item off it after its own call.
    /// </summary>
    public void PickUp()
    {
        (mBeginUpdate, mHideDletaTime) = (false, 0);
        Tween.Move(Object, mPos, Flight);
        Tween.Scale(Object, new Vector3(Smallest), Flight);
        Tween.Delay(Flight, () =>
        {
            Object.Destroy();
            EventBus.Broadcast(Granted, mItemID);
        }, Object);
    }

    protected override void OnDestroyed()
    {
        // The effect was made at the place of the drop with no parent given, so it has to be
        // destroyed along with the item.
        if (mEffect)
            mEffect.Destroy();
    }
}
