using System.IO.Hashing;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Windage.Engine.Rendering.Fields.Baking;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Fields;

/// <summary>A stretch of bytes in a store.</summary>
internal readonly record struct Piece(long At, int Length);

/// <summary>A patch as it lies in a store: where its points and indices are, for each detail.</summary>
internal sealed record StoredPatch(bool IsGrass, Vector3 Centre, float Reach, Vector3 Half, Vector2 Azimuth, (Piece Points, Piece Indices)[] Details, SeenPart? Seen)
{
    /// <summary>How many indices to draw for the whole patch. A share leaves out the last ones of its grass.</summary>
    public int CountOf(int detail, float share)
    {
        // What is in sight from the viewer's place comes once more behind them.
        int all = Seen is not null && Details[detail].Points == Details[Seen.Detail].Points ? Seen.First : Details[detail].Indices.Length / sizeof(ushort);
        return IsGrass ? (int)(all / 3 * Math.Min(share, PatchDetail.MostOf(IsGrass, Centre))) * 3 : all;
    }
}

/// <summary>A finished picture of a field. Parts of it are read when they are drawn for the first time, so opening it takes no time.</summary>
internal sealed class FieldStore : IDisposable
{
    private const long Mark = 0x3330_444c_4549_4657; // "WFIELD03"

    /// <summary>The mark, the file's length, a sum of all that follows these numbers, and where the list of its parts is.</summary>
    private const int HeadLength = 4 * sizeof(long);

    private readonly Stream stream;

    private FieldStore(Stream stream)
    {
        this.stream = stream;
        using BinaryReader reader = new(stream, Encoding.UTF8, leaveOpen: true);
        stream.Position = HeadLength - sizeof(long);
        stream.Position = reader.ReadInt64();
        (PanoramaHeight, PanoramaTop) = (reader.ReadInt32(), reader.ReadSingle());
        (Ground, Panorama, Sky, Clouds, Mirror, Cover) = (ReadPiece(), ReadPiece(), ReadPiece(), ReadPiece(), ReadPiece(), ReadPiece());
        Patches = new StoredPatch[reader.ReadInt32()];
        for (int i = 0; i < Patches.Length; i++)
        {
            Patches[i] = new StoredPatch(reader.ReadBoolean(), ReadPlace(), reader.ReadSingle(), ReadPlace(), new Vector2(reader.ReadSingle(), reader.ReadSingle()),
                [(ReadPiece(), ReadPiece()), (ReadPiece(), ReadPiece()), (ReadPiece(), ReadPiece())], reader.ReadBoolean() ? ReadSeen() : null);
        }

        Piece ReadPiece() => new(reader.ReadInt64(), reader.ReadInt32());
        SeenPart ReadSeen() => new(reader.ReadInt32(), reader.ReadInt32(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), [.. Enumerable.Range(0, SeenPart.Strips).Select(_ => reader.ReadInt32())]);
        Vector3 ReadPlace() => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
    }

    public StoredPatch[] Patches { get; }
    public int PanoramaHeight { get; }
    public float PanoramaTop { get; }
    public Piece Ground { get; }
    public Piece Panorama { get; }
    public Piece Sky { get; }
    public Piece Clouds { get; }
    public Piece Mirror { get; }
    public Piece Cover { get; }

    /// <summary>Whether it is there and as it was written. Reads all of it, so worker threads ask.</summary>
    public static bool IsWhole(string file)
    {
        try
        {
            using FileStream stream = new(file, FileMode.Open, FileAccess.Read, FileShare.Read, 1 << 18);
            using BinaryReader reader = new(stream);
            return reader.ReadInt64() == Mark && reader.ReadInt64() == stream.Length && reader.ReadUInt64() == SumOf(stream, file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Its name counts too: another field's file isn't this one's, however whole it is.</summary>
    private static ulong SumOf(Stream stream, string file)
    {
        XxHash3 sum = new();
        sum.Append(Encoding.UTF8.GetBytes(Path.GetFileName(file)));
        stream.Position = HeadLength - sizeof(long);
        sum.Append(stream);
        return sum.GetCurrentHashAsUInt64();
    }

    /// <summary>Of a file that is whole.</summary>
    public static FieldStore Open(string file) => new(File.OpenRead(file));

    /// <summary>For one that found no place on disk.</summary>
    public static FieldStore Open(byte[] data) => new(new MemoryStream(data, writable: false));

    /// <summary>A part of it couldn't be read.</summary>
    public bool IsBroken { get; private set; }

    public void Read(Piece piece, Span<byte> into)
    {
        try
        {
            stream.Position = piece.At;
            stream.ReadExactly(into[..piece.Length]);
        }
        catch (IOException e)
        {
            // In the middle of a picture: this one lacks something, and the field is made anew for the next.
            into[..piece.Length].Clear();
            if (!IsBroken)
                Log.Warn($"the field's picture can't be read any more: {e.Message}");
            IsBroken = true;
        }
    }

    public void Dispose() => stream.Dispose();

    /// <param name="file">Under which it will be kept.</param>
    public static void Write(Stream stream, FieldPicture picture, string file)
    {
        using BinaryWriter writer = new(stream, Encoding.UTF8, leaveOpen: true);
        stream.Position = HeadLength;
        Piece[] pictures = [Put(picture.Ground), Put(picture.Panorama), Put(picture.Sky), Put(picture.Clouds), Put(picture.Mirror), Put(picture.Cover)];
        Dictionary<PatchPoint[], (Piece, Piece)> meshes = [];
        foreach (Patch patch in picture.Patches)
            foreach (PatchMesh mesh in patch.Details)
                if (!meshes.ContainsKey(mesh.Points))
                    meshes.Add(mesh.Points, (Put(MemoryMarshal.AsBytes(mesh.Points.AsSpan())), Put(MemoryMarshal.AsBytes(mesh.Indices.AsSpan()))));
        long list = stream.Position;
        writer.Write(picture.PanoramaHeight);
        writer.Write(picture.PanoramaTop);
        foreach (Piece piece in pictures)
            Note(piece);
        writer.Write(picture.Patches.Length);
        foreach (Patch patch in picture.Patches)
        {
            writer.Write(patch.IsGrass);
            WritePlace(patch.Centre);
            writer.Write(patch.Reach);
            WritePlace(patch.Half);
            writer.Write(patch.Azimuth.X);
            writer.Write(patch.Azimuth.Y);
            foreach (PatchMesh mesh in patch.Details)
            {
                Note(meshes[mesh.Points].Item1);
                Note(meshes[mesh.Points].Item2);
            }
            writer.Write(patch.Seen is not null);
            if (patch.Seen is { } seen)
                WriteSeen(seen);
        }
        writer.Flush();
        stream.Position = HeadLength - sizeof(long);
        writer.Write(list);
        writer.Flush();
        ulong sum = SumOf(stream, file);
        stream.Position = 0;
        writer.Write(Mark);
        writer.Write(stream.Length);
        writer.Write(sum);

        Piece Put(ReadOnlySpan<byte> data)
        {
            Piece piece = new(stream.Position, data.Length);
            stream.Write(data);
            return piece;
        }

        void WriteSeen(SeenPart seen)
        {
            writer.Write(seen.Detail);
            writer.Write(seen.First);
            writer.Write(seen.Left);
            writer.Write(seen.Step);
            writer.Write(seen.Beyond);
            foreach (int end in seen.Ends)
                writer.Write(end);
        }

        void WritePlace(Vector3 place)
        {
            writer.Write(place.X);
            writer.Write(place.Y);
            writer.Write(place.Z);
        }

        void Note(Piece piece)
        {
            writer.Write(piece.At);
            writer.Write(piece.Length);
        }
    }
}
