/*
 * Runs the level editor from opening to battle. Open takes the level up at the EditorDesk, enters
 * its field's scene and makes the editor there; OnStart then builds camera, form, stage and hand
 * and ties the buttons. Tick handles typing, keys and mouse, and LateTick draws the signs or opens
 * another level. What has to outlast the editor, such as view, speed and chosen target, is handed
 * to the desk in OnDestroyed. Play leaves the battle to EditorBattleLevelProxy and destroys the
 * editor.
 */
using System.Globalization;
using Windage.Engine.Input;
using Windage.Engine.Rendering.Fields;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;

namespace Windage.DevTools.Editing;

/// <summary>Makes levels where they are played: one flies through the field, sets targets with the mouse, tries the battle, and saves the rows of the tables.</summary>
public sealed partial class LevelEditor : Component, IAnswersEscape
{
    private const float TurnStep = 15, UnitsPerMetre = 5, OtherFov = 50, WayOutWidth = 8;

    /// <summary>Of a window with room for panels, by its height.</summary>
    internal const float Wide = 1.6f;

    /// <summary>Where the tables' files lie.</summary>
    public static PerGame<string> Folder { get; } = new(static () => Path.Combine(Resources.Content.Root, "tables"));

    private TargetStage stage = null!;
    private Camera eye = null!;
    private CameraMoveController flight = null!;
    private TargetHand hand = null!;
    private FieldLoad? picture;
    /// <summary>
    /// Null when no target is chosen; the panel then shows the level, and other keys apply.
    /// </summary>
    private TargetObject? chosen;
    private bool throughShooter, isChanged;

    /// <summary>The level that is shown, and the one to open once this tick is over.</summary>
    private int shown;
    /// <summary>
    /// Buttons and callbacks only set this. Tick then does nothing more, and LateTick does the
    /// opening, so the editor isn't replaced in the middle of a click.
    /// </summary>
    private int? goTo;

    [Child("Bar")] public SceneObject Bar { get; set; } = null!;
    [Child("Foot/Help")] public Label Help { get; set; } = null!;
    [Child("Foot/Said")] public Label Said { get; set; } = null!;
    [Child("Bar/Level")] public TextField Number { get; set; } = null!;
    [Child("Frame")] public SceneObject Frame { get; set; } = null!;

    private static EditorDesk Desk => EditorDesk.Current;
    private static EditedTables Edited => Desk.Edited!;
    private static TableData Tables => Edited.Data;
    /// <summary>
    /// Looked up at each use, so it follows the desk's level and what an undo does to the table.
    /// The row must exist: TakeUp sees to it on opening, and Restore goes back a level if it is
    /// gone.
    /// </summary>
    private static LevelDefine Level => Tables.GetLevelByID(Desk.Level)!;

    /// <summary>Any level; one that there isn't yet is made when it follows the last of its kind.</summary>
    public static void Open(int level)
    {
        World world = World.Current;
        StartedGame.Ensure(world);
        string said = Desk.TakeUp(level);
        // The desk may have stayed where it was, when the wanted level doesn't exist and couldn't
        // be made.
        level = Desk.Level;
        // As players know the game who come to this level.
        if (AppFolders.Data != AppFolders.OfUser && Level.gameType == (int)GameType.Common)
            PlayerProxy.Instance.maxlevel = level - 1;
        if (Screen.Width < Screen.Height)
        {
            // Only an upright window is widened. The desk remembers it, so that Play can give the
            // window back its former proportions.
            GameWindow.Reshape(Wide);
            Desk.IsWidened = true;
        }
        string scene = Tables.GetFieldShapeDataByID(Tables.GetFieldDataByID(level)?.FieldShapeID ?? 0)?.ResourceName ?? "";
        // Keys that lead elsewhere, and what the lobby may have said on the way here.
        SceneUtils.SafeDestroy(world.Scenes.FindComponent<SceneKeys>()?.Object);
        SceneUtils.SafeDestroy(world.Scenes.FindComponent<AlertTips>()?.Object);
        world.Scenes.Enter(scene, Resources.Load<Template>($"Scenes/{scene}"), ready: _ =>
        {
            // The label belongs to the editor made here, so the message has to wait until the
            // scene is ready.
            LevelEditor editor = Studio.Make("DevTools/LevelEditor").Require<LevelEditor>();
            if (said.Length > 0)
                editor.Said.Text = said;
        });
    }

    protected override void OnStart()
    {
        // Nothing else is built in this case. LateTick calls Open, which fills the desk, and Tick
        // and OnDestroyed do without the missing parts.
        if (Desk.Edited is null)
        {
            // Somebody has opened the template alone.
            goTo = Desk.Level;
            return;
        }
        shown = Desk.Level;
        // Holds the animals still while one edits; ToggleTime lets them go.
        Time.Scale = 0;
        SoundManager.Instance.FadeOutSound(0, 1);
        eye = new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>();
        flight = eye.Object.Add<CameraMoveController>();
        flight.moveSpeed = Desk.Speed;
        // The view of the last visit if there was one, otherwise what the player sees at the start
        // of the level.
        eye.Object.SetPose(Desk.Eye?.Place ?? ShooterEye, Desk.Eye?.View ?? Angles.FromEuler(Level.rotX, Level.rotY, Level.rotZ));
        if (DrawList.Current.IsShown && Object.World.Scenes.FindComponent<Field>() is { } land)
            picture = FieldLoad.Of(land.Landscape);
        // The last callback comes with the table in which a cell was changed. A new field needs
        // another scene, so the level is opened again; for other tables a rebuild is enough.
        form = new RowForm(Edited, Cells, text => Said.Text = text, table =>
        {
            if (table == Tables.FieldData)
            {
                // Those of the old land may lie in water here.
                Edited.Change(Tables.Level, Level, level => level.escapePointList = LevelRows.WaysOut(Tables, level.ID));
                goTo = Desk.Level;
            }
            else
                Rebuild(chosen?.m_targetData.ID ?? 0);
        });
        hand = new TargetHand(eye, flight) { Stage = stage = new TargetStage(Tables, Level) };
        hand.Chosen += Choose;
        hand.Moved += KeepPlace;
        hand.Put += PutIn;
        // Takes up the target of the last visit. If it isn't in this level, Find gives null and
        // the level's own cells are shown.
        Choose(stage.Targets.Find(target => target.m_targetData.ID == Desk.Target));
        MakeShelf();
        MakeGround();
        Bind("Before", () => goTo = Desk.Level - 1);
        // After the last level this asks for one that doesn't exist, which TakeUp then makes.
        Bind("After", () => goTo = Desk.Level + 1);
        Number.Entered += text =>
        {
            // Text that isn't a whole number is ignored.
            if (int.TryParse(text, CultureInfo.InvariantCulture, out int wanted))
                goTo = wanted;
        };
        Bind("Eye", ToggleEye);
        Bind("Live", ToggleTime);
        Bind("Undo", () => Restore(Edited.Undo()));
        Bind("Save", Save);
        Bind("Play", Play);
    }

    protected override void LateTick()
    {
        // The desk can go back a level by itself, when unsaved rows are saved and an empty new
        // level is dropped. A level that was asked for already comes first.
        if (Desk.Level != shown)
            goTo ??= Desk.Level;
        if (goTo is { } level)
        {
            Open(level);
            return;
        }
        FilterShelf();
        ShowSigns();
    }

    protected override void OnDestroyed()
    {
        // Without a flight OnStart ended early, and there is nothing to keep or clear away.
        if (!flight)
            return;
        Desk.Speed = flight.moveSpeed;
        Desk.Target = chosen?.m_targetData.ID ?? 0;
        hand.Place(null);
        // In the shooter's view the desk already has the free view, stored by ToggleEye, and it
        // must not be written over.
        if (!throughShooter)
            Desk.Eye = (eye.Object.Position, eye.Object.Rotation);
        // The field may stay, for the battle.
        stage.Clear();
        // These are objects of their own beside the editor and would stay in the field without
        // this.
        foreach (SceneObject? thing in (ReadOnlySpan<SceneObject?>)[eye.Object, ground, marks])
            SceneUtils.SafeDestroy(thing);
        // OnStart stopped the time; a battle would stand still otherwise.
        Time.Scale = 1;
    }

    /// <summary>Its own keys answer: no dialog of the battle comes.</summary>
    void IAnswersEscape.Escape() { }

    /// <summary>
    /// The button must be in the bar: a wrong name fails at the start, not at the click.
    /// </summary>
    private void Bind(string button, Action press) => Bar.FindDeep(button)!.Require<Button>().Clicked += press;

    private static Vector3 ShooterEye => new Vector3(Level.posX, Level.posY, Level.posZ) + EyeFromFeet(Level.rotY);

    /// <summary>
    /// The offset turns with the player, so an eye set aside from the feet stays on the same side
    /// of him. Without a value it is 8.5 units up, which is 1.7 m.
    /// </summary>
    private static Vector3 EyeFromFeet(float turn) =>
        Vector3.Transform(Level.HumanLocalPosition.Length > 0 ? Utils.ToVector3(Level.HumanLocalPosition) : new Vector3(0, 8.5f, 0), Angles.FromEuler(0, turn, 0));

    protected override void Tick()
    {
        if (goTo is not null)
            return;
        form.Tick();
        // The shooter's view is fixed as well, as it shows what the level's row says.
        flight.IsHeld = IsTyping || throughShooter;
        if (!IsTyping)
            ObeyKeys();
        hand.Tick();
        Help.Text = hand.Placing is { } placing ? $"[gold]{placing.ResourceName}[/]: click where it shall stand, as often as you like   [gold]Esc[/] enough"
            : chosen is not null ? "drag it, with [gold]Shift[/] up and down   [gold]R[/] turn   [gold]C[/] one more   [gold]X[/] take away   [gold]V[/] view that suits its range   [gold]Esc[/] let go"
            : "[gold]W A S D E Q[/] fly   drag to look about   [gold]wheel[/] speed   click a target   [gold]F[/] way out for animals   [gold]P[/] the player stands here   [gold]Tab[/] shooter's eye   [gold]Space[/] let it live   [gold]F3[/] play   [gold]Ctrl S Z Y[/]";
        // Takes the place of the other help until the land is done.
        if (picture is { IsDone: false })
            Help.Text = $"The land is painted, which takes a while the first time: [gold]{picture.Progress:P0}[/]";
        // Shows the level until one clicks into it. Then the text still begins with L and is
        // emptied once; digits typed afterwards stay.
        if (!Number.IsFocused)
            Number.Text = $"LEVEL {Level.ID}{(isChanged ? " *" : "")}";
        else if (Number.Text.StartsWith('L'))
            Number.Text = "";
        if (hand.Held is { } held)
            Describe(held);
    }

    private void ObeyKeys()
    {
        // Ends here even when no key fits, so that Ctrl with a letter never sets off the plain key
        // below.
        if (Keys.IsDown(Key.Control))
        {
            if (Keys.WasPressed(Key.S))
                Save();
            else if (Keys.WasPressed(Key.Z))
                Restore(Edited.Undo());
            else if (Keys.WasPressed(Key.Y))
                Restore(Edited.Redo());
            return;
        }
        if (Keys.WasPressed(Key.F3))
            Play();
        else if (Keys.WasPressed(Key.Tab))
            ToggleEye();
        else if (Keys.WasPressed(Key.Space))
            ToggleTime();
        else if (Keys.WasPressed(Key.Escape))
        {
            // The first press ends the placing and keeps the choice; the next lets go of the
            // target.
            if (hand.Placing is not null)
                hand.Place(null);
            else
                Choose(null);
        }
        else if (chosen is null && Keys.WasPressed(Key.P) && !throughShooter)
            StandHere();
        else if (chosen is null && Keys.WasPressed(Key.F) && hand.GroundAt(Touches.Mouse) is { } place)
            ToggleWayOut(place);
        else if (chosen is { } target)
        {
            if (Keys.WasPressed(Key.X))
                Remove(target);
            else if (Keys.WasPressed(Key.C))
                hand.Place(target.m_targetData);
            else if (Keys.WasPressed(Key.R))
                Turn(target, Keys.IsDown(Key.Shift) ? -TurnStep : TurnStep);
            else if (Keys.WasPressed(Key.V))
                Change(Tables.Level, Level, level => level.fov = (int)MathF.Round(Utils.GetRealFov(MetresTo(target))));
        }
    }

    private void ToggleEye()
    {
        hand.IsFixed = throughShooter = !throughShooter;
        if (throughShooter)
        {
            // Keeps the free view for the way back, and for the next visit if the editor is closed
            // meanwhile.
            Desk.Eye = (eye.Object.Position, eye.Object.Rotation);
            eye.Object.SetPose(ShooterEye, Angles.FromEuler(Level.rotX, Level.rotY, Level.rotZ));
        }
        else if (Desk.Eye is { } before)
        {
            eye.Object.SetPose(before.Place, before.View);
        }
        // A level without a field of view of its own is shown with the editor's 50.
        eye.FieldOfView = throughShooter && Level.fov > 0 ? Level.fov : OtherFov;
        Frame.Active = throughShooter;
        // What players don't see, whose windows are upright.
        float beside = Math.Max((Object.Rect!.Size.X - Object.Rect.Size.Y * Canvas.Reference.X / Canvas.Reference.Y) / 2, 0);
        // Each side covers half of what is wider than the players' window: at 1600 by 1000 and a
        // ratio of 1 to 2, (1600 - 500) / 2 = 550. In a narrower window it is 0.
        foreach (SceneObject side in Frame.Children)
            side.Rect!.SizeDelta = side.Rect.SizeDelta with { X = beside };
    }

    /// <summary>Lets the level live as in a battle; when it is held again all stand where they begin.</summary>
    private void ToggleTime()
    {
        // Must come before Rebuild, which reads the scale to decide whether the new stage lives.
        // The button names what the next press does.
        Time.Scale = Time.Scale > 0 ? 0 : 1;
        Bar.FindDeep("Live")!.FindDeep("Text")!.Require<Label>().Text = Time.Scale > 0 ? "HOLD" : "LIVE";
        Rebuild(chosen?.m_targetData.ID ?? 0);
    }

    private void Save()
    {
        IReadOnlyList<string> problems = Desk.Save();
        // The star beside the level goes only when the save went through. Of three problems the
        // first is shown, with "and 2 more".
        isChanged = problems.Count > 0;
        Said.Text = problems.Count == 0 ? "Saved. The next start plays it." : $"[red]Not saved:[/] {problems[0]}{(problems.Count > 1 ? $"   and {problems.Count - 1} more" : "")}";
    }

    private void Play()
    {
        // A level without targets isn't started. Unsaved changes are played too, since the battle
        // reads the same tables that are edited here.
        if (!LevelRows.Targets(Tables, Level).Any())
        {
            Said.Text = "Put a target in first.";
            return;
        }
        if (Desk.IsWidened)
            GameWindow.Reshape(Canvas.Reference.X / Canvas.Reference.Y);
        Desk.IsWidened = false;
        // The routine runs on the proxy, which survives loads, so it goes on when the editor is
        // destroyed in the next line.
        EditorBattleLevelProxy.Play(Desk.Level);
        Object.Destroy();
    }
}
