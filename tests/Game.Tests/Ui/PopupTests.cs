/*
 * Raises popups from their templates and checks what they do to hearts, gold and weapons, and how
 * they close. Make instantiates a template, and PressEscape sends a whole key press through the
 * world, which hands it to the panel in front. The prize tests go through static state of
 * UIManager: OwePrize and NotePaid record what is due, PayBackPrizes turns it into TempCoins, and
 * OnClearCurrency empties that again between two cases of one test.
 */
using Windage.Engine.Input;
using Windage.Rewards.Weapons;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;

namespace Windage.Tests.Ui;

/// <summary>Panels that any screen may raise.</summary>
public sealed class PopupTests : GameTest
{
    private static SceneObject Make(string path) => Resources.Load<Template>(path)!.Instantiate();

    [Theory]
    [InlineData(3, 2, 3), InlineData(1, 0, 1), InlineData(0, 0, 0), InlineData(7, 6, 5)]
    public void ALostLevelCostsAHeartAndWithoutOneThereIsNoRetry(int before, int after, int shown)
    {
        // The hearts must be set before OnInit, which takes one away.
        Player.instance.SetHp(before);
        PlayerProxy.Instance.shootParam = new PlayerShootParam { winLose = WinOrLose.Lose };
        FailPanel panel = Make("UnPack/FailPanel").Require<FailPanel>();
        panel.OnInit(PlayerProxy.Instance, null, null);
        Assert.Equal((after, after > 0), (Player.instance.hp, panel.btnRePlay.Object.Active));
        // The row shows the hearts from before the loss, five at most: 3 are full although 2 are
        // left, and 7 show as 5. With 0 the count stays at 0 and does not go below.
        Assert.Equal(shown, panel.heartPoint.Children.Count(static h => h["Full"].Active));
    }

    [Fact]
    public void WhatWasGotStandsInRowsThenFliesAwayAndIsForgotten()
    {
        int told = 0;
        UIManager.OnItemGetComplete.Value = () => told++;
        // The popup is opened for six items. Five get a place and the sixth, of type Other, gets
        // none, yet it has to count, or the popup would wait for it and never report completion.
        UIGetTips popup = UIGetTips.Open(6)!;
        for (int i = 0; i < 5; i++)
            popup.OnInIt(new UIGetItem(1, 1, GetItemType.AddLevelItem), default, default, default, default);
        SceneObject fifth = popup.Object.Child(popup.Object.ChildCount - 1);
        Assert.Equal(new Vector2(-225, 80), fifth.Rect!.Anchored);
        // Nobody is kept waiting by what has no place in the lobby.
        popup.OnInIt(new UIGetItem(1, 1, GetItemType.Other), default, default, default, default);
        World.Run(3);
        // Completion is told once for the whole popup, not once per item.
        Assert.Equal((1, true), (told, popup.Object.IsDestroyed));
    }

    [Fact]
    public void EscapeClosesTheDialogInFrontAndNothingBehindIt()
    {
        DataManager.Instance.InitData();
        QuitView quit = Make("UnPack/QuitRootPaneNew").GetInChildren<QuitView>()!;
        // The card is made after the page and so lies in front of it; Escape may reach the card
        // alone.
        SceneObject page = Make("Prefabs/UI/LotteryPanel"), card = Make("UnPack/PhysicalVauleCountDownNew");
        World.Step();
        PressEscape();
        World.Run(1);
        Assert.Equal((false, true, false), (page.IsDestroyed, card.IsDestroyed, quit.GameQuit.Object.Active));
    }

    [Fact]
    public void AWonWeaponIsShownUntilItIsTakenAndEscapeTakesIt()
    {
        DataManager.Instance.InitData();
        PlayerProxy.Instance.maxlevel = 10;
        // The prize list has one weapon for every ten levels, so index 0 belongs to level 10, the
        // maxlevel set above.
        int won = UIManager.rewardWeaponList[0], gone = 0;
        Make("UnPack/QuitRootPaneNew");
        WonWeapons.Present(() => gone++);
        World.Step();
        // Destroying the panel is not the same as taking the weapon: nothing is owned and the
        // callback does not run, so the next Present shows the weapon again.
        World.Scenes.FindComponent<PurchaseSuccess>()!.Object.DestroyNow();
        Assert.Equal((false, 0), (Player.instance.IsWeaponOwn(won), gone));
        WonWeapons.Present(() => gone++);
        World.Step();
        PressEscape();
        // The count is 1 and not 2, because the callback of the destroyed panel stays unused.
        Assert.Equal((true, true, 1), (Player.instance.IsWeaponOwn(won), Player.instance.IsWeaponInUse(won), gone));
        // The dialog that the next one opens is closed by the one after.
        QuitView dialog = World.Scenes.FindComponent<QuitView>()!;
        PressEscape();
        Assert.Equal(QuitView.QuitStatus.FadeIn_Begin, dialog.Status);
        PressEscape();
        Assert.Equal(QuitView.QuitStatus.FadeOut_Begin, dialog.Status);
    }

    private void PressEscape()
    {
        // Press and release get a step each; without the release the next call would be no new key
        // press.
        World.Shared<KeyState>().Feed(Key.Escape, true);
        World.Step();
        World.Shared<KeyState>().Feed(Key.Escape, false);
        World.Step();
    }

    [Fact]
    public void WhoBoughtWhatIsAPrizeNowGetsHisGoldBackOnce()
    {
        Player.instance.SetWeaponOwn(7);
        UIManager.PayBackPrizes();
        UIManager.PayBackPrizes();
        // The second call adds nothing, otherwise this would be 9000.
        Assert.Equal(4500, UIManager.TempCoins);
        UIManager.OnClearCurrency();
        // Who has won it has paid nothing.
        (PlayerProxy.Instance.maxlevel, int won) = (480, UIManager.rewardWeaponList[0]);
        // A maxlevel of 480 lies far beyond level 10, so this weapon counts as won and no gold
        // comes back for it.
        Player.instance.SetWeaponOwn(won);
        UIManager.PayBackPrizes();
        Assert.Equal(0, UIManager.TempCoins);
    }

    /// <summary>The rifle of level 60 is for sale before, and weaker than what many have by then.</summary>
    [Fact]
    public void AWeaponThatIsAPrizeLeavesAStrongerOneInHandAndIsPaidToWhoHasItAlready()
    {
        const int Level = 60, Best = 21;
        DataManager.Instance.InitData();
        // 60 / 10 - 1 = 5, the sixth entry of the list.
        int prize = UIManager.rewardWeaponList[Level / 10 - 1];
        Player.instance.SetWeaponInUse(Best);
        // The player does not own the weapon yet, so owing it now leaves nothing to pay back
        // later. That is why the first PayBackPrizes below gives 0.
        UIManager.OwePrize(Level);
        Make("UnPack/QuitRootPaneNew");
        WeaponPurchase.OnPurchaseSuccess(DataManager.Instance.csvData.GetWeaponByid(prize)!, WeaponUnlockType.Normal, null);
        World.Step();
        PressEscape();
        Assert.Equal((true, Best), (Player.instance.IsWeaponOwn(prize), Player.instance.GetWeaponInUse(WeaponType.Riflt_Range)));
        UIManager.PayBackPrizes();
        Assert.Equal(0, UIManager.TempCoins);

        // Now the weapon is owned at the time it is owed, so its price comes back, and only once
        // in spite of two calls.
        UIManager.OwePrize(Level);
        UIManager.PayBackPrizes();
        UIManager.PayBackPrizes();
        Assert.Equal(4800, UIManager.TempCoins);

        // Bought for less, while it stood in the window.
        UIManager.OnClearCurrency();
        UIManager.NotePaid(prize, 3800);
        UIManager.OwePrize(Level);
        UIManager.PayBackPrizes();
        // The amount noted as paid takes the place of the 4800 from before.
        Assert.Equal(3800, UIManager.TempCoins);
    }

    [Fact]
    public void AnOfferedWeaponIsPaidOnceAndOnlyWithEnoughGold()
    {
        WeaponDefine weapon = new() { id = 24, price = 500, name = "Any", grade = 3, weaponType = 5 };
        bool isGone = false;
        PurchaseSuccess panel = Make("UnPack/Gain_weaponNew").Require<PurchaseSuccess>();
        panel.OnPurchaseClose = () => isGone = true;
        Player.instance.SetDollars(499, "test");
        panel.OnShow(weapon, WeaponUnlockType.RewardBox, isLevel10: true);
        World.Step();
        // With 499 gold against a price of 500 the click must change neither gold nor ownership.
        panel.BtnPurchase.Click();
        Assert.Equal((499, false), (Player.instance.dollars, Player.instance.IsWeaponOwn(24)));
        Player.instance.SetDollars(700, "test");
        panel.BtnPurchase.Click();
        panel.BtnPurchase.Click();
        // The second click takes nothing: 700 - 500 = 200, and another payment could not be
        // covered anyway.
        Assert.Equal((200, true), (Player.instance.dollars, Player.instance.IsWeaponOwn(24)));
        // The close button is looked for only after four seconds, when the panel has had time to
        // bring it up.
        World.Run(4);
        Assert.True(panel.btnClose.Object.Active);
        panel.btnClose.Click();
        World.Step();
        Assert.True(isGone);
    }

    [Fact]
    public void SettingsFoldOutAndBackAndIgnoreTapsMeanwhile()
    {
        SettingView panel = Make("UnPack/SettingView").GetInChildren<SettingView>()!;
        World.Step();
        panel.switchFullSetting();
        // This call comes while the panel is still folding out. Were it obeyed, the panel would
        // end up folded in.
        panel.switchFullSetting();
        World.Run(1);
        Assert.Equal((SettingFold.SettingAnimStatus.Show, true), (panel.status, panel.showOrHide));
        panel.btn.Click();
        World.Run(1);
        Assert.Equal((SettingFold.SettingAnimStatus.Hide, false), (panel.status, panel.showOrHide));
    }
}
