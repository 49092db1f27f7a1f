/*
 * Shows a gain for a moment. Both ways in call Make, which builds the tip under the canvas, fills
 * it and starts its clip, or gives null without a canvas or template. The clip's length then sets
 * how long the tip lives, and the tween that moves it destroys it at the end.
 */
namespace Windage.Ui.Hud.LevelItems;

/// <summary>"+5" with a heart or a coin: over a target, or anywhere on the screen. It rises and is gone.</summary>
public sealed class ItemTips : Component
{
    public enum TipsType { Heart, Gold }

    private const string FloatText = "FloatTextAni";
    private const float Away = 0.4f, Rises = 8 * 12, Drop = 50;

    [Child("Row/Icon")] public Image currencyImg { get; set; } = null!;
    [Child("Row/Text")] public Label currencyVaule { get; set; } = null!;
    public ClipPlayer ani { get; set; } = null!;

    /// <summary>Stays over the target, wherever that is seen.</summary>
    public static void ShowItemTips(TipsType type, int amount, TargetObject target, Canvas? canvas)
    {
        if (Make(type, amount, canvas) is not { } tip)
            return;
        // Read once, so the tip keeps to this point even if the target moves; the tween projects
        // it anew at each step, as the view may turn.
        Vector3 hitPos = target.m_objShape.Position;
        float length = tip.ani.Length(FloatText);
        Tween.Value(0, length + Away, length + Away, since =>
        {
            // 0 while the clip plays, then up to 1 over 0.4 seconds. Squared, it makes the rise
            // start slowly: at 0.5 the tip is 24 up, at the end 96.
            float share = Math.Max(since - length, 0) / Away;
            tip.Object.LocalPosition = new Vector3(canvas!.FromWorld(hitPos, BattleDataSource.Instance.seenThrough) + new Vector2(0, share * share * Rises), 0);
        }, tip.Object).Done(() => tip.Object.Destroy());
    }

    /// <summary>Rises to a place on the screen.</summary>
    public static void ShowItemTipsInUI(TipsType type, int amount, Vector3 position, Canvas? canvas)
    {
        if (Make(type, amount, canvas) is not { } tip)
            return;
        // Starts 50 below the given place and gets there as the clip ends.
        tip.Object.LocalPosition = position - new Vector3(0, Drop, 0);
        Tween.MoveLocal(tip.Object, position, tip.ani.Length(FloatText)).Done(() => tip.Object.Destroy());
    }

    private static ItemTips? Make(TipsType type, int amount, Canvas? canvas)
    {
        if (!canvas || Resources.Load<Template>("Prefabs/Effect/ItemTips")?.Instantiate(canvas.Object).Get<ItemTips>() is not { } tip)
            return null;
        tip.SetItemInfo(type, amount);
        tip.ani.Play(FloatText);
        return tip;
    }

    public void SetItemInfo(TipsType type, int amount)
    {
        currencyImg.Sprite = Items.Icon(type == TipsType.Heart ? "heart" : "coin");
        currencyVaule.Text = $"+{amount}";
    }
}
