using System.Numerics;
using Windage.Engine.Physics;

namespace Windage.Battle.Shooter;

// What a shot stirs up, who follows it, and what the player is looking at.
public sealed partial class Shooter
{
    /// <summary>How far from its end a shot is noticed.</summary>
    private enum HitType { None = 5, Animal = 10 }

    private const int FirstRifle = 1, FirstShotgun = 23, DungeonBullets = 10, EnoughBullets = 3;

    private readonly List<TargetObject> s_waitAlertList = [];
    private TargetObject? s_lookAtTargetObject;

    /// <summary>Around the player, where enemies aim: ranges to the side and down.</summary>
    public Vector2 offsetScopeX { get; set; } = new(-0.05f, 0.05f);
    public Vector2 offsetScopeY { get; set; } = new(0.5f, 2);

    private void TriggerAlert(ShootData shot, Vector3 centre, HitType factor)
    {
        s_waitAlertList.Clear();
        float reach = MathF.Abs(Object.LossyScale.X) * (int)factor;
        foreach (TargetObject target in targetMgr!.GetRoundTargets(0))
        {
            if (target.targetCtrl is not { } zones || !zones || target.s_isDead || HasHitTargetObject(shot, target))
                continue;
            float own = zones.GetJinJie() is SphereCollider ball ? ball.Radius * ball.Object.LossyScale.X : 0;
            if (s_alertList.Contains(target) || Utils.CheckDistance(zones.Object.Position, centre, reach + own))
                s_waitAlertList.Add(target);
        }
    }

    /// <summary>The shot has landed: now it is heard.</summary>
    private void AlertBatch()
    {
        foreach (TargetObject target in s_waitAlertList)
            if (target.normalBehavior is { } animal && animal)
                animal.Alert();
        s_waitAlertList.Clear();
    }

    private static bool HasHitTargetObject(ShootData shot, TargetObject target) => shot.listResults.Exists(r => r.targetObject == target);

    /// <summary>Lets the projectile fly, and the camera follow it where that is worth seeing.</summary>
    private void lookAtTarget(ShootData shot)
    {
        ShootResult? final = shot.getFinalHitTarget();
        if (arrow && final is not null)
            arrow.final_to = final.targetObject;
        if (shot.getHited && mCurPlayer!.tempWeaponType == TemporaryWeaponType.None && IsWorthFollowing(shot, final!))
        {
            eyeCamera.Enabled = gunCamera.Enabled = false;
            camTrack.m_camera.Enabled = true;
            camTrack.m_camera.FieldOfView = original_Fov;
        }
        if (shot.getHited && !Weapon.IsShotgun())
            camTrack.PlayEffect();
        if (!arrow)
            return;
        Launch(arrow, shot);
        camTrack.OnTrackEx(shot, arrow.m_transHeader, targetMgr!, camTrack.m_camera.Enabled || !BattleLinks.Instance.fastShooting && !Weapon.IsShotgun());
    }

    private void Launch(ArrowObject projectile, ShootData shot)
    {
        projectile.arrowFx = arrowFxMgr;
        projectile.PlayArrowFlight();
        projectile.Shoot(shot, targetMgr!, camTrack);
        if (!Weapon.IsShotgun())
            arrowFxMgr.playArrowFx(ArrowState.fly, projectile.m_transHeader);
    }

    private bool IsWorthFollowing(ShootData shot, ShootResult final)
    {
        if (Weapon.IsShotgun() || Weapon == WeaponType.Machinegun)
            return false;
        if (Weapon.IsRifle())
            return CheckDropTarget(shot);
        if (final.targetObject?.targetCtrl is { TcType: not TargetController.ObstacleType.None, CameraFollow: false })
            return false;
        BattlePlayerInfo player = mCurPlayer!;
        return !BattleLinks.Instance.fastShooting || player.curArrow + 1 == player.initedArrowCnt || final.hitScore + player.curScore >= ScoreToWin;
    }

    private int ScoreToWin => DataManager.Instance.csvData.GetChallengeDataByID(mCurPlayer!.choosenFieldID)?.Condition switch
    {
        [_, _, var third] => third,
        [.., var wanted, _] => wanted,
        _ => int.MaxValue,
    };

    /// <summary>Not to targets that fall or break and are worth seeing from here.</summary>
    private bool CheckDropTarget(ShootData shot) => !shot.listResults.Exists(r =>
        targetMgr!.foundTarget(Round, r.hitCollider) is { isRealTarget: true, targetCtrl.promptType: TargetController.TargetPromptType.CanAttack });

    private void SetLookTargetObject(TargetObject? target)
    {
        BattleDataSource shown = BattleDataSource.Instance;
        if (target == s_lookAtTargetObject && (target is not null || shown.lookObjectName.Length == 0))
            return;
        s_lookAtTargetObject = target;
        shown.lookObjectName = target is null ? "" : Texts.GetLanguage(target.m_targetData.Describe);
        if (target is not null)
            shown.lookObjectScore = $"Score {target.m_targetData.Value}";
        UIBaseController.Instance?.SendControllerMessage(UIMessageContent.UpdateObjectName);
    }

    /// <summary>Where enemies aim, and where words about the player float.</summary>
    public Vector3 GetPlayerTargetPos()
    {
        Dice dice = World.Current.Dice;
        return aimCtrl.GetPlayerCenter() + new Vector3(dice.Range(offsetScopeX.X, offsetScopeX.Y), -dice.Range(offsetScopeY.X, offsetScopeY.Y), 0);
    }

    /// <summary>The best weapon that the player owns and has bullets for.</summary>
    public int GetTheBestWeapon()
    {
        Player player = Player.instance;
        bool isDungeon = PlayerProxy.Instance.param.cellIndex != 0;
        WeaponDefine? best = DataManager.Instance.csvData.Weapon.Where(w => player.IsWeaponOwn(w.id)).OrderByDescending(static w => w.orderNum).FirstOrDefault(w =>
            (isDungeon ? Math.Clamp(DungeonBullets - player.GetDungonBullet(w.id), 0, DungeonBullets) : player.GetWeaponBulletCount(w.id)) > EnoughBullets);
        return best?.id ?? (Weapon.IsRifle() ? FirstRifle : FirstShotgun);
    }
}
