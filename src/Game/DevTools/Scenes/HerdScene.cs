/*
 * Keeps 24 wolves walking about a swamp. OnStart makes them and warps each to a random place, and
 * Tick sends on those that have no path. Starting places and goals alike come from Somewhere,
 * which draws on the world's dice.
 */
using Windage.Engine.Navigation;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>Wolves that roam a swamp, round the water and round each other, each to a new place as soon as it arrives.</summary>
[TestScene("Service/Herd", Settles = 4)]
public sealed class HerdScene : Component
{
    private readonly List<Agent> herd = [];

    protected override void OnStart()
    {
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Swamp" });
        Camera camera = Studio.Look(Object, field.At(0, 130) + new Vector3(0, 4, 0), 55);
        camera.Clear = ClearMode.Sky;
        for (int i = 0; i < 24; i++)
        {
            SceneObject wolf = Resources.Load<Template>("Prefabs/Targets/Animal/wolf")!.Instantiate(Object);
            herd.Add(wolf.Require<Agent>());
            // Indices 0, 3, 6 and so on up to 21 get 40, which makes eight fast wolves and sixteen
            // slow ones.
            herd[i].Speed = i % 3 == 0 ? 40 : 12;
            herd[i].Warp(Somewhere());
        }
    }

    protected override void Tick()
    {
        foreach (Agent agent in herd)
            if (!agent.HasPath)
                agent.GoTo(Somewhere());
    }

    /// <summary>
    /// The area is 90 wide and 105 deep, and takes in the point at z 130 on which the camera is set
    /// up.
    /// </summary>
    private static Vector3 Somewhere() => new(World.Current.Dice.Range(-45f, 45f), 0, World.Current.Dice.Range(85f, 190f));
}
