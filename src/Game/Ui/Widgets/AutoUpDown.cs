namespace Windage.Ui.Widgets;

/// <summary>Lets its object bob up and down while "ArmFUDONG" asks for it, as idle hands do. It comes to rest where it began.</summary>
public sealed class AutoUpDown : Component
{
    private const string Switch = "ArmFUDONG";

    private float s_currentY;
    private int next;
    private bool s_isWork, s_willStopWork;

    public float topOffset { get; set; } = 2;
    public float buttomOffset { get; set; } = -2;

    /// <summary>Units a second.</summary>
    public float speed { get; set; } = 1;

    [Hidden] public bool isWork { get => s_isWork; set => SetIsWork(value); }

    protected override void OnEnabled()
    {
        if (s_isWork)
            SetIsWork(false);
        EventBus.AddListener<bool>(Switch, SetIsWork, permanent: true);
    }

    protected override void OnDisabled() => EventBus.RemoveListener<bool>(Switch, SetIsWork);

    public void SetIsWork(bool work)
    {
        if (work == (s_isWork && !s_willStopWork))
            return;
        if (work && !s_isWork)
            (s_currentY, next) = (Object.LocalPosition.Y, 0);
        (s_isWork, s_willStopWork) = (true, !work);
    }

    protected override void Tick()
    {
        if (!s_isWork)
            return;
        // Up, back to the middle, down, and back.
        float offset = s_willStopWork ? 0 : (next % 4) switch { 0 => topOffset, 2 => buttomOffset, _ => 0 };
        float way = s_currentY + offset - Object.LocalPosition.Y, step = speed * Time.Delta;
        bool arrives = MathF.Abs(way) <= step;
        Object.LocalPosition += new System.Numerics.Vector3(0, arrives ? way : MathF.CopySign(step, way), 0);
        if (!arrives)
            return;
        next++;
        if (s_willStopWork)
            s_isWork = false;
    }
}
