/*
 * Checks the helpers that the rest of the game builds on: reading and writing text, the corrected
 * clock, random draws, easing curves, searches in the scene tree, hashing and packing, pooled
 * objects, comparison and file searches. The tests are independent of each other and mostly
 * compare one call with a known value. Random helpers are judged by counts over thousands of
 * draws, with a margin wide enough for chance, and the curves are found by reflection.
 */
using Easing = Windage.Core.Tools.Easing;

namespace Windage.Tests.Core;

public sealed class ToolsTests : GameTest
{
    /// <summary>
    /// Leaving out the seconds takes effect only from an hour upwards: 3661 becomes "01:01", but 65
    /// keeps its "00:01:05". Hours are not wrapped into days, so 360000 s read as 100 hours.
    /// </summary>
    [Theory]
    [InlineData(0, true, ""), InlineData(5, true, "00:00:05"), InlineData(65, false, "00:01:05"), InlineData(3661, true, "01:01:01")]
    [InlineData(3661, false, "01:01"), InlineData(360000, true, "100:00:00")]
    public void TimeIsWrittenInFull(int seconds, bool hasSecond, string text) => Assert.Equal(text, Utils.ParseTimeSeconds(seconds, hasSecond));

    /// <summary>
    /// All or nothing: fewer than three numbers, or one that cannot be read, gives the zero vector.
    /// Full-width commas separate as well, and a fourth number is ignored.
    /// </summary>
    [Theory]
    [InlineData("1,2,3", 1, 2, 3), InlineData("1，2，3", 1, 2, 3), InlineData("1,2", 0, 0, 0), InlineData("1,2,x", 0, 0, 0), InlineData("1,2,3,4", 1, 2, 3)]
    public void AVectorNeedsAllItsNumbers(string text, float x, float y, float z) => Assert.Equal(new Vector3(x, y, z), Utils.ToVector3(text));

    /// <summary>
    /// This reader judges each place by itself: a missing or unreadable number becomes 0 and the
    /// others are kept.
    /// </summary>
    [Theory]
    [InlineData("1,2", 1, 2, 0), InlineData("a,2,3", 0, 2, 3), InlineData("", 0, 0, 0)]
    public void TheOtherReaderTakesWhatItCan(string text, float x, float y, float z) => Assert.Equal(new Vector3(x, y, z), SceneUtils.toVec3(text));

    /// <summary>
    /// The factors follow tan(25°) / tan(fov / 2), so 50 degrees gives 1; for 30 it is 0.4663 /
    /// 0.2679 = 1.7403. Zero, which would divide by zero, gives 1, and a negative angle gives a
    /// negative factor.
    /// </summary>
    [Theory]
    [InlineData(0, 1), InlineData(50, 1), InlineData(-50, -1), InlineData(30, 1.740284f), InlineData(45, 1.125766f), InlineData(70, 0.665956f), InlineData(90, 0.466308f)]
    public void RingsStandFartherWhereTheViewIsNarrower(int fieldOfView, float factor) => Assert.Equal(factor, Utils.GetAspectFromFov(fieldOfView), 1e-6f);

    /// <summary>
    /// The folders and every ".ab" ending go, not just the last one; a name with neither comes back
    /// unchanged.
    /// </summary>
    [Theory]
    [InlineData("a/b/c.ab", "c"), InlineData("x.ab.ab", "x"), InlineData("plain", "plain")]
    public void AnAssetIsCalledAfterTheEndOfItsPath(string path, string name) => Assert.Equal(name, SceneUtils.getAssetName(path));

    /// <summary>
    /// The text must hold the separator exactly once. With none or two, both halves are null.
    /// </summary>
    [Theory]
    [InlineData("f#a", "f", "a"), InlineData("f#", "f", ""), InlineData("f#a#b", null, null), InlineData("fa", null, null)]
    public void HandleAndAssetStandOnEitherSide(string text, string? handle, string? asset) =>
        Assert.Equal((handle, asset), (SceneUtils.findDefaultHandle(text, '#'), SceneUtils.findAssetName(text, '#')));

    [Fact]
    public void TheServersClockIsTakenOverWhenThisOneIsOff()
    {
        World.Clock.UtcNow = () => new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        int device = Utils.GetCurrentTimeUnix();
        Assert.Equal(1893456000, device);
        // The steps build on each other, as each starts with the offset the last one left. Being 3
        // s off changes nothing, 5 s is taken over, a small difference or an unreadable time keeps
        // the 5, and an hour back is taken over again. A time without a zone is read as UTC.
        foreach (var (server, ahead) in new[] { ("2030-01-01T00:00:03", 0), ("2030-01-01T00:00:05Z", 5), ("2030-01-01T02:00:02+02:00", 5), ("noon", 5), ("2029-12-31T23:00:00", -3600) })
        {
            Utils.SyncTime(server);
            // The server text is in both tuples only so that a failure names the case.
            Assert.Equal((server, ahead), (server, Utils.timestamp - device));
        }
        // The clock now stands an hour before 2030, so the day is 21914 and not 21915.
        Assert.Equal(21914, Utils.timestampDay);
        Assert.Matches("^[0-9a-f]{24}$", Utils.NewObjectId());
        // An id begins with the corrected time as 8 hex digits, the first third of its 24.
        Assert.StartsWith($"{Utils.timestamp:x8}", Utils.NewObjectId());
    }

    /// <summary>
    /// The height of 99 plays no part, since only x and z are looked at. A point on the edge x = 1
    /// counts as inside.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.5f, true), InlineData(1.5f, 0.5f, false), InlineData(1, 0.5f, true), InlineData(0.5f, -0.1f, false)]
    public void APointLiesInsideAPolygonOnTheGround(float x, float z, bool inside) =>
        Assert.Equal(inside, Utils.IsPointInPolygon(new Vector3(x, 99, z), [new(0, 0, 0), new(1, 0, 0), new(1, 0, 1), new(0, 0, 1)]));

    [Fact]
    public void WeightsDecideHowOftenAValueIsDrawn()
    {
        WeightNum draw = new();
        // The weights add up to 4, so 8000 draws should give about 2000, 2000 and 4000, and none
        // for the weight of 0. Dividing a value by 10 gives its place in counts.
        draw.InitData([10, 20, 30, 40], [1, 1, 2, 0]);
        int[] counts = new int[5];
        for (int i = 0; i < 8000; i++)
            counts[(int)draw.GetData() / 10]++;
        Assert.InRange(counts[1], 1800, 2200);
        Assert.InRange(counts[2], 1800, 2200);
        Assert.InRange(counts[3], 3700, 4300);
        Assert.Equal(0, counts[4]);
    }

    [Fact]
    public void DrawnNumbersAreReadRoundAndRound()
    {
        RandomGenerator numbers = new();
        numbers.Init(3);
        // Three numbers are drawn and four read, so the last read is the first number again. The
        // next value is therefore read[1], which the range from 0 to 10 multiplies by 10.
        float[] read = [.. Enumerable.Range(0, 4).Select(_ => numbers.GetValue())];
        Assert.Equal(read[0], read[3]);
        Assert.Equal(read[1] * 10, numbers.GetRange(0f, 10f));
        // With three arguments the first is a position, wrapped round the 3 numbers: 7 lands on 1.
        Assert.Equal(numbers.GetRange(1, 2, 5), numbers.GetRange(7, 2, 5));
        numbers.Init(100);
        // The upper bound of a whole-number range is left out, so 2 to 5 yields 2, 3 or 4.
        for (int i = 0; i < 100; i++)
            Assert.InRange(numbers.GetRange(2, 5), 2, 4);
    }

    [Theory]
    [InlineData(0f, 0), InlineData(1f, 2000), InlineData(0.25f, 500), InlineData(0.5f, 1000)]
    public void ChanceIsCountedInThousandths(float chance, int expected)
    {
        int hits = 0;
        for (int i = 0; i < 2000; i++)
            hits += PseudoRandom.getInstance().happen(chance) ? 1 : 0;
        // Chances of 0 and 1 must hold exactly; the others may stray by 120 in 2000.
        Assert.InRange(hits, expected - (chance is 0 or 1 ? 0 : 120), expected + (chance is 0 or 1 ? 0 : 120));
    }

    /// <summary>
    /// Picks curves by their four parameters, so a new one is tested without being listed here. It
    /// must take and return floats, or CreateDelegate throws.
    /// </summary>
    public static TheoryData<string> Curves => [.. typeof(Easing).GetMethods().Where(m => m.GetParameters().Length == 4).Select(m => m.Name)];

    [Theory, MemberData(nameof(Curves))]
    public void EveryCurveLeadsFromStartToEnd(string name)
    {
        var curve = typeof(Easing).GetMethod(name)!.CreateDelegate<Func<float, float, float, float, float>>();
        float off = name.StartsWith("Expo", StringComparison.Ordinal) ? 10f / 1024 : 1e-5f;
        // The arguments are change, time, duration and start. Times of -1 and 9 lie outside the
        // duration of 2 and are held to its ends, 5 and 5 + 10.
        Assert.Equal(5, curve(10, -1, 2, 5), off);
        Assert.Equal(15, curve(10, 9, 2, 5), off);
        if (name.EndsWith("InOut", StringComparison.Ordinal) || name.EndsWith("OutIn", StringComparison.Ordinal))
            Assert.Equal(10, curve(10, 1, 2, 5), off);
    }

    [Fact]
    public void CurvesHaveTheirShape()
    {
        // Halfway, with t = 0.5: 1 - 0.5³ = 0.875, and 0.5³ = 0.125 for the curve below. The two
        // after that are read at a quarter: 4 × 0.25³ = 0.0625, and half of 0.875 = 0.4375.
        Assert.Equal(0.875f, Easing.CubicOut(1, 1, 2, 0), 1e-5f);
        Assert.Equal(0.125f, Easing.CubicIn(1, 1, 2, 0), 1e-5f);
        Assert.Equal(0.0625f, Easing.CubicInOut(1, 0.5f, 2, 0), 1e-5f);
        Assert.Equal(0.4375f, Easing.CubicOutIn(1, 0.5f, 2, 0), 1e-5f);
        Assert.Equal(MathF.Sin(MathF.PI / 4), Easing.SineOut(1, 1, 2, 0), 1e-5f);
    }

    [Fact]
    public void TreeSearchesStopAtAMatch()
    {
        SceneObject root = new("a"), first = new("b", root), inner = new("b", first), second = new("c", root) { Layer = 7 };
        Assert.Same(root, SceneUtils.FindChild(root, "a"));
        Assert.Null(SceneUtils.FindChild(root, ""));
        List<SceneObject> found = [];
        SceneUtils.FindChilds(root, "b", found);
        // The search does not go below a match, so inner, another "b" under first, is not listed.
        Assert.Equal([first], found);
        second.Position = new(5, 0, 0);
        // The first argument becomes the child of the second: it takes over the layer and sits at
        // the new parent's position with no offset.
        SceneUtils.AddChild(inner, second);
        Assert.Equal((7, new Vector3(5, 0, 0), Vector3.Zero), (inner.Layer, inner.Position, inner.LocalPosition));
        // Removes every "b" in the tree, including inner, which by now hangs under second.
        SceneUtils.DeleteChild(root, "b");
        World.Step();
        Assert.Equal((false, false, true), ((bool)first, (bool)inner, (bool)second));
    }

    [Fact]
    public void TextsComeBackFromTheirShortForm()
    {
        // Characters outside ASCII show that the encoding survives the round trip; the long run of
        // x makes the packing visible.
        string text = "Ω wind, 風 " + new string('x', 5000);
        string packed = DeflateEx.Compress(text);
        Assert.True(packed.Length < 100);
        Assert.Equal(text, DeflateEx.Decompress(packed));
        Assert.Equal("d41d8cd98f00b204e9800998ecf8427e", Utils.Md5(""));
        // The check ignores letter case: Md5 writes small letters, and capitals are accepted here.
        Assert.True(MessageDigest_Algorithm.verifyMd5Hash("", "D41D8CD98F00B204E9800998ECF8427E"));
        Assert.Equal("", MessageDigest_Algorithm.getFileMd5Hash("/no/such/file"));
    }

    /// <summary>
    /// 65504 is the largest half. 65519 still rounds down to it, while 65520 lies midway to 65536
    /// and becomes infinity. 2^-24 is the smallest step above zero; a quarter of it rounds to zero
    /// but keeps its sign.
    /// </summary>
    [Theory]
    [InlineData(1, 0x3C00), InlineData(65519, 0x7BFF), InlineData(65520, 0x7C00), InlineData(5.9604645e-8f, 1), InlineData(-1.4901161e-8f, 0x8000)]
    public void ShortNumbersRoundToTheNearest(float value, int bits) => Assert.Equal((ushort)bits, new HalfSingle(value).PackedValue);

    private sealed class Shot : IReusedObj
    {
        public int Score { get; set; }
        public string Name { get; set; } = "";
        public Shot? Last { get; set; }
        /// <summary>
        /// Only the score is cleared; a reused object keeps its name and Last.
        /// </summary>
        public void Reset() => Score = 0;
    }

    [Fact]
    public void AUsedObjectComesBackResetAndTooManyGo()
    {
        ReusedPool<Shot> pool = new(4);
        for (int i = 0; i < 7; i++)
            pool.Store(new Shot { Score = 9 });
        pool.AutoResize();
        // Seven are kept although the pool was made for 4. Count is read before New takes one out,
        // so 6 remain, and the two stored below make 8, twice the size, which is cut back to 4.
        Assert.Equal((7, 0), (pool.Count, pool.New().Score));
        pool.Store(new Shot());
        pool.Store(new Shot());
        pool.AutoResize();
        Assert.Equal(4, pool.Count);
    }

    [Fact]
    public void ObjectsAreComparedByWhatTheyHold()
    {
        Shot one = new() { Name = "a", Last = new Shot { Score = 3 } }, same = new() { Name = "a", Last = new Shot { Score = 3 } };
        // Compare looks at Last by reference and finds two different objects; CompareEx goes into
        // them and finds the same content.
        Assert.Equal((false, true), (DeepCompare.Compare(one, same), DeepCompare.CompareEx(one, same)));
        same.Last.Score = 4;
        // Naming a member leaves it out of the comparison, so the changed score inside Last goes
        // unnoticed there.
        Assert.Equal((true, false), (DeepCompare.Compare(one, same, nameof(Shot.Last)), DeepCompare.CompareEx(one, same)));
    }

    [Fact]
    public void FilesAreFoundByNameAndAMissingFolderHasNone()
    {
        Directory.CreateDirectory(Path.Combine(AppFolders.Data, "below"));
        foreach (string name in new[] { "a.xml", "xml_backup.txt", "b.txt", "below/c.xml" })
            File.WriteAllText(Path.Combine(AppFolders.Data, name), "");
        List<string> matched = [], all = [];
        // Looks for the text anywhere in a file name and stays in the top folder, so
        // "xml_backup.txt" counts and "below/c.xml" does not. The next search takes a pattern and
        // goes into subfolders.
        FileUtils.searchMatchedFiles(AppFolders.Data, "xml", matched);
        FileUtils.searchAllFiles(AppFolders.Data, "*.xml", all);
        // A missing folder adds nothing and does not throw.
        FileUtils.searchAllFiles(Path.Combine(AppFolders.Data, "nowhere"), "*", all);
        Assert.Equal(["a.xml", "xml_backup.txt"], matched.Select(Path.GetFileName).Order());
        Assert.Equal(["a.xml", "c.xml"], all.Select(Path.GetFileName).Order());
    }
}
