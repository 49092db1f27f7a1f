using System.Numerics;
using Windage.Engine.Assets;

namespace Windage.Tests.Battle.Flow;

/// <summary>A battle on the shipped tables, with targets but without field and weapon: its shots are written down, not fired.</summary>
public abstract class BattleTest : GameTest
{
    protected ShootMediator Battle { get; private set; } = null!;
    protected BattlePlayerInfo Player => Battle.CurPlayer;
    protected static TableData Tables => DataManager.Instance.csvData;
    protected static PlayerShootParam Result => PlayerProxy.Instance.shootParam;

    protected BattleTest()
    {
        DataManager.Instance.InitData();
        GamePredata.Instance.InitData();
        SceneObject root = new("Global") { Tag = "Global" };
        root.SurviveLoads();
    }

    /// <summary>Brings a level's battle up as the field's loader does; what keeps it from being played is given back.</summary>
    protected string? Enter(int level, List<int>? items = null)
    {
        Global.currLevel = level;
        LevelDefine row = Tables.GetLevelByID(level)!;
        GlobalDataSource.Instance.gameType = (GameType)row.gameType;
        WeaponAttributeData.instance.currentUseWeaponType = (WeaponType)row.fittedWeapon;
        PlayerProxy.Instance.create(1, 100, 100, 100, level, Hand.RightHand, GameMode.Play, BattleType.TargetPractice, items);
        ConditionManager.Instance.InitCondition(Tables.GetLevelConditionByID(level));
        Shoot root = Resources.Load<Template>("UnPack/ShootSceneHasHands")!.Instantiate().Require<Shoot>();
        string? problem = root.Init(BattleType.TargetPractice);
        Battle = (ShootMediator)MediatorManager.Instance.Find(nameof(ShootMediator))!;
        if (problem is null)
            BattleDataSource.Instance.OpenBattleUI((int)Player.ConstraintType, row.gameType);
        return problem;
    }

    protected TargetObject Target(int id) => TargetManager.Instance!.GetAllTargets().Find(t => t.m_targetData.ID == id)!;

    /// <summary>A shot that hit those, each with so much damage, seen to its end.</summary>
    protected void Shoot(params (int Target, int Damage)[] hits)
    {
        ShootData shot = ShootData.GetData(default, default, default, default, 1, EnvMaterials.None, HitObjectType.None, Player.curRound);
        foreach (var (id, damage) in hits)
        {
            TargetObject target = Target(id);
            TargetColliderEntity body = target.targetCtrl!.colliders.First(z => z.score == 1);
            ShootResult result = ShootResult.GetData(id, Vector3.UnitZ, body.collider.Object.Position, 1, -1, 1, body.collider, Vector2.One, Location.None);
            result.targetObject = target;
            shot.listResults.Add(result);
            target.MultiOnCollider(shot, result, 0, damage);
        }
        Player.curShoot = shot;
        Battle.RoundFinish();
        World.Step(2);
    }
}
