/*
 * Fills the two side panels. The shelf is made once from the tables, and a click on a choice hands
 * its row to the TargetHand for placing. The other panel follows the chosen target: ShowChosen
 * fills the form with its row, or with the rows of the level when nothing is chosen, and then has
 * the marks in the field redrawn.
 */
using System.Globalization;

namespace Windage.DevTools.Editing;

// What can be put in, at the left, and the cells of what is chosen, at the right.
public sealed partial class LevelEditor
{
    private static readonly string[] FirstOfTarget = ["Life", "Value", "Attrib", "fakeTarget", "Scale", "SelfScale", "MoveSpeed", "AttackWeight", "EscapeWeight", "RouteType", "BirdID", "CtrlAniStartDelay", "Child", "cNode"];
    private static readonly string[] FirstOfLevel = ["fov", "windMin", "windMax", "windChange", "fittedWeapon", "hpCoefficient", "roundTargetIds", "timeTargetPrice", "AttributeTypeData", "AttributeValueData", "NoEntryAttributeValueData", "HumanLocalPosition", "shadowPlane"];

    private RowForm form = null!;

    [Child("Shelf/Search")] public TextField Search { get; set; } = null!;
    [Child("Shelf/Choices")] public ScrollView Choices { get; set; } = null!;
    [Child("Row/About")] public Label About { get; set; } = null!;
    [Child("Row/Cells")] public ScrollView Cells { get; set; } = null!;

    /// <summary>
    /// While this holds, Tick keeps the camera still and skips the keys, so that typed letters
    /// don't fly or remove anything.
    /// </summary>
    private bool IsTyping => Search.IsFocused || Number.IsFocused || form.IsTyping;

    /// <summary>Each model that the tables know, with the values of its first row, and animals that none of them has yet.</summary>
    private void MakeShelf()
    {
        // DistinctBy keeps the first row of each name. False sorts before true, so rows of type -1
        // come last, and each group is sorted by name without regard to case.
        foreach (TargetDataDefine row in Tables.TargetData.Where(static row => row.ResourceName.Length > 0).DistinctBy(static row => row.ResourceName).Concat(LevelRows.NewAnimals(Tables)).OrderBy(static row => row.Type == -1).ThenBy(static row => row.ResourceName, StringComparer.OrdinalIgnoreCase))
        {
            SceneObject choice = Resources.Load<Template>("DevTools/EditorChoice")!.Instantiate(Choices.Content);
            choice.Name = row.ResourceName;
            choice["Text"].Require<Label>().Text = row.ResourceName;
            choice.Require<Button>().Clicked += () => hand.Place(row);
        }
    }

    private void ShowLevel()
    {
        // The rows of these tables share the level's ID. One that is missing is left out of the
        // form.
        if (Tables.GetChallengeDataByID(Level.ID) is { } entry)
            form.Add(Tables.ChallengeData, entry, ["ConstraintType", "ConstraintValue", "Condition"], all: false);
        if (Tables.GetLevelConditionByID(Level.ID) is { } hunt)
            form.Add(Tables.LevelCondition, hunt, ["NumberList", "TargetList", "LocationList", "TimeLimit", "AlertTime", "MissAlarm", "ChargeEvery", "MustLive", "LevelTitle", "LevelInfo"], all: false);
        if (Tables.GetFieldDataByID(Level.ID) is { } field)
            form.Add(Tables.FieldData, field, ["FieldShapeID"], all: false);
        form.Add(Tables.Level, Level, FirstOfLevel);
    }

    /// <summary>
    /// Also called in each tick while a target is held, so that the distance and the drift follow
    /// the drag.
    /// </summary>
    private void Describe(TargetObject target)
    {
        TargetDataDefine row = target.m_targetData;
        string others = string.Join(", ", LevelRows.SharedWith(Tables, Level, row.ID));
        float metres = MetresTo(target);
        About.Text = string.Create(CultureInfo.InvariantCulture, $"{row.ResourceName}  {row.ID}\n[gold]{metres:0.#} m[/]   wind carries a shot up to {WindManager.DriftOf(Level.windMax, metres):0.##} m{(others.Length > 0 ? $"\n[red]also in level {others}[/]" : "")}");
    }

    private void FilterShelf()
    {
        // Goes by the object names that MakeShelf gave. With nothing typed each choice stays
        // visible.
        foreach (SceneObject choice in Choices.Content.Children)
            choice.Active = choice.Name.Contains(Search.Text, StringComparison.OrdinalIgnoreCase);
    }

    private void ShowChosen()
    {
        // Needs form and stage, so OnStart makes both before it first chooses. The rows are added
        // inside the callbacks, which look them up when they run.
        if (chosen is { } target)
        {
            Describe(target);
            form.Show($"{target.m_targetData.ID}", () => form.Add(Tables.TargetData, target.m_targetData, FirstOfTarget));
        }
        else
        {
            About.Text = $"{stage.Targets.Count} {(stage.Targets.Count == 1 ? "target" : "targets")}, worth [gold]{stage.Points}[/] points\nand 10 for each bullet left";
            form.Show("level", ShowLevel);
        }
        MarkChosen();
    }
}
