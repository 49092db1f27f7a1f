/*
 * Two things are tested here. CodeReader has to find constants in compiled calls: Sample and
 * Telling are handed to it by reflection as specimens, and no test runs them. The content checks
 * have to name mistakes: Check builds a content folder in a temporary place, lets a test fill it,
 * runs one check over it and returns the lines of its report.
 */
using System.Reflection;
using Windage.ContentTool;
using Windage.Engine.Assets;
using Windage.Engine.Audio;

namespace Windage.Play.Tests;

public sealed class ContentToolTests
{
    /// <summary>
    /// The body does nothing, as the tests read the calls to it and not their effect.
    /// </summary>
    private static void Play(int channel, string name, float volume) => _ = (channel, name, volume);

    private static void Sample(bool loud, string given)
    {
        // The volume is picked by a branch between the name and the call, so the reader has to
        // keep "one" across that branch.
        Play(1, "one", loud ? 1 : 0.5f);
        // The first and last arguments come from other calls, which must not hide the literal
        // between them.
        Play(given.Length, "two", Math.Max(given.Length, 3));
        // The name is a parameter here, so this call adds nothing to the expected names.
        Play(2, given, 1);
        Resources.Load<AudioClip>("three");
    }

    [Fact]
    public void LiteralNamesAreFoundInCompiledCalls()
    {
        // GetMethod gives null for a private static method unless both flags are named.
        MethodBase sample = typeof(ContentToolTests).GetMethod(nameof(Sample), BindingFlags.NonPublic | BindingFlags.Static)!;
        // OfType drops whatever isn't a literal text, so calls without one vanish, and the rest
        // must come in the order of the code.
        Assert.Equal(["Play one", "Play two", "Load three"],
            CodeReader.Calls(sample).SelectMany(c => c.Arguments.OfType<string>().Select(text => $"{c.Called.Name} {text}")));
    }

    private static void Tell(int what, params object[] with) => _ = (what, with);

    private static void Telling(bool loud)
    {
        Tell(300);
        // Two values follow the first, one of them chosen by a branch, so the expected length is
        // 2. The call above passes none, which makes 0.
        Tell(-1, 7, loud ? "a" : "b");
    }

    [Fact]
    public void NumbersAndLengthsAreFoundInCompiledCalls()
    {
        MethodBase telling = typeof(ContentToolTests).GetMethod(nameof(Telling), BindingFlags.NonPublic | BindingFlags.Static)!;
        Assert.Equal([(300, new CodeReader.Items(0)), (-1, new CodeReader.Items(2))],
            CodeReader.Calls(telling).Where(static c => c.Called.Name == nameof(Tell)).Select(static c => (c.Arguments[0] as int?, c.Arguments[1] as CodeReader.Items)));
    }

    /// <summary>What one check says of a content folder with these files in one of its folders.</summary>
    private static IReadOnlyCollection<string> Check(string check, string below, Action<string> fill)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("windage-");
        try
        {
            // The temporary folder is the root of the content, and the test fills the folder named
            // by 'below' inside it.
            fill(Directory.CreateDirectory(Path.Combine(folder.FullName, below)).FullName);
            Report report = new(new ContentFolder(folder.FullName));
            // Checks are found by the name of their type. First throws when none matches, so
            // renaming a check fails its test.
            ContentChecks.All.First(c => c.GetType().Name == check).Run(report);
            return report.Lines;
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void ARowThatNamesWhatIsNotThereIsAMistake()
    {
        IReadOnlyCollection<string> lines = Check("Tables", "tables", static folder =>
        {
            // The real tables are copied, and just the one ending in TargetData.csv has its bear
            // turned into a yeti, so the single line expected below must come from that change.
            foreach (string file in Directory.GetFiles(Path.Combine(Resources.Content.Root, "tables"), "*.csv"))
                File.WriteAllText(Path.Combine(folder, Path.GetFileName(file)), File.ReadAllText(file).Replace(",bear,", file.EndsWith("TargetData.csv") ? ",yeti," : ",bear,"));
        });
        Assert.Contains("names the template 'Prefabs/Targets/Animal/yeti', which does not exist", Assert.Single(lines));
    }

    [Fact]
    public void AListOfSoundsNamesOnlyWhatIsThere()
    {
        IReadOnlyCollection<string> lines = Check("SoundLists", "sounds", static folder =>
        {
            File.WriteAllText(Path.Combine(folder, "shot_1.ogg"), "");
            File.WriteAllText(Path.Combine(folder, "names.txt"), "BANG = shot\nBOOM = thunder");
            File.WriteAllText(Path.Combine(folder, "mix.txt"), "# loud\nshot = 2, -6\nshot_1 = loud\nthunder = 1");
        });
        // Cuts a line such as "sounds/mix.txt(3): words" down to "mix.txt(3)". A slash in the
        // words after the colon would break the cut.
        Assert.Equal(["mix.txt(3)", "mix.txt(4)", "names.txt(2)"], lines.Select(static line => line[(line.LastIndexOf('/') + 1)..line.IndexOf(':')]));
    }

    [Fact]
    public void ABrokenModelIsNamed()
    {
        IReadOnlyCollection<string> lines = Check("Models", "models", static folder =>
        {
            // The spread makes a copy, so good stays whole. The text "count": is 8 bytes long, so
            // the byte 8 further on is the number's first digit: 24 would become 94, with the
            // file's length unchanged.
            byte[] good = File.ReadAllBytes(Resources.Content.Find("models/creatures/hare.glb")!), bad = [.. good];
            // It claims to have more points than it has.
            bad[bad.AsSpan().IndexOf("\"count\":"u8) + 8] = (byte)'9';
            File.WriteAllBytes(Path.Combine(folder, "good.glb"), good);
            File.WriteAllBytes(Path.Combine(folder, "bad.glb"), bad);
        });
        Assert.Contains("bad.glb", Assert.Single(lines));
    }
}
