namespace Windage.Battle.Flow;

/// <summary>Something that a level asks for so many times.</summary>
public abstract class ConditionDataBase(int number)
{
    public int number { get; } = number;
    public int currentNumber { get; private set; }

    public abstract bool IsOver { get; }

    public void Tally() => currentNumber++;
}

/// <summary>So many kills of a kind, hit there. Type 0 is any kind, `None` any place.</summary>
public sealed class KillConditionData(int number, int targetType, Location location) : ConditionDataBase(number)
{
    public int targetType { get; } = targetType;
    public Location location { get; } = location;

    public override bool IsOver => currentNumber >= number;
    public bool Counts(int type) => targetType == 0 || targetType == type;
}

/// <summary>Holds as long as no more seconds than those have passed.</summary>
public sealed class TimerConditionData(int number) : ConditionDataBase(number)
{
    public override bool IsOver => number >= currentNumber;
}
