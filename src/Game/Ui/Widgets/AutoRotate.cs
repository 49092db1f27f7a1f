namespace Windage.Ui.Widgets;

/// <summary>Turns its object without end.</summary>
public sealed class AutoRotate : Component
{
    /// <summary>Degrees a second about its own axes.</summary>
    public Vector3 angleSpeed { get; set; }

    protected override void Tick() => Object.Rotate(angleSpeed * Time.Delta);
}
