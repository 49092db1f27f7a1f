using System.Collections.Concurrent;

namespace Windage.Engine.Rendering.Gpu;

/// <summary>
/// A texture or buffer on the graphics card whose owner nobody destroys, since many share it. When the last one lets go of the owner,
/// <see cref="FreeLost"/> frees it, on the thread that draws.
/// </summary>
internal sealed class CardPiece(uint id, Action<uint> free)
{
    private static readonly ConcurrentQueue<CardPiece> Lost = new();
    private readonly int madeFor = GraphicsCard.Generation;

    ~CardPiece() => Lost.Enqueue(this);

    public static void FreeLost()
    {
        // With an earlier window its pieces are gone already.
        while (Lost.TryDequeue(out CardPiece? piece))
            if (piece.madeFor == GraphicsCard.Generation)
                piece.Free();
    }

    private void Free() => free(id);

    /// <summary>Its owner has freed it.</summary>
    public void Forget() => GC.SuppressFinalize(this);
}
