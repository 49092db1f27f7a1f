/*
 * Lets the player choose one of four parts and pay for its next level. OnEnter shows the weapon
 * with no part chosen, then switches on the toggle that WhatHelps picks; its Changed event runs
 * InitPanel, which stores the part in WeaponShopData.currentUpgradeIndex and calls UpdatePanel.
 * Costs, gains and the payment in Pay are worked out from that index. OnExit undoes the choice and
 * broadcasts ResetMove.
 */
namespace Windage.Ui.Shop;

/// <summary>Improves the current weapon part by part. What it costs shows once a part is chosen.</summary>
[Panel(UITag.WeaponUpgradeUIPanel)]
public sealed class WeaponUpgradePanel : ArsenalPanel
{
    /// <summary>
    /// The position here is also the UpgradeItem, the index into upgradeGroups and the number sent
    /// with CreatMove, so the order can't change alone.
    /// </summary>
    private static readonly string[] ToggleNames = ["Toggle", "Toggle1", "Toggle2", "Toggle3"];

    private readonly Toggle[] s_WeaponPartToggleArray = new Toggle[ToggleNames.Length];
    private ToggleGroup s_toggleGroup = null!;
    private SceneObject s_Green = null!, s_Blue = null!, s_MaxBtn = null!, hint = null!;
    private Label s_WeaponNameText = null!;
    private AttributeBars bars = null!;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        bars = new AttributeBars(root["WeaponAttribute_BG/ItemPos"]);
        s_WeaponNameText = root["WeaponAttribute_BG/WeaponNameText"].Require<Label>();
        s_toggleGroup = root["Tog_WeaponPart"].Require<ToggleGroup>();
        for (int i = 0; i < ToggleNames.Length; i++)
        {
            // A copy for each handler; the loop variable itself is shared, and by the time of a
            // click it would be 4.
            int item = i;
            SceneObject part = root["Tog_WeaponPart"][ToggleNames[i]];
            part["Text"].Require<Label>().Text = WeaponData.GetUpgradeItemName((UpgradeItem)i);
            s_WeaponPartToggleArray[i] = part.Require<Toggle>();
            s_WeaponPartToggleArray[i].Changed += isOn =>
            {
                if (isOn)
                    InitPanel(item);
            };
        }
        s_Green = root.Bind("GreenBtn", OnClickDollarUpdate).Object;
        s_Blue = root.Bind("BlueBtn", OnClickDiamondUpdate).Object;
        (s_MaxBtn, hint) = (root["MaxBtn"], root["Hint"]);
    }

    protected override bool Shows(PanelState state) => state == PanelState.Upgrade;

    protected override void OnEnter()
    {
        base.OnEnter();
        WeaponData weapon = weaponShopData.GetCurrentWeaponData();
        s_WeaponNameText.Text = weapon.name;
        LoadWeaponMod(weapon.assetName);
        ShowUse();
        bars.Wishes = Battle.isMainUIEnter ? [] : Battle.WeaponAttributeData();
        bars.ShowAttribute(weapon, new float[AttributeInfo.attributeCount]);
        ShowLevel(weapon);
        CloseUpdateButton();
        s_MaxBtn.Active = false;
        hint.Active = true;
        if (WhatHelps(weapon) is >= 0 and var part)
        {
            // Switching the toggle on runs InitPanel at once, and the flag keeps it from playing
            // the button sound. This comes last because InitPanel replaces the hidden buttons and
            // the hint set above.
            GlobalDataSource.Instance.isIgnroeCallback = true;
            s_WeaponPartToggleArray[part].IsOn = true;
            GlobalDataSource.Instance.isIgnroeCallback = false;
        }
    }

    /// <summary>The part that brings the weapon nearer to what the level ahead wishes, or else the first that can be improved; −1 for none.</summary>
    private int WhatHelps(WeaponData weapon)
    {
        // Unmet wishes go first: if they concern an attribute still unfinished in group 2, the
        // result is 2 even when group 0 could be raised. Without such a match the first unfinished
        // group is taken.
        AttributeType[] missing = [.. bars.Wishes.Where(static wish => wish.UpdateState().state != WishState.None).Select(static wish => wish.type)];
        int helps = Array.FindIndex(weapon.upgradeGroups, group => group.Any(record => !record.isUpgradeOver && missing.Contains(record.type)));
        return helps >= 0 ? helps : Array.FindIndex(weapon.upgradeGroups, static group => group.Any(static record => !record.isUpgradeOver && record.type != AttributeType.NoFind));
    }

    private void ShowLevel(WeaponData weapon)
    {
        // Levels count from 0, so level 0 reads LV.1. The first record speaks for its group, and
        // an empty group reads LV.0.
        for (int i = 0; i < s_WeaponPartToggleArray.Length; i++)
            s_WeaponPartToggleArray[i].Object["Label"].Require<Label>().Text = Texts.Say("LV.{0}", weapon.upgradeGroups[i] is [var first, ..] ? first.level + 1 : 0);
    }

    private void InitPanel(int item)
    {
        if (!GlobalDataSource.Instance.isIgnroeCallback)
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        weaponShopData.currentUpgradeIndex = item;
        s_toggleGroup.AllowNone = false;
        UpdatePanel();
        EventBus.Broadcast(CreatMove, item);
    }

    private void UpdatePanel()
    {
        // The costs come as gold, then diamonds, summed over the group's unfinished attributes:
        // 100 and 50 gold give 150 on the green button. A finished group sums to 0, which hides
        // both buttons while MaxBtn shows.
        WeaponData weapon = weaponShopData.GetCurrentWeaponData();
        bars.ShowAttribute(weapon, weaponShopData.GetUpgradeData(out CostData[] costs));
        ShowLevel(weapon);
        hint.Active = false;
        s_MaxBtn.Active = weaponShopData.UpgradeItemIsOver;
        ShowUpdateButton(s_Green, costs[0].value);
        ShowUpdateButton(s_Blue, costs[1].value);
    }

    /// <summary>What costs nothing in a currency isn't sold for it; nor is a part that is as good as it gets.</summary>
    private static void ShowUpdateButton(SceneObject button, int cost)
    {
        button.Active = cost > 0;
        button["Text"].Require<Label>().Text = Money(cost);
    }

    private void CloseUpdateButton() => (s_Green.Active, s_Blue.Active) = (false, false);

    private void OnClickDollarUpdate() => Pay(CostData.CurrencyType.Gold);
    private void OnClickDiamondUpdate() => Pay(CostData.CurrencyType.Diamond);

    private void Pay(CostData.CurrencyType currency)
    {
        // Must be read before Upgrade raises the levels. For values 10, 12 and 15 the gain paid
        // for is 2; asked afterwards, it would be 3.
        float[] gains = weaponShopData.GetUpgradeData(out _);
        if (!weaponShopData.Upgrade(currency))
        {
            Tip(currency == CostData.CurrencyType.Gold ? TooLittleGoldText : TooFewDiamondsText);
            return;
        }
        ShowBalances();
        UpdatePanel();
        bars.Celebrate(gains);
    }

    protected override void OnExit()
    {
        // InitPanel forbade an empty choice, so that is lifted before the toggles go off. With all
        // of them off, the next OnEnter can switch one on and have Changed run InitPanel.
        s_toggleGroup.AllowNone = true;
        foreach (Toggle part in s_WeaponPartToggleArray)
            part.IsOn = false;
        EventBus.Broadcast(ResetMove);
    }
}
