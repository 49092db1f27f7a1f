namespace Windage.Core;

/// <summary>Lets one battle be entered at a time: a second tap while the first is on its way does nothing.</summary>
public static class PrventMultipleCall
{
    private static readonly PerGame<bool> Running = new(false);

    /// <summary>True refuses the entry. After false the caller enters, and calls <see cref="reset"/> if that fails.</summary>
    public static bool entry()
    {
        bool refused = Running;
        Running.Value = true;
        return refused;
    }

    public static void reset() => Running.Value = false;
}
