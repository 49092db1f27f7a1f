namespace Windage.Engine.Assets;

/// <summary>A text that players read: what a template writes there is said in their language.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SaidAttribute : Attribute;

/// <summary>English words of a template. Those behind a "~" are the same everywhere: names, and what only shows how much room a text takes until code writes it.</summary>
public sealed class Words(string written)
{
    /// <summary>How the game says them to its player.</summary>
    public static Func<string, string> Translate { get; set; } = static words => words;

    /// <summary>Whether the player writes a capital i with its dot, as Turks do.</summary>
    public static Func<bool> KeepsDotOfI { get; set; } = static () => false;

    /// <summary>What the player writes between the thousands of a large number.</summary>
    public static Func<char> GroupMark { get; set; } = static () => ',';

    public static bool IsSample(string written) => written.StartsWith('~');

    public override string ToString() => IsSample(written) ? written[1..] : Translate(written);
}
