/*
 * Passes the outcome of each shot to the crown strip, or in a dungeon to the player's score. Init
 * must come first: it decides whether there is a crown and stores the weapon type that ShowHeart
 * and showCurrentScore rely on.
 */
namespace Windage.Ui.Hud.Pieces;

/// <summary>Tells the crown strip what the score and the shots mean to it. Score and stars stand in the battle's panel.</summary>
public sealed class ScoreInfo : Component, IScoreBar
{
    private bool hasCrown, isHitMate;
    private WeaponType type;

    public CrownAccessInfo crownAccessInfo { get; set; } = null!;

    public void Init(int lowest, int top, int copper, int silver, int gold, int level, bool hasCrown)
    {
        this.hasCrown = hasCrown;
        crownAccessInfo.Object.Active = hasCrown;
        if (hasCrown)
            type = crownAccessInfo.Init(level);
    }

    public void ShowHeart()
    {
        if (hasCrown && type.IsRifle())
            crownAccessInfo.go_heart.Active = true;
    }

    public void showCurrentScore(BattlePlayerInfo player, bool isBelleDie)
    {
        if (BattleMode.Current is DungeonBattle)
        {
            // Only the first such hit lifts a negative score, say -50 to 0. isHitMate then stays
            // set, so later ones leave the score alone.
            if (isBelleDie && !isHitMate)
                player.curScore = Math.Max(player.curScore, 0);
            isHitMate |= isBelleDie;
        }
        else if (hasCrown && BattleMode.Current is not RankedBattle && !UIManager.isNewCrownSettle)
        {
            crownAccessInfo.OnShootFinished(type, isBelleDie);
        }
    }
}
