/*
 * Shows one cell of the dungeon's map and holds its number, kind, place and links until the editor
 * puts them into the tables. InitData fills a new cell and LoadData one from the tables, both
 * through UpdateData, which derives the icon and the labels. Presses and drags end in calls to
 * canvasCtrl, which reads the cell back with GetInfoData, so nothing here writes to the tables.
 * canvasCtrl has to be set before input arrives.
 */
using System.Globalization;
using Windage.Engine.Input;

namespace Windage.DevTools.Editing;

/// <summary>A cell of the dungeon's map while it is laid out: dragged where it shall lie, with Shift or Control to the cell that it opens or breaks.</summary>
[Requires(typeof(Button))]
public sealed class DungonCellTestCtrl : Component, IDragged
{
    private const int FirstBossIcon = 4;

    /// <summary>
    /// From the finger to the cell's place, so that the cell doesn't jump under the finger when a
    /// drag begins.
    /// </summary>
    private Vector2 offset;
    private bool isDragged;
    private int droppedAt;

    [Child("Icon")] public Image Icon { get; set; } = null!;
    [Child("Floor")] public Image Floor { get; set; } = null!;
    [Child("Kind")] public Label dungonKindStr { get; set; } = null!;
    [Child("Index")] public Label cellIndexStr { get; set; } = null!;

    /// <summary>Rifle, shotgun, weapons, bullets, then the bosses.</summary>
    public Sprite[] kindIcons { get; set; } = [];

    [Hidden] public DungonTestCtrl canvasCtrl { get; private set; } = null!;
    [Hidden] public int dungonKindID { get; private set; }
    [Hidden] public int cellID { get; private set; }
    [Hidden] public string cellOpenNum { get; private set; } = "";
    [Hidden] public string cellBrokenNum { get; private set; } = "";
    [Hidden] public string cellSeeNum { get; private set; } = "";

    /// <summary>Those higher up are drawn first.</summary>
    [Hidden] public int sortIndex { get; private set; }

    [Hidden]
    public Vector2 Place
    {
        get => Object.Rect!.Anchored;
        set
        {
            Object.Rect!.Anchored = new Vector2(MathF.Round(value.X), MathF.Round(value.Y));
            // Y is negated: a cell at y 300 gets -300 and sorts before one at y 100, which gets
            // -100.
            sortIndex = (int)MathF.Round(-value.Y);
        }
    }

    protected override void OnCreated() => Require<Button>().Clicked += OnPressBtn;

    /// <summary>A new one, empty, at the lower end.</summary>
    public void InitData(int cellID, DungonTestCtrl canvas)
    {
        (this.cellID, canvasCtrl) = (cellID, canvas);
        UpdateData("", "", "", "");
        Place = new Vector2(0, 100);
    }

    /// <summary>As the tables have it.</summary>
    public void LoadData(int cellID, int kindID, DungonTestCtrl canvas)
    {
        (this.cellID, canvasCtrl) = (cellID, canvas);
        DungonInfoDefine row = DataManager.Instance.csvData.GetDungonInfoByID(cellID) ?? new();
        UpdateData(kindID < 1 ? "" : kindID.ToString(CultureInfo.InvariantCulture), Join(row.openNumber), Join(row.brokenNumber), Join(row.seeNumber));
        Place = new Vector2(row.posX, row.posY);
    }

    /// <summary>Lists are ids joined by "|".</summary>
    public void UpdateData(string kindID, string open, string broken, string see)
    {
        (cellOpenNum, cellBrokenNum, cellSeeNum) = (open, broken, see);
        dungonKindID = int.TryParse(kindID, CultureInfo.InvariantCulture, out int kind) ? kind : 0;
        DungonKindsDefine? row = dungonKindID > 0 ? DataManager.Instance.csvData.GetDungonKindsByID(dungonKindID) : null;
        // -1 stands for no icon, for an unknown kind as for Born. A bossBox of 2 gives 4 + 2 - 1 =
        // 5; without a boss, dungonType 3 gives 2.
        int icon = row is null or { dungonType: (int)DungonType.Born } ? -1 : row.bossBox > 0 ? FirstBossIcon + row.bossBox - 1 : row.dungonType - 1;
        // As uint, -1 is larger than any length, so one comparison refuses both ends.
        Icon.Object.Active = (uint)icon < (uint)kindIcons.Length;
        if (Icon.Object.Active)
            Icon.Sprite = kindIcons[icon];
        Object.GetOrAdd<UiGroup>().Grey = dungonKindID > 0 ? 0 : 1;
        Object.GetOrAdd<UiGroup>().Alpha = dungonKindID > 0 ? 1 : 0.5f;
        dungonKindStr.Text = kindID;
        cellIndexStr.Text = cellID.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// rowNum is left out: Keep sets it for new rows, and those in the table keep theirs.
    /// </summary>
    public DungonInfoDefine GetInfoData() => new()
    {
        ID = cellID, openNumber = Numbers(cellOpenNum), brokenNumber = Numbers(cellBrokenNum), seeNumber = Numbers(cellSeeNum), posX = Place.X, posY = Place.Y,
    };

    public int GetCellID() => cellID;
    public int GetDungonKindID() => dungonKindID;

    /// <summary>Adds a cell to those that this one opens, or breaks, or takes it out again.</summary>
    public void Connect(int to, bool breaks)
    {
        // From "3|7", the id 5 makes "3|5|7" and the id 3 leaves "7". Only the cell changes here;
        // the caller has to Keep it.
        string before = breaks ? cellBrokenNum : cellOpenNum;
        int[] ids = Numbers(before);
        string after = Join(ids.Contains(to) ? [.. ids.Where(id => id != to)] : [.. ids.Append(to).Order()]);
        UpdateData(dungonKindStr.Text, breaks ? cellOpenNum : after, breaks ? after : cellBrokenNum, cellSeeNum);
    }

    /// <summary>
    /// Empty parts, text that is no number and ids below 1 fall out: "3||x|-2|7" gives 3 and 7.
    /// </summary>
    public static int[] Numbers(string joined) =>
        [.. joined.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(static part => int.TryParse(part, CultureInfo.InvariantCulture, out int id) ? id : 0).Where(static id => id > 0)];

    private static string Join(int[] ids) => string.Join('|', ids);

    /// <summary>A finger that has dragged it doesn't press it as well.</summary>
    private void OnPressBtn()
    {
        // isDragged holds back a click that comes before the drag's end, droppedAt one that comes
        // after it in the same frame.
        if (!isDragged && droppedAt != Time.Frame)
            canvasCtrl.Press(this);
    }

    void IDragged.OnBeginDrag(in Pointer pointer) => (isDragged, offset) = (true, Place - canvasCtrl.OnWall(pointer.Position));

    void IDragged.OnDrag(in Pointer pointer)
    {
        if (!Keys.IsDown(Key.Shift) && !Keys.IsDown(Key.Control))
            Place = offset + canvasCtrl.OnWall(pointer.Position);
        canvasCtrl.ShowWays();
    }

    void IDragged.OnEndDrag(in Pointer pointer)
    {
        (isDragged, droppedAt) = (false, Time.Frame);
        // The keys count at the moment of release; with both held, Control wins and it is a break.
        // Without them the target is null, and Dropped only keeps the new place.
        canvasCtrl.Dropped(this, Keys.IsDown(Key.Shift) || Keys.IsDown(Key.Control) ? UiTouch.At(pointer.Position)?.GetInParents<DungonCellTestCtrl>() : null, breaks: Keys.IsDown(Key.Control));
    }
}
