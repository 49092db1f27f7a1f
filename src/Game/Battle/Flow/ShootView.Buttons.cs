namespace Windage.Battle.Flow;

// The buttons that come and go with the shooter's steps: another weapon, and taking the weapon down.
public sealed partial class ShootView : IShooterView
{
    private const float Dimmed = 0.6f;

    /// <summary>As it was before the player took aim.</summary>
    private bool s_oldBtn_weaponActive;

    private void OnShooterAimStatusChanged(Shooter.Shooter.Aiming_Status status)
    {
        if (status != Shooter.Shooter.Aiming_Status.Aim_Start || !shooter)
            return;
        shooter.isShootReady = true;
    }

    /// <summary>Another weapon can be taken while the rifle rests.</summary>
    private void ShopDisableRiflt(Shooter.Shooter.Shoot_Status status)
    {
        if (mMediator.MaxRound == 0 && weaponType.IsRifle() && status != Shooter.Shooter.Shoot_Status.Disable)
            SetWeaponClickable(status == Shooter.Shooter.Shoot_Status.Idle);
    }

    bool IShooterView.CanSwitchWeapon
    {
        set => SetWeaponClickable(value);
    }

    void IShooterView.UseItemReduceAttackRange() => rewardCtrl?.UseItemReduceAttackRange();

    void IShooterView.OnFillBulletsEnd(int inClip)
    {
        // A shot that is still on its way is taken off when it has been seen to its end.
        int flying = shooter!.bulletFlying ? 1 : 0;
        clipController?.OnFillBullets(inClip + flying, CurPlayer);
    }

    private void SetWeaponClickable(bool clickable)
    {
        if (!btn_weapon)
            return;
        if (btn_weapon.Get<Button>() is { } button)
            button.Interactable = clickable;
        if (btn_weapon.Get<UiGroup>() is { } group)
            group.Alpha = clickable ? 1 : Dimmed;
    }

    private void CancelBtnContrlRifle(Shooter.Shooter.Shoot_Status status)
    {
        if (!CurPlayer.weaponType.IsShotgun() && status != Shooter.Shooter.Shoot_Status.Disable)
            CancelBtnContrl(status == Shooter.Shooter.Shoot_Status.Aiming);
    }

    public void CancelBtnContrl(bool pressed) => AimCancel(pressed);

    /// <summary>Shows or hides the button that takes the weapon down; the one for other weapons makes room for it.</summary>
    public void AimCancel(bool enable)
    {
        EventBus.Broadcast("AIM_CANCEL_HIDE_BUFF_ICON", !enable);
        BattleDataSource.Tell(enable ? UIMessageContent.OpenCancelBtn : UIMessageContent.CloseCancelBtn);
        firstWords?.MakeRoom(enable);
        Show(btn_weapon, !enable && s_oldBtn_weaponActive && shooter is { isStopShoot: false });
    }

    public void SetWeaponSysEnable() => Show(btn_weapon, false);

    /// <summary>There is a button for other weapons once the player has two to choose from, has drawn one for this level, or has a pistol beside his own.</summary>
    public void CheckSwitchWeaponIcon()
    {
        int drawn = RewardRandomInfo.GetRewardWeapon(CurPlayer.choosenFieldID), owned = 0;
        foreach (WeaponDefine row in Tables.Weapon)
            if (row.isCommon >= 1 && Fits(row) && Player.instance.IsWeaponOwn(row.id))
                owned++;
        s_oldBtn_weaponActive = OtherWeapon > 0
            || CurPlayer.tempWeaponType == TemporaryWeaponType.None && (owned >= 2 || Tables.Weapon.Has(drawn) && Fits(Tables.GetWeaponByid(drawn)!));
        Show(btn_weapon, s_oldBtn_weaponActive);
        EventBus.Broadcast("ON_CHANGE_WEAPON_ICON", weaponType);

        bool Fits(WeaponDefine row) => row.weaponType == (int)weaponType;
    }
}
