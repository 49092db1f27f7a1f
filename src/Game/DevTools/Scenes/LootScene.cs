/*
 * Breaks something wooden and sends an item towards the camera, over and over. OnStart adds the
 * pool, sets up the surroundings around Middle and hands the camera's object to Show, a static
 * routine that knows the scene only through it.
 */
using System.Collections;

namespace Windage.DevTools.Scenes;

/// <summary>Something of wood breaks, and what was in it grows, turns and flies to the player.</summary>
[TestScene("Service/Loot", Settles = 3)]
public sealed class LootScene : Component
{
    private static readonly Vector3 Middle = new(0, 2.5f, 0);

    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        SceneObject eye = Studio.Outdoors(Object, Middle, 6).Object;
        StartRoutine(Show(eye));
    }

    private static IEnumerator Show(SceneObject eye)
    {
        // Made once, outside the loop, and shared by the items of all rounds.
        TargetManager targets = new(null);
        while (true)
        {
            yield return Wait.Seconds(1);
            WoodBreakEffectController.WoodBreakEffect(300, Middle, 1);
            SceneObject item = Resources.Load<Template>("Prefabs/Targets/item")!.Instantiate(Middle, Quaternion.Identity);
            // The goal lies 3 below the eye and is worked out anew each round, from where the eye
            // is then.
            item.Require<AutoRotation>().InitData(LevelItemManager.GetLevelItemsByID(7).ID, 1, targets, eye.Position - new Vector3(0, 3, 0));
            // With the second at the top of the loop, a round takes eight seconds.
            yield return Wait.Seconds(7);
        }
    }
}
