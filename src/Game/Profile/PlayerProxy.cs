namespace Windage.Profile;

/// <summary>
/// What screens, battle and sound need to know of the player: how the next battle is entered, how the last one ended, what is muted, the levels
/// won and the medals. The last three live in usr.bin.
/// </summary>
[Modle]
public sealed class PlayerProxy : IModelNetwork
{
    private readonly LocalUserManager local = new();
    private readonly LocalUserData data;
    private PlayerParameter parameter;

    /// <summary>What was saved last.</summary>
    private LocalUser backup;

    public PlayerProxy()
    {
        data = local.load();
        backup = LocalUserCmp.CheapCopy(user);
        parameter.hand = user.hand;
    }

    private LocalUser user => data.user;

    public static PlayerProxy Instance => DataCore.Instance.getNetworkProxy<PlayerProxy>()!;

    /// <summary>The phase of the last battle, until the lobby's music has heard it.</summary>
    public ShootPhase forBGPhase { get; set; }

    public PlayerParameter param => parameter;
    public Hand curHand => parameter.hand;
    public PlayerShootParam shootParam { get; set; }

    /// <summary>Mute bits: 1 music, 2 effects.</summary>
    public short MuteType
    {
        get => user.mute;
        set
        {
            user.mute = value;
            asyncSave();
        }
    }

    /// <summary>The highest level won of each kind.</summary>
    public int maxlevel { get => user.level; set => user.level = value; }
    public int maxlevelAnimal { get => user.maxlevelAnimal; set => user.maxlevelAnimal = value; }
    public int maxLevelPractice { get => user.levelPractice; set => user.levelPractice = value; }

    public IReadOnlyDictionary<int, MedalData> GetLevelMedal => user.levelMedal;
    public ShootPhase getMedal(int level) => user.levelMedal.TryGetValue(level, out MedalData? medal) ? (ShootPhase)medal.Medal : ShootPhase.None;

    /// <summary>Called by every screen that starts a battle.</summary>
    public void create(int arm, int bow, int crosshair, int arrow, int field, Hand hand, GameMode mode, BattleType gameType, List<int>? itemIds = null,
        bool isRankLv = false, int cellIndex = 0) => parameter = new PlayerParameter
        {
            arm_id = arm, bow_id = bow, crosshair_id = crosshair, arrow_id = arrow, choosenFieldID = field, hand = hand, mode = mode, gameType = gameType,
            levelItemIDList = itemIds, isRankLv = isRankLv, cellIndex = cellIndex,
        };

    /// <summary>He has chosen what he takes along.</summary>
    public void TakeItems(List<int> itemIds) => parameter.levelItemIDList = itemIds;

    /// <summary>Back in the lobby, nothing is a battle of the dungeon, the ranking or the practice range any more.</summary>
    public void LeaveMode() => (parameter.cellIndex, parameter.isRankLv, parameter.gameType) = (0, false, BattleType.TargetPractice);

    /// <summary>Keeps level and medal of a won battle, at its end.</summary>
    public void Save()
    {
        if (shootParam.winLose != WinOrLose.Win)
            return;
        GameType? kind = KindOfLevel();
        if (kind == GameType.Animal)
            maxlevelAnimal = Math.Max(maxlevelAnimal, parameter.choosenFieldID);
        else if (kind == GameType.Common)
            RaiseLevel();
        KeepMedal(shootParam.phase);
    }

    /// <summary>The same from the result screens, which also use up the phase.</summary>
    public void changeParam(BattleType gameType)
    {
        ShootPhase phase = gameType == BattleType.TargetPractice ? shootParam.phase : ShootPhase.None;
        shootParam = shootParam with { phase = ShootPhase.None };
        if (shootParam.winLose != WinOrLose.Win)
            return;
        if (gameType == BattleType.TargetPractice && KindOfLevel() == GameType.Common)
            RaiseLevel();
        KeepMedal(phase);
    }

    /// <summary>Saves what has changed, with this frame.</summary>
    public void asyncSave()
    {
        if (LocalUserCmp.Compare(user, backup))
            return;
        backup = LocalUserCmp.CheapCopy(user);
        local.save(data);
    }

    private GameType? KindOfLevel() => (GameType?)DataManager.Instance.csvData.GetLevelByID(parameter.choosenFieldID)?.gameType;

    private void RaiseLevel()
    {
        if (parameter.choosenFieldID <= maxlevel)
            return;
        maxlevel = parameter.choosenFieldID;
        ProfileLinks.Current.TellLevelRaised(maxlevel);
    }

    private void KeepMedal(ShootPhase phase)
    {
        int level = parameter.choosenFieldID;
        ShootPhase before = getMedal(level);
        if (!user.levelMedal.ContainsKey(level) || before < phase)
            user.levelMedal[level] = new MedalData(level, (short)phase);
        asyncSave();
        if (before < phase)
            ProfileLinks.Current.TellMedalRaised(StarsOf(phase) - StarsOf(before), phase == ShootPhase.Crown ? 1 : 0);
    }

    /// <summary>All that the levels have brought.</summary>
    public (int Stars, int Crowns) CaculateCount() =>
        (user.levelMedal.Values.Sum(static m => StarsOf((ShootPhase)m.Medal)), user.levelMedal.Values.Count(static m => m.Medal == (short)ShootPhase.Crown));

    public static int StarsOf(ShootPhase phase) => Math.Clamp((int)phase - 1, 0, 3);
}
