namespace Windage.Profile;

public enum Hand { LeftHand, RightHand }
public enum GameMode { Watch, Play }

/// <summary>How a battle is run: the hunt, or the practice mode. (Kinds of levels are a <see cref="GameType"/>.)</summary>
public enum BattleType { TargetPractice, ActualCombat }

/// <summary>How well a battle went, medals included.</summary>
public enum ShootPhase : byte { None, Fail, Copper, Silver, Gold, Crown }

public enum WinOrLose { Win, Lose }

/// <summary>What the next battle is entered with.</summary>
public record struct PlayerParameter
{
    public int arm_id, bow_id, crosshair_id, arrow_id;

    /// <summary>The level.</summary>
    public int choosenFieldID;
    public Hand hand;
    public GameMode mode;
    public BattleType gameType;
    public int cellIndex;
    public bool isRankLv;

    /// <summary>Level items taken along.</summary>
    public List<int>? levelItemIDList;
}

/// <summary>How the last battle ended.</summary>
public record struct PlayerShootParam
{
    public int score, arrowed;
    public WinOrLose winLose;
    public ShootPhase phase;

    /// <summary>The scores that the medals ask for.</summary>
    public int GoldScore, SilverScore, CopperScore;
    public int residueBullets, combo;
    public List<Currency>? getCurrencies, allCurrencies;
    public int killEnemeys, headShot, residueHp, currlevel, targetId;
    public bool dropKey;
    public int stageId, goldItemRate;
}
