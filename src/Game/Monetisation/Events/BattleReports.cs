/*
 * Hands battle events on without keeping any state. Most go to GMS, either under a GameEvent or
 * through its own methods for level starts and ads, while mission events go straight to
 * EventRecorder as reports for the game's event table.
 */
namespace Windage.Monetisation.Events;

/// <summary>Passes on what battles report.</summary>
public sealed class BattleReports : IBattleReports
{
    public void LogWeaponUse(int weaponId) => GMS.instance.Log(GameEvent.LogWeaponUse, weaponId);
    /// <summary>
    /// The level comes first here, but the weapon comes first in OnWeaponPowerup. Both are ints, so
    /// the compiler would not notice a swap.
    /// </summary>
    public void LogChangeWeapon(int level, int weaponId) => GMS.instance.Log(GameEvent.LogChangeWeapon, level, weaponId);
    public void HitVulnerability(string animal, int levelId) => GMS.instance.Log(GameEvent.HitVulnerability, animal, levelId);
    public void HitNormal(string animal, int levelId) => GMS.instance.Log(GameEvent.HitNormal, animal, levelId);
    public void Horsehoney(int levelId, bool killed) => GMS.instance.Log(GameEvent.Horsehoney, levelId, killed);
    public void AnimalAttackDeath(int levelId, int targetId) => GMS.instance.Log(GameEvent.AnimalAttackDeath, levelId, targetId);
    public void LogLevelStart(int levelId) => GMS.instance.LogLevelStart(levelId);
    public void LogLevelLeftBullet(int levelId, int used) => GMS.instance.Log(GameEvent.LogLevelLeftBullet, levelId, used);
    public void OnConsumeLevelItem(int itemId, int levelId) => GMS.instance.Log(GameEvent.OnConsumeLevelItem, itemId, levelId);
    public void OnOpenLevelItemViewAD(int itemId, int levelId) => GMS.instance.Log(GameEvent.OnOpenLevelItemViewAD, itemId, levelId);
    public void OnWatchLevelItemAD(int itemId, int levelId) => GMS.instance.Log(GameEvent.OnWatchLevelItemAD, itemId, levelId);
    public void OnNoItemEnterLevel(int levelId) => GMS.instance.Log(GameEvent.OnNoItemEnterLevel, levelId);
    public void OnUnuseItemEnterLevel(int levelId) => GMS.instance.Log(GameEvent.OnUnuseItemEnterLevel, levelId);
    public void LogAdInBattle() => GMS.instance.LogInterstitialAd(InterstitialAdType.IN_BATTLE);
    /// <summary>
    /// Passes on whether the ad was watched, which LogAdForBullets does not tell.
    /// </summary>
    public void LogAdToGoOn(bool watched) => GMS.instance.LogRewardedAd(GMSExt.REWARDEDAD_TAG_FAILURE_BULLETS, RewardedAdType.REVIVE, watched);
    public void LogAdForBullets() => GMS.instance.LogRewardedAd(GMSExt.REWARDEDAD_TAG_DUNGEON_BULLET, RewardedAdType.DungeonBullet);
    public void LogWeaponPurchase(int weaponId) => GMS.instance.Log(GameEvent.LogWeaponPurchase, weaponId);
    public void OnWeaponPowerup(int weaponId, int level) => GMS.instance.Log(GameEvent.OnWeaponPowerup, weaponId, level);
    public void MissionBegin(string mission) => Tell("MissionBegin", ("mission", mission));
    public void MissionCompleted(string mission) => Tell("MissionCompleted", ("mission", mission));
    /// <summary>
    /// Only a failure carries a second value: mission "a" failing for reason "b" gives the pairs
    /// mission=a and reason=b.
    /// </summary>
    public void MissionFailed(string mission, string reason) => Tell("MissionFailed", ("mission", mission), ("reason", reason));

    /// <summary>
    /// Keeps the pairs in the order given and casts each text to object to fit the report's value
    /// type. Unlike the attribution reports, these get no session values and no token from the
    /// settings.
    /// </summary>
    private static void Tell(string what, params (string Key, string Value)[] values) =>
        EventRecorder.Instance.Log(new Report(EventTable.Game, what, [.. values.Select(static pair => KeyValuePair.Create(pair.Key, (object)pair.Value))]));
}
