/*
 * Lays out one label for each entry of Lines, in a single column on a tinted sheet. OnStart makes
 * the camera, the canvas and the sheet under it, then the labels as children of the sheet.
 */
namespace Windage.DevTools.Scenes;

/// <summary>The kit's styles, colours and icons within a line, and words of many scripts, some from right to left.</summary>
[TestScene("Service/Text")]
public sealed class TextScene : Component
{
    /// <summary>
    /// Shown from top to bottom in this order. The style also names the label's object, so several
    /// objects are called "body".
    /// </summary>
    private static readonly (string Style, string Text)[] Lines =
    [
        ("huge", "WINDAGE"), ("title", "Hold your breath"), ("btn", "Übung · Más tarde"), ("num", "12 450"),
        ("label", "[gold]Gold[/] and [:coin] 350, [red]red[/] and [:diamond] 5"), ("body", "Better aim against the wind, the more the farther the bullet flies."),
        ("body", "Позже · Αργότερα"), ("body", "以後再說 · 後で · 나중에"), ("body", "المستوى 3 sniper7"), ("body", "מאוחר יותר 12"), ("small", "Small print"),
    ];

    protected override void OnStart()
    {
        Studio.Look(Object, Vector3.Zero, 1);
        SceneObject canvas = new("Canvas", Object), sheet = new("Sheet", canvas);
        canvas.Add<Canvas>();
        sheet.Add<Image>().Sprite = Resources.Load<Sprite>("white");
        (sheet.Get<Image>()!.Stretch, sheet.Get<Image>()!.Tint, sheet.Rect!.SizeDelta) = (true, new Color(0.92f, 0.80f, 0.58f), new(600, 1080));
        // Rows are 84 tall and 88 apart, which leaves 4 between them: the first is at 490, the
        // eleventh at 490 - 10 * 88 = -390.
        for (int i = 0; i < Lines.Length; i++)
        {
            Label line = new SceneObject(Lines[i].Style, sheet).Add<Label>();
            (line.Style, line.Text, line.Align) = (Lines[i].Style, Lines[i].Text, Align.Centre);
            (line.Object.Rect!.SizeDelta, line.Object.Rect.Anchored) = (new(560, 84), new(0, 490 - i * 88));
        }
    }
}
