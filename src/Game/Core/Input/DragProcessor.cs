namespace Windage.Core.Input;

/// <summary>What comes of a drag that has ended.</summary>
public enum MoveEndStatus { None, Loosing, Canceling }

/// <summary>Turns touches into the one drag of the battle: where it starts, how it moves, where it ends. Positions are those of the first touch, z is 0.</summary>
public class DragProcessor : Component
{
    private sealed class Drag
    {
        public bool Running, Activated, WatchMode, MatchEnded, MoveInShoot;
        public Vector3 From;
        public Action<Vector3>? Start, Move;
        public Func<Vector3, MoveEndStatus>? End;
    }

    private static readonly PerGame<Drag> Now = new(() => new Drag());

    private Vector3 last_pos;

    public static event Action<Vector3> OnDragStart { add => Now.Value.Start += value; remove => Now.Value.Start -= value; }
    public static event Action<Vector3> OnDragging { add => Now.Value.Move += value; remove => Now.Value.Move -= value; }
    public static event Func<Vector3, MoveEndStatus> OnDragEnd { add => Now.Value.End += value; remove => Now.Value.End -= value; }

    public static bool is_dragging => Now.Value.Running;
    public static Vector3 DragStartPos => Now.Value.From;

    /// <summary>While off, touches do nothing. The listeners switch it.</summary>
    public static bool IsActivated { get => Now.Value.Activated; set => Now.Value.Activated = value; }

    /// <summary>On while the player only watches; a drag under way waits.</summary>
    public static bool IsWatchMode { get => Now.Value.WatchMode; set => Now.Value.WatchMode = value; }

    /// <summary>On from the end of a match to the start of the next.</summary>
    public static bool IsMatchEnded { get => Now.Value.MatchEnded; set => Now.Value.MatchEnded = value; }

    /// <summary>Whether the weapon in hand may be moved while it fires.</summary>
    public static bool allowMoveInShoot { get => Now.Value.MoveInShoot; set => Now.Value.MoveInShoot = value; }

    /// <summary>Drops the drag; nobody is told.</summary>
    public static void UndoTouch() => Now.Value.Running = false;

    /// <summary>Drops the drag and all who listen, before another battle.</summary>
    public static void ClearAll() => Now.Value = new Drag { WatchMode = IsWatchMode, MatchEnded = IsMatchEnded };

    protected override void Tick()
    {
        Drag drag = Now.Value;
        if (drag.MatchEnded || drag.WatchMode || !drag.Activated)
            return;
        if (!drag.Running)
        {
            if (InputHelper.IsPressed)
                StartDragging();
        }
        else if (InputHelper.IsPress)
        {
            last_pos = InputHelper.TouchPos;
            drag.Move?.Invoke(last_pos);
        }
        else
        {
            drag.Running = false;
            drag.From = Vector3.Zero;
            drag.End?.Invoke(last_pos);
        }
    }

    /// <summary>Starts a drag at the first touch, wherever that is by now.</summary>
    protected void StartDragging()
    {
        Drag drag = Now.Value;
        drag.Running = true;
        drag.From = last_pos = InputHelper.TouchPos;
        drag.Start?.Invoke(last_pos);
    }
}
