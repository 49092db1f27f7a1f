using System.IO.Compression;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests;

[Collection("cache folder")]
public sealed class BundleTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };
    private readonly string file = Path.GetTempFileName();

    public void Dispose()
    {
        world.Dispose();
        File.Delete(file);
    }

    private void Pack(string name, string text)
    {
        File.Delete(file);
        using ZipArchive zip = ZipFile.Open(file, ZipArchiveMode.Create);
        using StreamWriter writer = new(zip.CreateEntry(name).Open());
        writer.Write(text);
    }

    [Fact]
    public void AssetsOfABundleLoadWhileItIsOpen()
    {
        Pack("templates/BG/Island.xml", "<node><node n=\"Palm\"/></node>");
        Assert.Null(Resources.Find<Template>("BG/island"));
        using (Assert.IsType<Bundle>(Bundle.Open(file)))
            Assert.NotNull(Resources.Load<Template>("BG/island")!.Instantiate().Find("Palm"));
        Assert.False(Resources.Exists<Template>("BG/island"));
        Assert.Null(Resources.Find<Template>("BG/island"));
    }

    [Fact]
    public void WhatWasDamagedSinceItWasUnpackedIsUnpackedAnew()
    {
        Pack("templates/BG/Reef.xml", "<node><node n=\"Coral\"/></node>");
        string unpacked;
        using (Bundle.Open(file))
            unpacked = Resources.Content.Find("templates/BG/Reef.xml")!;
        File.WriteAllText(unpacked, "<node/>");
        using (Bundle.Open(file))
            Assert.NotNull(Resources.Load<Template>("BG/reef")!.Instantiate().Find("Coral"));
    }

    [Fact]
    public void ABrokenBundleOrOneThatReachesOutOfItsFolderIsRefused()
    {
        Pack("../../escaped.txt", "");
        Assert.Null(Bundle.Open(file));
        File.WriteAllText(file, "no archive");
        Assert.Null(Bundle.Open(file));
        Assert.Null(Bundle.Open(file + ".none"));
    }
}
