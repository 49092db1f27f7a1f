using Windage.Rewards.Offers;
using Windage.Ui.Hud;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Widgets;

namespace Windage.Rewards.Weapons;

/// <summary>All weapons, those that the player has and those of which he gathers pieces. Once a day an advert brings some of one.</summary>
public class BackpackPanelMgr : PrizePage
{
    private const int totalAdCount = 10, AdPieces = 10;
    private const string DAY_WEAPON_AD = "DAY_WEAPON_AD";

    private static readonly int[] rifleShowOrder = [1, 11, 14, 7, 31, 16, 17, 22, 32, 21, 33, 34, 30, 39], ShotGunShowOrder = [23, 27, 2, 28, 37, 25, 24, 36, 38, 29, 26];

    private readonly List<BackpackItemUI> cards = [];
    private BackpackItemUI? curItemUI;
    private SceneObject? currDispaly;
    private WeaponDefine? adWeapon;

    [Child] public UiRect Page { get; set; } = null!;
    [Child("Page/Tabs/Rifles")] public Toggle btn_Riflt { get; set; } = null!;
    [Child("Page/Tabs/Shotguns")] public Toggle btn_Shotgun { get; set; } = null!;
    [Child("Page/List/Content")] public SceneObject content { get; set; } = null!;
    [Child("Page/Window")] public ModelWindow Window { get; set; } = null!;
    [Child("Page/curWeaponName")] public Label curWeaponName { get; set; } = null!;
    [Child("Page/curWeaponGrade")] public Image curWeaponGrade { get; set; } = null!;
    [Child("Page/Facts")] public WeaponFacts Facts { get; set; } = null!;
    [Child("Page/Deeds/go_Equip")] public Button btn_Equip { get; set; } = null!;
    [Child("Page/Deeds/go_Puechase")] public Button btn_Purchase { get; set; } = null!;
    [Child("Page/Deeds/go_ByAd")] public Button btn_ByAd { get; set; } = null!;
    [Child("Page/Deeds/go_RandomAd")] public RewardedAdButton btn_RnadomAd { get; set; } = null!;

    protected virtual Template Card => Resources.Load<Template>("UnPack/BackpackItem")!;

    /// <summary>One a day brings pieces of a weapon.</summary>
    protected virtual bool HasDailyAdvert => true;

    /// <summary>The weapon that the page opens at; −1 for the one in use.</summary>
    protected virtual int First => -1;

    private static TableData Tables => DataManager.Instance.csvData;

    protected override void OnStart()
    {
        base.OnStart();
        if (Object.World.Scenes.FindComponent<UIBookMarkPanel>() is { Tabs: not null })
            Page.OffsetMin += new Vector2(0, LobbyTabs.Height);
        adWeapon = HasDailyAdvert ? Tables.GetWeaponByid(CheckRandomAd()) : null;
        btn_Riflt.Changed += _ => SetWeaponType(btn_Riflt.IsOn);
        btn_Equip.Clicked += OnEquip;
        btn_Purchase.Clicked += OnPurchase;
        btn_ByAd.Clicked += OnAdRewardClick;
        btn_RnadomAd.Answered += watched =>
        {
            if (watched)
                OnPlayAdComplete();
        };
        bool isRifle = !ShotGunShowOrder.Contains(First);
        (isRifle ? btn_Riflt : btn_Shotgun).SetSilently(true);
        SetWeaponType(isRifle);
    }

    public void SetWeaponType(bool isRifle)
    {
        foreach (BackpackItemUI old in cards)
            old.Object.DestroyNow();
        cards.Clear();
        foreach (int id in isRifle ? rifleShowOrder : ShotGunShowOrder)
        {
            if (Tables.GetWeaponByid(id) is not { } weapon)
                continue;
            BackpackItemUI card = Card.Instantiate(content).Require<BackpackItemUI>();
            card.InitializeData(weapon);
            card.Selected += OnSelectWeapon;
            cards.Add(card);
        }
        curItemUI = null;
        Refresh();
        if (cards.Count == 0)
            return;
        OnSelectWeapon(cards.Find(card => card.weaponItem.id == First) ?? cards.Find(static card => card.equipLogo.Active) ?? cards[0]);
        Object["Page/List"].Require<ScrollView>().Show(curItemUI!.Object);
    }

    /// <summary>A point marks what can be bought now, and the tab that it lies on.</summary>
    private void Refresh()
    {
        cards.ForEach(static card => card.InitState());
        btn_Riflt.Object["redPoint"].Active = Check(rifleShowOrder);
        btn_Shotgun.Object["redPoint"].Active = Check(ShotGunShowOrder);
    }

    private static bool Check(int[] order) => order.Any(static id => Tables.GetWeaponByid(id) is { price: > 0 } weapon
        && !Player.instance.IsWeaponInactive(id) && !Player.instance.IsWeaponOwn(id) && Player.instance.dollars >= weapon.price);

    private void OnSelectWeapon(BackpackItemUI card)
    {
        if (card == curItemUI)
            return;
        if (curItemUI is not null)
            SoundManager.Instance.Play(GlobalConstans.SE_CHANGEWEAPON);
        curItemUI = card;
        OnModelDisplay(card.weaponItem.id);
        SetCurWeaponProperty(card.weaponItem);
        ShowDeeds();
    }

    private void SetCurWeaponProperty(WeaponDefine weapon)
    {
        (curWeaponName.Text, curWeaponGrade.Sprite) = (weapon.name, GlobalDataSource.GetWeaponGrade(weapon.grade));
        Facts.Show(weapon);
    }

    private void OnModelDisplay(int weapon)
    {
        currDispaly?.Destroy();
        currDispaly = CreatModle(weapon);
        currDispaly?.Add<TouchHelp>();
    }

    protected virtual SceneObject? CreatModle(int weapon) => ModelWindow.MakeWeapon(weapon, Window.Stage);

    private void ShowDeeds()
    {
        cards.ForEach(card => card.OnSelect(card == curItemUI));
        (WeaponDefine weapon, WeaponState state) = (curItemUI!.weaponItem, curItemUI.State);
        btn_Equip.Object.Active = state == WeaponState.Own && !Player.instance.IsWeaponInUse(weapon.id);
        btn_Purchase.Object.Active = state == WeaponState.InStock && curItemUI.WonAtLevel == 0;
        btn_Purchase.Object.FindDeep("Text")!.Require<Label>().Text = Global.CurrencyScaleConversion(weapon.price);
        btn_RnadomAd.Object.Active = state == WeaponState.Inactive && weapon == adWeapon;
        btn_ByAd.Object.Active = state == WeaponState.Inactive && weapon != adWeapon && UIManager.GetAdRewardUnlockCount(weapon.id) > 0;
    }

    private void OnEquip()
    {
        SoundManager.Instance.Play(GlobalConstans.SE_CHANGEWEAPON);
        Player.instance.SetWeaponInUse(curItemUI!.weaponItem.id);
        Refresh();
        ShowDeeds();
    }

    private void OnPurchase()
    {
        WeaponDefine weapon = curItemUI!.weaponItem;
        if (!curItemUI.CanBuy)
        {
            Global.TipOfNoEnoughCoin?.OnCoinInsufficient((CurrencyType)weapon.currentcyType);
            return;
        }
        WeaponPurchase.Buy(weapon, "backpack gold", WeaponUnlockType.Shop, () =>
        {
            if (!this)
                return;
            Refresh();
            ShowDeeds();
        });
        RefreshPurse();
        Refresh();
        ShowDeeds();
    }

    private void OnAdRewardClick()
    {
        if (AdRewardPanel.Open(curItemUI!.weaponItem.id))
            Object.Destroy();
    }

    // ---- the weapon of the day

    private static bool WatchedDayAdReward() => Preferences.GetText(DAY_WEAPON_AD, "") == UIManager.CurrDateTime;

    /// <summary>−1 when today's advert was watched, or there is nothing left to gather.</summary>
    private static int CheckRandomAd()
    {
        Player player = Player.instance;
        string today = UIManager.CurrDateTime;
        if (player.WatchedAdCount >= totalAdCount || WatchedDayAdReward())
            return -1;
        List<WeaponDefine> rows = UIManager.GetLuckyDrawList();
        if (rows.Exists(row => row.id == player.GetDayAdsWeapon(today)))
            return player.GetDayAdsWeapon(today);
        if (rows.Count == 0)
            return -1;
        int drawn = World.Current.Dice.Pick(rows).id;
        player.SetDayAdWeapon(today, drawn);
        return drawn;
    }

    private void OnPlayAdComplete()
    {
        if (adWeapon is not { } weapon)
            return;
        adWeapon = null;
        Player.instance.SetBpAdCount(Player.instance.WatchedAdCount + 1);
        Preferences.SetText(DAY_WEAPON_AD, UIManager.CurrDateTime);
        Prizes.Grant(new RewardItemData(RewardItemType.WeaponFagments, AdPieces, weapon.id), "backpack");
        SoundManager.Instance.Play(GlobalConstans.SE_MISSION_BRONZE);
        Refresh();
        ShowDeeds();
    }
}
