using System.Numerics;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>Draws props and grass: only patches in sight, near ones first, each as fine as it shows. Finer ones come from the store when they are needed.</summary>
internal sealed class PatchPainter
{
    private const float Unit = Landscape.UnitsPerMetre;
    private const int UnusedPictures = 900;
    private const float AtHand = 5;

    /// <summary>So many triangles are work enough for a processor's other cores to begin, while this one describes the next.</summary>
    private const int Share = 30000;

    /// <summary>Metres from the viewer's place at which the eye is a camera that goes about: what stands right before that is left out.</summary>
    internal const float Away = 6;

    /// <summary>Of the grass that was planted for whoever looks down at his feet: through a lens, or from elsewhere, less of it will do.</summary>
    private const float OthersShare = 0.35f;

    /// <summary>The least of all other grass that a lens shows.</summary>
    private const float LensShare = 0.7f;

    private static readonly PointPart[] Form =
        [new(0, 4, PointPart.Short, 0), new(3, 4, PointPart.Byte, 8)];

    private readonly FieldStore store;

    /// <summary>Of the ground where the viewer stands, in metres.</summary>
    private readonly float height;
    private readonly Dictionary<Piece, PatchBuffer> buffers = [];
    private readonly Dictionary<Piece, int> lastUse = [];
    private readonly List<Piece> stale = [];
    private readonly StoredPatch[] order;
    private readonly float[] distances;
    private int pictures;

    public PatchPainter(FieldStore store, float height)
    {
        (this.store, this.height) = (store, height);
        order = [.. store.Patches];
        distances = new float[order.Length];
    }

    /// <param name="view">The camera's.</param>
    /// <param name="ground">From above: tells how much sun there is for a shadow to take.</param>
    public void Draw(View view, uint ground)
    {
        int seen = 0;
        float halfView = HalfAngle(view), azimuth = Terrain.AzimuthOf(view.Forward.X, view.Forward.Z), aside = new Vector2(view.Eye.X, view.Eye.Z).Length() / Unit;
        for (int i = 0; i < order.Length; i++)
        {
            StoredPatch patch = order[i];
            Vector3 centre = patch.Centre * Unit;
            float distance = MathF.Max(Vector3.Max(Vector3.Abs(centre - view.Eye) / Unit - patch.Half, Vector3.Zero).Length(), 0.5f);
            // From the viewer's place slices are told apart by angle alone, far better than by their boxes.
            float slack = aside < distance ? MathF.Asin(aside / distance) * Angles.ToDegrees : 180;
            bool visible = MathF.Abs(Angles.Between(azimuth, patch.Azimuth.X)) < halfView + patch.Azimuth.Y + slack && view.Sees(centre, patch.Half * Unit);
            distances[i] = visible ? distance : float.MaxValue;
            seen += visible ? 1 : 0;
        }
        if (seen == 0)
            return;
        SortNearlySorted();

        // A blade in the shadow of something that moves would shine out of dark ground.
        bool hasShadows = Quality.Class >= QualityClass.MiddleHigh;
        ShaderProgram open = ShaderProgram.Get("plants", aside > Away ? "CLEARED" : "");
        ShaderProgram shaded = hasShadows ? ShaderProgram.Get("plants", aside > Away ? "CLEARED SHADOWS" : "SHADOWS") : open;
        ShaderProgram.SetTexture(0, ground);
        // Lower classes see coarser things, and less grass from anywhere but the hunter's place.
        var (blur, share) = Quality.Class switch
        {
            QualityClass.Low => (1.3f, 0.17f),
            QualityClass.MiddleLow => (1.2f, 0.26f),
            QualityClass.MiddleHigh => (1, 0.4f),
            _ => (0.85f, 1f),
        };
        float pixelsAtOneMetre = view.Height * view.Zoom / blur;
        // What he sees from there is so little of all there is that only the lowest class can't show it whole.
        bool canShowWhole = Quality.Class > QualityClass.Low, isAtHome = canShowWhole && IsAtHome(view);
        float atFeet = Math.Min(share, OthersShare);
        if (canShowWhole && view.Nearness >= 0.9f)
        {
            // The meadow fills while a camera comes to his eyes, not with its last step.
            atFeet = ShareFrom(view.Eye, atFeet);
            share = Noise.Mix(1, share, Noise.Step(0.5f, 2, Vector3.Distance(view.Eye / Unit, new Vector3(0, height + SeenPart.EyeHeight, 0))));
        }
        // Nor may it thin out before whoever raises his scope, which shows little of it at a time.
        else if (canShowWhole && view.Nearness < 0.6f)
        {
            share = Math.Max(share, LensShare);
        }
        int begun = DrawCounts.Triangles;
        for (int i = 0; i < seen; i++)
        {
            if (DrawCounts.Triangles - begun > Share)
            {
                GraphicsCard.StartOnPart();
                begun = DrawCounts.Triangles;
            }
            StoredPatch patch = order[i];
            // Whoever stands in the middle of far grass has its edge before his eyes.
            float pixels = distances[i] < AtHand ? pixelsAtOneMetre : pixelsAtOneMetre * Unit / Vector3.Distance(patch.Centre * Unit, view.Eye);
            int detail = PatchDetail.For(patch.IsGrass, pixels);
            // Coarser things than he would see are still better than thinned grass.
            SeenPart? inSight = isAtHome && (patch.Seen?.Detail >= detail || patch.IsGrass && Quality.Class < QualityClass.High) ? patch.Seen : null;
            detail = inSight?.Detail ?? detail;
            var (first, count) = inSight?.Between(azimuth - halfView, azimuth + halfView) ?? (0, patch.CountOf(detail, PatchDetail.IsThick(patch.Centre) ? atFeet : share));
            if (count == 0)
                continue;
            DrawState.Solid(patch.IsGrass ? Cull.None : Cull.Back);
            // In a picture that nobody sees both programs are made ready.
            bool isShaded = hasShadows && patch.IsGrass && (view.Pretence == Pretence.None ? view.HasShadowOn(patch.Centre * Unit, patch.Half * Unit) : i % 2 == 0);
            ShaderProgram program = (isShaded ? shaded : open).Use(view);
            if (isShaded)
                ShaderProgram.Set(program.Locate("extent"), new Vector4(LandGrid.West * Unit, LandGrid.South * Unit, 1 / (LandGrid.Size * Unit), 0));
            ShaderProgram.Set(program.Locate("patchAt"), new Vector4(patch.Centre, patch.Reach) * Unit);
            BufferOf(patch.Details[detail]).Use();
            PatchBuffer.DrawPart(first, count);
        }
        if (++pictures % 128 == 0)
            LetGo();
    }

    /// <summary>How much of the grass at the hunter's feet an eye gets to see: all of it when it is his own, wherever his stand is.</summary>
    private static float ShareFrom(Vector3 eye, float others) =>
        Camera.Main is { } own ? Noise.Mix(1, others, Noise.Step(0.5f, 1, Vector3.Distance(eye, own.Object.Position) / Unit)) : 1;

    /// <summary>Whether the hunter looks from where he stands, with the naked eye: much stands behind other things then, and needn't be drawn.</summary>
    private bool IsAtHome(View view)
    {
        Vector3 way = Vector3.Normalize(view.Forward with { Y = 0 }), eye = view.Eye / Unit;
        eye -= way * Math.Clamp(Vector3.Dot(eye, way), SeenPart.LeastAhead, SeenPart.MostAhead);
        // High quality shows all there is wherever a blade might be missed; the others would show far less than this.
        bool isHigh = Quality.Class == QualityClass.High;
        return view.Nearness > 0.6f && (view.Height < 1300 || !isHigh) && MathF.Abs(eye.Y - height - SeenPart.EyeHeight) < 0.1f && new Vector2(eye.X, eye.Z).Length() < (isHigh ? 0.1f : 0.4f);
    }

    /// <summary>How far to the side the picture reaches, in compass degrees: further when it is tilted.</summary>
    private static float HalfAngle(View view)
    {
        float half = MathF.Atan(0.5f / view.Zoom), tilt = MathF.Abs(MathF.Asin(Math.Clamp(view.Forward.Y, -1, 1))) + half;
        return tilt > 1.3f ? 180 : MathF.Atan(MathF.Tan(half) * view.Width / view.Height / MathF.Cos(tilt)) * Angles.ToDegrees + 0.5f;
    }

    /// <summary>The eye moves little from picture to picture, so few change places.</summary>
    private void SortNearlySorted()
    {
        for (int i = 1; i < order.Length; i++)
        {
            float distance = distances[i];
            if (distance >= distances[i - 1])
                continue;
            StoredPatch patch = order[i];
            int at = i;
            for (; at > 0 && distances[at - 1] > distance; at--)
                (distances[at], order[at]) = (distances[at - 1], order[at - 1]);
            (distances[at], order[at]) = (distance, patch);
        }
    }

    private PatchBuffer BufferOf((Piece Points, Piece Indices) mesh)
    {
        lastUse[mesh.Points] = pictures;
        if (buffers.TryGetValue(mesh.Points, out PatchBuffer? buffer))
            return buffer;
        byte[] data = System.Buffers.ArrayPool<byte>.Shared.Rent(mesh.Points.Length + mesh.Indices.Length);
        store.Read(mesh.Points, data);
        store.Read(mesh.Indices, data.AsSpan(mesh.Points.Length));
        buffer = new PatchBuffer(data.AsSpan(0, mesh.Points.Length), 12, Form, data.AsSpan(mesh.Points.Length, mesh.Indices.Length));
        System.Buffers.ArrayPool<byte>.Shared.Return(data);
        buffers.Add(mesh.Points, buffer);
        return buffer;
    }

    private void LetGo()
    {
        stale.Clear();
        foreach (var (piece, used) in lastUse)
            if (pictures - used > UnusedPictures)
                stale.Add(piece);
        foreach (Piece piece in stale)
        {
            buffers[piece].Unload();
            buffers.Remove(piece);
            lastUse.Remove(piece);
        }
    }

    public void Unload()
    {
        foreach (PatchBuffer buffer in buffers.Values)
            buffer.Unload();
        buffers.Clear();
    }
}
