using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>A button that stays on or off; in a group, one of several.</summary>
public sealed class Toggle : Control, IPointerClick
{
    private bool isOn;
    private SceneObject? mark, offMark;

    /// <summary>Shown while it is on.</summary>
    [Child(Optional = true)]
    public SceneObject? Mark
    {
        get => mark;
        set
        {
            mark = value;
            ShowMarks();
        }
    }

    /// <summary>Shown while it is off.</summary>
    [Child(Optional = true)]
    public SceneObject? OffMark
    {
        get => offMark;
        set
        {
            offMark = value;
            ShowMarks();
        }
    }

    /// <summary>None takes the nearest group above it.</summary>
    public ToggleGroup? Group { get; set; }

    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Sets it without telling the listeners.</summary>
    public void SetSilently(bool on)
    {
        isOn = on;
        ShowMarks();
        if (Object is not null && MyGroup is { } group)
            group.WasSet(this, on);
    }

    /// <summary>As a finger does, when it can be pressed. The chosen one of a group stays chosen.</summary>
    public void Click()
    {
        if (CanBePressed && !(isOn && MyGroup is { AllowNone: false }))
            IsOn = !IsOn;
    }

    public void RemoveListeners() => Changed = null;

    void IPointerClick.OnPointerClick(in Pointer pointer) => Click();

    protected internal override void OnEnabled()
    {
        if (isOn && MyGroup is { } group)
            group.WasSet(this, true);
    }

    private ToggleGroup? MyGroup => Group ? Group : Object.GetInParents<ToggleGroup>();

    private void ShowMarks()
    {
        if (mark)
            mark.Active = isOn;
        if (offMark)
            offMark.Active = !isOn;
    }
}
