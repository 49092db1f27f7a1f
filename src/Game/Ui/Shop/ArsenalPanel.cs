using System.Globalization;

namespace Windage.Ui.Shop;

/// <summary>What the arsenal's pages share: the model, the balances, the way back, and the stage on which the weapon stands.</summary>
public abstract class ArsenalPanel : UISubController
{
    public const string CreatWeapon = "WeaponShop_CreatWeapon", CreatMove = "WeaponShop_CreatMove", ResetMove = "WeaponShop_ResetMove";
    protected const int TooFewDiamondsText = 59999, TooLittleGoldText = 60003;
    private const int LockedText = 60004, FirstHuntShelf = 2;

    private Label s_SumGold = null!, s_SunDiamon = null!;
    private UiGroup controls = null!;

    protected internal static WeaponShopData weaponShopData => (WeaponShopData)BattleDataSource.Instance.GetWeaponShopData()!;
    protected static BattleDataSource Battle => BattleDataSource.Instance;

    public override UILayer layer => UILayer.Noraml;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        (s_SumGold, s_SunDiamon) = (root["Gold/Text"].Require<Label>(), root["Diamond/Text"].Require<Label>());
        root.Bind("BackBtn", OnBackLastPanel);
        controls = root.GetOrAdd<UiGroup>();
    }

    protected abstract bool Shows(PanelState state);

    /// <summary>Another page comes a moment after it was chosen. What is pressed here meanwhile would be done to that one's weapon.</summary>
    public override void Tick() => controls.Interactable = Shows(weaponShopData.panelState);

    public override bool GoBack()
    {
        OnBackLastPanel();
        return true;
    }

    private static void OnBackLastPanel() => weaponShopData.BackPanel();

    protected override void OnEnter() => ShowBalances();

    protected void ShowBalances()
    {
        s_SumGold.Text = Money(Player.instance.dollars);
        s_SunDiamon.Text = Money(Player.instance.diamonds);
    }

    protected internal static string Money(int amount) => BattleDataSource.Numdispose(amount.ToString(CultureInfo.InvariantCulture));

    /// <summary>Rifles for levels and for hunts look alike: each page says which the weapon is for.</summary>
    protected void ShowUse()
    {
        bool isForHunts = weaponShopData.weaponType >= FirstHuntShelf;
        (p_root["ForLevels"].Active, p_root["ForHunts"].Active) = (!isForHunts, isForHunts);
    }

    /// <summary>The stage shows this weapon.</summary>
    protected static void LoadWeaponMod([Names<Model>("NewWeaponModel/{0}")] string assetName) => EventBus.Broadcast(CreatWeapon, $"NewWeaponModel/{assetName}");

    protected static void Tip(int text, params object[] values) =>
        StateLinks.Instance.ShowTips(string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(text), values));

    /// <summary>Asks before the weapon is paid for, or says what is missing.</summary>
    /// <param name="tooDearText">Said when the player is short of that currency.</param>
    protected static void Buy(WeaponData? weapon, Coin coin, int tooDearText)
    {
        if (weapon is null)
            return;
        bool isGold = coin == Coin.Gold;
        if (isGold && weapon.weaponState == ShopWeaponState.Unlock)
        {
            Tip(LockedText, weapon.unlockBuyLevel);
        }
        else if (weapon.GetCoinValue(isGold ? CostData.CurrencyType.Gold : CostData.CurrencyType.Diamond) > (isGold ? Player.instance.dollars : Player.instance.diamonds))
        {
            Tip(tooDearText);
        }
        else
        {
            Battle.coin = coin;
            UIBaseController.Instance?.OpenController(UITag.WeaponBuyPop);
        }
    }
}
