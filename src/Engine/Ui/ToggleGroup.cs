using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>At most one of its toggles is on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>A click on the chosen one switches it off.</summary>
    public bool AllowNone { get; set; }

    /// <summary>The one that is on.</summary>
    [Hidden] public Toggle? Chosen { get; private set; }

    internal void WasSet(Toggle toggle, bool on)
    {
        if (on && !ReferenceEquals(Chosen, toggle))
        {
            Toggle? old = Chosen;
            Chosen = toggle;
            if (old)
                old.IsOn = false;
        }
        else if (!on && ReferenceEquals(Chosen, toggle))
        {
            Chosen = null;
        }
    }
}
