using Windage.Profile;

namespace Windage.Play.Tests;

/// <summary>What a player with every feature finds beside the map: free gold, cards for gold, tasks, treasure boxes.</summary>
internal sealed class PrizeRoad : MouseRoad
{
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
        int gold = Player.instance.dollars;
        Click(Reach("LotteryPanel(Clone)/Page/Offers/btnLottery3"));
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
        Click(Reach("LeveLEnterInfoForUseItem(Clone)/Dialog/Card/Close"));
        Pass(1);

        Click(Reach(Lobby + "Treasure/openBtn"));
        Pass(0.3f);
        Picture("treasure boxes");
        Click(Reach(Lobby + "Treasure/Boxes/0/0"));
        Reach("TreasureCanvas(Clone)/Main/BtnGet");
        Picture("treasure");
        Click(Reach("TreasureCanvas(Clone)/Main/BtnGet"));
        Reach(Lobby + "Bottom/Hunt");
    }
}
