using System.Globalization;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Ui;

namespace Windage.Ui.Shop;

/// <summary>What the arsenal's pages share: the model, the balances, the way back, and the stage on which the weapon stands.</summary>
public abstract class ArsenalPanel : UISubController
{
    public const string CreatWeapon = "WeaponShop_CreatWeapon", CreatMove = "WeaponShop_CreatMove", ResetMove = "WeaponShop_ResetMove";
    protected const int TooFewDiamondsText = 59999, TooLittleGoldText = 60003, LockedText = 60004;

    private Label s_SumGold = null!, s_SunDiamon = null!;

    protected static WeaponShopData weaponShopData => (WeaponShopData)BattleDataSource.Instance.GetWeaponShopData()!;
    protected static BattleDataSource Battle => BattleDataSource.Instance;

    public override UILayer layer => UILayer.Noraml;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        (s_SumGold, s_SunDiamon) = (root["Gold/Text"].Require<Label>(), root["Diamond/Text"].Require<Label>());
        root.Bind("BackBtn", static () => weaponShopData.BackPanel());
    }

    protected override void OnEnter() => ShowBalances();

    protected void ShowBalances()
    {
        s_SumGold.Text = Money(Player.instance.dollars);
        s_SunDiamon.Text = Money(Player.instance.diamonds);
    }

    protected static string Money(int amount) => BattleDataSource.Numdispose(amount.ToString(CultureInfo.InvariantCulture));

    /// <summary>The stage shows this weapon.</summary>
    protected static void LoadWeaponMod([Names<Model>("NewWeaponModel/{0}")] string assetName) => EventBus.Broadcast(CreatWeapon, $"NewWeaponModel/{assetName}");

    protected static void Tip(int text, params object[] values) =>
        StateLinks.Instance.ShowTips(string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(text), values));

    /// <summary>Asks before the weapon is paid for.</summary>
    protected static void AskToBuy(Coin coin)
    {
        Battle.coin = coin;
        UIBaseController.Instance?.OpenController(UITag.WeaponBuyPop);
    }
}
