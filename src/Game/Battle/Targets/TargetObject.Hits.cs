using System.Collections;

namespace Windage.Battle.Targets;

public sealed partial class TargetObject
{
    private static readonly TargetEffectConfigureDefine NoEffects = new();

    /// <summary>Hits since it last died.</summary>
    private int hitTargetCount;

    /// <summary>Its hit clip ends in the waiting pose.</summary>
    private bool waitsAfterHit;

    private RoutineNode? hiding;

    private static BattleDataSource Shown => BattleDataSource.Instance;
    private static BattleLinks Links => BattleLinks.Instance;

    private bool IsPistol => mediator?.CurPlayer.tempWeaponType == TemporaryWeaponType.Pistol;

    /// <summary>Tells the battle when it dies.</summary>
    public bool IsDead
    {
        get => s_isDead;
        set
        {
            if (s_isDead == value)
                return;
            s_isDead = value;
            if (!value)
                return;
            Shown.UpdateFrisbeeObjListData();
            mediator?.OnDeath(this);
        }
    }

    public bool IsActivated => !s_isDead && (m_life > 0 || m_isImmortal);

    /// <summary>A projectile ends its flight in it. Mixed attributes never stop one.</summary>
    public bool IsStopArrowMoving => Enum.IsDefined(viewAttribute) && !viewAttribute.check(TargetAttribs.IsPenetrative);

    /// <summary>Hidden once it has died: what a shot passes through must not lie about.</summary>
    public bool CanDestroy => viewAttribute.check(TargetAttribs.IsPenetrative) && Kind != TargetController.ObstacleType.CSObstacle
        || Kind is TargetController.ObstacleType.CSMonster or TargetController.ObstacleType.CSMonsterBullet;

    public void AddLife(int life) => m_life = Math.Clamp(m_life + life, 0, MaxLife);

    public void Reborn() => (m_life, s_isDead) = (1, false);

    /// <summary>What one hit of the weapon in hand does, before the zone multiplies it.</summary>
    public static int GetAttackDamage(ShootData data)
    {
        data.isCrit = false;
        return CacheDataClass.GetWeiLi();
    }

    /// <summary>−1 for a collider that is none of its rings.</summary>
    public int getScoreIndex(Collider? collider) => collider is null ? -1 : scoreColliders.GetValueOrDefault(collider, -1);

    public bool FindCollider(Collider? collider) => collider is not null && (targetCtrl ? targetCtrl.Has(collider) : scoreColliders.ContainsKey(collider));

    /// <summary>Every hit of a battle ends here: life, blood, sounds, death and what it counts.</summary>
    /// <param name="seqence">Which of the shot's hits it is.</param>
    public void MultiOnCollider(ShootData data, ShootResult sr, int seqence, int attackValue)
    {
        if (!IsActivated || sr.hitScore < 0)
            return;
        // Who is to be spared counts hits, however strong the weapon is.
        if (Kind == TargetController.ObstacleType.Woman)
            attackValue = Math.Min(attackValue, 1);
        HandleDamage(sr, aniPlayer && aniPlayer.SparesLife(sr.hitCollider) ? 0 : attackValue);
        PlayEffects(sr, seqence);
        hitTargetCount++;
        bool dies = m_life <= 0;
        if (normalBehavior)
            TellAnimalHit(sr);
        else if (!viewAttribute.check(TargetAttribs.IsPenetrative) && !viewAttribute.check(TargetAttribs.DeadNextRound))
            (m_life, dies) = (MaxLife, false);
        if (!dies)
        {
            PlayAnimation(TargetObjAniState.hit, sr.hitDirection, sr, data, m_life);
            Global.SoundEffPlayCanRepeat(Effects.hitSoundPath);
            return;
        }
        mShootRound = data.round;
        IsDead = true;
        if (normalBehavior || Kind == TargetController.ObstacleType.CSMonster)
        {
            sr.hitScore = m_targetData.Value;
            Shooter.Shooter.isRestAimCtrl.Value = true;
        }
        Die(data, sr);
    }

    private TargetEffectConfigureDefine Effects => DataManager.Instance.csvData.GetTargetEffectConfigureByID(m_targetData.ID, NoEffects)!;

    public void HandleDamage(ShootResult sr, int damage)
    {
        sr.hitRatio = sr.hitScore;
        // A thing that any hit breaks has no life to count.
        if (MaxLife > 1 && damage > 0)
            Shown.CreatHitUI(damage, Beside(sr.hitRealPos), sr.hitScore > 1, sr.location);
        Hit(damage);
    }

    /// <summary>At the height of the wound, but where a word covers neither that nor the animal: off its right end, as the player sees it.</summary>
    private Vector3 Beside(Vector3 wound)
    {
        if (!normalBehavior || !targetCtrl || Shown.seenThrough is not { } eye)
            return wound;
        Vector3 right = eye.Object.Right, reach = Vector3.Abs(right);
        float farthest = 0;
        foreach (Bounds part in targetCtrl.Body())
            farthest = MathF.Max(farthest, Vector3.Dot(part.Center - wound, right) + Vector3.Dot(part.Size / 2, reach));
        return wound + right * farthest;
    }

    public void Hit(int damage)
    {
        m_life -= damage;
        lastDamage = damage;
        if (hpManger)
            hpManger.OnAttacked(m_life);
    }

    private void TellAnimalHit(ShootResult sr)
    {
        string name = m_objShape.Name;
        if (sr.hitScore >= 2)
        {
            Links.Reports.HitVulnerability(name, Global.currLevel);
            Links.UpdateTaskPrograss(TaskConditionType.HitHeart, m_targetData.ID);
            Links.UpdateTaskPrograss(TaskConditionType.HitAnyoneHeart, 0);
        }
        else
        {
            Links.Reports.HitNormal(name, Global.currLevel);
        }
        // Of so many pellets one always hits the head, and of a burst only the last is one.
        if (sr.location == Location.Head && ConditionManager.Instance.IsWanted(Location.Head) && mediator?.CurPlayer.weaponType is { } weapon && !weapon.IsShotgun() && (m_life <= 0 || weapon != WeaponType.Machinegun))
            mediator.view.headShots?.OnHeadShot(mediator.CurPlayer);
        if (isRealTarget)
            Global.CreateEffect(normalBehavior!.Blood, sr.hitRealPos);
    }

    private void Die(ShootData data, ShootResult sr)
    {
        if (IsPistol)
        {
            sr.realHitForPistol = true;
            Dice dice = World.Current.Dice;
            Links.ShowScoreText($"+{sr.hitScore}", sr.hitRealPos + new Vector3(dice.Range(-2f, 2f), dice.Value, 0));
        }
        float stays = PlayAnimation(TargetObjAniState.death, Vector2.One, sr, data, 0);
        Links.UpdateTaskPrograss(TaskConditionType.Kill, m_targetData.ID);
        Links.UpdateTaskPrograss(TaskConditionType.KillAnyone, 0);
        Links.UpdateTaskPrograss(TaskConditionType.KillWithBullet, hitTargetCount);
        ConditionManager.Instance.Kill(m_targetData.Type, sr.location, isForgiven: normalBehavior is BirdNormalBehavior or { IsAttacking: true });
        hitTargetCount = 0;
        Global.SoundEffPlayCanRepeat(Effects.deathSoundPath);
        if (Kind == TargetController.ObstacleType.OilDrum)
            BoomAllTarget(data.round);
        if (stays > 0 && CanDestroy)
            hiding = MainThreadTask.Instance.addRoutine(HideLater(stays));
        if (Kind == TargetController.ObstacleType.CSObstacle)
            (m_life, IsDead) = (1, false);
    }

    /// <summary>Seconds that it takes; of a death, those that the body is to be seen.</summary>
    private float PlayAnimation(TargetObjAniState state, Vector2 direction, ShootResult? sr, ShootData? data, int life)
    {
        if (state == TargetObjAniState.hit && roleHaemalStrandCtrl && Kind is not (null or TargetController.ObstacleType.None))
            roleHaemalStrandCtrl.OnBeingHit(m_life);
        string clip = state.ToString();
        if (aniPlayer)
        {
            // Monsters stagger by clip, and boards with loose arms rock and fall, besides what their behaviour does.
            if (hitDeathClips && (state == TargetObjAniState.hit && Kind == TargetController.ObstacleType.CSMonster
                || state is TargetObjAniState.hit or TargetObjAniState.death && aniPlayer is FeituDropArmController))
                PlayClip(clip);
            return aniPlayer.PlayAnimation(state, direction, sr, data, life);
        }
        if (!hitDeathClips)
            return 0;
        if (state == TargetObjAniState.hit && waitsAfterHit)
            IsWait = true;
        return PlayClip(clip);
    }

    private float PlayClip(string clip)
    {
        if (!IsPistol)
            return AnimUtility.SafePlay(hitDeathClips, clip);
        // Its bullets come as a burst: the target answers when it is seen to be struck.
        Game.DelayedCall(() => AnimUtility.SafePlay(hitDeathClips, clip), 0.25f);
        return 0;
    }

    /// <summary>The battle is won with a limb of his: the rest of a board figure falls over too.</summary>
    public void GiveUp()
    {
        if (!s_isDead && aniPlayer is FeituDropArmController && hitDeathClips)
            PlayClip(nameof(TargetObjAniState.death));
    }

    private IEnumerator HideLater(float seconds)
    {
        isDelayInactiving = true;
        if (m_objShape.Parent is { } parent && parent.Name != TargetManager.RootName)
        {
            parentBeforeHide = parent;
            m_objShape.SetParent(null);
        }
        AnimUtility.SafeStop(eventClips);
        yield return seconds;
        if (m_objShape)
        {
            if (Kind == TargetController.ObstacleType.CSMonsterBullet)
                DestroyTarget(true);
            else
                m_objShape.Active = false;
        }
        RemoveBusListeners();
    }

    /// <summary>Dead at once, hidden after that many seconds.</summary>
    public void DestroyTargetDelay(float seconds)
    {
        m_life = 0;
        IsDead = true;
        AnimUtility.SafeStop(hitDeathClips);
        AnimUtility.SafeStop(eventClips);
        GameRoutine.DelayedCall(() =>
        {
            if (m_objShape)
                m_objShape.Active = false;
        }, seconds);
    }

    // ---- what sticks in it

    /// <summary>The projectile goes along with what it struck.</summary>
    public void attachArrow(ArrowObject arrow, Collider? collider)
    {
        arrow.Object.SetParent(collider is not null ? collider.Object : m_transArrowRoot ? m_transArrowRoot : m_objShape);
        if (arrow.scar)
            arrow.scar.ChangeChildLayer();
    }

    /// <summary>Lets the target sparkle where the projectile stuck.</summary>
    public void sparkleOnCollision(ArrowObject arrow)
    {
        if (isRealTarget && SceneUtils.FindChild(arrow.Object.Parent, "Spark") is { } node)
            arrow.StartRoutine(spark(node));
    }

    /// <summary>Blinks for 1.3 s, as a routine of whoever shows it; real time, since the game may be slowed then.</summary>
    public IEnumerator spark(SceneObject node)
    {
        node.Active = true;
        yield return null;
        for (float start = Time.Real; Time.Real - start < 1.3f;)
        {
            node.Active = true;
            yield return Engine.Scene.Wait.RealSeconds(0.1f);
            node.Active = false;
            yield return Engine.Scene.Wait.RealSeconds(0.1f);
        }
    }
}
