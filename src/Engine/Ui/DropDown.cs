/*
 * Lets the player pick one text from a list that opens at the control. A click opens or closes it;
 * Open clones a cell for each option, and each cell's button leads to Take, which closes the list,
 * stores the choice and raises Changed if it is a new one. Show puts the chosen text on the label
 * whenever Options or Chosen is set.
 */
using System.Numerics;
using Windage.Engine.Input;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Shows one of several texts; a touch opens the list of them. The list's first cell is the pattern of all.</summary>
public sealed class DropDown : Control, IPointerClick
{
    private IReadOnlyList<string> options = [];
    private int chosen;

    [Child("Text")] public Label Label { get; set; } = null!;
    [Child("List")] public SceneObject List { get; set; } = null!;
    [Child("List/Options")] public ScrollView View { get; set; } = null!;

    /// <summary>The player took another one.</summary>
    public event Action<int>? Changed;

    [Hidden]
    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            options = value;
            Show();
        }
    }

    /// <summary>By its place among the options; the listeners aren't told.</summary>
    [Hidden]
    public int Chosen
    {
        get => chosen;
        set
        {
            chosen = value;
            Show();
        }
    }

    void IPointerClick.OnPointerClick(in Pointer pointer)
    {
        if (!CanBePressed)
            return;
        if (List.Active)
            List.Active = false;
        else
            Open();
    }

    protected internal override void OnCreated() => List.Active = false;

    protected internal override void Tick()
    {
        if (!List.Active)
            return;
        // A touch on the control itself is left alone: closing here would make the click that
        // follows open the list again.
        foreach (Touch touch in Touches.All)
            if (touch.Phase == TouchPhase.Began && !Object.Rect!.Contains(touch.Position) && !List.Rect!.Contains(touch.Position))
                List.Active = false;
        if (Keys.WasPressed(Key.Escape))
            List.Active = false;
    }

    private void Open()
    {
        List.Active = true;
        SceneObject cells = View.Content, pattern = cells.Child(0);
        pattern.Active = false;
        // Cells of the last opening go, from the back so that the places still to visit don't
        // shift. The pattern at 0 stays.
        for (int i = cells.ChildCount - 1; i > 0; i--)
            cells.Child(i).DestroyNow();
        for (int i = 0; i < options.Count; i++)
        {
            // Each listener needs its own copy: i is shared by the whole loop and would be
            // options.Count for all of them.
            int place = i;
            SceneObject cell = pattern.Instantiate(cells);
            cell.Active = true;
            cell["Text"].Require<Label>().Text = options[i];
            cell.Require<Button>().Clicked += () => Take(place);
            if (i == chosen)
                View.Show(cell);
        }
        // Below, unless it would leave the screen there.
        UiRect list = List.Rect!, own = Object.Rect!;
        // The point is in pixels and the sizes are in units, hence Scale: a list of 300 and a
        // control of 60 at scale 2 need 720 pixels. Without a canvas the list goes below.
        bool above = own.OnCanvas is { } canvas && own.ScreenPoint.Y < (list.Size.Y + own.Size.Y) * canvas.Scale;
        (list.AnchorMin, list.AnchorMax) = (new Vector2(0, above ? 1 : 0), new Vector2(1, above ? 1 : 0));
        (list.Pivot, list.Anchored) = (new Vector2(0.5f, above ? 0 : 1), Vector2.Zero);
    }

    private void Take(int place)
    {
        List.Active = false;
        if (place == chosen)
            return;
        Chosen = place;
        Changed?.Invoke(place);
    }

    private void Show()
    {
        // As an unsigned number a negative choice is out of range too, and shows an empty text.
        if (Label)
            Label.Text = (uint)chosen < (uint)options.Count ? options[chosen] : "";
    }
}
