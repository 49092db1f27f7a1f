using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

public enum Ease : byte { Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InSine, OutSine, InOutSine, InBack, OutBack, OutBounce, OutElastic }

public enum Repeat : byte { Once, Loop, PingPong }

/// <summary>
/// Moves a value over time: <c>Tween.Scale(card, Vector3.One, 0.3f).With(Ease.OutBack).Done(Next)</c>. Uses scaled time unless
/// told otherwise, and ends with its object.
/// </summary>
public sealed class Tween : IWaitable
{
    public int Id { get; }
    public bool IsDone { get; private set; }
    public bool IsPaused { get; private set; }

    public static Tween Value(float from, float to, float seconds, Action<float> set, SceneObject? host = null) => new();
    public static Tween Move(SceneObject thing, Vector3 to, float seconds) => new();
    public static Tween MoveLocal(SceneObject thing, Vector3 to, float seconds) => new();

    /// <summary>An interface rectangle's anchored position.</summary>
    public static Tween MoveAnchored(SceneObject thing, Vector2 to, float seconds) => new();
    public static Tween MoveX(SceneObject thing, float to, float seconds) => new();
    public static Tween MoveY(SceneObject thing, float to, float seconds) => new();
    public static Tween MoveZ(SceneObject thing, float to, float seconds) => new();
    public static Tween Path(SceneObject thing, IReadOnlyList<Vector3> points, float seconds) => new();
    public static Tween Scale(SceneObject thing, Vector3 to, float seconds) => new();

    /// <summary>Local turn by this many degrees on top of the present one; more than 360 goes round.</summary>
    public static Tween Turn(SceneObject thing, Vector3 by, float seconds) => new();

    /// <summary>Of the interface group, image or label on the object.</summary>
    public static Tween Alpha(SceneObject thing, float to, float seconds) => new();
    public static Tween Delay(float seconds, Action call, SceneObject? host = null) => new();

    public Tween With(Ease ease) => this;
    public Tween With(Func<float, float> curve) => this;
    public Tween After(float seconds) => this;
    public Tween Repeating(Repeat repeat, int times = -1) => this;
    public Tween InRealTime() => this;
    public Tween Each(Action<float> update) => this;
    public Tween Done(Action done) => this;

    public void Pause() => IsPaused = true;
    public void Resume() => IsPaused = false;
    public void Cancel() => IsDone = true;

    public static void Cancel(int id) { }
    public static void CancelAll(SceneObject thing) { }
    public static void CancelAll() { }
    public static bool IsTweening(SceneObject thing) => false;
}
