using System.Collections;

namespace Windage.Core.Timing;

/// <summary>
/// Runs routines whenever its owner updates it. They yield what they wait for: nothing for the next update, a whole number
/// of frames, seconds as a float, or another routine.
/// </summary>
public sealed class RoutineScheduler
{
    private readonly List<RoutineNode> nodes = [];
    private int currentFrame;
    private double currentTime;

    public bool HasRoutines => nodes.Count > 0;

    /// <summary>Its first step comes with the next update.</summary>
    public RoutineNode StartRoutine(IEnumerator fiber)
    {
        RoutineNode node = new(fiber);
        AddRoutine(node);
        return node;
    }

    /// <summary>None of them runs again, and none counts as finished.</summary>
    public void StopAllRoutines() => nodes.Clear();

    /// <summary>The youngest is first. Errors go to the caller once all have had their turn; an iterator that has failed ends with the next update.</summary>
    public void UpdateAllRoutines(int frame, double time)
    {
        (currentFrame, currentTime) = (frame, time);
        List<Exception>? errors = null;
        // From the end, so that those started meanwhile wait for the next update; a step may also stop them all.
        for (int i = nodes.Count - 1; i >= 0; i--)
        {
            if (i >= nodes.Count)
                continue;
            RoutineNode node = nodes[i];
            if (node.IsStopped)
            {
                nodes.RemoveAt(i);
                continue;
            }
            if (!node.IsDue(frame, time))
                continue;
            try
            {
                UpdateRoutine(node);
            }
            catch (Exception e)
            {
                (errors ??= []).Add(e);
            }
        }
        if (errors is not null)
            throw new AggregateException(errors);
    }

    private void AddRoutine(RoutineNode node) => nodes.Add(node);

    private void RemoveRoutine(RoutineNode node) => nodes.Remove(node);

    /// <summary>One step, which may be its last.</summary>
    private void UpdateRoutine(RoutineNode node)
    {
        if (!node.Fiber.MoveNext())
        {
            node.finished = true;
            RemoveRoutine(node);
            return;
        }
        (node.WaitForFrame, node.WaitForTime, node.WaitForRoutine) = (0, 0, null);
        switch (node.Fiber.Current)
        {
            case null: break;
            case int frames: node.WaitForFrame = currentFrame + frames; break;
            case float seconds: node.WaitForTime = currentTime + seconds; break;
            case RoutineNode other: node.WaitForRoutine = other; break;
            case var unexpected: throw new ArgumentException($"a routine can't wait for a {unexpected.GetType().Name}");
        }
    }
}
