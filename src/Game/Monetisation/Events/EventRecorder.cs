namespace Windage.Monetisation.Events;

/// <summary>Stands in for the services that read reports: keeps the latest ones, and nothing leaves the machine.</summary>
public sealed class EventRecorder : Singleton<EventRecorder>
{
    private const int Kept = 500;

    private readonly Queue<Report> latest = new();

    public IReadOnlyCollection<Report> Latest => latest;

    public void Log(Report report)
    {
        if (latest.Count == Kept)
            latest.Dequeue();
        latest.Enqueue(report);
    }
}
