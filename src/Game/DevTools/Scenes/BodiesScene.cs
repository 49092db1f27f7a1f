/*
 * Sets up boxes, a ball, a wall and a cap, and leaves what happens to them to buttons. The boxes
 * are driven through TestRagdollCtrl and the ball through ForceTest, while FollowingTest ties the
 * cap to the ball. Make builds each solid thing, and OnStart connects them.
 */
namespace Windage.DevTools.Scenes;

/// <summary>Bodies by hand: two boxes that are held or let fall, and a ball that floats until it strikes something, with a cap that goes along.</summary>
[TestScene("Service/Bodies")]
public sealed class BodiesScene : Component
{
    protected override void OnStart()
    {
        Studio.Outdoors(Object, new Vector3(0, 4, 0), 17);
        // The upper box starts 0.3 above the lower one: its underside is at 8.8, the other's top
        // at 8.5.
        TestRagdollCtrl boxes = Object.Add(new TestRagdollCtrl
        {
            father = Make("Father", new Vector3(-4, 7, 0), new Vector3(3), new Color(0.71f, 0.36f, 0.25f)),
            son = Make("Son", new Vector3(-3.4f, 9.6f, 0), new Vector3(1.6f), new Color(0.85f, 0.62f, 0.3f)),
        });
        // Kinematic, so that it stays put when struck. It shares X = 4 with the ball and stands 18
        // further along Z.
        Make("Wall", new Vector3(4, 3.5f, 10), new Vector3(6, 7, 1), new Color(0.5f, 0.5f, 0.52f)).IsKinematic = true;
        ForceTest ball = Make("Ball", new Vector3(4, 5, -8), new Vector3(1.8f), new Color(0.25f, 0.45f, 0.75f)).Object.Add<ForceTest>();
        // Has no collider or body, so it can't disturb the ball it follows.
        SceneObject cap = new("Cap", Object) { Position = ball.Object.Position + new Vector3(0, 2, 0) };
        cap.Add<ModelRenderer>().Model = StandInBox.Make(new Vector3(1.2f, 0.4f, 1.2f), default, new Color(0.9f, 0.85f, 0.4f));
        cap.Add(new FollowingTest { m_target = ball.Object });
        Studio.Buttons(Object, ("LOWER BOX", boxes.FatherRagdoll), ("UPPER BOX", boxes.SonRagdoll), ("BOTH", boxes.SatrtRagdoll),
            ("PUSH BALL", ball.Force), ("BALL BACK", ball.Reset), ("BOXES BACK", boxes.Reset));
    }

    /// <summary>
    /// One size serves both collider and model, so what is seen is what collides. The body comes
    /// last, when the collider is already there.
    /// </summary>
    private Body Make(string name, Vector3 at, Vector3 size, Color color)
    {
        SceneObject thing = new(name, Object) { Position = at };
        thing.Add(new BoxCollider { Size = size });
        thing.Add<ModelRenderer>().Model = StandInBox.Make(size, default, color);
        return thing.Add<Body>();
    }
}
