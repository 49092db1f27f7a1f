namespace Windage.Rewards.Stamina;

/// <summary>The stamina clock: gives a point back for each interval that has passed, whether the game ran or not, until all are there.</summary>
public sealed class PhysicalContrl : Component
{
    private const int Interval = 1800;
    private const float Hair = 0.01f;

    private int shownSecond = -1;
    private bool wasFull;

    /// <summary>Told every frame: the points there are, the time until the next, and whether one is missing.</summary>
    public event Action<int, string, bool>? OnChange;

    /// <summary>"29:59"; empty while nothing is missing.</summary>
    public string countDown_text { get; private set; } = "";

    public bool isShow => physicalVaule < Global.physicalStandard;

    public static int physicalVaule
    {
        get => Player.instance.hp;
        set => Player.instance.SetHp(Math.Clamp(value, 0, Global.physicalStandard));
    }

    public static void Spend() => physicalVaule--;

    /// <summary>The second from which the next point is counted.</summary>
    public static int preTimeStamp
    {
        get => Preferences.GetInt(Global.timeStampChange, Utils.GetCurrentTimeUnix());
        set => Preferences.SetInt(Global.timeStampChange, value);
    }

    /// <summary>Seconds for a point.</summary>
    public static int intervals => Math.Max((int)MathF.Ceiling((1 - Player.instance.TalentBonus(Talent.Stamina)) * Interval - Hair), 1);

    protected override void Tick()
    {
        if (!Global.hasStartup)
            return;
        int left = SetPhysicalVaule();
        if (left != shownSecond)
        {
            shownSecond = left;
            countDown_text = left > 0 ? $"{left / 60:D2}:{left % 60:D2}" : "";
        }
        OnChange?.Invoke(physicalVaule, countDown_text, isShow);
    }

    /// <summary>Adds the points that are due, and tells the seconds to the next; 0 when none is missing.</summary>
    private int SetPhysicalVaule()
    {
        if (physicalVaule >= Global.physicalStandard)
        {
            wasFull = true;
            return 0;
        }
        int now = Utils.GetCurrentTimeUnix(), interval = intervals;
        // The wait begins with the first point spent. A clock that was set back takes nothing away.
        if (wasFull || !Preferences.Has(Global.timeStampChange) || preTimeStamp > now)
            preTimeStamp = now;
        wasFull = false;
        int points = (now - preTimeStamp) / interval;
        if (points > 0)
        {
            preTimeStamp += points * interval;
            Player.instance.SetHp(Math.Min(physicalVaule + points, Global.physicalStandard));
        }
        return physicalVaule >= Global.physicalStandard ? 0 : interval - (now - preTimeStamp);
    }
}
