using System.Reflection;
using Windage.ContentTool;
using Windage.Engine.Assets;
using Windage.Engine.Audio;

namespace Windage.Play.Tests;

public sealed class ContentToolTests
{
    private static void Play(int channel, string name, float volume) => _ = (channel, name, volume);

    private static void Sample(bool loud, string given)
    {
        Play(1, "one", loud ? 1 : 0.5f);
        Play(given.Length, "two", Math.Max(given.Length, 3));
        Play(2, given, 1);
        Resources.Load<AudioClip>("three");
    }

    [Fact]
    public void LiteralNamesAreFoundInCompiledCalls()
    {
        MethodBase sample = typeof(ContentToolTests).GetMethod(nameof(Sample), BindingFlags.NonPublic | BindingFlags.Static)!;
        Assert.Equal(["Play one", "Play two", "Load three"],
            CodeReader.CallsWithTexts(sample).Select(c => $"{c.Called.Name} {c.Arguments.First(a => a is not null)}"));
    }

    [Fact]
    public void ABrokenModelIsNamed()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("windage-");
        try
        {
            Directory.CreateDirectory(Path.Combine(folder.FullName, "models"));
            byte[] good = File.ReadAllBytes(Resources.Content.Find("models/creatures/hare.glb")!), bad = [.. good];
            // It claims to have more points than it has.
            bad[bad.AsSpan().IndexOf("\"count\":"u8) + 8] = (byte)'9';
            File.WriteAllBytes(Path.Combine(folder.FullName, "models", "good.glb"), good);
            File.WriteAllBytes(Path.Combine(folder.FullName, "models", "bad.glb"), bad);
            Report report = new(new ContentFolder(folder.FullName));
            ContentChecks.All.First(check => check.GetType().Name == "Models").Run(report);
            Assert.Contains("bad.glb", Assert.Single(report.Lines));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
