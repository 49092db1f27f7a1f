/*
 * Tells the player why his weapon won't do and offers a button towards the arsenal. OnEnter looks
 * up the weapon in use and fills rows, texts and card height from it; OnExit gives the rows back.
 * The button only sends GotoWeaponShopUp: HuntWeaponUI listens for that message, and its
 * GotoWeaponShop closes this tip before it calls the link.
 */
namespace Windage.Ui.Hud.Entry;

/// <summary>Says what the weapon lacks for a hunt, and leads to the upgrade or the weapon that helps.</summary>
[Panel(UITag.GragdeTip)]
public sealed class GragdeTipUI : UISubController
{
    private const int PromptText = 20002, BuyPromptText = 20012, NoneText = 20013, UpgradeText = 60014, BuyText = 60018, TaskText = 60015;

    /// <summary>Of the card without rows, and of its button.</summary>
    private const float CardHeight = 256, ButtonHeight = 112;

    private WeaponWishes wishes = null!;
    private SceneObject upgrade = null!;

    public override UILayer layer => UILayer.Popup;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        root.Bind("BG/btn_Close", OnClosePanel);
        upgrade = root.Bind("btn_Gragde", OnEnterWeaponPanel).Object;
        upgrade.Active = BattleLinks.Instance.GotoWeaponShop is not null;
        wishes = new WeaponWishes(root["ItemTarget"]);
    }

    protected override void OnEnter()
    {
        WeaponDefine? own = DataManager.Instance.csvData.GetWeaponByid(Profile.WeaponAttributeData.instance.CurrentUseWeaponID);
        AttributeShowData[] rows = own is null ? [] : BattleDataSource.Instance.WeaponAttributeData();
        wishes.InitItemData(rows);
        p_root["BG/Text"].Require<Label>().Text = Texts.GetLanguage(own is null ? BuyText : TaskText);
        bool canBecomeFit = own is not null && BattleDataSource.Instance.CanBecomeFit(own);
        // There are three cases: a weapon that can become fit is to be upgraded, one that can't
        // calls for buying another, and without a weapon NoneText stands here.
        p_root["Text"].Require<Label>().Text = Texts.GetLanguage(canBecomeFit ? PromptText : own is null ? NoneText : BuyPromptText);
        p_root["btn_Gragde/Text"].Require<Label>().Text = Texts.GetLanguage(canBecomeFit ? UpgradeText : BuyText);
        UiRect card = upgrade.Parent!.Require<UiRect>();
        // With three rows and the button this is 256 + 3 * 72 + 112 = 584; with neither it stays
        // 256.
        card.SizeDelta = card.SizeDelta with { Y = CardHeight + rows.Length * WeaponWishes.RowHeight + (upgrade.Active ? ButtonHeight : 0) };
    }

    private static void OnClosePanel() => BattleDataSource.Close(UITag.GragdeTip);

    private static void OnEnterWeaponPanel() => BattleDataSource.Tell(UIMessageContent.GotoWeaponShopUp);

    protected override void OnExit() => wishes.Clear();
}
