using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Effects;

/// <summary>Insects that circle round their object, each on a way of its own. When it moves they trail behind it.</summary>
[Tag("swarm")]
public sealed class Swarm : Component, IDrawn
{
    private struct Insect
    {
        public Vector3 Place, Speed, Phase, Pace;
        public float Haste;
    }

    /// <summary>Seconds in which they go apart, and units a second that they do so.</summary>
    private const float Leaving = 2.2f, Apart = 9;

    private Insect[] insects = [];
    private float time, left = Leaving;

    public int Count { get; set; } = 40;

    /// <summary>Half the room that they keep to.</summary>
    public Vector3 Room { get; set; } = new(2);

    /// <summary>Length of one, in units, and how often it turns in a second.</summary>
    public float Size { get; set; } = 0.35f;
    public float Pace { get; set; } = 1;

    public Color Color { get; set; } = new(0.13f, 0.08f, 0.04f);
    public Color Stripe { get; set; } = new(1, 0.72f, 0.1f);
    public Color Wings { get; set; } = new(0.95f, 0.97f, 1, 0.5f);

    /// <summary>They go their own ways from the beginning.</summary>
    public bool Leaves { get; set; }

    DrawStage IDrawn.Stage => DrawStage.SeeThrough;
    int IDrawn.Layer => Object.Layer;
    float IDrawn.DistanceFrom(View view) => Vector3.Distance(Object.Position, view.Eye);

    /// <summary>They go their own ways, and soon nobody sees them any more.</summary>
    public void Disperse() => Leaves = true;

    protected internal override void OnEnabled() => Object.World.Shared<DrawList>().Add(this);

    protected internal override void OnDisabled()
    {
        Object.World.Shared<DrawList>().Remove(this);
        insects = [];
    }

    /// <summary>Where it is by now, not where it was made.</summary>
    private void Gather()
    {
        Random chance = new(Object.Id);
        insects = new Insect[Count];
        for (int i = 0; i < insects.Length; i++)
        {
            insects[i] = new Insect { Phase = Any() * MathF.Tau, Pace = (Any() + new Vector3(0.6f)) * Pace * 3.4f, Haste = 2.5f + chance.NextSingle() * 7 };
            insects[i].Place = Object.Position + Way(insects[i]) * 0.4f;
        }

        Vector3 Any() => new(chance.NextSingle(), chance.NextSingle(), chance.NextSingle());
    }

    protected internal override void LateTick()
    {
        float delta = Time.Delta;
        if (delta <= 0)
            return;
        if (insects.Length == 0)
            Gather();
        time += delta;
        if (Leaves)
            left = Math.Max(left - delta, 0);
        Vector3 middle = Object.Position;
        float away = (Leaving - left) * Apart;
        for (int i = 0; i < insects.Length; i++)
        {
            ref Insect one = ref insects[i];
            Vector3 way = Way(one), step = (middle + way + way / Math.Max(Room.X, 0.1f) * away - one.Place) * (1 - MathF.Exp(-one.Haste * delta));
            one.Place += step;
            one.Speed = step / delta;
        }
    }

    /// <summary>From the middle to where it wants to be: loops that never come to the same place again.</summary>
    private Vector3 Way(in Insect one)
    {
        Vector3 turn = one.Phase + one.Pace * time;
        return Room * new Vector3(
            MathF.Sin(turn.X) * 0.7f + MathF.Sin(turn.Y * 2.3f) * 0.3f, MathF.Sin(turn.Y) * 0.7f + MathF.Sin(turn.Z * 2.7f) * 0.3f, MathF.Sin(turn.Z) * 0.7f + MathF.Sin(turn.X * 1.9f) * 0.3f);
    }

    void IDrawn.Draw(View view)
    {
        float shown = Math.Min(left / Leaving * 2, 1);
        if (shown <= 0)
            return;
        if (insects.Length == 0)
            Gather();
        SpriteBatch batch = SpriteBatch.Begin(view);
        var (dot, half) = SoftSprites.Place(SoftSprite.Drop);
        uint body = Paint(Color), stripe = Paint(Stripe), wings = Paint(Wings);
        float flutter = 0.25f + 0.35f * MathF.Abs(MathF.Sin(time * 70));
        foreach (ref readonly Insect one in insects.AsSpan())
        {
            Vector3 toEye = Vector3.Normalize(view.Eye - one.Place), along = one.Speed - toEye * Vector3.Dot(one.Speed, toEye);
            along = along.LengthSquared() > 0.01f ? Vector3.Normalize(along) : view.Right;
            // Lifted at the head, as they fly, and never upside down.
            Vector3 aside = Vector3.Cross(along, toEye);
            aside *= Vector3.Dot(aside, view.Up) < 0 ? -Size : Size;
            along *= Size;
            batch.Add(one.Place + aside * 0.42f - along * 0.05f, along * 0.3f, aside * flutter, dot, half, wings);
            batch.Add(one.Place, along * 0.7f, aside * 0.4f, dot, half, body);
            batch.Add(one.Place - along * 0.12f, along * 0.26f, aside * 0.38f, dot, half, stripe);
        }
        batch.End();

        uint Paint(Color paint)
        {
            Color lit = batch.Lit(paint, 0);
            return SpriteBatch.Bytes(lit.WithAlpha(lit.A * shown), 0);
        }
    }
}
