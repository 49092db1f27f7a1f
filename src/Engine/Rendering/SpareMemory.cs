using System.Runtime.InteropServices;
using Windage.Engine.Assets;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering;

/// <summary>Gives back to the system what a left field has held. By themselves neither the runtime nor the C library do so while the game runs.</summary>
public static unsafe class SpareMemory
{
    private const int TrimFrom = -1, MapFrom = -3, MostHeaps = -8, Large = 1 << 19, Spare = 1 << 24;

    private static readonly nint Library = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint found) ? found : 0;
    private static bool isDue;

    /// <summary>Large pieces, such as the pictures of a processor that draws, then lie by themselves and leave no holes among small ones.</summary>
    internal static void KeepLargeApart()
    {
        if (Library == 0 || !NativeLibrary.TryGetExport(Library, "mallopt", out nint found))
            return;
        var set = (delegate* unmanaged<int, int, int>)found;
        set(MapFrom, Large);
        // What one picture needed the next one needs too: handing it back and fetching it again took a third of the describing thread's time.
        set(TrimFrom, Spare);
        // One for each thread keeps the holes of each.
        set(MostHeaps, 1);
    }

    /// <summary>With the next picture a level is complete.</summary>
    internal static bool IsLevelReady { get; private set; }

    /// <summary>After the picture that is being drawn, a field's first: by then much is spare that was needed to make it.</summary>
    internal static void GiveBackSoon() => isDue = true;

    /// <summary>
    /// After the next picture also what earlier levels alone have shown. To be called when all of a level is there, while a loading screen still
    /// covers it.
    /// </summary>
    public static void GiveBackOldLevels() => isDue = IsLevelReady = true;

    /// <summary>Takes some hundredths of a second: for moments when a loading screen is shown.</summary>
    internal static void GiveBackIfDue()
    {
        if (!isDue)
            return;
        if (IsLevelReady)
            Resources.LetGo(Collect);
        else
            Collect();
        GC.WaitForPendingFinalizers();
        CardPiece.FreeLost();
        if (GraphicsCard.IsSoftware)
        {
            ForgetPasses();
            if (IsLevelReady)
                ShaderProgram.DropOld();
        }
        isDue = IsLevelReady = false;
        GraphicsCard.FinishShaders();
        SkiaSharp.SKGraphics.PurgeAllCaches();
        GiveBack();
    }

    /// <summary>Only what the C library holds spare: half a thousandth of a second.</summary>
    internal static void GiveBack()
    {
        if (Library != 0 && NativeLibrary.TryGetExport(Library, "malloc_trim", out nint trim))
            ((delegate* unmanaged<nint, int>)trim)(0);
    }

    /// <summary>
    /// A processor that draws holds the textures of each finished pass, also those of a left field, until a new pass takes its place. Many small
    /// ones in a row take them all: it has some ten places, and is slower to finish one than others are to come.
    /// </summary>
    private static void ForgetPasses()
    {
        const int Passes = 40, Pixels = 512;
        GraphicsCard.WaitForPicture();
        RenderTarget scrap = new(Pixels, Pixels, isMask: true);
        for (int i = 0; i < Passes; i++)
        {
            ScreenPass.Begin(scrap, 0, 0);
            Renderer.Clear(Scene.Color.Clear, color: true);
            GraphicsCard.StartOnPart();
        }
        ScreenPass.Begin(null, Screen.Width, Screen.Height);
        scrap.Unload();
        DrawState.Reset();
    }

    private static void Collect() => GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
}
