using System.Numerics;
using Windage.Engine.Assets;
using Windage.Rewards.Boxes;
using Windage.Rewards.Offers;
using Windage.Rewards.Weapons;
using Windage.Ui.Menus.Start;

namespace Windage.DevTools.Scenes;

/// <summary>Everything to win, as a player with some gold behind him meets it; what he gets and pays is his.</summary>
[TestSceneFamily("Prize", Settles = 3)]
public sealed class PrizeScenes : Component, ITestSceneFamily
{
    private const int Level = 16;

    private static readonly Dictionary<string, Action> Screens = new()
    {
        ["Weapon in pieces"] = static () => RewardWeaponPanel.Open()!.OnInit(31),
        ["Weapon for a task"] = static () => RewardWeaponPanel.Open()!.OnInitDirectWithTask(39),
        ["Weapons for adverts"] = static () => Make("UnPack/AdRewardPanel").Require<AdRewardPanel>().OnShow(-1),
        ["Weapons unlocked"] = static () => Make("UnPack/UnlockPages").Require<WeaponUnlockInfo3D>().Show([16, 24, 28, 30], static () => { }),
        ["Reward box"] = static () => Make("UnPack/RewardBoxView").GetInChildren<RewardBoxViwe>()!.IsLevel5or10 = false,
        ["Slot machine"] = static () =>
        {
            Player.instance.SetKeys(3);
            Make("UnPack/SlotMachine");
        },
        ["Lottery"] = static () => Make("Prefabs/UI/LotteryPanel"),
        ["Free gold"] = static () => Make("Prefabs/UI/AdGetGoldPanel").Require<AdGetGoldPanel>().goldBaseNumber = 350,
    };

    public static IEnumerable<string> Names => Screens.Keys;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Studio.Look(Object, Vector3.Zero, 10);
        StartedGame.Ensure(Object.World);
        SplashView.InitQuitView();
        PlayerProxy.Instance.maxlevel = Level;
        Player.instance.SetDollars(12_345, "test");
        Player.instance.SetDiamonds(40);
        Screens[Chosen]();
    }

    private static SceneObject Make([Names<Template>] string path) => Resources.Load<Template>(path)!.Instantiate();
}
