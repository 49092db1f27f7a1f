namespace Windage.Core.Messaging;

/// <summary>Sends a name over the <see cref="EventBus"/> when a clip calls <c>Send</c>.</summary>
public sealed class AnimationEventScript_Message : Component
{
    public string eventType { get; set; } = "SetCameraFov";

    public void Send() => EventBus.Broadcast(eventType);
}
