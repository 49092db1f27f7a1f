using System.IO.Compression;
using Windage.Engine.Assets;

namespace Windage.Engine.Tests;

public sealed class ContentArchiveTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("windage-");

    public void Dispose()
    {
        // An archive stays open as long as the program runs, and Windows keeps what is open.
        if (!OperatingSystem.IsWindows())
            folder.Delete(recursive: true);
    }

    [Fact]
    public void OneChangedByteIsNoticedWhereItIs()
    {
        string path = Path.Combine(folder.FullName, ContentFile.ArchiveName);
        using (ZipArchive archive = ZipFile.Open(path, ZipArchiveMode.Create))
            foreach (string text in (string[])["fox", "hare"])
                using (StreamWriter writer = new(archive.CreateEntry($"texts/{text}.txt", CompressionLevel.NoCompression).Open()))
                    writer.Write($"a running {text}");
        byte[] bytes = File.ReadAllBytes(path);
        bytes[bytes.AsSpan().IndexOf("running hare"u8)]++;
        File.WriteAllBytes(path, bytes);

        ContentFolder content = new(path);
        Assert.Equal("a running fox", ContentFile.ReadText(content.Find("texts/FOX.txt")!));
        Assert.Throws<InvalidDataException>(() => ContentFile.Read(content.Find("texts/hare.txt")!));
        Assert.Equal("texts/hare.txt", ContentFile.FindDamage(content.Root));
    }
}
