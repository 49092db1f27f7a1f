namespace Windage.Battle.Shooter;

public enum AimParamType { Linear, InOutCubic }

/// <summary>The ways in which something takes hold of the aim.</summary>
public static class AimParamMgr
{
    private static readonly IAiming linear = new LinearAiming(), inOutCubic = new InOutCubicAiming();

    public static IAiming getParam(AimParamType type) => type == AimParamType.InOutCubic ? inOutCubic : linear;
}
