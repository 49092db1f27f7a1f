using System.Globalization;

namespace Windage.DevTools.Scenes;

/// <summary>
/// Each weapon in the player's hands, with animals before it: draw, aim and fire as in a battle. 1 lowers it at the pace of shots, 2 at that of a refill.
/// </summary>
[TestSceneFamily("Shooting", Settles = 1)]
public sealed class ShootingScenes : Component, ITestSceneFamily
{
    private ShootingRange range = null!;
    private int frames;

    public static IEnumerable<string> Names => Resources.Content.NamesIn("templates/Prefabs/Weapon", ".xml");
    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        range = ShootingRange.InValley(Object, int.Parse(Chosen, CultureInfo.InvariantCulture));
        range.Weapon.Object.Add<GunIdleStateSet>();
    }

    protected override void Tick()
    {
        if (++frames == 2)
            range.Begin();
    }
}
