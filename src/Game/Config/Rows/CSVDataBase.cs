namespace Windage.Config.Rows;

/// <summary>A row of a sheet that belongs to the makers' tools, not to the game's tables. Its columns are marked.</summary>
public abstract class CSVDataBase;

/// <summary>Marks a column of such a sheet.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class CSVInfoAttribute : Attribute
{
    public bool IsExport { get; init; } = true;

    /// <summary>What the sheet says of it below its name.</summary>
    public string Description { get; init; } = "";
}
