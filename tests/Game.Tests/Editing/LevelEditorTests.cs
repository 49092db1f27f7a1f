/*
 * Runs the level editor with fed touches and keys and judges it by its messages, the scene and the
 * tables read back from disk. A test opens a level, taps a choice and then a place on the screen
 * to put an animal there, and saves with Control+S. Input only counts once the world steps, so
 * each helper feeds a state and then steps. The editor changes the copied tables, and the game's
 * own data in memory shows its unsaved state.
 */
using Windage.DevTools.Editing;
using Windage.Engine.Input;

namespace Windage.Tests.Editing;

/// <summary>The editor as its user works it, by mouse and keys, on a copy of the tables.</summary>
public sealed class LevelEditorTests : EditorTest
{
    /// <summary>
    /// The tests tap at fixed pixels such as (900, 420), so the screen needs the same size in each
    /// run.
    /// </summary>
    public LevelEditorTests() => Screen.Resize(1600, 1000);

    /// <summary>
    /// Looked up at each use, since a test may open several levels and must not hold on to an
    /// earlier editor.
    /// </summary>
    private LevelEditor Editor => World.Scenes.FindComponent<LevelEditor>()!;

    private void Open(int level)
    {
        LevelEditor.Open(level);
        World.Step(3);
    }

    /// <summary>
    /// Control goes down before the key and up after it, so the step in which the key is pressed
    /// sees both. The second step lets the release be noticed before the next press.
    /// </summary>
    private void Press(Key key, bool control = false)
    {
        KeyState keys = World.Shared<KeyState>();
        keys.Feed(Key.Control, control);
        keys.Feed(key, true);
        World.Step();
        keys.Feed(key, false);
        keys.Feed(Key.Control, false);
        World.Step();
    }

    /// <summary>
    /// The pattern "is var at" matches whatever comes, so it only names the result; the depth in Z
    /// is dropped to give a point that can be tapped.
    /// </summary>
    private static Vector2 Seen(Vector3 place) => Camera.Main!.WorldToScreen(place) is var at ? new Vector2(at.X, at.Y) : default;

    /// <summary>
    /// Each phase is followed by at least one step; fed all at once, the later phases could hide
    /// the beginning of the drag.
    /// </summary>
    private void Drag(Vector2 from, Vector2 to)
    {
        TouchState touches = World.Shared<TouchState>();
        touches.Feed(0, from, TouchPhase.Began);
        World.Step();
        touches.Feed(0, to, TouchPhase.Moved);
        World.Step(2);
        touches.Feed(0, to, TouchPhase.Ended);
        World.Step(2);
    }

    /// <summary>
    /// Reads the files anew at each call, so a change that only lives in the editor's memory is not
    /// seen here.
    /// </summary>
    private TableData Saved() => TableSources.Read(folder).Tables;

    [Fact]
    public void WhatIsPutInAndMovedByMouseIsSavedAndReadBack()
    {
        Open(12);
        TargetDataDefine bear = Saved().GetTargetDataByID(1201)!;
        Assert.True(UiTouch.Tap(Editor.Choices.Content["deer"]));
        Vector2 there = new(900, 420);
        World.Shared<TouchState>().Mouse = there;
        World.Step();
        UiTouch.Tap(there);
        Press(Key.Escape);
        Press(Key.Escape);
        Vector3 before = Utils.ToVector3(bear.Position);
        // The bear is gripped 3 units above its position, which is where it stands on the ground.
        // Pulling it 60 pixels to the right has to raise its X by more than 3.
        Vector2 grip = Seen(before + new Vector3(0, 3, 0));
        Drag(grip, grip + new Vector2(60, 0));
        Press(Key.S, control: true);
        Assert.StartsWith("Saved", Editor.Said.Text);

        TableData tables = Saved();
        // The group held 1201, so the new deer is expected as 1202 and in group 12, the level's
        // own number.
        TargetDataDefine deer = tables.GetTargetDataByID(1202)!;
        Assert.Equal(("deer", 12), (deer.ResourceName, tables.TargetGroup.Single(static row => row.TargetID == 1202).GroupID));
        Assert.True(Vector2.Distance(Seen(Utils.ToVector3(deer.Position)), there) < 20);
        Vector3 after = Utils.ToVector3(tables.GetTargetDataByID(1201)!.Position);
        // After the drag the height has to follow the ground at the new place, within 0.2, and not
        // stay what it was.
        Assert.True(after.X > before.X + 3 && MathF.Abs(after.Y - Engine.Navigation.Ground.Current!.HeightAt(after.X, after.Z)) < 0.2f, $"{before} to {after}");
    }

    [Fact]
    public void ThePlayerStandsWhereTheCameraWas()
    {
        Open(12);
        SceneObject eye = Camera.Main!.Object;
        eye.SetPose(new Vector3(30, 14, 20), Angles.FromEuler(8, 40, 0));
        Press(Key.P);
        // The camera is moved away after P has stored its pose; otherwise the eye would be in the
        // right place even if nothing had been stored.
        eye.Position = default;
        Press(Key.Tab);
        Assert.True(Vector3.Distance(new Vector3(30, 14, 20), eye.Position) < 0.2f, $"the shooter's eye is at {eye.Position}");
        Assert.Equal(40, eye.Euler.Y, 0.5f);
        Press(Key.S, control: true);
        Assert.StartsWith("Saved", Editor.Said.Text);
        Assert.Equal(40, Saved().GetLevelByID(12)!.rotY);
    }

    [Fact]
    public void ANewLevelIsRefusedUntilSomethingStandsInIt()
    {
        // Common levels are taken to be numbered from 1 without a gap, so their count plus one is
        // the first free number.
        int next = Saved().Level.Count(static level => level.gameType == (int)GameType.Common) + 1;
        Open(next);
        Press(Key.S, control: true);
        Assert.Contains("has no targets in TargetGroup.csv", Editor.Said.Text);
        Assert.False(Saved().Level.Has(next));
        // The refused level doesn't keep level 12 from being saved. It is still in memory
        // afterwards, and undoing in it takes its row out of the game's tables.
        Open(12);
        Press(Key.S, control: true);
        Assert.StartsWith("Saved", Editor.Said.Text);
        Open(next);
        Press(Key.Z, control: true);
        World.Step(3);
        Assert.False(DataManager.Instance.csvData.Level.Has(next));
    }

    [Fact]
    public void TheWindowClosesOnlyOverWhatIsSaved()
    {
        int next = Saved().Level.Count(static level => level.gameType == (int)GameType.Common) + 1;
        Open(next);
        // A new level in which nothing stands yet doesn't hold the window back; the deer put in
        // below does.
        Assert.True(World.MayClose!());
        Assert.True(UiTouch.Tap(Editor.Choices.Content["deer"]));
        World.Shared<TouchState>().Mouse = new Vector2(900, 420);
        World.Step();
        UiTouch.Tap(new Vector2(900, 420));
        World.Step();
        Assert.False(World.MayClose());
        UnsavedRows question = World.Scenes.FindComponent<UnsavedRows>()!;
        UiTouch.Tap(question.Stay.Object);
        World.Step(2);
        Assert.False(World.HasQuit);
        // Staying settles nothing: the next try to close asks again, with a question that has to
        // be looked up anew. Saving from it quits the game.
        Assert.False(World.MayClose());
        UiTouch.Tap(World.Scenes.FindComponent<UnsavedRows>()!.SaveButton.Object);
        Assert.True(World.HasQuit);
        // What a new level asks for suits what was put in.
        Assert.Equal([60, 100, 110, 120], Saved().GetChallengeDataByID(next)!.Condition);
    }

    [Fact]
    public void ANewHuntAsksForTheAnimalsThatWerePutIn()
    {
        // Hunts are numbered on from their highest ID, not from their count.
        int next = Saved().Level.Where(static level => level.gameType == (int)GameType.Animal).Max(static level => level.ID) + 1;
        Open(next);
        Assert.True(UiTouch.Tap(Editor.Choices.Content["boar"]));
        foreach (int x in (int[])[800, 950])
        {
            World.Shared<TouchState>().Mouse = new Vector2(x, 420);
            World.Step();
            UiTouch.Tap(new Vector2(x, 420));
            World.Step();
        }
        Press(Key.S, control: true);
        Assert.StartsWith("Saved", Editor.Said.Text);
        LevelConditionDefine asked = Saved().GetLevelConditionByID(next)!;
        // Two boars were put in, so the saved condition has a single entry that asks for 2 of
        // them.
        Assert.Equal((2, 2), (asked.NumberList.Single(), asked.TargetList.Single()));
        // The new hunt also has to be linked: of the links below 10001, the one with the highest
        // ID must point to it.
        Assert.Equal(next, Saved().LevelLink.Where(static link => link.ID < 10001).MaxBy(static link => link.ID)!.AnimalLevelID);
    }

    [Fact]
    public void ACellThatCantBeReadChangesNothing()
    {
        Open(12);
        LevelDefine level = DataManager.Instance.csvData.GetLevelByID(12)!;
        // The field is found by the label beside it, so the test doesn't depend on the order of
        // the cells.
        TextField fov = Editor.Cells.Content.Children.First(static cell => cell["Name"].Require<Label>().Text == "fov")["Value"].Require<TextField>();
        // "wide" fails as a number, and 200 is a number but outside 0 to 120. After either one the
        // table holds the same row object and the field shows 50 again.
        foreach (string text in (string[])["wide", "200"])
        {
            (fov.IsFocused, fov.Text) = (true, text);
            Press(Key.Enter);
            Assert.Contains($"fov is {(text == "200" ? "200, not 0 to 120" : "'wide', not a whole number")}", Editor.Said.Text);
            Assert.Same(level, DataManager.Instance.csvData.GetLevelByID(12));
            Assert.Equal("50", fov.Text);
        }
    }
}
