/*
 * Visits the prizes around the lobby one after another in a single game, so gold, claimed tasks
 * and open panels carry over from stop to stop. Each stop opens a panel, waits for its button,
 * takes a picture and goes back. Reach is also the check: a button that doesn't become clickable
 * ends the walk with an error. Improve comes last and starts from the lobby that the treasure box
 * leaves behind.
 */
using Windage.Config;
using Windage.Engine.Scene;
using Windage.Engine.Ui;
using Windage.Profile;
using Windage.Services.State;

namespace Windage.Play.Tests;

/// <summary>What a player with every feature finds beside the map: free gold, cards for gold, tasks, treasure boxes.</summary>
internal sealed class PrizeRoad : MouseRoad
{
    /// <summary>
    /// Back starts with a slash because it is joined to the name of a panel.
    /// </summary>
    private const string Lobby = "GameRootNew2(Clone)/bGView/", Back = "/Page/Top/Back";

    protected override string Scene => "Prize/Lobby";

    protected override void Walk()
    {
        Click(Reach(Lobby + "Top/Gold/btnAdGold"));
        Click(Reach("AdGetGoldPanel(Clone)/Page/Offers/Free/Claim"));
        Pass(2);
        Picture("free gold");
        Click(Reach("AdGetGoldPanel(Clone)" + Back));

        Click(Reach(Lobby + "Side/btnLottery"));
        // Read after the free gold has been claimed and just before the draw, so the difference is
        // the price alone.
        int gold = Player.instance.dollars;
        Click(Reach("LotteryPanel(Clone)/Page/Offers/btnLottery3"));
        // The click has let a quarter of a second pass, within which the whole price must be gone:
        // 5000 has to read 3500.
        Expect(Player.instance.dollars == gold - 1500, "three cards cost something else");
        const string Cards = "UIGetLotteryReward(Clone)/Main/";
        Reach(Cards + "BtnGet");
        Picture("lottery");
        Click(Reach(Cards + "BtnGet"));
        Click(Reach("LotteryPanel(Clone)" + Back));

        Click(Reach(Lobby + "Side/btnTask"));
        Click(Reach("TaskPanel(Clone)/Page/Tabs/Main"));
        Click(Reach("TaskPanel(Clone)/Page/List/Content/0/mBtnTaskFinish"));
        Pass(0.5f);
        Picture("tasks");
        Click(Reach("TaskPanel(Clone)" + Back));
        // No click asks for this card. It comes once the tasks are closed, and has to be shut
        // before the walk goes on.
        Reach("LeveLEnterInfoForUseItem(Clone)/Dialog/Card/btnPlay");
        Pass(0.5f);
        Picture("card of a level");
        Click(Reach("LeveLEnterInfoForUseItem(Clone)/Dialog/Card/Close"));
        Pass(1);

        Click(Reach(Lobby + "Treasure/openBtn"));
        Pass(0.3f);
        Picture("treasure boxes");
        Click(Reach(Lobby + "Treasure/Boxes/0/0"));
        Reach("TreasureCanvas(Clone)/Main/BtnGet");
        Picture("treasure");
        Click(Reach("TreasureCanvas(Clone)/Main/BtnGet"));
        // Waits until nothing covers the lobby any more, as Improve begins with one of its tabs.
        Reach(Lobby + "Bottom/Hunt");
        Improve();
    }

    /// <summary>More power, and weapons for adverts and for gold beside it.</summary>
    private void Improve()
    {
        const string Weapon = "WeaponStrengthen(Clone)/Page/Weapon/";
        Click(Tab(UIBtnType.BtnWeapon));
        Click(Reach(Weapon + "Deeds/m_updateAttribute"));
        Pass(0.5f);
        Picture("more power");
        // This weapon leads to the panel of adverts, while 14 further down leads to the arsenal.
        Get(31);
        Reach("AdRewardPanel(Clone)" + Back);
        Pass(1);
        Picture("weapon for adverts");
        Click(Reach("AdRewardPanel(Clone)" + Back));
        Reach(Lobby + "Bottom/Hunt");
        Click(Tab(UIBtnType.BtnWeapon));
        Get(14);
        SceneObject back = Reach("UIMainController/Noraml/WeaponChooseUIPanel(Clone)/BackBtn");
        Pass(1);
        // The arsenal must open at the weapon that Get(14) left on show, not at its first one.
        Expect(World.Scenes.Find("UIMainController/Noraml/WeaponChooseUIPanel(Clone)/WeaponAttribute_BG/WeaponNameText")!.Require<Label>().Text == "Trapper", "the arsenal opens at another weapon");
        Picture("on its shelf");
        Click(back);
        Reach(Lobby + "Bottom/Hunt");

        void Get(int weapon)
        {
            string name = DataManager.Instance.csvData.GetWeaponByid(weapon)!.name;
            // Goes right one weapon at a time until the label shows the wanted name. Each click
            // lets a quarter of a second pass, in which the label has to change before it is read
            // again. If the arrow runs out first, Reach gives up with an error.
            while (World.Scenes.Find(Weapon + "m_nameText")!.Require<Label>().Text != name)
                Click(Reach(Weapon + "m_rightArrow_Button"));
            Click(Reach(Weapon + "Deeds/m_goto_Button"));
        }
    }
}
