/*
 * Repeats one show without end: build a wall, throw a ball at it, blast the bricks apart, clear
 * up. The routine in Show runs it all and its waits give the physics time to act, 7.5 seconds a
 * round. The bricks list holds the bodies of the current round.
 */
using System.Collections;

namespace Windage.DevTools.Scenes;

/// <summary>A wall of bricks that a ball strikes and a blast scatters.</summary>
[TestScene("Service/Blocks", Settles = 2)]
public sealed class BlocksScene : Component
{
    private readonly List<Body> bricks = [];

    protected override void OnStart()
    {
        Studio.Outdoors(Object, new Vector3(0, 5, 0), 16);
        StartRoutine(Show());
    }

    private IEnumerator Show()
    {
        while (true)
        {
            // Rows are 1.5 high, with centres from 0.75 to 9.75. Every second row is shifted by
            // 0.8 to make a bond: row 0 starts at X = -4.575, row 1 at -3.775.
            for (int row = 0; row < 7; row++)
                for (int i = 0; i < 4; i++)
                    bricks.Add(Box(new Vector3((i - 1.5f) * 3.05f + row % 2 * 0.8f, 0.75f + row * 1.5f, 0), new Vector3(3, 1.5f, 1.5f), new Color(0.71f, 0.36f, 0.25f)));
            yield return Wait.Seconds(1.5f);
            // From Z = -30 at a speed of 70 it reaches the wall in less than half a second.
            Body ball = Box(new Vector3(1, 5, -30), new Vector3(2), new Color(0.25f, 0.27f, 0.3f));
            (ball.Mass, ball.Velocity) = (4, new Vector3(0, 8, 70));
            yield return Wait.Seconds(2.5f);
            // The blast sits at floor height on the far side of the wall from where the ball came.
            foreach (Body brick in bricks)
                brick.AddExplosion(40, new Vector3(0, 0, 4), 18, 3, ForceMode.VelocityChange);
            yield return Wait.Seconds(3.5f);
            foreach (Body brick in bricks)
                brick.Object.Destroy();
            ball.Object.Destroy();
            // Without this the next round would push and destroy bodies that are already gone.
            bricks.Clear();
        }
    }

    private Body Box(Vector3 at, Vector3 size, Color color)
    {
        SceneObject thing = new("Brick", Object) { Position = at };
        thing.Add(new BoxCollider { Size = size });
        ModelRenderer shown = thing.Add<ModelRenderer>();
        shown.Model = StandInBox.Make(size, default, color);
        return thing.Add<Body>();
    }
}
