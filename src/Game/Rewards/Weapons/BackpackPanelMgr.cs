/*
 * Runs the backpack page: the tabs of cards, the weapon on show and the buttons for what can be
 * done with it. OnStart picks the weapon of the day, wires the buttons and opens a tab; from then
 * on OnSelectWeapon makes a card curItemUI and the rest of the page follows it. Equipping, buying
 * and a watched advert change the player's data first and then call RefreshAll. The day's weapon
 * is kept with the player under today's date, so that opening the page again finds the same one.
 */
using Windage.Rewards.Offers;
using Windage.Ui.Hud;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Shop;
using Windage.Ui.Widgets;

namespace Windage.Rewards.Weapons;

/// <summary>All weapons, those that the player has and those of which he gathers pieces. Once a day an advert brings some of one.</summary>
public class BackpackPanelMgr : PrizePage
{
    private const int totalAdCount = 10, AdPieces = 10;

    /// <summary>The first adverts are for weapons that lack more than so many pieces.</summary>
    private const int FirstAds = 3, ManyMissing = 30, FewMissing = 10;
    /// <summary>
    /// Holds the date text of the last advert watched here; it is compared with today's, so a new
    /// day opens the offer again.
    /// </summary>
    private const string DAY_WEAPON_AD = "DAY_WEAPON_AD";

    private SceneObject? currDispaly;
    /// <summary>
    /// The weapon of the day; null when none is offered or once its advert has been paid out.
    /// </summary>
    private WeaponDefine? adWeapon;

    [Child("Page")] public WeaponTypeManager typeManager { get; set; } = null!;
    [Child("Page/Window")] public ModelWindow Window { get; set; } = null!;
    [Child("Page/curWeaponName")] public Label curWeaponName { get; set; } = null!;
    [Child("Page/curWeaponGrade")] public Image curWeaponGrade { get; set; } = null!;
    [Child("Page/Facts")] public WeaponFacts Facts { get; set; } = null!;
    [Child("Page/btn_Tip")] public Button btn_Tip { get; set; } = null!;
    [Child("Page/tip")] public SceneObject tip { get; set; } = null!;
    [Child("Page/Deeds/go_Equip")] public Button btn_Equip { get; set; } = null!;
    [Child("Page/Deeds/go_Puechase")] public Button btn_Purchase { get; set; } = null!;
    [Child("Page/Deeds/go_ByAd")] public Button btn_ByAd { get; set; } = null!;
    [Child("Page/Deeds/go_RandomAd")] public RewardedAdButton btn_RnadomAd { get; set; } = null!;

    protected virtual Template Card => Resources.Load<Template>("UnPack/BackpackItem")!;

    /// <summary>One a day brings pieces of a weapon.</summary>
    protected virtual bool HasDailyAdvert => true;

    /// <summary>The card that is looked at.</summary>
    [Hidden] public BackpackItemUI curItemUI { get; private set; } = null!;

    private static TableData Tables => DataManager.Instance.csvData;

    protected override void OnStart()
    {
        base.OnStart();
        LobbyTabs.MakeRoom(typeManager.Object.Rect!);
        // Settled before a tab opens, because choosing a card runs SetCurrSkinState, which
        // compares the card's weapon with this one.
        adWeapon = HasDailyAdvert ? Tables.GetWeaponByid(CheckRandomAd()) : null;
        btn_Tip.Clicked += OnClickTip;
        btn_Equip.Clicked += OnEquip;
        btn_Purchase.Clicked += OnPurchase;
        btn_ByAd.Clicked += OnAdRewardClick;
        btn_RnadomAd.Answered += watched =>
        {
            if (watched)
                OnPlayAdComplete();
        };
        // The template and the handler have to be in place before OnInit opens a tab, or its cards
        // would lack the one and their choice would go unheard.
        typeManager.Card = Card;
        typeManager.Selected += OnSelectWeapon;
        OnInit();
        Refresh();
    }

    /// <summary>Opens a tab.</summary>
    protected virtual void OnInit() => typeManager.OnChooseRiflt();

    /// <summary>A point marks what can be bought now, and the tab that it lies on.</summary>
    private void Refresh()
    {
        foreach (BackpackItemUI card in typeManager.Cards)
            card.InitState();
        typeManager.btn_Riflt.Object["redPoint"].Active = Check(WeaponShowContrl.rifleShowOrder);
        typeManager.btn_Shotgun.Object["redPoint"].Active = Check(WeaponShowContrl.ShotGunShowOrder);
    }

    /// <summary>
    /// The order matters: Refresh renews the State of the cards, and SetCurrSkinState sets the
    /// buttons by it. A card must have been chosen before, since curItemUI is read without a test.
    /// </summary>
    protected void RefreshAll()
    {
        Refresh();
        SetCurrSkinState();
    }

    /// <summary>
    /// Goes by the table and not by the cards; ids without a row are passed over.
    /// </summary>
    private static bool Check(int[] order) => order.Any(static id => Tables.GetWeaponByid(id) is { } weapon && !Player.instance.IsWeaponInactive(id) && WeaponPurchase.CanPurChase(weapon));

    private void OnSelectWeapon(BackpackItemUI card)
    {
        // Choosing the same card again would only rebuild its model. The first choice makes no
        // sound, as nothing was chosen before it.
        if (card == curItemUI)
            return;
        if (curItemUI is not null)
            SoundManager.Instance.Play(GlobalConstans.SE_CHANGEWEAPON);
        curItemUI = card;
        OnModelDisplay(card.weaponItem.id);
        SetCurWeaponProperty(card.weaponItem);
        tip.Active = false;
        SetCurrSkinState();
    }

    private void SetCurWeaponProperty(WeaponDefine weapon)
    {
        (curWeaponName.Text, curWeaponGrade.Sprite) = (weapon.name, GlobalDataSource.GetWeaponGrade(weapon.grade));
        Facts.ShowWeaponInfo(weapon);
    }

    /// <summary>A bubble says what is special about the weapon, or where it comes from.</summary>
    private void OnClickTip()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        tip.Active = !tip.Active;
        bool isInPieces = curItemUI.State == WeaponState.Inactive && curItemUI.collecting.Active;
        // An owned weapon passes level 0, so the level that brings it is only handed on while it
        // is still missing.
        tip["Text"].Require<Label>().Text = WeaponData.GetDescribe(curItemUI.weaponItem, curItemUI.State == WeaponState.Own ? 0 : curItemUI.WonAtLevel, !isInPieces);
    }

    private void OnModelDisplay(int weapon)
    {
        // The old model goes before the new one is made, so that two never stand on the stage.
        // Without a new model the field becomes null and the next call has nothing to destroy.
        currDispaly?.Destroy();
        currDispaly = CreatModle(weapon);
        currDispaly?.Add<TouchHelp>();
    }

    protected virtual SceneObject? CreatModle(int weapon) => ModelWindow.MakeWeapon(weapon, Window.Stage);

    /// <summary>What can be done with the weapon that is looked at.</summary>
    protected virtual void SetCurrSkinState()
    {
        // Every card is told, not just the new one, so that the one chosen before drops its mark.
        foreach (BackpackItemUI card in typeManager.Cards)
        {
            card.OnSelect(card == curItemUI);
            card.go_randomAd.Active = IsAdWeapon(card);
        }
        (WeaponDefine weapon, WeaponState state) = (curItemUI.weaponItem, curItemUI.State);
        btn_Equip.Object.Active = state == WeaponState.Own && !Player.instance.IsWeaponInUse(weapon.id);
        btn_Purchase.Object.Active = state == WeaponState.InStock && curItemUI.WonAtLevel == 0;
        WeaponPurchase.ShowPrice(btn_Purchase, weapon);
        btn_RnadomAd.Object.Active = IsAdWeapon(curItemUI);
        // With 4 pieces missing CheckCurFragment gives 4 and the button reads x4; with 10 or more
        // it gives 10, the pattern fails and the text stays as it was.
        if (btn_RnadomAd.Object.Active && CheckCurFragment(weapon) is < AdPieces and var last)
            btn_RnadomAd.Object.FindDeep("Text")!.Require<Label>().Text = $"x{last}";
        // The weapon of the day is left out, so this button and the daily one are not shown
        // together.
        btn_ByAd.Object.Active = state == WeaponState.Inactive && weapon != adWeapon && UIManager.GetAdRewardUnlockCount(weapon.id) > 0;
    }

    private void OnEquip()
    {
        SoundManager.Instance.Play(GlobalConstans.SE_CHANGEWEAPON);
        Player.instance.SetWeaponInUse(curItemUI.weaponItem.id);
        RefreshAll();
    }

    private void OnPurchase()
    {
        WeaponDefine weapon = curItemUI.weaponItem;
        if (!curItemUI.CanBuy)
        {
            Global.TipOfNoEnoughCoin?.OnCoinInsufficient((CurrencyType)weapon.currentcyType);
            return;
        }
        WeaponPurchase.Buy(weapon, "backpack gold", WeaponUnlockType.Shop, () =>
        {
            // The callback may come when the panel is already destroyed, and then there are no
            // cards left to renew.
            if (this)
                RefreshAll();
        });
        RefreshPurse();
        RefreshAll();
    }

    private void OnAdRewardClick()
    {
        // The backpack only closes if the advert panel did open; otherwise the player stays where
        // he is.
        if (AdRewardPanel.Open(curItemUI.weaponItem.id))
            Object.Destroy();
    }

    // ---- the weapon of the day

    private bool IsAdWeapon(BackpackItemUI card) => card.State == WeaponState.Inactive && card.weaponItem == adWeapon;

    private static bool WatchedDayAdReward() => Preferences.GetText(DAY_WEAPON_AD, "") == UIManager.CurrDateTime;

    /// <summary>−1 when today's advert was watched, or there is nothing left to gather.</summary>
    private static int CheckRandomAd()
    {
        Player player = Player.instance;
        string today = UIManager.CurrDateTime;
        if (player.WatchedAdCount >= totalAdCount || WatchedDayAdReward())
            return -1;
        List<WeaponDefine> rows = UIManager.GetLuckyDrawList();
        // Today's earlier draw stands while it is still in the list, so opening the page again
        // does not roll anew. Once it has left the list, another is drawn.
        if (rows.Exists(row => row.id == player.GetDayAdsWeapon(today)))
            return player.GetDayAdsWeapon(today);
        int drawn = RandomAd(player.WatchedAdCount, rows);
        // −1 means that the list was empty; it is returned but not stored as a weapon of the day.
        if (drawn >= 0)
            player.SetDayAdWeapon(today, drawn);
        return drawn;
    }

    /// <summary>
    /// Counts 0 to 3 draw from the weapons that lack more than 30 pieces. If there are none, or the
    /// count is 4 or more, GetRandomWeapon decides.
    /// </summary>
    private static int RandomAd(int count, List<WeaponDefine> rows) =>
        count <= FirstAds && GetWeapons(ManyMissing, rows) is { Count: > 0 } many ? World.Current.Dice.Pick(many).id : GetRandomWeapon(rows);

    /// <summary>Those of which more pieces than that are missing.</summary>
    private static List<WeaponDefine> GetWeapons(int count, List<WeaponDefine> rows) => rows.FindAll(row => Missing(row) > count);

    /// <summary>What is nearly whole, or hardly begun, comes before the rest.</summary>
    private static int GetRandomWeapon(List<WeaponDefine> rows)
    {
        // 5 or 35 missing puts a weapon in the first group; 10 to 30 leaves it for when that group
        // is empty. An empty list gives −1.
        List<WeaponDefine> first = rows.FindAll(static row => Missing(row) is < FewMissing or > ManyMissing);
        return first.Count > 0 ? World.Current.Dice.Pick(first).id : rows.Count > 0 ? World.Current.Dice.Pick(rows).id : -1;
    }

    private static int Missing(WeaponDefine weapon) => weapon.rewardFragmentCount - Player.instance.GetFragmentCounts(weapon.id);

    /// <summary>How many pieces of it an advert brings: never more than are missing.</summary>
    private static int CheckCurFragment(WeaponDefine weapon) => Math.Min(AdPieces, Missing(weapon));

    protected virtual void OnPlayAdComplete()
    {
        if (adWeapon is not { } weapon)
            return;
        // Cleared before anything is granted, so a second answer stops at the test above. The
        // local weapon still names what is to be paid out.
        adWeapon = null;
        Player.instance.SetBpAdCount(Player.instance.WatchedAdCount + 1);
        // Closes the offer for today: CheckRandomAd returns −1 as long as this text equals the
        // current date.
        Preferences.SetText(DAY_WEAPON_AD, UIManager.CurrDateTime);
        Prizes.Grant(new RewardItemData(RewardItemType.WeaponFagments, CheckCurFragment(weapon), weapon.id), "backpack");
        SoundManager.Instance.Play(GlobalConstans.SE_MISSION_BRONZE);
        RefreshAll();
    }
}
