/*
 * Passes the pointer and drag callbacks of its object on to delegates that other code sets, with
 * the object and the pointer as arguments. A press also stores this listener in Selected, which
 * the listeners share, so selecting one silently ends the former one's turn. While it is selected,
 * Tick raises onUpdateSelect. A release leaves the selection as it is; another listener's press or
 * this one's destruction ends it.
 */
namespace Windage.Core.Panels;

/// <summary>Tells whoever asks what touches do to an object of the interface. The one pressed last is selected.</summary>
public sealed class EventListener : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit, IDragged
{
    public delegate void ClickDelegate(SceneObject thing, Pointer pointer);
    public delegate void BaseEventDelegate(SceneObject thing, Pointer pointer);

    private static readonly PerGame<EventListener?> Selected = new(static () => null);

    /// <summary>
    /// Set by a press alone, so onUpdateSelect gets the pointer as it was at that press, even
    /// during a later drag.
    /// </summary>
    private Pointer last;

    /// <summary>
    /// These are plain delegate properties: assigning with = replaces an earlier handler, += adds
    /// to it, and an unset one is skipped.
    /// </summary>
    [Hidden] public ClickDelegate? onClick { get; set; }
    [Hidden] public ClickDelegate? onUp { get; set; }
    [Hidden] public ClickDelegate? onDown { get; set; }
    [Hidden] public ClickDelegate? onEnter { get; set; }
    [Hidden] public ClickDelegate? onExit { get; set; }
    [Hidden] public BaseEventDelegate? onSelect { get; set; }

    /// <summary>In each frame while it is selected.</summary>
    [Hidden] public BaseEventDelegate? onUpdateSelect { get; set; }
    [Hidden] public BaseEventDelegate? onDrag { get; set; }
    [Hidden] public BaseEventDelegate? onDragBegin { get; set; }
    [Hidden] public BaseEventDelegate? onDragEnd { get; set; }

    /// <summary>The one that the object has, or a new one.</summary>
    public static EventListener Get(SceneObject thing) => thing.GetOrAdd<EventListener>();

    public void OnPointerDown(in Pointer pointer)
    {
        last = pointer;
        // Pressing the selected object again raises onDown without onSelect; on a first press
        // onSelect comes before onDown.
        if (Selected.Value != this)
        {
            Selected.Value = this;
            onSelect?.Invoke(Object, pointer);
        }
        onDown?.Invoke(Object, pointer);
    }

    public void OnPointerUp(in Pointer pointer) => onUp?.Invoke(Object, pointer);
    public void OnPointerClick(in Pointer pointer) => onClick?.Invoke(Object, pointer);
    public void OnPointerEnter(in Pointer pointer) => onEnter?.Invoke(Object, pointer);
    public void OnPointerExit(in Pointer pointer) => onExit?.Invoke(Object, pointer);
    public void OnBeginDrag(in Pointer pointer) => onDragBegin?.Invoke(Object, pointer);
    public void OnDrag(in Pointer pointer) => onDrag?.Invoke(Object, pointer);
    public void OnEndDrag(in Pointer pointer) => onDragEnd?.Invoke(Object, pointer);

    protected override void Tick()
    {
        if (Selected.Value == this)
            onUpdateSelect?.Invoke(Object, last);
    }

    protected override void OnDestroyed()
    {
        // Clears the selection only if it is still its own, so destroying an older listener leaves
        // the present one selected.
        if (Selected.Value == this)
            Selected.Value = null;
    }
}
