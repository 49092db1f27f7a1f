using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Fades and greys everything below it and decides whether touches reach it.</summary>
[Requires(typeof(UiRect))]
public sealed class UiGroup : Component
{
    /// <summary>Seconds until a player has seen what came.</summary>
    private const float Unread = 0.6f;

    private float shownAt;

    [Short("alpha", Adds = true)] public float Alpha { get; set; } = 1;

    /// <summary>0 in colour, 1 grey.</summary>
    [Short("grey", Adds = true)] public float Grey { get; set; }

    /// <summary>Off: nothing below it can be pressed, but it still covers what is behind it.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>It comes by itself, or pays where a finger has just pressed something else: for a moment no finger presses anything below it.</summary>
    [Short("unasked", Adds = true)] public bool Unasked { get; set; }

    /// <summary>What has come by itself a moment ago, no finger can have meant.</summary>
    public static bool IsUnread(SceneObject thing)
    {
        for (UiRect? at = thing.Rect; at is not null; at = at.Above)
            if (at.Group is { Enabled: true, Unasked: true } group && Time.Real - group.shownAt < Unread)
                return true;
        return false;
    }

    /// <summary>It or something above it is faded out.</summary>
    public static bool IsUnseen(SceneObject thing)
    {
        for (UiRect? at = thing.Rect; at is not null; at = at.Above)
            if (at.Group is { Enabled: true, Alpha: < 0.01f })
                return true;
        return false;
    }

    /// <summary>Off: touches fall through it and everything below it.</summary>
    public bool BlocksTouches { get; set; } = true;

    /// <summary>Pictures below it let touches through and only controls take them, as in a HUD that lies over the field.</summary>
    [Short("through", Adds = true)] public bool Through { get; set; }

    protected internal override void OnEnabled() => shownAt = Time.Real;

    internal override void OnAttached() => Object.GetOrAddRect().Group = this;
}
