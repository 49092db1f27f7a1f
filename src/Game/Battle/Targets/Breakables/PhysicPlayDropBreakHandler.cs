/*
 * Waits for an Open broadcast that means its block, then notes where the block stands. From there
 * Tick watches how far it has moved, while OnContact judges each touch until one suffices, and
 * hands the block to DeathTarget once only.
 */
namespace Windage.Battle.Targets.Breakables;

/// <summary>Breaks a block that was released and has dropped, landed or been struck.</summary>
public sealed class PhysicPlayDropBreakHandler : Component
{
    /// <summary>Slower than that it only settles.</summary>
    private const float Still = 4;
    private const float Heavy = 1;
    private static readonly int Ground = Layers.Number("Ground"), Wall = Layers.Number("Wall"), Fragment = Layers.Number("Fragment");

    private PhysicPlayBreakCtrl breakCtrl = null!;
    private Vector3 mOriginPos;
    private bool IsCheckCollision, mFallDone, mCollision;

    protected override void OnCreated()
    {
        breakCtrl = Object.GetInParents<PhysicPlayBreakCtrl>()!;
        EventBus.AddListener<List<int>?>(PhysicPlayBreakCtrl.Open, OnOpenRigibody, permanent: true);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener<List<int>?>(PhysicPlayBreakCtrl.Open, OnOpenRigibody);

    private void OnOpenRigibody(List<int>? targets)
    {
        // Others may be released while it falls already: its way counts from the first time.
        if (IsCheckCollision || !breakCtrl.IsWhole || !breakCtrl.IsMeant(targets))
            return;
        (IsCheckCollision, mOriginPos) = (true, Object.Position);
    }

    protected override void Tick()
    {
        // Measures the straight way in any direction, not only down: with fallOffHeight 5, 3 down
        // and 4 aside make 5, not yet enough. Once passed, it stays passed.
        if (IsCheckCollision && !mCollision && breakCtrl.fallOffHeight > 0)
            mFallDone |= Vector3.Distance(Object.Position, mOriginPos) > breakCtrl.fallOffHeight;
    }

    protected override void OnContact(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        if (!IsCheckCollision || mCollision || contact.PointCount == 0 || other.Layer == Fragment || !mFallDone && !Breaks(contact, other))
            return;
        // Set before DeathTarget broadcasts to other blocks, so that no further contact calls it
        // again.
        mCollision = true;
        breakCtrl.DeathTarget(contact.Normal);
    }

    private bool Breaks(in Contact contact, SceneObject other)
    {
        // Speed alone doesn't break a block on another that has this handler; a fall already done
        // does.
        if (other.Get<PhysicPlayDropBreakHandler>() is not null)
            return false;
        float speed = contact.RelativeVelocity.Length();
        // With poundSpeed 6, a body of mass 2 at speed 7 breaks it, one of mass 1 at no speed.
        return other.Layer == Ground || other.Layer == Wall ? breakCtrl.isGroundBreak && speed > Still
            : breakCtrl.poundSpeed > 0 && contact.Other.Body is { Mass: > Heavy } && speed > breakCtrl.poundSpeed;
    }
}
