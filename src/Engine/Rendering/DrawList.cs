using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>What a world has to show. It is kept without a window too, and whoever draws reads it.</summary>
public sealed class DrawList
{
    private readonly List<Camera> cameras = [];
    private readonly List<ModelRenderer> models = [];
    private readonly List<IDrawn> others = [];

    public static DrawList Current => World.Current.Shared<DrawList>();

    /// <summary>Whether a window shows this world; without one, what only pleases the eye needn't move.</summary>
    public bool IsShown { get; internal set; }

    /// <summary>For a picture that nobody sees: all models are drawn, also those out of sight, and as fine as they are.</summary>
    public bool ShowsAll { get; set; }

    /// <summary>In the order in which they draw.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;
    public IReadOnlyList<ModelRenderer> Models => models;
    public IReadOnlyList<IDrawn> Others => others;

    public void Add(IDrawn thing) => others.Add(thing);
    public void Remove(IDrawn thing) => others.Remove(thing);

    internal void Add(ModelRenderer model) => models.Add(model);
    internal void Remove(ModelRenderer model) => models.Remove(model);

    /// <summary>Before a tick, when the screen is faster than the ticks.</summary>
    internal void Remember()
    {
        foreach (Camera camera in cameras)
            camera.Past.Remember(camera.Object);
        foreach (ModelRenderer model in models)
            model.Remember();
    }

    internal void Add(Camera camera)
    {
        cameras.Add(camera);
        Sort();
    }

    /// <summary>Cameras of equal depth keep their order.</summary>
    internal void Sort()
    {
        for (int i = 1; i < cameras.Count; i++)
            for (int k = i; k > 0 && cameras[k - 1].Depth > cameras[k].Depth; k--)
                (cameras[k - 1], cameras[k]) = (cameras[k], cameras[k - 1]);
    }

    internal void Remove(Camera camera) => cameras.Remove(camera);
}
