using Windage.Engine.Ui;

namespace Windage.Ui.Hud.Entry;

/// <summary>Says what the weapon lacks for a hunt, and offers to upgrade it.</summary>
[Panel(UITag.GragdeTip)]
public sealed class GragdeTipUI : UISubController
{
    private const int PromptText = 20002, UpgradeText = 60014, TaskText = 60015;

    /// <summary>Of the card without rows, and of its button.</summary>
    private const float CardHeight = 256, ButtonHeight = 112;

    private WeaponWishes wishes = null!;
    private SceneObject upgrade = null!;

    public override UILayer layer => UILayer.Popup;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        root["Text"].Require<Label>().Text = Texts.GetLanguage(PromptText);
        root["BG/Text"].Require<Label>().Text = Texts.GetLanguage(TaskText);
        root["btn_Gragde/Text"].Require<Label>().Text = Texts.GetLanguage(UpgradeText);
        root.Bind("BG/btn_Close", OnClosePanel);
        upgrade = root.Bind("btn_Gragde", OnEnterWeaponPanel).Object;
        upgrade.Active = BattleLinks.Instance.GotoWeaponShop is not null;
        wishes = new WeaponWishes(root["ItemTarget"]);
    }

    protected override void OnEnter()
    {
        AttributeShowData[] rows = BattleDataSource.Instance.WeaponAttributeData();
        wishes.InitItemData(rows);
        UiRect card = upgrade.Parent!.Require<UiRect>();
        card.SizeDelta = card.SizeDelta with { Y = CardHeight + rows.Length * WeaponWishes.RowHeight + (upgrade.Active ? ButtonHeight : 0) };
    }

    private static void OnClosePanel() => BattleDataSource.Close(UITag.GragdeTip);

    private static void OnEnterWeaponPanel() => BattleDataSource.Tell(UIMessageContent.GotoWeaponShopUp);

    protected override void OnExit() => wishes.Clear();
}
