namespace Windage.Core.Messaging;

/// <summary>Hands events of clips to whoever has set the callbacks.</summary>
public sealed class AnimationEventScript : Component
{
    [Hidden] public Action? action { get; set; }
    [Hidden] public Action<int>? actionInt { get; set; }

    public void Action01() => action?.Invoke();
    public void ActionInt(int value) => actionInt?.Invoke(value);
}
