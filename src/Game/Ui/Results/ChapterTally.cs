namespace Windage.Ui.Results;

/// <summary>What a player has won of a chapter, and where to find the rest.</summary>
public sealed class ChapterTally
{
    private const int StarsOfLevel = 3;

    public int Stars { get; }
    public int MostStars { get; }
    public int Crowns { get; }
    public int MostCrowns { get; }
    public int Hunts { get; }
    public int MostHunts { get; }

    /// <summary>The first level that lacks a star, or else a crown; 0 when everything is won.</summary>
    public int Imperfect { get; }

    public int Chapter { get; }

    private int Won => Stars + Crowns + Hunts;
    private string ToldKey => $"CHAPTER_END_{Chapter}";

    /// <summary>Something was won since the player was last told.</summary>
    public bool IsNews => Won > Preferences.GetInt(ToldKey, 0);

    public void CountAsTold() => Preferences.SetInt(ToldKey, Won);

    /// <summary>Of the farthest chapter that is open.</summary>
    public ChapterTally() : this(Math.Max(GlobalDataSource.Instance.chapter, 1))
    {
    }

    public ChapterTally(int chapter)
    {
        Chapter = chapter;
        TableData tables = DataManager.Instance.csvData;
        int last = chapter * GlobalConstans.OneChapterLevelCount, before = last - GlobalConstans.OneChapterLevelCount, noCrown = 0;
        for (int level = before + 1; level <= last; level++)
        {
            if (tables.GetChallengeDataByID(level) is not { } row)
                continue;
            ShootPhase medal = PlayerProxy.Instance.getMedal(level);
            int stars = Math.Clamp((int)medal - (int)ShootPhase.Fail, 0, StarsOfLevel);
            bool hasCrown = row is { Condition.Length: > StarsOfLevel, ConstraintType: not (int)Enum_ConstraintType.Time };
            Stars += stars;
            MostStars += StarsOfLevel;
            MostCrowns += hasCrown ? 1 : 0;
            Crowns += medal == ShootPhase.Crown ? 1 : 0;
            if (stars < StarsOfLevel && Imperfect == 0)
                Imperfect = level;
            if (hasCrown && medal != ShootPhase.Crown && noCrown == 0)
                noCrown = level;
        }
        if (Imperfect == 0)
            Imperfect = noCrown;
        int firstHunt = before > 0 ? HuntsUpTo(before) : 0;
        foreach (LevelDefine hunt in tables.Level)
        {
            if (hunt.gameType != (int)GameType.Animal || hunt.ID <= firstHunt || hunt.ID > HuntsUpTo(last))
                continue;
            MostHunts++;
            Hunts += PlayerProxy.Instance.getMedal(hunt.ID) >= ShootPhase.Copper ? 1 : 0;
        }

        int HuntsUpTo(int level) => tables.GetLevelLinkByID(level)?.AnimalLevelID ?? 0;
    }
}
