using System.Collections.Concurrent;

namespace Windage.DevTools;

/// <summary>Names on the screen what can't be read and can't be seen to be missing, such as a panel or a sound, until it is put right.</summary>
public sealed class BrokenFiles : Component
{
    private readonly ConcurrentQueue<string> news = new();
    private readonly List<string> lines = [];
    private Label? list;

    public static void Watch()
    {
        SceneObject thing = new("Broken files");
        thing.SurviveLoads();
        thing.Add<BrokenFiles>();
    }

    protected override void OnCreated()
    {
        Resources.Broken += news.Enqueue;
        Resources.FileChanged += Forget;
    }

    protected override void OnDestroyed()
    {
        Resources.Broken -= news.Enqueue;
        Resources.FileChanged -= Forget;
    }

    protected override void Tick()
    {
        if (news.IsEmpty)
            return;
        while (news.TryDequeue(out string? line))
            lines.Add(Path.GetRelativePath(Resources.Content.Root, line).Replace('\\', '/'));
        Show();
    }

    // It is read again now, and told again if it is still broken.
    private void Forget(string file)
    {
        if (lines.RemoveAll(line => line.StartsWith(file, StringComparison.OrdinalIgnoreCase)) > 0)
            Show();
    }

    private void Show()
    {
        list ??= MakeList();
        list.Text = string.Join('\n', lines);
    }

    private Label MakeList()
    {
        Object.Add<Canvas>().Order = 1000;
        SceneObject text = new("List", Object);
        Label label = text.Add<Label>();
        (label.Style, label.FontSize, label.Align, label.Tint) = ("label", 20, Align.Left, new Color(1, 0.5f, 0.9f));
        UiRect rect = text.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax) = (new(0, 0), new(1, 0), new(12, 8), new(-12, 160));
        return label;
    }
}
