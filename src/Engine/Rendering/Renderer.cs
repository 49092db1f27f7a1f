using Raylib_cs;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;
using Color = Windage.Engine.Scene.Color;

namespace Windage.Engine.Rendering;

/// <summary>Draws a world's picture: each camera in turn, then what lies straight on the screen.</summary>
internal sealed class Renderer
{
    private readonly View view = new();
    private readonly ModelPass models = new();
    private readonly List<IDrawn> sorted = [];
    private readonly List<float> distances = [];

    public void Draw(World world, int width, int height)
    {
        DrawCounts.Reset();
        ShaderProgram.Forget();
        DrawState.Reset();
        DrawList list = world.Shared<DrawList>();
        if (list.Cameras.Count == 0)
            Clear(Color.Black, color: true);
        for (int i = 0; i < list.Cameras.Count; i++)
        {
            Camera camera = list.Cameras[i];
            camera.Drawing();
            if (camera.Target is { } target)
            {
                Rlgl.EnableFramebuffer(target.Frame);
                Rlgl.Viewport(0, 0, target.Width, target.Height);
                Draw(camera, list, target.Width, target.Height);
                Rlgl.DisableFramebuffer();
                Rlgl.Viewport(0, 0, width, height);
            }
            else
            {
                Draw(camera, list, width, height);
            }
            camera.Drawn();
        }
        view.LookAtScreen(width, height);
        DrawState.Flat();
        DrawOthers(list, DrawStage.Screen, Layers.Everything);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        DrawState.Reset();
    }

    private void Draw(Camera camera, DrawList list, int width, int height)
    {
        view.Look(camera, width, height);
        if (camera.Clear != ClearMode.Nothing)
            Clear(camera.Background, color: camera.Clear != ClearMode.DepthOnly);

        models.Draw(view, list, camera.Mask, seeThrough: false);
        DrawState.Solid();
        DrawOthers(list, DrawStage.Solid, camera.Mask);
        if (camera.Clear == ClearMode.Sky)
        {
            DrawState.Set(test: true, write: false, blend: false, Cull.None);
            DrawOthers(list, DrawStage.Sky, camera.Mask);
        }
        models.Draw(view, list, camera.Mask, seeThrough: true);
        DrawState.SeeThrough();
        DrawOthers(list, DrawStage.SeeThrough, camera.Mask);
    }

    private void DrawOthers(DrawList list, DrawStage stage, int mask)
    {
        sorted.Clear();
        distances.Clear();
        for (int i = 0; i < list.Others.Count; i++)
        {
            IDrawn thing = list.Others[i];
            if (thing.Stage != stage || !Layers.Holds(mask, thing.Layer))
                continue;
            // Few at a time, nearly sorted from the picture before: inserting is cheapest, and keeps equals in order.
            float distance = thing.DistanceFrom(view);
            int at = sorted.Count;
            while (at > 0 && IsBefore(thing.Order, distance, sorted[at - 1].Order, distances[at - 1], stage))
                at--;
            sorted.Insert(at, thing);
            distances.Insert(at, distance);
        }
        for (int i = 0; i < sorted.Count; i++)
            sorted[i].Draw(view);
    }

    private static bool IsBefore(int order, float distance, int otherOrder, float otherDistance, DrawStage stage) =>
        order != otherOrder ? order < otherOrder : stage == DrawStage.Solid ? distance < otherDistance : distance > otherDistance;

    private static void Clear(Color to, bool color)
    {
        DrawState.Set(test: true, write: true, blend: false, Cull.None);
        if (!color)
            Rlgl.ColorMask(false, false, false, false);
        uint bytes = to.ToBytes();
        Rlgl.ClearColor((byte)bytes, (byte)(bytes >> 8), (byte)(bytes >> 16), (byte)(bytes >> 24));
        Rlgl.ClearScreenBuffers();
        if (!color)
            Rlgl.ColorMask(true, true, true, true);
    }
}
