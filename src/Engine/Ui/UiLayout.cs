using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Lays out, at the end of a frame, the trees in which something changed.</summary>
internal sealed class UiLayout : IFrameEndPhase
{
    private readonly List<UiRect> waiting = [];
    private readonly List<Canvas> canvases = [];

    public static UiLayout Of(World world) => world.Shared<UiLayout>();

    /// <summary>Counts layouts; natural sizes found in one are good until the next.</summary>
    public int Pass { get; set; }

    /// <summary>In drawing order: higher ones later, equal ones as they came.</summary>
    public IReadOnlyList<Canvas> Canvases => canvases;

    public void Need(UiRect root)
    {
        if (!waiting.Contains(root))
            waiting.Add(root);
    }

    public void Add(Canvas canvas)
    {
        canvas.Object.World.Shared<Fingers>();
        int at = canvases.Count;
        while (at > 0 && IsBehind(canvas, canvases[at - 1]))
            at--;
        canvases.Insert(at, canvas);
    }

    public void Remove(Canvas canvas) => canvases.Remove(canvas);

    public void Sort(Canvas changed)
    {
        if (canvases.Remove(changed))
            Add(changed);
    }

    public void EndFrame()
    {
        for (int i = 0; i < canvases.Count; i++)
            canvases[i].Follow();
        Flush();
    }

    public void Flush()
    {
        for (int i = 0; i < waiting.Count; i++)
            if (!waiting[i].IsDestroyed)
                waiting[i].Settle();
        waiting.Clear();
    }

    // A canvas without a camera lies over all that have one; a camera drawn later lies over one drawn earlier.
    private static bool IsBehind(Canvas a, Canvas b)
    {
        float depthA = a.Camera ? a.Camera.Depth : float.MaxValue, depthB = b.Camera ? b.Camera.Depth : float.MaxValue;
        if (depthA != depthB)
            return depthA < depthB;
        return a.Order != b.Order ? a.Order < b.Order : a.Camera && a.PlaneDistance > b.PlaneDistance;
    }
}
