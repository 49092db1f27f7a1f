/*
 * Shows a boss's box and lets winnings fly to the numbers above. OpenBoxCanvas makes a card for
 * each kind of award and pays at once. The press on the button only makes the cards vanish, and
 * half a second later AfterBossAwardDisapear clears them, sets the wall anew and starts the
 * flights. FlyAward does the same for a battle's awards, without paying. bossAwardList holds the
 * cards from opening to closing.
 */
using Windage.Ui.Widgets;

namespace Windage.Modes.Dungeon;

// What was won flies to the numbers above; a boss leaves a box.
public sealed partial class DungonController
{
    private const float Vanishing = 0.5f, BeforePassed = 1;

    private readonly List<DungonBossAwardItemCtrl> bossAwardList = [];

    [Child("Fly/Gold")] public UIFlyCurrency flyGold { get; set; } = null!;
    [Child("Fly/Points")] public UIFlyCurrency flyPoint { get; set; } = null!;
    [Child] public SceneObject boxCanvas { get; set; } = null!;
    [Child("boxCanvas/Awards")] public SceneObject awardParent { get; set; } = null!;
    [Child("boxCanvas/Open")] public Button openAwardBoxBtn { get; set; } = null!;

    private void BindBox()
    {
        boxCanvas.Active = false;
        openAwardBoxBtn.Clicked += OnPressOpenBoxBtn;
    }

    /// <summary>What lies in it is the player's before he opens it, so nothing is lost however he leaves.</summary>
    private void OpenBoxCanvas(BossAward award)
    {
        // Made pressable again each time, since the last press switched it off.
        boxCanvas.Active = openAwardBoxBtn.Interactable = true;
        Item(award.talentNum > 0)?.InitPointData(award.talentNum);
        Item(award.gold > 0)?.InitGoldData(award.gold);
        // The counts must be read before Take adds to them: with 3 owned and 2 won, the card has
        // to start from 3 and not from 5.
        Item(award.weaponFragmentID > 0)?.InitWeaponData(award.weaponFragmentID, Player.GetFragmentCounts(award.weaponFragmentID), award.weaponFragmentCount);
        Item(award.equipFragmentID > 0)?.InitFragmentData(award.equipFragmentID, Player.GetEquipmentFragments(award.equipFragmentID), award.equipFragmentCount);
        Take(award);

        // Gives null where nothing of the kind was won or the card can't be made. Take pays in
        // either case.
        DungonBossAwardItemCtrl? Item(bool isThere)
        {
            if (!isThere || Resources.Load<Template>("Prefabs/UI/DungonBossAwardItem")?.Instantiate(awardParent).Get<DungonBossAwardItemCtrl>() is not { } item)
                return null;
            bossAwardList.Add(item);
            return item;
        }
    }

    private void Take(BossAward award)
    {
        Player.SetDollars(Player.dollars + award.gold, "dungon open box");
        Player.SetTalentPoint(Player.GetTalentPoint() + award.talentNum);
        if (DungonManager.AddWeaponFragment(award.weaponFragmentID, award.weaponFragmentCount))
            AddOwnGun(award.weaponFragmentID);
        if (award.equipFragmentID > 0)
            Player.AddEquipmentFragments(award.equipFragmentID, award.equipFragmentCount);
    }

    private void OnPressOpenBoxBtn()
    {
        // A second press while the cards vanish would start a second timer, and everything after
        // it would run twice.
        if (!openAwardBoxBtn.Interactable)
            return;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        openAwardBoxBtn.Interactable = false;
        foreach (DungonBossAwardItemCtrl item in bossAwardList)
            item.DisapearEffect();
        Tween.Delay(Vanishing, AfterBossAwardDisapear, Object);
    }

    private void AfterBossAwardDisapear()
    {
        CloseBox();
        CaculateStandIndexPos();
        // The player has had the money since the box opened; only the number on the screen waits
        // until the flight arrives.
        Fly(flyGold, textGolds, Player.dollars);
        Fly(flyPoint, textTalentPoint, Player.GetTalentPoint());
        if (DungonManager.IsPassFinalBoss())
            Tween.Delay(BeforePassed, ShowPassed, Object);
    }

    private void CloseBox()
    {
        foreach (DungonBossAwardItemCtrl item in bossAwardList)
            item.Object.Destroy();
        bossAwardList.Clear();
        boxCanvas.Active = false;
    }

    /// <summary>The battle has paid it already.</summary>
    private void FlyAward(List<DungonLevelAward> awards, DungonCellController from)
    {
        foreach (DungonLevelAward award in awards)
        {
            if (award.awardType is not (DungonRewardType.Gold or DungonRewardType.TalentPoint))
                continue;
            bool isGold = award.awardType == DungonRewardType.Gold;
            (UIFlyCurrency flight, UICurrencyTextChange text, int now) = isGold ? (flyGold, textGolds, Player.dollars) : (flyPoint, textTalentPoint, Player.GetTalentPoint());
            // The total holds the award already, so the number is set back first: with 500 owned
            // and 120 won it shows 380 and counts up to 500 on arrival.
            text.RefreshCurrency(now - award.awardCount);
            flight.Object.Position = from.Object.Position;
            Fly(flight, text, now);
        }
    }

    private static void Fly(UIFlyCurrency flight, UICurrencyTextChange text, int now) =>
        flight.FlyCurrency(text.Object.Rect!.ScreenPoint, () => text.RefreshCurrencyWithAnim(now));
}
