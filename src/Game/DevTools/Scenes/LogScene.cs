/*
 * Fills the log window with 180 entries, 60 of each level, and opens it. OnStart uses the ShowLog
 * that the world already has, or else makes one, and hands the entries straight to Hear.
 * OnDestroyed closes the window again.
 */
using Windage.DevTools.Tools;

namespace Windage.DevTools.Scenes;

/// <summary>What F1 shows, after a session in which much went wrong.</summary>
[TestScene("Report/Log", Settles = 1)]
public sealed class LogScene : Component
{
    private const int Lines = 60;

    private ShowLog log = null!;

    protected override void OnStart()
    {
        Studio.Start(Object);
        log = Object.World.Scenes.FindComponent<ShowLog>() ?? Studio.Make("DevTools/ShowLog").Require<ShowLog>();
        for (int i = 1; i <= Lines; i++)
        {
            log.Hear(new LogLine(LogLevel.Info, $"Message {i} of {Lines}: level {i} began"));
            // The times run from 17 to 76 ms.
            log.Hear(new LogLine(LogLevel.Warning, $"Warning {i} of {Lines}: the picture took {16 + i} ms"));
            // The text holds line breaks, so one entry takes up three lines and shows how the
            // window copes with a stack trace.
            log.Hear(new LogLine(LogLevel.Error, $"Error {i} of {Lines}: no target stands at point {i}\n   at Windage.Battle.Targets.TargetManager.Place()\n   at Windage.Battle.Field.FieldManager.Show()"));
        }
        log.Open(true);
    }

    protected override void OnDestroyed()
    {
        // There may be no log to close if OnStart did not get as far as finding one.
        if (log)
            log.Open(false);
    }
}
