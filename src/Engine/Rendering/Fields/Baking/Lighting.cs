using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>The sun, sky, air and tone of a plan, for what is lit once and for all. Same rules as in light.glsl; lengths are metres.</summary>
internal sealed class Lighting(FieldPlan plan)
{
    private readonly Daylight tone = new() { Exposure = plan.Light.Exposure };
    private readonly Vector3 sunLight = plan.Light.Sun * plan.Light.Power, skyLight = plan.Light.Sky * plan.Light.SkyPower, bounce = plan.Light.Bounce * plan.Light.SkyPower;

    public Vector3 Sun { get; } = Terrain.Direction(plan.Light.Azimuth, plan.Light.Height);

    /// <param name="ambient">How much of the sky the place sees.</param>
    /// <param name="through">How much sun shines through from behind.</param>
    /// <param name="sunlight">0 in the shadow, 1 in the sun.</param>
    public Vector3 On(Vector3 color, Vector3 normal, float ambient, float through, float sunlight) => On(color, normal, ambient, through, sunlight, Sun);

    public Vector3 On(Vector3 color, Vector3 normal, float ambient, float through, float sunlight, Vector3 sun)
    {
        float facing = Vector3.Dot(normal, sun), soft = MathF.Max(0, (facing + 0.25f) / 1.25f) * 0.75f + 0.25f * MathF.Max(facing, 0);
        Vector3 direct = sunLight * sunlight * (soft + through * (0.35f + 0.65f * MathF.Max(0, -facing)));
        return color * (direct + (skyLight * (0.62f + 0.38f * normal.Y) + bounce * (0.5f - 0.5f * normal.Y)) * ambient);
    }

    /// <summary>What is left of a colour behind the air between the eye and that place.</summary>
    public Vector3 InAir(Vector3 color, Vector3 place, Vector3 eye)
    {
        AirPlan air = plan.Air;
        Vector3 way = place - eye;
        float r = MathF.Max(way.Length(), 0.01f), amount = air.Most * r / (r + air.Half) + air.Mist * Math.Clamp((air.MistTop - place.Y) / 12, 0, 1) * r / (r + 90);
        float toSun = MathF.Max(0, Vector3.Dot(way, Sun) / r);
        toSun *= toSun;
        toSun *= toSun;
        toSun *= toSun;
        return Vector3.Lerp(color, Vector3.Lerp(air.Fog, air.TowardsSun, toSun * toSun * 0.6f + toSun * 0.2f), MathF.Min(amount, 0.97f));
    }

    public Vector3 Tone(Vector3 light) => tone.Tone(light);
}

/// <summary>Something that shines in the dark: lights up what is near.</summary>
internal readonly record struct Lamp(Vector3 Place, Vector3 Color, float Reach)
{
    public Vector3 On(Vector3 place, Vector3 normal)
    {
        Vector3 way = Place - place;
        float r = way.Length(), fade = 1 - r / Reach;
        return fade <= 0 ? Vector3.Zero : Color * (fade * fade * (0.25f + 0.75f * MathF.Max(0, Vector3.Dot(way, normal) / MathF.Max(r, 0.01f))) * 4 / (4 + r * r));
    }
}
