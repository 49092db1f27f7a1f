namespace Windage.Battle.Field.Shading;

/// <summary>What is known of a device; memory in megabytes, speed in megahertz.</summary>
public readonly record struct DeviceFacts(string System, int GraphicsMemory, int SystemMemory, int ProcessorSpeed)
{
    public bool IsOldGraphics { get; init; }

    /// <summary>There is no graphics card: every pixel costs.</summary>
    public bool DrawsByProcessor { get; init; }

    /// <summary>
    /// A desktop says neither how fast it is nor what its card holds, so it gets the middle of each, and the drawing test decides. Its system's
    /// number means nothing here.
    /// </summary>
    public static DeviceFacts OfThisComputer => new(OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux",
        2000, (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20), 2500) { DrawsByProcessor = GraphicsCard.IsSoftware };
}
