using System.Numerics;
using Raylib_cs;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Models of a showroom where no card smooths their edges: drawn beside the picture with four pixels for one, then laid into it.</summary>
internal sealed class FineModels
{
    private const int Fineness = 2;
    private static readonly Material Paste = new() { Shader = "paste", IsSeeThrough = true };

    private RenderTarget? picture;

    /// <summary>The part of the picture that they lie in, from 0 to 1.</summary>
    private Vector2 low, high;

    /// <summary>Of the farthest: canvases behind it are drawn before, nearer ones after.</summary>
    public float Distance { get; private set; }

    /// <summary>False when there is nothing to see.</summary>
    public bool Take(View view, DrawList list, ModelPass models, Camera camera, int width, int height)
    {
        if (!Find(view, list, camera))
            return false;
        (width, height) = (width * Fineness, height * Fineness);
        if (picture?.Width != width || picture.Height != height)
        {
            picture?.Unload();
            picture = new RenderTarget(width, height);
        }
        view.Look(camera, width, height);
        ScreenPass.Begin(picture, width, height);
        CutOut(width, height);
        Renderer.Clear(new Scene.Color(0, 0, 0, 0), color: true);
        models.Draw(view, list, camera.Mask, seeThrough: false);
        models.Draw(view, list, camera.Mask, seeThrough: true);
        Rlgl.DisableScissorTest();
        return true;
    }

    public void Draw(View view)
    {
        CutOut(view.Width, view.Height);
        ScreenPass.Draw(view, Paste, picture, 1);
        Rlgl.DisableScissorTest();
        DrawState.SeeThrough();
    }

    private bool Find(View view, DrawList list, Camera camera)
    {
        (low, high, Distance) = (Vector2.One, Vector2.Zero, 0);
        for (int i = 0; i < list.Models.Count; i++)
        {
            ModelRenderer model = list.Models[i];
            if (model.Model is null || !Layers.Holds(camera.Mask, model.Object.Layer) || !model.IsSeenBy(view, out float distance, out _))
                continue;
            model.Measure(out Vector3 centre, out float radius);
            Vector3 at = camera.WorldToViewport(centre);
            float half = radius * view.Zoom / Math.Max(at.Z - radius, camera.Near);
            Vector2 middle = new(at.X, at.Y), reach = new(half * view.Height / view.Width, half);
            (low, high) = (Vector2.Min(low, middle - reach), Vector2.Max(high, middle + reach));
            Distance = Math.Max(Distance, distance);
        }
        (low, high) = (Vector2.Clamp(low, Vector2.Zero, Vector2.One), Vector2.Clamp(high, Vector2.Zero, Vector2.One));
        return high.X > low.X && high.Y > low.Y;
    }

    private void CutOut(int width, int height)
    {
        int x = (int)(low.X * width), y = (int)(low.Y * height);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(x, y, (int)MathF.Ceiling(high.X * width) - x, (int)MathF.Ceiling(high.Y * height) - y);
    }
}
