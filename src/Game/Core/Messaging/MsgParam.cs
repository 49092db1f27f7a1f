namespace Windage.Core.Messaging;

/// <summary>A record that is sent on as a copy.</summary>
public abstract record BClone;

/// <summary>A command from one numbered thing to another, after a delay if need be.</summary>
public sealed record MsgParam : BClone
{
    public int Sender { get; init; }
    public int Receiver { get; init; }
    public float Delay { get; init; }
    public int commond { get; init; }
    public object? param { get; init; }
    public int arg1 { get; init; }
    public int arg2 { get; init; }
}

/// <summary>Whether the sender must know that a message has arrived.</summary>
public enum MsgRecType { MakeSure, IgnoreIt }

/// <summary>Carries messages between things known by number. False when nobody took one.</summary>
public interface IMsgSender
{
    bool SendMessage(int senderID, int recID, MsgParam param);
    bool SendMessageAsync(int senderID, int recID, MsgParam param);
}

/// <summary>Carries messages between mediators.</summary>
public interface IMsgSenderEx
{
    bool sendMessage(MediatorEnum sender, MediatorEnum receiver, MsgParam param, bool anonymous, MsgRecType sure);
    bool SendMessageAsync(MediatorEnum sender, MediatorEnum receiver, MsgParam param, bool anonymous, MsgRecType sure);
}
