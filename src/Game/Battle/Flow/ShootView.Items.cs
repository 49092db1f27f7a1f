namespace Windage.Battle.Flow;

// Level items: each flies to what it changes and takes effect there.
public sealed partial class ShootView
{
    /// <summary>What the shooter tells of the level items that were taken along.</summary>
    private enum ItemState { None, Gold, Weapon }

    private const string Heartbeat = "heartbeat_fast", KeptWeapon = "ARMED_WEAPON", PickedUp = "ADD_PLAYER_BUFF";
    private const float FlySeconds = 0.3f, CellWidth = 100, Drop = -100;

    private readonly List<ILevelItemCell> mItemCellList = [];

    /// <summary>A pistol that has been put away for the player's own weapon, and the rounds left in it.</summary>
    private (int Weapon, int Rounds) putAway;

    /// <summary>Its children are where items fly to.</summary>
    [Child(Optional = true)] public SceneObject? points { get; set; }

    /// <summary>The weapon that a level item or a prize has taken out of the player's hands; 0 for none. It outlives a crash.</summary>
    public static int CurrUseWeapon { get => Preferences.GetInt(KeptWeapon, 0); set => Preferences.SetInt(KeptWeapon, value); }

    /// <summary>None while levels are played without items.</summary>
    public IReadOnlyList<int> TakenItems => BattleLinks.Instance.IsUseLevelItem ? CurPlayer.levelItemIDList ?? [] : [];

    private ItemState GetUseItemState() => (ItemState)shooter!.GetUseItemState();

    private void DisplayUseItem()
    {
        mItemCellList.Clear();
        if (TakenItems is not { Count: > 0 } items || !useItemListTran)
            return;
        useItemListTran.Active = true;
        Template? template = ResLoaderMgr.Instance.Load("UnPack/ItemCell", ResCacheMode.Cache | ResCacheMode.Template);
        for (int i = 0; i < items.Count; i++)
        {
            if (template?.Instantiate(useItemListTran) is not { } made || made.Get<ILevelItemCell>() is not { } cell)
            {
                AutoUseItem(LevelItemManager.GetLevelItemsByID(items[i]), null);
                continue;
            }
            PlaceItem(made, i, items.Count);
            mItemCellList.Add(cell);
            cell.InitDataInBattle(items[i], item => AutoUseItem(item, cell));
        }
    }

    /// <summary>Cells stand side by side in the middle of their parent; two of them wider apart.</summary>
    public static void PlaceItem(SceneObject cell, int index, int count)
    {
        float step = count == 2 ? 50 : 20;
        cell.Rect!.Anchored = new Vector2(GetStartPosX(count, step) + (CellWidth + step) * index, 0);
    }

    private static float GetStartPosX(int count, float step) => -(CellWidth + step) * (count - 1) / 2;

    /// <summary>An item that lay in the field has come to the player.</summary>
    private void UsePickedUp(int item) => AutoUseItem(LevelItemManager.GetLevelItemsByID(item), null);

    private void AutoUseItem(LevelItemsDefine item, ILevelItemCell? cell)
    {
        switch ((LevelItemType)item.itemType)
        {
            case LevelItemType.DoubleGold:
                Fly(cell, "Gold", () =>
                {
                    cell?.Hide();
                    rewardCtrl?.LevelItemGoldDouble(item.itemParam1, points ? points["Gold"].Position : Vector3.Zero);
                    mMediator.useGoldItemRate = item.itemParam1;
                });
                break;
            case LevelItemType.TargetDoubleScore:
                Fly(cell, "Score", () =>
                {
                    mMediator.useTargetScoreItem = true;
                    cell?.HideDoubleScore();
                });
                break;
            case LevelItemType.SlowDown when itemEffect:
                Fly(cell, "Targets", () => SlowDown(item, cell));
                break;
            case LevelItemType.GunClip:
                Fly(cell, "Bullets", () =>
                {
                    OnRewardBulltes(item.itemParam1);
                    clipController?.BulletScaleEffect();
                    cell?.Hide();
                });
                break;
            case LevelItemType.ShotgunFireRange:
                Fly(cell, "Crosshair", () =>
                {
                    rewardCtrl?.UseItemAddAttackRange(item.itemParam1);
                    cell?.Hide();
                    ShowInForce(item);
                });
                break;
            case LevelItemType.Grenade:
                Sink(cell, () =>
                {
                    TakeWeapon(item.itemParam1, TemporaryWeaponType.Grenade, 1);
                    MarkGrenades(shooter!);
                });
                break;
            case LevelItemType.Pistol:
                Sink(cell, () => TakeWeapon(item.itemParam1, TemporaryWeaponType.Pistol, (int)item.itemParam2));
                break;
        }
    }

    /// <summary>A sign at the side until the battle's end.</summary>
    private void ShowInForce(LevelItemsDefine item)
    {
        if (gobuff)
            ResLoaderMgr.Instance.Load("UnPack/ItemBuff", ResCacheMode.Cache | ResCacheMode.Template)?.Instantiate(gobuff).Get<IItemBuff>()?.InitData(item.ID, item.itemIcon ?? "", level: 0, showEffect: true);
    }

    private void Fly(ILevelItemCell? cell, string point, Action arrived)
    {
        if (cell is null || !points)
            arrived();
        else
            Tween.Move(cell.Object, points[point].Position, FlySeconds).Done(arrived);
    }

    private static void Sink(ILevelItemCell? cell, Action arrived)
    {
        if (cell is null)
            arrived();
        else
            Tween.MoveLocal(cell.Object, cell.Object.LocalPosition with { Y = Drop }, FlySeconds).Done(() =>
            {
                arrived();
                cell.Hide();
            });
    }

    /// <summary>The targets move slower for a while, to the beat of the heart.</summary>
    private void SlowDown(LevelItemsDefine item, ILevelItemCell? cell)
    {
        if (!itemEffect)
            return;
        itemEffect.Active = true;
        SoundManager.Instance.Play(Heartbeat, loop: true);
        Tween pulse = Tween.Alpha(itemEffect, 0.5f, 1).Repeating(Repeat.PingPong);
        CancelSlowDown(item.itemParam2);
        targetStateContrlUI?.OnChangeTargetSpeed();
        cell?.CountDown(() =>
        {
            pulse.Cancel();
            Tween.Alpha(itemEffect, 0, 0.5f).Done(() => itemEffect.Active = false);
            SoundManager.Instance.Stop(Heartbeat);
        });
    }

    private void CancelSlowDown(float rate) => targetMgr?.ChangeRoundAnimSpeed(CurPlayer.curRound, rate);

    private bool HasBullets => CurPlayer.curArrow < CurPlayer.initedArrowCnt;

    /// <summary>Rounds of a pistol, in hand or put away, that are left after the present shot.</summary>
    public int PistolRoundsAfterShot => CurPlayer.tempWeaponType == TemporaryWeaponType.Pistol ? CurPlayer.useItemCurShootCount - 1 : putAway.Rounds;

    /// <summary>What the weapon button brings at one press while a pistol has rounds: that one, or the player's own. 0 where it has more to offer.</summary>
    public int OtherWeapon => BattleMode.Current.KeepsBullets ? 0
        : CurPlayer.tempWeaponType != TemporaryWeaponType.Pistol ? putAway.Weapon
        : HasBullets ? CurrUseWeapon : 0;

    /// <summary>Puts the pistol away for the player's own weapon, or draws it again.</summary>
    public void TakeOther()
    {
        if (OtherWeapon is not (> 0 and var other) || StaticObjectManager.isSwaping || shooter!.bulletFlying)
            return;
        if (other == putAway.Weapon)
        {
            TakeWeapon(other, TemporaryWeaponType.Pistol, putAway.Rounds);
            return;
        }
        putAway = (Player.instance.GetWeaponInUse(weaponType), CurPlayer.useItemCurShootCount);
        ChangeWeapon(other, _ => ShowOther());
        CurrUseWeapon = 0;
        mMediator.CountPistol();
        mMediator.MatchEndForBottle();
    }

    private void ShowOther()
    {
        if (this)
            CheckSwitchWeaponIcon();
    }

    /// <summary>A weapon for a few shots; the player's own waits until they are used up.</summary>
    private void TakeWeapon(int weaponID, TemporaryWeaponType kind, int shots)
    {
        if (StaticObjectManager.isSwaping)
        {
            // The one chosen at the entry is still on its way into his hands.
            Game.WaitCallUntil(static () => !StaticObjectManager.isSwaping, () =>
            {
                if (this)
                    TakeWeapon(weaponID, kind, shots);
            });
            return;
        }
        // Noted at once: should the game or the battle end before the weapon is there, the lobby gives the player's own back.
        CurrUseWeapon = Player.instance.GetWeaponInUse(weaponType);
        ChangeWeapon(weaponID, done =>
        {
            if (!done)
                UIManager.TakeOwnWeapon();
            else if (kind == TemporaryWeaponType.Pistol)
                ShowOther();
        });
        (CurPlayer.tempWeaponType, CurPlayer.useItemCurShootCount, putAway) = (kind, shots, default);
    }

    private void ChangeWeapon(int weaponID, Action<bool>? done)
    {
        Player.instance.SetWeaponInUse(weaponID, inPlaceOf: weaponType);
        SoundManager.Instance.Play(GlobalConstans.SE_READY);
        Game.instance.StartRoutine(StaticObjectManager.SwapWeapon(weaponID, false, true, done));
    }

    /// <summary>The shots of a level item's weapon are used up.</summary>
    private void GiveBackWeapon()
    {
        if (CurPlayer.tempWeaponType == TemporaryWeaponType.None || CurPlayer.useItemCurShootCount >= 1)
            return;
        if (RewardRandomInfo.CheckReward(CurPlayer.choosenFieldID) == LotteryResults.RewardWeapon)
        {
            rewardCtrl?.OnObtainsTheReward();
        }
        else if (CurrUseWeapon is not 0 and var own && !StaticObjectManager.isSwaping)
        {
            ChangeWeapon(own, null);
            CurrUseWeapon = 0;
        }
        CurPlayer.tempWeaponType = TemporaryWeaponType.None;
        CheckSwitchWeaponIcon();
    }

    // ---- what else is given during a battle

    public void OnRewardBulltes(int count)
    {
        mMediator.OnReceiveAward(clipController?.OnRewardBulltes(count, this) ?? CurPlayer.initedArrowCnt + count);
        BattleDataSource.Tell(UIMessageContent.UpdateBattleButtle);
    }

    public void OnRewardTime(int seconds) => mMediator.OnReceiveTime(seconds);

    public void OnDropKey(int targetId, Vector3 hitPos)
    {
        (CurPlayer.keyTargetId, CurPlayer.dropKey) = (targetId, true);
        levelKeyInfo?.OnFallKey(hitPos);
    }

    /// <summary>The score as it stands.</summary>
    public void showCurrent(BattlePlayerInfo player, bool isBelleDie)
    {
        if (!IsTimeLevel)
            scoreView?.showCurrentScore(player, isBelleDie);
    }

    public void ShowCurrent(BattlePlayerInfo player) => showCurrent(player, false);

    public void ShowCurrBullets(BattlePlayerInfo player) => clipController?.ShowCurrBullets(player.curArrow, player.bulletsInClip);
}
