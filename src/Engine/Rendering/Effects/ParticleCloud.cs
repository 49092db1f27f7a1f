/*
 * Holds the particles of one ParticleSystem in an array of fixed length, where the first count
 * entries are the living ones. Each tick, Step moves the old ones, lets Emit bear new ones through
 * Bear, and notes the object's place for the next tick. Draw then turns each into one sprite of
 * the batch and changes none of them. For a system that follows, places and speeds stay in the
 * object's own space until Draw transforms them; otherwise they are the world's from birth.
 */
using System.Numerics;
using Windage.Engine.Navigation;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Effects;

/// <summary>The living particles of one system.</summary>
/// <param name="drift">The wind that they go with, along the world's x axis; none for those that keep to their way.</param>
internal sealed class ParticleCloud(ParticleSystem system, float? drift)
{
    // Looks need no repeatable chance, and must not disturb the game's.
    private static readonly Random Chance = new(5);

    /// <summary>Half the width from which on the ground would cut a blast's light straight even half-way to the eye.</summary>
    private const float Blast = 8;

    /// <summary>
    /// Sized once: a looping system with Burst 10, Rate 20 and a longest life of 1.5 gets 10 + 30 +
    /// 1 = 41 places.
    /// </summary>
    private readonly Particle[] particles = new Particle[system.Most];
    private int count;
    /// <summary>
    /// The part of a particle left over between ticks. At Rate 50 and 60 ticks a second, the first
    /// tick owes 0.83 and bears none; the second owes 1.67, bears one and keeps 0.67.
    /// </summary>
    private float owed;
    private Vector3 lastPlace;

    private struct Particle
    {
        public Vector3 Place, Speed;
        /// <summary>
        /// Age and Life are seconds, Angle and Spin radians. Tint, from 0 to 1, picks the colour
        /// and also sets each one's swirl apart.
        /// </summary>
        public float Age, Life, Size, Angle, Spin, Tint;
    }

    public void Clear() => count = 0;

    public void Drift(float speed)
    {
        drift = speed;
        for (int i = 0; i < count; i++)
            particles[i].Speed.X = speed;
    }

    /// <summary>How many live on.</summary>
    public int Step(SceneObject at, float before, float now, bool emits)
    {
        float delta = now - before;
        // Before the births, so that newborns stay at age 0 where they were born until the next
        // tick.
        Move(delta);
        if (emits)
            Emit(at, before - system.Delay, now - system.Delay);
        lastPlace = at.Position;
        return count;
    }

    private void Emit(SceneObject at, float before, float now)
    {
        if (now < 0)
            return;
        Matrix4x4 place = system.Follows ? Matrix4x4.Identity : at.Matrix;
        Vector3 scale = at.LossyScale;
        float size = system.Follows ? 1 : MathF.Abs(scale.Y);
        // True in the tick that crosses the system's start: with Delay 0.5, a tick from 0.49 to
        // 0.51 comes in as -0.01 to 0.01. Resetting lastPlace keeps the first births from being
        // strewn back to where the object stood long ago.
        if (before <= 0)
        {
            lastPlace = at.Position;
            for (int i = 0; i < system.Burst; i++)
                Bear(place, size, default);
        }
        if (system.Rate <= 0 || !(system.Loop || before < system.Duration))
            return;
        // Only time after the start counts: of -0.01 to 0.01, just 0.01 seconds.
        owed += system.Rate * (now - Math.Max(before, 0));
        int born = (int)owed;
        owed -= born;
        // Spread along the way since the last tick, or a fast emitter would leave clumps.
        Vector3 way = system.Follows ? default : lastPlace - at.Position;
        for (int i = 0; i < born; i++)
            Bear(place, size, way * (i / (float)born));
    }

    private void Bear(in Matrix4x4 place, float scale, Vector3 shift)
    {
        // When the array is full, the birth is dropped.
        if (count == particles.Length)
            return;
        Vector3 area = system.Area * new Vector3(Side(), Side(), Side());
        // The root spreads births evenly over the cone's width instead of crowding its middle:
        // with Spread 25, a chance of 0.25 gives 12.5 degrees.
        float turn = Chance.NextSingle() * MathF.Tau, wide = system.Spread * Angles.ToRadians * MathF.Sqrt(Chance.NextSingle());
        Vector3 way = new(MathF.Cos(turn) * MathF.Sin(wide), MathF.Sin(turn) * MathF.Sin(wide), MathF.Cos(wide));
        // The matrix carries scale too, hence the new length of 1; a scale of zero leaves no
        // direction, and normalizing that would give NaN.
        way = Vector3.TransformNormal(way, place);
        if (way.LengthSquared() > 0)
            way = Vector3.Normalize(way);
        // Push is added after the turn into place, so the object's rotation doesn't touch it. Life
        // never falls below 0.01, as Draw divides by it.
        particles[count++] = new Particle
        {
            Place = Vector3.Transform(area, place) + shift,
            Speed = (way * Pick(system.Speed) + system.Push) * scale,
            Life = Math.Max(Pick(system.Life), 0.01f),
            Size = Pick(system.Size) * scale,
            Angle = Pick(system.Angle) * Angles.ToRadians,
            Spin = Pick(system.Spin) * (Chance.Next(2) * 2 - 1) * Angles.ToRadians,
            Tint = Chance.NextSingle(),
        };
        if (drift is { } wind)
            particles[count - 1].Speed.X = wind;

        static float Side() => Chance.NextSingle() * 2 - 1;
        static float Pick(Vector2 range) => float.Lerp(range.X, range.Y, Chance.NextSingle());
    }

    private void Move(float delta)
    {
        // Exponential, so two half ticks slow as much as one whole: Drag 1 keeps about 37% after a
        // second.
        float keep = MathF.Exp(-system.Drag * delta);
        Ground? ground = system.Bounce >= 0 && !system.Follows ? Ground.Current : null;
        // Closes the gaps of the dead in place; alive never passes i, so no unread particle is
        // overwritten.
        int alive = 0;
        for (int i = 0; i < count; i++)
        {
            Particle p = particles[i];
            p.Age += delta;
            if (p.Age >= p.Life)
                continue;
            p.Speed.Y -= system.Gravity * delta;
            p.Speed *= keep;
            p.Angle += p.Spin * delta;
            p.Place += p.Speed * delta;
            if (system.Swirl > 0)
                p.Place += new Vector3(MathF.Sin(p.Age * 3 + p.Tint * 20), MathF.Sin(p.Age * 2.3f + p.Tint * 31) * 0.5f, MathF.Cos(p.Age * 2.7f + p.Tint * 13)) * (system.Swirl * delta);
            // Only falling ones are tested, so one that has just bounced can rise. The var pattern
            // always matches and merely names the height.
            if (ground is not null && p.Speed.Y < 0 && ground.HeightAt(p.Place.X, p.Place.Z) + p.Size * 0.2f is var floor && p.Place.Y < floor)
            {
                p.Place.Y = floor;
                p.Speed = new Vector3(p.Speed.X, -p.Speed.Y, p.Speed.Z) * system.Bounce;
                p.Spin *= system.Bounce;
            }
            particles[alive++] = p;
        }
        count = alive;
    }

    public void Draw(View view, SpriteBatch batch, SceneObject at)
    {
        bool follows = system.Follows;
        Matrix4x4 place = follows ? at.Matrix : default;
        float scale = follows ? MathF.Abs(at.LossyScale.Y) : 1;
        var (middle, half) = SoftSprites.Place(system.Sprite);
        Color first = batch.Lit(system.Color, system.Glow), other = system.Or is { } or ? batch.Lit(or, system.Glow) : first;
        Color? last = system.End is { } end ? batch.Lit(end, system.Glow) : null;
        for (int i = 0; i < count; i++)
        {
            ref Particle p = ref particles[i];
            // Growth is quick at first: at half its life a particle has made 0.75 of it, so Grow 3
            // gives 2.5 sizes. Halved, as the sprite reaches out from its middle.
            float age = p.Age / p.Life, size = p.Size * scale * float.Lerp(1, system.Grow, 1 - (1 - age) * (1 - age)) / 2;
            Color color = Color.Lerp(first, other, p.Tint);
            if (last is { } fading)
                color = Color.Lerp(color, fading, age);
            // With Fade (0.08, 0.5) it is full from 8% to 50% of life and at half by 75%. The tiny
            // bound allows a fade of 0.
            float alpha = color.A * Math.Min(1, Math.Min(age / Math.Max(system.Fade.X, 1e-9f), (1 - age) / Math.Max(system.Fade.Y, 1e-9f)));
            Vector3 spot = follows ? Vector3.Transform(p.Place, place) : p.Place;

            Vector3 up, right;
            if (system.Stretch > 0)
            {
                Vector3 speed = follows ? Vector3.TransformNormal(p.Speed, place) : p.Speed;
                Vector3 toEye = Vector3.Normalize(view.Eye - spot);
                // Only the speed across the view draws it out; one flying straight at the eye has
                // none, and takes the view's up instead.
                Vector3 along = speed - toEye * Vector3.Dot(speed, toEye);
                float length = along.Length();
                up = length > 1e-4f ? along / length : view.Up;
                right = Vector3.Cross(up, toEye) * size;
                up *= size + length * system.Stretch / 2;
            }
            else
            {
                var (sin, cos) = MathF.SinCos(p.Angle);
                up = (view.Up * cos + view.Right * sin) * size;
                right = (view.Right * cos - view.Up * sin) * size;
            }
            uint tint = SpriteBatch.Bytes(color.WithAlpha(alpha), system.Glow);
            batch.Add(spot, right, up, middle, half, tint, size * 3, system.Glow >= 0.5f && size > Blast ? 0.2f : 0.5f);
        }
    }
}
