namespace Windage.Config.Tables;

/// <summary>A rule on the cells of a column, declared on the row's field and tested whenever the tables are built.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public abstract class CellRule : Attribute;

/// <summary>Each number in the cell is the key of a row of that table; 0 and -1 name none.</summary>
/// <param name="separators">Splits a text that holds several keys.</param>
public class RowOfAttribute(string table, string separators = "") : CellRule
{
    public string Table { get; } = table;
    public string Separators { get; } = separators;

    /// <summary>0 and less are mistakes too.</summary>
    public bool Required { get; init; }

    /// <summary>Only this part of an entry "a:b:c" is a key, counted from 0; -1 takes all of the entry.</summary>
    public int Part { get; init; } = -1;
}

/// <summary>The number is the id of a text for the player, in a row or in a call.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Parameter)]
public sealed class TextIdAttribute() : RowOfAttribute("Language");

/// <summary>Words for the player, which the table of texts holds in every language.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Parameter)]
public sealed class PhraseAttribute : CellRule;

public enum AssetKindName { Template, Sprite, Sound, Scene }

/// <summary>The text names an asset, or several joined by "|"; empty and "none" name nothing.</summary>
public abstract class NamesAssetAttribute(AssetKindName kind, string path) : CellRule
{
    public AssetKindName Kind { get; } = kind;

    /// <summary>The asset's path, with {0} for the cell.</summary>
    public string Path { get; } = path;

    /// <summary>Holds only for rows whose other field has this value, written as "field=value" or "field!=value".</summary>
    public string When { get; init; } = "";
}

public sealed class NamesTemplateAttribute(string path = "{0}") : NamesAssetAttribute(AssetKindName.Template, path);
public sealed class NamesSpriteAttribute(string path = "{0}") : NamesAssetAttribute(AssetKindName.Sprite, path);
public sealed class NamesSoundAttribute(string path = "{0}") : NamesAssetAttribute(AssetKindName.Sound, path);
public sealed class NamesSceneAttribute(string path = "{0}") : NamesAssetAttribute(AssetKindName.Scene, path);

/// <summary>Each number of the cell lies between these two, both included.</summary>
public sealed class InRangeAttribute(double least, double most) : CellRule
{
    public double Least { get; } = least;
    public double Most { get; } = most;
}

/// <summary>The number is a value of that enumeration.</summary>
public sealed class ValueOfAttribute(Type enumeration) : CellRule
{
    public Type Enumeration { get; } = enumeration;
}

/// <summary>A list has exactly so many entries; in a text, and in each text of a list, so many numbers stand joined by the separator. An empty cell is fine unless required.</summary>
public sealed class NumbersAttribute(int count, char separator = ',') : CellRule
{
    public int Count { get; } = count;
    public char Separator { get; } = separator;
    public bool Required { get; init; }

    /// <summary>Splits a text that holds several such entries.</summary>
    public string Entries { get; init; } = "";
}

/// <summary>No number is below the one before it: a range from its least to its greatest, prices that grow.</summary>
public sealed class RisesAttribute : CellRule;

/// <summary>The list has as many entries as another list of the row.</summary>
public sealed class AsLongAsAttribute(string field) : CellRule
{
    public string Field { get; } = field;
}
