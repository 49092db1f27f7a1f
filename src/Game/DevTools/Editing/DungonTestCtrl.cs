/*
 * Edits one map at a time in two forms: as rows in EditedTables and as cell objects on the wall.
 * ShowMap goes from the tables to the wall and builds the cells anew, as after undo, redo, import
 * or a change of map. Keep goes the other way and writes the wall into the tables as one step. An
 * edit of a cell must therefore end in Keep, or the next ShowMap drops it. Export writes the
 * tables to the files, while Play needs no saving, since the edited tables are the loaded ones.
 */
using System.Globalization;
using Windage.Engine.Input;
using Windage.Modes.Dungeon;
using Windage.Ui.Menus.Pause;

namespace Windage.DevTools.Editing;

/// <summary>Lays out the dungeon's maps: cells are painted with their kind, dragged, connected, and the map is tried as a player meets it.</summary>
public sealed class DungonTestCtrl : Component, IDragged, IAnswersEscape
{
    private static readonly string[] TypeNames = ["rifle", "shotgun", "gun factory", "bullets", "boss battle"];

    /// <summary>
    /// Both hold the same cells, here by number and below in the order of drawing; whoever adds or
    /// removes one has to do it in both.
    /// </summary>
    private readonly Dictionary<int, DungonCellTestCtrl> cellDict = [];
    private readonly List<DungonCellTestCtrl> cellList = [];
    private readonly List<SceneObject> ways = [];
    private EditedTables edited = null!;
    private RowForm kindForm = null!;
    private SceneObject? played;
    /// <summary>
    /// A brush or editorInfoID of 0 means none. mCreateCellNum is the last number given out and
    /// starts anew with each ImportCell.
    /// </summary>
    private int mCreateCellNum, editorKindID, editorInfoID, optionIndex, brush, map = 1;
    private float offset;

    [Child("Page")] public SceneObject Page { get; set; } = null!;
    [Child("Page/Wall")] public SceneObject cellParent { get; set; } = null!;
    [Child("Page/Wall/Way")] public SceneObject wayTemplate { get; set; } = null!;
    [Child("Page/Editor")] public SceneObject cellEditor { get; set; } = null!;
    [Child("Page/Editor/Ok")] public Button okBtn { get; set; } = null!;
    [Child("Page/Editor/Cancel")] public Button cancelBtn { get; set; } = null!;
    [Child("Page/Editor/Delete")] public Button deletBtn { get; set; } = null!;
    [Child("Page/Editor/Type")] public DropDown typeDropDown { get; set; } = null!;
    [Child("Page/Editor/Kind")] public TextField kindIDInput { get; set; } = null!;
    [Child("Page/Editor/Open")] public TextField numberInput { get; set; } = null!;
    [Child("Page/Editor/Broken")] public TextField brokenInput { get; set; } = null!;
    [Child("Page/Editor/See")] public TextField seeInput { get; set; } = null!;
    [Child("Page/Editor/Title")] public Label Title { get; set; } = null!;
    [Child("Page/Row/Title")] public Label KindTitle { get; set; } = null!;
    [Child("Page/Kinds/Choices")] public ScrollView Kinds { get; set; } = null!;
    [Child("Page/Row/Cells")] public ScrollView KindCells { get; set; } = null!;
    [Child("Page/Bar")] public SceneObject Bar { get; set; } = null!;
    [Child("Page/Foot/Help")] public Label Help { get; set; } = null!;
    [Child("Page/Foot/Said")] public Label Said { get; set; } = null!;

    private TableData Tables => edited.Data;
    /// <summary>
    /// Looked up each time, because a change puts a copy in the row's place and EditedTables finds
    /// rows by reference: one held over would no longer be found.
    /// </summary>
    private DungonMapDefine Map => Tables.GetDungonMapByID(map)!;
    private bool IsTyping => kindForm.IsTyping || kindIDInput.IsFocused || numberInput.IsFocused || brokenInput.IsFocused || seeInput.IsFocused;

    protected override void OnCreated()
    {
        // Has to come first: EditedTables takes its picture of the saved state from csvData when
        // it is made.
        StartedGame.LoadTables();
        edited = new EditedTables(DataManager.Instance.csvData, LevelEditor.Folder);
        UnsavedRows.Watch(() => edited.IsChanged, () => edited.Save());
        kindForm = new RowForm(edited, KindCells, text => Said.Text = text, _ => ShowMap());
        cellEditor.Active = wayTemplate.Active = false;
        okBtn.Clicked += OnPressOkBtn;
        cancelBtn.Clicked += OnPressCancelBtn;
        deletBtn.Clicked += OnPressDeleteBtn;
        typeDropDown.Changed += OnDropDownChange;
        Bind("Before", () => Go(map - 1));
        Bind("After", () => Go(map + 1));
        Bind("New", () =>
        {
            CreateCell(0, isNew: true);
            Keep();
        });
        Bind("Import", Import);
        Bind("Export", Export);
        Bind("Play", Play);
        foreach (DungonKindsDefine kind in Tables.DungonKinds)
        {
            SceneObject choice = Resources.Load<Template>("DevTools/EditorChoice")!.Instantiate(Kinds.Content);
            choice["Text"].Require<Label>().Text = $"{kind.ID}  {(DungonType)kind.dungonType}{(kind.bossBox > 0 ? $" {kind.bossBox}" : "")}  {string.Join(' ', kind.dungonLevels)}";
            choice.Require<Button>().Clicked += () => TakeBrush(kind.ID);
        }
    }

    protected override void OnStart()
    {
        SceneUtils.SafeDestroy(Object.World.Scenes.FindComponent<SceneKeys>()?.Object);
        if (Screen.Width < Screen.Height)
            GameWindow.Reshape(LevelEditor.Wide);
        ShowMap();
    }

    /// <summary>Its own keys answer, unless the map is being played.</summary>
    void IAnswersEscape.Escape()
    {
        if (played)
            played.Get<DungonController>()?.Escape();
    }

    private void Bind(string button, Action press) => Bar.FindDeep(button)!.Require<Button>().Clicked += press;

    protected override void Tick()
    {
        // Stands before the check of Page, which is hidden during play, so that the same key leads
        // back.
        if (Keys.WasPressed(Key.F3))
            Play();
        kindForm.Tick();
        if (!Page.Active || IsTyping)
            return;
        if (Keys.IsDown(Key.Control) && Keys.WasPressed(Key.S))
            Export();
        else if (Keys.IsDown(Key.Control) && (Keys.WasPressed(Key.Z) ? edited.Undo() : Keys.WasPressed(Key.Y) && edited.Redo()))
            ShowMap();
        else if (Keys.WasPressed(Key.Escape))
        {
            brush = 0;
            ClosePanel();
        }
        if (Touches.Wheel != 0 && UiTouch.At(Touches.Mouse) is { } under && under.GetInParents<ScrollView>() is null)
            Scroll(cellParent.Rect!.Anchored.Y - Touches.Wheel * 120);
        Help.Text = brush > 0 ? $"[gold]{brush}[/]: click the cells that shall be of this kind   [gold]Esc[/] enough"
            : "drag a cell   with [gold]Shift[/] onto the one it opens   with [gold]Control[/] onto the one it breaks   click to edit   [gold]F3[/] play and back   [gold]Ctrl S Z Y[/]";
    }

    // ---- the map as a whole

    public void ImportCell(IReadOnlyList<int> mapContent, int height)
    {
        cellParent.Rect!.SizeDelta = cellParent.Rect.SizeDelta with { Y = height };
        foreach (DungonCellTestCtrl view in cellList)
            view.Object.DestroyNow();
        cellDict.Clear();
        cellList.Clear();
        // Numbers start at 1 again, so that the first entry of mapContent becomes cell 1, the
        // second cell 2, and each finds its row in DungonInfo.
        mCreateCellNum = editorKindID = editorInfoID = optionIndex = 0;
        typeDropDown.Options = [];
        foreach (int kind in mapContent)
            CreateCell(kind, isNew: false);
        ResortDepth();
    }

    public void CreateCell(int kindID, bool isNew)
    {
        const string path = "DevTools/DungonCellTest";
        if (Resources.Load<Template>(path) is not { } template)
        {
            Log.Error($"there is no template '{path}'");
            return;
        }
        DungonCellTestCtrl view = template.Instantiate(cellParent).Require<DungonCellTestCtrl>();
        view.Object.Name = $"DungonCell{++mCreateCellNum}";
        if (isNew)
            view.InitData(mCreateCellNum, this);
        else
            view.LoadData(mCreateCellNum, kindID, this);
        cellDict.Add(view.cellID, view);
        cellList.Add(view);
    }

    /// <summary>The rows of all cells, by number.</summary>
    public List<DungonInfoDefine> GetCellData() => [.. cellList.Select(static view => view.GetInfoData()).OrderBy(static row => row.ID)];

    /// <summary>The kinds by number, joined by "|". One that was taken away leaves a 0, or all behind it would move up.</summary>
    public string GetDungonMapInfo() => string.Join('|', Enumerable.Range(1, cellDict.Keys.DefaultIfEmpty(0).Max()).Select(id => cellDict.GetValueOrDefault(id)?.dungonKindID ?? 0));

    public int GetBackgroundHeight() => (int)GetBgHeight();
    public float GetBgHeight() => cellParent.Rect!.Size.Y;

    public void ResortDepth()
    {
        cellList.Sort(static (a, b) => a.sortIndex.CompareTo(b.sortIndex));
        foreach (DungonCellTestCtrl view in cellList)
        {
            // Taking each cell off and on again in sorted order renews their order among the
            // wall's children. The place is kept aside, so that it is the same whatever the change
            // of parent does to it.
            Vector2 place = view.Place;
            view.Object.SetParent(null);
            view.Object.SetParent(cellParent);
            view.Place = place;
        }
        ShowWays();
    }

    private void ShowMap()
    {
        Bar.FindDeep("Map")!.Require<Label>().Text = $"MAP {map}{(edited.IsChanged ? " *" : "")}";
        // Hidden before ImportCell, which ends in ShowWays: that one marks a cell and its breaks
        // only while the panel is open.
        cellEditor.Active = false;
        ImportCell(Map.mapContent, Map.backgroundHeight);
        Judge();
    }

    private void Go(int to)
    {
        if (!Tables.DungonMap.Has(to))
            return;
        map = to;
        ShowMap();
    }

    private void Judge() => Said.Text = DungeonRules.ProblemsOf(Tables, Map).FirstOrDefault() is { } problem ? $"[red]The map {problem}[/]" : "[lime]Every way leads to the last boss.[/]";

    /// <summary>Takes the map over into the tables, as one step.</summary>
    private void Keep()
    {
        // Begin stores the rows as they are, so it has to precede the changes; called later, undo
        // would come back to a half-changed map.
        edited.Begin();
        foreach (DungonInfoDefine row in GetCellData())
        {
            // Rows count for rewards and reports: a cell keeps its own, a new one follows those below it.
            if (Tables.DungonInfo.Has(row.ID))
            {
                // Five fields come from the wall, the others stay as in the old row. DungonInfo is
                // keyed by the cell's number alone, without the map, so cell 3 of another map gets
                // the same place and links.
                edited.Change(Tables.DungonInfo, Tables.GetDungonInfoByID(row.ID)!, copy =>
                    (copy.openNumber, copy.brokenNumber, copy.seeNumber, copy.posX, copy.posY) = (row.openNumber, row.brokenNumber, row.seeNumber, row.posX, row.posY));
                continue;
            }
            // Above rows with rowNum 1, 2 and 2 a new cell gets 3; with none below it gets 1.
            // Other rows aren't renumbered.
            row.rowNum = 1 + Tables.DungonInfo.Where(other => other.posY < row.posY).Select(static other => other.rowNum).DefaultIfEmpty(0).Max();
            edited.Add(Tables.DungonInfo, row);
        }
        // Cells 1, 2 and 4 of kinds 5, 3 and 7 give "5|3|0|7": the position in the list is the
        // cell's number.
        edited.Change(Tables.DungonMap, Map, copy => (copy.mapContent, copy.backgroundHeight) = ([.. GetDungonMapInfo().Split('|').Select(static kind => int.Parse(kind, CultureInfo.InvariantCulture))], GetBackgroundHeight()));
        Bar.FindDeep("Map")!.Require<Label>().Text = $"MAP {map} *";
        Judge();
    }

    private void Import()
    {
        if (edited.Reload() is { } problem)
        {
            Said.Text = $"[red]{problem}[/]";
            return;
        }
        ShowMap();
        // Set after ShowMap, whose Judge writes into the same label.
        Said.Text = "As the files have it.";
    }

    private void Export()
    {
        IReadOnlyList<string> problems = edited.Save();
        // After a failed save the rows still differ from the files, so the star stays.
        Bar.FindDeep("Map")!.Require<Label>().Text = $"MAP {map}{(problems.Count > 0 ? " *" : "")}";
        Said.Text = problems.Count == 0 ? "Saved. The next start plays it." : $"[red]Not saved:[/] {problems[0]}{(problems.Count > 1 ? $"   and {problems.Count - 1} more" : "")}";
    }

    /// <summary>The player's dungeon with this map, from the cell in the panel on; and back.</summary>
    private void Play()
    {
        Page.Active = !Page.Active;
        if (Page.Active)
        {
            SceneUtils.SafeDestroy(played);
            return;
        }
        Player player = Player.instance;
        // This changes Player.instance itself: its map, its passed cells and a round of at least
        // 1, all set before BuildDungon runs. The way back above only takes the canvas away.
        player.SetDungonRound(Math.Max(player.GetDungonRound(), 1));
        player.SetDungonMapID(map);
        player.ClearDungonPassedCells();
        DungonManager dungeon = DungonManager.Instance;
        dungeon.BuildDungon(refresh: true);
        // With the panel open on cell 7, that cell is finished and moved to; cell 1 or a closed
        // panel leaves the dungeon as built.
        if (cellEditor.Active && editorInfoID > 1)
        {
            dungeon.FinishBattleLevelCell(editorInfoID);
            dungeon.MoveTo(editorInfoID, 1);
        }
        played = Studio.Make("Prefabs/UI/DungonCanvas");
    }

    // ---- one cell

    /// <summary>A cell was pressed: it takes the kind that is painted with, or opens the panel.</summary>
    internal void Press(DungonCellTestCtrl view)
    {
        if (brush == 0)
        {
            OpenEditorPanel(view.cellID, view.dungonKindID, view.cellOpenNum, view.cellBrokenNum, view.cellSeeNum);
            return;
        }
        view.UpdateData(brush.ToString(CultureInfo.InvariantCulture), view.cellOpenNum, view.cellBrokenNum, view.cellSeeNum);
        Keep();
    }

    internal void Dropped(DungonCellTestCtrl view, DungonCellTestCtrl? on, bool breaks)
    {
        // The cell has already moved during the drag, so a drop on nothing or on itself adds no
        // link but still has to be sorted and kept.
        if (on is not null && on != view)
            view.Connect(on.cellID, breaks);
        ResortDepth();
        Keep();
    }

    public void OpenEditorPanel(int infoID, int kindID, string open, string broken, string see)
    {
        cellEditor.Active = true;
        (editorKindID, editorInfoID) = (kindID, infoID);
        // The drop-down counts from 0 and dungonType from 1: type 3 chooses entry 2, and types
        // above 5 are shown as the last, entry 4.
        if (kindID < 1)
            kindIDInput.Text = "";
        else if (Tables.DungonKinds.Has(kindID))
            (optionIndex, kindIDInput.Text) = (Math.Min(Tables.GetDungonKindsByID(kindID)!.dungonType, TypeNames.Length) - 1, kindID.ToString(CultureInfo.InvariantCulture));
        else
            Log.Error($"OpenEditorPanel: DungonKinds has no row {kindID}");
        (typeDropDown.Options, typeDropDown.Chosen) = (TypeNames, optionIndex);
        (numberInput.Text, brokenInput.Text, seeInput.Text) = (open, broken, see);
        Title.Text = $"CELL {infoID}";
        ShowWays();
    }

    private void OnPressOkBtn()
    {
        // An empty field is refused too. The panel stays open with its text, so that it can be put
        // right.
        if (!int.TryParse(kindIDInput.Text, CultureInfo.InvariantCulture, out int kind) || !Tables.DungonKinds.Has(kind))
        {
            Said.Text = $"[red]There is no kind '{kindIDInput.Text}'.[/]";
            Log.Error($"OnPressOkBtn: DungonKinds has no row '{kindIDInput.Text}'");
            return;
        }
        if (cellDict.GetValueOrDefault(editorInfoID) is not { } view)
            return;
        view.UpdateData(kindIDInput.Text, numberInput.Text, brokenInput.Text, seeInput.Text);
        // Keep reads the lists through Numbers, so unusable parts of the text don't reach the
        // tables. ClosePanel follows, and its ShowWays draws the new links.
        Keep();
        ClosePanel();
    }

    private void OnPressCancelBtn() => ClosePanel();

    private void OnPressDeleteBtn()
    {
        // The row in DungonInfo stays, as Keep only changes and adds. Other cells keep their links
        // to this one, and ShowWays passes over them.
        if (!cellDict.Remove(editorInfoID, out DungonCellTestCtrl? view))
            return;
        cellList.Remove(view);
        view.Object.DestroyNow();
        ClosePanel();
        Keep();
    }

    private void ClosePanel()
    {
        cellEditor.Active = false;
        editorKindID = editorInfoID = optionIndex = 0;
        typeDropDown.Options = [];
        ShowWays();
    }

    /// <summary>Takes the first kind of that type.</summary>
    private void OnDropDownChange(int index)
    {
        optionIndex = index;
        // Entry 2 looks for dungonType 3. Without such a kind the field keeps its text; either way
        // the cell changes only with Ok.
        if (Tables.DungonKinds.FirstOrDefault(kind => kind.dungonType == index + 1) is { } first)
            kindIDInput.Text = first.ID.ToString(CultureInfo.InvariantCulture);
    }

    private void TakeBrush(int kind)
    {
        brush = kind;
        KindTitle.Text = $"KIND {kind}";
        // The row is looked up inside the lambda, since an edit puts another object in its place.
        kindForm.Show($"{kind}", () => kindForm.Add(Tables.DungonKinds, Tables.GetDungonKindsByID(kind)!, []));
    }

    // ---- what opens what, and the wall

    internal void ShowWays()
    {
        // Counts the lines of this pass, of both colours. If the pass before needed 12 and this
        // one 9, the last 3 are hidden and kept for reuse.
        int used = 0;
        foreach (DungonCellTestCtrl view in cellList)
            view.Floor.Tint = cellEditor.Active && view.cellID == editorInfoID ? new Color(1, 0.7f, 0.3f) : Color.White;
        foreach (DungonCellTestCtrl view in cellList)
        {
            foreach (int to in DungonCellTestCtrl.Numbers(view.cellOpenNum))
                Show(view, to, new Color(1, 0.85f, 0.45f));
            if (cellEditor.Active && view.cellID == editorInfoID)
                foreach (int to in DungonCellTestCtrl.Numbers(view.cellBrokenNum))
                    Show(view, to, new Color(1, 0.35f, 0.3f));
        }
        for (int i = used; i < ways.Count; i++)
            ways[i].Active = false;

        void Show(DungonCellTestCtrl from, int id, Color color)
        {
            // An id may name a cell that was deleted or has no kind: no line is drawn to it, nor
            // from a cell without a kind.
            if (cellDict.GetValueOrDefault(id) is not { dungonKindID: > 0 } to || from.dungonKindID < 1)
                return;
            if (used == ways.Count)
                ways.Add(wayTemplate.Instantiate(wayTemplate.Parent));
            SceneObject way = ways[used++];
            // From (0, 0) to (300, 400) the distance is 500, so the line is 390 long, lies at
            // (150, 263) and is turned by about 53 degrees. Cells close together still get a
            // length of 10.
            Vector2 along = to.Place - from.Place;
            way.Active = true;
            (way.Rect!.Anchored, way.Rect.SizeDelta) = ((from.Place + to.Place) / 2 + new Vector2(0, 63), new Vector2(Math.Max(along.Length() - 110, 10), 16));
            way.LocalEuler = new Vector3(0, 0, MathF.Atan2(along.Y, along.X) * Angles.ToDegrees);
            way["Line"].Require<Image>().Tint = way["End"].Require<Image>().Tint = color;
        }
    }

    internal Vector2 OnWall(Vector2 pixels) => cellParent.Rect!.FromScreen(pixels);

    /// <summary>
    /// With 1000 for the editor and 3000 for the wall, Y runs from -2200 to 80. Min is needed for a
    /// low wall: 600 would give a lower limit of 200, above 80, and Math.Clamp throws when its
    /// limits are crossed.
    /// </summary>
    private void Scroll(float to) => cellParent.Rect!.Anchored = new Vector2(0, Math.Clamp(to, Math.Min(Object.Rect!.Size.Y - 200 - GetBgHeight(), 0), 80));

    /// <summary>
    /// Measured against the editor's own rect, as the wall moves during the drag and would shift
    /// its own measure.
    /// </summary>
    void IDragged.OnBeginDrag(in Pointer pointer) => offset = cellParent.Rect!.Anchored.Y - Object.Rect!.FromScreen(pointer.Position).Y;
    void IDragged.OnDrag(in Pointer pointer) => Scroll(offset + Object.Rect!.FromScreen(pointer.Position).Y);
    void IDragged.OnEndDrag(in Pointer pointer) => offset = 0;
}
