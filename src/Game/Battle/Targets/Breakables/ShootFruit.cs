using Windage.Engine.Input;

namespace Windage.Battle.Targets.Breakables;

/// <summary>Cracks its fruit as soon as somebody presses anywhere, without a weapon.</summary>
public sealed class ShootFruit : Component
{
    protected override void Tick()
    {
        if (Touches.Count > 0 && Get<BreakFruit>() is { } fruit)
            fruit.Run();
    }
}
