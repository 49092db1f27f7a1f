namespace Windage.Battle.Flow;

/// <summary>A marker that rises for a moment when the player's resistance to the wind changes.</summary>
public sealed class WindBuffChangeAni : Component
{
    /// <summary>Units of its panel a second.</summary>
    private const float Seconds = 0.5f, Rise = 80;

    /// <summary>It starts as high as this stands.</summary>
    public SceneObject? initPos { get; set; }

    protected override void OnEnabled()
    {
        if (initPos)
            Object.Position = Object.Position with { Y = initPos.Position.Y };
        Tween.Delay(Seconds, () => Object.Active = false, Object);
    }

    protected override void Tick() => Object.Translate(System.Numerics.Vector3.UnitY * (Rise * Time.Delta * Object.LossyScale.Y));
}
