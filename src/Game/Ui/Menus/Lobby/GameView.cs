using Windage.Engine.Assets;
using Windage.Ui.Menus.Map;

namespace Windage.Ui.Menus.Lobby;

/// <summary>The lobby's root: the chapter map with its bars around it.</summary>
public sealed class GameView : Component
{
    private MapView1? challengeView1;

    [Child] public GameBGView bGView { get; set; } = null!;

    /// <summary>The map stands in here.</summary>
    [Child] public SceneObject Plugin { get; set; } = null!;

    protected override void OnCreated()
    {
        if (UIManager.CurrUseWeapon == 0)
            return;
        Player.instance.SetWeaponInUse(UIManager.CurrUseWeapon);
        UIManager.CurrUseWeapon = 0;
    }

    /// <summary>Makes the map, or fills it again.</summary>
    public void showLevels(IReadOnlyList<StageWrapperData> levels)
    {
        challengeView1 ??= Resources.Load<Template>("UnPack/Challenge_Map1")?.Instantiate(Plugin).Get<MapView1>();
        if (challengeView1 is { } map)
            map.showChallenge(levels);
        bGView.Refresh();
    }
}
