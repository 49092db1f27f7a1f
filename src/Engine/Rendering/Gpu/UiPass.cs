using System.Numerics;
using Raylib_cs;
using Windage.Engine.Ui;

namespace Windage.Engine.Rendering.Gpu;

/// <summary>Draws canvases from their quads, and keeps the atlas on the graphics card.</summary>
internal static unsafe class UiPass
{
    // The card may still read the last one while the next is filled.
    private const int BufferCount = 6;

    private static readonly PointPart[] Form =
    [
        new(0, 3, PointPart.Float, 0), new(1, 2, PointPart.Float, 12), new(2, 4, PointPart.Float, 20),
        new(3, 4, PointPart.Byte, 36), new(4, 4, PointPart.Byte, 40), new(5, 2, PointPart.Float, 44),
    ];

    private static readonly uint[] Arrays = new uint[BufferCount], Buffers = new uint[BufferCount];
    private static readonly int[] Capacities = new int[BufferCount];
    private static readonly Material Mixed = new() { Shader = "ui" }, Plain = Material.Parse("shader:ui PLAIN")!;
    private static int next;

    /// <summary>A new window has none of the old one's buffers and textures.</summary>
    public static void ForgetAll()
    {
        Array.Clear(Arrays);
        Array.Clear(Capacities);
        Atlas.Shared.Clear(Atlas.Shared.Scale);
        Atlas.Shared.OldTextures.Clear();
    }

    /// <summary>Copying the pictures that there are into a larger texture takes longer than a picture may: better behind a loading screen than before a result.</summary>
    public static void MakeRoom()
    {
        foreach (AtlasPage page in Atlas.Shared.Pages)
        {
            page.MakeRoom();
            Upload(page);
        }
    }

    /// <summary>
    /// All plain letters, while nobody waits for a picture. Otherwise a battle's clock and praise ask for one after the other, and each time a
    /// processor that draws has to finish what it has begun.
    /// </summary>
    public static void FetchLetters()
    {
        Atlas.Shared.FetchLetters();
        Upload(Atlas.Shared.Letters);
    }

    /// <summary>Draws a quad of each kind, which nobody sees, onto what the camera draws on, so that the first canvas there finds all ready.</summary>
    public static void Rehearse(View view)
    {
        UiMesh speck = new();
        speck.Add(null, null, null);
        speck.Add(null, null, null, plainly: true);
        speck.End();
        DrawState.SeeThrough();
        Draw(view, speck, default);
    }

    public static void Draw(View view, UiMesh mesh, in Matrix4x4 plane)
    {
        if (mesh.Quads == 0)
            return;
        foreach (AtlasPage page in Atlas.Shared.Pages)
            Upload(page);
        Upload(Atlas.Shared.Letters);
        foreach (uint old in Atlas.Shared.OldTextures)
            Rlgl.UnloadTexture(old);
        Atlas.Shared.OldTextures.Clear();
        Fill(mesh);
        foreach (UiMesh.Run run in mesh.Runs)
        {
            Material material = run.Material ?? (run.IsPlain ? Plain : Mixed);
            ShaderProgram program = material.ProgramFor(bones: false).Use(view);
            if (run.Material is not null)
                material.Apply(program);
            Rlgl.SetUniformMatrix(program.Locate("plane"), Matrix4x4.Transpose(plane));
            ShaderProgram.SetTexture(1, Atlas.Shared.Letters.Texture);
            ShaderProgram.SetTexture(0, run.Texture?.Id ?? TextureOf(run.Page));
            Rlgl.EnableVertexArray(Arrays[next]);
            Rlgl.DrawVertexArrayElements(run.From * 6, run.Count * 6, null);
            DrawCounts.Add(run.Count * 2);
        }
    }

    /// <summary>Letters alone have the first page bound as well: another form of texture would have the shader translated anew when pictures come.</summary>
    private static uint TextureOf(AtlasPage? page) => (page ?? (Atlas.Shared.Pages.Count > 0 ? Atlas.Shared.Pages[0] : Atlas.Shared.Letters)).Texture;

    private static void Fill(UiMesh mesh)
    {
        next = (next + 1) % BufferCount;
        ReadOnlySpan<UiCorner> corners = mesh.Corners;
        if (Capacities[next] < corners.Length)
            Make(next, Math.Max(4096, (int)BitOperations.RoundUpToPowerOf2((uint)corners.Length)));
        fixed (UiCorner* first = corners)
            Rlgl.UpdateVertexBuffer(Buffers[next], first, corners.Length * sizeof(UiCorner), 0);
    }

    private static void Make(int slot, int capacity)
    {
        if (Capacities[slot] > 0)
        {
            Rlgl.UnloadVertexArray(Arrays[slot]);
            Rlgl.UnloadVertexBuffer(Buffers[slot]);
        }
        Capacities[slot] = capacity;
        Arrays[slot] = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(Arrays[slot]);
        Buffers[slot] = Rlgl.LoadVertexBuffer(null, capacity * sizeof(UiCorner), true);
        PointPart.Describe(Form, sizeof(UiCorner));
        QuadBatch.UseIndices();
    }

    private static void Upload(AtlasPage page)
    {
        PixelFormat format = page.PixelBytes == 4 ? PixelFormat.UncompressedR8G8B8A8 : PixelFormat.UncompressedGrayscale;
        if (page.TextureHeight != page.Height)
            Grow(page, format);
        foreach (AtlasPage.Part part in page.Waiting)
            fixed (byte* first = part.Pixels)
                Rlgl.UpdateTexture(page.Texture, part.X, part.Y, part.Width, part.Height, format, first);
        page.Waiting.Clear();
    }

    /// <summary>A page begins small, and goes over to a taller texture when it is full.</summary>
    private static void Grow(AtlasPage page, PixelFormat format)
    {
        uint old = page.Texture;
        page.Texture = MakeTexture(page.Size, page.Height, page.PixelBytes, format, old == 0 ? 0 : page.TextureHeight);
        if (old != 0)
        {
            void* pixels = Rlgl.ReadTexturePixels(old, page.Size, page.TextureHeight, format);
            Rlgl.UpdateTexture(page.Texture, 0, 0, page.Size, page.TextureHeight, format, pixels);
            Raylib.MemFree(pixels);
            Rlgl.UnloadTexture(old);
        }
        page.TextureHeight = page.Height;
    }

    /// <param name="filled">So many of its rows will be written over anyway.</param>
    private static uint MakeTexture(int width, int height, int pixelBytes, PixelFormat format, int filled)
    {
        const int Rows = 64;
        uint texture = Rlgl.LoadTexture(null, width, height, format, 1);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        // New textures hold whatever was in memory; the gaps between pictures must be clear.
        byte[] clear = new byte[width * pixelBytes * Rows];
        fixed (byte* first = clear)
            for (int y = filled; y < height; y += Rows)
                Rlgl.UpdateTexture(texture, 0, y, width, Rows, format, first);
        return texture;
    }
}
