namespace Windage.Battle.Targets.Breakables;

/// <summary>Cracks open at the first hit instead of splashing: its pieces roll apart, and go one by one.</summary>
public sealed class BreakFruit : BurstingTarget
{
    private const float Force = 200, Radius = 3, Upward = 0.05f;

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction) => Run();
    public override float death(ShootResult sr, ShootData data) => Run();

    public float Run()
    {
        if (Break() && partsInnerRoot)
            foreach (Body piece in partsInnerRoot.Release())
                piece.AddExplosion(Force, Object.Position, Radius, Upward);
        return 0;
    }
}
