/*
 * Switches two physics bodies between held and falling. OnStart notes their poses, and Reset holds
 * both before it puts them back there. Both bodies must be set before OnStart.
 */
namespace Windage.DevTools.Scenes;

/// <summary>Two bodies, one on the other, that are held or let fall, each by itself or both.</summary>
public sealed class TestRagdollCtrl : Component
{
    private (Vector3 Place, Quaternion Turn) origin, originSon;
    /// <summary>
    /// Follows the joint switch alone: if the father already falls by himself, the next
    /// SatrtRagdoll leaves him falling and lets the son go too.
    /// </summary>
    private bool start;

    [Hidden] public Body father { get; set; } = null!;
    [Hidden] public Body son { get; set; } = null!;

    protected override void OnStart()
    {
        (origin, originSon) = ((father.Object.Position, father.Object.Rotation), (son.Object.Position, son.Object.Rotation));
        Reset();
    }

    public void SatrtRagdoll()
    {
        start = !start;
        Hold(father, !start);
        Hold(son, !start);
    }

    public void FatherRagdoll() => Hold(father, !father.IsKinematic);
    public void SonRagdoll() => Hold(son, !son.IsKinematic);

    public void Reset()
    {
        start = false;
        Hold(father, true);
        Hold(son, true);
        father.Object.SetPose(origin.Place, origin.Turn);
        son.Object.SetPose(originSon.Place, originSon.Turn);
    }

    private static void Hold(Body body, bool isHeld) => (body.IsKinematic, body.UseGravity) = (isHeld, !isHeld);
}
