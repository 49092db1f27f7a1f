namespace Windage.Engine.Scene;

/// <summary>
/// A static value that belongs to the running game rather than to the process, so that every test begins afresh.
/// Reads like the value itself; write through <see cref="Value"/>.
/// </summary>
public sealed class PerGame<T>(Func<T> initial)
{
    private readonly int slot = PerGameValues.NextSlot();

    public PerGame(T initial) : this(() => initial) { }

    public T Value
    {
        get => Cell.Value;
        set => Cell.Value = value;
    }

    public static implicit operator T(PerGame<T> field) => field.Value;

    public override string ToString() => Value?.ToString() ?? "";

    private StrongBox Cell
    {
        get
        {
            PerGameValues values = World.Current.Shared<PerGameValues>();
            if (values.At(slot) is StrongBox known)
                return known;
            // The first value may ask for others, and so move them all to a larger place.
            StrongBox made = new(initial());
            values.At(slot) = made;
            return made;
        }
    }

    private sealed class StrongBox(T value)
    {
        public T Value = value;
    }
}

internal sealed class PerGameValues
{
    private static int slots;
    private object?[] cells = new object?[256];

    public static int NextSlot() => Interlocked.Increment(ref slots) - 1;

    public ref object? At(int slot)
    {
        if (slot >= cells.Length)
            Array.Resize(ref cells, Math.Max(slot + 1, cells.Length * 2));
        return ref cells[slot];
    }
}
