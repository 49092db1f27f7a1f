namespace Windage.DevTools.Scenes;

/// <summary>Bodies by hand: two boxes that are held or let fall, and a ball that floats until it strikes something, with a cap that goes along.</summary>
[TestScene("Service/Bodies")]
public sealed class BodiesScene : Component
{
    private const float force = 900;

    private Body father = null!, son = null!, ball = null!;
    private SceneObject cap = null!;
    private readonly Dictionary<Body, (Vector3 Place, Quaternion Turn)> origins = [];
    private Vector3 capPlace;
    private float speed;

    protected override void OnStart()
    {
        Studio.Outdoors(Object, new Vector3(0, 4, 0), 17);
        father = Make("Father", new Vector3(-4, 7, 0), new Vector3(3), new Color(0.71f, 0.36f, 0.25f));
        son = Make("Son", new Vector3(-3.4f, 9.6f, 0), new Vector3(1.6f), new Color(0.85f, 0.62f, 0.3f));
        Hold(father, true);
        Hold(son, true);
        Hold(Make("Wall", new Vector3(4, 3.5f, 10), new Vector3(6, 7, 1), new Color(0.5f, 0.5f, 0.52f)), true);
        ball = Make("Ball", new Vector3(4, 5, -8), new Vector3(1.8f), new Color(0.25f, 0.45f, 0.75f));
        ball.UseGravity = false;
        cap = new SceneObject("Cap", Object) { Position = ball.Object.Position + new Vector3(0, 2, 0) };
        cap.Add<ModelRenderer>().Model = StandInBox.Make(new Vector3(1.2f, 0.4f, 1.2f), default, new Color(0.9f, 0.85f, 0.4f));
        capPlace = cap.Position - ball.Object.Position;
        Studio.Buttons(Object, ("LOWER BOX", () => Hold(father, !father.IsKinematic)), ("UPPER BOX", () => Hold(son, !son.IsKinematic)), ("BOTH", HoldBoth),
            ("PUSH BALL", () => ball.AddForce(new Vector3(0, 0, force))), ("BALL BACK", () => PutBack(ball)), ("BOXES BACK", PutBoxesBack));
    }

    /// <summary>Whatever the ball meets takes speed from it.</summary>
    protected override void Tick()
    {
        float now = ball.Velocity.Length();
        ball.UseGravity |= now < speed - 3;
        speed = now;
    }

    /// <summary>Only its place follows, as a marker over a target does.</summary>
    protected override void LateTick() => cap.Position = ball.Object.Position + capPlace;

    private static void Hold(Body body, bool isHeld) => (body.IsKinematic, body.UseGravity) = (isHeld, !isHeld);

    private void HoldBoth()
    {
        bool isHeld = !father.IsKinematic;
        Hold(father, isHeld);
        Hold(son, isHeld);
    }

    private void PutBoxesBack()
    {
        foreach (Body box in (Body[])[father, son])
        {
            Hold(box, true);
            PutBack(box);
        }
    }

    private void PutBack(Body body)
    {
        if (body == ball)
            (ball.UseGravity, ball.Velocity, ball.AngularVelocity, speed) = (false, default, default, 0);
        body.Object.SetPose(origins[body].Place, origins[body].Turn);
    }

    private Body Make(string name, Vector3 at, Vector3 size, Color color)
    {
        SceneObject thing = new(name, Object) { Position = at };
        thing.Add(new BoxCollider { Size = size });
        thing.Add<ModelRenderer>().Model = StandInBox.Make(size, default, color);
        Body body = thing.Add<Body>();
        origins[body] = (at, thing.Rotation);
        return body;
    }
}
