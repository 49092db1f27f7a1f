/*
 * Reads a path from text into a chain of points and finds places on it by the length walked. Read
 * fills two parallel lists through Bend and Add: the points, and for each one the length from the
 * start up to it. At searches those lengths, which works because they never fall.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Windage.Engine.Ui;

/// <summary>A path of lines and Bézier curves, walked by length.</summary>
internal sealed partial class Curve
{
    private const int Pieces = 24;

    private readonly List<Vector2> points = [];
    private readonly List<float> lengths = [];

    public float Length => lengths.Count > 0 ? lengths[^1] : 0;

    /// <exception cref="FormatException">Says what is wrong; what came before it stays.</exception>
    public void Read(string path)
    {
        points.Clear();
        lengths.Clear();
        // Numbers before any letter count as M. A command holds until the next letter, so L 0 0 10
        // 0 adds two points.
        char command = 'M';
        List<float> numbers = [];
        foreach (Match word in Word().Matches(path))
        {
            if (char.IsLetter(word.Value[0]))
            {
                ExpectNone(numbers, command);
                command = word.Value[0];
                if (command is not ('M' or 'L' or 'C'))
                    throw new FormatException($"a path knows M, L and C, not {command}");
                continue;
            }
            numbers.Add(float.Parse(word.Value, CultureInfo.InvariantCulture));
            if (numbers.Count < (command == 'C' ? 6 : 2))
                continue;
            // A curve needs a point to start from; where there is none yet, only its end point is
            // kept.
            if (command == 'C' && points.Count > 0)
                Bend(points[^1], new Vector2(numbers[0], numbers[1]), new Vector2(numbers[2], numbers[3]), new Vector2(numbers[4], numbers[5]));
            else
                Add(new Vector2(numbers[^2], numbers[^1]));
            numbers.Clear();
        }
        ExpectNone(numbers, command);
    }

    private static void ExpectNone(List<float> numbers, char command)
    {
        if (numbers.Count > 0)
            throw new FormatException($"{command} takes {(command == 'C' ? 6 : 2)} numbers at a time, and {numbers.Count} are left: {string.Join(' ', numbers)}");
    }

    public Vector2 At(float length, out Vector2 direction)
    {
        direction = Vector2.UnitX;
        if (points.Count < 2)
            return points.Count == 1 ? points[0] : default;
        // With lengths 0, 10 and 15, a length of 12 isn't found and ~next is 2, so the result lies
        // 2 along the second piece. The clamp makes lengths beyond the ends use the first or last
        // piece.
        int next = lengths.BinarySearch(length);
        next = Math.Clamp(next < 0 ? ~next : next, 1, points.Count - 1);
        Vector2 way = points[next] - points[next - 1];
        float span = lengths[next] - lengths[next - 1];
        // Two equal points make a piece without length, which can't be divided by.
        direction = span > 0 ? way / span : Vector2.UnitX;
        return points[next - 1] + direction * Math.Clamp(length - lengths[next - 1], 0, span);
    }

    /// <summary>
    /// Measured to the points, not to the lines between them; float.MaxValue when the path is
    /// empty.
    /// </summary>
    public float DistanceTo(Vector2 point)
    {
        float least = float.MaxValue;
        foreach (Vector2 at in points)
            least = Math.Min(least, Vector2.Distance(at, point));
        return least;
    }

    private void Bend(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        // Starts at 1 because a is already the path's last point; the last step has t = 1 and
        // lands on d.
        for (int i = 1; i <= Pieces; i++)
        {
            float t = i / (float)Pieces, u = 1 - t;
            Add(a * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + d * (t * t * t));
        }
    }

    private void Add(Vector2 point)
    {
        lengths.Add(points.Count > 0 ? lengths[^1] + Vector2.Distance(points[^1], point) : 0);
        points.Add(point);
    }

    /// <summary>
    /// Anything else, such as a comma or a space, only parts the words; 10-5 reads as 10 and -5.
    /// </summary>
    [GeneratedRegex(@"[A-Za-z]|-?[\d.]+")]
    private static partial Regex Word();
}
