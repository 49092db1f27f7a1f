using Raylib_cs;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>A picture that goes from the store to the graphics card in strips, so that no second copy of it stays in memory.</summary>
internal sealed unsafe class StoredTexture(FieldStore store, Piece piece, int width, int height, bool mipmaps = false) : Texture(width, height)
{
    private const int Strip = 32;

    private protected override void Upload()
    {
        id = Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1);
        byte[] rows = System.Buffers.ArrayPool<byte>.Shared.Rent(Width * 4 * Strip);
        for (int y = 0; y < Height; y += Strip)
        {
            int count = Math.Min(Strip, Height - y);
            store.Read(new Piece(piece.At + (long)y * Width * 4, count * Width * 4), rows);
            fixed (byte* first = rows)
                Rlgl.UpdateTexture(id, 0, y, Width, count, PixelFormat.UncompressedR8G8B8A8, first);
        }
        System.Buffers.ArrayPool<byte>.Shared.Return(rows);
        if (mipmaps)
        {
            int levels;
            Rlgl.GenTextureMipmaps(id, Width, Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        }
        SetFilter(mipmaps, repeats: false);
    }
}
