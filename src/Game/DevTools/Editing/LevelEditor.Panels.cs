using System.Globalization;
using System.Numerics;
using System.Reflection;
using Windage.Engine.Assets;
using Windage.Engine.Ui;
using Column = Windage.Config.Tables.Column;

namespace Windage.DevTools.Editing;

// What can be put in, at the left, and the cells of what is chosen, at the right.
public sealed partial class LevelEditor
{
    private static readonly string[] FirstOfTarget = ["Life", "Value", "Attrib", "fakeTarget", "Scale", "SelfScale", "MoveSpeed", "AttackWeight", "EscapeWeight", "RouteType", "BirdID", "CtrlAniStartDelay", "Child", "cNode"];
    private static readonly string[] FirstOfLevel = ["fov", "windMin", "windMax", "windChange", "fittedWeapon", "hpCoefficient", "roundTargetIds", "timeTargetPrice", "AttributeTypeData", "AttributeValueData", "NoEntryAttributeValueData", "HumanLocalPosition", "shadowPlane"];

    private readonly List<TextField> fields = [];

    [Child("Shelf/Search")] public TextField Search { get; set; } = null!;
    [Child("Shelf/Choices")] public ScrollView Choices { get; set; } = null!;
    [Child("Row/About")] public Label About { get; set; } = null!;
    [Child("Row/Cells")] public ScrollView Cells { get; set; } = null!;

    private bool IsTyping => Search.IsFocused || fields.Exists(static each => each.IsFocused);

    /// <summary>Each model that the tables know, with the values of its first row.</summary>
    private void MakeShelf()
    {
        foreach (TargetDataDefine row in Tables.TargetData.Where(static row => row.ResourceName.Length > 0).DistinctBy(static row => row.ResourceName).OrderBy(static row => row.Type == -1).ThenBy(static row => row.ResourceName, StringComparer.OrdinalIgnoreCase))
        {
            SceneObject choice = Resources.Load<Template>("DevTools/EditorChoice")!.Instantiate(Choices.Content);
            choice.Name = row.ResourceName;
            choice["Text"].Require<Label>().Text = row.ResourceName;
            choice.Require<Button>().Clicked += () => Place(row);
        }
    }

    private void FilterShelf()
    {
        foreach (SceneObject choice in Choices.Content.Children)
            choice.Active = choice.Name.Contains(Search.Text, StringComparison.OrdinalIgnoreCase);
    }

    private void ShowChosen()
    {
        fields.Clear();
        for (int i = Cells.Content.ChildCount - 1; i >= 0; i--)
            Cells.Content.Child(i).DestroyNow();
        if (chosen is { } target)
        {
            TargetDataDefine row = target.m_targetData;
            string others = string.Join(", ", LevelRows.SharedWith(Tables, Level, row.ID));
            float metres = MetresTo(target);
            About.Text = string.Create(CultureInfo.InvariantCulture, $"{row.ResourceName}  {row.ID}\n[gold]{metres:0.#} m[/]   wind up to {WindManager.DriftOf(Level.windMax, metres):0.##} m{(others.Length > 0 ? $"\n[red]also in level {others}[/]" : "")}");
            AddCells(Tables.TargetData, row, FirstOfTarget);
        }
        else
        {
            About.Text = $"{stage.Targets.Count} targets, {LevelRows.Targets(Tables, Level).Sum(static row => row.fakeTarget == 0 ? row.Value : 0)} points in all";
            if (Tables.GetChallengeDataByID(Level.ID) is { } entry)
                AddCells(Tables.ChallengeData, entry, ["ConstraintType", "ConstraintValue", "Condition"], all: false);
            if (Tables.GetFieldDataByID(Level.ID) is { } field)
                AddCells(Tables.FieldData, field, ["FieldShapeID"], all: false);
            AddCells(Tables.Level, Level, FirstOfLevel);
        }
        Cells.Normalized = new Vector2(0, 1);
        MarkChosen();
    }

    private void AddCells(Table table, object row, string[] first, bool all = true)
    {
        foreach (Column column in first.Select(name => Array.Find(table.Type.Columns, column => column.Name == name)!).Concat(all ? table.Type.Columns.Where(column => column != table.Type.Key && !first.Contains(column.Name)) : []))
        {
            string[] choices = ChoicesOf(column), entries = [.. choices.Select(static choice => choice.Split(' ')[0])];
            SceneObject cell = Resources.Load<Template>(choices.Length > 0 ? "DevTools/EditedChoice" : "DevTools/EditedCell")!.Instantiate(Cells.Content);
            cell["Name"].Require<Label>().Text = column.Name;
            string before = CellText.Write(column.Field.GetValue(row)!);
            if (choices.Length > 0)
            {
                DropDown list = cell["Value"].Require<DropDown>();
                (list.Options, list.Chosen) = (choices, Array.IndexOf(entries, before));
                list.Changed += place => Enter(table, row, column, entries[place]);
                continue;
            }
            TextField typed = cell["Value"].Require<TextField>();
            typed.Text = before;
            typed.Entered += text =>
            {
                if (text != before && !Enter(table, row, column, text))
                    typed.Text = before;
            };
            fields.Add(typed);
        }
    }

    /// <summary>What a cell may say, each as "value name"; none where anything may stand.</summary>
    private static string[] ChoicesOf(Column column) => column.Name switch
    {
        nameof(FieldDataDefine.FieldShapeID) => [.. Tables.FieldShapeData.Select(static shape => $"{shape.ID} {shape.ResourceName.Replace("Bake_", "")}")],
        nameof(TargetDataDefine.BirdID) => ["0 no bird", .. Tables.BirdInfo.Select(static bird => $"{bird.ID} kind of flight")],
        _ when column.Field.GetCustomAttribute<ValueOfAttribute>() is { } rule => [.. Enum.GetValues(rule.Enumeration).Cast<object>().Select(static value => $"{Convert.ToInt32(value, CultureInfo.InvariantCulture)} {value}")],
        _ => [],
    };

    /// <summary>False, and nothing changed, when the column can't hold that.</summary>
    private bool Enter(Table table, object row, Column column, string text)
    {
        object? value = text.Length == 0 ? column.Field.GetValue(table.NewRow()) : CellText.Parse(column, text);
        if (value is null)
        {
            Said.Text = $"[red]{column.Name} is '{text}', not {CellText.Wanted(column)}[/]";
            return false;
        }
        object trial = EditedTables.CopyOf(table, row);
        column.Field.SetValue(trial, value);
        if (TableCheck.ProblemOf(Tables, column, trial) is { } problem)
        {
            Said.Text = $"[red]{column.Name} {problem}[/]";
            return false;
        }
        Edited.Begin();
        Edited.Change(table, row, copy => column.Field.SetValue(copy, value));
        Said.Text = "";
        if (table == Tables.FieldData)
            goTo = Kept.Value.Level;
        else
            Rebuild(chosen?.m_targetData.ID ?? 0);
        return true;
    }
}
