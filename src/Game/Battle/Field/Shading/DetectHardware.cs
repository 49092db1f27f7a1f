namespace Windage.Battle.Field.Shading;

public enum End_Device { LowEnd, MiddleLowEnd, MiddleHighEnd, HighEnd }

public enum Shadow_Feature { Disable_Shadow, Hard_Shadow, Soft_Shadow }

/// <summary>What this computer can draw: graded once a run, read by all that costs much.</summary>
public sealed class DetectHardware : Singleton<DetectHardware>
{
    public End_Device performance { get; set; } = End_Device.MiddleLowEnd;

    /// <summary>Later tests may still change the grade.</summary>
    public bool AllowedModify { get; private set; } = true;

    public Shadow_Feature s_feature => performance switch
    {
        End_Device.MiddleLowEnd or End_Device.MiddleHighEnd => Shadow_Feature.Hard_Shadow,
        End_Device.HighEnd => Shadow_Feature.Soft_Shadow,
        _ => Shadow_Feature.Disable_Shadow,
    };
}
