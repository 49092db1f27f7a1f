using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Effects;

/// <summary>A mark on a surface, such as a hole: flat at its object, which looks out of the surface.</summary>
public sealed class Decal : Component, IDrawn
{
    private float born;

    public SoftSprite Sprite { get; set; } = SoftSprite.Hole;
    public float Size { get; set; } = 0.5f;
    public Color Color { get; set; } = Color.White;

    /// <summary>0 covers what is below, 1 only adds light to it, as a lamp does.</summary>
    public float Glow { get; set; }

    /// <summary>Seconds until it is gone, the last of them fading; 0 stays.</summary>
    public float Life { get; set; }

    DrawStage IDrawn.Stage => DrawStage.SeeThrough;
    int IDrawn.Layer => Object.Layer;

    /// <summary>Marks lie under everything else that is see-through.</summary>
    int IDrawn.Order => -1;
    float IDrawn.DistanceFrom(View view) => Vector3.Distance(Object.Position, view.Eye);

    protected internal override void OnEnabled()
    {
        born = Time.Now;
        Object.World.Shared<DrawList>().Add(this);
    }

    protected internal override void OnDisabled() => Object.World.Shared<DrawList>().Remove(this);

    void IDrawn.Draw(View view)
    {
        float alpha = Life > 0 ? Math.Clamp(Life - (Time.Now - born), 0, 1) : 1;
        Matrix4x4 place = Object.Matrix;
        Vector3 right = new Vector3(place.M11, place.M12, place.M13) * (Size / 2), up = new Vector3(place.M21, place.M22, place.M23) * (Size / 2);
        if (alpha <= 0 || !view.Sees(place.Translation, Size))
            return;
        SpriteBatch batch = SpriteBatch.Begin(view);
        var (middle, half) = SoftSprites.Place(Sprite);
        Color lit = batch.Lit(Color, Glow);
        float nearer = 0.02f + 0.002f * Vector3.Distance(place.Translation, view.Eye);
        batch.Add(place.Translation, right, up, middle, half, SpriteBatch.Bytes(lit.WithAlpha(lit.A * alpha), Glow), nearer);
        batch.End();
    }
}
