/*
 * Builds the template asleep in a fresh World for each window shape, first with its own words and
 * then with longer ones, and gathers lines of complaint. For each root, Look prepares canvas and
 * texts, Gather flattens the tree into a list in drawing order, and CheckControl and CheckText
 * compare an entry with the later ones, which are drawn over it. The steps share the fields of one
 * instance: shape and inLongWords must be set before Look, and seen holds one root at a time.
 * Boxes are in screen pixels, the limits for buttons in canvas units.
 */
using System.Numerics;
using System.Text;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>
/// Opens a panel as players would see it, in three window shapes and in the words of a long language, and says what is wrong: buttons that
/// overlap, are tiny, covered or lost, texts that shrink, overflow or are covered. None of the panel's own behaviour runs.
/// </summary>
public sealed class PanelCheck
{
    private static readonly (int Width, int Height)[] Shapes = [(640, 1136), (852, 1136), (640, 1400)], WideShapes = [(1515, 1136), (1818, 1136), (2020, 1136)];

    /// <summary>
    /// Widths, heights and Touching are canvas units, so they mean the same in each window. The
    /// shrink limits are shares of the asked font size.
    /// </summary>
    private const float LeastWidth = 64, LeastHeight = 48, LeastShrink = 0.75f, LeastShrinkInLongWords = 0.58f, Touching = 3;

    private readonly List<string> complaints = [];
    /// <summary>
    /// Complaints without their shape, so that a repeat in another shape is recognised.
    /// </summary>
    private readonly HashSet<string> known = [];
    private readonly List<Seen> seen = [];
    private string shape = "";
    private bool inLongWords;

    /// <summary>An element in drawing order, with its box on the screen.</summary>
    private sealed record Seen(UiRect Rect, Vector2 Low, Vector2 High, bool InMask)
    {
        /// <summary>
        /// A scroll view spans the things inside it and isn't pressed like a button, so it doesn't
        /// count.
        /// </summary>
        public bool IsControl => Rect.Control is { Enabled: true } and not ScrollView;
        public Vector2 Middle => (Low + High) / 2;
        public bool Holds(Vector2 point) => point.X > Low.X && point.Y > Low.Y && point.X < High.X && point.Y < High.Y;
    }

    /// <summary>One line for each complaint; none means that the panel may ship.</summary>
    public static List<string> Run(string template) =>
        Resources.Load<Template>(template) is { } found ? Run(found) : [$"there is no template '{template}'"];

    public static List<string> Run(Template template)
    {
        PanelCheck check = new();
        World? before = World.Exists ? World.Current : null;
        try
        {
            foreach (bool longWords in (ReadOnlySpan<bool>)[false, true])
            {
                // A root with the "iswide" attribute, whatever its value, is tried in the wide
                // shapes instead.
                foreach (var (width, height) in template.Root["iswide"] is null ? Shapes : WideShapes)
                {
                    using World world = new(seed: 1);
                    Screen.Resize(width, height);
                    (check.inLongWords, check.shape) = (longWords, $"{width}x{height}{(longWords ? " in long words" : "")}");
                    // Built anew for each shape, because Lengthen overwrites the texts of the tree
                    // it is given.
                    foreach (SceneObject root in template.BuildAsleep())
                        check.Look(root);
                }
            }
        }
        finally
        {
            // Each trial makes its own World, so the caller's is entered again even when building
            // or checking throws.
            before?.Enter();
        }
        return check.complaints;
    }

    private void Look(SceneObject root)
    {
        if (root.Rect is null)
            return;
        Canvas? canvas = root.Rect.Canvas;
        // A root without a canvas of its own gets one above it, since scale and screen pose come
        // from there.
        if (canvas is null)
        {
            SceneObject above = new("canvas");
            canvas = above.Add<Canvas>();
            root.AttachAsleep(above);
        }
        // Must come before the layout is marked stale and the boxes are read, or they would belong
        // to the shorter texts.
        if (inLongWords)
            Lengthen(root);
        seen.Clear();
        canvas.Rect.MarkStale();
        Gather(canvas.Rect, canvas.PoseOnScreen, inMask: false);
        for (int i = 0; i < seen.Count; i++)
        {
            if (seen[i].IsControl)
                CheckControl(i);
            if (seen[i].Rect.Graphic is Label { Enabled: true, Tint.A: > 0 } label && label.Text.Length > 0)
                CheckText(i, label);
        }
    }

    /// <summary>
    /// Adds the parent before its children and siblings in order, so a higher index in seen is
    /// drawn later. That order is what the cover checks rely on.
    /// </summary>
    private void Gather(UiRect rect, in Matrix4x4 pose, bool inMask)
    {
        // An invisible group hides its whole subtree, so nothing below it is recorded either.
        if (rect.Group is { Alpha: < 0.01f })
            return;
        Vector2 size = rect.Size, corner = -rect.Pivot * size;
        // All four corners are transformed because a turned element has its extremes at any of
        // them; the box is the upright rectangle round them.
        Vector2 a = At(pose, corner), b = At(pose, corner + new Vector2(size.X, 0)), c = At(pose, corner + size), d = At(pose, corner + new Vector2(0, size.Y));
        seen.Add(new Seen(rect, Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)), inMask));
        // The mask itself keeps the inMask of its surroundings; only what lies below it is marked
        // as cut off.
        foreach (SceneObject child in rect.Object.Children)
            if (child is { Active: true, Rect: { } next })
                Gather(next, next.PoseIn(pose), inMask || rect.Mask is not null);

        static Vector2 At(in Matrix4x4 pose, Vector2 local)
        {
            Vector3 at = Vector3.Transform(new Vector3(local, 0), pose);
            return new Vector2(at.X, at.Y);
        }
    }

    private void CheckControl(int index)
    {
        Seen control = seen[index];
        // Pixels to a unit. At a scale of 2, a button 100 pixels wide counts as 50, which is under
        // LeastWidth.
        float scale = Math.Min(Screen.Width / Canvas.Reference.X, Screen.Height / Canvas.Reference.Y);
        Vector2 size = (control.High - control.Low) / scale;
        // Content under a mask may reach past the window, since it can be scrolled into view.
        if (!control.InMask && IsOutside(control))
            Complain(control, "a button leaves the window");
        if (control.Rect.Control is not Slider && (size.X < LeastWidth || size.Y < LeastHeight))
            Complain(control, $"a button of {size.X:0} x {size.Y:0} is hard to hit");
        for (int i = index + 1; i < seen.Count; i++)
        {
            Seen other = seen[i];
            // Parent and child overlap by design, and boxes of masked and unmasked things don't
            // tell what is really visible.
            if (IsRelated(other, control) || other.InMask != control.InMask)
                continue;
            if (other.IsControl)
            {
                // The smaller high edge less the larger low edge; negative when they are apart.
                // Spans 100 to 200 and 190 to 300 share 10 pixels. Both directions must exceed
                // Touching.
                Vector2 common = (Vector2.Min(control.High, other.High) - Vector2.Max(control.Low, other.Low)) / scale;
                if (common.X > Touching && common.Y > Touching)
                    Complain(control, $"it and {NameOf(other)} overlap by {common.X:0} x {common.Y:0}");
            }
            else if (Covers(other) && other.Holds(control.Middle))
            {
                Complain(control, $"a button is covered by {NameOf(other)}");
            }
        }
    }

    private void CheckText(int index, Label label)
    {
        Seen text = seen[index];
        string words = label.Text.Length > 30 ? label.Text[..30] + "…" : label.Text;
        // The label's own size wins, then that of its style, then 24.
        float asked = label.FontSize > 0 ? label.FontSize : Text.TextStyles.Find(label.Style)?.Size ?? 24;
        // Asked for 40 and laid out at 28, a text stands at 70 %: a complaint in its own words,
        // but accepted in long ones.
        if (label.Laid.FontSize < asked * (inLongWords ? LeastShrinkInLongWords : LeastShrink))
            Complain(text, $"'{words}' shrinks to {label.Laid.FontSize / asked:P0}");
        Vector2 over = label.Laid.Size - label.Rect.Size;
        // Only one of the two is reported, width first. Height needs several lines, and an excess
        // of more than 0.4 of the font size.
        if (over.X > 2)
            Complain(text, $"'{words}' is {over.X:0} wider than its rectangle");
        else if (over.Y > asked * 0.4f && label.Laid.Lines > 1)
            Complain(text, $"'{words}' is {over.Y:0} higher than its rectangle");
        if (!text.InMask && (text.Low.X < -1 || text.High.X > Screen.Width + 1))
            Complain(text, $"'{words}' leaves the window");
        // Only later entries can lie over the text, and covering its middle is what counts.
        for (int i = index + 1; i < seen.Count; i++)
            if (!IsRelated(seen[i], text) && (seen[i].IsControl || Covers(seen[i])) && seen[i].InMask == text.InMask && seen[i].Holds(text.Middle))
                Complain(text, $"'{words}' is covered by {NameOf(seen[i])}");
    }

    private static bool IsOutside(Seen thing) => thing.Low.X < -1 || thing.Low.Y < -1 || thing.High.X > Screen.Width + 1 || thing.High.Y > Screen.Height + 1;

    /// <summary>A frame that nothing shows through.</summary>
    private static bool Covers(Seen thing) =>
        thing.Rect.Graphic is Image { Enabled: true, Additive: false, Sprite.Slice: not null, Tint.A: > 0.9f, Fill: Fill.None };

    /// <summary>
    /// True in both directions: either one may be the ancestor.
    /// </summary>
    private static bool IsRelated(Seen a, Seen b) => UiTouch.IsWithin(a.Rect.Object, b.Rect.Object) || UiTouch.IsWithin(b.Rect.Object, a.Rect.Object);

    private static string NameOf(Seen thing)
    {
        SceneObject at = thing.Rect.Object;
        StringBuilder path = new(at.Name);
        // Stops below the topmost element under the canvas, which would be the same in each name.
        // For canvas/panel/box/button this gives "box/button"; nameless steps are left out.
        while (at.Parent is { } parent && parent.Rect is { Canvas: null, Above: { Canvas: null } })
        {
            at = parent;
            if (at.Name.Length > 0)
                path.Insert(0, path.Length > 0 ? at.Name + "/" : at.Name);
        }
        return path.Length > 0 ? path.ToString() : "an element without a name";
    }

    private void Complain(Seen about, string problem)
    {
        // One mistake shows in several shapes; the first is enough.
        if (known.Add($"{NameOf(about)}: {problem}"))
            complaints.Add($"{shape}: {NameOf(about)}: {problem}");
    }

    /// <summary>What a text says in all languages; none when it isn't known.</summary>
    public static Func<string, IEnumerable<string>> Translations { get; set; } = static _ => [];

    /// <summary>Says it in the language that needs most room. Where no translation is known, that is about a third more than English.</summary>
    private static void Lengthen(SceneObject root)
    {
        foreach (SceneObject child in root.Children)
            Lengthen(child);
        if (root.Get<Label>() is not { } label || !label.Text.Any(char.IsLetter))
            return;
        // MaxBy gives null for an empty sequence, which leads on to the makeshift below. Measuring
        // leaves the last candidate in the label, so the longest must be written back.
        if (Translations(label.Text).MaxBy(text => WidthOf(label, text)) is { } longest)
        {
            label.Text = longest;
            return;
        }
        if (label.Text.Contains('['))
            return;
        // A third, rounded up: "Play" has 4 letters, takes 2 more and becomes "PlayPl". Without a
        // space the last word grows, which is harder to fit than another word.
        int more = (label.Text.Count(char.IsLetter) + 2) / 3;
        string letters = string.Concat(label.Text.Where(char.IsLetter).Take(more));
        label.Text += letters;
    }

    /// <summary>
    /// Changes the label's text and leaves it changed; the caller has to set the final one.
    /// </summary>
    private static float WidthOf(Label label, string text)
    {
        label.Text = text;
        return label.Measure(float.NaN).X;
    }
}
