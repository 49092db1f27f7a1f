using System.Diagnostics.CodeAnalysis;

namespace Windage.Engine.Scene;

/// <summary>Whatever a scene can destroy. A destroyed one tests as none while references to it remain: ask with <c>if (x)</c> or <c>== null</c>, never with <c>?.</c>.</summary>
public abstract class EngineObject
{
    private static int lastId;

    /// <summary>Stable for the life of the process; 0 stands for none.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public bool IsDestroyed { get; private protected set; }

    public static int IdOf(EngineObject? thing) => thing ? thing.Id : 0;

    public static implicit operator bool([NotNullWhen(true)] EngineObject? thing) => thing is { IsDestroyed: false };

    public static bool operator ==(EngineObject? a, EngineObject? b) => ReferenceEquals(a, b) || (!(bool)a && !(bool)b);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => Id;
}
