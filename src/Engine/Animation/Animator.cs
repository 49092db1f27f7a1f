using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>Plays a model's clips by a state machine from a file. States are named by path: "Idle.Normal.Behavior".</summary>
[Tag("animator")]
public sealed class Animator : Component
{
    /// <summary>0 freezes.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Sent with the state's path.</summary>
    public event Action<string>? StateEntered, StateExited;

    public void SetFloat(string parameter, float value) { }
    public void SetInt(string parameter, int value) { }
    public void SetBool(string parameter, bool value) { }
    public void SetTrigger(string parameter) { }
    public void ResetTrigger(string parameter) { }
    public float GetFloat(string parameter) => 0;
    public int GetInt(string parameter) => 0;
    public bool GetBool(string parameter) => false;
    public bool HasParameter(string parameter) => false;

    /// <summary>From a normalised time; one that is missing is logged.</summary>
    public void Play(string state, float at = 0) { }
    public void CrossFade(string state, float seconds, float at = 0) { }
    public bool HasState(string state) => false;

    /// <summary>The path or its last word.</summary>
    public bool IsIn(string state) => false;
    public string State => "";

    /// <summary>1 is one full play; goes on rising in loops.</summary>
    public float StateTime => 0;
    public float StateLength => 0;
    public bool IsInTransition => false;
    public bool IsInTransitionNamed(string name) => false;

    /// <summary>Plays another clip wherever this one is asked for.</summary>
    public void ReplaceClip(string clip, string by) { }

    internal void Entered(string state) => StateEntered?.Invoke(state);
    internal void Exited(string state) => StateExited?.Invoke(state);
}
