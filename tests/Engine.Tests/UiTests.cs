/*
 * Checks the interface from layout to input: places and sizes, rows and grids, canvases, buttons,
 * toggles, sliders, text fields, scrolling and the panel check. Open turns a piece of markup into
 * a living canvas; input is then fed through Touch, UiTouch or the key state, and a step of the
 * world lets the interface react. Expected coordinates rest on a window of 640 x 1136 with the
 * origin at the lower left and y upwards. ScreenPoint gives the middle of a rectangle in these
 * tests, not its anchor.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Windage.Engine.Assets;
using Windage.Engine.Input;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;
using Windage.Engine.Ui;

namespace Windage.Engine.Tests;

public sealed class UiTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };
    private readonly string file = Path.GetTempFileName();

    public void Dispose()
    {
        world.Dispose();
        File.Delete(file);
    }

    private SceneObject Open(string body)
    {
        // The root is named Canvas, so its instance is called Canvas(Clone), which a tap by path
        // has to spell out.
        File.WriteAllText(file, $"<canvas n=\"Canvas\">{body}</canvas>");
        return TemplateReader.Read("test", file).Instantiate();
    }

    /// <summary>
    /// A star stretches over the parent and the number behind it is added: *-40 gives 640 - 40 =
    /// 600. For the first case the lower edge is 1136 - 16 - 96 = 1024. A place without a size has
    /// size 0.
    /// </summary>
    [Theory]
    [InlineData("tl 14,-16 80x96", 14, 1024, 80, 96)]
    [InlineData("c 0,10 100x50", 270, 553, 100, 50)]
    [InlineData("b 0,20 *-40x80", 20, 20, 600, 80)]
    [InlineData("c *x*", 0, 0, 640, 1136)]
    [InlineData("br", 640, 0, 0, 0)]
    public void APlaceIsAnchorOffsetAndSize(string at, float x, float y, float w, float h)
    {
        SceneObject thing = Open($"<node n=\"A\" at=\"{at}\"/>")["A"];
        Assert.Equal(new Vector2(w, h), thing.Rect!.Size);
        // Minus pivot times size is the lower left corner in the rectangle's own coordinates,
        // which makes the expected values independent of the anchor.
        Assert.Equal(new Vector2(x, y), thing.Rect.ToScreen(-thing.Rect.Pivot * thing.Rect.Size));
    }

    /// <summary>
    /// The scale is the smaller of the two ratios to 640 x 1136. A window of 320 x 1136 gives 0.5,
    /// so the canvas is 640 units wide and 1136 / 0.5 = 2272 high.
    /// </summary>
    [Theory]
    [InlineData(640, 1136, 1, 640, 1136)]
    [InlineData(1280, 1136, 1, 1280, 1136)]
    [InlineData(320, 1136, 0.5f, 640, 2272)]
    public void AnyWindowShowsAtLeastTheReference(int width, int height, float scale, float unitsWide, float unitsHigh)
    {
        SceneObject canvas = Open("<node n=\"A\" at=\"tr -10,-10 20x20\"/>");
        Screen.Resize(width, height);
        world.Step();
        Assert.Equal((scale, new Vector2(unitsWide, unitsHigh)), (canvas.Require<Canvas>().Scale, canvas.Rect!.Size));
        // The offset of 10 and half the size of 20 put the middle 20 units from the corner, each
        // unit being as large as the scale.
        Assert.Equal(new Vector2(width, height) - new Vector2(20 * scale), canvas["A"].Rect!.ScreenPoint);
    }

    [Fact]
    public void RowsColumnsAndGridsPlaceTheirActiveChildren()
    {
        SceneObject canvas = Open("""
            <row n="Row" at="bl" gap="10"><node n="A" at="c 50x20"/><node n="B" at="c 0,5 30x40"/><node n="C" at="c 20x20"/></row>
            <col n="Col" at="bl 0,100 200x300" gap="10"><node n="D" at="c *-20x30"/><node n="E" at="c 50x30" flex="1"/></col>
            <grid n="Grid" at="tl" cols="2" gap="4"><node at="c 30x30"/><node at="c 30x30"/><node n="F" at="c 30x30"/></grid>
            """);
        // 50 + 30 + 20 and two gaps of 10 make 120; the height is that of the tallest child, B. B
        // begins at 60, so its middle is at 75, and its own offset lifts it from 20 to 25.
        Assert.Equal(new Vector2(120, 40), canvas["Row"].Rect!.Size);
        Assert.Equal(new Vector2(75, 25), canvas["Row/B"].Rect!.ScreenPoint);
        Assert.Equal((new Vector2(180, 30), new Vector2(100, 385)), (canvas["Col/D"].Rect!.Size, canvas["Col/D"].Rect!.ScreenPoint));
        // E has flex and takes what D and the gap leave over: 300 - 30 - 10 = 260.
        Assert.Equal(new Vector2(50, 260), canvas["Col/E"].Rect!.Size);
        // F is the third cell and opens the second row: 30 + 4 + 15 = 49 below the top.
        Assert.Equal(new Vector2(15, 1136 - 49), canvas["Grid/F"].Rect!.ScreenPoint);
        // No step follows, so the row must be laid out anew when it is read. Without A and its
        // gap, 30 + 10 + 20 = 60 remain.
        canvas["Row/A"].Active = false;
        Assert.Equal(new Vector2(15, 25), canvas["Row/B"].Rect!.ScreenPoint);
        Assert.Equal(60, canvas["Row"].Rect!.Size.X);
    }

    [Fact]
    public void AnOffsetMovesAtOnceAndAMovedObjectChangesItsOffset()
    {
        SceneObject thing = Open("<node at=\"tl 100,-100 100x100\"><node n=\"A\" at=\"br -10,10 20x20\"/></node>")["A"];
        world.Step();
        UiRect rect = thing.Rect!;
        // The parent's lower right corner is at (200, 936), which puts the middle of A at (180,
        // 956) before this move. The new place must be readable without a step.
        rect.Anchored += new Vector2(5, 0);
        Assert.Equal(new Vector2(185, 956), rect.ScreenPoint);
        // Moving the object itself must be carried back into the offset, from 10 to 17, or the
        // next layout would undo the move.
        thing.LocalPosition += new Vector3(0, 7, 0);
        Assert.Equal(new Vector2(-5, 17), rect.Anchored);
        world.Step();
        Assert.Equal(new Vector2(185, 963), rect.ScreenPoint);
        // Sets the upper right corner alone. The lower left stays at (-25, 17) from the anchor, so
        // the size becomes 20 + 25 by 50 - 17.
        rect.OffsetMax = new Vector2(20, 50);
        Assert.Equal((new Vector2(45, 33), new Vector2(-25, 17)), (rect.Size, rect.OffsetMin));
    }

    [Fact]
    public void ACopyOfACellStandsAndWorksLikeTheOriginal()
    {
        SceneObject canvas = Open("<col n=\"List\" at=\"t\" gap=\"5\"><ListCell n=\"Cell\" icon=\"coin\" title=\"One\" at=\"c 500x110\"><Switch n=\"Used\" ison=\"0\" at=\"r -14,0\"/></ListCell></col>");
        world.Step();
        SceneObject cell = canvas["List/Cell"], copy = cell.Instantiate(canvas["List"]);
        copy["Title"].Require<Label>().Text = "Two";
        // The column puts the copy one cell height and one gap lower, 110 + 5 = 115, and the parts
        // inside must move along by the same amount.
        foreach (string part in new[] { "Title", "Icon", "Used" })
            Assert.Equal(cell[part].Rect!.ScreenPoint - new Vector2(0, 115), copy[part].Rect!.ScreenPoint);
        // Only the copy's switch may turn and only its title may change; a reference still
        // pointing into the first cell would show up here.
        Assert.True(UiTouch.Tap(copy["Used"]));
        Assert.Equal((false, true, "One"), (cell["Used"].Require<Toggle>().IsOn, copy["Used"].Require<Toggle>().IsOn, cell["Title"].Require<Label>().Text));
    }

    [Fact]
    public void ACanvasStandsWhereItsCameraLooks()
    {
        // Turned by 90 degrees the camera looks along x, so a plane distance of 50 puts the canvas
        // at x = 50.
        SceneObject eye = new("Eye") { Position = new(0, -1000, 0), Euler = new(0, 90, 0) };
        Camera camera = eye.Add<Camera>();
        SceneObject canvas = Open("<node n=\"A\" at=\"tl 14,-16 80x96\"/>");
        (canvas.Require<Canvas>().Camera, canvas.Require<Canvas>().PlaneDistance) = (camera, 50);
        world.Step();
        Assert.Equal(50, canvas.Position.X, 0.01f);
        // The position is the pivot, here the upper left corner, so it is seen at 1136 - 16 =
        // 1120.
        Vector3 seen = camera.WorldToScreen(canvas["A"].Position);
        Assert.True(Vector2.Distance(new Vector2(14, 1120), new Vector2(seen.X, seen.Y)) < 0.1f, seen.ToString());
    }

    private sealed class Ear : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit, IDragged
    {
        public readonly List<string> Heard = [];
        public void OnPointerDown(in Pointer pointer) => Heard.Add("down");
        public void OnPointerUp(in Pointer pointer) => Heard.Add("up");
        public void OnPointerClick(in Pointer pointer) => Heard.Add("click");
        public void OnPointerEnter(in Pointer pointer) => Heard.Add("enter");
        public void OnPointerExit(in Pointer pointer) => Heard.Add("exit");
        public void OnDrag(in Pointer pointer) => Heard.Add($"drag {pointer.Delta.X}");
    }

    private void Touch(Vector2 at, TouchPhase phase)
    {
        // Feeds finger 0 and steps once, so the events of this phase have been sent when the call
        // returns, and each call takes one tick.
        world.Shared<TouchState>().Feed(0, at, phase);
        world.Step();
    }

    [Fact]
    public void AFingerIsHeardAsDownUpClickEnterExitAndDrag()
    {
        SceneObject thing = Open("<img n=\"A\" at=\"c 100x100\"/>")["A"];
        Ear ear = thing.Add<Ear>();
        Assert.True(UiTouch.Tap(thing));
        Assert.Equal(["enter", "down", "up", "click", "exit"], ear.Heard);
        ear.Heard.Clear();
        Touch(new(320, 568), TouchPhase.Began);
        // At 340 the finger is still within the square, which reaches from 270 to 370. At 500 it
        // has left: exit comes before the drag, dragging goes on outside, and letting go there
        // gives up but no click.
        Touch(new(340, 568), TouchPhase.Moved);
        Touch(new(500, 568), TouchPhase.Moved);
        Touch(new(500, 568), TouchPhase.Ended);
        Assert.Equal(["enter", "down", "drag 20", "exit", "drag 160", "up"], ear.Heard);
    }

    [Fact]
    public void AButtonClicksOnlyWhereAPlayerCouldPressIt()
    {
        // Cover begins at y 578 and hides only the top of Below, leaving its middle at 568 free
        // for the tap. Lost ends at x = -10, outside the window.
        SceneObject canvas = Open("""
            <node n="Below" btn="1" at="c 100x100"/>
            <node n="Group"><img n="Cover" at="c 0,40 60x60"/></node>
            <node n="Lost" btn="1" at="bl -90,0 80x80"/>
            """);
        int clicks = 0;
        Button button = canvas["Below"].Require<Button>();
        button.Clicked += () => clicks++;
        UiGroup group = canvas["Group"].Add<UiGroup>();
        Assert.True(UiTouch.Tap("Canvas(Clone)/Below"));
        // Brings Cover over the middle of the button, so that the tap must fail until the group
        // lets touches through.
        canvas["Group/Cover"].Rect!.Anchored = default;
        Assert.False(UiTouch.Tap(button.Object));
        Assert.False(UiTouch.Tap(canvas["Lost"]));
        group.Through = true;
        Assert.True(UiTouch.Tap(button.Object));
        Assert.Equal(2, clicks);
        button.Interactable = false;
        UiTouch.Tap(button.Object);
        // The button itself is switched on again, but a group above it that is off still holds it
        // back.
        canvas.Add<UiGroup>().Interactable = false;
        button.Interactable = true;
        UiTouch.Tap(button.Object);
        Assert.Equal(2, clicks);
        // A button that can't be used still takes the touch, so nothing beneath it is hit instead.
        Assert.Same(button.Object, UiTouch.At(new(320, 568)));
    }

    /// <summary>
    /// The click counts if the button could still be pressed at its new place: moved by 200 it is
    /// visible, under the cover or moved by 2000 it is not.
    /// </summary>
    [Theory]
    [InlineData(200, false, 1), InlineData(200, true, 0), InlineData(2000, false, 0)]
    public void AButtonThatSlidesFromUnderAStillFingerWasPressed(float aside, bool isCovered, int expected)
    {
        SceneObject canvas = Open("<node n=\"Late\" btn=\"1\" at=\"c 100x100\"/><img n=\"Cover\" at=\"c *x*\" on=\"0\"/>");
        int clicks = 0;
        canvas["Late"].Require<Button>().Clicked += () => clicks++;
        Touch(new(320, 568), TouchPhase.Began);
        canvas["Late"].Rect!.Anchored = new Vector2(aside, 0);
        canvas["Cover"].Active = isCovered;
        Touch(new(320, 568), TouchPhase.Ended);
        Assert.Equal(expected, clicks);
    }

    /// <summary>
    /// Get lies above Under and removes its panel when clicked. A second tap after 0.1 seconds must
    /// be swallowed, while one after 0.5 seconds is meant for Under.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0), InlineData(0.5f, 1)]
    public void TheSecondHalfOfADoubleTapDoesntReachWhatTheFirstHasUncovered(float between, int expected)
    {
        SceneObject canvas = Open("""<node n="Under" btn="1" at="c 300x300"/><node n="Panel"><img n="Get" btn="1" at="c 100x100"/></node>""");
        int clicks = 0;
        canvas["Under"].Require<Button>().Clicked += () => clicks++;
        canvas["Panel/Get"].Require<Button>().Clicked += canvas["Panel"].Destroy;
        Touch(new(320, 568), TouchPhase.Began);
        Touch(new(320, 568), TouchPhase.Ended);
        world.Run(between);
        Touch(new(320, 568), TouchPhase.Began);
        Touch(new(320, 568), TouchPhase.Ended);
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void APanelThatItsButtonHasClosedDoesntStayInMemory()
    {
        // The handler ties the button to its panel, so the panel can only be collected once the
        // interface, too, has let go of the button it pressed last.
        WeakReference panel = Close();
        world.Run(1);
        GC.Collect();
        Assert.False(panel.IsAlive);

        // Kept as a call of its own so that no local variable or register of the test still holds
        // the panel when the collector runs.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Close()
        {
            SceneObject panel = Open("""<node n="Get" btn="1" at="c 100x100"/>""");
            panel["Get"].Require<Button>().Clicked += panel.Destroy;
            Touch(new(320, 568), TouchPhase.Began);
            Touch(new(320, 568), TouchPhase.Ended);
            return new WeakReference(panel);
        }
    }

    [Fact]
    public void APanelThatComesByItselfIsNotPressedByAFingerThatWasBusy()
    {
        SceneObject canvas = Open("""<node n="Offer" unasked="1" on="0"><node n="Yes" btn="1" at="c 100x100"/></node>""");
        int clicks = 0;
        canvas["Offer/Yes"].Require<Button>().Clicked += () => clicks++;
        Touch(new(320, 568), TouchPhase.Began);
        // Appears under a finger that is already down, so letting go must not press it.
        canvas["Offer"].Active = true;
        Touch(new(320, 568), TouchPhase.Ended);
        // This touch begins right after the panel appeared. It is held for a second and still
        // doesn't count: what matters is when a press began, not when it ended.
        Touch(new(320, 568), TouchPhase.Began);
        world.Run(1);
        Touch(new(320, 568), TouchPhase.Ended);
        Assert.Equal(0, clicks);
        UiTouch.Tap(new Vector2(320, 568));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void TheFieldLearnsWhetherTheInterfaceTookATouch()
    {
        Open("<node btn=\"1\" at=\"c 100x100\"/>");
        Touch(new(320, 568), TouchPhase.Began);
        Assert.True(Touches.IsOverUi());
        // The answer is settled where the touch begins. Sliding off the button doesn't change it;
        // only a new touch on free ground does.
        Touch(new(10, 10), TouchPhase.Moved);
        Assert.True(Touches.IsOverUi());
        Touch(new(10, 10), TouchPhase.Ended);
        Touch(new(10, 10), TouchPhase.Began);
        Assert.False(Touches.IsOverUi());
    }

    [Fact]
    public void OneToggleOfAGroupIsOn()
    {
        SceneObject canvas = Open("""
            <row class="ToggleGroup" at="c">
              <node n="A" class="Toggle" isOn="1" at="c 60x60"><node n="Mark"/></node>
              <node n="B" class="Toggle" at="c 60x60"><node n="Mark"/></node>
            </row>
            """);
        // A and B stand inside the row, yet their names alone find them from the canvas.
        Toggle a = canvas["A"].Require<Toggle>(), b = canvas["B"].Require<Toggle>();
        UiTouch.Tap(b.Object);
        Assert.Equal((false, true, false, true), (a.IsOn, b.IsOn, canvas["A/Mark"].Active, canvas["B/Mark"].Active));
        // Tapping the toggle that is on must not turn it off, or the group would be left without a
        // choice.
        UiTouch.Tap(b.Object);
        Assert.True(b.IsOn);
    }

    [Fact]
    public void ASliderFollowsTheFinger()
    {
        SceneObject thing = Open("<node n=\"S\" class=\"Slider\" max=\"10\" at=\"c 200x40\"><img n=\"Fill\"/><node n=\"Knob\" at=\"l 20x20\"/></node>")["S"];
        Slider slider = thing.Require<Slider>();
        // The slider reaches from 220 to 420, so 270 is a quarter of the way and gives 2.5 of 10.
        // Beyond the end the value stops at 10 though the finger is still followed.
        Touch(new(270, 568), TouchPhase.Began);
        Assert.Equal(2.5f, slider.Value, 0.001f);
        Touch(new(900, 568), TouchPhase.Moved);
        Assert.Equal(10, slider.Value);
        Assert.Equal((1f, 1f), (slider.Fill!.Amount, slider.Knob!.Rect!.AnchorMin.X));
    }

    [Fact]
    public void ATextFieldTakesWhatIsTypedWhileItIsInFocus()
    {
        SceneObject thing = Open("<TextBox n=\"Name\" maxLength=\"5\" hint=\"Your name\"/>")["Name"];
        TextField field = thing.Require<TextField>();
        List<string> entered = [];
        field.Entered += entered.Add;
        // Typed before the field has the focus, so it must be lost.
        Type("no");
        UiTouch.Tap(thing);
        // Five letters fit, which leaves Annab; two backspaces make it Ann, and the e is added.
        // The characters arrive within one step, so they must be handled in order.
        Type("Annabel\b\be");
        Assert.Equal("Anne", field.Text);
        Assert.False(thing["Hint"].Active);
        world.Shared<KeyState>().Feed(Key.Enter, down: true);
        world.Step();
        // Enter has handed over the text and ended the focus, so this letter changes nothing.
        Type("x");
        Assert.Equal(["Anne"], entered);
        Assert.Equal("Anne", field.Label.Text);

        void Type(string text)
        {
            foreach (char c in text)
                world.Shared<KeyState>().FeedText(c);
            world.Step();
        }
    }

    [Fact]
    public void TheSafeAreaKeepsClearOfNotches()
    {
        SceneObject thing = Open("<node n=\"A\" class=\"SafeArea\"/>")["A"];
        // Y is the strip at the top and W the one at the bottom: 1136 - 80 - 20 = 1036 remain,
        // with the middle at 20 + 518 = 538.
        Screen.Notches = new Vector4(0, 80, 0, 20);
        world.Step();
        Assert.Equal((new Vector2(640, 1036), new Vector2(320, 538)), (thing.Rect!.Size, thing.Rect.ScreenPoint));
    }

    [Fact]
    public void AScrolledListRunsOnAndComesToRestWithinItsEnds()
    {
        SceneObject thing = Open("""
            <node n="View" class="ScrollView" mask="0" at="c 200x200">
              <col n="Content" at="t *x"><node n="First" btn="1" at="c 200x300"/><node n="Last" btn="1" at="c 200x300"/></col>
            </node>
            """)["View"];
        ScrollView view = thing.Require<ScrollView>();
        int clicks = 0;
        thing["Content/First"].Require<Button>().Clicked += () => clicks++;
        Assert.Equal(1, view.Normalized.Y);
        Touch(new(320, 500), TouchPhase.Began);
        // Moves in small steps, so that the list has a speed when the finger lets go. It must then
        // run on by itself, and the button where the touch began must not click.
        for (int y = 520; y < 640; y += 20)
            Touch(new(320, y), TouchPhase.Moved);
        float held = view.Content.Rect!.Anchored.Y;
        Touch(new(320, 640), TouchPhase.Ended);
        Assert.Equal(0, clicks);
        world.Run(0.2f);
        Assert.True(held > 90 && view.Content.Rect.Anchored.Y > held + 20);
        world.Run(5);
        Assert.InRange(view.Normalized.Y, 0, 0.999f);
        view.Show(thing["Content/Last"]);
        // The content is 600 high in a view of 200, so it can travel 400. Last is taller than the
        // view and is centred: its middle at 450 needs an offset of 350, and 1 - 350 / 400 =
        // 0.125. The top is 1.
        Assert.Equal(0.125f, view.Normalized.Y, 0.001f);
        view.Normalized = new Vector2(0, 1);
        Assert.Equal(0, view.Content.Rect.Anchored.Y, 0.01f);
    }

    /// <summary>
    /// An empty complaint means that nothing may be found. A and B are 80 high and 70 apart, hence
    /// the overlap of 10. Wide reaches from x 10 to 240 and passes, although its offset is large.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("<Button n=\"Lost\" text=\"OK\" at=\"l -40,0 200x80\"/>", "Lost: a button leaves the window")]
    [InlineData("<Button n=\"Tiny\" text=\"OK\" at=\"c 40x40\"/>", "Tiny: a button of 40 x 40 is hard to hit")]
    [InlineData("<Button n=\"A\" text=\"OK\" at=\"c 200x80\"/><Button n=\"B\" text=\"OK\" at=\"c 0,70 200x80\"/>", "A: it and B overlap by 200 x 10")]
    [InlineData("<Button n=\"Wide\" text=\"OK\" at=\"tr -400,-20 230x80\"/>", "")]
    [InlineData("<text n=\"T\" at=\"c 60x30\">Much too long</text>", "T: 'Much too long' is")]
    [InlineData("<text n=\"T\" fit=\"1\" at=\"c 80x30\">Much too long</text>", "T: 'Much too long' shrinks to")]
    [InlineData("<text n=\"T\">Hidden</text><Slot n=\"S\"/>", "T: 'Hidden' is covered by S")]
    public void ThePanelCheckFindsWhatAPlayerWouldComplainAbout(string body, string complaint)
    {
        // Written without Open, because the check takes the template itself and the root must be a
        // panel.
        File.WriteAllText(file, $"<panel n=\"P\">{body}</panel>");
        List<string> found = PanelCheck.Run(TemplateReader.Read("test", file));
        if (complaint.Length == 0)
            Assert.Empty(found);
        else
            Assert.Contains(found, c => c.Contains(complaint));
    }

    /// <summary>
    /// Gathered from the content, so a new scene whose name begins with Ui is checked without a
    /// change here. Only the bare file name is kept, so scenes have to lie directly in that folder.
    /// </summary>
    public static TheoryData<string> SampleScenes => [.. Resources.Content.Files.Where(f => f.StartsWith("templates/Scenes/Ui")).Select(f => Path.GetFileNameWithoutExtension(f))];

    [Theory]
    [MemberData(nameof(SampleScenes))]
    public void SampleScreensPassThePanelCheck(string scene) => Assert.Empty(PanelCheck.Run($"Scenes/{scene}"));
}
