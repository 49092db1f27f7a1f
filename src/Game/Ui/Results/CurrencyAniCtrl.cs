using Windage.Ui.Widgets;

namespace Windage.Ui.Results;

/// <summary>Pays what was won and not taken yet, and shows where it comes from: coins and diamonds fly from there to the numbers in the bar.</summary>
public sealed class CurrencyAniCtrl : Component
{
    private const float Before = 0.2f, FlyTime = 0.6f, Between = 0.1f, CountTime = 0.5f, Margin = 20;

    /// <summary>Opens where the gain comes from.</summary>
    [Child("Popup")] public ClipPlayer ani { get; set; } = null!;
    [Child("Popup/Coin")] public SceneObject trans_Coin { get; set; } = null!;
    [Child("Popup/Diamond")] public SceneObject trans_Diamond { get; set; } = null!;

    /// <summary>Hold what flies.</summary>
    [Child("Coins")] public SceneObject mCoins { get; set; } = null!;
    [Child("Diamonds")] public SceneObject mDiamonds { get; set; } = null!;

    /// <summary>The numbers in the bar, to which it flies.</summary>
    public Label? coinsTxt { get; set; }
    public Label? diamondsTxt { get; set; }

    /// <summary>Holds the bar's clips, one for each coin or diamond that lands there.</summary>
    [Hidden] public ClipPlayer? aniRoot { get; set; }

    /// <summary>How the gold in the bar is written; diamonds are few enough to be written out.</summary>
    [Hidden] public Func<int, string> Write { get; set; } = Global.CurrencyScaleConversion;

    /// <summary>How long what flies up can be read before it flies on.</summary>
    public float GetAniLength() => ani.Length("CurrencyPopupAni");

    /// <summary>Pays what waits.</summary>
    /// <param name="place">On the screen, in pixels.</param>
    public void PlayCurrencyAni(Vector2 place)
    {
        var (coins, diamonds) = (UIManager.TempCoins, UIManager.TempDiamonds);
        UIManager.HandleTempCurrency("pass challenge level gold");
        Show(place, coins, diamonds);
    }

    /// <summary>Pays so many coins and diamonds; what waits is paid with them.</summary>
    public void PlayCurrencyAni(Vector2 place, int coins, string reason, int diamonds = 0)
    {
        UIManager.HandleTempCurrency();
        Player.instance.SetDollars(Player.instance.dollars + coins, reason);
        Player.instance.SetDiamonds(Player.instance.diamonds + diamonds);
        Show(place, coins, diamonds);
    }

    private void Show(Vector2 place, int coins, int diamonds)
    {
        var (allCoins, allDiamonds) = (Player.instance.dollars, Player.instance.diamonds);
        CutShort();
        Show(coinsTxt, allCoins - coins, Write);
        Show(diamondsTxt, allDiamonds - diamonds, Global.CurrencyScaleConversion);
        if (coins == 0 && diamonds == 0)
            return;
        (trans_Coin.Active, trans_Diamond.Active) = (coins != 0, diamonds != 0);
        trans_Coin["Value"].Require<Label>().Text = $"+{Global.CurrencyScaleConversion(coins)}";
        trans_Diamond["Value"].Require<Label>().Text = $"+{Global.CurrencyScaleConversion(diamonds)}";
        string clip = diamonds == 0 ? "CurrencyPopupMoneyAni" : coins == 0 ? "CurrencyPopupDiamondAni" : "CurrencyPopupAni";
        Tween.Delay(Before, () =>
        {
            ani.Object.Active = true;
            Vector2 at = Object.Rect!.FromScreen(place);
            // A level at the map's edge would push it out of the window.
            float reach = Math.Max((Object.Rect.Size.X - trans_Coin.Parent!.Rect!.Size.X) / 2 - Margin, 0);
            ani.Object.Rect!.Anchored = at with { X = Math.Clamp(at.X, -reach, reach) };
            ani.Play(clip);
            SoundManager.Instance.Play(GlobalConstans.SE_OPEN_BOX);
        }, Object);
        float begin = Before + GetAniLength();
        OnFlyCurrency(coins, diamonds, place, begin);
        Count(coinsTxt, allCoins - coins, allCoins, begin + FlyTime, Write);
        Count(diamondsTxt, allDiamonds - diamonds, allDiamonds, begin + FlyTime, Global.CurrencyScaleConversion);
    }

    /// <summary>Makes way for the next flight; what the last one shows is paid already.</summary>
    private void CutShort()
    {
        Tween.CancelAll(Object);
        foreach (SceneObject icon in (ReadOnlySpan<SceneObject>)[.. mCoins.Children, .. mDiamonds.Children])
        {
            Tween.CancelAll(icon);
            icon.Active = false;
        }
    }

    private void OnFlyCurrency(int coins, int diamonds, Vector2 place, float begin)
    {
        OnFly(mCoins, coins, coinsTxt, place, begin, "CurrencyMoneyAni", GlobalConstans.SE_GETCURRENCY);
        OnFly(mDiamonds, diamonds, diamondsTxt, place, begin, "CurrencyMasonryAni", "");
    }

    private void OnFly(SceneObject icons, int amount, Label? target, Vector2 place, float begin, string landing, string sound)
    {
        if (amount == 0 || !target)
            return;
        for (int i = 0; i < icons.ChildCount; i++)
        {
            SceneObject icon = icons.Child(i);
            Tween.Delay(begin + i * Between, () =>
            {
                icon.Rect!.Anchored = Object.Rect!.FromScreen(place);
                icon.Active = true;
                IconFlight.Send(icon, Object.Rect!.FromScreen(target.Object.Rect!.ScreenPoint), FlyTime, sound: sound, landed: () =>
                {
                    if (aniRoot)
                        aniRoot.Play(landing);
                });
            }, Object);
        }
    }

    private void Count(Label? text, int from, int to, float begin, Func<int, string> write) =>
        Tween.Value(0, 1, CountTime, share => Show(text, (int)Math.Round(double.Lerp(from, to, share)), write), Object).After(begin);

    private static void Show(Label? text, int value, Func<int, string> write)
    {
        if (text)
            text.Text = write(value);
    }
}
