namespace Windage.Core.Timing;

/// <summary>The timer systems in use: interface and level, alerts and camera moves, the battery of the thermal view.</summary>
public static class TimerSystemId
{
    public const int Normal = 0, Alert_special = 1, Infrared_Battery = 2;
}
