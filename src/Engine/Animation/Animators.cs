using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>The enabled animators of a world.</summary>
internal sealed class Animators() : Movers(static c => ((Animator)c).Advance(Time.Delta))
{
    /// <summary>Chance for looks only, so that they never change how a game goes.</summary>
    public Dice Dice { get; } = new(1);
}
