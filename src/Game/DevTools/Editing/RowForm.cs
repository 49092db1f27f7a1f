using System.Globalization;
using System.Reflection;

namespace Windage.DevTools.Editing;

/// <summary>Cells of rows in a list, to be typed over or chosen. What a column can't hold is refused, and nothing changes.</summary>
/// <param name="say">Hears why.</param>
/// <param name="changed">Called after a cell of that table was changed.</param>
internal sealed class RowForm(EditedTables edited, ScrollView view, Action<string> say, Action<Table> changed)
{
    private readonly List<(TextField Field, Action Leave)> fields = [];
    private (TextField Field, Action Leave)? typed;
    private string shown = "";

    public bool IsTyping => fields.Exists(static each => each.Field.IsFocused);

    /// <summary>Each tick: what was typed counts as well when one goes on elsewhere without Enter.</summary>
    public void Tick()
    {
        var before = typed;
        int now = fields.FindIndex(static each => each.Field.IsFocused);
        typed = now < 0 ? null : fields[now];
        if (before is { } left && left.Field != typed?.Field)
            left.Leave();
    }

    /// <summary>Shows other cells; those of the same thing stay where they have been scrolled to.</summary>
    public void Show(string subject, Action add)
    {
        Vector2? place = subject == shown ? view.Content.Rect!.Anchored : null;
        fields.Clear();
        (typed, shown) = (null, subject);
        for (int i = view.Content.ChildCount - 1; i >= 0; i--)
            view.Content.Child(i).DestroyNow();
        add();
        if (place is { } kept)
            view.Content.Rect!.Anchored = kept;
        else
            view.Normalized = new Vector2(0, 1);
    }

    /// <param name="first">Columns that are wanted most.</param>
    /// <param name="all">The others follow them.</param>
    public void Add(Table table, object row, string[] first, bool all = true)
    {
        IEnumerable<Column> columns = first.Select(name => Array.Find(table.Type.Columns, column => column.Name == name)!);
        foreach (Column column in all ? columns.Concat(table.Type.Columns.Where(column => column != table.Type.Key && !first.Contains(column.Name))) : columns)
        {
            string[] choices = ChoicesOf(column), entries = [.. choices.Select(static choice => choice.Split(' ')[0])];
            SceneObject cell = Resources.Load<Template>(choices.Length > 0 ? "DevTools/EditedChoice" : "DevTools/EditedCell")!.Instantiate(view.Content);
            cell["Name"].Require<Label>().Text = column.Name;
            string before = CellText.Write(column.Field.GetValue(row)!);
            if (choices.Length > 0)
            {
                DropDown list = cell["Value"].Require<DropDown>();
                (list.Options, list.Chosen) = (choices, Array.IndexOf(entries, before));
                list.Changed += place => Enter(table, row, column, entries[place]);
                continue;
            }
            cell["Value/Means"].Require<Label>().Text = MeaningOf(column, row);
            TextField field = cell["Value"].Require<TextField>();
            field.Text = before;
            field.Entered += _ => Take();
            fields.Add((field, Take));

            void Take()
            {
                if (field.Text != before && !Enter(table, row, column, field.Text))
                    field.Text = before;
            }
        }
    }

    /// <summary>What a cell may say, each as "value name"; none where anything may stand.</summary>
    private string[] ChoicesOf(Column column) => column.Name switch
    {
        nameof(FieldDataDefine.FieldShapeID) => [.. edited.Data.FieldShapeData.Select(static shape => $"{shape.ID} {LandOf(shape.ResourceName)}")],
        _ when column.Field.GetCustomAttribute<ValueOfAttribute>() is { } rule => [.. Enum.GetValues(rule.Enumeration).Cast<object>().Select(static value => $"{Convert.ToInt32(value, CultureInfo.InvariantCulture)} {value}")],
        _ => [],
    };

    /// <summary>Which animals, or which words, the numbers in a cell stand for.</summary>
    private string MeaningOf(Column column, object row)
    {
        int[] keys = column.Field.GetValue(row) switch { int key => [key], int[] several => several, _ => [] };
        return column.Field.GetCustomAttribute<RowOfAttribute>() switch
        {
            TextIdAttribute => string.Join(", ", keys.Where(static key => key > 0).Select(static key => Texts.GetLanguage(key, ""))),
            { Table: nameof(TableData.TargetType) } => string.Join(", ", keys.Select(key => edited.Data.TargetType.Get(key)?.icon ?? "any")),
            _ => "",
        };
    }

    /// <summary>As its own file and the test scenes name it.</summary>
    private static string LandOf(string scene) =>
        Resources.Load<Template>($"Scenes/{scene}")?.Root.Children.SelectMany(static part => part.Children).Select(static child => child["place"]).FirstOrDefault(static place => place is not null) ?? scene;

    private bool Enter(Table table, object row, Column column, string text)
    {
        object? value = text.Length == 0 ? column.Field.GetValue(table.NewRow()) : CellText.Parse(column, text);
        if (value is null)
        {
            say($"[red]{column.Name} is '{text}', not {CellText.Wanted(column)}[/]");
            return false;
        }
        object trial = EditedTables.CopyOf(table, row);
        column.Field.SetValue(trial, value);
        if (TableCheck.ProblemOf(edited.Data, column, trial) is { } problem)
        {
            say($"[red]{column.Name} {problem}[/]");
            return false;
        }
        edited.Begin();
        edited.Change(table, row, copy => column.Field.SetValue(copy, value));
        say("");
        changed(table);
        return true;
    }
}
