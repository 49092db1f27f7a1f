using System.Globalization;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>
/// Each weapon in the player's hands, with animals before it: draw, aim and fire as in a battle. 1 lowers it at the pace of shots, 2 at that of a refill.
/// </summary>
[TestSceneFamily("Shooting", Settles = 1)]
public sealed class ShootingScenes : Component, ITestSceneFamily
{
    private static readonly int[] Animals = [10000, 101, 401, 501];

    private ShootingRange range = null!;
    private int frames;

    public static IEnumerable<string> Names => Resources.Content.NamesIn("templates/Prefabs/Weapon", ".xml");
    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        range = new ShootingRange(int.Parse(Chosen, CultureInfo.InvariantCulture)) { Root = { Position = new Vector3(0, field.HeightAt(0, 0), 0) } };
        for (int i = 0; i < field.Stands.Count && i < 6; i++)
            range.Place(Animals[i % Animals.Length], field.Stands[i], 70 + i * 137);
        range.Weapon.Object.Add<GunIdleStateSet>();
        // The crosshair rests on the first of them, so that a touch without a drag hits.
        range.LookAt(field.Stands[0] + new Vector3(0, 5, 0));
    }

    protected override void Tick()
    {
        if (++frames == 2)
            range.Begin();
    }
}
