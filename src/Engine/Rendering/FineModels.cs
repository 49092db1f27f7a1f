using System.Numerics;
using Raylib_cs;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>Models of a showroom where no card smooths their edges: drawn beside the picture with four pixels for one, then laid into it.</summary>
internal sealed class FineModels
{
    private const int Fineness = 2;

    /// <summary>Its own picture grows by such a part of the screen, as the models need it: one for the whole screen takes some pictures' time to make.</summary>
    private const int Parts = 4;
    private static readonly Material Paste = new() { Shader = "paste", IsSeeThrough = true };

    /// <summary>So many pictures without a showroom, and its own large picture is let go.</summary>
    private const int Patience = 100;

    private RenderTarget? picture;
    private int unused;

    /// <summary>The part of the picture that they lie in, from 0 to 1.</summary>
    private Vector2 low, high;

    /// <summary>The same in whole pixels of the screen, so that what is drawn is what is laid into it.</summary>
    private int left, bottom, wide, tall;

    /// <summary>Of the farthest: canvases behind it are drawn before, nearer ones after.</summary>
    public float Distance { get; private set; }

    /// <summary>Once a picture.</summary>
    public void Tidy()
    {
        if (picture is null || ++unused < Patience)
            return;
        picture.Unload();
        picture = null;
    }

    /// <summary>False when there is nothing to see.</summary>
    public bool Take(View view, DrawList list, ModelPass models, Camera camera, int width, int height)
    {
        if (!Find(view, list, camera))
            return false;
        unused = 0;
        (left, bottom) = ((int)(low.X * width), (int)(low.Y * height));
        (wide, tall) = ((int)MathF.Ceiling(high.X * width) - left, (int)MathF.Ceiling(high.Y * height) - bottom);
        MakeRoom(width, height);
        view.Look(camera, width * Fineness, height * Fineness);
        ScreenPass.Begin(picture, width, height);
        Rlgl.Viewport(-left * Fineness, -bottom * Fineness, view.Width, view.Height);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, 0, wide * Fineness, tall * Fineness);
        Renderer.Clear(new Scene.Color(0, 0, 0, 0), color: true);
        models.Draw(view, list, camera.Mask, seeThrough: false);
        models.Draw(view, list, camera.Mask, seeThrough: true);
        Rlgl.DisableScissorTest();
        return true;
    }

    public void Draw(View view)
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, wide, tall);
        Rlgl.Viewport(left, bottom, picture!.Width / Fineness, picture.Height / Fineness);
        ScreenPass.Draw(view, Paste, picture, 1);
        Rlgl.Viewport(0, 0, view.Width, view.Height);
        Rlgl.DisableScissorTest();
        DrawState.SeeThrough();
    }

    /// <summary>Lays an empty picture over what nobody sees, and keeps it for a while: the panel before the hunt shows the weapon.</summary>
    public void Rehearse(View view, int width, int height)
    {
        unused = -2 * Patience;
        (wide, tall) = (width, height / Parts * 2);
        MakeRoom(width, height);
        ScreenPass.Begin(picture, width, height);
        Renderer.Clear(new Scene.Color(0, 0, 0, 0), color: true);
        ScreenPass.Begin(null, width, height);
        ScreenPass.Draw(view, Paste, picture, 1);
    }

    private bool Find(View view, DrawList list, Camera camera)
    {
        (low, high, Distance) = (Vector2.One, Vector2.Zero, 0);
        for (int i = 0; i < list.Models.Count; i++)
        {
            ModelRenderer model = list.Models[i];
            if (model.Model is null || !Layers.Holds(camera.Mask, model.Object.Layer) || !model.IsSeenBy(view, out float distance, out _))
                continue;
            Frame(model, camera);
            Distance = Math.Max(Distance, distance);
        }
        (low, high) = (Vector2.Clamp(low, Vector2.Zero, Vector2.One), Vector2.Clamp(high, Vector2.Zero, Vector2.One));
        return high.X > low.X && high.Y > low.Y;
    }

    /// <summary>Its corners as the camera sees them, with some room for bones that move.</summary>
    private void Frame(ModelRenderer renderer, Camera camera)
    {
        Model model = renderer.Model!;
        Vector3 middle = (model.Min + model.Max) / 2, reach = (model.Max - model.Min) * (model.Skeleton is null ? 0.51f : 0.55f);
        for (int i = 0; i < 8; i++)
        {
            Vector3 corner = middle + reach * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1);
            Vector3 seen = camera.WorldToViewport(Vector3.Transform(corner, renderer.Place));
            if (seen.Z < camera.Near)
            {
                (low, high) = (Vector2.Zero, Vector2.One);
                return;
            }
            (low, high) = (Vector2.Min(low, new Vector2(seen.X, seen.Y)), Vector2.Max(high, new Vector2(seen.X, seen.Y)));
        }
    }

    private void MakeRoom(int width, int height)
    {
        int right = Needed(wide, width), top = Needed(tall, height);
        if (picture?.Width >= right && picture.Height >= top)
            return;
        (right, top) = (Math.Max(right, picture?.Width ?? 0), Math.Max(top, picture?.Height ?? 0));
        picture?.Unload();
        picture = new RenderTarget(right, top);

        static int Needed(int length, int whole)
        {
            int part = (whole + Parts - 1) / Parts;
            return (length + part - 1) / part * part * Fineness;
        }
    }
}
