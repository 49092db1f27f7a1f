/*
 * Checks how edited tables get back into their csv files, without any editor on the screen.
 * EditedTables collects changes to rows in memory, and Save either writes them and returns no
 * messages, or returns what is wrong and leaves the files as they were. The tests compare the
 * folder's lines before and after, or read the tables again. The last test goes one level down, to
 * CsvSheet, which sets single cells in the bytes of a file.
 */
using System.Text;
using Windage.DevTools.Editing;

namespace Windage.Tests.Editing;

public sealed class TableEditTests : EditorTest
{
    /// <summary>
    /// Maps each file name to its lines, split at line feeds only, so a changed carriage return
    /// would count as a difference too.
    /// </summary>
    private Dictionary<string, string[]> Lines() => Directory.GetFiles(folder).ToDictionary(static file => Path.GetFileName(file), static file => File.ReadAllText(file).Split('\n'));

    private EditedTables Open() => new(TableSources.Read(folder).Tables, folder);

    [Fact]
    public void OnlyTouchedCellsChangeAndTheNextReadHasThem()
    {
        EditedTables tables = Open();
        var before = Lines();
        tables.Change(tables.Data.Level, tables.Data.GetLevelByID(10006)!, static level => level.windMax = 3);
        tables.Change(tables.Data.TargetData, tables.Data.GetTargetDataByID(102)!, static doe => doe.Position = "1,2.5,3");
        Assert.Empty(tables.Save());
        var after = Lines();
        Assert.Equal(before.Keys.Order(), after.Keys.Order());
        // Pairs the lines by their place in the file and keeps the new text of those that differ.
        // Two edited cells in two tables must give exactly two.
        string[] changed = [.. before.SelectMany(file => file.Value.Zip(after[file.Key]).Where(static pair => pair.First != pair.Second).Select(static pair => pair.Second))];
        Assert.Equal(2, changed.Length);
        // The new position contains commas, so it has to be written in quotes to remain one cell.
        Assert.Contains(changed, static line => line.StartsWith("102,doe,1,2,50,100,0,1,1,1,100,102,\"1,2.5,3\",\"0,60,0\"", StringComparison.Ordinal));
        Assert.Contains(changed, static line => line.Contains("\"1,2.5,3\"") || line.EndsWith("two wolves and a boar before they scatter", StringComparison.Ordinal));
        Assert.Equal(3, TableSources.Read(folder).Tables.GetLevelByID(10006)!.windMax);
    }

    [Fact]
    public void AResultWithAMistakeIsNotWrittenAtAll()
    {
        EditedTables tables = Open();
        var before = Lines();
        tables.Change(tables.Data.TargetData, tables.Data.GetTargetDataByID(102)!, static doe => doe.Value = 7);
        tables.Change(tables.Data.Level, tables.Data.GetLevelByID(2)!, static level => level.fov = 200);
        Assert.Equal(["Level.csv(3): fov in Q3 is 200, not 0 to 120"], tables.Save());
        // The change to TargetData was valid, yet it is held back too: one mistake stops the whole
        // save.
        Assert.Equal(before, Lines());
        // No Begin came before these changes, and Undo answers false. They stay pending after the
        // refused save.
        Assert.True(tables.Undo() == false && tables.IsChanged);
    }

    [Fact]
    public void AFullDiskChangesNoTableAndTheNextTrySavesAll()
    {
        EditedTables tables = Open();
        var before = Lines();
        tables.Change(tables.Data.TargetData, tables.Data.GetTargetDataByID(102)!, static doe => doe.Value = 7);
        tables.Change(tables.Data.Level, tables.Data.GetLevelByID(10006)!, static level => level.windMax = 3);
        int written = 0;
        // The first "half written" raises the count to 1 and the second throws, so the failure
        // comes when one table's new text has already been written out.
        SafeFile.Reached = step => written += step != "half written" ? 0 : written == 0 ? 1 : throw new IOException("no room");
        try
        {
            Assert.Equal(["Nothing is saved: no room"], tables.Save());
        }
        finally
        {
            // The hook is static and would go on failing the second Save below and other tests if
            // it weren't cleared.
            SafeFile.Reached = null;
        }
        Assert.Equal(before, Lines());
        // A failed save keeps its changes pending, so the next one writes both without their being
        // made again.
        Assert.Empty(tables.Save());
        Assert.Equal((3, 7), (TableSources.Read(folder).Tables.GetLevelByID(10006)!.windMax, TableSources.Read(folder).Tables.GetTargetDataByID(102)!.Value));
    }

    [Fact]
    public void WhatOthersWriteMeanwhileStays()
    {
        EditedTables tables = Open();
        string file = Path.Combine(folder, "TargetData.csv");
        // Another program changes 60 to 61 after the tables were read. Save must put its 7 into
        // the row as it now stands in the file, which gives 61,7 and not 60,7.
        File.WriteAllText(file, File.ReadAllText(file).Replace("\n101,deer,1,2,60,100,", "\n101,deer,1,2,61,100,"));
        tables.Change(tables.Data.TargetData, tables.Data.GetTargetDataByID(101)!, static deer => deer.Value = 7);
        Assert.Empty(tables.Save());
        Assert.Contains("\n101,deer,1,2,61,7,", File.ReadAllText(file));
    }

    [Fact]
    public void AStepBackBringsRowsBackAndAStepOnTakesThemAgain()
    {
        EditedTables tables = Open();
        TargetDataDefine doe = tables.Data.GetTargetDataByID(102)!;
        // Begin makes one step of the removal and the addition, so a single Undo reverts both and
        // a single Redo repeats both; a second Redo finds nothing.
        tables.Begin();
        tables.Remove(tables.Data.TargetData, doe);
        tables.Add(tables.Data.TargetData, new TargetDataDefine { ID = 110, ResourceName = "deer" });
        Assert.True(tables.Undo());
        // The very same object returns, so references held elsewhere to the row stay good.
        Assert.Same(doe, tables.Data.GetTargetDataByID(102));
        Assert.False(tables.Data.TargetData.Has(110) || tables.IsChanged);
        Assert.True(tables.Redo() && !tables.Redo());
        // Rows are kept in the order of their IDs: 110 goes between 101 and 201, and 102 is gone
        // again.
        Assert.Equal([101, 110, 201], tables.Data.TargetData.Take(3).Select(static row => row.ID));
    }

    [Theory]
    // A cell in quotes, one with a line end in it, a remark, letters of no encoding, and a last line without its end.
    [InlineData("ID,a,#r,b\r\n1,\"x,y\",r,\"1\r\n2\"\r\n#no,\r\n3,\u00E4,,z", 3, "a", "q,\"", "ID,a,#r,b\r\n1,\"x,y\",r,\"1\r\n2\"\r\n#no,\r\n3,\"q,\"\"\",,z")]
    [InlineData("ID,a\n1,x\n3,z", 2, "a", "y", "ID,a\n1,x\n2,y\n3,z")]
    [InlineData("ID,a\n1,x", 4, "c", "y", "ID,a,c\n1,x\n4,,y\n")]
    [InlineData("\u00EF\u00BB\u00BFID,a,b\n1\n", 1, "b", "y", "\u00EF\u00BB\u00BFID,a,b\n1,,y\n")]
    public void ACellIsWrittenWhereItBelongs(string file, int row, string column, string cell, string expected)
    {
        // Latin-1 turns each byte into one character and back, so stray bytes and a byte order
        // mark can be compared exactly.
        CsvSheet sheet = new(Encoding.Latin1.GetBytes(file), "ID");
        // A missing row is put in by its ID, as 2 between 1 and 3. A missing column is added to
        // the heading, and short rows are filled up with commas, so "1" becomes "1,,y". A quote
        // inside a cell is doubled.
        sheet.Set(row, new Dictionary<string, string> { [column] = cell });
        Assert.Equal(expected, Encoding.Latin1.GetString(sheet.Bytes));
    }
}
