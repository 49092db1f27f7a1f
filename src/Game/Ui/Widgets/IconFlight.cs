namespace Windage.Ui.Widgets;

/// <summary>How an icon flies over the screen: off to its place, and gone with a sound where it lands.</summary>
public static class IconFlight
{
    /// <param name="icon">Hides when it has landed.</param>
    /// <param name="to">Beside the icon's present place, in the same parent.</param>
    /// <param name="seconds">On the way.</param>
    /// <param name="after">Seconds until it leaves.</param>
    /// <param name="sound">Empty for none.</param>
    public static Tween Send(SceneObject icon, Vector2 to, float seconds, float after = 0, string sound = "", Action? landed = null) =>
        Land(Tween.MoveAnchored(icon, to, seconds).After(after), icon, sound, landed);

    /// <summary>The same on a curve, with its head ahead.</summary>
    /// <param name="bends">What the way is drawn towards, near its start and near its end.</param>
    public static Tween Send(SceneObject icon, (Vector2 First, Vector2 Last) bends, Vector2 to, float seconds, string sound = "", Action? landed = null)
    {
        Vector2 from = icon.Rect!.Anchored, at = from;
        return Land(Tween.Value(0, 1, seconds, share =>
        {
            float left = 1 - share;
            Vector2 next = from * (left * left * left) + bends.First * (3 * left * left * share) + bends.Last * (3 * left * share * share) + to * (share * share * share);
            if (next != at)
                icon.LocalEuler = new Vector3(0, 0, MathF.Atan2(next.Y - at.Y, next.X - at.X) * Angles.ToDegrees);
            icon.Rect.Anchored = at = next;
        }, icon), icon, sound, landed);
    }

    private static Tween Land(Tween way, SceneObject icon, string sound, Action? landed) => way.Done(() =>
    {
        icon.Active = false;
        if (sound.Length > 0)
            SoundManager.Instance.Play(sound);
        landed?.Invoke();
    });
}
