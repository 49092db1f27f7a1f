/*
 * Puts out three coconuts and replaces them every five seconds for as long as the routine runs.
 * OnStart adds the pool and the surroundings before it starts Show.
 */
using System.Collections;

namespace Windage.DevTools.Scenes;

/// <summary>A row of coconuts that crack when somebody presses.</summary>
[TestScene("Aid/Fruit", Settles = 1)]
public sealed class FruitScene : Component
{
    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        Studio.Outdoors(Object, new Vector3(0, 1.5f, 0), 5);
        StartRoutine(Show());
    }

    private IEnumerator Show()
    {
        while (true)
        {
            // The values -1, 0 and 1 give places at x -3, 0 and 3.
            for (int i = -1; i <= 1; i++)
            {
                SceneObject fruit = Resources.Load<Template>("Prefabs/Targets/Normal/coconut")!.Instantiate(Object);
                fruit.Position = new Vector3(i * 3, 0, 0);
                fruit.Add<ShootFruit>();
                // The delay equals the wait below, so one row goes as the next one comes.
                fruit.Destroy(5);
            }
            yield return Wait.Seconds(5);
        }
    }
}
