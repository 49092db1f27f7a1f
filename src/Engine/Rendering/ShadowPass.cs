using System.Numerics;
using Raylib_cs;
using Windage.Engine.Animation;
using Windage.Engine.Navigation;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;
using Color = Windage.Engine.Scene.Color;

namespace Windage.Engine.Rendering;

/// <summary>
/// Shadows of what moves; the land's own are painted into it. Better classes take a picture of the models from the sun, fitted to those in
/// sight, and the land looks into it. All lay a soft blob on the ground.
/// </summary>
internal sealed class ShadowPass
{
    private const int FinePixels = 1024, Pixels = 512;
    private const float BlobBendsWithin = 120, BlobHalvesAt = 12;

    /// <summary>Least width of a mask's pixels, in units: edges are as soft as two of them.</summary>
    private const float LeastPixel = 0.1f;

    /// <summary>For a fallen animal before the eye. Further away steps hardly show, and without a graphics card each picture would last a twelfth longer.</summary>
    private const float SoftWithin = 25;
    private static readonly Material Blob = new() { Shader = "blob" }, Soften = new() { Shader = "soften" };

    private readonly View sunView = new();
    private readonly QuadBatch quads = new(512);
    private readonly List<ModelRenderer> casters = [];

    /// <summary>What a soft mask is made from.</summary>
    private readonly ShadowMask sharp = new();
    private ShadowMask mask = new();

    /// <summary>Of the picture before, where a processor draws straight onto the screen.</summary>
    private ShadowMask last = new();

    /// <summary>The last picture was late and has left the mask to this one.</summary>
    private bool hasWaited;

    /// <summary>The next mask is to be taken in the middle of this picture, by <see cref="TakeNext"/>.</summary>
    public bool IsNextDue { get; private set; }

    /// <summary>
    /// Before the camera's picture is begun. Leaves a mask ready for "shadowAt" in the shaders. A graphics card takes it now. A processor that draws
    /// would have to finish it first, with all that came before: it looks into that of the picture before. When it smooths edges, it takes the
    /// next one in the middle of the picture; otherwise now, into another one in turn.
    /// </summary>
    public void TakeMask(View view, DrawList list, ModelPass models)
    {
        view.Shadows = null;
        IsNextDue = false;
        if (Quality.Class >= QualityClass.MiddleHigh && !view.Thermal && view.Camera!.Clear == ClearMode.Sky)
        {
            IsNextDue = Quality.SmoothsEdges && CanWait(view.Camera);
            bool alternates = GraphicsCard.IsSoftware && !Quality.SmoothsEdges;
            if (alternates)
                (mask, last) = (last, mask);
            if (!IsNextDue)
                Draw(view, list, models);
            ShadowMask best = alternates && last.IsRecent(Time.Frame) && last.Camera == view.Camera ? last : mask;
            // Nobody misses them in the first picture after a cut.
            view.Shadows = best.Camera == view.Camera ? best : null;
        }
        Bind(view);
    }

    /// <summary>Not when two cameras show the field at once: each would find the other's mask.</summary>
    private bool CanWait(Camera camera) =>
        camera.Target is null && mask.IsRecent(Time.Frame, hasWaited) && (mask.Camera == camera || !mask.Camera!.IsRunning);

    /// <summary>
    /// For the next picture. To be called when the last one has just been shown and nothing else is in the making: what a processor draws then, it
    /// knows to be finished when the next picture looks into it; otherwise it would now and then wait for everything.
    /// </summary>
    /// <param name="view">The camera's.</param>
    /// <param name="list">Has all that casts shadows.</param>
    /// <param name="models">Draws them.</param>
    /// <param name="isLate">The next picture will do without it and take it then.</param>
    public void TakeNext(View view, DrawList list, ModelPass models, bool isLate)
    {
        IsNextDue = false;
        hasWaited = isLate && mask.Camera == view.Camera && mask.IsRecent(Time.Frame + 1);
        if (hasWaited)
            return;
        Draw(view, list, models);
        Bind(view);
    }

    private void Bind(View view)
    {
        // With nothing in it, its rim is clear: another texture would have a processor that draws translate each shader once more.
        ShadowMask shown = view.Shadows ?? mask;
        shown.Make(shown.Picture?.Width ?? Pixels);
        ShaderProgram.SetTexture(ShaderProgram.ShadowSlot, shown.Picture!.Id);
        // Textures that are loaded meanwhile take the place that was named last.
        Rlgl.ActiveTextureSlot(0);
    }

    private void Draw(View view, DrawList list, ModelPass models)
    {
        mask.Make(Quality.Class == QualityClass.High ? FinePixels : Pixels);
        mask.Clear(view.Camera!, Time.Frame);
        hasWaited = false;
        Quaternion fromSun = Angles.Look(-Daylight.Current.Sun);
        if (!FindCasters(view, list, fromSun, out Vector3 centre, out Vector3 half))
            return;
        int pixels = mask.Picture!.Width;
        sunView.LookFlat(Vector3.Transform(centre - new Vector3(0, 0, half.Z * 2), fromSun), fromSun, new Vector2(half.X, half.Y), half.Z * 4, pixels);
        ShaderProgram.SetTexture(ShaderProgram.ShadowSlot, 0);
        // The first one always, so that it isn't made ready in the middle of a hunt.
        bool isSoft = sharp.Picture?.Width != pixels;
        foreach (var (at, _) in mask.Casters)
            isSoft |= Vector3.Distance(at, view.Eye) * view.Nearness < SoftWithin;
        sharp.Make(pixels);
        ScreenPass.Begin(isSoft ? sharp.Picture : mask.Picture, 0, 0);
        Renderer.Clear(Color.Clear, color: true);
        // A rim of one pixel stays clear: whatever lies outside the picture reads it.
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(1, 1, pixels - 2, pixels - 2);
        DrawState.Set(test: false, write: false, blend: false, Cull.None);
        foreach (ModelRenderer caster in casters)
            models.DrawShadow(sunView, caster);
        casters.Clear();
        if (isSoft)
            Smooth(new Vector2(1 / half.X, 1 / half.Y));
        Rlgl.DisableScissorTest();

        Matrix4x4 m = sunView.Project;
        mask.U = new Vector4(m.M11, m.M21, m.M31, m.M41 + 1) / 2;
        mask.V = new Vector4(m.M12, m.M22, m.M32, m.M42 + 1) / 2;
    }

    /// <summary>Only where something is: most of a mask is empty.</summary>
    private void Smooth(Vector2 scale)
    {
        ScreenPass.Begin(mask.Picture, 0, 0);
        Renderer.Clear(Color.Clear, color: true);
        ShaderProgram program = Soften.ProgramFor(bones: false).Use(sunView);
        ShaderProgram.Set(program.Locate("size"), new Vector4(sunView.Width, sunView.Height, 1f / sunView.Width, 1f / sunView.Height));
        ShaderProgram.SetTexture(0, sharp.Picture!.Id);
        foreach (var (at, radius) in mask.Casters)
        {
            Vector3 middle = Vector3.Transform(at, sunView.Project);
            Vector2 size = scale * radius;
            quads.Add(Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1));

            Corner Corner(int x, int y)
            {
                Vector2 place = new(middle.X + size.X * x, middle.Y + size.Y * y);
                return new Corner(new Vector3(place, 0), (place + Vector2.One) / 2, ~0u);
            }
        }
        quads.Flush();
    }

    /// <summary>After the solid things. Fainter where a mask has the shadows too.</summary>
    public void DrawBlobs(View view, DrawList list)
    {
        if (view.Thermal || view.Camera!.Clear != ClearMode.Sky || Ground.Current is not { } ground)
            return;
        DrawState.SeeThrough();
        Blob.ProgramFor(bones: false).Use(view);
        // What somebody wears stands on the same feet: each piece would darken them once more.
        for (int i = 0; i < list.Models.Count; i++)
            if (IsCaster(view, list.Models[i], out _, out _) && list.Models[i].Object.Get<WornModel>() is null)
                AddBlob(view, list.Models[i], ground);
        quads.Flush();
    }

    /// <summary>The box round them as the sun sees it. A low one sees a wide pack flat, and what it sees flat is stretched over the ground.</summary>
    private bool FindCasters(View view, DrawList list, Quaternion fromSun, out Vector3 centre, out Vector3 half)
    {
        Quaternion toSun = Quaternion.Conjugate(fromSun);
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < list.Models.Count; i++)
        {
            if (!IsCaster(view, list.Models[i], out Vector3 at, out float size))
                continue;
            casters.Add(list.Models[i]);
            mask.Casters.Add((at, size));
            at = Vector3.Transform(at, toSun);
            (min, max) = (Vector3.Min(min, at - new Vector3(size)), Vector3.Max(max, at + new Vector3(size)));
        }
        (centre, half) = ((min + max) / 2, (max - min) / 2);
        // In steps, so that the shadows' edges don't crawl while something walks.
        float least = mask.Picture!.Width * LeastPixel / 2;
        half = new Vector3(Step(half.X), Step(half.Y), Step(half.Z));
        Vector3 step = half / mask.Picture.Width * 16;
        centre = new Vector3(MathF.Round(centre.X / step.X), MathF.Round(centre.Y / step.Y), MathF.Round(centre.Z / step.Z)) * step;
        return casters.Count > 0;

        float Step(float size) => MathF.Pow(1.25f, MathF.Ceiling(MathF.Log(Math.Max(size, least), 1.25f)));
    }

    private static bool IsCaster(View view, ModelRenderer renderer, out Vector3 centre, out float radius)
    {
        centre = default;
        radius = 0;
        if (!renderer.CastsShadow || renderer.Model is null || !Layers.Holds(view.Camera!.Mask, renderer.Object.Layer))
            return false;
        renderer.Measure(out centre, out radius);
        // The shadow may reach into the picture where its owner doesn't.
        return Vector3.Distance(centre, view.Eye) * view.Nearness < 900 && view.Sees(centre, radius * 2.5f);
    }

    private void AddBlob(View view, ModelRenderer renderer, Ground ground)
    {
        Footprint(renderer, out Vector3 middle, out Vector3 along, out Vector3 across, out float lowest);
        // Straight below, however low the sun: the pieces of a tower share one dark place at its foot, which holds it to the ground.
        float gap = Math.Max(lowest - ground.HeightAt(middle.X, middle.Z), 0);
        // Under trees there is no sun for the mask to take, and on dark ground a blob hardly shows.
        float strength = Quality.Class >= QualityClass.MiddleHigh ? float.Lerp(0.75f, 0.3f, ground.SunAt(middle.X, middle.Z)) : 0.55f;
        strength /= 1 + gap / BlobHalvesAt;
        if (strength < 0.05f)
            return;
        uint color = new Color(0, 0, 0, strength).ToBytes();
        // One sheet would sink into uneven ground; from afar nobody sees it.
        int cells = Vector3.Distance(middle, view.Eye) * view.Nearness < BlobBendsWithin ? 4 : 1;
        float step = 2f / cells;
        for (float x = -1; x < 0.99f; x += step)
            for (float z = -1; z < 0.99f; z += step)
                quads.Add(Corner(x, z), Corner(x, z + step), Corner(x + step, z + step), Corner(x + step, z));

        Corner Corner(float x, float z)
        {
            Vector3 p = middle + across * x + along * z;
            p.Y = ground.HeightAt(p.X, p.Z) + 0.05f;
            // Towards the eye it stays where it is on screen, but comes before the land.
            return new Corner(Vector3.Lerp(p, view.Eye, 0.01f), new Vector2(x, z), color);
        }
    }

    /// <summary>The ground that a thing covers, as its bones lie over it: a fallen animal lies otherwise than it stood.</summary>
    private static void Footprint(ModelRenderer renderer, out Vector3 middle, out Vector3 along, out Vector3 across, out float lowest)
    {
        Model model = renderer.Model!;
        Matrix4x4 place = renderer.Object.Matrix;
        Vector3 half = (model.Max - model.Min) / 2;
        Matrix4x4[] bones = model.Skeleton is { HasSkin: true } ? renderer.Bones : [];
        float xx = 0, xz = 0, zz = 0, flesh;
        if (bones.Length < 3)
        {
            // Turned any way: a post is a beam on its end.
            Spread(Vector3.TransformNormal(new Vector3(half.X, 0, 0), place), 1);
            Spread(Vector3.TransformNormal(new Vector3(0, half.Y, 0), place), 1);
            Spread(Vector3.TransformNormal(new Vector3(0, 0, half.Z), place), 1);
            middle = Vector3.Transform((model.Min + model.Max) / 2, place);
            Vector3 up = new(place.M12, place.M22, place.M32);
            lowest = middle.Y - Vector3.Dot(Vector3.Abs(up), half);
            // A thick one would hide all of a smaller blob.
            flesh = Math.Max(half.Length() * 0.3f, Math.Min(half.X, Math.Min(half.Y, half.Z))) * renderer.Object.LossyScale.Y;
        }
        else
        {
            middle = default;
            lowest = float.MaxValue;
            foreach (Matrix4x4 bone in bones)
            {
                middle += bone.Translation / bones.Length;
                lowest = Math.Min(lowest, Vector3.Transform(bone.Translation, place).Y);
            }
            foreach (Matrix4x4 bone in bones)
                Spread(Vector3.TransformNormal(bone.Translation - middle, place), 4f / bones.Length);
            middle = Vector3.Transform(middle, place);
            flesh = Math.Max(half.X, half.Z) * 0.3f * renderer.Object.LossyScale.Y;
        }
        // The longest way through it, and the one across.
        float mean = (xx + zz) / 2, spread = MathF.Sqrt((xx - zz) * (xx - zz) / 4 + xz * xz), angle = MathF.Atan2(2 * xz, xx - zz) / 2;
        Vector3 way = new(MathF.Cos(angle), 0, MathF.Sin(angle));
        along = way * (MathF.Sqrt(mean + spread) + flesh);
        across = new Vector3(-way.Z, 0, way.X) * (MathF.Sqrt(Math.Max(mean - spread, 0)) + flesh);

        void Spread(Vector3 off, float weight) => (xx, xz, zz) = (xx + off.X * off.X * weight, xz + off.X * off.Z * weight, zz + off.Z * off.Z * weight);
    }
}
