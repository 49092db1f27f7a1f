/*
 * Shows the log in one list a level and keeps errors in a file. Hear only puts a line into a
 * queue, and Tick empties that queue on the game's own thread, where objects of the scene may be
 * changed. This goes on while the page is closed, so the lists are already filled when it opens.
 * The first child of each list is the row that others are copied from and must never be destroyed.
 */
using System.Collections.Concurrent;
using Windage.Engine.Input;

namespace Windage.DevTools.Tools;

/// <summary>F1 while developing: what the game logs, as it comes, with a list for each level. Errors also go into a file beside the player's.</summary>
public sealed class ShowLog : Component
{
    /// <summary>Lines in a list; the oldest go.</summary>
    private const int Most = 300;

    private readonly ConcurrentQueue<LogLine> news = new();
    private readonly Dictionary<LogLevel, ScrollView> lists = [];
    /// <summary>
    /// Null once writing has failed; Keep then does nothing more.
    /// </summary>
    private string? outpath = Path.Combine(AppFolders.Data, "outLog.txt");

    [Child] public SceneObject Page { get; set; } = null!;
    [Child("Page/Lists")] public SceneObject Lists { get; set; } = null!;
    [Child("Page/Bar")] public SceneObject Bar { get; set; } = null!;

    public static void Watch() => Engine.Assets.Resources.Load<Engine.Assets.Template>("DevTools/ShowLog")!.Instantiate().SurviveLoads();

    protected override void OnCreated()
    {
        Page.Active = false;
        Log.Written += Hear;
        // Each level needs a child of exactly its name under both Lists and Bar.
        foreach (LogLevel level in Enum.GetValues<LogLevel>())
        {
            SceneObject list = Lists[$"{level}"];
            lists[level] = list.Require<ScrollView>();
            Bar[$"{level}"].Require<Button>().Clicked += () => Show(list, !list.Active);
            // Changes nothing in the list, but brings the look of its button in line with it.
            Show(list, list.Active);
        }
        Bar["Clear"].Require<Button>().Clicked += () =>
        {
            // Counting stops at 1 to spare the row that is copied.
            foreach (ScrollView list in lists.Values)
                while (list.Content.ChildCount > 1)
                    list.Content.Child(1).DestroyNow();
        };
        // Errors of an earlier run go, as later writing only appends.
        if (File.Exists(outpath))
            Keep(static path => File.Delete(path));
    }

    /// <summary>
    /// The event is static and would otherwise keep calling a destroyed component.
    /// </summary>
    protected override void OnDestroyed() => Log.Written -= Hear;

    /// <summary>Any thread may tell it something.</summary>
    public void Hear(LogLine line) => news.Enqueue(line);

    public void Open(bool isOpen)
    {
        Page.Active = isOpen;
        GoToEnds();
    }

    private void Show(SceneObject list, bool isShown)
    {
        list.Active = isShown;
        Bar[list.Name].GetOrAdd<UiGroup>().Alpha = isShown ? 1 : 0.4f;
        GoToEnds();
    }

    /// <summary>The news stand there.</summary>
    private void GoToEnds()
    {
        foreach (ScrollView list in lists.Values)
            GoToEnd(list);
    }

    /// <summary>
    /// Zero is the lower end, where the newest line stands.
    /// </summary>
    private static void GoToEnd(ScrollView list) => list.Normalized = Vector2.Zero;

    protected override void Tick()
    {
        if (Keys.WasPressed(Key.F1))
            Open(!Page.Active);
        if (news.IsEmpty)
            return;
        // Errors are gathered so that the file is opened once a tick, not once a line.
        List<string> errors = [];
        while (news.TryDequeue(out LogLine line))
        {
            Add(line);
            if (line.Level == LogLevel.Error)
                errors.Add(line.Text);
        }
        if (errors.Count > 0)
            Keep(path => File.AppendAllLines(path, errors));
    }

    private void Add(LogLine line)
    {
        // Whether the list is at its end must be asked before the new row makes it longer. A list
        // shorter than its window counts as at its end.
        ScrollView list = lists[line.Level];
        // Who reads further up isn't carried away.
        bool isAtEnd = list.Normalized.Y <= 0 || list.Content.Rect!.Size.Y <= list.Object.Rect!.Size.Y;
        SceneObject first = list.Content.Child(0), shown = first.Instantiate(list.Content);
        shown.Active = true;
        // Brackets would be taken for colours.
        shown.Require<Label>().Text = line.Text.Replace('[', '(').Replace(']', ')');
        // One more for the copied row: with 300 lines there are 301 children, and the next line
        // removes child 1, the oldest.
        if (list.Content.ChildCount > Most + 1)
            list.Content.Child(1).DestroyNow();
        if (isAtEnd)
            GoToEnd(list);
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
            // Cleared before the warning is logged, so nothing that follows from it can try the
            // file again.
            outpath = null;
            Log.Warn($"errors can't be kept: {fault.Message}");
        }
    }
}
