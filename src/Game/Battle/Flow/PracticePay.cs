namespace Windage.Battle.Flow;

/// <summary>What a battle of the practice range pays, and for what. It is the player's as soon as the battle is over.</summary>
/// <param name="Level">Only for a win; the first one pays more.</param>
public readonly record struct PracticePay(int Kills, int HeadShots, int Life, int Level)
{
    private const int AKill = 4, AHeadShot = 3;

    /// <summary>Points of life that are worth a piece of gold.</summary>
    private const int LifeForOne = 2;

    public int Sum => Kills + HeadShots + Life + Level;

    public static PlayerShootParam Settle(BattlePlayerInfo player, LevelDefine level, bool won)
    {
        PlayerProxy profile = PlayerProxy.Instance;
        bool isFirst = level.realID > profile.maxLevelPractice;
        PracticePay pay = new(player.kill * AKill, player.headShot * AHeadShot, won ? player.curHp / LifeForOne : 0, won ? level.coinsStar1 + (isFirst ? level.FirstGold : 0) : 0);
        Player.instance.SetDollars(Player.instance.dollars + pay.Sum, "practice");
        if (won && player.weapon is { } weapon)
            Player.instance.OnWeaponUpgradeComplete(weapon.id);
        if (won && isFirst)
        {
            profile.maxLevelPractice = level.realID;
            profile.asyncSave();
        }
        return new PlayerShootParam
        {
            winLose = won ? WinOrLose.Win : WinOrLose.Lose, phase = won ? ShootPhase.Silver : ShootPhase.Fail, residueHp = player.curHp, currlevel = level.ID,
            killEnemeys = player.kill, headShot = player.headShot, getCurrencies = [new() { value = pay.Kills }, new() { value = pay.HeadShots }, new() { value = pay.Life }, new() { value = pay.Level }],
        };
    }

    /// <summary>As the battle that ended last has paid.</summary>
    public static PracticePay Of(in PlayerShootParam result) =>
        result.getCurrencies is [var kills, var heads, var life, var level] ? new PracticePay(kills.value, heads.value, life.value, level.value) : default;
}
