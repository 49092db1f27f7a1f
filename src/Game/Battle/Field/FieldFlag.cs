namespace Windage.Battle.Field;

/// <summary>A flag on its pole: turned and shaken by what pulls at it.</summary>
public sealed class FieldFlag : Component
{
    private const float DegreesByPull = 4, ShakeByPull = 0.8f, Rhythm = 1.5f;

    private Quaternion rest;

    public Vector3 externalAcceleration { get; set; }

    protected override void OnCreated() => rest = Object.LocalRotation;

    protected override void Tick()
    {
        float strength = externalAcceleration.Length();
        float shake = MathF.Sin(Time.Now * (Rhythm + strength)) * strength * ShakeByPull;
        Object.LocalRotation = Quaternion.Normalize(rest * Angles.FromEuler(0, externalAcceleration.X * DegreesByPull + shake, shake));
    }
}
