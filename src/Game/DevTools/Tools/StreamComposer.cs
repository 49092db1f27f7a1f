using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Windage.DevTools.Tools;

/// <summary>Reads tables that are one run of cells between ";". Their rows are classes named TableHeader_NAME, whose properties are the columns.</summary>
public static class StreamComposer
{
    public static object? Compose(string name, Stream stream)
    {
        using StreamReader reader = new(stream);
        return Compose(name, reader.ReadToEnd());
    }

    /// <summary>A dictionary of the rows by their ID; none when no class has that name. Cells left over at the end don't count.</summary>
    public static object? Compose(string name, string data)
    {
        if (typeof(StreamComposer).Assembly.GetType($"{typeof(StreamComposer).Namespace}.TableHeader_{name}") is not { } type)
            return null;
        PropertyInfo[] columns = [.. type.GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly).OrderBy(static column => column.MetadataToken)];
        PropertyInfo key = columns.Single(static column => column.Name == "ID");
        IDictionary rows = (IDictionary)Activator.CreateInstance(typeof(Dictionary<,>).MakeGenericType(key.PropertyType, type))!;
        string[] cells = data.Split(';');
        for (int at = 0; at + columns.Length <= cells.Length; at += columns.Length)
        {
            object row = Activator.CreateInstance(type)!;
            for (int i = 0; i < columns.Length; i++)
                columns[i].SetValue(row, ConvertStringToTypeInstance(columns[i].PropertyType, cells[at + i]));
            rows.Add(key.GetValue(row)!, row);
        }
        return rows;
    }

    public static object ConvertStringToTypeInstance(Type type, string data)
    {
        try
        {
            return type.IsEnum ? Enum.Parse(type, data) : Convert.ChangeType(data, type, CultureInfo.InvariantCulture);
        }
        catch (FormatException e)
        {
            throw new InvalidOperationException($"{type.Name} : empty table column", e);
        }
    }
}

/// <summary>Texts by their numbers, as translators send them back.</summary>
public sealed class TableHeader_Texts
{
    public int ID { get; set; }
    public string Text { get; set; } = "";
}
