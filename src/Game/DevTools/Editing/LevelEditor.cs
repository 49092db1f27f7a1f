using System.Globalization;
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Input;
using Windage.Engine.Physics;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;
using Windage.Engine.Ui;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;

namespace Windage.DevTools.Editing;

/// <summary>Makes levels where they are played: one flies through the field, sets targets with the mouse, tries the battle, and saves the rows of the tables.</summary>
public sealed partial class LevelEditor : Component, IAnswersEscape
{
    /// <summary>What lasts from one visit to the next, with a battle between them.</summary>
    private sealed class Desk
    {
        public EditedTables? Tables;
        public int Level = 1, Target;
        public (Vector3 Place, Quaternion View)? Eye;
        public float Speed = 60;

        /// <summary>The window was given room for the panels; a battle gets it back as players have it.</summary>
        public bool IsWidened;
    }

    /// <summary>Pixels that a finger may slip while it only points.</summary>
    private const float Slip = 5;
    private const float TurnStep = 15, LiftByPixel = 0.05f, UnitsPerMetre = 5, OtherFov = 50, WayOutWidth = 8;

    /// <summary>Of a window with room for panels, by its height.</summary>
    internal const float Wide = 1.6f;

    private static readonly PerGame<Desk> Kept = new(static () => new Desk());

    /// <summary>Where the tables' files lie.</summary>
    public static PerGame<string> Folder { get; } = new(static () => Path.Combine(Resources.Content.Root, "tables"));

    private TargetStage stage = null!;
    private Camera eye = null!;
    private CameraMoveController flight = null!;
    private FieldLoad? picture;
    private TargetObject? chosen, held;
    private TargetDataDefine? placing;
    private TargetObject? ghost;
    private Vector3 heldFrom, grip;
    private Vector2 pressedAt;
    private bool isPressed, hasSlipped, throughShooter, isChanged;

    /// <summary>The level to open once this tick is over.</summary>
    private int? goTo;

    [Child("Bar")] public SceneObject Bar { get; set; } = null!;
    [Child("Foot/Help")] public Label Help { get; set; } = null!;
    [Child("Foot/Said")] public Label Said { get; set; } = null!;
    [Child("Bar/Level")] public TextField Number { get; set; } = null!;
    [Child("Frame")] public SceneObject Frame { get; set; } = null!;

    private static EditedTables Edited => Kept.Value.Tables!;
    private static TableData Tables => Edited.Data;
    private static LevelDefine Level => Tables.GetLevelByID(Kept.Value.Level)!;

    /// <summary>Any level; one that there isn't yet is made when it follows the last of its kind.</summary>
    public static void Open(int level)
    {
        World world = World.Current;
        StartedGame.Ensure(world);
        Desk desk = Kept.Value;
        TableData tables = DataManager.Instance.csvData;
        if (desk.Tables?.Data != tables)
            desk.Tables = new EditedTables(tables, Folder);
        if (level != desk.Level && tables.Level.Has(level))
            LevelRows.ForgetEmpty(desk.Tables, desk.Level);
        string said = "";
        if (!tables.Level.Has(level))
        {
            desk.Tables.Begin();
            said = LevelRows.Create(desk.Tables, level) ? $"Level {level} is new, and like the one before it, but without targets: put some in." : $"There is no level {level}, and none before it to begin from.";
            level = tables.Level.Has(level) ? level : desk.Level;
        }
        if (desk.Level != level)
            (desk.Level, desk.Target) = (level, 0);
        // As players know the game who come to this level.
        if (AppFolders.Data != AppFolders.OfUser && tables.GetLevelByID(level) is { gameType: (int)GameType.Common })
            PlayerProxy.Instance.maxlevel = level - 1;
        if (Screen.Width < Screen.Height)
        {
            GameWindow.Reshape(Wide);
            desk.IsWidened = true;
        }
        string scene = tables.GetFieldShapeDataByID(tables.GetFieldDataByID(level)?.FieldShapeID ?? 0)?.ResourceName ?? "";
        // Keys that lead elsewhere, and what the lobby may have said on the way here.
        SceneUtils.SafeDestroy(world.Scenes.FindComponent<SceneKeys>()?.Object);
        SceneUtils.SafeDestroy(world.Scenes.FindComponent<AlertTips>()?.Object);
        world.Scenes.Enter(scene, Resources.Load<Template>($"Scenes/{scene}"), ready: _ =>
        {
            LevelEditor editor = Studio.Make("DevTools/LevelEditor").Require<LevelEditor>();
            if (said.Length > 0)
                editor.Said.Text = said;
        });
    }

    protected override void OnStart()
    {
        Desk desk = Kept;
        if (desk.Tables is null)
        {
            // Somebody has opened the template alone.
            goTo = desk.Level;
            return;
        }
        Time.Scale = 0;
        SoundManager.Instance.FadeOutSound(0, 1);
        eye = new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>();
        flight = eye.Object.Add<CameraMoveController>();
        flight.moveSpeed = desk.Speed;
        eye.Object.SetPose(desk.Eye?.Place ?? ShooterEye, desk.Eye?.View ?? Angles.FromEuler(Level.rotX, Level.rotY, Level.rotZ));
        if (DrawList.Current.IsShown && Object.World.Scenes.FindComponent<Field>() is { } land)
            picture = FieldLoad.Of(land.Landscape);
        form = new RowForm(Edited, Cells, text => Said.Text = text, table =>
        {
            if (table == Tables.FieldData)
            {
                // Those of the old land may lie in water here.
                Edited.Change(Tables.Level, Level, level => level.escapePointList = LevelRows.WaysOut(Tables, level.ID));
                goTo = Kept.Value.Level;
            }
            else
                Rebuild(chosen?.m_targetData.ID ?? 0);
        });
        stage = new TargetStage(Tables, Level);
        Choose(stage.Targets.Find(target => target.m_targetData.ID == desk.Target));
        MakeShelf();
        MakeGround();
        Bind("Before", () => goTo = Kept.Value.Level - 1);
        Bind("After", () => goTo = Kept.Value.Level + 1);
        Number.Entered += text =>
        {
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
        if (!flight)
            return;
        Desk desk = Kept;
        desk.Speed = flight.moveSpeed;
        desk.Target = chosen?.m_targetData.ID ?? 0;
        Place(null);
        if (!throughShooter)
            desk.Eye = (eye.Object.Position, eye.Object.Rotation);
        // The field may stay, for the battle.
        stage.Clear();
        foreach (SceneObject? thing in (ReadOnlySpan<SceneObject?>)[eye.Object, ground, marks])
            SceneUtils.SafeDestroy(thing);
        Time.Scale = 1;
    }

    /// <summary>Its own keys answer: no dialog of the battle comes.</summary>
    void IAnswersEscape.Escape() { }

    private void Bind(string button, Action press) => Bar.FindDeep(button)!.Require<Button>().Clicked += press;

    private static Vector3 ShooterEye => new Vector3(Level.posX, Level.posY, Level.posZ) + EyeFromFeet(Level.rotY);

    private static Vector3 EyeFromFeet(float turn) =>
        Vector3.Transform(Level.HumanLocalPosition.Length > 0 ? Utils.ToVector3(Level.HumanLocalPosition) : new Vector3(0, 8.5f, 0), Angles.FromEuler(0, turn, 0));

    protected override void Tick()
    {
        if (goTo is not null)
            return;
        form.Tick();
        flight.IsHeld = IsTyping || throughShooter;
        if (!IsTyping)
            ObeyKeys();
        Point();
        Help.Text = placing is not null ? $"[gold]{placing.ResourceName}[/]: click where it shall stand, as often as you like   [gold]Esc[/] enough"
            : chosen is not null ? "drag it, with [gold]Shift[/] up and down   [gold]R[/] turn   [gold]C[/] one more   [gold]X[/] take away   [gold]V[/] view that suits its range   [gold]Esc[/] let go"
            : "[gold]W A S D E Q[/] fly   drag to look about   [gold]wheel[/] speed   click a target   [gold]F[/] way out for animals   [gold]P[/] the player stands here   [gold]Tab[/] shooter's eye   [gold]Space[/] let it live   [gold]F3[/] play   [gold]Ctrl S Z Y[/]";
        if (picture is { IsDone: false })
            Help.Text = $"The land is painted, which takes a while the first time: [gold]{picture.Progress:P0}[/]";
        if (!Number.IsFocused)
            Number.Text = $"LEVEL {Level.ID}{(isChanged ? " *" : "")}";
        else if (Number.Text.StartsWith('L'))
            Number.Text = "";
        if (held is not null)
            Describe(held);
    }

    private void ObeyKeys()
    {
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
            if (placing is not null)
                Place(null);
            else
                Choose(null);
        }
        else if (chosen is null && Keys.WasPressed(Key.P) && !throughShooter)
            StandHere();
        else if (chosen is null && Keys.WasPressed(Key.F) && GroundAt(Touches.Mouse) is { } place)
            ToggleWayOut(place);
        else if (chosen is { } target)
        {
            if (Keys.WasPressed(Key.X))
                Remove(target);
            else if (Keys.WasPressed(Key.C))
                Place(target.m_targetData);
            else if (Keys.WasPressed(Key.R))
                Turn(target, Keys.IsDown(Key.Shift) ? -TurnStep : TurnStep);
            else if (Keys.WasPressed(Key.V))
                Change(Tables.Level, Level, level => level.fov = (int)MathF.Round(Utils.GetRealFov(MetresTo(target))));
        }
    }

    // ---- the mouse

    private void Point()
    {
        if (Touches.Wheel != 0 && !IsOverPanel(Touches.Mouse))
            flight.ChangeSpeed(Touches.Wheel);
        if (ghost is not null && GroundAt(Touches.Mouse) is { } under)
            TargetStage.Move(ghost, under);
        if (Touches.Count == 0)
            return;
        Touch touch = Touches.Get(0);
        if (touch.Phase == TouchPhase.Began && !IsOverPanel(touch.Position))
        {
            (isPressed, hasSlipped, pressedAt) = (true, false, touch.Position);
            if (placing is null && TargetAt(touch.Position) is { } target)
            {
                held = target;
                heldFrom = target.m_objShape.Position;
                // It is taken where it was touched, not at its feet.
                grip = GroundAt(touch.Position) is { } ground ? heldFrom - ground : default;
            }
        }
        if (!isPressed)
            return;
        hasSlipped |= Vector2.Distance(touch.Position, pressedAt) > Slip;
        if (hasSlipped && touch.Delta != Vector2.Zero)
            Drag(touch);
        if (touch.IsLifted)
            Release(touch.Position);
    }

    private void Drag(in Touch touch)
    {
        if (held is null)
        {
            if (!throughShooter)
                flight.Drag(touch.Delta);
        }
        else if (Keys.IsDown(Key.Shift))
            TargetStage.Move(held, held.m_objShape.Position, touch.Delta.Y * LiftByPixel);
        else if (GroundAt(touch.Position) is { } ground)
            TargetStage.Move(held, ground + grip);
        if (held is not null && chosen != held)
            Choose(held);
    }

    private void Release(Vector2 at)
    {
        (isPressed, TargetObject? target) = (false, held);
        held = null;
        if (target is not null && hasSlipped)
            KeepPlace(target, target.m_objShape.Position - heldFrom);
        else if (target is not null)
            Choose(target);
        else if (!hasSlipped && placing is not null)
            PutIn();
        else if (!hasSlipped)
            Choose(null);
    }

    private static bool IsOverPanel(Vector2 at) => UiTouch.At(at) is not null;

    private TargetObject? TargetAt(Vector2 pixels)
    {
        var (origin, way) = eye.RayThrough(pixels);
        return stage.At(origin, way);
    }

    private Vector3? GroundAt(Vector2 pixels)
    {
        var (origin, way) = eye.RayThrough(pixels);
        return Rays.Cast(origin, way, out Hit hit, 3000, Layers.Mask("Ground")) ? hit.Point : null;
    }

    // ---- what is done to targets

    private void Choose(TargetObject? target)
    {
        chosen = target;
        isChanged = Edited.IsChanged;
        ShowChosen();
    }

    private void Place(TargetDataDefine? like)
    {
        if (ghost is not null)
            stage.Remove(ghost);
        (placing, ghost) = (like, like is null ? null : stage.Add(like));
        if (ghost is not null)
            stage.Targets.Remove(ghost);
    }

    private void PutIn()
    {
        if (ghost is null)
            return;
        Edited.Begin();
        TargetDataDefine row = LevelRows.AddTarget(Edited, Level, placing!, made => stage.Keep(ghost, made));
        Choose(stage.Add(row));
    }

    private void Remove(TargetObject target)
    {
        Edited.Begin();
        LevelRows.RemoveTarget(Edited, Level, target.m_targetData);
        stage.Remove(target);
        Choose(null);
    }

    private void Turn(TargetObject target, float degrees)
    {
        target.m_objShape.Rotation = Angles.FromEuler(0, MathF.Round((target.m_objShape.Euler.Y + degrees) / TurnStep) * TurnStep, 0);
        KeepPlace(target, default);
    }

    private void KeepPlace(TargetObject target, Vector3 moved)
    {
        Edited.Begin();
        LevelRows.MoveWay(Edited, Level, target.m_targetData, moved);
        TargetDataDefine row = Edited.Change(Tables.TargetData, target.m_targetData, copy => stage.Keep(target, copy));
        Rebuild(row.ID);
    }

    private void Change<T>(Table<T> table, T row, Action<T> change) where T : class, new()
    {
        Edited.Begin();
        Edited.Change(table, row, change);
        Rebuild(chosen?.m_targetData.ID ?? 0);
    }

    /// <summary>The player's eye is where the camera is, and looks the same way over level ground. Targets that are set by their range from him come along.</summary>
    private void StandHere()
    {
        float turn = MathF.Round(Angles.Signed(eye.Object.Euler.Y));
        Vector3 feet = eye.Object.Position - EyeFromFeet(turn);
        Change(Tables.Level, Level, level => (level.posX, level.posY, level.posZ, level.rotY) = (MathF.Round(feet.X, 1), MathF.Round(feet.Y, 1), MathF.Round(feet.Z, 1), turn));
        Said.Text = "The player stands here.";
    }

    /// <summary>Frightened animals run there, or no longer.</summary>
    private void ToggleWayOut(Vector3 place)
    {
        string[] others = [.. Level.escapePointList.Where(point => Vector3.Distance(Utils.ToVector3(point), place) > WayOutWidth)];
        Change(Tables.Level, Level, level => level.escapePointList = others.Length < level.escapePointList.Length ? others : [.. others, TargetStage.Text(place)]);
    }

    private void Restore(bool done)
    {
        if (!done)
            Said.Text = "Nothing more to take back.";
        else if (!Tables.Level.Has(Kept.Value.Level))
            goTo = --Kept.Value.Level;
        else
            Rebuild(chosen?.m_targetData.ID ?? 0);
    }

    private void Rebuild(int choose)
    {
        Place(null);
        stage.Clear();
        stage = new TargetStage(Tables, Level, lives: Time.Scale > 0);
        MakeGround();
        Choose(stage.Targets.Find(target => target.m_targetData.ID == choose));
    }

    // ---- the whole

    private void ToggleEye()
    {
        throughShooter = !throughShooter;
        if (throughShooter)
        {
            Kept.Value.Eye = (eye.Object.Position, eye.Object.Rotation);
            eye.Object.SetPose(ShooterEye, Angles.FromEuler(Level.rotX, Level.rotY, Level.rotZ));
        }
        else if (Kept.Value.Eye is { } before)
        {
            eye.Object.SetPose(before.Place, before.View);
        }
        eye.FieldOfView = throughShooter && Level.fov > 0 ? Level.fov : OtherFov;
        Frame.Active = throughShooter;
        // What players don't see, whose windows are upright.
        float beside = Math.Max((Object.Rect!.Size.X - Object.Rect.Size.Y * Canvas.Reference.X / Canvas.Reference.Y) / 2, 0);
        foreach (SceneObject side in Frame.Children)
            side.Rect!.SizeDelta = side.Rect.SizeDelta with { X = beside };
    }

    /// <summary>Lets the level live as in a battle; when it is held again all stand where they begin.</summary>
    private void ToggleTime()
    {
        Time.Scale = Time.Scale > 0 ? 0 : 1;
        Bar.FindDeep("Live")!.FindDeep("Text")!.Require<Label>().Text = Time.Scale > 0 ? "HOLD" : "LIVE";
        Rebuild(chosen?.m_targetData.ID ?? 0);
    }

    private void Save()
    {
        int level = Kept.Value.Level;
        IReadOnlyList<string> problems = Edited.Save(result => WayRules.Check(result, result.Tables.GetLevelByID(level)!, Engine.Navigation.Ground.Current!));
        isChanged = problems.Count > 0;
        Said.Text = problems.Count == 0 ? "Saved. The next start plays it." : $"[red]Not saved:[/] {problems[0]}{(problems.Count > 1 ? $"   and {problems.Count - 1} more" : "")}";
    }

    private void Play()
    {
        if (!LevelRows.Targets(Tables, Level).Any())
        {
            Said.Text = "Put a target in first.";
            return;
        }
        if (Kept.Value.IsWidened)
            GameWindow.Reshape(Canvas.Reference.X / Canvas.Reference.Y);
        Kept.Value.IsWidened = false;
        EditorBattleLevelProxy.Play(Kept.Value.Level);
        Object.Destroy();
    }
}
