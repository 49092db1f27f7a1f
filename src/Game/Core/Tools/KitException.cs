namespace Windage.Core.Tools;

/// <summary>An error that the game itself raises.</summary>
public class KitException : ApplicationException
{
    /// <summary>The place of each usual message in <see cref="Exception_Message"/>.</summary>
    public const short INVALIDATE_ARGUMENT = 0;

    public static readonly IReadOnlyList<string> Exception_Message = ["invalidate argument"];

    public KitException() { }
    public KitException(string message) : base(message) { }
    public KitException(string message, Exception inner) : base(message, inner) { }
}
