/*
 * Clones a card for each weapon that DungonManager offers for a cell and passes the chosen one on
 * when btnGet is clicked. OnInitData has to run first and once, as it appends to both lists;
 * slots[i] is the resting place of rewardItems[i]. A click on a card leads to OnSelectWeapon,
 * which keeps the choice in curSelectItem for OnClickGet. Both buttons destroy the panel, but
 * closing it finishes no cell.
 */
using Windage.Ui.Menus.Popups;

namespace Windage.Modes.Dungeon;

/// <summary>Offers some weapons, of which the player takes one along for as long as the map lasts.</summary>
public sealed class DungonWeaponPanel : Component
{
    private const int ExplainText = 30004, columnCount = 4;
    private const float ratio = 1.2f, Pale = 0.6f;

    private readonly List<DungonWeaponItem> rewardItems = [];
    private readonly List<Vector2> slots = [];
    private int mCellIndex, mCellRowNum;

    [Child("Dialog/Card/Explain")] public Label textContent { get; set; } = null!;
    [Child("Dialog/Card/Item")] public SceneObject goItem { get; set; } = null!;
    [Child("Dialog/Card/btnGet")] public Button btnGet { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button btnClose { get; set; } = null!;

    public float heightY { get; set; }
    public float spacingX { get; set; } = 130;
    public float spacingY { get; set; } = 150;

    [Hidden] public DungonWeaponItem? curSelectItem { get; private set; }

    protected override void OnCreated()
    {
        btnClose.Clicked += OnClose;
        btnGet.Clicked += OnClickGet;
    }

    public void OnInitData(int cellIndex, int rowNum)
    {
        (mCellIndex, mCellRowNum) = (cellIndex, rowNum);
        textContent.Text = Texts.GetLanguage(ExplainText);
        btnGet.Interactable = false;
        btnGet.Object.GetOrAdd<UiGroup>().Alpha = Pale;
        goItem.Active = false;
        List<WeaponDefine> offer = DungonManager.GetRewardWeapons(cellIndex);
        // The places have to exist before the loop, which reads slots[i] for each card.
        InitPos(offer.Count);
        for (int i = 0; i < offer.Count; i++)
        {
            DungonWeaponItem item = goItem.Instantiate(goItem.Parent).Require<DungonWeaponItem>();
            item.Object.Active = true;
            item.Object.Rect!.Anchored = slots[i];
            item.InitData(offer[i], OnSelectWeapon);
            rewardItems.Add(item);
        }
    }

    /// <summary>The first row stands in the middle.</summary>
    public void InitPos(int count)
    {
        // Centres the first row on x = 0: three weapons at a spacing of 130 stand at -130, 0 and
        // 130. From four on, left stays at -195, so a last row that isn't full begins at the left
        // edge.
        float left = -spacingX * (Math.Min(count, columnCount) - 1) / 2;
        // Whole-number division gives the row: with heightY 0 and a spacing of 150, weapon 0
        // stands at y -150 and weapon 4 at -300.
        for (int i = 0; i < count; i++)
            slots.Add(new Vector2(left + spacingX * (i % columnCount), heightY - spacingY * (i / columnCount + 1)));
    }

    /// <summary>It grows, and the others make room.</summary>
    public void OnSelectWeapon(DungonWeaponItem item)
    {
        if (rewardItems.IndexOf(item) is not (>= 0 and var chosen))
            return;
        btnGet.Interactable = true;
        btnGet.Object.GetOrAdd<UiGroup>().Alpha = 1;
        curSelectItem = item;
        // Half of the width that the chosen card gains: a card 100 wide grows by 20, so its
        // neighbours move by 10.
        float offsetX = item.Object.Rect!.Size.X * (ratio - 1) / 2;
        for (int i = 0; i < rewardItems.Count; i++)
        {
            SceneObject shown = rewardItems[i].Object;
            shown.LocalScale = new Vector3(i == chosen ? ratio : 1);
            // Sign gives -1 before the chosen card, 0 for it and 1 after it. Starting from
            // slots[i], not from the present position, keeps the shifts of several choices from
            // adding up.
            shown.Rect!.Anchored = slots[i] + new Vector2(offsetX * Math.Sign(i - chosen), 0);
            rewardItems[i].SelectWeapon(i == chosen);
        }
    }

    public void OnClickGet()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        if (curSelectItem is { weaponID: var weapon })
        {
            ModeLinks.Instance.Reports.OnClickDungeonGrid(Player.instance.GetDungonRound(), mCellRowNum, mCellIndex, DungonType.GunFactory);
            // Has to be read before the cell is finished, because the broadcast tells listeners
            // the value from before.
            int before = Player.instance.GetDungonStandInfoID();
            DungonManager.Instance.FinishGunFactoryCell(weapon, mCellIndex);
            EventBus.Broadcast(DungonController.REFRESH_DUNGON_CELL, mCellIndex, before);
            if (UIGetTips.Open(1) is { } popup)
            {
                popup.OnInitWeapon(new UIGetItem(1, weapon, GetItemType.Other));
                popup.OnComplete = () => EventBus.Broadcast(DungonController.ADD_DUNGON_OWN_GUN, weapon);
            }
        }
        Object.Destroy();
    }

    public void OnClose()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Object.Destroy();
    }
}
