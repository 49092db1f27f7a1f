using System.Diagnostics;
using System.Numerics;
using Raylib_cs;
using Windage.Engine.Rendering.Effects;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;
using Color = Windage.Engine.Scene.Color;

namespace Windage.Engine.Rendering;

/// <summary>Draws a world's picture: each camera in turn, then what lies straight on the screen.</summary>
internal sealed class Renderer
{
    /// <summary>Milliseconds after which what can wait should: there are sixteen, and edges and interface are still to come.</summary>
    private const double Late = 11;

    private static readonly Material Copy = new() { Shader = "copy" }, Smooth = new() { Shader = "smooth" }, Veil = new() { Shader = "veil" };
    private static readonly Color Cold = new(0.03f, 0.03f, 0.03f);
    private readonly View view = new();
    private readonly ModelPass models = new();
    private readonly ShadowPass shadows = new();
    private readonly FineModels fine = new();
    private readonly List<IDrawn> sorted = [];
    private readonly List<float> distances = [];
    private int width, height;
    private long began;

    /// <summary>For which class, and in which window.</summary>
    private (QualityClass, int) rehearsed;
    private (QualityClass, int, int) rehearsedWarmth;

    /// <summary>Already in the picture of the camera before it.</summary>
    private Camera? held;

    /// <param name="world">All that there is.</param>
    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="began">When work on this picture began.</param>
    public void Draw(World world, int width, int height, long began)
    {
        (this.width, this.height, this.began) = (width, height, began);
        held = null;
        DrawCounts.Reset();
        ShaderProgram.Forget();
        DrawState.Reset();
        DrawList list = world.Shared<DrawList>();
        if (list.Cameras.Count == 0)
        {
            ScreenPass.Begin(null, width, height);
            Clear(Color.Black, color: true);
        }
        for (int i = 0; i < list.Cameras.Count; i++)
        {
            Camera camera = list.Cameras[i];
            camera.Drawing();
            view.Look(camera, camera.Target?.Width ?? width, camera.Target?.Height ?? height);
            shadows.TakeMask(view, list, models);
            if (camera == held)
            {
                FinishHeld(camera, list);
                camera.Drawn();
                continue;
            }
            Vector3 circle = FindCircle(camera);
            held = i + 1 < list.Cameras.Count && CanHold(camera, list.Cameras[i + 1]) ? list.Cameras[i + 1] : null;
            if (camera.Target is { } target)
            {
                if (camera.Thermal && GraphicsCard.IsSoftware && rehearsedWarmth != (Quality.Class, GraphicsCard.Generation, ShaderProgram.ThermalsGone))
                    RehearseWarmth(camera, list, target);
                Draw(camera, list, target, circle);
                ScreenPass.Begin(null, width, height);
                camera.Drawn();
                // A hook may have brought the picture to the screen itself; what lies over it follows.
                if (camera.Target is null)
                    DrawOver(camera);
                continue;
            }
            view.ShowsField = false;
            DrawWithEffects(camera, list, circle);
            if (view.ShowsField && camera.Effects.Count > 0 && GraphicsCard.IsSoftware && rehearsed != (Quality.Class, GraphicsCard.Generation))
            {
                Rehearse(camera, list);
                DrawWithEffects(camera, list, circle);
            }
            camera.Drawn();
        }
        view.LookAtScreen(width, height);
        DrawState.Flat();
        DrawOthers(list, DrawStage.Screen, Layers.Everything);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        DrawState.Reset();
        fine.Tidy();
        if (SpareMemory.IsLevelReady)
        {
            ModelPass.Upload(list);
            UiPass.FetchLetters();
        }
        SpareMemory.GiveBackIfDue();
    }

    /// <summary>
    /// Whether all that the next camera adds is what the player holds before his eyes. A processor that draws begins with that: whatever it
    /// hides is spared, and its edges are smoothed with the rest.
    /// </summary>
    private static bool CanHold(Camera camera, Camera next)
    {
        if (!GraphicsCard.IsSoftware || camera.IsAwaited || Quality.Scale != 1 || camera.Clear != ClearMode.Sky || next.Clear != ClearMode.DepthOnly || next.Effects.Count > 0)
            return false;
        foreach (ScreenEffect effect in camera.Effects)
            if (effect.IsSeen)
                return false;
        return camera.Target is null && next.Target is null && next.Showroom is null && !camera.Thermal && !next.Thermal;
    }

    /// <summary>What goes with things already drawn, such as the flash of a shot: their depth alone comes once more.</summary>
    private void FinishHeld(Camera camera, DrawList list)
    {
        bool isAlone = true;
        for (int i = 0; i < list.Others.Count; i++)
            isAlone &= list.Others[i].Stage == DrawStage.Screen || !Layers.Holds(camera.Mask, list.Others[i].Layer);
        for (int i = 0; i < list.Models.Count; i++)
            isAlone &= list.Models[i].Material?.IsSeeThrough != true || !Layers.Holds(camera.Mask, list.Models[i].Object.Layer);
        if (isAlone)
            return;
        Clear(Color.Clear, color: false);
        Rlgl.ColorMask(false, false, false, false);
        models.Draw(view, list, camera.Mask, seeThrough: false);
        Rlgl.ColorMask(true, true, true, true);
        models.Draw(view, list, camera.Mask, seeThrough: true);
        DrawState.SeeThrough();
        DrawOthers(list, DrawStage.SeeThrough, camera.Mask);
    }

    /// <summary>
    /// A processor that draws first translates each shader for the very way in which it is used, up to a tenth of a second in the middle of a hunt.
    /// So with the first picture of a battle, before the loading screen opens, the field is also looked at through the lens and from where bullets fly.
    /// </summary>
    private void Rehearse(Camera camera, DrawList list)
    {
        rehearsed = (Quality.Class, GraphicsCard.Generation);
        ShaderProgram.IsRehearsal = true;
        ScreenCopy.Rehearse(camera.Picture);
        Camera? hands = held;
        held = null;
        Vector3 speck = new(0, 0, 0.01f);
        bool looks = false;
        foreach (ScreenEffect effect in camera.Effects)
            looks |= Quality.Class >= effect.From && effect.Material.LooksAtPicture;
        RenderTarget? picture = looks || Quality.SmoothsEdges ? RenderTarget.Rent(width, height) : null;
        // A smoothed picture that passes look at takes a second one.
        RenderTarget? smoothed = looks && Quality.SmoothsEdges ? RenderTarget.Rent(width, height, isFlat: true) : null;
        view.Pretence = Pretence.Lens;
        Draw(camera, list, picture, speck);
        SpriteBatch.Rehearse(view);
        Specks.Rehearse(view);
        UiPass.Rehearse(view);
        view.Pretence = Pretence.Flight;
        Draw(camera, list, Quality.SmoothsEdges ? picture : null, speck);
        view.Pretence = Pretence.Hands;
        if (hands is not null)
            Draw(hands, list, null, speck);
        view.Pretence = Pretence.None;
        SpriteBatch.Rehearse(view);
        UiPass.Rehearse(view);
        fine.Rehearse(view, width, height);
        if (smoothed is not null)
        {
            ScreenPass.Begin(smoothed, width, height);
            ScreenPass.Draw(view, Smooth, picture, 1);
        }
        ScreenPass.Begin(null, width, height);
        foreach (ScreenEffect effect in camera.Effects)
            if (Quality.Class >= effect.From)
                ScreenPass.Draw(view, effect.Material, effect.Material.LooksAtPicture ? smoothed ?? picture : null, 1);
        smoothed?.Return();
        picture?.Return();
        held = hands;
        ShaderProgram.IsRehearsal = false;
        UiPass.MakeRoom();
    }

    /// <summary>The same for a thermal sight, whose first picture with the naked eye is taken behind the loading screen too.</summary>
    private void RehearseWarmth(Camera camera, DrawList list, RenderTarget onto)
    {
        rehearsedWarmth = (Quality.Class, GraphicsCard.Generation, ShaderProgram.ThermalsGone);
        view.Pretence = Pretence.Lens;
        Draw(camera, list, onto, new Vector3(0, 0, 0.01f));
        view.Pretence = Pretence.None;
        SpriteBatch.Rehearse(view);
        UiPass.Rehearse(view);
    }

    /// <summary>Passes that look at the picture need it in a texture; the last of them brings it to the screen.</summary>
    private void DrawWithEffects(Camera camera, DrawList list, Vector3 circle)
    {
        int lookers = 0;
        foreach (ScreenEffect effect in camera.Effects)
            lookers += effect.IsSeen && effect.Material.LooksAtPicture ? 1 : 0;
        bool outdoors = camera.Clear == ClearMode.Sky, smooths = outdoors && !camera.Thermal && Quality.SmoothsEdges;
        float scale = outdoors ? Quality.Scale : 1;
        // Edges in a texture aren't smoothed by the card; it has the power to draw four pixels for one instead.
        if (lookers > 0 && !GraphicsCard.IsSoftware)
            scale *= 2;
        RenderTarget? picture = lookers > 0 || scale != 1 || smooths ? RenderTarget.Rent((int)(width * scale), (int)(height * scale)) : null;
        Draw(camera, list, picture, circle);
        // It is given back below, but nobody draws into it before the hooks have run.
        camera.Picture = picture;
        if (shadows.IsNextDue)
        {
            ScreenPass.ScreenWanted?.Invoke();
            // Through a scope it was narrowed, but shadows reach further.
            view.Look(camera, view.Width, view.Height);
            // What the last picture still took counts: the screen waits for both.
            shadows.TakeNext(view, list, models, isLate: Stopwatch.GetElapsedTime(began).TotalMilliseconds > Late);
        }
        if (picture is not null && (lookers == 0 || smooths))
            picture = Bring(picture, smooths ? Smooth : Copy, 1, toScreen: lookers == 0, circle);
        foreach (ScreenEffect effect in camera.Effects)
            if (effect.IsSeen && effect.Material.LooksAtPicture)
                picture = Bring(picture!, effect.Material, effect.Strength, toScreen: --lookers == 0, circle);
        if (outdoors && Quality.Class == QualityClass.High && !camera.Thermal && circle.Z == 0)
            ScreenPass.Draw(view, Veil, null, Daylight.Current.Veil, isGrid: true);
        DrawOver(camera);
    }

    /// <summary>Passes that only lay something over the picture.</summary>
    private void DrawOver(Camera camera)
    {
        view.Resize(width, height);
        foreach (ScreenEffect effect in camera.Effects)
            if (effect.IsSeen && !effect.Material.LooksAtPicture)
                ScreenPass.Draw(view, effect.Material, null, effect.Strength);
    }

    /// <summary>What a scope leaves open; the rest needn't be drawn.</summary>
    private static Vector3 FindCircle(Camera camera)
    {
        foreach (ScreenEffect effect in camera.Effects)
            if (effect.IsSeen && effect.Strength >= 1 && effect.Circle is { Z: > 0 } open)
                return open;
        return default;
    }

    private static void CutAround(Vector3 circle, int width, int height)
    {
        int radius = (int)(circle.Z * width) + 1;
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)(width * (0.5f + circle.X)) - radius, (int)(height * (0.5f + circle.Y)) - radius, radius * 2, radius * 2);
    }

    private RenderTarget? Bring(RenderTarget from, Material through, float strength, bool toScreen, Vector3 circle)
    {
        RenderTarget? onto = toScreen ? null : RenderTarget.Rent(from.Width, from.Height, isFlat: true);
        ScreenPass.Begin(onto, width, height);
        if (toScreen)
            view.Resize(width, height);
        if (toScreen && circle.Z > 0)
            CutAround(circle, width, height);
        ScreenPass.Draw(view, through, from, strength);
        Rlgl.DisableScissorTest();
        from.Return();
        return onto;
    }

    private void Draw(Camera camera, DrawList list, RenderTarget? onto, Vector3 circle)
    {
        view.Look(camera, onto?.Width ?? width, onto?.Height ?? height);
        bool isFine = onto is null && camera.Showroom is not null && GraphicsCard.IsSoftware && fine.Take(view, list, models, camera, width, height);
        if (isFine)
            view.Look(camera, width, height);
        ScreenPass.Begin(onto, width, height);
        if (circle.Z > 0)
            CutAround(circle, view.Width, view.Height);
        if (camera.Clear != ClearMode.Nothing)
            Clear(camera.Thermal ? Cold : camera.Background, color: camera.Clear != ClearMode.DepthOnly);

        if (held is not null)
        {
            view.Look(held, view.Width, view.Height, isBefore: true);
            models.Draw(view, list, held.Mask, seeThrough: false);
            view.Look(camera, view.Width, view.Height);
        }
        if (circle.Z > 0 && view.Pretence == Pretence.None)
            view.Narrow(circle);
        if (!isFine)
            models.Draw(view, list, camera.Mask, seeThrough: false);
        GraphicsCard.StartOnPart();
        DrawState.Solid();
        DrawOthers(list, DrawStage.Solid, camera.Mask);
        if (camera.Clear == ClearMode.Sky)
        {
            DrawState.Set(test: true, write: false, blend: false, Cull.None);
            DrawOthers(list, DrawStage.Sky, camera.Mask);
        }
        shadows.DrawBlobs(view, list);
        if (!isFine)
            models.Draw(view, list, camera.Mask, seeThrough: true);
        DrawState.SeeThrough();
        DrawOthers(list, DrawStage.SeeThrough, camera.Mask, isFine ? fine : null);
        Rlgl.DisableScissorTest();
    }

    /// <param name="list">What there is.</param>
    /// <param name="stage">Only what belongs here.</param>
    /// <param name="mask">Of layers.</param>
    /// <param name="between">Comes behind whatever is nearer.</param>
    private void DrawOthers(DrawList list, DrawStage stage, int mask, FineModels? between = null)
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
        int place = between is null ? -1 : sorted.Count;
        while (place > 0 && distances[place - 1] < between!.Distance)
            place--;
        for (int i = 0; i < sorted.Count; i++)
        {
            if (i == place)
                between!.Draw(view);
            sorted[i].Draw(view);
        }
        if (place == sorted.Count)
            between!.Draw(view);
    }

    private static bool IsBefore(int order, float distance, int otherOrder, float otherDistance, DrawStage stage) =>
        order != otherOrder ? order < otherOrder : stage == DrawStage.Solid ? distance < otherDistance : distance > otherDistance;

    internal static void Clear(Color to, bool color)
    {
        DrawState.Set(test: true, write: true, blend: false, Cull.None);
        uint bytes = to.ToBytes();
        Rlgl.ClearColor((byte)bytes, (byte)(bytes >> 8), (byte)(bytes >> 16), (byte)(bytes >> 24));
        GraphicsCard.Clear(color);
    }
}
