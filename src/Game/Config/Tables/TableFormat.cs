namespace Windage.Config.Tables;

/// <summary>
/// Marks of the table file. It begins with a text "TT", a version, a build id and the digest of all that follows:
/// rows, each behind a tag that names its table. Numbers are little-endian, texts are UTF-8 behind their length in bytes.
/// </summary>
public static class TableFormat
{
    public const string FileMark = "TT";
    public const int Version = 4;

    public const int HeaderLength = 82;

    /// <summary>Ends the rows. What follows is covered by the digest and not read.</summary>
    public const int EndTag = -1;

    /// <summary>Stands before each value: its kind, and its place among the columns, or among the tables.</summary>
    public static int TagOf(CellKind kind, int index) => (int)kind << 16 | index;
}
