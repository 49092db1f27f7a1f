namespace Windage.Profile;

/// <summary>What the profile reports to, and asks of, the folders above it. Nobody has to listen.</summary>
public sealed class ProfileLinks
{
    public static ProfileLinks Current => World.Current.Shared<ProfileLinks>();

    /// <summary>Told by how much gold changed, why, and the new balance.</summary>
    public event Action<int, string, int>? GoldChanged;

    /// <summary>Told for each weapon that becomes the player's.</summary>
    public event Action? WeaponOwned;

    /// <summary>Told the highest classic level won, when it rises.</summary>
    public event Action<int>? LevelRaised;

    /// <summary>Told how many stars and crowns a level has brought that weren't there before.</summary>
    public event Action<int, int>? MedalRaised;

    /// <summary>Told before the daily offers are refilled: the day that ends, and how often free and ad gold were taken on it.</summary>
    public event Action<string, int, int>? DailyGoldUsed;

    /// <summary>Told while the first draw of a talent can be paid and was not made.</summary>
    public event Action? FirstTalentAffordable;

    public Func<bool> IsDungeonOpen { get; set; } = static () => false;

    /// <summary>Whether an ad can pay an upgrade now: the player is past the levels without ads, and one is loaded.</summary>
    public Func<bool> IsAdReady { get; set; } = static () => false;

    internal void TellGold(int change, string reason, int balance) => GoldChanged?.Invoke(change, reason, balance);
    internal void TellWeaponOwned() => WeaponOwned?.Invoke();
    internal void TellLevelRaised(int level) => LevelRaised?.Invoke(level);
    internal void TellMedalRaised(int stars, int crowns) => MedalRaised?.Invoke(stars, crowns);
    internal void TellDailyGold(string day, int free, int ad) => DailyGoldUsed?.Invoke(day, free, ad);
    internal void TellTalentAffordable() => FirstTalentAffordable?.Invoke();
}
