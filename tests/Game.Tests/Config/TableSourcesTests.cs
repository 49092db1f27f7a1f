/*
 * Checks the way from CSV tables to the game's binary table file: reading and merging the sources,
 * reviewing them for mistakes, building and packing the file, and loading it through DataManager.
 * Tests of the sources work in a temporary folder, filled either with a few handwritten lines or
 * by Change, which copies the shipped tables and alters one cell. Check then reads that folder and
 * runs the review, and both steps report into the same list of mistakes. The loading tests use
 * DataManager's own path instead and look at the file it leaves there.
 */
using System.IO.Compression;

namespace Windage.Tests.Config;

public sealed class TableSourcesTests : GameTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("windage-tables-").FullName;

    private static string Shipped => Path.Combine(Resources.Content.Root, "tables");

    public override void Dispose()
    {
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    /// <summary>
    /// Reading alone finds cells that don't parse; TableReview.Run adds the rules between rows and
    /// tables to sources.Mistakes. Tests that are only about reading call TableSources.Read
    /// directly.
    /// </summary>
    private TableSources Check()
    {
        TableSources sources = TableSources.Read(folder);
        TableReview.Run(sources);
        return sources;
    }

    /// <summary>The shipped tables with one cell changed; the row is found by its key.</summary>
    private void Change(string table, string key, string column, string cell)
    {
        // Only the tables directly in the folder are copied, not those in subfolders such as
        // languages.
        foreach (string file in Directory.GetFiles(Shipped, "*.csv"))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)), overwrite: true);
        string path = Path.Combine(folder, table + ".csv");
        List<CsvLine> lines = Csv.Read(File.ReadAllText(path));
        int index = lines[0].Cells.IndexOf(column);
        // The first cell of a line has to be its key. Single throws if no line or more than one
        // has it, so a test can't pass by having changed nothing.
        lines.Single(line => line.Cells[0] == key).Cells[index] = cell;
        // Each cell is quoted and its quotes doubled, so that commas and line breaks within a
        // cell, as in "1,2,3;4,5", don't split it.
        File.WriteAllLines(path, lines.Select(line => string.Join(',', line.Cells.Select(c => $"\"{c.Replace("\"", "\"\"")}\""))));
    }

    [Fact]
    public void TheShippedTablesHaveNoMistake()
    {
        TableWriter.Build(Shipped, out IReadOnlyList<ContentException> mistakes);
        Assert.Empty(mistakes.Select(m => m.Message));
    }

    /// <summary>
    /// Text 1 fills in {0} and {1}, but its translation only {0}. That is a mistake, and the text
    /// also counts as still waiting. Text 4 exists only in the translation and text 3 only in
    /// English; both are listed as untranslated, not as mistakes.
    /// </summary>
    [Fact]
    public void ATranslationFillsInWhatTheTextDoes()
    {
        Directory.CreateDirectory(Path.Combine(folder, "languages"));
        File.WriteAllText(Path.Combine(folder, "Language.csv"), "id,en\n1,{0} of {1}\n2,Yes\n3,No\n");
        File.WriteAllText(Path.Combine(folder, "languages", "de.csv"), "id,de\n1,{0} von vielen\n2,Ja\n4,Ach\n");
        TableSources sources = TableSources.Read(folder);
        Assert.Equal("Ja", sources.Tables.Language.Get(2)!.de);
        Assert.Contains("doesn't fill in", Assert.Single(sources.Mistakes).Message);
        Assert.Collection(sources.Untranslated, unknown => Assert.Contains("no text 4", unknown.Message),
            missing => Assert.Contains("'{0} of {1}' waits for its translation: de", missing.Message), missing => Assert.Contains("'No' waits", missing.Message));
    }

    /// <summary>
    /// Each case changes one cell of the otherwise faultless shipped tables, so the expected
    /// message comes from that change. Some need the cell alone, others a second table:
    /// hpCoefficient 0 is outside 0.01 to 1000, while 0.01 is within it but leaves target 201 no
    /// life.
    /// </summary>
    [Theory]
    [InlineData("Level", "2", "fov", "wide", "Level.csv(3): fov in Q3 is 'wide', not a whole number")]
    [InlineData("Level", "2", "hpCoefficient", "0", "hpCoefficient in E3 is 0, not 0.01 to 1000")]
    [InlineData("Level", "2", "hpCoefficient", "0.01", "leaves target 201 no life")]
    [InlineData("Level", "2", "fittedWeapon", "6", "not one of 0 Riflt, 1 Sniper")]
    [InlineData("Level", "2", "escapePointList", "1,2,3;4,5", "holds '4,5', not 3 numbers joined by ','")]
    [InlineData("Level", "2", "AttributeValueData", "1;2", "has 2 entries, but AttributeTypeData has 1")]
    [InlineData("Level", "2", "roundTargetIds", "201&77|202", "names 77, which TargetData.csv lacks")]
    [InlineData("Level", "2", "ID", "200", "there is no level 199")]
    [InlineData("ChallengeData", "2", "Condition", "5;5;6", "each above the one before")]
    [InlineData("ChallengeData", "2", "FieldID", "99", "names 99, which FieldData.csv lacks")]
    [InlineData("FieldData", "2", "RoundFactorGroupID", "7", "differs from that of level 7, whose targets it borrows")]
    [InlineData("LevelLink", "2", "ID", "3", "is 3 again")]
    [InlineData("Chapter", "4", "StarNumber", "5", "must ask for more stars than there are")]
    [InlineData("Weapon", "34", "id", "5", "every start takes that weapon away")]
    [InlineData("WeaponProperty", "340", "CostCoinList", "1;2", "has 2 entries, but ValueList has 6")]
    [InlineData("TargetData", "101", "SelfScale", "", "the target would have no size")]
    [InlineData("GameConfig", "1", "CrosshairScale", "1;1", "has 2 numbers, not 3")]
    [InlineData("FieldShapeData", "1", "HumanHorizontalFreeArea", "65;-65", "goes down from 65 to -65")]
    [InlineData("Route", "10000", "pointList", "1,2,3;NaN,0,0", "holds 'NaN,0,0', not 3 numbers")]
    [InlineData("TargetData", "101", "Describe", "-7", "names -7, which Language.csv lacks")]
    [InlineData("WeaponProperty", "10", "ValueList", "70;80;90;60;95;99", "would make the weapon worse")]
    [InlineData("Level", "22", "timeTargetPrice", "999:1:12", "has a price for 999, which is no target of this level")]
    [InlineData("Level", "22", "timeTargetPrice", "2201:1:12", "lacks a price for target 2202")]
    [InlineData("Level", "31", "timeTargetPrice", "3102:1:45|3103:1:45|3160:1:50", "lacks a price for target 3161")]
    [InlineData("Level", "10", "roundTargetIds", "1001|1002", "which only begins in levels for shotguns")]
    [InlineData("Level", "2", "NoEntryAttributeValueData", "9999", "nobody could enter")]
    [InlineData("Level", "10002", "assignBeast", "10010;10011;10012;10013;4001", "comes for people, but level 10002 is a hunt")]
    [InlineData("LevelCondition", "10002", "NumberList", "50", "asks for 50 of kind 2, but level 10002 has")]
    public void AMistakeNamesItsCell(string table, string key, string column, string cell, string message)
    {
        Change(table, key, column, cell);
        // One changed cell may cause several mistakes, so it is enough that one of them has the
        // text. That one must also name a file and line.
        Assert.Contains(Check().Mistakes, mistake => mistake.Message.Contains(message) && mistake.Message.Contains(".csv("));
    }

    /// <summary>
    /// The counterpart to the FieldData case above, where row 2 borrows from level 7 and differs
    /// from it: borrowing alone is no mistake.
    /// </summary>
    [Fact]
    public void ALevelMayShowTheTargetsOfAnother()
    {
        Change("FieldData", "20001", "RoundFactorGroupID", "2");
        Assert.Empty(Check().Mistakes);
    }

    [Fact]
    public void CellsAreReadAsSpreadsheetsWriteThem()
    {
        // The file starts with a byte order mark and has a column and a line marked with #,
        // doubled quotes, a line break inside a cell and a line of empty cells. None of these may
        // shift or add a row.
        File.WriteAllText(Path.Combine(folder, "Language.csv"), "\uFEFFid,en,#note,de\r\n# a remark\r\n1,\"He said \"\"hi\"\", twice\nand left\",x,\r\n,,,\r\n2,Yes,,Ja\r\n");
        // ID stands second here, so columns must be found by their heading. The space after the
        // semicolon must not become part of the second point.
        File.WriteAllText(Path.Combine(folder, "Route.csv"), "pointList,ID,useTimeList\n\"1,2,3; 4,5,6\",9,1;2\n");
        TableSources sources = Check();
        Assert.Equal("He said \"hi\", twice\nand left", sources.Tables.GetLanguageByid(1)!.en);
        // There is no fr column, so the French text is filled with the English one.
        Assert.Equal(("Ja", "Yes"), (sources.Tables.GetLanguageByid(2)!.de, sources.Tables.GetLanguageByid(2)!.fr));
        Assert.Equal(["1,2,3", "4,5,6"], sources.Tables.GetRouteByID(9)!.pointList);
    }

    /// <summary>
    /// Rows of v1 are laid over those with the same key. Level 2 takes windMin 7 but keeps fov 50,
    /// since v1 has no such column; level 3 is new and gets fov 0. Variant 2 has no folder and
    /// equals the base tables.
    /// </summary>
    [Fact]
    public void AVariantChangesSomeCellsAndAddsRows()
    {
        Directory.CreateDirectory(Path.Combine(folder, "v1"));
        File.WriteAllText(Path.Combine(folder, "Level.csv"), "ID,windMin,fov\n1,2,40\n2,3,50\n");
        File.WriteAllText(Path.Combine(folder, "v1/Level.csv"), "ID,windMin\n2,7\n3,9\n");
        Assert.Equal(["1 2 40", "2 3 50"], Levels(0));
        Assert.Equal(["1 2 40", "2 7 50", "3 9 0"], Levels(1));
        Assert.Equal(Levels(0), Levels(2));
        Assert.NotEqual(TableSources.DigestOf(folder), TableSources.DigestOf(folder, 1));

        TableSources sources = TableSources.Read(folder, 1);
        sources.Complain(sources.Tables.GetLevelByID(2)!, "windMin", "is odd");
        sources.Complain(sources.Tables.GetLevelByID(2)!, "fov", "is odd");
        Assert.Equal(["v1/Level.csv(2): windMin in B2 is odd", "Level.csv(3): fov in C3 is odd"], sources.Mistakes.Select(m => m.Message.Replace(folder, "").TrimStart('/', '\\')));

        // The same key in base and variant is a change, but twice within the variant it is a
        // mistake.
        File.AppendAllText(Path.Combine(folder, "v1/Level.csv"), "2,8\n");
        Assert.Contains("is 2 again", Assert.Single(TableSources.Read(folder, 1).Mistakes).Message);

        IEnumerable<string> Levels(int variant) => TableSources.Read(folder, variant).Tables.Level.Select(row => $"{row.ID} {row.windMin} {row.fov}");
    }

    [Fact]
    public void ChangedTablesCountFromTheNextStartWithoutANewVersion()
    {
        DataManager.Instance.InitData();
        string file = Path.Combine(DataManager.DefaultPath, DataManager.FileName);
        byte[] first = File.ReadAllBytes(file);
        DateTime written = File.GetLastWriteTimeUtc(file);
        DataManager.Instance.InitData();
        // The unchanged time shows that the second start kept the file rather than writing equal
        // bytes again.
        Assert.Equal(written, File.GetLastWriteTimeUtc(file));

        // An older build's tables lie there: another digest of their sources at the end.
        File.WriteAllBytes(file, [.. first[..^1], (byte)~first[^1]]);
        DataManager.Instance.InitData();
        Assert.Equal(first, File.ReadAllBytes(file));

        // A damaged file is made anew as well.
        File.WriteAllBytes(file, [.. first[..100], (byte)~first[100], .. first[101..]]);
        DataManager.Instance.InitData();
        Assert.Equal(first, File.ReadAllBytes(file));
    }

    [Fact]
    public void TheLoadAtStartEndsInOneOfItsTwoCalls()
    {
        List<string> heard = [];
        World.Routines.Start(DataManager.Instance.GetTableData(() => heard.Add("done"), heard.Add));
        World.Step(3);
        Assert.Equal(["done"], heard);

        string file = Path.Combine(DataManager.DefaultPath, DataManager.FileName);
        File.Delete(file);
        // A folder with the file's name makes reading fail whatever the user's rights. The file
        // has to go first, as a folder can't be created over it.
        Directory.CreateDirectory(file);
        World.Routines.Start(DataManager.Instance.GetTableData(() => heard.Add("done"), heard.Add));
        World.Step(3);
        Assert.Equal(2, heard.Count);
        Assert.StartsWith("The game's table file can't be read: ", heard[1]);
    }

    [Fact]
    public void ALargeFileIsReadOverSeveralFrames()
    {
        DataManager tables = DataManager.Instance;
        tables.InitData();
        // Twice what a frame reads; the digest at the end says that the file is up to date.
        byte[] file = TableWriter.Write(tables.csvData.All, [.. new byte[2 << 20], .. TableSources.DigestOf(Shipped)]);
        File.WriteAllBytes(Path.Combine(DataManager.DefaultPath, DataManager.FileName), file);
        List<float> progress = [];
        bool done = false;
        World.Routines.Start(tables.GetTableData(() => done = true));
        while (!done)
        {
            // Progress is noted before each step, so the list holds what a loading screen would
            // have seen; the final 1 is checked separately.
            progress.Add(tables.downloadProgress);
            World.Step();
        }
        // Reading accounts for 0.9 of the progress, at 1 MiB a frame: nothing, one MiB, two MiB.
        // The remaining bytes are read in the step that also finishes the load.
        Assert.Equal([0, 0.9f * (1 << 20) / file.Length, 0.9f * (2 << 20) / file.Length], progress.TakeLast(3));
        Assert.Equal(1, tables.downloadProgress);
    }

    [Fact]
    public void TheArchiveHoldsTheFileWhereTheInstallExpectsIt()
    {
        byte[] tables = TableWriter.Build(Shipped, out _);
        string archive = Path.Combine(folder, TableWriter.ArchiveName), again = archive + "2";
        // Packing the same tables twice must give equal bytes, so nothing that varies between
        // runs, such as the current time, may get into the archive.
        TableWriter.Pack(archive, (0, tables));
        TableWriter.Pack(again, (0, tables));
        Assert.Equal(File.ReadAllBytes(archive), File.ReadAllBytes(again));
        ZipFile.ExtractToDirectory(archive, folder);
        Assert.Equal(tables, File.ReadAllBytes(Path.Combine(folder, "ReadWritePath/Config/TableData.bin")));
    }
}
