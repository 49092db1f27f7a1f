/*
 * Measures how long an Ogg Vorbis file plays by walking through its pages, and checks them on the
 * way. LengthOf takes one page after another from ReadPage, which looks at the mark, the size and
 * the checksum; the first page gives the sample rate, the last one the sample count. A page that
 * is damaged, missing or cut short ends the walk with an InvalidDataException.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using Windage.Engine.Assets;

namespace Windage.Engine.Audio;

/// <summary>Holds an Ogg Vorbis file against its checksums: damage that it doesn't know can end the program in the decoder.</summary>
public static class OggFile
{
    /// <summary>
    /// 65307 bytes: the head, up to 255 part lengths, and as many parts of up to 255 bytes.
    /// </summary>
    private const int HeadLength = 27, SumAt = 22, LongestPage = HeadLength + 255 + 255 * 255;

    /// <summary>
    /// One entry for each value of a byte, so that SumOf needs one step for a byte instead of
    /// eight. Entry 1 starts as 0x01000000, reaches 0x80000000 after seven shifts, and the eighth
    /// step leaves 0x04C11DB7.
    /// </summary>
    private static readonly uint[] Sums = [.. Enumerable.Range(0, 256).Select(static i =>
    {
        uint sum = (uint)i << 24;
        for (int bit = 0; bit < 8; bit++)
            sum = (sum & 0x8000_0000) != 0 ? sum << 1 ^ 0x04C1_1DB7 : sum << 1;
        return sum;
    })];

    /// <summary>Seconds, from the sample count that the last page carries.</summary>
    public static float LengthOf(string file)
    {
        using Stream stream = ContentFile.Open(file);
        byte[] room = ArrayPool<byte>.Shared.Rent(LongestPage);
        try
        {
            uint rate = 0;
            long samples = 0;
            for (uint number = 0; stream.Position < stream.Length; number++)
            {
                ReadOnlySpan<byte> page = ReadPage(stream, room);
                if (BinaryPrimitives.ReadUInt32LittleEndian(page[18..]) != number)
                    throw new InvalidDataException("a part of the file is missing");
                if (number == 0)
                    rate = RateIn(page);
                // Each page overwrites it, so the last one counts.
                samples = BinaryPrimitives.ReadInt64LittleEndian(page[6..]);
            }
            return samples > 0 ? samples / (float)rate : throw new InvalidDataException("the file is cut off");
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(room);
        }
    }

    private static uint RateIn(ReadOnlySpan<byte> first)
    {
        // The rate starts 12 bytes after this mark does and takes 4, hence the 16 that must fit.
        // Zero is refused because LengthOf divides by it.
        int header = first.IndexOf("\u0001vorbis"u8);
        return header >= 0 && header + 16 <= first.Length && BinaryPrimitives.ReadUInt32LittleEndian(first[(header + 12)..]) is > 0 and var rate
            ? rate : throw new InvalidDataException("not an Ogg Vorbis file");
    }

    /// <summary>
    /// The page lies in room, so it holds only until the next call.
    /// </summary>
    private static ReadOnlySpan<byte> ReadPage(Stream stream, byte[] room)
    {
        Read(0, HeadLength);
        if (!room.AsSpan().StartsWith("OggS"u8))
            throw new InvalidDataException(stream.Position == HeadLength ? "not an Ogg Vorbis file" : "the file is damaged");
        int parts = room[HeadLength - 1], length = HeadLength + parts;
        Read(HeadLength, parts);
        // Two parts of 255 and 10 bytes make a page of 27 + 2 + 265 = 294.
        foreach (byte part in room.AsSpan(HeadLength, parts))
            length += part;
        Read(HeadLength + parts, length - HeadLength - parts);

        // The sum was made while its own place was empty.
        Span<byte> page = room.AsSpan(0, length), place = page.Slice(SumAt, 4);
        uint sum = BinaryPrimitives.ReadUInt32LittleEndian(place);
        place.Clear();
        return SumOf(page) == sum ? page : throw new InvalidDataException("the file is damaged");

        void Read(int at, int count)
        {
            if (stream.ReadAtLeast(room.AsSpan(at, count), count, throwOnEndOfStream: false) < count)
                throw new InvalidDataException("the file is cut off");
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static uint SumOf(ReadOnlySpan<byte> data)
    {
        uint sum = 0;
        uint[] sums = Sums;
        // The sum's top byte mixed with the next byte of data picks the entry, from 0 to 255.
        foreach (byte one in data)
            sum = sum << 8 ^ sums[sum >> 24 ^ one];
        return sum;
    }
}
