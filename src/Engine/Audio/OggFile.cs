using System.Buffers.Binary;

namespace Windage.Engine.Audio;

/// <summary>Reads what a silent machine needs to know of an Ogg Vorbis file.</summary>
public static class OggFile
{
    /// <summary>Seconds, from the sample count that the last page carries.</summary>
    public static float LengthOf(string file)
    {
        using FileStream stream = File.OpenRead(file);
        Span<byte> start = stackalloc byte[64];
        int read = stream.ReadAtLeast(start, 64, throwOnEndOfStream: false);
        int header = start[..read].IndexOf("\u0001vorbis"u8);
        if (!start.StartsWith("OggS"u8) || header < 0 || header + 16 > read)
            throw new InvalidDataException("not an Ogg Vorbis file");
        uint rate = BinaryPrimitives.ReadUInt32LittleEndian(start[(header + 12)..]);

        byte[] end = new byte[Math.Min(stream.Length, 65536 + 1024)];
        stream.Seek(-end.Length, SeekOrigin.End);
        stream.ReadExactly(end);
        int page = end.AsSpan().LastIndexOf("OggS"u8);
        if (page < 0 || page + 14 > end.Length || rate == 0)
            throw new InvalidDataException("the file is cut off");
        long samples = BinaryPrimitives.ReadInt64LittleEndian(end.AsSpan(page + 6));
        return samples > 0 ? samples / (float)rate : throw new InvalidDataException("the file is cut off");
    }
}
