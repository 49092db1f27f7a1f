using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Fields;

/// <summary>Lets a clip turn the clouds of the sky. Where the clip begins anew they go on from where they are.</summary>
public sealed class CloudTurn : Component
{
    private const float Jump = 5;

    /// <summary>Degrees to the right.</summary>
    public float Degrees
    {
        get;
        set
        {
            float step = Angles.Between(field, value);
            if (MathF.Abs(step) < Jump)
                Daylight.Current.CloudTurn = Angles.Wrap(Daylight.Current.CloudTurn + step);
            field = value;
        }
    }
}
