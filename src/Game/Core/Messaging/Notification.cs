namespace Windage.Core.Messaging;

/// <summary>What the facade delivers: a name, and where the name asks for it a body and a type.</summary>
public sealed record Notification(string Name, object? Body = null, string? Type = null);
