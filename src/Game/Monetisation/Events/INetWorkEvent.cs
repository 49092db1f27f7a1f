namespace Windage.Monetisation.Events;

/// <summary>Takes what the game reports to one reader, in the reader's own words. It must not throw: others come after it.</summary>
public interface INetWorkEvent
{
    /// <summary>Once, before any event.</summary>
    void Init();

    void Log(GameEvent what, object[] arguments);
}
