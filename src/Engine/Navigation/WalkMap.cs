/*
 * Turns a start and a goal into a short list of corners, asking the ground which points can be
 * walked. Find tries the straight line first; if that is barred, Search runs A* over a grid of
 * squares and Smooth drops the corners that a straight line can skip. The visit records and lists
 * are reused, so Smooth must read a search's records before the next search begins.
 */
using System.Numerics;
using Windage.Engine.Physics;

namespace Windage.Engine.Navigation;

/// <summary>
/// Finds ways over a ground. Squares are looked at when a search first comes to them, and a search runs only where the straight way is barred.
/// </summary>
internal sealed class WalkMap
{
    /// <summary>A metre: a creature's width.</summary>
    private const float Cell = 5;

    /// <summary>Enough for a way round a wood; who is walled in learns it before the picture stutters.</summary>
    private const int MostVisits = 6000;

    private enum Land : byte { Unseen, Open, Barred }

    /// <summary>
    /// Search is the number of the search that wrote the record: older records count as unvisited,
    /// so the array is never cleared. The start has itself as From.
    /// </summary>
    private readonly record struct Visit(int Search, int From, float Cost, bool Done);

    private readonly Ground ground;
    private readonly Vector3 corner;
    private readonly int columns, rows;
    private readonly Land[] cells;
    private readonly Visit[] visits;
    private readonly PriorityQueue<int, float> open = new();
    private readonly List<Vector3> rough = [];
    private int search;

    public WalkMap(Ground ground)
    {
        this.ground = ground;
        // The extra column and row take in the far edge: 500 units give 101 columns, and a place
        // exactly at 500 falls in column 100.
        Bounds area = ground.Area;
        corner = area.Min;
        (columns, rows) = ((int)(area.Size.X / Cell) + 1, (int)(area.Size.Z / Cell) + 1);
        (cells, visits) = (new Land[columns * rows], new Visit[columns * rows]);
    }

    /// <summary>The corners of the way from here to there, the goal last. It ends at the nearest place that can be reached.</summary>
    public PathState Find(Vector3 from, Vector3 to, List<Vector3> way)
    {
        way.Clear();
        bool exact = ground.IsWalkable(to.X, to.Z);
        if (exact && IsClear(from, to))
        {
            way.Add(ground.At(to.X, to.Z));
            return PathState.Complete;
        }
        int start = At(from);
        // A goal that cannot be walked moves to walkable land within 50 units; the result is then
        // Partial even when that place is reached.
        if (start < 0 || !exact && !Nearest(to, 50, out to))
            return PathState.Invalid;
        int goal = At(to), end = Search(start, goal);
        Smooth(from, start, end, end == goal ? to : Middle(end), way);
        return exact && end == goal ? PathState.Complete : PathState.Partial;
    }

    /// <summary>The nearest walkable place, not farther than that.</summary>
    public bool Nearest(Vector3 to, float reach, out Vector3 place, Predicate<Vector3>? suits = null)
    {
        place = ground.At(to.X, to.Z);
        // Points lie about one unit apart on each ring: at 5 away the turn grows by 0.2 radians.
        // The 0.16 keeps the division finite at the middle.
        for (float away = 0; away <= reach; away += 1)
            for (float turn = 0; turn < MathF.Tau; turn += 1 / MathF.Max(away, 0.16f))
            {
                var (sin, cos) = MathF.SinCos(turn);
                float x = to.X + sin * away, z = to.Z + cos * away;
                if (!ground.IsWalkable(x, z) || suits?.Invoke(new Vector3(x, 0, z)) == false)
                    continue;
                place = ground.At(x, z);
                return true;
            }
        return false;
    }

    public bool IsClear(Vector3 from, Vector3 to)
    {
        const float step = 1.5f;
        Vector3 way = to - from;
        float length = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
        // Neither end is sampled, so Find tests the goal itself beforehand.
        for (float at = step; at < length; at += step)
            if (!ground.IsWalkable(from.X + way.X * at / length, from.Z + way.Z * at / length))
                return false;
        return true;
    }

    private int Search(int start, int goal)
    {
        search++;
        open.Clear();
        open.Enqueue(start, 0);
        visits[start] = new Visit(search, start, 0, false);
        int best = start, goalX = goal % columns, goalZ = goal / columns;
        float closest = Far(start);
        for (int count = 0; count < MostVisits && open.TryDequeue(out int at, out _);)
        {
            // A square is queued again when a cheaper way to it turns up; the outdated entry is
            // dropped here without counting towards MostVisits.
            if (visits[at].Done)
                continue;
            visits[at] = visits[at] with { Done = true };
            count++;
            if (at == goal)
                return goal;
            if (Far(at) < closest)
                (best, closest) = (at, Far(at));
            int x = at % columns, z = at / columns;
            for (int dz = -1; dz <= 1; dz++)
                for (int dx = -1; dx <= 1; dx++)
                    // No short cuts across the corner of something barred.
                    if ((dx != 0 || dz != 0) && (IsOpen(x + dx, z + dz) || x + dx == goalX && z + dz == goalZ) && (dx == 0 || dz == 0 || IsOpen(x + dx, z) && IsOpen(x, z + dz)))
                        Look(at, (z + dz) * columns + x + dx, dx == 0 || dz == 0 ? 1 : 1.4142f);
        }
        return best;

        void Look(int from, int next, float length)
        {
            float cost = visits[from].Cost + length;
            // A cheaper way also clears Done, because the leaning estimate can finish a square
            // before its cheapest way is known.
            if (visits[next].Search == search && visits[next].Cost <= cost)
                return;
            visits[next] = new Visit(search, from, cost, false);
            // Leaning a little towards the goal finds nearly the shortest way in a fraction of the visits.
            open.Enqueue(next, cost + Far(next) * 1.1f);
        }

        float Far(int cell)
        {
            int x = Math.Abs(cell % columns - goalX), z = Math.Abs(cell / columns - goalZ);
            // Diagonal steps first, then straight ones: 3 across and 1 up cost 3 + 0.4142.
            return Math.Max(x, z) + 0.4142f * Math.Min(x, z);
        }
    }

    /// <summary>Keeps only the corners that the way must turn round.</summary>
    private void Smooth(Vector3 from, int start, int end, Vector3 last, List<Vector3> way)
    {
        rough.Clear();
        rough.Add(last);
        // The list runs from the goal back, without the start's square, so it is read from its
        // end.
        for (int at = end; at != start; at = visits[at].From)
            rough.Add(Middle(at));
        Vector3 here = from;
        for (int i = rough.Count - 1; i >= 0;)
        {
            int next = i;
            // If even the first point is barred it is still taken, so i falls each round and the
            // goal is added last.
            while (next > 0 && IsClear(here, rough[next - 1]))
                next--;
            here = rough[next];
            way.Add(ground.At(here.X, here.Z));
            i = next - 1;
        }
    }

    private int At(Vector3 place)
    {
        // A bare cast would turn -0.5 into 0, inside the map; Floor gives -1, which the uint
        // comparison rejects.
        int x = (int)MathF.Floor((place.X - corner.X) / Cell), z = (int)MathF.Floor((place.Z - corner.Z) / Cell);
        return (uint)x < columns && (uint)z < rows ? z * columns + x : -1;
    }

    private Vector3 Middle(int cell) => corner + new Vector3((cell % columns + 0.5f) * Cell, 0, (cell / columns + 0.5f) * Cell);

    private bool IsOpen(int x, int z)
    {
        if ((uint)x >= columns || (uint)z >= rows)
            return false;
        // Held by reference, so the answer is stored and the ground is asked once for each square.
        ref Land cell = ref cells[z * columns + x];
        if (cell == Land.Unseen)
        {
            Vector3 middle = Middle(z * columns + x);
            const float aside = Cell / 4;
            bool free = ground.IsWalkable(middle.X - aside, middle.Z - aside) && ground.IsWalkable(middle.X + aside, middle.Z - aside)
                && ground.IsWalkable(middle.X - aside, middle.Z + aside) && ground.IsWalkable(middle.X + aside, middle.Z + aside);
            cell = free ? Land.Open : Land.Barred;
        }
        return cell == Land.Open;
    }
}
