/*
 * Holds one typed table in each public field and the same tables once more in All, for code that
 * treats them alike, such as reading, checking and clearing. The constructor builds All by
 * reflection and hands the tables one common logger; Deserialize makes a new set and has it filled
 * through All. The getters at the end pass straight on to Table.Get, while Phrase searches
 * Language by its English text through an index made on the first call, so Language must be filled
 * before that.
 */
using System.Reflection;

namespace Windage.Config.Tables;

/// <summary>All tables of the game. Everybody shares the rows and only reads them. The order in which they are declared is the file format.</summary>
public sealed class TableData
{
    /// <summary>
    /// GetFields promises no order, so the fields are sorted by metadata token, which follows their
    /// declaration. It returns public fields only, which keeps this one and phrases out; a public
    /// field that is no Table would fail the cast in the constructor.
    /// </summary>
    private static readonly FieldInfo[] Fields = [.. typeof(TableData).GetFields().OrderBy(static field => field.MetadataToken)];

    /// <summary>
    /// Moving or inserting a line in this list shifts the tables in All, and with them what the
    /// reader expects in a file. Each table takes its name from its row class, less the last six
    /// letters, "Define", and RowOfAttribute refers to it by that name.
    /// </summary>
    public readonly Table<AnimalProfileDefine> AnimalProfile = new();
    public readonly Table<BirdFlockDefine> BirdFlock = new();
    public readonly Table<BirdInfoDefine> BirdInfo = new();
    public readonly Table<CameraAniamtionDefine> CameraAniamtion = new();
    public readonly Table<ChallengeDataDefine> ChallengeData = new();
    public readonly Table<ChapterDefine> Chapter = new();
    public readonly Table<CountryDataDefine> CountryData = new();
    public readonly Table<DungonInfoDefine> DungonInfo = new();
    public readonly Table<DungonKindsDefine> DungonKinds = new();
    public readonly Table<DungonMapDefine> DungonMap = new();
    public readonly Table<EffectDefine> Effect = new();
    public readonly Table<FieldDataDefine> FieldData = new();
    public readonly Table<FieldShapeDataDefine> FieldShapeData = new();
    public readonly Table<GameConfigDefine> GameConfig = new();
    public readonly Table<GameMateDefine> GameMate = new();
    public readonly Table<GunAudioTypeDefine> GunAudioType = new();
    public readonly Table<LanguageDefine> Language = new();
    public readonly Table<LevelDefine> Level = new();
    /// <summary>
    /// Shares its keys with Level: GoalRules takes the ID of a condition for the ID of the level it
    /// belongs to.
    /// </summary>
    public readonly Table<LevelConditionDefine> LevelCondition = new();
    public readonly Table<LevelLinkDefine> LevelLink = new();
    public readonly Table<MateEquipmentDefine> MateEquipment = new();
    public readonly Table<MobileInfoDefine> MobileInfo = new();
    public readonly Table<RankingDataDefine> RankingData = new();
    public readonly Table<RankRobotDefine> RankRobot = new();
    public readonly Table<RankRoundDefine> RankRound = new();
    public readonly Table<RewardDatasDefine> RewardDatas = new();
    public readonly Table<RoundTargetDefine> RoundTarget = new();
    public readonly Table<RouteDefine> Route = new();
    public readonly Table<SceneObjectDefine> SceneObject = new();
    public readonly Table<TalentDefine> Talent = new();
    public readonly Table<TalentNumDefine> TalentNum = new();
    public readonly Table<TargetDataDefine> TargetData = new();
    public readonly Table<TargetEffectConfigureDefine> TargetEffectConfigure = new();
    public readonly Table<TargetGroupDefine> TargetGroup = new();
    public readonly Table<TargetTypeDefine> TargetType = new();
    public readonly Table<TaskDefine> Task = new();
    public readonly Table<TaskAwardDefine> TaskAward = new();
    public readonly Table<TreasureBoxDefine> TreasureBox = new();
    public readonly Table<WeaponDefine> Weapon = new();
    public readonly Table<WeaponPartDefine> WeaponPart = new();
    public readonly Table<WeaponPropertyDefine> WeaponProperty = new();

    public TableData()
    {
        // Field initialisers run before this body, so all tables exist by now. All holds the same
        // objects as the fields, and rows added through it show up in the typed tables.
        All = Array.ConvertAll(Fields, field => (Table)field.GetValue(this)!);
        foreach (Table table in All)
            table.Logger = TableLogger;
    }

    /// <summary>The tables that a file holds; an <see cref="InvalidDataException"/> says why it can't be read.</summary>
    public static TableData Deserialize(ReadOnlySpan<byte> file)
    {
        // A new set for each file: when reading throws, the caller gets no half-filled tables, and
        // a set in use stays as it was.
        TableData tables = new();
        TableReader.Read(file, tables.All);
        return tables;
    }

    /// <summary>
    /// One for each set of tables. The tables hold this very object, so a target added later hears
    /// their failed look-ups too.
    /// </summary>
    public TableLogger TableLogger { get; } = new();

    /// <summary>
    /// In the order of the fields. TableCheck also searches it by name.
    /// </summary>
    public Table[] All { get; }

    /// <summary>Table files carry it: those of another build may have other columns.</summary>
    public static string GetBuildID() => "d41d8cd98f00b204e9800998ecf8427e";

    /// <summary>
    /// Empties the tables but keeps the objects, so whoever holds one of them sees it without rows.
    /// </summary>
    public void Clear()
    {
        foreach (Table table in All)
            table.Clear();
    }

    /// <summary>
    /// Null until Phrase is first called.
    /// </summary>
    private Dictionary<string, LanguageDefine>? phrases;

    /// <summary>The text with these English words, in small letters or capitals.</summary>
    public LanguageDefine? Phrase(string english)
    {
        // Made on demand, so a game that never asks for a phrase doesn't pay for the index.
        if (phrases is null)
        {
            // The comparer makes "Play" and "PLAY" one key; the count spares the dictionary from
            // growing.
            phrases = new Dictionary<string, LanguageDefine>(Language.Count, StringComparer.OrdinalIgnoreCase);
            // TryAdd lets the first row in file order win where Add would throw: if row 4 says
            // "Play" and row 9 "PLAY", Phrase("play") gives row 4.
            foreach (LanguageDefine row in Language)
                phrases.TryAdd(row.en, row);
        }
        // Unlike Table.Get, a miss here writes nothing to the log.
        return phrases.GetValueOrDefault(english);
    }

    // Each gives the row with that key, else the one passed along, else none.

    public AnimalProfileDefine? GetAnimalProfileByID(int id, AnimalProfileDefine? def = null) => AnimalProfile.Get(id, def);
    /// <summary>
    /// A miss is logged only when def is null and somebody listens; with a def the caller gets that
    /// back in silence. The end of the logged name comes from the table's first column, not from
    /// the method called.
    /// </summary>
    public BirdFlockDefine? GetBirdFlockByID(int id, BirdFlockDefine? def = null) => BirdFlock.Get(id, def);
    public BirdInfoDefine? GetBirdInfoByID(int id, BirdInfoDefine? def = null) => BirdInfo.Get(id, def);
    public CameraAniamtionDefine? GetCameraAniamtionByID(int id, CameraAniamtionDefine? def = null) => CameraAniamtion.Get(id, def);
    /// <summary>
    /// The rules look this up with a level's own ID, and its FieldID leads on to FieldData.
    /// </summary>
    public ChallengeDataDefine? GetChallengeDataByID(int id, ChallengeDataDefine? def = null) => ChallengeData.Get(id, def);
    public ChapterDefine? GetChapterByID(int id, ChapterDefine? def = null) => Chapter.Get(id, def);
    public CountryDataDefine? GetCountryDataByid(int id, CountryDataDefine? def = null) => CountryData.Get(id, def);
    /// <summary>
    /// Dungeon cells count from 1: cell id has its entry at id - 1 in the mapContent of a DungonMap
    /// row, and openNumber lists the cells that can follow.
    /// </summary>
    public DungonInfoDefine? GetDungonInfoByID(int id, DungonInfoDefine? def = null) => DungonInfo.Get(id, def);
    public DungonKindsDefine? GetDungonKindsByID(int id, DungonKindsDefine? def = null) => DungonKinds.Get(id, def);
    /// <summary>
    /// DungeonRules wants the keys 1 to 10 here once the table has any rows.
    /// </summary>
    public DungonMapDefine? GetDungonMapByID(int id, DungonMapDefine? def = null) => DungonMap.Get(id, def);
    public EffectDefine? GetEffectByID(int id, EffectDefine? def = null) => Effect.Get(id, def);
    public FieldDataDefine? GetFieldDataByID(int id, FieldDataDefine? def = null) => FieldData.Get(id, def);
    /// <summary>
    /// The last step from a level to its scene: FieldShapeID of a FieldData row is the key, and
    /// ResourceName names the scene.
    /// </summary>
    public FieldShapeDataDefine? GetFieldShapeDataByID(int id, FieldShapeDataDefine? def = null) => FieldShapeData.Get(id, def);
    public GameConfigDefine? GetGameConfigByid(int id, GameConfigDefine? def = null) => GameConfig.Get(id, def);
    public GameMateDefine? GetGameMateByID(int id, GameMateDefine? def = null) => GameMate.Get(id, def);
    public GunAudioTypeDefine? GetGunAudioTypeByID(int id, GunAudioTypeDefine? def = null) => GunAudioType.Get(id, def);
    /// <summary>
    /// Finds a text by its number; Phrase finds the same rows by their English words.
    /// </summary>
    public LanguageDefine? GetLanguageByid(int id, LanguageDefine? def = null) => Language.Get(id, def);
    public LevelDefine? GetLevelByID(int id, LevelDefine? def = null) => Level.Get(id, def);
    public LevelConditionDefine? GetLevelConditionByID(int id, LevelConditionDefine? def = null) => LevelCondition.Get(id, def);
    public LevelLinkDefine? GetLevelLinkByID(int id, LevelLinkDefine? def = null) => LevelLink.Get(id, def);
    public MateEquipmentDefine? GetMateEquipmentByID(int id, MateEquipmentDefine? def = null) => MateEquipment.Get(id, def);
    public MobileInfoDefine? GetMobileInfoByID(int id, MobileInfoDefine? def = null) => MobileInfo.Get(id, def);
    public RankingDataDefine? GetRankingDataByID(int id, RankingDataDefine? def = null) => RankingData.Get(id, def);
    public RankRobotDefine? GetRankRobotByid(int id, RankRobotDefine? def = null) => RankRobot.Get(id, def);
    public RankRoundDefine? GetRankRoundByid(int id, RankRoundDefine? def = null) => RankRound.Get(id, def);
    public RewardDatasDefine? GetRewardDatasByID(int id, RewardDatasDefine? def = null) => RewardDatas.Get(id, def);
    public RoundTargetDefine? GetRoundTargetByID(int id, RoundTargetDefine? def = null) => RoundTarget.Get(id, def);
    public RouteDefine? GetRouteByID(int id, RouteDefine? def = null) => Route.Get(id, def);
    public SceneObjectDefine? GetSceneObjectByID(int id, SceneObjectDefine? def = null) => SceneObject.Get(id, def);
    public TalentDefine? GetTalentByID(int id, TalentDefine? def = null) => Talent.Get(id, def);
    public TalentNumDefine? GetTalentNumByID(int id, TalentNumDefine? def = null) => TalentNum.Get(id, def);
    /// <summary>
    /// Child in these rows holds further keys of this same table, joined by "#".
    /// </summary>
    public TargetDataDefine? GetTargetDataByID(int id, TargetDataDefine? def = null) => TargetData.Get(id, def);
    public TargetEffectConfigureDefine? GetTargetEffectConfigureByID(int id, TargetEffectConfigureDefine? def = null) => TargetEffectConfigure.Get(id, def);
    public TargetGroupDefine? GetTargetGroupByID(int id, TargetGroupDefine? def = null) => TargetGroup.Get(id, def);
    public TargetTypeDefine? GetTargetTypeByID(int id, TargetTypeDefine? def = null) => TargetType.Get(id, def);
    public TaskDefine? GetTaskByID(int id, TaskDefine? def = null) => Task.Get(id, def);
    public TaskAwardDefine? GetTaskAwardByID(int id, TaskAwardDefine? def = null) => TaskAward.Get(id, def);
    public TreasureBoxDefine? GetTreasureBoxByid(int id, TreasureBoxDefine? def = null) => TreasureBox.Get(id, def);
    public WeaponDefine? GetWeaponByid(int id, WeaponDefine? def = null) => Weapon.Get(id, def);
    public WeaponPartDefine? GetWeaponPartByid(int id, WeaponPartDefine? def = null) => WeaponPart.Get(id, def);
    /// <summary>
    /// The muzzle, trigger, scope and magazine lists of a weapon hold keys of this table. Several
    /// rows may share a propertyType, which is why GoalRules takes the highest value among them.
    /// </summary>
    public WeaponPropertyDefine? GetWeaponPropertyByID(int id, WeaponPropertyDefine? def = null) => WeaponProperty.Get(id, def);
}
