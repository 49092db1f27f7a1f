namespace Windage.Battle.Targets;

/// <summary>What a target does from round to round: it shows itself, comes back or gives way to the next, and its event clip carries it along.</summary>
public sealed partial class TargetObject
{
    /// <summary>The event clip has not begun yet, or has been let run.</summary>
    private bool animFirstPlay = true, animPlayed;
    private float originalDestroyTime;
    private Tween? delayedStart;
    private SceneObject? parentBeforeHide;

    /// <summary>The body of a dead one is about to be hidden.</summary>
    public bool isDelayInactiving { get; private set; }

    /// <summary>Its next activation shows it idle.</summary>
    public bool IsWait { get; private set; } = true;

    /// <summary>How fast the battle lets the event clip run.</summary>
    public float animSpeedRatio { get; private set; } = 1;

    private float ClipSpeed => m_targetData.CtrlAniSpeed * animSpeedRatio;

    /// <summary>A round begins.</summary>
    public void Activate()
    {
        ShowByAttributes();
        if (s_isDead)
            GiveWay();
        StartEventClip();
        if (Kind == TargetController.ObstacleType.Woman && aniPlayer && aniPlayer.IsAnimPause())
            aniPlayer.PauseAnimation(animSpeedRatio);
        if (aniPlayer is TimeBombTarget bomb)
            bomb.PauseAnimation(1);
        if (IsWait)
            PlayAnimation(TargetObjAniState.idle, Vector2.One, null, null, m_life);
        IsWait = false;
        EnterRoom();
        if (targetCtrl && targetCtrl.autoDestoryOnAnimEnd && !s_isDead && !targetCtrl.destoryTimerEnable && GetAniLenth() > 0)
        {
            originalDestroyTime = GetAniLenth() / ClipSpeed + m_targetData.CtrlAniStartDelay;
            targetCtrl.DestoryDelay(originalDestroyTime, GoByItself);
            targetCtrl.destoryTimerEnable = prevTarObj is null;
        }
    }

    private void ShowByAttributes()
    {
        if (viewAttribute == TargetAttribs.ExistByRound)
        {
            IsDead = true;
            m_objShape.Active = false;
        }
        else if (viewAttribute == TargetAttribs.ExistAlways)
        {
            if (Kind is TargetController.ObstacleType.CSMonster or TargetController.ObstacleType.CSMonsterBullet)
                m_objShape.Active |= !s_isDead;
            else if (IsRing)
                (s_isDead, m_objShape.Active) = (false, true);
        }
        else if (viewAttribute.check(TargetAttribs.RebornNextRound))
        {
            if (IsRing && (s_isDead || animFirstPlay))
                (s_isDead, m_life, m_objShape.Active) = (false, m_targetData.Life, true);
        }
        else if (!isDelayInactiving)
        {
            m_objShape.Active = !s_isDead;
        }
    }

    /// <summary>Brings the one that takes the place of the dead.</summary>
    private void GiveWay()
    {
        if (m_targetData.DieRule == 2 && nextTarObj is { } next)
        {
            (nextTarObj, next.prevTarObj) = (null, null);
            TargetDataDefine row = next.m_targetData;
            next.SetPos(new Vector3(row.PosX, row.PosY, row.PosZ * GetTargetMgr.Aspect), world: false);
            next.Activate();
        }
        else if (m_targetData.DieRule == 4 && IsRing)
        {
            CreateChild(m_targetData.ReID, parentBeforeHide);
        }
    }

    /// <summary>Builds the successor into the round in which this one died.</summary>
    public void CreateChild(int id, SceneObject? parent)
    {
        if (DataManager.Instance.csvData.GetTargetDataByID(id) is not { } row
            || GetTargetMgr.LoadTree(FatherObj, row, parent, mShootRound, GetTargetMgr.Mark, -1, 1, Vector3.Zero) is not { } next)
            return;
        GetTargetMgr.PostProcessTargetReborn(next);
        next.m_objShape.Active = true;
    }

    private void StartEventClip()
    {
        string? clip = getCtrlAnimName();
        if (!eventClips || s_isDead || prevTarObj is not null || CommonDefines.IsEmptyString(clip))
            return;
        if (animFirstPlay)
        {
            animFirstPlay = false;
            AnimUtility.ResetPlay(eventClips, clip!);
            if (MathF.Abs(m_targetData.CtrlAniStartDelay) < 0.01f)
            {
                AniEventCtrlPlay(clip);
                return;
            }
            AnimUtility.SafePause(eventClips);
            delayedStart = Tween.Delay(m_targetData.CtrlAniStartDelay, DelayPlayEventAnim, m_objShape);
            return;
        }
        if (viewAttribute.check(TargetAttribs.RebornNextRound))
            AnimUtility.ResetPlay(eventClips, clip!);
        delayedStart?.Resume();
        if (animPlayed)
            AniEventCtrlPlay(clip);
    }

    /// <summary>The wait before the event clip is over.</summary>
    private void DelayPlayEventAnim()
    {
        delayedStart = null;
        AniEventCtrlPlay(getCtrlAnimName());
    }

    private void AniEventCtrlPlay(string? clip)
    {
        animPlayed = true;
        AnimUtility.SafeResume(eventClips);
        if (!string.IsNullOrEmpty(clip))
            AnimUtility.SetSpeed(eventClips, clip, ClipSpeed);
    }

    /// <summary>Its clip has ended: dead, if it lives still, and what the round makes of that.</summary>
    private void GoByItself()
    {
        if (s_isDead)
            targetCtrl!.OnAutoDestory = null;
        IsDead = true;
        Activate();
    }

    /// <summary>Shown, alive, in the waiting pose: the others of a round's random group.</summary>
    public void Wait()
    {
        (IsWait, s_isDead, m_objShape.Active) = (true, false, true);
        PlayAnimation(TargetObjAniState.wait, Vector2.One, null, null, m_life);
    }

    /// <summary>Its hit zones; those of the dead stay as they are, and hostages and monsters are never switched off.</summary>
    public void ActivateCollider(bool on)
    {
        if (s_isDead || on && m_life <= 0 && !m_isImmortal)
            return;
        if (!targetCtrl)
        {
            foreach (Collider ring in scoreColliders.Keys)
                ring.Enabled = on;
        }
        else if (on || Kind is not (TargetController.ObstacleType.Woman or TargetController.ObstacleType.CSMonster))
        {
            targetCtrl.ActiveCollider(on);
        }
    }

    // ---- speed and pause

    public void StopAnimation()
    {
        if (aniPlayer && aniPlayer.StopAnimation())
            return;
        AnimUtility.SafeStop(hitDeathClips);
        AnimUtility.SafeStop(eventClips);
    }

    public void PauseAnimation()
    {
        if (aniPlayer && aniPlayer.PauseAnimation())
            return;
        AnimUtility.SafePause(eventClips);
        delayedStart?.Pause();
    }

    public void ChangeAnimationSpeed(float ratio)
    {
        animSpeedRatio = ratio;
        if (animPlayed)
            AniEventCtrlPlay(getCtrlAnimName());
        if (Kind == TargetController.ObstacleType.Woman && aniPlayer)
            aniPlayer.PauseAnimation(ratio);
    }

    /// <summary>0 pauses, 1 goes on.</summary>
    public void SetAniPauseOrStart(float factor)
    {
        if (animPlayed)
            AnimUtility.SetSpeed(eventClips, getCtrlAnimName() ?? "", ClipSpeed * factor);
        if (aniPlayer is TimeBombTarget bomb)
            bomb.PauseAnimation(animSpeedRatio * factor);
        PauseStart(factor == 0);
    }

    public void PauseDelayTarget(bool pause)
    {
        PauseStart(pause);
        if (targetCtrl)
            targetCtrl.HoldTimer(pause);
    }

    private void PauseStart(bool pause)
    {
        if (pause)
            delayedStart?.Pause();
        else
            delayedStart?.Resume();
    }

    /// <summary>What is left until it goes by itself fits the present speed of its clip.</summary>
    public void ChangeDestoryDelay()
    {
        if (targetCtrl)
            targetCtrl.OnSpeedChanged(animSpeedRatio, originalDestroyTime, m_targetData.CtrlAniStartDelay);
    }

    public float GetAniLenth() => eventClips && getCtrlAnimName() is { } clip ? eventClips.Length(clip) : 0;

    /// <summary>The event clip: the row's, else the model's first; none without either.</summary>
    public string? getCtrlAnimName()
    {
        if (!eventClips)
            return null;
        string? name = CommonDefines.IsEmptyString(m_targetData.CtrlAniFileName) ? AnimUtility.SafeFirst(eventClips) : m_targetData.CtrlAniFileName;
        return name is null ? null : LastWord(name);
    }

    /// <summary>The battle's "Pause" and "Play".</summary>
    public void Pause()
    {
        if (normalBehavior)
            normalBehavior.Pause();
        Hold(true);
    }

    public void Play()
    {
        if (normalBehavior)
            normalBehavior.Play();
        Hold(false);
    }

    private void Hold(bool hold)
    {
        if (m_objShape && m_objShape.Get<PhysicPlayMoveCtrl>() is { } mover)
            mover.isHeld = hold;
        if (!s_isDead)
            EnemyCtrl?.Hold(hold);
        if (aniPlayer is Creatures.Enemies.EnemyCtrl robber && robber)
            robber.Hold(hold);
    }

    // ---- its end

    /// <summary>Dead and out of sight; removed also leaves its round.</summary>
    public void DestroyTarget(bool remove)
    {
        m_life = 0;
        IsDead = true;
        if (remove)
            GetTargetMgr.RemoveTree(mShootRound, this);
        m_objShape.Active = false;
        RemoveBusListeners();
    }

    public void RemoveBusListeners()
    {
        EventBus.RemoveListener("Play", Play);
        EventBus.RemoveListener("Pause", Pause);
    }

    /// <summary>The battle is over.</summary>
    public void ClearAll()
    {
        scoreColliders.Clear();
        fxPool?.clearAll();
        audioPool?.clearAll();
        AnimUtility.SafeStop(eventClips);
        AnimUtility.SafeStop(hitDeathClips);
        (eventClips, hitDeathClips, m_transArrowRoot) = (null, null, null);
        RemoveBusListeners();
    }

    /// <summary>Its body goes with the field. Until it was due to be hidden it would keep both in memory.</summary>
    public void StopHiding() => hiding?.Stop();
}
