/*
 * Counts up the dollars won, under the one of three titles that tells how the round ended. Without
 * a win the confetti and the next button are hidden, and the claim button shows its empty text
 * instead.
 */
using Windage.Ui.Hud;

namespace Windage.Ui.Results;

/// <summary>The result of a level against the clock: the gold that was shot down.</summary>
[Panel(UITag.CountDownPanel)]
public sealed class CountDownUIPanel : ResultPanel
{
    private Label ScoreText = null!;

    protected override UITag Tag => UITag.CountDownPanel;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        ScoreText = root["GoldPanel/GoldIcon/Text"].Require<Label>();
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        foreach (Currency won in currencies)
            Log.Info($"{won.type}//{won.value}");
        CountUp.Run(ScoreText, 0, Won(CurrencyType.Dollar), format: "x{0}");
        bool isCleared = Battle.targetManager is { mediator: { } battle } targets && targets.checkRoundTarget(battle.CurPlayer.curRound);
        // Order matters: a round cleared with the last bullet still counts as cleared, and time is
        // the reason only while bullets are left.
        string title = isCleared ? "AllDown" : Battle.remainingBulletCount <= 0 ? "NoBullets" : "TimeUp";
        foreach (string each in (ReadOnlySpan<string>)["AllDown", "NoBullets", "TimeUp"])
            p_root.FindDeep(each)!.Active = each == title;
        // Nothing is no feast, not worth an advert, and can't be claimed.
        bool hasWon = p_root["Confetti"].Active = p_root["Btn_Next"].Active = currencies.Any(static won => won.value > 0);
        SceneObject claim = p_root["CLAIM"];
        (claim.FindDeep("Text")!.Active, claim.FindDeep("Empty")!.Active) = (hasWon, !hasWon);
    }

    /// <summary>
    /// Worked out from the amount won, not from the label, so calls don't add up: 40 won and 3
    /// times gives x120.
    /// </summary>
    protected override void ShowRewards(int times) => ScoreText.Text = $"x{times * Won(CurrencyType.Dollar)}";
}
