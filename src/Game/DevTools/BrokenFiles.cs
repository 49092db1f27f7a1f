using System.Collections.Concurrent;
using Windage.Engine.Assets;
using Windage.Engine.Ui;

namespace Windage.DevTools;

/// <summary>Names on the screen what can't be read and can't be seen to be missing, such as a panel or a sound.</summary>
public sealed class BrokenFiles : Component
{
    private readonly ConcurrentQueue<string> lines = new();
    private Label? list;

    public static void Watch()
    {
        SceneObject thing = new("Broken files");
        thing.SurviveLoads();
        thing.Add<BrokenFiles>();
    }

    protected override void OnCreated() => Resources.Broken += lines.Enqueue;
    protected override void OnDestroyed() => Resources.Broken -= lines.Enqueue;

    protected override void Tick()
    {
        while (lines.TryDequeue(out string? line))
        {
            list ??= MakeList();
            list.Text += $"{Path.GetRelativePath(Resources.Content.Root, line)}\n";
        }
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
