using Windage.Services.State;

namespace Windage.Play.Tests;

/// <summary>Players whose weapons lie in a backpack find it behind its tab.</summary>
internal sealed class BackpackRoad : MouseRoad
{
    private const string Page = "BackpackPanelNew(Clone)/Page/";

    protected override string Scene => "Prize/Lobby";
    protected override string Group => "collector";

    protected override void Walk()
    {
        Click(Tab(UIBtnType.BtnWeapon));
        Click(Reach(Page + "Tabs/Shotguns"));
        Pass(1);
        Picture("backpack");
        Click(Reach(Page + "Top/Back"));
        Reach("GameRootNew2(Clone)/bGView/Bottom/Hunt");
    }
}
