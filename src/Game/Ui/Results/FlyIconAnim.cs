using System.Numerics;
using Windage.Engine.Ui;

namespace Windage.Ui.Results;

/// <summary>A handful of icons is thrown out in one direction, slows down and finds its way home.</summary>
public sealed class FlyIconAnim : Component
{
    /// <summary>The speeds are counted by this many steps a second.</summary>
    private const float Rate = 60, Drift = 10;

    private readonly List<FlyIconData> DataList = [];
    private float BaseRotate;

    private sealed class FlyIconData
    {
        public required UiRect Icon;
        public float Speed, Thrown;
        public Vector2 Way;
    }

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
            DataList.Add(new FlyIconData
            {
                Icon = icon.Rect, Speed = dice.Range(0, 10f), Thrown = dice.Range(30f, 40f),
                Way = new Vector2(MathF.Cos(Rotate) + dice.Value * MathF.PI / 3, MathF.Sin(Rotate) + dice.Value * MathF.PI / 3) / 2,
            });
        }
        Rotate += MathF.PI / Math.Max(Count, 1);
    }

    public void Stop()
    {
        Rotate = BaseRotate;
        foreach (FlyIconData icon in DataList)
            icon.Icon.Object.Destroy();
        DataList.Clear();
        Action? then = Complete;
        Complete = null;
        then?.Invoke();
    }

    protected override void Tick()
    {
        if (!IsUpdate)
            return;
        float steps = Time.Delta * Rate;
        for (int i = DataList.Count - 1; i >= 0; i--)
            if (Move(DataList[i], steps))
            {
                DataList[i].Icon.Object.Destroy();
                DataList.RemoveAt(i);
                ItemCall?.Invoke();
            }
        if (DataList.Count == 0)
            Stop();
    }

    /// <returns>It has arrived.</returns>
    private bool Move(FlyIconData icon, float steps)
    {
        if (icon.Thrown > Drift)
        {
            icon.Thrown -= SpeedDown * steps;
            icon.Icon.Anchored += icon.Way * Math.Max(icon.Thrown, 0) * steps;
            return false;
        }
        icon.Speed = Math.Min(icon.Speed + SpeedUp * steps, SpeedMax);
        Vector2 left = PosEnd - icon.Icon.Anchored;
        float far = MathF.Abs(left.X) + MathF.Abs(left.Y);
        icon.Icon.Anchored += left * Math.Min(icon.Speed * steps / far, 1) + icon.Way * Math.Max(icon.Thrown, 0) * steps;
        return far < CheckMax;
    }
}
