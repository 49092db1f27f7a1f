using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Windage.Engine.Assets;
using Windage.Engine.Rendering.Effects;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>
/// The window a world is played in. <see cref="Run"/> plays until it is closed; whoever wants single pictures calls <see cref="Step"/> and <see cref="Draw"/>.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    /// <summary>Its size before it was reshaped; none when it wasn't.</summary>
    private static (int Width, int Height)? unshaped;

    private readonly World world;
    private readonly Renderer renderer = new();
    private readonly WindowInput input;
    private readonly PictureWork work;
    private readonly TickClock clock;

    /// <summary>When the newest ticks began; 0 once they have been drawn.</summary>
    private long stepped;

    /// <summary>Milliseconds that the newest picture has taken; none when nobody counts.</summary>
    private double spent;

    /// <summary>The newest picture is described, but nobody has seen it yet.</summary>
    private bool isUnseen;

    /// <summary>The world knows what the mouse and the keys did until now.</summary>
    private bool isHeard;

    /// <summary>The screen shows more pictures than there are ticks, so those between are blended.</summary>
    private readonly bool isFast;

    /// <param name="size">In pixels; none takes a portrait as tall as the desktop allows.</param>
    public GameWindow(World world, string title, (int Width, int Height)? size = null)
    {
        this.world = world;
        work = world.Shared<PictureWork>();
        SpareMemory.KeepLargeApart();
        Raylib.SetTraceLogCallback(&PassOn);
        // Smooth edges cost a graphics card next to nothing and a processor half its time, and have to be asked for beforehand.
        bool smooth = !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri");
        Open(title, size, smooth);
        if (smooth && GraphicsCard.IsSoftware)
        {
            Raylib.CloseWindow();
            Open(title, size, smooth: false);
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetExitKey(KeyboardKey.Null);
        Place(size);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        GraphicsCard.WindowOpened();
        // Raylib takes the last window's way of blending for this one's.
        Rlgl.SetBlendMode(BlendMode.Alpha);
        ClickWatch.Begin();
        ShaderProgram.Reload();
        Resources.FileChanged += static file =>
        {
            if (file.EndsWith(".glsl", StringComparison.OrdinalIgnoreCase))
                ShaderProgram.Reload();
        };
        UiPass.ForgetAll();
        SoftSprites.Prepare();
        ScreenPass.ScreenWanted = ShowLast;
        world.Shared<DrawList>().IsShown = true;
        isFast = !GraphicsCard.IsSoftware && Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) > 65;
        if (isFast)
            Raylib.SetTargetFPS(Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()));
        clock = new TickClock(isFast);
        input = new WindowInput(world);
        Resize();
    }

    /// <summary>Asked all the time, also while nothing is shown: whether the player looks for the window.</summary>
    public Func<bool>? IsCalled { get; set; }

    /// <summary>The finished picture is on screen; the argument counts them.</summary>
    public event Action<int>? Shown;

    public int Pictures { get; private set; }

    /// <summary>Plays until the window is closed or the game quits.</summary>
    public void Run()
    {
        clock.Restart();
        while (!world.HasQuit)
        {
            if (Raylib.WindowShouldClose())
            {
                if (world.MayClose?.Invoke() != false)
                {
                    world.Quit();
                    break;
                }
                if (world.IsPaused)
                    ComeForward();
            }
            if (IsCalled?.Invoke() == true)
                ComeForward();
            if (Raylib.IsWindowMinimized() != world.IsPaused)
            {
                input.LetGo();
                world.IsPaused = !world.IsPaused;
            }
            if (world.IsPaused)
            {
                // Nothing is shown, so nothing may pass; the wait keeps the processor quiet.
                Listen();
                Thread.Sleep(50);
                clock.Restart();
                continue;
            }
            clock.Read();
            long began = Stopwatch.GetTimestamp();
            if (isUnseen && !clock.IsBehind)
            {
                GraphicsCard.WaitForPicture();
                spent += Stopwatch.GetElapsedTime(began).TotalMilliseconds;
                ShowLast();
                continue;
            }
            int ticks = clock.Take();
            if (ticks == 0 && !isFast)
            {
                Thread.Sleep(1);
                continue;
            }
            Step(ticks);
            Past.Share = isFast ? (float)Math.Clamp(clock.Due, 0, 1) : 1;
            Paint();
            Finish(Stopwatch.GetElapsedTime(began).TotalMilliseconds);
        }
    }

    /// <summary>Lets the world live through this many ticks of a sixtieth of a second.</summary>
    public void Step(int ticks = 1)
    {
        // Now, so that all has found its new place before it is drawn.
        FollowShape();
        Hear();
        stepped = Stopwatch.GetTimestamp();
        // What is shown for a single tick has to be drawn before the next.
        for (int i = 0; i < ticks && !world.HasQuit && (i == 0 || !world.Shared<DrawList>().ShowsAll); i++)
        {
            if (isFast)
                world.Shared<DrawList>().Remember();
            world.Step();
        }
    }

    /// <summary>Hears what the mouse and the keys have done since the last picture, for whoever steps without drawing each.</summary>
    public void Listen()
    {
        // The window forgets what it heard before.
        Hear();
        Raylib.PollInputEvents();
        isHeard = false;
    }

    /// <summary>Draws the world as it stands. A graphics card shows it at once, a processor that draws only with the next picture.</summary>
    public void Draw()
    {
        Paint();
        Finish();
    }

    /// <summary>Draws the world as it stands, shows it, and saves that picture as a PNG.</summary>
    public void Screenshot(string path)
    {
        Paint();
        Image picture = Raylib.LoadImageFromScreen();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        bool isWritten = Raylib.ExportImage(picture, path);
        Raylib.UnloadImage(picture);
        Finish();
        ShowLast();
        if (!isWritten)
            throw new IOException($"the picture could not be written to '{path}'");
    }

    public void Dispose()
    {
        ScreenPass.ScreenWanted = null;
        // A notice may have taken its place.
        if (Raylib.IsWindowReady())
            Raylib.CloseWindow();
    }

    /// <summary>Gives the window that shape, as large as the desktop allows. Nothing happens without one.</summary>
    public static void Reshape(float widthByHeight)
    {
        if (!Raylib.IsWindowReady())
            return;
        unshaped ??= (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        int monitor = Raylib.GetCurrentMonitor();
        int tall = Raylib.GetMonitorHeight(monitor) - Bars, wide = Math.Min((int)(tall * widthByHeight), Raylib.GetMonitorWidth(monitor) - 20);
        Place((wide, Math.Min(tall, (int)(wide / widthByHeight))));
    }

    /// <summary>As it was before it was first reshaped.</summary>
    public static void Unshape()
    {
        if (unshaped is { } size && Raylib.IsWindowReady())
            Place(size);
        unshaped = null;
    }

    /// <summary>Room for the title bar and the desktop's own, which is below and the taller. They grow with the desktop's scale; a Mac counts in units that do too.</summary>
    private static int Bars => (int)(90 * (OperatingSystem.IsMacOS() ? 1 : Math.Max(Raylib.GetWindowScaleDPI().Y, 1)));

    private static void ComeForward()
    {
        if (Raylib.IsWindowMinimized())
            Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    /// <summary>A graphics card goes on by itself. A processor that draws finishes the picture when there is time, otherwise while the next is described.</summary>
    private void Finish(double spent = 0)
    {
        (this.spent, isUnseen) = (spent, true);
        if (!GraphicsCard.IsSoftware)
            ShowLast();
    }

    private void ShowLast()
    {
        if (!isUnseen)
            return;
        isUnseen = false;
        if (spent > 0)
            work.Add(spent);
        // The window listens when it shows a picture, and forgets what it heard before.
        Hear();
        Raylib.EndDrawing();
        isHeard = false;
        Pictures++;
        Shown?.Invoke(Pictures);
        // Raylib leaves its own state, perhaps in the middle of the next picture.
        ShaderProgram.Forget();
        DrawState.Reset();
    }

    private void Hear()
    {
        if (!isHeard)
            input.Feed();
        isHeard = true;
    }

    private void Paint()
    {
        FollowShape();
        Raylib.BeginDrawing();
        renderer.Draw(world, Screen.Width, Screen.Height, stepped == 0 ? Stopwatch.GetTimestamp() : stepped);
        stepped = 0;
        GraphicsCard.StartOnPart();
    }

    private void FollowShape()
    {
        if (!WindowInput.IsPictureInShape)
            Resize();
    }

    private void Resize()
    {
        world.Enter();
        Screen.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        // A held finger would seem to have slid away with the window's edge, and turn the view.
        input.LetGo();
    }

    private static void Open(string title, (int Width, int Height)? size, bool smooth)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HiddenWindow | (smooth ? ConfigFlags.Msaa4xHint : 0));
        Raylib.InitWindow(size?.Width ?? 640, size?.Height ?? 1136, title);
        if (!Raylib.IsWindowReady())
            throw new InvalidOperationException("no window: is there a desktop, and does it offer OpenGL 3.3?");
    }

    private static void Place((int Width, int Height)? size)
    {
        int monitor = Raylib.GetCurrentMonitor();
        int width = Raylib.GetMonitorWidth(monitor), height = Raylib.GetMonitorHeight(monitor);
        Vector2 origin = Raylib.GetMonitorPosition(monitor);
        int tall = Math.Min(height - Bars, (width - 20) * 1136 / 640);
        var (w, h) = size ?? (tall * 640 / 1136, tall);
        Raylib.SetWindowSize(w, h);
        Raylib.SetWindowPosition((int)origin.X + Math.Max((width - w) / 2, 0), (int)origin.Y + Math.Max((height - h) * 2 / 5, 0));
        Raylib.SetWindowMinSize(240, 426);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void PassOn(int level, sbyte* text, sbyte* arguments)
    {
        string said = Logging.GetLogMessage((nint)text, (nint)arguments);
        // Raylib offers no other way to learn this.
        if (said.Split("> Renderer:") is [_, var name])
            GraphicsCard.Describe(name.Trim());
        if (level < (int)TraceLogLevel.Warning)
            return;
        // Raylib goes on without a window, and ends in a crash.
        if (said.Split("GLFW: Error: ") is [_, var error] && WhyNoWindow(error) is { } reason)
        {
            Notice.Show("Windage can't open its window", $"{reason}\n\n{error}", canDraw: false);
            Environment.Exit(1);
        }
        string line = $"window: {said}";
        if (level >= (int)TraceLogLevel.Error)
            Log.Error(line);
        else
            Log.Warn(line);
    }

    /// <summary>By the number that the window library gives to what went wrong; none while there can be a window all the same.</summary>
    private static string? WhyNoWindow(string error) => error.Split(' ')[0] switch
    {
        "65550" => $"No screen answers{(Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } screen ? $" at DISPLAY {screen}" : "")}. Please start the game from a desktop.",
        "65544" when error.Contains("Xlib", StringComparison.Ordinal) => "This system lacks libX11, by which programs reach the desktop. Please install it.",
        "65542" or "65543" or "65545" => "The graphics driver has no OpenGL 3.3, which the game draws with. A newer driver from the maker of the graphics card may have it.",
        _ => null,
    };
}
