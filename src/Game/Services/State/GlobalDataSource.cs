namespace Windage.Services.State;

public enum UserGameState { Splash, Main, Game }

/// <summary>What a chapter still asks for.</summary>
public enum ChapterResources { None, Star, Medal, All }

/// <summary>What menus, battle and results share and no file keeps: the kind of level, the chapters reached, what is muted.</summary>
public sealed partial class GlobalDataSource : SingleDataClass<GlobalDataSource>
{
    private static TableData Tables => DataManager.Instance.csvData;

    /// <summary>Of the level being played; set when it is loaded.</summary>
    public GameType gameType { get; set; }

    public int currentLevelID => Global.currLevel;

    /// <summary>The kind of weapon that the level asks for.</summary>
    public WeaponType weaponType => (WeaponType)(Tables.GetLevelByID(currentLevelID)?.fittedWeapon ?? 0);

    /// <summary>Above 1 the results show a gold bonus.</summary>
    public int goldMultiple { get; set; } = 1;

    /// <summary>The level from which the result screen promises more.</summary>
    public int unlockLevel => 13;

    /// <summary>Set while a panel itself picks a weapon, so that this makes no click.</summary>
    public bool isIgnroeCallback { get; set; }

    /// <summary>The number that the last event of a promotion's clip brought.</summary>
    public int animationEventIntParameter { get; set; }

    /// <summary>Where the player is. Going into a level and out of it changes the music.</summary>
    public UserGameState gameState
    {
        get;
        set
        {
            if (field == value)
                return;
            if (value == UserGameState.Game)
                SoundManager.Instance.PlayBGM("AMB_FACTORY");
            else if (field == UserGameState.Game)
                SoundManager.Instance.PlayBGM("BGM_LOBBY");
            field = value;
        }
    }

    public event Action? EnterGameEvent;

    public void EnterGame() => EnterGameEvent?.Invoke();

    // ---- chapters

    public int starNumber { get; set; }
    public int medalNumber { get; set; }

    /// <summary>How many chapters are open.</summary>
    public int chapter { get; set; }

    /// <summary>The last progress opened a chapter, and the player has not been led there yet.</summary>
    public bool isUnLockNewChapter { get; set; }

    public void UpdateUseProgress(int starNumberOffset, int medalNumberOffset)
    {
        starNumber += starNumberOffset;
        medalNumber += medalNumberOffset;
        SetChapter();
    }

    /// <summary>Opens all chapters up to the first whose conditions are not met; an open one stays open.</summary>
    public void SetChapter()
    {
        int reached = 0;
        foreach (ChapterDefine row in Tables.Chapter)
        {
            if (starNumber < row.StarNumber || medalNumber < row.medalNumber)
                break;
            reached++;
        }
        if (chapter >= reached)
        {
            isUnLockNewChapter = false;
            return;
        }
        chapter = reached;
        isUnLockNewChapter |= reached >= 2;
    }

    /// <summary>What the next chapter lacks; nothing when there is none.</summary>
    public ChapterResources GetLackOfResources() => Tables.GetChapterByID(chapter + 1) switch
    {
        { } next when starNumber < next.StarNumber => ChapterResources.Star,
        { } next when medalNumber < next.medalNumber => ChapterResources.Medal,
        _ => ChapterResources.None,
    };

    /// <summary>Whether weak spots count in this level.</summary>
    public bool HasVulnerability => !StateLinks.Instance.IsOpenVulnerabilityLimit() || currentLevelID >= GlobalConstans.OpenVulnerabilityLevel;

    /// <summary>The first level from which the way leads on to animal hunts; −1 when none does.</summary>
    public int minAnimalOpenLevel
    {
        get
        {
            foreach (LevelLinkDefine row in Tables.LevelLink)
                if (row.CanJump == 1)
                    return row.ID;
            return -1;
        }
    }

    // ---- sound

    public MuteType muteType
    {
        get => SoundManager.Instance.Muted;
        set => SoundManager.Instance.Muted = value;
    }

    /// <summary>Silences these kinds, or lets them sound again if all of them were silent.</summary>
    public void SetMuteType(MuteType muteType, bool isClear)
    {
        if (isClear)
            this.muteType = this.muteType.set(muteType);
        else if (this.muteType.check(muteType))
            this.muteType = this.muteType.clear(muteType);
        if (muteType == MuteType.BG)
            GamePlayFSM.Instance.handleStateChg(new StateParam<GameState> { obj = (short)(isClear ? 1 : 0) }, GameState.MuteChanged);
    }

    /// <summary>Nothing is heard until <see cref="PlaySound"/>, while an ad is shown; what the player has muted stays as it is.</summary>
    public void PauseSound() => SoundEngine.Instance.Silent = true;

    public void PlaySound() => SoundEngine.Instance.Silent = false;
}
