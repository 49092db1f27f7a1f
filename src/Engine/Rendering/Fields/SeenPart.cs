namespace Windage.Engine.Rendering.Fields;

/// <summary>
/// What the hunter sees of a patch from where he stands. Its triangles are listed once more behind all others of that detail, in strips from left to right.
/// </summary>
/// <param name="Detail">Which he usually sees.</param>
/// <param name="First">So many indices come before.</param>
/// <param name="Left">Compass angle at which the first strip begins, in degrees.</param>
/// <param name="Step">How wide each is.</param>
/// <param name="Beyond">How far its triangles may reach out of it.</param>
/// <param name="Ends">The index behind each strip.</param>
internal sealed record SeenPart(int Detail, int First, float Left, float Step, float Beyond, int[] Ends)
{
    public const int Strips = 8;

    /// <summary>The eye in metres: how high, and how far before his feet it may be. He leans ahead to look down, and back to look up.</summary>
    public const float EyeHeight = 1.68f, LeastAhead = -0.2f, MostAhead = 0.45f;

    /// <summary>The indices of all that lies between two compass angles.</summary>
    public (int First, int Count) Between(float left, float right)
    {
        int from = (int)MathF.Floor((left - Beyond - Left) / Step), to = (int)MathF.Floor((right + Beyond - Left) / Step);
        if (to < 0 || from >= Strips)
            return default;
        int first = from <= 0 ? First : Ends[from - 1];
        return (first, Ends[Math.Min(to, Strips - 1)] - first);
    }
}
