namespace Windage.Ui.Hud;

/// <summary>The one hand that points at a button until the player has found it.</summary>
public static class FingerGuide
{
    /// <summary>It comes from the right, or mirrored from the left.</summary>
    public enum FingerDirection { Left, Right }

    private static readonly PerGame<SceneObject?> Hand = new(static () => null);

    public static void ShowGuideHand(SceneObject guideParent, Vector3 pos, FingerDirection dir, bool isWorldPos)
    {
        SceneObject? hand = Hand.Value;
        if (!hand)
            Hand.Value = hand = Resources.Load<Template>("UnPack/FingerGuide")?.Instantiate(guideParent);
        if (!hand)
            return;
        hand.SetParent(guideParent, keepWorld: false);
        if (isWorldPos)
            hand.Position = pos;
        else
            hand.LocalPosition = pos;
        hand.LocalScale = dir == FingerDirection.Left ? new Vector3(-1, 1, 1) : Vector3.One;
    }

    public static void CloseGuid()
    {
        if (Hand.Value is { } hand && hand)
            hand.Destroy();
        Hand.Value = null;
    }
}
