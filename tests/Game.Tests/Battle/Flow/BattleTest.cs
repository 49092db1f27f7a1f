namespace Windage.Tests.Battle.Flow;

/// <summary>A battle on the shipped tables, with its targets but without field and weapon: its shots are written down, not fired.</summary>
public abstract class BattleTest : GameTest, IAds
{
    protected const int Deadly = 1000;

    protected ShootMediator Battle { get; private set; } = null!;
    protected BattlePlayerInfo State => Battle.CurPlayer;
    protected static BattleDataSource Shown => BattleDataSource.Instance;
    protected static PlayerShootParam Result => PlayerProxy.Instance.shootParam;
    protected static TableData Tables => DataManager.Instance.csvData;

    protected BattleTest()
    {
        DataManager.Instance.InitData();
        GamePredata.Instance.InitData();
        // Numbers that a designer may change at any time.
        (Tables.GetChallengeDataByID(1)!.Condition, Tables.GetChallengeDataByID(7)!.Condition) = ([200, 220, 230], [480, 500, 520, 540]);
        Tables.GetChallengeDataByID(8)!.ConstraintValue = 60;
        StateLinks.Instance.Ads = this;
        new SceneObject("Global") { Tag = "Global" }.SurviveLoads();
    }

    bool IAds.IsInitialized => true;
    bool IAds.IsInterstitialLoaded => false;
    bool IAds.isOverNoAdLevel => false;
    void IAds.LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout) { }
    void IAds.CancelRewardedAdLoadAndPlay() { }

    /// <summary>The place in the dungeon of the battles that are entered; none for levels of the map.</summary>
    protected int Cell { get; set; }

    /// <summary>Brings a level's battle up, to where the player can shoot.</summary>
    protected void Enter(int level, params int[] items)
    {
        Load(level, items);
        Battle.view.OnShootReady();
    }

    /// <summary>Brings it up as the field's loader does.</summary>
    protected void Load(int level, params int[] items)
    {
        Global.currLevel = level;
        LevelDefine row = Tables.GetLevelByID(level)!;
        GlobalDataSource.Instance.gameType = (GameType)row.gameType;
        WeaponAttributeData.instance.currentUseWeaponType = (WeaponType)row.fittedWeapon;
        PlayerProxy.Instance.create(1, 100, 100, 100, level, Hand.RightHand, GameMode.Play, BattleType.TargetPractice, [.. items], cellIndex: Cell);
        ConditionManager.Instance.InitCondition(Tables.GetLevelConditionByID(level));
        Shoot root = Resources.Load<Template>("UnPack/ShootSceneHasHands")!.Instantiate().Require<Shoot>();
        Assert.Null(root.Init(BattleType.TargetPractice));
        Battle = (ShootMediator)MediatorManager.Instance.Find(nameof(ShootMediator))!;
        Shown.OpenBattleUI((int)State.ConstraintType, row.gameType);
        ConditionManager.Instance.CreatTimer();
    }

    protected static TargetObject Target(int id) => TargetManager.Instance!.GetAllTargets().Find(t => t.m_targetData.ID == id)!;

    /// <summary>A shot that hit those, each with so much damage, seen to its end. Without any it went wide.</summary>
    protected void Shoot(params (int Target, int Damage)[] hits)
    {
        ShootData shot = ShootData.GetData(default, default, default, default, 1, EnvMaterials.None, HitObjectType.None, State.curRound);
        foreach (var (id, damage) in hits)
        {
            TargetObject target = Target(id);
            TargetColliderEntity body = target.targetCtrl!.colliders.First(static z => z.score > 0);
            ShootResult result = ShootResult.GetData(id, Vector3.UnitZ, body.collider.Object.Position, 1, -1, 1, body.collider, Vector2.One, Location.None);
            result.targetObject = target;
            shot.listResults.Add(result);
            target.MultiOnCollider(shot, result, 0, damage);
        }
        State.curShoot = shot;
        Battle.RoundFinish();
        World.Step(2);
    }
}
