namespace Windage.Services.State;

public sealed partial class GlobalDataSource
{
    private SceneLoad? adding;

    /// <summary>Enters a level, unless one is being entered.</summary>
    public void EnterLevel(int levelID) => EnterLevel(levelID, BattleType.TargetPractice);

    /// <param name="itemIds">Taken along by the player.</param>
    /// <param name="isRankLv">A battle of the ranking.</param>
    /// <param name="cellIndex">Its place in the dungeon; 0 for none.</param>
    public void EnterLevel(int levelID, BattleType gameType, List<int>? itemIds = null, bool isRankLv = false, int cellIndex = 0)
    {
        if (PrventMultipleCall.entry())
            return;
        UIManager.TakeOwnWeapon();
        PlayerProxy player = PlayerProxy.Instance;
        player.create(arm: 1, bow: 100, crosshair: 100, arrow: 100, levelID, player.curHand, GameMode.Play, gameType, itemIds ?? [], isRankLv, cellIndex);
        SoundManager.Instance.FadeOutSound(0, 1);
        DragProcessor.ClearAll();
        IBattleEntry battle = StateLinks.Instance.Battle;
        battle.safeReuse();
        battle.LoadBattleField(levelID, gameType);
    }

    /// <summary>Leads on from a finished level: to the lobby when a chapter has opened, else into the next level.</summary>
    public void AutoLinkNextLevel()
    {
        if (isUnLockNewChapter)
        {
            StateLinks.Instance.Battle.SwitchScene(SceneName.GameScene);
            isUnLockNewChapter = false;
            return;
        }
        EnterLevel(LevelAhead);
    }

    /// <summary>After the farthest one that was won.</summary>
    public static int NextHunt => Math.Max(PlayerProxy.Instance.maxlevelAnimal + 1, GlobalConstans.FirstHunt);

    private int LevelAhead => NextLevel() is var next && Tables.Level.Has(next) ? next : currentLevelID;

    /// <summary>The way leads back to what is won already: the player stands at the end of all that is open.</summary>
    public bool IsAtTheEnd => !isUnLockNewChapter && PlayerProxy.Instance.getMedal(LevelAhead) >= ShootPhase.Copper;

    private int NextLevel()
    {
        PlayerProxy player = PlayerProxy.Instance;
        if (Tables.GetLevelLinkByID(Math.Max(player.maxlevel, 1)) is not { } farthest || Tables.GetLevelLinkByID(currentLevelID) is not { } here)
            return currentLevelID;
        GameType? track = (GameType?)Tables.GetLevelByID(currentLevelID)?.gameType;
        if (here.CanJump != 0)
            track = player.maxlevelAnimal < farthest.AnimalLevelID ? GameType.Animal : GameType.Common;
        return track switch
        {
            GameType.Common => NextNormalLevel(player),
            GameType.Animal => NextHunt,
            _ => currentLevelID,
        };
    }

    /// <summary>Where the open chapters end, the player is sent back to a level that can earn the missing stars or medals.</summary>
    private int NextNormalLevel(PlayerProxy player)
    {
        int next = player.maxlevel + 1;
        if (next > chapter * GlobalConstans.OneChapterLevelCount)
            next = GetLackOfResources() switch
            {
                ChapterResources.Medal => GetImperfectAnimalLevelID(player.maxlevelAnimal + 1),
                ChapterResources.Star => GetImperfectNormalLevelID(next),
                _ => next,
            };
        return next == 0 ? currentLevelID : next;
    }

    /// <summary>The first level below that one without a gold medal; 0 for none.</summary>
    public int GetImperfectNormalLevelID(int maxLevel) => FirstBelow(maxLevel, GameType.Common, ShootPhase.Gold);

    /// <summary>The first animal hunt below that one which is not passed; 0 for none.</summary>
    public int GetImperfectAnimalLevelID(int maxLevel) => FirstBelow(maxLevel, GameType.Animal, ShootPhase.Copper);

    private static int FirstBelow(int maxLevel, GameType track, ShootPhase wanted)
    {
        foreach (LevelDefine row in Tables.Level)
            if (row.ID < maxLevel && row.gameType == (int)track && PlayerProxy.Instance.getMedal(row.ID) < wanted)
                return row.ID;
        return 0;
    }

    /// <summary>Brings a scene in on top of the present one, such as the arsenal. One at a time: another request meanwhile is dropped.</summary>
    /// <param name="isWanted">Asked when it could come in; it is dropped when nobody waits for it any more.</param>
    public void AdditiveLoadScene([Names<Template>("Scenes/{0}")] string sceneName, Action? callback, Func<bool>? isWanted = null)
    {
        if (adding is not { IsDone: false })
            adding = World.Current.Scenes.Load(sceneName, additive: true, _ => callback?.Invoke(), isWanted);
    }

    public void UnLoadScene(string sceneName, Action? callback)
    {
        if (World.Current.Scenes.Unload(sceneName))
            callback?.Invoke();
    }
}
