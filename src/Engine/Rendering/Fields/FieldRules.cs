/*
 * Checks a plan that has been read, before anything is computed from it. FirstMistake goes through
 * the groups in a fixed order and stops at the first that breaks a rule, leaving each prop to
 * ProblemOf. The word it returns is looked up in quotes in the field's text by FieldPlan.Read, to
 * name a line, so it must be spelled as the text spells it.
 */
namespace Windage.Engine.Rendering.Fields;

/// <summary>What a landscape's numbers must keep to: beyond that its picture would take for ever, or could not be computed.</summary>
internal static class FieldRules
{
    private const int MostOfAKind = 20_000, MostPoints = 100;
    private const float Reach = 260;

    /// <summary>Where the first mistake is, as a word of the file, and what it is; none when all is well.</summary>
    public static (string Where, string Problem)? FirstMistake(FieldPlan plan)
    {
        LandPlan land = plan.Land;
        // The order counts: Rises reads the first number of each entry, so IsPair has to hold for
        // all of them before.
        if (land.Profile.Length is < 2 or > MostPoints || !Array.TrueForAll(land.Profile, IsPair) || !Rises(land.Profile))
            return ("profile", "needs two or more pairs of distance and height, each further out than the one before");
        // The pattern asks for exactly four numbers, of which only the radius is bounded.
        if (!Array.TrueForAll(land.Hills, static hill => hill is [_, _, > 0, _]))
            return ("hills", "are x, z, a radius above 0 and a height each");
        if (land.RollSize < 1)
            return ("rollSize", "must be 1 or more");
        foreach (PathPlan path in plan.Paths)
            if (path.Width <= 0 || path.Points.Length is < 2 or > MostPoints || !Array.TrueForAll(path.Points, IsPair))
                return ("paths", $"need a width above 0 and 2 to {MostPoints} points, x and z each");
        if (!Array.TrueForAll(plan.Stands, static stand => stand is [_, > 0 and < Reach]))
            return ("stands", $"are a compass angle and a distance below {Reach} each");
        if (plan.Far.Sea is { } sea && !IsPair(sea))
            return ("sea", "is the middle and half the width of open water");
        if (plan.Sky.Clouds is < 0 or > 5 || plan.Sky.Stars is < 0 or > 5)
            return ("sky", "has 0 to 5 times the usual clouds and stars");
        if (plan.Air.Half < 1)
            return ("half", "must be 1 or more");
        // A prop is named by its kind, so with several lines of one kind the reported line is the
        // first that mentions it.
        foreach (PropPlan prop in plan.Props)
            if (ProblemOf(prop) is { } problem)
                return (prop.Kind, problem);
        return null;
    }

    private static string? ProblemOf(PropPlan prop)
    {
        if (prop.Count is < 0 or > MostOfAKind)
            return $"count {prop.Count}: 0 to {MostOfAKind} are possible";
        // && binds before ||: a single prop may give one size or two, as the default has two,
        // while a scattered one must give two. So [1] passes with At and fails without.
        if (!Array.TrueForAll(prop.Scale, static scale => scale is > 0 and < 20) || prop.Scale.Length != (prop.At is null ? 2 : 1) && prop.Scale.Length != 2)
            return "scale needs the smallest and the largest size, above 0 and below 20";
        // A prop with a place is settled here; its range and azimuth are not looked at. Numbers
        // after the distance, such as the turn, are optional.
        if (prop.At is { } at)
            return at is [_, >= 0 and < Reach, ..] ? null : $"at needs a compass angle and a distance below {Reach}";
        // The pattern makes sure of two numbers before they are compared; [10, 10] fails, as the
        // second must be larger.
        if (prop.Range is not [>= 0, < Reach] || prop.Range[0] >= prop.Range[1])
            return $"range needs a distance and a larger one below {Reach}";
        return prop.Azimuth is null || IsPair(prop.Azimuth) ? null : "azimuth needs two compass angles";
    }

    private static bool IsPair(float[] numbers) => numbers.Length == 2;

    /// <summary>
    /// Equal distances fail too: 0, 6, 6 does not rise.
    /// </summary>
    private static bool Rises(float[][] pairs)
    {
        for (int i = 1; i < pairs.Length; i++)
            if (pairs[i][0] <= pairs[i - 1][0])
                return false;
        return true;
    }
}
