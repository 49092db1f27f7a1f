namespace Windage.Battle.Shooter;

/// <summary>How far the scope has zoomed in on what the player looks at; the aim turns more finely the farther it has.</summary>
internal sealed class SetCameraFieldData(float startField, float endField, float needLookTime)
{
    private float s_timer;

    /// <summary>The field of view after that much more time on a target, or less when negative.</summary>
    public float Step(float delta)
    {
        s_timer = Math.Clamp(s_timer + delta, 0, needLookTime);
        float share = s_timer / needLookTime;
        AimController.JoystickSensitivity.Value = float.Lerp(AimController.JoystickSensitivity_sniper_max, AimController.JoystickSensitivity_sniper_min, share);
        return float.Lerp(startField, endField, share);
    }
}
