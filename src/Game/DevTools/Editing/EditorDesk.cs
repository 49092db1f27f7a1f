using Windage.Engine.Navigation;

namespace Windage.DevTools.Editing;

/// <summary>What lasts from one visit of the level editor to the next, with a battle between them: the tables, and where one was.</summary>
internal sealed class EditorDesk
{
    private static readonly PerGame<EditorDesk> Kept = new(static () => new EditorDesk());

    public static EditorDesk Current => Kept;

    public EditedTables? Edited { get; private set; }
    public int Level { get; private set; } = 1;

    /// <summary>The one that was chosen; 0 for none.</summary>
    public int Target { get; set; }
    public (Vector3 Place, Quaternion View)? Eye { get; set; }
    public float Speed { get; set; } = 60;

    /// <summary>The window was given room for the panels; a battle gets it back as players have it.</summary>
    public bool IsWidened { get; set; }

    /// <summary>Takes up a level. One that there isn't yet is made when it follows the last of its kind.</summary>
    /// <returns>What there is to say about it.</returns>
    public string TakeUp(int level)
    {
        TableData tables = DataManager.Instance.csvData;
        if (Edited?.Data != tables)
        {
            Edited = new EditedTables(tables, LevelEditor.Folder);
            UnsavedRows.Watch(() => LevelRows.IsWorthSaving(Edited, Level), SaveAndLeave);
        }
        if (level != Level && tables.Level.Has(level))
            LevelRows.ForgetEmpty(Edited, Level);
        string said = "";
        if (!tables.Level.Has(level))
        {
            Edited.Begin();
            said = LevelRows.Create(Edited, level) ? $"Level {level} is new, and like the one before it, but without targets: put some in." : $"There is no level {level}, and none before it to begin from.";
            level = tables.Level.Has(level) ? level : Level;
        }
        if (Level != level)
            (Level, Target) = (level, 0);
        return said;
    }

    /// <returns>What keeps it from being saved; nothing once it is.</returns>
    public IReadOnlyList<string> Save() => Edited!.Save(result =>
    {
        if (result.Tables.GetLevelByID(Level) is { } level && Ground.Current is { } ground)
            WayRules.Check(result, level, ground);
    });

    /// <summary>The last level may have been looked at only: without a target nothing could be saved with it.</summary>
    private IReadOnlyList<string> SaveAndLeave()
    {
        LevelRows.ForgetEmpty(Edited!, Level);
        GoBackIfGone();
        return Save();
    }

    /// <summary>To the level before, when this one was new and has been taken back.</summary>
    public bool GoBackIfGone()
    {
        if (Edited!.Data.Level.Has(Level))
            return false;
        (Level, Target) = (Level - 1, 0);
        return true;
    }
}
