/*
 * Runs the practice lobby: the player leafs through the weapons, buys or equips one and enters a
 * battle. OnStart fills the carousel; each change of page goes through OnPageChanged, which sets
 * curWeapon, to OnSwitchWepaon, which redraws all that depends on it: lock, buttons, attributes
 * and guiding hand. Equipping, buying and the daily gold change the player's data first and then
 * call OnSwitchWepaon again, since the page itself stays the same. curWeapon must be set before
 * any of these handlers runs.
 */
using System.Globalization;
using Windage.Rewards;
using Windage.Rewards.Offers;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Widgets;

namespace Windage.Modes.Practice;

/// <summary>The lobby of the practice range: its machine guns side by side, to be bought one after the other, and the way into the next battle.</summary>
public sealed class PracticeMainPanel : PrizePage
{
    private const string Seen = "PRACTICE_WEAPONS_SEEN";

    /// <summary>In a hundred.</summary>
    private const int AdChance = 70;

    /// <summary>Who looks at another weapon is shown for so long with which one he fights.</summary>
    private const float SeeWeapon = 0.9f;

    /// <summary>
    /// Weapon ids in the order of the carousel. The index is also the order of unlocking: the
    /// weapon at index i is open once GetMaxOrderId is at least i + 1.
    /// </summary>
    private List<int> weaponList = [];
    private WeaponDefine curWeapon = null!;

    [Child("Page/Level")] public Label levelText { get; set; } = null!;
    [Child("Page/Carousel")] public WeaponCarousel Carousel { get; set; } = null!;
    [Child("Page/Light")] public ClipPlayer goFx_2 { get; set; } = null!;
    [Child("Page/Grade")] public Image Grade { get; set; } = null!;
    [Child("Page/Name")] public Label weaponName { get; set; } = null!;
    [Child("Page/Words")] public Label Words { get; set; } = null!;
    [Child("Page/Attributes")] public SceneObject attributes { get; set; } = null!;
    [Child("Page/Lock")] public SceneObject Lock { get; set; } = null!;
    [Child("Page/Lock/Text")] public Label LockText { get; set; } = null!;
    [Child("Page/InUse")] public SceneObject InUse { get; set; } = null!;
    [Child("Page/BtnEquip")] public Button BtnEquip { get; set; } = null!;
    [Child("Page/BtnPurchase")] public Button BtnPurchase { get; set; } = null!;
    [Child("Page/BtnEnter")] public Button BtnEnter { get; set; } = null!;
    [Child("Page/BtnDaily")] public Button BtnDaily { get; set; } = null!;
    [Child("Page/Finger")] public SceneObject mFinger { get; set; } = null!;

    private static Player Player => Player.instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        Player.BeginPractice();
        BtnEnter.Clicked += OnClickBtnEnter;
        BtnEquip.Clicked += OnClickBtnEquip;
        BtnPurchase.Clicked += OnClickBtnPurchase;
        BtnDaily.Clicked += OnClickDaily;
        // Only this handler sets curWeapon, so it is attached before OnStart shows the carousel.
        Carousel.Changed += OnPageChanged;
    }

    protected override void OnStart()
    {
        base.OnStart();
        BGMusic.PlayMusicOf(SceneName.GameScene);
        levelText.Text = Texts.Say("Level {0}", PracticeBattle.NextLevel - PracticeBattle.BeforeFirst);
        weaponList = [.. Player.GetWeaponList().Select(static row => row.id)];
        CheckDailyGoldShow();
        // The number of open weapons, capped at the length of the list so that open - 1 stays a
        // valid index. The first weapon counts as seen from the beginning.
        int open = Math.Min(Player.GetMaxOrderId, weaponList.Count), seen = Preferences.GetInt(Seen, 1);
        // Stored at once, so a new weapon is celebrated on one visit only.
        Preferences.SetInt(Seen, open);
        // With 4 open and 3 seen the row starts at index 3, the new weapon; with nothing new it
        // starts at the one in use.
        Carousel.Show(weaponList, open > seen ? open - 1 : weaponList.IndexOf(Player.GetWeaponInUseCS));
        // The children must be named after their weapon ids, or int.Parse throws.
        foreach (SceneObject weapon in Carousel.Row.transContent.Children)
            weapon.LocalScale = WeaponExhibitionData.GetModelData(int.Parse(weapon.Name, CultureInfo.InvariantCulture), ExhibitionModelType.MainPanelExhibition).scale;
        if (open > seen)
            OnUpgradeComPlete();
    }

    /// <summary>A weapon that has been earned stands in the light.</summary>
    private void OnUpgradeComPlete()
    {
        goFx_2.Object.Active = true;
        goFx_2.Play();
        SoundManager.Instance.Play("SE_PITH_ON");
    }

    private void OnPageChanged(int index)
    {
        curWeapon = DataManager.Instance.csvData.GetWeaponByid(weaponList[index])!;
        OnSwitchWepaon(index);
    }

    /// <summary>Locked, to be bought, to be taken, or in the player's hands.</summary>
    private void OnSwitchWepaon(int index)
    {
        weaponName.Text = curWeapon.name;
        Words.Text = Texts.GetLanguage(curWeapon.Describe, "");
        Grade.Sprite = Resources.Load<Sprite>($"Weapon/WeaponLevel/{(WeaponGrade)curWeapon.grade}");
        // The third weapon has index 2 and is locked while GetMaxOrderId is below 3. Only the
        // weapon that is next to be mastered can be for sale, and only until it is owned.
        bool isLocked = Player.GetMaxOrderId < index + 1, isInUse = curWeapon.id == Player.GetWeaponInUseCS,
            isForSale = !isLocked && Player.IsUpgradeWeapon(curWeapon.id) && Player.GetWeaponState != WeaponState.Own;
        Lock.Active = isLocked;
        // The weapon one place before this one is the one that opens it.
        if (isLocked)
            LockText.Text = Texts.Say("Win a battle with {0} first.", DataManager.Instance.csvData.GetWeaponByid(weaponList[index - 1])!.name);
        InUse.Active = isInUse;
        BtnPurchase.Object.Active = isForSale;
        BtnPurchase.Object["Text"].Require<Label>().Text = Global.CurrencyScaleConversion(curWeapon.price);
        BtnPurchase.Interactable = Player.dollars >= curWeapon.price;
        // Equipping is what remains when the weapon is neither locked, in use nor for sale.
        BtnEquip.Object.Active = !isLocked && !isInUse && !isForSale;
        RefreshAttriState(isInUse);
        HandleGuide();
    }

    private void RefreshAttriState(bool isInUse)
    {
        List<WeaponAttributeItem> rows = attributes.GetAllInChildren<WeaponAttributeItem>();
        foreach (WeaponAttributeItem row in rows)
        {
            row.SetAttributeState(curWeapon);
            // The offer is cleared on each row before one is drawn, so a redraw never leaves two
            // rows with an advert.
            row.OnSetAdState(false);
        }
        if (isInUse)
            CheckAdEnable(rows);
    }

    /// <summary>Mostly one attribute of the weapon in hand can be improved for an advert, once between two battles.</summary>
    private static void CheckAdEnable(List<WeaponAttributeItem> rows)
    {
        Dice dice = World.Current.Dice;
        // The dice come last and are rolled only when an advert could be shown at all; a roll of
        // 70 or more ends it without an offer.
        if (!StateLinks.Instance.Ads.IsInitialized || !CSAdManager.Instance.CanPlayUpgradeAD || !UIManager.upgradeAdEnable || dice.Range(0, 100) >= AdChance)
            return;
        // Rows already at their highest level are left out, and with none remaining no advert is
        // offered.
        WeaponAttributeItem[] candidates = [.. rows.Where(static row => row.CanImprove)];
        if (candidates.Length > 0)
            dice.Pick(candidates).OnSetAdState(true);
    }

    /// <summary>The hand leads to the weapon that the player has the gold for, and shows a newcomer how to fight.</summary>
    private void HandleGuide()
    {
        // IndexOf gives -1 when the weapon isn't in the list; canBuy tests that first, before the
        // index is used for the price.
        int next = weaponList.IndexOf(Player.UpgradeingWeapon());
        bool canBuy = next >= 0 && Player.GetWeaponState != WeaponState.Own && Player.dollars >= DataManager.Instance.csvData.GetWeaponByid(weaponList[next])!.price;
        // With the affordable weapon at index 3, the hand points right from index 1, to the
        // purchase button at 3, and left from 5. Without the gold it belongs to the enter button.
        Button to = !canBuy ? BtnEnter : weaponList.IndexOf(curWeapon.id).CompareTo(next) switch { < 0 => Carousel.Right, 0 => BtnPurchase, _ => Carousel.Left };
        // Without a purchase to make, the hand shows only before the first level is passed, and
        // only on the page of the weapon in use.
        mFinger.Active = canBuy || PlayerProxy.Instance.maxLevelPractice == 0 && InUse.Active;
        mFinger.SetParent(to.Object, keepWorld: false);
    }

    private void OnClickBtnEquip()
    {
        SoundManager.Instance.Play("SE_GOLDMEDALCLEAR");
        Player.SetWeaponInUse(curWeapon.id);
        // The index hasn't changed, so the page is redrawn by hand.
        OnSwitchWepaon(Carousel.Row.CurIndex);
    }

    private void OnClickBtnPurchase()
    {
        // The button's state dates from the last redraw, so the gold is compared again here.
        if (Player.dollars < curWeapon.price)
            return;
        // Gold and ownership are settled before OnClickBtnEquip, because its redraw reads both:
        // with the state not yet Own the weapon would still be for sale. The row is hidden before
        // the success panel opens, and that panel shows it again when closed.
        Player.SetDollars(Player.dollars - curWeapon.price, "purchase weapon");
        Player.SetWeaponState(WeaponState.Own);
        RefreshPurse();
        OnClickBtnEquip();
        ShowWeaponList(false);
        Resources.Load<Template>("UnPack/Dungeon/OnPurchaseSuccess")!.Instantiate().Require<OnShopBuy>().OnInit(this, curWeapon);
    }

    /// <summary>The weapons make way for a panel, and come back.</summary>
    public void ShowWeaponList(bool shown) => Carousel.Object.Active = shown;

    private void OnClickBtnEnter()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // The battle may start only after a delay, and a second click in that time would broadcast
        // Enter twice.
        BtnEnter.Interactable = false;
        bool showsAnother = curWeapon.id != Player.GetWeaponInUseCS;
        // The battle is fought with the weapon in use, not with the one on the page, so the row
        // moves there first.
        if (showsAnother)
            Carousel.Row.SetIndex(weaponList.IndexOf(Player.GetWeaponInUseCS));
        mFinger.Active = false;
        Tween.Delay(showsAnother ? SeeWeapon : 0, Enter, Object);
    }

    private static void Enter()
    {
        // A watched upgrade advert clears this flag in WeaponAttributeItem; going into battle sets
        // it again.
        UIManager.upgradeAdEnable.Value = true;
        EventBus.Broadcast(CsGameView.Enter, PracticeBattle.NextLevel);
    }

    private void OnClickDaily()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        ShowWeaponList(false);
        // The visit may have brought gold, so on closing the purse, the purchase button with the
        // hand, and the daily button are all brought up to date.
        Resources.Load<Template>("UnPack/Dungeon/DailyGoldPanel")!.Instantiate().Require<DailyGoldAdController>().Closed = () =>
        {
            ShowWeaponList(true);
            RefreshPurse();
            OnSwitchWepaon(Carousel.Row.CurIndex);
            CheckDailyGoldShow();
        };
    }

    private void CheckDailyGoldShow() => BtnDaily.Object.Active = CSAdManager.Instance.CanPlayTodayGoldAD;

    protected override void Leave()
    {
        base.Leave();
        // The panel's parent goes with it, if it has one.
        if (Object.Parent is { } range)
            range.Destroy();
    }
}
