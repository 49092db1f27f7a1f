using System.Globalization;

namespace Windage.Battle.Field.Shading;

public enum End_Device { LowEnd, MiddleLowEnd, MiddleHighEnd, HighEnd }

public enum Shadow_Feature { Disable_Shadow, Hard_Shadow, Soft_Shadow }

/// <summary>What this computer can draw: graded once a run, read by all that costs much.</summary>
public sealed class DetectHardware : Singleton<DetectHardware>
{
    private const int OldestSystem = 20;

    public DetectHardware() : this(DeviceFacts.OfThisComputer)
    {
        if (IsLearning)
            performance = LearnedQuality.Known;
    }

    public DetectHardware(DeviceFacts facts)
    {
        (performance, AllowedModify) = Grade(facts);
        IsLearning = facts.DrawsByProcessor && performance != End_Device.LowEnd;
    }

    public End_Device performance { get; set; }

    /// <summary>Later tests may still change the grade.</summary>
    public bool AllowedModify { get; private set; }

    /// <summary>No test says how well a processor draws, so each battle does.</summary>
    public bool IsLearning { get; private set; }

    public Shadow_Feature s_feature => performance switch
    {
        End_Device.MiddleLowEnd or End_Device.MiddleHighEnd => Shadow_Feature.Hard_Shadow,
        End_Device.HighEnd => Shadow_Feature.Soft_Shadow,
        _ => Shadow_Feature.Disable_Shadow,
    };

    /// <summary>From the drawing test: draws in a millisecond.</summary>
    public void ModifyPerformance_mesh(float score)
    {
        if (score > 100 && AllowedModify)
            (performance, AllowedModify) = (End_Device.HighEnd, false);
    }

    /// <summary>From the table of known devices; the caller asks <see cref="AllowedModify"/> first.</summary>
    public void ModifyPerformance_net(float score)
    {
        if (score > 0)
            performance = score < 200 ? End_Device.LowEnd : score < 400 ? End_Device.MiddleLowEnd : score < 1000 ? End_Device.MiddleHighEnd : End_Device.HighEnd;
    }

    public void ModifyPerformance_test(float score) =>
        Fix(score >= 200 ? End_Device.HighEnd : score >= 100 ? End_Device.MiddleHighEnd : score >= 10 ? End_Device.MiddleLowEnd : End_Device.LowEnd);

    /// <summary>Nothing changes it any more.</summary>
    public void Fix(End_Device performance) => (this.performance, AllowedModify, IsLearning) = (performance, false, false);

    /// <summary>Between two battles, while no field is seen: the last one tells what the next is drawn with.</summary>
    public void LearnFrom(PictureWork work)
    {
        work.End();
        if (!IsLearning || LearnedQuality.After(performance, work) is var next && next == performance)
            return;
        performance = next;
        SettingByPerformance();
    }

    public void SettingByPerformance() => Quality.Class = (QualityClass)performance;

    private static (End_Device, bool) Grade(in DeviceFacts facts)
    {
        if (facts.IsOldGraphics || !IsNewSystem(facts.System) || facts is not { GraphicsMemory: > 999, SystemMemory: > 1999, ProcessorSpeed: > 999 })
            return (End_Device.LowEnd, false);
        if (facts.DrawsByProcessor)
            return (End_Device.MiddleLowEnd, false);
        return facts is { ProcessorSpeed: > 2500, SystemMemory: > 6000, GraphicsMemory: > 2000 } ? (End_Device.HighEnd, false) : (End_Device.MiddleLowEnd, true);
    }

    /// <summary>The number after the first dash is the system's level, where there is one.</summary>
    private static bool IsNewSystem(string system)
    {
        int dash = system.IndexOf('-');
        if (dash < 0)
            return true;
        ReadOnlySpan<char> level = system.AsSpan(dash + 1);
        return int.TryParse(level[..Math.Min(3, level.Length)], CultureInfo.InvariantCulture, out int number) && number > OldestSystem;
    }
}
