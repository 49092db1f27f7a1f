using Windage.Rewards.Weapons;

namespace Windage.Rewards;

/// <summary>What was won in one go. It is the player's before any of it is shown, so nothing is lost however he leaves.</summary>
/// <param name="reason">Of the gold, for reports.</param>
public sealed class WonPrizes(string reason)
{
    /// <param name="Prize">What it shows.</param>
    /// <param name="Before">How much of it the player had.</param>
    public readonly record struct Card(RewardItemData Prize, int Before);

    /// <summary>Weapons whose pieces are all there now; each is shown once.</summary>
    private readonly Queue<int> MaxRewardWeapon = [];

    public List<Card> Cards { get; } = [];

    /// <summary>A weapon of which nothing is missing any more is the player's at once; others he may buy then.</summary>
    public bool GivesWhole { get; init; }

    public void Add(RewardItemData prize)
    {
        Cards.Add(new Card(prize, CardItem.Held(prize)));
        GetWeaponReward(prize);
    }

    /// <summary>All of it once more.</summary>
    public void Double()
    {
        foreach (Card card in Cards)
            GetWeaponReward(card.Prize);
    }

    private void GetWeaponReward(RewardItemData prize)
    {
        if (Prizes.Grant(prize, reason) is not (> 0 and var weapon) || MaxRewardWeapon.Contains(weapon))
            return;
        MaxRewardWeapon.Enqueue(weapon);
        if (GivesWhole)
            Player.instance.SetWeaponOwn(weapon);
    }

    /// <summary>Each weapon whose pieces are all there now, one after another; then goes on.</summary>
    public void PresentWhole(Action then)
    {
        if (!MaxRewardWeapon.TryDequeue(out int weapon) || RewardWeaponPanel.Open(() => PresentWhole(then)) is not { } panel)
            then();
        else if (Player.instance.IsWeaponOwn(weapon))
            panel.OnInitDirect(weapon);
        else
            panel.OnInit(weapon);
    }
}
