using System.Buffers.Binary;
using System.IO.Hashing;
using System.Text;
using Windage.Engine.Assets;
using Windage.Engine.Scene;
using Windage.Engine.Storage;

namespace Windage.Engine.Ui;

/// <summary>
/// Finished pictures and letters on disk, so that a later start reads them instead of drawing them. One file for each state of the
/// sources and each size of the window; new pieces are added at its end, and a piece cut off by a crash is left out.
/// </summary>
internal sealed class AtlasStore : IDisposable
{
    /// <summary>Length, sum of all that follows it, four measures, length of the key.</summary>
    private const int HeadLength = SummedFrom + 4 * 4 + 4, SummedFrom = 4 + 8;

    /// <summary>Files beyond these, of other window sizes or older sources, are deleted.</summary>
    private const int MostFiles = 4;

    private readonly Dictionary<string, (long At, int Length, int KeyLength)> places = [];
    private readonly FileStream? file;

    /// <summary>Sums begin with the file's name, so that one of another state or size passes for damaged.</summary>
    private readonly byte[] name;
    private Task writing = Task.CompletedTask;

    /// <summary>A finished piece: pixels without gaps, and where they lie from the piece's origin.</summary>
    public readonly record struct Piece(byte[] Pixels, int Width, int Height, int Left, int Top);

    private AtlasStore(string path)
    {
        name = Encoding.UTF8.GetBytes(Path.GetFileName(path));
        try
        {
            // One copy of the game alone: two would write over each other's pieces while they read them.
            file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            file.Position = Index(file, file.Length);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Another copy of the game has it, or the disk is full: pictures are drawn as on the first start.
            Log.Info($"finished pictures are not kept: {e.Message}");
        }
    }

    public static AtlasStore Open(float scale)
    {
        string name = FormattableString.Invariant($"atlas-{SourceHash()}-{scale:0.000}.bin");
        foreach (FileInfo old in new DirectoryInfo(AppFolders.Cache).GetFiles("atlas-*.bin").Where(f => f.Name != name).OrderByDescending(f => f.LastWriteTimeUtc).Skip(MostFiles - 1))
            Try(old.Delete);
        return new AtlasStore(Path.Combine(AppFolders.Cache, name));
    }

    public Piece? Find(string key, int pixelBytes)
    {
        if (!places.TryGetValue(key, out var place))
            return null;
        byte[] head = new byte[HeadLength + place.KeyLength], pixels = new byte[place.Length - head.Length];
        bool isRead = false;
        // Read, not mapped into memory: there a file cut short or a bad disk would end the game.
        Try(() => isRead = Read(file!, place.At, head) && Read(file!, place.At + head.Length, pixels));
        if (!isRead)
            return null;
        int width = Number(head, 12), height = Number(head, 16);
        if (pixels.Length != (long)width * height * pixelBytes || BinaryPrimitives.ReadUInt64LittleEndian(head.AsSpan(4)) != SumOf(head.AsSpan(SummedFrom), pixels))
            return null;
        return new Piece(pixels, width, height, Number(head, 20), Number(head, 24));
    }

    /// <summary>Written in the background, in order.</summary>
    public void Add(List<(string Key, Piece Piece)> pieces)
    {
        if (file is null || pieces.Count == 0)
            return;
        writing = writing.ContinueWith(_ => Try(() =>
        {
            foreach (var (key, piece) in pieces)
                file.Write(Pack(key, piece));
            file.Flush();
        }), TaskScheduler.Default);
    }

    public void Dispose()
    {
        writing.Wait();
        file?.Dispose();
    }

    /// <summary>Notes where each piece begins; gives the end of the last whole one.</summary>
    private long Index(FileStream file, long end)
    {
        long at = 0;
        byte[] head = new byte[HeadLength];
        while (at + HeadLength <= end && Read(file, at, head))
        {
            int whole = Number(head, 0), keyLength = Number(head, 28);
            if (whole < HeadLength || keyLength < 0 || keyLength > whole - HeadLength || at + whole > end)
                break;
            byte[] key = new byte[keyLength];
            if (!Read(file, at + HeadLength, key))
                break;
            places[Encoding.UTF8.GetString(key)] = (at, whole, keyLength);
            at += whole;
        }
        return at;
    }

    private static bool Read(FileStream file, long at, Span<byte> into) => RandomAccess.Read(file.SafeFileHandle, into, at) == into.Length;

    private ulong SumOf(ReadOnlySpan<byte> head, ReadOnlySpan<byte> pixels)
    {
        XxHash3 sum = new();
        sum.Append(name);
        sum.Append(head);
        sum.Append(pixels);
        return sum.GetCurrentHashAsUInt64();
    }

    private byte[] Pack(string key, in Piece piece)
    {
        byte[] keyBytes = Encoding.UTF8.GetBytes(key), packed = new byte[HeadLength + keyBytes.Length + piece.Pixels.Length];
        ReadOnlySpan<(int At, int Value)> numbers = [(0, packed.Length), (12, piece.Width), (16, piece.Height), (20, piece.Left), (24, piece.Top), (28, keyBytes.Length)];
        foreach (var (at, value) in numbers)
            BinaryPrimitives.WriteInt32LittleEndian(packed.AsSpan(at), value);
        keyBytes.CopyTo(packed, HeadLength);
        piece.Pixels.CopyTo(packed, HeadLength + keyBytes.Length);
        BinaryPrimitives.WriteUInt64LittleEndian(packed.AsSpan(4), SumOf(packed.AsSpan(SummedFrom), []));
        return packed;
    }

    private static int Number(ReadOnlySpan<byte> head, int at) => BinaryPrimitives.ReadInt32LittleEndian(head[at..]);

    /// <summary>Changes with every drawing, colour and style, and with the code that finishes them.</summary>
    private static string SourceHash()
    {
        ulong hash = 14695981039346656037;
        Mix(typeof(AtlasStore).Module.ModuleVersionId.ToByteArray());
        foreach (string name in Resources.Content.FilesIn("sprites").Append("texts/styles.xml"))
        {
            Mix(Encoding.UTF8.GetBytes(name));
            Mix(ContentFile.Read(Resources.Content.Find(name)!));
        }
        // Models are many and large, and pictures of them few: their dates will do.
        foreach (string name in Resources.Content.FilesIn("models"))
            Mix(BitConverter.GetBytes(ContentFile.DateOf(Resources.Content.Find(name)!)));
        return hash.ToString("x16");

        void Mix(byte[] bytes)
        {
            foreach (byte b in bytes)
                hash = (hash ^ b) * 1099511628211;
        }
    }

    private static void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Info($"finished pictures are not kept: {e.Message}");
        }
    }
}
