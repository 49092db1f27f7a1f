using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>Named clips that move the objects below it: poses, offsets, alpha, colours, fills, sprites. A missing clip counts as 0 s.</summary>
[Element("clip")]
public sealed class ClipPlayer : Component, IReadsElements
{
    /// <summary>The clip's name and length, in the order in which they are written; the first is the default.</summary>
    public IReadOnlyList<string> Clips => [];

    /// <summary>Played when the object wakes; empty for none.</summary>
    public string Auto { get; set; } = "";

    public bool IsPlaying() => false;
    public bool IsPlaying(string clip) => false;

    /// <summary>None plays the default clip. False when there is none.</summary>
    public bool Play(string? clip = null) => false;
    public bool CrossFade(string clip, float seconds = 0.3f) => false;
    public void Stop(string? clip = null) { }
    public void Rewind(string? clip = null) { }

    /// <summary>Shows the pose at a time without playing.</summary>
    public void Sample(string clip, float seconds) { }
    public float Length(string? clip = null) => 0;
    public bool Has(string clip) => false;
    public float Speed(string clip) => 1;

    /// <summary>0 holds, negative plays backwards.</summary>
    public void SetSpeed(string clip, float speed) { }
    public float TimeOf(string clip) => 0;
    public void SetTime(string clip, float seconds) { }

    public void Read(TemplateNode element) { }
}
