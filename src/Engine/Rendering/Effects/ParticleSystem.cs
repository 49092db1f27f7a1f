using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Effects;

/// <summary>
/// How one kind of particle of an effect is born, moves and fades: an element of a template. Pairs are a range that each particle picks from.
/// It flies out along the object's forward axis.
/// </summary>
public sealed class ParticleSystem
{
    public SoftSprite Sprite { get; set; } = SoftSprite.Dot;

    /// <summary>Seconds after the effect's start.</summary>
    public float Delay { get; set; }

    /// <summary>Born at once.</summary>
    public int Burst { get; set; }

    /// <summary>Born each second, for so long; or for ever.</summary>
    public float Rate { get; set; }
    public float Duration { get; set; }
    public bool Loop { get; set; }

    public Vector2 Life { get; set; } = Vector2.One;

    /// <summary>Half the box that they are born in.</summary>
    public Vector3 Area { get; set; }
    public Vector2 Speed { get; set; }

    /// <summary>Degrees to each side of forward; 180 is every way.</summary>
    public float Spread { get; set; } = 25;

    /// <summary>Added to the speed, in the world's axes.</summary>
    public Vector3 Push { get; set; }

    /// <summary>Units a second squared, downwards.</summary>
    public float Gravity { get; set; }

    /// <summary>Share of the speed lost each second, about.</summary>
    public float Drag { get; set; }

    /// <summary>Wanders about by so many units a second.</summary>
    public float Swirl { get; set; }

    /// <summary>Share of the speed kept when it meets the ground; negative falls through.</summary>
    public float Bounce { get; set; } = -1;

    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Size at the end, in sizes at birth.</summary>
    public float Grow { get; set; } = 1;

    /// <summary>Degrees at birth, and degrees a second.</summary>
    public Vector2 Angle { get; set; } = new(0, 360);
    public Vector2 Spin { get; set; }

    /// <summary>Drawn out along its flight by so many seconds.</summary>
    public float Stretch { get; set; }

    public Color Color { get; set; } = Color.White;

    /// <summary>Each picks a colour between the two.</summary>
    public Color? Or { get; set; }

    /// <summary>The colour it dies with; by default the one it was born with.</summary>
    public Color? End { get; set; }

    /// <summary>Shares of its life in which it comes and goes.</summary>
    public Vector2 Fade { get; set; } = new(0.08f, 0.5f);

    /// <summary>0 covers what is behind, 1 only adds light, as sparks do.</summary>
    public float Glow { get; set; }

    /// <summary>Moves along with the object after its birth.</summary>
    public bool Follows { get; set; }

    /// <summary>Until the last has died; infinite for loops.</summary>
    public float TotalTime => Loop ? float.PositiveInfinity : Delay + (Rate > 0 ? Duration : 0) + Life.Y;

    internal int Most => Burst + (int)MathF.Ceiling(Rate * (Loop ? Life.Y : Math.Min(Duration, Life.Y))) + 1;

    private const int MostPossible = 4000;

    internal static ParticleSystem Read(TemplateNode element)
    {
        ParticleSystem system = new();
        foreach (TemplateAttribute attribute in element.Attributes)
        {
            Member member = Members.Of(typeof(ParticleSystem)).Find(attribute.Name) ?? throw element.Mistake($"particles have no '{attribute.Name}'");
            if (!Values.TryParse(member.Type, attribute.Value, out object? value, out string expected))
                throw element.Mistake($"{attribute.Name}=\"{attribute.Value}\": expected {expected}");
            member.Set(system, value);
        }
        if (system.Most is < 1 or > MostPossible)
            throw element.Mistake($"this makes {system.Most} particles at a time; 1 to {MostPossible} are possible");
        return system;
    }
}
