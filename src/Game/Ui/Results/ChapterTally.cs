namespace Windage.Ui.Results;

/// <summary>What the player has won of the chapter that he has played through, what the next one still asks for, and where to get it.</summary>
public sealed class ChapterTally
{
    private const int PerChapter = GlobalConstans.OneChapterLevelCount, StarsOfLevel = 3;
    private const int StarsText = 50041, CrownsText = 50042, PerfectText = 50043, HuntsText = 50050;

    private readonly bool isAtEnd;

    /// <summary>Counted from 1.</summary>
    public int Chapter { get; }

    /// <summary>There is no other after it. Then everything counts that was ever won.</summary>
    public bool IsLast { get; }
    public bool IsNextOpen { get; }

    public int Stars { get; private set; }
    public int MostStars { get; private set; }
    public int Crowns { get; private set; }
    public int MostCrowns { get; private set; }
    public int Hunts { get; }
    public int MostHunts { get; }

    /// <summary>What the next chapter still asks for.</summary>
    public int WantedStars { get; }
    public int WantedHunts { get; }

    /// <summary>The first level or hunt that brings it. After the last chapter, the first hunt that isn't won, or else the first level that lacks a star, or a crown. 0 when there is none.</summary>
    public int Way { get; }

    /// <summary>Every hunt and every star is won.</summary>
    public bool HasAllStars { get; }

    /// <summary>Every level and every hunt there is, in whichever order.</summary>
    public bool IsAllWon => isAtEnd && IsLast && Hunts == MostHunts;

    /// <summary>What is missing of everything, once the last chapter is played through.</summary>
    public string Missing
    {
        get
        {
            int hunts = MostHunts - Hunts, stars = MostStars - Stars, crowns = MostCrowns - Crowns;
            return hunts > 0 ? Texts.Say(HuntsText, hunts) : stars > 0 ? Texts.Say(StarsText, stars, Way) : crowns > 0 ? Texts.Say(CrownsText, crowns) : Texts.GetLanguage(PerfectText);
        }
    }

    private string ToldKey => $"CHAPTER_END_{Chapter}" + (IsNextOpen ? "_OPEN" : !IsAllWon ? "" : Way > 0 ? "_ALL" : "_PERFECT");

    /// <summary>The player has come to the end of a chapter, or has won more there that counts: the next one has opened, the last hunt is won, or the last crown. And he wasn't told.</summary>
    public bool IsNews => isAtEnd && !Preferences.Has(ToldKey);

    public void CountAsTold() => Preferences.SetInt(ToldKey, 1);

    public ChapterTally()
    {
        (PlayerProxy player, GlobalDataSource progress, TableData tables) = (PlayerProxy.Instance, GlobalDataSource.Instance, DataManager.Instance.csvData);
        isAtEnd = player.maxlevel > 0 && player.maxlevel % PerChapter == 0;
        Chapter = Math.Max((player.maxlevel + PerChapter - 1) / PerChapter, 1);
        int last = Chapter * PerChapter;
        IsLast = !tables.ChallengeData.Has(last + 1);
        IsNextOpen = !IsLast && progress.chapter > Chapter;
        int before = IsLast ? 0 : last - PerChapter, noStar = 0, noCrown = 0, noHunt = 0;
        for (int level = 1; level <= last; level++)
            if (tables.ChallengeData.Has(level))
                Count(tables.GetChallengeDataByID(level)!, level > before, ref noStar, ref noCrown);
        int firstHunt = before > 0 ? HuntsUpTo(before) : 0;
        foreach (LevelDefine hunt in tables.Level)
        {
            if (hunt.gameType != (int)GameType.Animal || hunt.ID <= firstHunt || hunt.ID > HuntsUpTo(last))
                continue;
            MostHunts++;
            if (player.getMedal(hunt.ID) >= ShootPhase.Copper)
                Hunts++;
            else if (noHunt == 0)
                noHunt = hunt.ID;
        }
        if (IsLast)
        {
            Way = noHunt > 0 ? noHunt : noStar > 0 ? noStar : noCrown;
            HasAllStars = noHunt + noStar == 0;
            return;
        }
        if (IsNextOpen || tables.Chapter.Get(Chapter + 1) is not { } next)
            return;
        (WantedStars, WantedHunts) = (Math.Max(next.StarNumber - progress.starNumber, 0), Math.Max(next.medalNumber - progress.medalNumber, 0));
        Way = WantedStars > 0 ? noStar : WantedHunts > 0 ? GlobalDataSource.NextHunt : 0;

        int HuntsUpTo(int level) => tables.GetLevelLinkByID(level)?.AnimalLevelID ?? 0;
    }

    private void Count(ChallengeDataDefine row, bool isShown, ref int noStar, ref int noCrown)
    {
        ShootPhase medal = PlayerProxy.Instance.getMedal(row.ID);
        int stars = PlayerProxy.StarsOf(medal);
        // A crown stays won, though its level may be played against the clock by now.
        bool hasCrown = medal == ShootPhase.Crown || row is { Condition.Length: > StarsOfLevel, ConstraintType: not (int)Enum_ConstraintType.Time };
        if (stars < StarsOfLevel && noStar == 0)
            noStar = row.ID;
        if (hasCrown && medal != ShootPhase.Crown && noCrown == 0)
            noCrown = row.ID;
        if (!isShown)
            return;
        Stars += stars;
        MostStars += StarsOfLevel;
        Crowns += medal == ShootPhase.Crown ? 1 : 0;
        MostCrowns += hasCrown ? 1 : 0;
    }
}
