using Windage.Engine.Navigation;

namespace Windage.Battle.Targets.Breakables;

/// <summary>
/// A prop that slides along a straight way and takes along what stands on it. It runs by real time, so that slow motion doesn't change
/// where it will be, but stands still while a shot is on its way or the battle is held.
/// </summary>
public sealed class PhysicPlayMoveCtrl : Component
{
    public enum MoveType { One, Loop, PingPang }

    /// <summary>Names others that go along, by their rows.</summary>
    public TargetData? breakCtrl { get; set; }

    /// <summary>Where it goes, seen from where it stands.</summary>
    public Vector3 moveDestPos { get; set; }

    /// <summary>Seconds for one way; 0 never moves.</summary>
    public float during { get; set; }
    public float delay { get; set; }
    public MoveType ballMoveType { get; set; }
    public Ease animationCurve { get; set; }

    /// <summary>Has the clip "roll", one turn of the wheels, and what way that makes.</summary>
    public ClipPlayer? wheels { get; set; }
    public float wheelRound { get; set; } = 10;

    [Hidden] public bool isHeld { get; set; }

    /// <summary>What leads from where it is to both ends of its way, and to the middle.</summary>
    public IEnumerable<Vector3> Stations => mIsUpdate ? [from - Object.Position, (from + to) / 2 - Object.Position, to - Object.Position] : [Vector3.Zero];

    private readonly List<(SceneObject Thing, Vector3 Place)> mSubList = [];
    private Vector3 from, to;
    private float elapsed;
    private bool mIsUpdate, mReverse, onGround;

    protected override void OnStart()
    {
        (from, to) = (Object.Position, Object.Position + Object.DirectionToWorld(moveDestPos));
        onGround = Get<TargetData>() is { onGround: true };
        if (breakCtrl && TargetManager.Instance is { } targets)
            foreach (int id in breakCtrl.moveRigiBody)
                if (targets.GetRoundTargets(targets.mediator?.CurPlayer.curRound ?? 0).Find(t => !t.s_isDead && t.m_targetData.ID == id) is { } carried)
                    mSubList.Add((carried.m_objShape, carried.getWorldPos()));
        if (during > 0)
            Play();
    }

    public void Play() => (mIsUpdate, elapsed) = (true, -delay);

    protected override void Tick()
    {
        if (!mIsUpdate || isHeld || Time.Scale <= 0)
            return;
        elapsed += Time.UnscaledDelta;
        if (elapsed < 0)
            return;
        if (elapsed > during)
        {
            elapsed -= during;
            mReverse ^= ballMoveType == MoveType.PingPang;
            mIsUpdate = ballMoveType != MoveType.One;
        }
        float share = mIsUpdate ? elapsed / during : 1;
        Vector3 place = Vector3.Lerp(from, to, animationCurve.At(mReverse ? 1 - share : share));
        if (onGround && Ground.Current is { } ground)
            place = ground.At(place.X, place.Z);
        Object.Position = place;
        foreach (var (thing, start) in mSubList)
            thing.Position = start + place - from;
        if (wheels)
            wheels.Sample("roll", wheels.Length("roll") * (Vector3.Distance(from, place) / wheelRound % 1));
    }
}
