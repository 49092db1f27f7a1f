/*
 * Tries the makers' tools on small inputs: tables written to CSV and read back, packs locked with
 * a phrase, a missing shader replaced, and a run of cells cut into rows. Each test builds its
 * input in memory and calls the tool directly, so they share nothing but the small Named record.
 * Bad input is part of most of them, and the tools answer it in different ways: a logged line, a
 * null or an exception.
 */
using System.IO.Compression;
using Windage.DevTools.Tools;

namespace Windage.Tests.Tools;

/// <summary>What the makers' tools read and write.</summary>
public sealed class SheetTests : GameTest
{
    private sealed class Named : CSVDataBase
    {
        public int id { get; set; }
        public string[] names { get; set; } = [];
    }

    [Fact]
    public void RecordsComeBackAsTheyWereWritten()
    {
        RoomBuid room = new()
        {
            id = 7, complexName = "Old mill", monsterIDs = [3, 5], templateNames = ["door", "crate"],
            templatePos = [new(1, 2.5f, -3), new(0, 0, 4)], templateScales = [Vector3.One],
        };
        // The line ends are changed to those of Windows before reading, so a file saved by another
        // editor has to give the same record.
        RoomBuid read = CSVHelper.GetTableData<RoomBuid>(CSVHelper.GetCSVContent(new Dictionary<int, RoomBuid> { [7] = room }).Replace("\n", "\r\n"))[7];
        Assert.Equal((room.id, room.complexName, room.roomID), (read.id, read.complexName, read.roomID));
        Assert.Equal(room.monsterIDs, read.monsterIDs);
        Assert.Equal(room.templateNames, read.templateNames);
        Assert.Equal(room.templatePos, read.templatePos);
        // Rotations were never set on the room, and their empty cell comes back as an empty list,
        // not as null.
        Assert.Empty(read.templateRotations);
        // Values of a list are joined with a bar and empty ones are dropped, so ["a", "", "b"] is
        // written just like ["a", "b"]. The second line stays empty and records begin on the
        // third.
        Assert.Equal("id,names,\n\n1,a|b,\n2,a|b", CSVHelper.GetCSVContent(new Dictionary<int, Named> { [1] = new() { id = 1, names = ["a", "", "b"] }, [2] = new() { id = 2, names = ["a", "b"] } }));
        room.complexName = "Mill, old";
        // A comma parts the cells, so a text that holds one is refused when writing rather than
        // read back wrongly.
        Assert.Throws<FormatException>(() => CSVHelper.GetCSVContent(new Dictionary<int, RoomBuid> { [7] = room }));
    }

    [Fact]
    public void ABadLineCostsOnlyItself()
    {
        Dictionary<int, Named> rows = [];
        IReadOnlyList<LogLine> told = Log.During(() => rows = CSVHelper.GetTableData<Named>("id,names\nnumber,\n1,a\n\nx,b\n2,b,too,many\n1,again\n3,"));
        // Row 1 keeps its first value although the id comes again later, and row 3 counts although
        // its names are empty. An id that is no number and a line with too many cells are left
        // out, but reading goes on after them.
        Assert.Equal([1, 3], rows.Keys);
        Assert.Equal(["a"], rows[1].names);
        Assert.Equal(["line:4", "line:5", "line:6"], told.Select(line => line.Text.Split(' ').First(word => word.StartsWith("line:"))));
    }

    [Fact]
    public void APackOpensOnlyWithItsPhrase()
    {
        byte[] pack = Encryption.Pack(Zip(("a/b.txt", "one"), ("c.json", "two")), "tulmerok");
        // A file's key is its name without folder and ending: "a/b.txt" becomes "b".
        Assert.Equal(["b one", "c two"], Encryption.ProcessDecryption(pack, "tulmerok")!.Select(file => $"{file.Key} {new StreamReader(file.Value).ReadToEnd()}"));
        Assert.Null(Encryption.ProcessDecryption(pack, "another"));
        Assert.Null(Encryption.ProcessDecryption(pack[..31], "tulmerok"));
        // The phrase is right here, but both names come down to the key "b", and the whole pack is
        // refused.
        Assert.Null(Encryption.ProcessDecryption(Encryption.Pack(Zip(("a/b.txt", ""), ("b.json", "")), "x"), "x"));

        static byte[] Zip(params (string Name, string Text)[] files)
        {
            MemoryStream bytes = new();
            // The archive writes its directory when it is disposed, so this block must end before
            // the bytes are taken. Each entry is closed before the next is created, as the create
            // mode allows one open entry at a time.
            using (ZipArchive zip = new(bytes, ZipArchiveMode.Create))
                foreach (var (name, text) in files)
                {
                    using StreamWriter entry = new(zip.CreateEntry(name).Open());
                    entry.Write(text);
                }
            return bytes.ToArray();
        }
    }

    [Fact]
    public void WhatWantsAShaderThatIsGoneIsSeenAllTheSame()
    {
        // The broken part hangs below the whole, so the search has to go down to the children. It
        // names the unknown shader it found and puts "body" in its place, while "shield" is left
        // alone.
        SceneObject whole = new("Target"), broken = new("Part", whole);
        whole.Add<ModelRenderer>().OwnMaterial.Shader = "shield";
        broken.Add<ModelRenderer>().OwnMaterial.Shader = "glitter";
        Assert.Equal(["glitter"], Target_Missing.MakeUpShader(whole));
        Assert.Equal(("shield", "body"), (whole.Require<ModelRenderer>().OwnMaterial.Shader, broken.Require<ModelRenderer>().OwnMaterial.Shader));
    }

    /// <summary>
    /// A row of Texts takes two cells, so "1;a;2" gives one row and the leftover cell is dropped.
    /// An unknown table gives no dictionary, which shows here as -1.
    /// </summary>
    [Theory]
    [InlineData("Texts", "1;a;2;b", 2), InlineData("Texts", "1;a;2", 1), InlineData("Texts", "", 0), InlineData("Nothing", "1;a", -1)]
    public void CellsInARunAreCutIntoRows(string table, string cells, int rows) =>
        Assert.Equal(rows, (StreamComposer.Compose(table, cells) as Dictionary<int, TableHeader_Texts>)?.Count ?? -1);

    [Fact]
    public void AnEmptyNumberIsRefused() => Assert.Equal("Int32 : empty table column", Assert.Throws<InvalidOperationException>(() => StreamComposer.Compose("Texts", ";a")).Message);
}
