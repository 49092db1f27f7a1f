using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Targets.LifeBars;

/// <summary>One bar of a life bar: full, empty, or sliding from one length to another.</summary>
[Requires(typeof(LineStrip))]
public sealed class MeshItem : Component
{
    private LineStrip line = null!;
    private float slideFrom, slideTo, slideStart;
    private bool isSliding;

    /// <summary>Half its width and height.</summary>
    public float vertexX { get; set; } = 1;
    public float vertexY { get; set; } = 0.1f;

    /// <summary>A slide takes half of this.</summary>
    public float timeTakenDuringLerp { get; set; } = 1;

    /// <summary>How much of it is shown.</summary>
    public float Rate { get; private set; } = 1;

    public void Init()
    {
        line = Require<LineStrip>();
        CreateBar(vertexX, vertexY);
    }

    private void CreateBar(float size_x, float size_y)
    {
        line.Width = 2 * size_y;
        line.Points = [new Vector3(-size_x, 0, 0), new Vector3(size_x, 0, 0)];
    }

    /// <param name="share">Of its full one.</param>
    public void SetHeight(float share) => line.Width = 2 * vertexY * share;

    public void SetColor(Color color) => line.Color = color;

    public void SetBarRate(float ratio)
    {
        Rate = ratio;
        line.Points[1] = new Vector3((2 * ratio - 1) * vertexX, 0, 0);
        line.Enabled = ratio > 0;
    }

    public void StartLerping(float ratio) => (isSliding, slideStart, slideFrom, slideTo) = (true, Time.Now, Rate, ratio);

    protected override void FixedTick()
    {
        if (!isSliding)
            return;
        float way = (Time.Now - slideStart) * 2 / timeTakenDuringLerp;
        SetBarRate(slideFrom + (slideTo - slideFrom) * Math.Clamp(way, 0, 1));
        isSliding = way < 1;
    }
}
