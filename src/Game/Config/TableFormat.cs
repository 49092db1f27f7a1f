namespace Windage.Config;

/// <summary>
/// Marks of the table file. It begins with a text "TT", a version, a build id and the digest of all that follows:
/// rows, each behind a tag that names its table. Numbers are little-endian, texts are UTF-8 behind their length in bytes.
/// </summary>
public static class TableFormat
{
    public const string FileMark = "TT";
    public const int Version = 4;
    public const string BuildId = "d41d8cd98f00b204e9800998ecf8427e";

    public const int HeaderLength = 82;

    public const int IntKind = 1, FloatKind = 5, TextKind = 6, RowKind = 10;

    /// <summary>Ends the rows. What follows is covered by the digest and not read.</summary>
    public const int EndTag = -1;

    public static int RowTag(int table) => RowKind << 16 | table;
}
