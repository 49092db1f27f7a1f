using Windage.Ui.Widgets;

namespace Windage.Ui.Results;

/// <summary>A handful of icons is thrown out in one direction, slows down and finds its way home, the faster the longer it flies.</summary>
public sealed class FlyIconAnim : Component
{
    /// <summary>The speeds are counted by this many steps a second.</summary>
    private const float Rate = 60, Drift = 10;

    private readonly List<SceneObject> DataList = [];
    private float BaseRotate;

    [Child] public SceneObject ImgClone { get; set; } = null!;
    [Child] public SceneObject Container { get; set; } = null!;

    /// <summary>In the container.</summary>
    public Vector2 PosStart { get; set; }
    public Vector2 PosEnd { get; set; }

    /// <summary>Radians; 0 goes anywhere.</summary>
    public float Rotate { get; set; }
    public int Count { get; set; } = 10;

    /// <summary>How soon they are fast on the way home and slow on the way out, how fast they get, and how near is there.</summary>
    public float SpeedUp { get; set; } = 1;
    public float SpeedDown { get; set; } = 7;
    public float SpeedMax { get; set; } = 60;
    public float CheckMax { get; set; } = 40;

    /// <summary>Called for each that arrives, and once for the last.</summary>
    [Hidden] public Action? ItemCall { get; set; }
    [Hidden] public Action? Complete { get; set; }
    [Hidden] public bool IsUpdate => DataList.Count > 0;

    protected override void OnStart() => BaseRotate = Rotate;

    protected override void OnDestroyed() => Stop();

    public void Play()
    {
        Dice dice = World.Current.Dice;
        if (Rotate == 0)
            Rotate = dice.Value * MathF.PI;
        Container.Active = true;
        for (int i = 0; i < Count; i++)
        {
            SceneObject icon = ImgClone.Instantiate(Container);
            (icon.Active, icon.Rect!.Anchored) = (true, PosStart);
            DataList.Add(icon);
            Vector2 way = new Vector2(MathF.Cos(Rotate) + dice.Value * MathF.PI / 3, MathF.Sin(Rotate) + dice.Value * MathF.PI / 3) / 2;
            float thrown = dice.Range(30f, 40f), steps = (thrown - Drift) / SpeedDown;
            Vector2 turn = PosStart + way * (thrown + Drift) / 2 * steps;
            Tween.MoveAnchored(icon, turn, steps / Rate).With(Ease.OutQuad);
            IconFlight.Send(icon, PosEnd, StepsHome(PosEnd - turn, dice.Range(0, 10f)) / Rate, steps / Rate, landed: () => Land(icon)).With(Ease.InQuad);
        }
        Rotate += MathF.PI / Math.Max(Count, 1);
    }

    public void Stop()
    {
        Rotate = BaseRotate;
        foreach (SceneObject icon in DataList)
            icon.Destroy();
        DataList.Clear();
        Action? then = Complete;
        Complete = null;
        then?.Invoke();
    }

    private void Land(SceneObject icon)
    {
        DataList.Remove(icon);
        icon.Destroy();
        ItemCall?.Invoke();
        if (DataList.Count == 0)
            Stop();
    }

    private float StepsHome(Vector2 way, float speed)
    {
        float far = Math.Max(MathF.Abs(way.X) + MathF.Abs(way.Y) - CheckMax, 0), gains = (SpeedMax - speed) / SpeedUp, gained = (SpeedMax + speed) / 2 * gains;
        return far > gained ? gains + (far - gained) / SpeedMax : (MathF.Sqrt(speed * speed + 2 * SpeedUp * far) - speed) / SpeedUp;
    }
}
