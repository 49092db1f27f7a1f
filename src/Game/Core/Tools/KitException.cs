namespace Windage.Core.Tools;

/// <summary>An error that the game itself raises.</summary>
public class KitException : ApplicationException
{
    public KitException() { }
    public KitException(string message) : base(message) { }
    public KitException(string message, Exception inner) : base(message, inner) { }
}
