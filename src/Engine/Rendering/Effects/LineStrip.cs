using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Effects;

/// <summary>A line through places in the world, as wide as asked for or as many pixels as it must have to be seen.</summary>
public sealed class LineStrip : Component, IDrawn
{
    /// <summary>In the object's own space. Change the list at will.</summary>
    public List<Vector3> Points { get; set; } = [];
    public float Width { get; set; } = 0.1f;

    /// <summary>Never thinner on screen.</summary>
    public float LeastPixels { get; set; } = 1.5f;
    public bool Closed { get; set; }
    public Color Color { get; set; } = Color.White;

    DrawStage IDrawn.Stage => DrawStage.SeeThrough;
    int IDrawn.Layer => Object.Layer;
    float IDrawn.DistanceFrom(View view) => Vector3.Distance(Object.Position, view.Eye);

    protected internal override void OnEnabled() => Object.World.Shared<DrawList>().Add(this);
    protected internal override void OnDisabled() => Object.World.Shared<DrawList>().Remove(this);

    void IDrawn.Draw(View view)
    {
        SpriteBatch batch = SpriteBatch.Begin(view);
        for (int i = Closed ? 0 : 1; i < Points.Count; i++)
        {
            Vector3 from = Object.ToWorld(Points[(i + Points.Count - 1) % Points.Count]), to = Object.ToWorld(Points[i]);
            batch.AddBand(from, to, WidthAt(from), WidthAt(to), Color, Color, glow: 0);
        }
        batch.End();

        float WidthAt(Vector3 place) => Math.Max(Width, LeastPixels * Vector3.Distance(place, view.Eye) / Math.Max(view.Zoom * view.Height, 1));
    }
}
