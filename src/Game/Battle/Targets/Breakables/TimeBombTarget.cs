using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Targets.Breakables;

/// <summary>
/// A bomb whose time runs out before the player's eyes: its hand goes round once, and a ring above it closes. Whoever is too late gets nothing
/// for it. It hurts nobody.
/// </summary>
public sealed class TimeBombTarget : BurstingTarget
{
    private const float Danger = 3, RingSize = 1.9f;
    private const int RingParts = 36;
    private static readonly Color Calm = new(1, 0.92f, 0.45f), Red = new(1, 0.20f, 0.12f);

    private float full, nextTick = float.PositiveInfinity;
    private bool isStop;

    public float ExplosionForce { get; set; } = 200;
    public float ChunksRotation { get; set; } = 20;

    /// <summary>Whether the target goes after the explosion, and the seconds until then.</summary>
    public bool DestroyAftertime { get; set; } = true;
    public float time { get; set; } = 15;
    [Names<Template>] public string FX { get; set; } = "";

    /// <summary>The time runs, and what is left of it.</summary>
    public bool AutoDestroy { get; set; } = true;
    public float AutoDestTime { get; set; } = 2;

    /// <summary>Its clip "tick" turns the hand once round.</summary>
    [Child("Parts outer/clock", Optional = true)] public ClipPlayer? clock { get; set; }
    [Child("Parts outer/ring", Optional = true)] public LineStrip? ring { get; set; }

    public override bool PauseAnimation()
    {
        isStop = true;
        return false;
    }

    public override bool PauseAnimation(float factor)
    {
        isStop = factor == 0;
        return false;
    }

    public override bool IsAnimPause() => isStop;

    public override float idle()
    {
        isStop = false;
        return 0;
    }

    public override float reaction() => idle();

    public override (float Seconds, float Distance) Spectacle => (1.3f, 30);

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction)
    {
        AnimUtility.SafePlay(Get<ClipPlayer>(), "hit");
        return 0;
    }

    public override float death(ShootResult sr, ShootData data)
    {
        Crushing();
        return time;
    }

    protected override void OnStart()
    {
        full = AutoDestTime;
        nextTick = full;
        Show();
    }

    protected override void Tick()
    {
        // Nobody can shoot yet, or any more.
        if (isStop || !AutoDestroy || BattleDataSource.Instance.isCameraAnimation || ShootMediator.isMatch)
            return;
        AutoDestTime -= Time.Delta;
        if (AutoDestTime <= nextTick)
        {
            nextTick = AutoDestTime - (AutoDestTime < Danger ? 0.25f : 1);
            SoundManager.Instance.Play("countdown_tick");
        }
        Show();
        if (AutoDestTime <= 0)
            Crushing();
    }

    private void Show()
    {
        float left = Math.Clamp(AutoDestTime / full, 0, 1);
        if (clock)
        {
            clock.SetTime("tick", (1 - left) * clock.Length("tick"));
            clock.SetSpeed("tick", 0);
        }
        if (!ring)
            return;
        ring.Color = AutoDestTime < Danger ? Red : Calm;
        int parts = (int)MathF.Ceiling(left * RingParts);
        ring.Points.Clear();
        for (int i = 0; i <= parts; i++)
        {
            // It stands with its face to the shooter, and runs backwards as clocks do not.
            var (sin, cos) = MathF.SinCos(Math.Min((float)i / RingParts, left) * MathF.Tau);
            ring.Points.Add(new Vector3(-sin, cos, 0) * RingSize);
        }
    }

    /// <summary>In a moment, whatever holds it.</summary>
    public void GoOff() => (AutoDestroy, isStop, AutoDestTime) = (true, false, 0.2f);

    private void Crushing()
    {
        AutoDestroy = false;
        if (!Break())
            return;
        if (FX.Length > 0)
            Global.CreateEffect(FX, (targetObj?.ModelCenter ?? Object).Position);
        SoundManager.Instance.Play("BOMB_IN_BARREL");
        ThrowChunks((targetObj?.FatherObj ?? targetObj)?.m_objShape ?? Object);
        targetObj?.StandAlone();
        if (DestroyAftertime)
            Tween.Delay(time, Destroy, Object);
    }

    private void ThrowChunks(SceneObject axes)
    {
        if (!partsInnerRoot)
            return;
        Dice dice = World.Current.Dice;
        foreach (Body chunk in partsInnerRoot.Release())
        {
            chunk.AddForce((axes.Up + axes.Forward * dice.Range(0.2f, 0.5f) + axes.Right * dice.Range(-0.5f, 0.5f)) * ExplosionForce);
            chunk.AddTorque(Vector3.Transform((axes.Up * dice.Range(-5f, 5f) + axes.Right * dice.Range(-5f, 5f)) * -ChunksRotation, chunk.Object.Rotation));
        }
    }

    /// <summary>The battle has already gone on after a shot; one that went off by itself may have been the last of its round.</summary>
    private void Destroy()
    {
        if (targetObj is not { } target)
        {
            Object.Active = false;
            return;
        }
        bool byItself = !target.s_isDead;
        target.DestroyTarget(remove: true);
        if (byItself && !ShootMediator.isMatch && target.mediator is { } battle)
            battle.OnTargetAutoDestory();
    }
}
