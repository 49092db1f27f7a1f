/*
 * Makes a row for each value of Ease, with its name and a coin, and starts a repeating tween of
 * 1.6 seconds on the coin.
 */
namespace Windage.DevTools.Scenes;

/// <summary>A coin for each easing, all on their way there and back in the same time.</summary>
[TestScene("Service/Tweens", Settles = 0.8f)]
public sealed class TweenScene : Component
{
    protected override void OnStart()
    {
        Studio.Look(Object, Vector3.Zero, 1);
        SceneObject canvas = new("Canvas", Object);
        canvas.Add<Canvas>();
        Ease[] all = Enum.GetValues<Ease>();
        for (int i = 0; i < all.Length; i++)
        {
            // Spreads the rows evenly from 520 down to -520: five easings would be 260 apart. It
            // takes at least two, as one alone would give 0 / 0.
            float height = 520 - i * 1040f / (all.Length - 1);
            Label name = new SceneObject($"{all[i]} name", canvas).Add<Label>();
            (name.Style, name.Text, name.Align) = ("label", all[i].ToString(), Align.Left);
            (name.Object.Rect!.SizeDelta, name.Object.Rect.Anchored) = (new(200, 40), new(-200, height));
            SceneObject coin = new($"{all[i]}", canvas);
            coin.Add<Image>().Sprite = Resources.Load<Sprite>("coin");
            (coin.Rect!.SizeDelta, coin.Rect.Anchored) = (new(44, 44), new(-50, height));
            // The height stays the same, so the coin moves only sideways, from -50 to 250.
            Tween.MoveAnchored(coin, new Vector2(250, height), 1.6f).With(all[i]).Repeating(Repeat.PingPong);
        }
    }
}
