/*
 * Works the dungeon map editor through its panels, inputs and buttons, then checks what it shows
 * and what reaches DungonInfo.csv and DungonMap.csv. The base constructor copies the tables to a
 * temporary folder before the editor is instantiated here, so Export and Import work on that copy.
 */
using Windage.DevTools;
using Windage.DevTools.Editing;

namespace Windage.Tests.Editing;

public sealed class DungeonEditorTests : EditorTest
{
    private readonly DungonTestCtrl editor;

    public DungeonEditorTests()
    {
        editor = Studio.Make("DevTools/DungonTest").Require<DungonTestCtrl>();
        World.Step(2);
    }

    private DungonCellTestCtrl Cell(int id) => editor.cellParent.GetAllInChildren<DungonCellTestCtrl>().Single(view => view.cellID == id);
    private void Press(string button) => editor.Bar.FindDeep(button)!.Require<Button>().Click();

    [Fact]
    public void AMapIsShownCellByCellAndGivenBackByNumber()
    {
        // Kind -3 comes back as 0 and leaves cell 4 without a label, while the other three kinds
        // and the height of 900 return as given.
        editor.ImportCell([1, 0, 11, -3], 900);
        Assert.Equal("1|0|11|0", editor.GetDungonMapInfo());
        Assert.Equal((900, "", "5|6"), (editor.GetBackgroundHeight(), Cell(4).dungonKindStr.Text, Cell(3).cellOpenNum));
        Cell(1).Place = new Vector2(30, 800);
        editor.ResortDepth();
        editor.CreateCell(0, isNew: true);
        Assert.Equal([1, 2, 3, 4, 5], editor.GetCellData().Select(static row => row.ID));
        Assert.Equal((800f, new Vector2(0, 100)), (editor.GetCellData()[0].posY, Cell(5).Place));
    }

    [Fact]
    public void OnlyWhatWasEditedIsWritten()
    {
        // Both files are read before the first edit, so that comparing them whole also shows that
        // no other row has changed.
        string info = File.ReadAllText(Path.Combine(folder, "DungonInfo.csv")), map = File.ReadAllText(Path.Combine(folder, "DungonMap.csv"));
        editor.OpenEditorPanel(5, 21, "7|8", "6", "10");
        // Kind 99 is refused: the panel stays open and cell 5 keeps kind 21 until 22 is entered.
        editor.kindIDInput.Text = "99";
        editor.okBtn.Click();
        Assert.True(editor.cellEditor.Active && Cell(5).dungonKindID == 21);
        (editor.kindIDInput.Text, editor.numberInput.Text) = ("22", "7");
        editor.okBtn.Click();
        Press("Export");
        Assert.StartsWith("Saved", editor.Said.Text);
        Assert.Equal(info.Replace("\n5,7;8,6,", "\n5,7,6,"), File.ReadAllText(Path.Combine(folder, "DungonInfo.csv")));
        Assert.Equal(map.Replace("\n1,1;11;12;11;21;", "\n1,1;11;12;11;22;"), File.ReadAllText(Path.Combine(folder, "DungonMap.csv")));
    }

    [Fact]
    public void AMapWithoutAnEndIsNotWritten()
    {
        // Cell 21 opens nothing and its kind doesn't end a map, so Export leaves the files alone
        // and Import brings back 22|23|24.
        editor.OpenEditorPanel(21, 32, "", "", "");
        editor.okBtn.Click();
        Assert.Contains("ends at cell 21", editor.Said.Text);
        Press("Export");
        Assert.Contains("DungonMap.csv", editor.Said.Text);
        Assert.NotEmpty(TableSources.Read(folder).Tables.GetDungonInfoByID(21)!.openNumber);
        Press("Import");
        Assert.Equal("22|23|24", Cell(21).cellOpenNum);
    }
}
