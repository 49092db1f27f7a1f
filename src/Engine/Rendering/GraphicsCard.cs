using System.Runtime.InteropServices;
using Raylib_cs;

namespace Windage.Engine.Rendering;

/// <summary>What draws the pictures, as far as it says.</summary>
public static unsafe class GraphicsCard
{
    private static readonly delegate* unmanaged<void> Flush = Find("glFlush"), Finish = Find("glFinish"), ReleaseShaderCompiler = Find("glReleaseShaderCompiler");

    private static readonly delegate* unmanaged<int, void> Wipe = (delegate* unmanaged<int, void>)Find("glClear");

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

    /// <summary>A processor that draws otherwise waits for the whole picture; so its other cores begin while this one goes on describing it.</summary>
    internal static void StartOnPart()
    {
        if (IsSoftware && Flush != null)
            Flush();
    }

    /// <summary>Until a processor that draws has finished the picture. It would wait for that anyway, when the picture is shown.</summary>
    internal static void WaitForPicture()
    {
        if (IsSoftware && Finish != null)
            Finish();
    }

    /// <summary>Depth, and colour if asked for, start anew.</summary>
    internal static void Clear(bool color)
    {
        const int colors = 0x4000, depths = 0x100, stencils = 0x400;
        // A screen keeps depth and stencil in one number: to wipe half of it a processor that draws reads every pixel first.
        if (Wipe != null)
        {
            Wipe(depths | stencils | (color ? colors : 0));
            return;
        }
        Rlgl.ColorMask(color, color, color, color);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>No more shaders for now: what the driver knows of their language takes megabytes, and comes back with the next one.</summary>
    internal static void FinishShaders()
    {
        if (ReleaseShaderCompiler != null)
            ReleaseShaderCompiler();
    }

    internal static delegate* unmanaged<void> Find(string name) =>
        NativeLibrary.TryLoad(OperatingSystem.IsWindows() ? "opengl32.dll" : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1", out nint library)
            && NativeLibrary.TryGetExport(library, name, out nint at) ? (delegate* unmanaged<void>)at : null;
}
