/*
 * Anchors its rectangle to the whole parent and insets it by the notches, again whenever notches
 * or window size change.
 */
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Stretches over its parent as far as notches and rounded corners allow.</summary>
[Requires(typeof(UiRect))]
public sealed class SafeArea : Component
{
    private (Vector4, int, int) seen;

    protected internal override void OnEnabled() => LateTick();

    protected internal override void LateTick()
    {
        var now = (Screen.Notches, Screen.Width, Screen.Height);
        // Without a canvas, seen stays as it was, so the next tick tries again.
        if (seen == now || Object.Rect!.OnCanvas is not { } canvas)
            return;
        seen = now;
        // Pixels become canvas units, in the order left, top, right, bottom.
        Vector4 taken = Screen.Notches / canvas.Scale;
        UiRect rect = Object.Rect;
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(taken.X, taken.W), new Vector2(-taken.Z, -taken.Y));
    }
}
