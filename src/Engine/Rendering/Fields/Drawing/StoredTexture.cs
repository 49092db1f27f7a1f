using System.Buffers;
using System.Numerics;
using Raylib_cs;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>A picture that goes from the store to the graphics card in strips, so that no second copy of it stays in memory.</summary>
internal sealed unsafe class StoredTexture(FieldStore store, Piece piece, int width, int height, bool mipmaps = false) : Texture(width, height)
{
    private const int Strip = 32;

    private protected override void Upload()
    {
        bool halves = mipmaps && SmallerCopies.ArePossible(Width, Height);
        id = halves ? SmallerCopies.Load(Width) : Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1);
        int across = Width / Strip * 4;
        byte[] rows = ArrayPool<byte>.Shared.Rent(Width * 4 * Strip), small = new byte[halves ? across * (Height / Strip) : 0];
        for (int y = 0; y < Height; y += Strip)
        {
            int count = Math.Min(Strip, Height - y);
            store.Read(new Piece(piece.At + (long)y * Width * 4, count * Width * 4), rows);
            fixed (byte* first = rows)
                Rlgl.UpdateTexture(id, 0, y, Width, count, PixelFormat.UncompressedR8G8B8A8, first);
            if (!halves)
                continue;
            // A strip shrinks to one row; those together make the smallest copies.
            SmallerCopies.Add(id, 1, y / 2, rows, Width, Strip);
            rows.AsSpan(0, across).CopyTo(small.AsSpan(y / Strip * across));
        }
        ArrayPool<byte>.Shared.Return(rows);
        if (halves)
        {
            SmallerCopies.Add(id, BitOperations.Log2(Strip) + 1, 0, small, Width / Strip, Height / Strip);
        }
        else if (mipmaps)
        {
            int levels;
            Rlgl.GenTextureMipmaps(id, Width, Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        }
        SetFilter(mipmaps, repeats: false);
    }
}
