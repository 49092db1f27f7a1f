/*
 * Plays out a drawn reward and keeps one gold factor for the battle. OnObtainsTheReward asks
 * RewardRandomInfo what the level holds: a weapon is swapped in through StaticObjectManager, gold
 * goes to buff1. LevelItemGoldDouble brings further gold on buff2. Both gold paths end in Join,
 * which multiplies the factor into totalGoldRate and leaves one sign standing. Signs are hidden by
 * a scale of zero, so their scale also tells whether they count as shown.
 */
namespace Windage.Ui.Hud.Pieces;

/// <summary>What a player brings into a battle: a weapon or more gold that he has drawn, and what level items do to gold and to a shotgun's spread.</summary>
public sealed partial class RewardInfoContrl : Component, IBattleRewards
{
    private const string HideBuffs = "AIM_CANCEL_HIDE_BUFF_ICON";
    private const float Step = 0.3f, Pulse = 1.2f;

    /// <summary>All gold factors together.</summary>
    private int totalGoldRate = 1;

    /// <summary>The gold that was drawn, and that of a level item. The second to come joins the first.</summary>
    [Child] public SceneObject buff1 { get; set; } = null!;
    [Child] public SceneObject buff2 { get; set; } = null!;
    [Child] public SceneObject posBuff { get; set; } = null!;

    /// <summary>A weapon that was drawn, and where it goes.</summary>
    [Child] public ClipPlayer rewardAni { get; set; } = null!;
    [Child("rewardAni/weapon")] public Image weapon { get; set; } = null!;
    [Child] public SceneObject posWeapon { get; set; } = null!;

    private static int Level => BattleDataSource.Instance.curPlayer?.choosenFieldID ?? 0;

    protected override void OnCreated()
    {
        InitBubble();
        buff1.LocalScale = buff2.LocalScale = Vector3.Zero;
        buff1.Active = buff2.Active = true;
        EventBus.AddListener<bool>(HideBuffs, AimCancelHideBuff, permanent: true);
        // A factor of the last battle must not live on.
        Player.instance.SetShotgunRangeRatio(1);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener<bool>(HideBuffs, AimCancelHideBuff);

    // ---- what was drawn for the level

    public void OnObtainsTheReward()
    {
        switch (RewardRandomInfo.CheckReward(Level))
        {
            case LotteryResults.RewardBuff:
                OnRewardBuff(RewardRandomInfo.GoldFactor(Level));
                break;
            case LotteryResults.RewardWeapon:
                // With a level item in use the swap starts at once; otherwise it waits for the
                // clip and the icon's flight of 0.3 seconds.
                if (BattleLinks.Instance.IsUseLevelItem)
                    OnRewardWeaponNoMoveIcon(RewardRandomInfo.GetRewardWeapon(Level));
                else
                    OnRewardWeapon(RewardRandomInfo.GetRewardWeapon(Level));
                break;
        }
    }

    /// <summary>Shows the weapon first.</summary>
    public void OnRewardWeapon(int id)
    {
        weapon.Sprite = GlobalDataSource.GetUnlockWeaponImg(id);
        rewardAni.Object.Active = true;
        rewardAni.Play("rewardWeaponAni");
        Tween.Delay(rewardAni.Length("rewardWeaponAni"), () => Tween.Move(weapon.Object, posWeapon.Position, Step).Done(() =>
        {
            rewardAni.Object.Active = false;
            OnRewardWeaponNoMoveIcon(id);
        }), Object);
    }

    private static void OnRewardWeaponNoMoveIcon(int weapon)
    {
        WeaponType type = (WeaponType)(DataManager.Instance.csvData.GetWeaponByid(weapon)?.weaponType ?? 0);
        // Both are read before anything is changed, because a failed swap puts them back.
        int former = Player.instance.GetWeaponInUse(type), kept = ShootView.CurrUseWeapon;
        Player.instance.SetWeaponInUse(weapon);
        if (BattleDataSource.Instance.curPlayer!.tempWeaponType == TemporaryWeaponType.None || kept == 0)
            ShootView.CurrUseWeapon = former;
        SoundManager.Instance.Play(GlobalConstans.SE_READY);
        Game.instance.StartRoutine(StaticObjectManager.SwapWeapon(weapon, true, true, done =>
        {
            if (done)
            {
                // The draw is given up only after the swap has succeeded, so a failed one leaves
                // it in place.
                RewardRandomInfo.Reset(Level);
                return;
            }
            Player.instance.SetWeaponInUse(former);
            ShootView.CurrUseWeapon = kept;
        }));
    }

    // ---- gold

    private void OnRewardBuff(int rate)
    {
        ChangeBuffx(buff1, rate);
        // The factor counts only when the flight is over, 0.6 seconds after the start; that of a
        // level item counts after 0.3.
        Tween.Scale(buff1, Vector3.One, Step).Done(() => Tween.Move(buff1, posBuff.Position, Step).Done(() => Join(buff1, buff2, rate)));
    }

    public void LevelItemGoldDouble(int rate, Vector3 position)
    {
        ChangeBuffx(buff2, rate);
        buff2.Position = position;
        Tween.Scale(buff2, Vector3.One, Step).Done(() => Join(buff2, buff1, rate));
    }

    /// <summary>
    /// Drawn x2, then an item of x3: the first finds a total of 1, makes it 2 and keeps its own
    /// sign. The second makes it 6, shrinks its sign to nothing, and the first sign pulses and then
    /// reads x6.
    /// </summary>
    private void Join(SceneObject late, SceneObject early, int rate)
    {
        // Must be asked before the multiplication, which would make the first factor look like a
        // second.
        bool isSecond = totalGoldRate > 1;
        totalGoldRate *= rate;
        if (isSecond)
            late.LocalScale = Vector3.Zero;
        SceneObject stays = isSecond ? early : late;
        Tween.Scale(stays, new Vector3(Pulse), Step).Repeating(Repeat.PingPong, 2).Done(() => ChangeBuffx(stays, totalGoldRate));
    }

    private static void ChangeBuffx(SceneObject buff, int rate) => buff["Rate"].Require<Label>().Text = $"x{rate}";

    private void AimCancelHideBuff(bool show)
    {
        // A sign that is still growing, or has joined the other, has a scale below 1 and keeps its
        // state.
        foreach (SceneObject buff in (ReadOnlySpan<SceneObject>)[buff1, buff2])
            if (buff.LocalScale.X >= 1)
                buff.Active = show;
    }

    public void OnSettle() => isLoadedReward = btnAD.Object.Active = false;
}
