namespace Windage.Battle.Shooter.Weapons;

// What the weapon's animator calls at each of its steps.
public sealed partial class FPSShooterWeapon
{
    /// <summary>Shots since the last refill.</summary>
    private int m_fillCount;
    private int magazineLimit = 1;
    private bool isNeedFill, isStartTimer, hasEmptyShell;

    /// <summary>A shotgun is worked right after its shot, not only when that has been seen to its end; then there is nothing left to do.</summary>
    private bool worksAtOnce, isWorked;

    /// <summary>One shot follows the other until the finger leaves.</summary>
    private bool isMachinegun;

    /// <summary>The weapon is being raised or lowered: it can turn back.</summary>
    private bool isReadyState = true;
    private float s_timer, s_timerArm = 5;
    private readonly Dictionary<SceneObject, SceneObject[]> bullets = [];

    /// <summary>Hold the places of bullets that are seen in the weapon.</summary>
    [Child("Gun/inMagazine", Optional = true)] public SceneObject? m_magazineBulletPoint { get; set; }
    [Child("Gun/inChamber", Optional = true)] public SceneObject? m_bulletPoint { get; set; }

    /// <summary>A refill brings all bullets at once, not one after the other.</summary>
    public bool IsMagazine { get; set; } = true;

    /// <summary>Bullets are pushed in by hand, and seen.</summary>
    public bool IsByHand { get; set; }

    /// <summary>The empty shell leaves with the shot, and nothing is left to be worked.</summary>
    public bool IsSelfLoading { get; set; }

    /// <summary>Seconds at rest until the player looks the weapon over, and until the arms float.</summary>
    public float m_waitShowTime { get; set; } = 5;
    public float m_waitFuDongTime { get; set; } = 3;

    protected override void Tick()
    {
        if (!isStartTimer)
            return;
        s_timer -= Time.Delta;
        if (s_timer < 0)
        {
            SetTrigger("Show");
            s_timer = m_waitShowTime;
        }
        s_timerArm -= Time.Delta;
        if (s_timerArm < 0)
        {
            EventBus.Broadcast("ArmFUDONG", true);
            s_timerArm = m_waitFuDongTime;
        }
    }

    private void OnPickUpEnter() => animatorState = AnimatorState.PickUp;

    private void OnIdleEnter() => (isStartTimer, isReadyState, animatorState) = (true, true, AnimatorState.Idle);

    private void OnIdleExit()
    {
        (isStartTimer, isReadyState) = (false, false);
        (s_timer, s_timerArm) = (m_waitShowTime, m_waitFuDongTime);
        EventBus.Broadcast("ArmFUDONG", false);
    }

    private void OnReadyEnter() => (isReadyState, animatorState) = (true, AnimatorState.Ready);

    private void OnReadyExit()
    {
        isReadyState = false;
        SetAnimatorSpeed("ReadySpeed", m_readySpeed * s_fireMagnification);
    }

    private void OnAimEnter()
    {
        (animatorState, m_idleState) = (AnimatorState.Aim, 0);
        UpdateParam();
    }

    private void OnFireEnter()
    {
        animatorState = AnimatorState.Fire;
        m_fillCount++;
        isNeedFill |= m_fillCount >= magazineLimit;
        hasEmptyShell = true;
        if (Get<HeldWeapon>() is { } held)
            held.Kick();
        if (IsSelfLoading)
            ThrowShell();
    }

    /// <summary>One shot of many, with the weapon at the shoulder. The last one in the magazine has it changed.</summary>
    public void Burst()
    {
        m_fillCount++;
        hasEmptyShell = true;
        if (Get<HeldWeapon>() is { } held)
            held.Kick();
        ThrowShell();
        PlayAudio(AudioType.Fire);
        if (m_fillCount >= magazineLimit)
            aniState = State.Fill;
    }

    private void OnFireStay()
    {
        // A miss may have been seen to its end by now.
        if (!worksAtOnce || aniState != State.Fire)
            return;
        FireEnd();
        isWorked = true;
    }

    private void OnReloadEnter() => animatorState = AnimatorState.Reload;
    private void OnReloadStay() => aniState = State.Relax;

    private void OnFillEnter()
    {
        animatorState = AnimatorState.FillStart;
        OnFillShowBullet(m_fillCount < magazineLimit);
    }

    /// <summary>The one in the chamber.</summary>
    private void OnFillShowBullet(bool isLeft) => ShowBullets(m_bulletPoint, isLeft);

    private void OnFillStay()
    {
        (animatorState, m_idleState) = (AnimatorState.Fill, 1);
        UpdateParam();
    }

    private void OnFillExit() => animatorState = AnimatorState.FillEnd;

    private void OnFillOneUnit()
    {
        ShowBullets(rightHandlePoint_bullet, false);
        ShowBullets(m_magazineBulletPoint, false);
        OnFillShowBullet(true);
        if (m_fillCount > 0)
        {
            int filled = IsMagazine ? m_fillCount : 1;
            if (!IsMagazine)
                PlayAudio(AudioType.Fill1);
            m_fillCount -= filled;
            GiveBack(IsMagazine ? int.MaxValue : filled);
        }
        if (m_fillCount == 0)
            aniState = State.Relax;
    }

    /// <summary>The weapon has been opened: the empty shell leaves.</summary>
    private void EjectTheCartridgeCase()
    {
        if (!IsSelfLoading)
            ThrowShell();
    }

    /// <summary>One that a shot has emptied: the weapon is also worked when a shot was given up.</summary>
    private void ThrowShell()
    {
        if (hasEmptyShell && Get<ArmController>() is { } arm)
            arm.SpawnBullet();
        hasEmptyShell = false;
    }

    /// <summary>The hand has gone for the next bullet, or for the magazine.</summary>
    private void OnShowBullet()
    {
        if (animatorState == AnimatorState.Fill)
            ShowBullets(IsByHand ? rightHandlePoint_bullet : m_magazineBulletPoint, true);
        else if (!IsByHand)
            PlayAudio(AudioType.Fill1);
    }

    /// <summary>At each place below that one; the hand is a place itself. They are made when they are first seen.</summary>
    private void ShowBullets(SceneObject? places, bool on)
    {
        if (!places || !bullets.TryGetValue(places, out SceneObject[]? shown) && !on)
            return;
        if (shown is null)
        {
            Template? bullet = DataManager.Instance.csvData.GetWeaponByid(weaponID)?.BulletName is { Length: > 0 } name ? Resources.Load<Template>($"Prefabs/{name}") : null;
            SceneObject[] all = places == rightHandlePoint_bullet ? [places] : [.. places.Children];
            bullets.Add(places, shown = bullet is null ? [] : [.. all.Select(place => bullet.Instantiate(place))]);
            foreach (SceneObject one in shown)
                one.Get<AutoHandlePosition>()?.Reset();
        }
        foreach (SceneObject one in shown)
            one.Active = on;
    }

    private void OnRelaxEnter() => animatorState = AnimatorState.Relax;

    /// <summary>On a hunt the magazine is all there is, so a refill gives the shots back. A level that counts its shots would never run out of them.</summary>
    private void GiveBack(int shots)
    {
        if (Get<ArmController>()?.mShooter is not { } shooter || !shooter || shooter.mCurPlayer is not { } player)
            return;
        if (GlobalDataSource.Instance.gameType == GameType.Animal)
            player.curArrow = Math.Max(player.curArrow - shots, 0);
        if (isMachinegun)
            player.ResetBulletsClip();
        shooter.Panel?.OnFillBulletsEnd(magazineLimit - m_fillCount);
    }
}
