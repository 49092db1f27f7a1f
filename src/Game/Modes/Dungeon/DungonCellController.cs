/*
 * Draws one DungonCell and answers presses on it. InitData places it and starts its floating;
 * RefreshCell then redraws it from the cell's state and may be called again after each change. A
 * press counts only in the state Select and leads to the battle's panel, the choice of weapons or
 * the bullets, by the cell's type. StandFlagMove carries the flag to another place, and BrokenCell
 * takes the cell off the map for good.
 */
using Windage.Ui.Hud.Stock;
using Windage.Ui.Menus.Popups;

namespace Windage.Modes.Dungeon;

/// <summary>One cell of the dungeon on the screen: what waits there, whether it can be chosen, and the flag where the player stands.</summary>
[Requires(typeof(Button))]
public sealed class DungonCellController : Component
{
    private const int NoBulletsText = 30008;
    private const float FlagTime = 1, MeltTime = 3;

    /// <summary>
    /// Three movements of three objects: the whole cell, the flag and the icon. The first isn't
    /// stopped by HideCellInfo, so a cell floats on in each state.
    /// </summary>
    private TweenMoveRectTransformOffset mCellMove = null!, mStandMove = null!, mSelectMove = null!;
    private DungonCell? mCell;

    [Child("Sway/Floor")] public Image floorBg { get; set; } = null!;
    [Child("Sway/Halo")] public SceneObject selectEffect { get; set; } = null!;
    [Child("Flag")] public SceneObject standEffect { get; set; } = null!;
    [Child("Sway/Icon")] public Image Icon { get; set; } = null!;

    /// <summary>Rifle, shotgun, weapons, bullets, then the bosses.</summary>
    public Sprite[] kindIcons { get; set; } = [];
    /// <summary>
    /// For the cells where the player stands, that he can choose, and the rest. A passed cell gets
    /// none of them and keeps the floor it had.
    /// </summary>
    public Sprite? floor_cur { get; set; }
    public Sprite? floor_next { get; set; }
    public Sprite? floor_after { get; set; }

    protected override void OnCreated()
    {
        Require<Button>().Clicked += OnPressOpenBtn;
        mCellMove = Object["Sway"].Require<TweenMoveRectTransformOffset>();
        mStandMove = standEffect.Require<TweenMoveRectTransformOffset>();
        mSelectMove = Icon.Require<TweenMoveRectTransformOffset>();
    }

    public DungonCell? GetCell() => mCell;
    public Vector2 GetCellPos() => Object.Rect!.Anchored;
    public Vector3 GetStandFlagPos() => standEffect.Position;

    /// <summary>Puts it in its place. No two cells float alike.</summary>
    public void InitData(DungonCell cell)
    {
        Dice dice = World.Current.Dice;
        (mCellMove.delay, mCellMove.during, mCellMove.offset) = (dice.Range(0, 0.5f), dice.Range(2.5f, 3.5f), new Vector2(0, dice.Range(10f, 15f)));
        Object.Rect!.Anchored = new Vector2(cell.pos.X, cell.pos.Y);
        RefreshCell(cell);
        mCellMove.SetInitPos();
        mCellMove.Play();
    }

    public void RefreshCell(DungonCell? cell)
    {
        // Null changes nothing: the cell shown before stays.
        if (cell is null)
            return;
        mCell = cell;
        // Hidden first, so each state only has to switch on what it needs, and a passed cell ends
        // up with neither halo, flag nor icon.
        HideCellInfo();
        if (cell.state != DungonCellState.Passed)
            floorBg.Sprite = cell.state switch { DungonCellState.Stand => floor_cur, DungonCellState.Select => floor_next, _ => floor_after };
        switch (cell.state)
        {
            case DungonCellState.Stand:
                Begin(standEffect, mStandMove);
                break;
            case DungonCellState.Select:
                selectEffect.Active = true;
                ShowKindIconByType(isGrey: false);
                mSelectMove.SetInitPos();
                mSelectMove.Play();
                break;
            case DungonCellState.CanSee:
                ShowKindIconByType(isGrey: true);
                break;
            // From afar one sees weapons, bullets and bosses, but not who else waits.
            case DungonCellState.Other when cell.levelID == 0 && cell.dungonType is not (DungonType.Sniper or DungonType.Shotgun):
                ShowKindIconByType(isGrey: true);
                break;
        }
    }

    public void HideCellInfo()
    {
        mStandMove.Stop();
        mSelectMove.Stop();
        selectEffect.Active = standEffect.Active = Icon.Object.Active = false;
    }

    public void StandFlagMove(Vector3 worldPos, Action arrived)
    {
        // The swaying moves the same object and would pull against the flight. It starts again
        // from the new place, and only then is the caller told.
        mStandMove.Stop();
        Tween.Move(standEffect, worldPos, FlagTime).With(Ease.InOutQuad).Done(() =>
        {
            mStandMove.SetInitPos();
            mStandMove.Play();
            arrived();
        });
    }

    /// <summary>The way is closed: it sinks and is gone.</summary>
    public void BrokenCell()
    {
        // Without a cell, presses and icons come to nothing during the three seconds until the
        // object is destroyed.
        mCell = null;
        HideCellInfo();
        Require<Button>().Enabled = false;
        UiGroup group = Object.GetOrAdd<UiGroup>();
        // Fades in 2.4 of the 3 seconds, so it is out of sight before the shrinking ends and the
        // object goes.
        Tween.Value(1, 0, MeltTime * 0.8f, share => group.Alpha = share, Object).With(Ease.InQuad);
        Tween.Scale(Object, new Vector3(0.6f), MeltTime).With(Ease.InQuad);
        Object.Destroy(MeltTime);
    }

    private static void Begin(SceneObject effect, TweenMoveRectTransformOffset move)
    {
        effect.Active = true;
        move.SetInitPos();
        move.Play();
    }

    private void ShowKindIconByType(bool isGrey)
    {
        // Leaves both when there is no cell and when it is the one where the player begins, which
        // has no icon.
        if (mCell is not { dungonType: not DungonType.Born } cell)
            return;
        // Types 1 to 4 take icons 0 to 3, and higher ones that are no boss take 3 as well. Bosses
        // follow by their number: the first takes 4, the second 5.
        int icon = cell.IsBoss ? cell.boxIndex + 3 : Math.Clamp((int)cell.dungonType - 1, 0, 3);
        // With too few icons it stays hidden, as HideCellInfo left it.
        if (icon >= kindIcons.Length)
            return;
        (Icon.Sprite, Icon.Object.Active) = (kindIcons[icon], true);
        Icon.Require<UiGroup>().Grey = isGrey ? 1 : 0;
    }

    private void OnPressOpenBtn()
    {
        // Cells in other states can be pressed too, but nothing happens, not even the sound.
        if (mCell is not { state: DungonCellState.Select } cell)
            return;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        if (cell.IsBattle)
            EnterLevel(cell);
        else if (cell.dungonType == DungonType.GunFactory && DungonManager.GetRewardWeapons(cell.infoID).Count > 0)
            Make<DungonWeaponPanel>("Prefabs/UI/DungonWeaponPanel")?.OnInitData(cell.infoID, cell.rowNum);
        // Where all weapons are lent already there would be nothing to choose, and maybe no other way.
        else if (cell.dungonType is DungonType.Bullet or DungonType.GunFactory)
            OpenBulletBox(cell);
    }

    /// <summary>
    /// Refuses with a tip when there are no bullets at all, or when no loaded weapon is of the kind
    /// the level asks for. A level that isn't in the table skips the second test.
    /// </summary>
    private static void EnterLevel(DungonCell cell)
    {
        // Shotguns don't help where a rifle is asked for.
        if (DungonManager.IsEmptyBullet() || DataManager.Instance.csvData.GetLevelByID(cell.levelID) is { } level && DungeonBattle.LoadedWeapon((WeaponType)level.fittedWeapon) is null)
            AlertTips.ShowTips(Texts.GetLanguage(NoBulletsText, "You have to no bullet for battle!"));
        else
            Make<DungonLevelEnterPanel>("Prefabs/UI/DungonLeveLEnter")?.OnInit(cell.levelID, cell.infoID, cell.rowNum, cell.dungonType);
    }

    private static void OpenBulletBox(DungonCell cell)
    {
        EventBus.Broadcast(DungonController.SHOW_WEAPON_CONTENT);
        // The cell is finished only when the supply panel calls back; until then it can be chosen
        // again.
        DungonBulletsPanel.OpenSupply(() =>
        {
            // Read before the cell is finished, because the message must name where the player
            // stood until now beside the cell he has just finished.
            int before = Player.instance.GetDungonStandInfoID();
            DungonManager.Instance.FinishBulletCell(cell.infoID);
            EventBus.Broadcast(DungonController.REFRESH_DUNGON_CELL, cell.infoID, before);
            EventBus.Broadcast(DungonController.REFRESH_DUNGON_OWN_BULLETS);
            ModeLinks.Instance.Reports.OnClickDungeonGrid(Player.instance.GetDungonRound(), cell.rowNum, cell.infoID, DungonType.Bullet);
        });
    }

    /// <summary>
    /// Null when the template isn't found, so callers go on with "?." and the press has no effect.
    /// </summary>
    private static T? Make<T>([Names<Template>] string path) where T : Component => Resources.Load<Template>(path)?.Instantiate().Get<T>();
}
