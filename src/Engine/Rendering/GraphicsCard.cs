namespace Windage.Engine.Rendering;

/// <summary>What draws the pictures, as far as it says.</summary>
public static class GraphicsCard
{
    /// <summary>Empty without a window.</summary>
    public static string Name { get; private set; } = "";

    /// <summary>The processor draws: every pixel counts.</summary>
    public static bool IsSoftware { get; private set; } = true;

    /// <summary>Counts the windows of this process: buffers and textures of an earlier one are gone with it.</summary>
    internal static int Generation { get; private set; }

    internal static void WindowOpened() => Generation++;

    internal static void Describe(string name)
    {
        Name = name;
        IsSoftware = name.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase) || name.Contains("softpipe", StringComparison.OrdinalIgnoreCase)
            || name.Contains("software", StringComparison.OrdinalIgnoreCase) || name.Contains("basic render", StringComparison.OrdinalIgnoreCase);
    }
}
