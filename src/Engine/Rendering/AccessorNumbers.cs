using System.Buffers.Binary;
using System.Runtime.InteropServices;
using SharpGLTF.Schema2;

namespace Windage.Engine.Rendering;

/// <summary>
/// Reads a model file's arrays as plain numbers, whatever their encoding. SharpGLTF's own typed arrays do the same element by
/// element, which made loading three times slower.
/// </summary>
internal static class AccessorNumbers
{
    public static float[] Numbers(this Accessor accessor)
    {
        if (accessor.IsSparse || !accessor.TryGetBufferView(out BufferView view))
            throw new InvalidDataException("the file has sparse data; export it without");
        int parts = accessor.Format.ByteSize / SizeOf(accessor.Encoding), size = SizeOf(accessor.Encoding);
        int stride = view.ByteStride > 0 ? view.ByteStride : parts * size;
        ReadOnlySpan<byte> bytes = view.Content.AsSpan(accessor.ByteOffset);
        float[] numbers = new float[accessor.Count * parts];
        if (accessor.Encoding == EncodingType.FLOAT && stride == parts * size)
        {
            MemoryMarshal.Cast<byte, float>(bytes)[..numbers.Length].CopyTo(numbers);
            return numbers;
        }
        float unit = !accessor.Normalized ? 1 : accessor.Encoding switch
        {
            EncodingType.UNSIGNED_BYTE => 1f / byte.MaxValue,
            EncodingType.BYTE => 1f / sbyte.MaxValue,
            EncodingType.UNSIGNED_SHORT => 1f / ushort.MaxValue,
            EncodingType.SHORT => 1f / short.MaxValue,
            _ => 1,
        };
        for (int i = 0, n = 0; i < accessor.Count; i++)
            for (int part = 0; part < parts; part++)
            {
                ReadOnlySpan<byte> at = bytes[(i * stride + part * size)..];
                numbers[n++] = unit * accessor.Encoding switch
                {
                    EncodingType.UNSIGNED_BYTE => at[0],
                    EncodingType.BYTE => (sbyte)at[0],
                    EncodingType.UNSIGNED_SHORT => BinaryPrimitives.ReadUInt16LittleEndian(at),
                    EncodingType.SHORT => BinaryPrimitives.ReadInt16LittleEndian(at),
                    EncodingType.UNSIGNED_INT => BinaryPrimitives.ReadUInt32LittleEndian(at),
                    _ => BinaryPrimitives.ReadSingleLittleEndian(at),
                };
            }
        return numbers;
    }

    public static ReadOnlySpan<T> As<T>(this float[] numbers) where T : unmanaged => MemoryMarshal.Cast<float, T>(numbers);

    private static int SizeOf(EncodingType encoding) => encoding switch
    {
        EncodingType.BYTE or EncodingType.UNSIGNED_BYTE => 1,
        EncodingType.SHORT or EncodingType.UNSIGNED_SHORT => 2,
        _ => 4,
    };
}
