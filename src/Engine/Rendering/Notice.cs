using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Windage.Engine.Rendering;

/// <summary>A few sentences for the player in a window of their own, for when the game's can't open or has broken down. Needs no file of the content.</summary>
public static unsafe partial class Notice
{
    private const int Width = 560, Margin = 36, TextSize = 24, LineHeight = 32, LookEvery = 100;

    private static readonly Color Wood = new(94, 51, 23), Paper = new(255, 243, 214), Ink = new(43, 22, 10), Green = new(93, 181, 38);

    /// <summary>Nobody may sit there to close a window: then the console has to do.</summary>
    public static bool HasReader { get; set; }

    /// <summary>Returns when the player has read it.</summary>
    /// <param name="canDraw">False when no window of ours can open: then the system is asked to show one.</param>
    /// <param name="isSettled">True once there is nothing to tell any more: the notice goes by itself.</param>
    public static void Show(string title, string text, bool canDraw = true, Func<bool>? isSettled = null)
    {
        Console.Error.WriteLine($"{title}: {text}");
        if (!HasReader)
            return;
        if (OperatingSystem.IsWindows())
            Wait(() => _ = MessageBox(0, text, title, 0x10), isSettled);
        else if (OperatingSystem.IsMacOS())
            Ask(isSettled, "osascript", "-e", "on run {title, message}", "-e", "display alert title message message as critical", "-e", "end run", title, text);
        else if (Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } && !(canDraw && TryDraw(title, text, isSettled)))
            _ = Ask(isSettled, "zenity", "--error", "--no-markup", "--title", title, "--text", text) || Ask(isSettled, "kdialog", "--title", title, "--error", text) || Ask(isSettled, "xmessage", "-center", $"{title}\n\n{text}");
    }

    /// <summary>What nobody has closed by then ends with the program.</summary>
    private static void Wait(Action reading, Func<bool>? isSettled)
    {
        Thread reader = new(() => reading()) { IsBackground = true };
        reader.Start();
        while (!reader.Join(LookEvery) && isSettled?.Invoke() != true)
        {
        }
    }

    private static bool Ask(Func<bool>? isSettled, string program, params string[] arguments)
    {
        try
        {
            using Process asked = Process.Start(program, arguments);
            while (!asked.WaitForExit(LookEvery))
                if (isSettled?.Invoke() == true)
                    asked.Kill();
            return true;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            return false;
        }
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);

    private static bool TryDraw(string title, string text, Func<bool>? isSettled)
    {
        try
        {
            Draw(title, text, isSettled);
            return true;
        }
        catch (DllNotFoundException)
        {
            return false;
        }
    }

    private static void Draw(string title, string text, Func<bool>? isSettled)
    {
        if (Raylib.IsWindowReady())
            Raylib.CloseWindow();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        Raylib.InitWindow(Width, Width, title);
        Font heading = Load("Roboto-Black", 40), body = Load("Roboto-ExtraBold", TextSize);
        List<string> lines = Wrap(body, text);
        int height = 104 + lines.Count * LineHeight + 96, screen = Raylib.GetCurrentMonitor();
        Rectangle button = new(Width / 2 - 80, height - 78, 160, 50);
        Raylib.SetWindowSize(Width, height);
        Raylib.SetWindowPosition((Raylib.GetMonitorWidth(screen) - Width) / 2, (Raylib.GetMonitorHeight(screen) - height) / 2);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        Raylib.SetTargetFPS(30);
        while (isSettled?.Invoke() != true && !Raylib.WindowShouldClose() && !Raylib.IsKeyPressed(KeyboardKey.Enter) && !(Raylib.IsMouseButtonReleased(MouseButton.Left) && Raylib.CheckCollisionPointRec(Raylib.GetMousePosition(), button)))
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Wood);
            Raylib.DrawRectangleRounded(new Rectangle(10, 10, Width - 20, height - 20), 0.06f, 8, Paper);
            Raylib.DrawTextEx(heading, title, new Vector2(Margin, 30), 40, 0, Wood);
            for (int i = 0; i < lines.Count; i++)
                Raylib.DrawTextEx(body, lines[i], new Vector2(Margin, 92 + i * LineHeight), TextSize, 0, Ink);
            Raylib.DrawRectangleRounded(button, 0.3f, 8, Green);
            Vector2 word = Raylib.MeasureTextEx(body, "CLOSE", TextSize, 1);
            Raylib.DrawTextEx(body, "CLOSE", button.Position + (button.Size - word) / 2, TextSize, 1, Color.White);
            Raylib.EndDrawing();
        }
        Raylib.CloseWindow();
    }

    private static Font Load(string name, int size)
    {
        using Stream stream = typeof(Notice).Assembly.GetManifestResourceStream($"{name}.ttf")!;
        byte[] file = new byte[stream.Length];
        stream.ReadExactly(file);
        Font font = Raylib.LoadFontFromMemory(".ttf", file, size, null, 0);
        Raylib.SetTextureFilter(font.Texture, TextureFilter.Bilinear);
        return font;
    }

    private static List<string> Wrap(Font font, string text)
    {
        List<string> lines = [];
        foreach (string paragraph in text.Split('\n'))
        {
            string line = "";
            foreach (string word in paragraph.Split(' '))
            {
                string longer = line.Length == 0 ? word : $"{line} {word}";
                if (line.Length > 0 && Raylib.MeasureTextEx(font, longer, TextSize, 0).X > Width - 2 * Margin)
                {
                    lines.Add(line);
                    longer = word;
                }
                line = longer;
            }
            lines.Add(line);
        }
        return lines;
    }
}
