namespace Windage.Config;

public sealed partial class FieldDataArray
{
    /// <summary>Reads the message without what it doesn't declare, so that writing it again leaves that out.</summary>
    public static FieldDataArray Read(ReadOnlySpan<byte> message) => Parser.WithDiscardUnknownFields(true).ParseFrom(message);
}
