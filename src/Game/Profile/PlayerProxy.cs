namespace Windage.Profile;

/// <summary>
/// What screens, battle and sound need to know of the player: how the next battle is entered, how the last one ended, what is muted, the levels
/// won and the medals. The last three live in usr.bin, which the worker writes.
/// </summary>
[Modle]
public sealed class PlayerProxy : IModelNetwork
{
    private readonly LocalUserManager local = new();
    private readonly LocalUser user;
    private PlayerParameter parameter;

    /// <summary>What was last given to the worker to write; none when it failed.</summary>
    private volatile LocalUser? backup;

    public PlayerProxy()
    {
        user = local.load().user;
        backup = LocalUserCmp.CheapCopy(user);
        parameter.hand = user.hand;
    }

    public static PlayerProxy Instance => DataCore.Instance.getNetworkProxy<PlayerProxy>()!;

    /// <summary>The phase of the last battle, until the lobby's music has heard it.</summary>
    public ShootPhase forBGPhase { get; set; }

    public PlayerParameter param => parameter;
    public Hand curHand => parameter.hand;
    public PlayerShootParam shootParam { get; set; }

    /// <summary>Mute bits: 1 music, 2 effects.</summary>
    public short MuteType { get => user.mute; set => user.mute = value; }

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

    /// <summary>Writes what changed, then calls back: on the worker's thread, or at once when there is nothing to write.</summary>
    public void asyncSave(Action? done = null)
    {
        if (backup is { } written && LocalUserCmp.Compare(user, written))
        {
            done?.Invoke();
            return;
        }
        LocalUser copy = backup = LocalUserCmp.CheapCopy(user);
        AsyncTask.Instance.RunInTurn(() =>
        {
            // What could not be written is offered again by the next save.
            if (!local.save(new LocalUserData { user = copy }))
                backup = null;
            done?.Invoke();
        });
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
        if (!user.levelMedal.TryGetValue(level, out MedalData? medal) || medal.Medal < (short)phase)
            user.levelMedal[level] = new MedalData(level, (short)phase);
        asyncSave();
    }
}
