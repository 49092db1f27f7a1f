using System.Collections.Concurrent;
using Windage.Engine.Input;

namespace Windage.DevTools.Tools;

/// <summary>F1 while developing: what the game logs, as it comes. Errors also go into a file beside the player's.</summary>
public sealed class ShowLog : Component
{
    private const int Most = 300, Shown = 40;

    private readonly ConcurrentQueue<LogLine> news = new();
    private readonly List<LogLine> lines = [];
    private readonly bool[] wanted = [true, true, true];
    private string? outpath = Path.Combine(AppFolders.Data, "outLog.txt");

    [Child] public SceneObject Page { get; set; } = null!;
    [Child("Page/Lines")] public Label Lines { get; set; } = null!;
    [Child("Page/Bar")] public SceneObject Bar { get; set; } = null!;

    public static void Watch() => Engine.Assets.Resources.Load<Engine.Assets.Template>("DevTools/ShowLog")!.Instantiate().SurviveLoads();

    protected override void OnCreated()
    {
        Page.Active = false;
        Log.Written += news.Enqueue;
        for (LogLevel level = LogLevel.Info; level <= LogLevel.Error; level++)
        {
            int kind = (int)level;
            Bar.Child(kind).Require<Button>().Clicked += () =>
            {
                wanted[kind] = !wanted[kind];
                Write();
            };
        }
        Bar["Clear"].Require<Button>().Clicked += () =>
        {
            lines.Clear();
            Write();
        };
        if (File.Exists(outpath))
            Keep(static path => File.Delete(path));
    }

    protected override void OnDestroyed() => Log.Written -= news.Enqueue;

    protected override void Tick()
    {
        if (Keys.WasPressed(Key.F1))
        {
            Page.Active = !Page.Active;
            Write();
        }
        if (news.IsEmpty)
            return;
        List<string> errors = [];
        while (news.TryDequeue(out LogLine line))
        {
            lines.Add(line);
            if (line.Level == LogLevel.Error)
                errors.Add(line.Text);
        }
        if (lines.Count > Most)
            lines.RemoveRange(0, lines.Count - Most);
        if (errors.Count > 0)
            Keep(path => File.AppendAllLines(path, errors));
        Write();
    }

    /// <summary>A disk that is full once is not asked again: the failure itself is logged.</summary>
    private void Keep(Action<string> write)
    {
        if (outpath is null)
            return;
        try
        {
            write(outpath);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            outpath = null;
            Log.Warn($"errors can't be kept: {fault.Message}");
        }
    }

    private void Write()
    {
        if (!Page.Active)
            return;
        for (int kind = 0; kind < wanted.Length; kind++)
            Bar.Child(kind).GetOrAdd<UiGroup>().Alpha = wanted[kind] ? 1 : 0.4f;
        Lines.Text = string.Join('\n', lines.Where(line => wanted[(int)line.Level]).TakeLast(Shown).Select(static line => line.Level switch
        {
            LogLevel.Error => $"[red]{Plain(line.Text)}[/]",
            LogLevel.Warning => $"[gold]{Plain(line.Text)}[/]",
            _ => Plain(line.Text),
        }));
    }

    // Brackets would be taken for colours.
    private static string Plain(string text) => text.Replace('[', '(').Replace(']', ')');
}
