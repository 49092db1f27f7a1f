/*
 * Builds table files byte by byte and checks what TableData.Deserialize and TableReader.Read make
 * of them. Int, Text and Row assemble tagged rows, and File puts a header with the body's MD5
 * digest in front. Those bytes pin the layout down independently of TableWriter, whose output is
 * then read back or compared with them. Damage spoils a good file at random, where the only
 * failure allowed is an InvalidDataException. The random numbers come from fixed seeds, so a
 * failing run can be repeated.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Windage.Tests.Config;

/// <summary>The table file, against bytes put together by hand.</summary>
public sealed class TableFileTests
{
    private static byte[] Int(int value)
    {
        byte[] bytes = new byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, value);
        return bytes;
    }

    /// <summary>
    /// The length in front counts chars, which equals the number of bytes for the ASCII texts
    /// passed here.
    /// </summary>
    private static byte[] Text(string text) => [.. Int(text.Length), .. System.Text.Encoding.UTF8.GetBytes(text)];
    /// <summary>
    /// A row is its table's tag, the length of its fields in bytes, then the fields: Row(17,
    /// Int(0x10000), Int(7)) gives 0xA0011, 8, 0x10000, 7. In a field's tag the upper half is the
    /// kind of value and the lower half the column's place, so 0x50019 is a float in column 25.
    /// </summary>
    private static byte[] Row(int table, params byte[][] fields) => [.. Int(0xA0000 + table), .. Int(fields.Sum(f => f.Length)), .. fields.SelectMany(f => f)];

    /// <summary>
    /// The header takes 82 bytes: 6 fixed ones, 4 for the version, and 4 + 32 each for build and
    /// digest. The digest covers the whole body, including what follows the end mark, unless a test
    /// passes its own.
    /// </summary>
    private static byte[] File(byte[] body, string? digest = null, int version = 4, string build = "d41d8cd98f00b204e9800998ecf8427e") =>
        [2, 0, 0, 0, (byte)'T', (byte)'T', .. Int(version), .. Text(build), .. Text(digest ?? Convert.ToHexStringLower(MD5.HashData(body))), .. body];

    /// <summary>
    /// A repeated tag, here 0x10021, adds to a list. The tag -1 ends the rows, so the five bytes
    /// after it are ignored. Row(31) has no fields and is therefore found under key 0, and FindPath
    /// is 1 in a row that gives only its key, because a missing field keeps its default.
    /// </summary>
    [Fact]
    public void RowsAreReadByTagInFileOrder()
    {
        TableData tables = TableData.Deserialize(File([
            .. Row(17, Int(0x10000), Int(7), Int(0x50019), Int(BitConverter.SingleToInt32Bits(1.5f)), Int(0x10021), Int(4), Int(0x10021), Int(5), Int(0x60007), Text("a\\n")),
            .. Row(0, Int(0x10000), Int(7)),
            .. Row(17, Int(0x10000), Int(3)),
            .. Row(31, Int(0x10000), Int(1)),
            .. Row(31),
            .. Int(-1), 1, 2, 3, 4, 5]));
        Assert.Equal([7, 3], tables.Level.Select(row => row.ID));
        LevelDefine level = tables.GetLevelByID(7)!;
        Assert.Equal((1.5f, "a\\n", 0), (level.windMin, level.roundTargetIds, level.fov));
        Assert.Equal([4, 5], level.requireItems);
        Assert.NotNull(tables.GetAnimalProfileByID(7));
        Assert.Equal(1, tables.GetTargetDataByID(1)!.FindPath);
        Assert.NotNull(tables.GetTargetDataByID(0));
    }

    /// <summary>
    /// Cutting the empty file at 81 leaves it one byte short of its header. The last four cases
    /// break a length: a row longer than the file, a negative row, an int's tag without its value,
    /// and a text of length -5.
    /// </summary>
    public static TheoryData<string, byte[]> BadFiles => new()
    {
        { "cut off", [] },
        { "cut off", File([])[..81] },
        { "no table file", new byte[200] },
        { "version", File([], version: 5) },
        { "another build", File([], build: new string('a', 32)) },
        { "digest", File([], digest: "D41D8CD98F00B204E9800998ECF8427E") },
        { "two rows with the key 5", File([.. Row(38, Int(0x10000), Int(5)), .. Row(38, Int(0x10000), Int(5))]) },
        { "Out of struct bound", File([.. Int(0xA0011), .. Int(9999)]) },
        { "Out of struct bound", File([.. Int(0xA0011), .. Int(-1)]) },
        { "Out of struct bound", File(Row(17, Int(0x10000))) },
        { "Out of struct bound", File(Row(17, Int(0x60007), Int(-5))) },
    };

    [Theory, MemberData(nameof(BadFiles))]
    public void ABadFileSaysWhatIsWrong(string reason, byte[] file) =>
        Assert.Contains(reason, Assert.Throws<InvalidDataException>(() => TableData.Deserialize(file)).Message);

    /// <summary>
    /// Three spare bytes are too few for another tag, so the reader goes on at the row's stated
    /// end. 0xA0029 is a tag of an unknown table without a length, and only its own 4 bytes are
    /// passed over; otherwise row 2 would be lost.
    /// </summary>
    [Fact]
    public void LeftoversOfARowAndUnknownTablesDisturbNobody()
    {
        TableData tables = TableData.Deserialize(File([.. Row(17, Int(0x10000), Int(1), [9, 9, 9]), .. Int(0xA0029), .. Row(17, Int(0x10000), Int(2))]));
        Assert.Equal([1, 2], tables.Level.Select(row => row.ID));
    }

    [Fact]
    public void EveryRowSurvivesWritingAndReading()
    {
        TableData tables = new();
        Random random = new(1);
        foreach (Table table in tables.All)
            for (int key = 1; key <= 3; key++)
            {
                // Keys are set to 1 to 3 rather than drawn, since two rows with one key would be
                // refused on reading.
                object row = table.NewRow();
                foreach (Column column in table.Type.Columns)
                    column.Field.SetValue(row, column == table.Type.Key ? key : Any(column));
                table.Add(key, row);
            }
        TableData read = TableData.Deserialize(TableWriter.Write(tables.All, [1, 2, 3]));
        foreach (var (before, after) in tables.All.Zip(read.All))
            foreach (var (first, second) in before.Rows.Zip(after.Rows))
                foreach (Column column in before.Type.Columns)
                    Assert.Equal(column.Field.GetValue(first), column.Field.GetValue(second));

        // The small ranges make zeros, empty texts and empty lists common, which are the values a
        // writer could confuse with missing ones. "ä" is one char but two bytes in UTF-8, so it
        // tells the two lengths apart.
        object Any(Column column) => (column.Kind, column.IsList) switch
        {
            (CellKind.Int, false) => random.Next(3) - 1,
            (CellKind.Float, false) => random.Next(3) * 0.1f,
            (CellKind.Text, false) => new[] { "", "ä", "two words" }[random.Next(3)],
            (CellKind.Int, true) => new int[random.Next(4)],
            (CellKind.Float, true) => new float[random.Next(4)],
            _ => Enumerable.Repeat("x", random.Next(4)).ToArray(),
        };
    }

    public sealed class PartDefine
    {
        public int ID;
        public bool isOpen;
    }

    public sealed class AnyDefine
    {
        public int ID;
        public long big;
        public uint plain;
        public ulong bigPlain;
        public WeaponGrade grade;
        public bool[] flags = [];
        public PartDefine part = new();
    }

    [Fact]
    public void ColumnsMayHoldEveryKindOfValue()
    {
        // The tags number the fields in the order AnyDefine declares them. A long is its low half,
        // then its high half, so -2 and -1 together are -2. The nested part has a length of its
        // own: 4 + 4 for ID and 4 + 1 for isOpen make 13.
        byte[] fields = [
            .. Int(0x10000), .. Int(1), .. Int(0x20001), .. Int(-2), .. Int(-1), .. Int(0x30002), .. Int(-1), .. Int(0x40003), .. Int(-1), .. Int(-1),
            .. Int(0x80004), .. Int(3), .. Int(0x70005), 1, .. Int(0x70005), 0, .. Int(0x90006), .. Int(13), .. Int(0x10000), .. Int(7), .. Int(0x70001), 1];
        byte[] file = File([.. Row(0, fields), .. Int(-1)]);
        Table<AnyDefine> table = new();
        TableReader.Read(file, [table]);
        AnyDefine row = table[0];
        Assert.Equal((-2L, uint.MaxValue, ulong.MaxValue, WeaponGrade.S), (row.big, row.plain, row.bigPlain, row.grade));
        Assert.Equal([true, false], row.flags);
        Assert.Equal((7, true), (row.part.ID, row.part.isOpen));
        Assert.Equal(file, TableWriter.Write([table]));
    }

    /// <summary>
    /// The first search for weapon -3 comes before anyone listens and leaves no message. Level 7 is
    /// looked up twice, with and without a fallback, but is reported once.
    /// </summary>
    [Fact]
    public void AMissingRowGivesTheDefaultAndIsToldToWhoListens()
    {
        TableData tables = new();
        List<string> heard = [];
        Assert.Null(tables.GetWeaponByid(-3));
        tables.TableLogger.Add(heard.Add);
        LevelDefine other = new();
        Assert.Same(other, tables.GetLevelByID(7, other));
        Assert.Null(tables.GetLevelByID(7));
        Assert.Null(tables.GetWeaponByid(-3));
        Assert.Equal(["GetLevelByID failed, ID: 7", "GetWeaponByid failed, id: -3"], heard);
    }

    [Fact]
    public void DamagedFilesAreRefusedAndNeverBreakTheReader() => Damage(3_000);

    [Fact, Trait("Category", "Slow")]
    public void AHundredThousandDamagedFilesAreRefused() => Damage(100_000);

    // Half of them get a digest that fits, so that the rows themselves are tried.
    private static void Damage(int count)
    {
        TableData tables = new();
        tables.Level.Add(1, new LevelDefine { ID = 1, escapePointList = ["1,2,3", "4,5,6"], beastPool = [1, 2, 3], windMin = 1 });
        tables.Language.Add(1, new LanguageDefine { id = 1, en = "Hello", de = "Hallo" });
        tables.Weapon.Add(1, new WeaponDefine { id = 1, name = "Rifle", muzzleProperties = [1, 2] });
        byte[] good = TableWriter.Write(tables.All);
        Random random = new(5);
        for (int i = 0; i < count; i++)
        {
            // The remainder by 3 picks the damage: a file cut short, single bytes only, or a
            // random tail. The remainder by 2 picks the new digest, so each kind of damage is
            // tried with and without one.
            byte[] file = i % 3 == 0 ? good[..random.Next(good.Length)] : (byte[])good.Clone();
            if (i % 3 == 2)
                random.NextBytes(file.AsSpan(random.Next(file.Length)));
            for (int hits = random.Next(1, 6); hits > 0 && file.Length > 0; hits--)
                file[random.Next(file.Length)] = (byte)random.Next(256);
            bool sealedAgain = i % 2 == 0 && file.Length > TableFormat.HeaderLength;
            if (sealedAgain)
            {
                // The first 50 bytes end just before the digest's 32 characters, so this restores
                // the rest of the header.
                good.AsSpan(0, 50).CopyTo(file);
                System.Text.Encoding.ASCII.GetBytes(Convert.ToHexStringLower(MD5.HashData(file.AsSpan(TableFormat.HeaderLength)))).CopyTo(file, 50);
            }
            try
            {
                TableData.Deserialize(file);
                // A hit may write the value that was already there, so an unsealed file may be
                // read if it still equals the good one.
                Assert.True(sealedAgain || file.AsSpan().SequenceEqual(good), "a damaged file was taken for a good one");
            }
            catch (InvalidDataException)
            {
            }
        }
    }
}
