/*
 * Runs the treasure drawer for the weapon or equipment that TreaseureManager names as next.
 * RefreshBoxInfo fetches its row, feeds it to the boxes and sets the button's picture and count.
 * Fold then applies mIsOpen to what is visible. Pressing a box that is ready creates the award
 * screen and leaves the game view, while any other box only shows what it holds.
 */
using Windage.Ui.Menus.Lobby;

namespace Windage.Rewards.Treasures;

/// <summary>A drawer beside the map with the boxes that stars and crowns open. Shut, it shows the last of them.</summary>
public sealed class TreasureController : Component
{
    public const int unLockLevel = 10;

    private TreasureBoxDefine? boxData;
    private bool mIsOpen;

    [Child] public Button openBtn { get; set; } = null!;
    [Child("openBtn/allNumber")] public Label allNumber { get; set; } = null!;
    [Child("openBtn/kind")] public Image kind { get; set; } = null!;
    [Child("openBtn/redSign")] public SceneObject redSign { get; set; } = null!;
    [Child] public SceneObject Boxes { get; set; } = null!;
    [Child] public SceneObject gunTips { get; set; } = null!;

    /// <summary>
    /// Searched anew at each use. Inactive ones are included because Fold switches Boxes off while
    /// the drawer is shut, and the red sign still needs their states.
    /// </summary>
    private List<TreasureBoxCtrl> boxArray => Boxes.GetAllInChildren<TreasureBoxCtrl>(inactive: true);

    protected override void OnStart()
    {
        // Either condition hides the whole drawer before any handler is attached, so the buttons
        // do nothing then.
        if (!StateLinks.Instance.Switches.AddGameMate || PlayerProxy.Instance.maxlevel < unLockLevel)
        {
            Object.Active = false;
            return;
        }
        openBtn.Clicked += OnClickOpenBtn;
        foreach (TreasureBoxCtrl box in boxArray)
            box.Pressed += OnBtnClick;
        RefreshBoxInfo();
    }

    public void RefreshBoxInfo()
    {
        boxData = TreaseureManager.GetFirstTreasure();
        // Nothing is left to win, so the drawer disappears. Past this check boxData is set, which
        // the press handlers rely on.
        if (boxData is null)
        {
            Object.Active = false;
            return;
        }
        boxArray.ForEach(box => box.InitData(boxData));
        kind.Sprite = Resources.Load<Sprite>(boxData.exchangeType == 0 ? "star" : "crown");
        allNumber.Text = $"{TreaseureManager.CountFor(boxData)}/{boxData.exchangeCount3}";
        // Comes after the boxes have their data, since the red sign is worked out from their new
        // states. An open drawer stays open through a refresh.
        Fold();
    }

    /// <summary>
    /// Hides the tip whether the drawer opens or shuts, so a tip from an earlier press does not
    /// linger.
    /// </summary>
    private void Fold()
    {
        (Boxes.Active, gunTips.Active) = (mIsOpen, false);
        RefreshRedSign();
    }

    /// <summary>
    /// Only the shut drawer carries the sign; once open, each box shows its own.
    /// </summary>
    private void RefreshRedSign() =>
        redSign.Active = !mIsOpen && boxArray.Exists(static box => box.BoxObtainState == TreasureBoxCtrl.ObtainState.CanObtain);

    public void OnClickOpenBtn()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        mIsOpen = !mIsOpen;
        Fold();
    }

    private void OnBtnClick(TreasureBoxCtrl box)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // BoxObtainState dates from the last InitData and does not change when a box is opened, so
        // the check below asks the profile again.
        if (box.BoxObtainState != TreasureBoxCtrl.ObtainState.CanObtain)
        {
            ShowGunTip(box);
            return;
        }
        // Two fingers may press it at once.
        if (TreaseureManager.IsTaken(boxData!, box.index) || Resources.Load<Template>("UnPack/TreasureCanvas")?.Instantiate().GetInChildren<TreasureAwardController>() is not { } screen)
            return;
        // OpenBox marks the box as taken at once, before its animation, so a second press is
        // turned away by the check above.
        screen.OpenBox(boxData!, box.Pieces, box.index);
        Object.GetInParents<GameView>()!.Leave();
    }

    /// <summary>What the box holds.</summary>
    private void ShowGunTip(TreasureBoxCtrl box)
    {
        gunTips.Active = true;
        // Only the height follows the pressed box; the other coordinates keep their values.
        gunTips.Position = gunTips.Position with { Y = box.Object.Position.Y };
        bool isEquipment = TreaseureManager.IsEquipment(boxData!);
        gunTips["gunIcon"].Require<Image>().Sprite = Resources.Load<Sprite>(
            isEquipment ? $"MateIcon/{DataManager.Instance.csvData.GetMateEquipmentByID(boxData!.gunID)?.iconName}" : $"Weapon/WeaponDiagram/{boxData!.gunID}");
        gunTips["fragmentNum"].Require<Label>().Text = $"+{box.Pieces}";
        gunTips["grade"].Active = !isEquipment;
        // Equipment has no grade, and for a weapon missing from the table the image keeps the
        // sprite it had.
        if (!isEquipment && DataManager.Instance.csvData.GetWeaponByid(boxData!.gunID) is { } weapon)
            gunTips["grade"].Require<Image>().Sprite = GlobalDataSource.GetWeaponGrade(weapon.grade);
    }
}
