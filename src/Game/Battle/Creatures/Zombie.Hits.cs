using Windage.Engine.Navigation;

namespace Windage.Battle.Creatures;

// How one of the dead takes a shot: it staggers, loses what was struck, and falls the way the shot sends it.
public sealed partial class Zombie
{
    /// <summary>Units a second that a shot gives to the falling body, what the ground takes of them, and what it gives to a limb.</summary>
    private const float Thrown = 11, Slides = 16, LimbThrown = 16;

    /// <summary>How fast one that was still climbing out of its grave is torn out of it, or nothing of it would be seen to lie there.</summary>
    private const float TornOut = 7;

    /// <summary>Seconds that the body lies, then those in which the ground takes it back.</summary>
    private const float Lies = 6, SinkTime = 2.5f;

    /// <summary>Degrees from its feet to where one sees all of it, its length, and from its trunk to its head and, the other way, to its middle.</summary>
    private const float SeenAside = 62, Length = 9.5f, ToHead = 3.5f, ToMiddle = 1.2f;

    private LooseLimbs? limbs;
    private Ragdoll? ragdoll;
    private Vector3 slide;
    private Quaternion upright, lying;
    private float fallTime;
    private bool onBack;

    /// <summary>The ground takes it back.</summary>
    public bool Sinks { get; private set; }

    /// <summary>As it falls and lies. It was on its way to the player: straight from there one would see its soles, or its crown.</summary>
    public BestView? BestView
    {
        get
        {
            if (doing != Doing.Falls)
                return null;
            Vector3 ahead = Vector3.Normalize((Vector3.Transform(Vector3.UnitZ, upright)) with { Y = 0 }), from = Vector3.Transform(ahead, Angles.FromEuler(0, SeenAside, 0));
            Vector3 head = (onBack ? -ahead : ahead) * Object.LossyScale.Y;
            return new(from, head * ToHead, -head * ToMiddle, Length * Object.LossyScale.Y);
        }
    }

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction)
    {
        if (!ctrlAni || doing == Doing.Falls)
            return 0;
        playRandomSound(HitSounds, 1);
        if (SoundLoader.Exists(Name))
            SoundManager.Instance.Play(Name);
        if (ragdoll)
            ragdoll.HitPart(sr.hitRealPos, sr.hitNormal * 1.4f);
        if (BoneOf(sr) is { } bone && bone.StartsWith("arm", StringComparison.Ordinal))
            LoseLimb(bone, sr);
        // What comes out of its grave can't stagger.
        if (doing == Doing.Rises)
            return 0;
        Tween.CancelAll(Object);
        AnimUtility.SafeResume(ctrlAni);
        string clip = HitAniNames[direction.X < 0 ? 0 : 1];
        float length = ctrlAni.Length(clip);
        bool wasStriking = doing == Doing.Strikes;
        doing = Doing.Staggers;
        ctrlAni.Rewind(clip);
        ctrlAni.CrossFade(clip, 0.08f);
        Tween.Delay(length, wasStriking ? () => attack() : moveToPlayer, Object);
        return length;
    }

    public override float death(ShootResult sr, ShootData data)
    {
        Tween.CancelAll(Object);
        playRandomSound(DeathSounds, 1);
        if (targetObj?.hpManger is { } bar && bar)
            bar.OnDie();
        bool isBuried = doing == Doing.Rises;
        (doing, fallTime) = (Doing.Falls, 0);
        if (BoneOf(sr) is { } bone)
            LoseLimb(sr.location == Location.Head ? "head" : bone.StartsWith("leg1", StringComparison.Ordinal) ? "leg2" + bone[4..] : bone, sr);
        if (ragdoll)
            ragdoll.HitPart(sr.hitRealPos, sr.hitNormal * 1.6f);
        Vector3 push = sr.hitNormal with { Y = 0 };
        push = push.LengthSquared() > 1e-4f ? Vector3.Normalize(push) : -Object.Forward;
        // A leg that gives way lets it fall on its face.
        onBack = Vector3.Dot(push, Object.Forward) < 0.2f && BoneOf(sr)?.StartsWith("leg", StringComparison.Ordinal) != true;
        slide = isBuried ? default : push * Thrown * (onBack ? 1 : 0.4f);
        upright = Object.Rotation;
        lying = Angles.Turn(Vector3.UnitY, GroundUp()) * upright;
        Tween.Delay(Lies, Sink, Object);
        AnimUtility.SafeResume(ctrlAni);
        if (ctrlAni)
            ctrlAni.CrossFade(DeathAniNames[onBack ? 1 : 0], 0.1f);
        return Lies + SinkTime;
    }

    private static string? BoneOf(ShootResult sr) => sr.hitCollider?.Object.Get<BoneMount>()?.Bone;

    /// <summary>Only what hangs on the trunk: that itself stays whole.</summary>
    private void LoseLimb(string bone, ShootResult sr)
    {
        if (!limbs || !(bone == "head" || bone.StartsWith("arm", StringComparison.Ordinal) || bone.StartsWith("leg", StringComparison.Ordinal)))
            return;
        Dice dice = World.Current.Dice;
        Vector3 away = sr.hitNormal * LimbThrown * dice.Range(0.7f, 1.2f) + new Vector3(dice.Range(-4f, 4), dice.Range(9f, 15), dice.Range(-4f, 4));
        if (limbs.Drop(bone, away, new Vector3(dice.Range(-500f, 500), dice.Range(-300f, 300), dice.Range(-500f, 500))) is not { } limb)
            return;
        limb.SetLayerDeep(Engine.Scene.Layers.Number("Fragment"));
        Global.CreateEffect("Prefabs/Effect/rot", limb.Position);
        Tween.Delay(Lies, limb.Destroy, limb);
    }

    /// <summary>Thrown back by the shot, then along the slope it lies on.</summary>
    private void Fall(float time)
    {
        fallTime += time;
        float speed = slide.Length(), left = MathF.Max(0, speed - Slides * time);
        if (speed > 0)
        {
            slide *= left / speed;
            Vector3 next = Object.Position + slide * time;
            if (Ground.Current is { } ground)
                next = ground.IsWalkable(next.X, next.Z) ? ground.At(next.X, next.Z) : Object.Position;
            Object.Position = next;
        }
        if (fallTime > 1.2f)
            return;
        Object.Rotation = Quaternion.Slerp(upright, lying, Math.Clamp((fallTime - 0.2f) / 0.6f, 0, 1));
        if (Ground.Current?.HeightAt(Object.Position.X, Object.Position.Z) - Object.Position.Y is > 0 and var deep)
            Object.Position += new Vector3(0, Math.Min(deep, TornOut * time), 0);
    }

    private Vector3 GroundUp()
    {
        const float Reach = 4;
        if (Ground.Current is not { } ground)
            return Vector3.UnitY;
        Vector3 at = Object.Position;
        return Vector3.Normalize(new Vector3(ground.HeightAt(at.X - Reach, at.Z) - ground.HeightAt(at.X + Reach, at.Z), 2 * Reach, ground.HeightAt(at.X, at.Z - Reach) - ground.HeightAt(at.X, at.Z + Reach)));
    }

    private void Sink()
    {
        (slide, Sinks) = (default, true);
        foreach (ModelRenderer skin in Object.GetAllInChildren<ModelRenderer>())
            (skin.Lift, skin.CastsShadow) = (0, false);
        Tween.Move(Object, Object.Position - new Vector3(0, 3, 0), SinkTime).Done(() =>
        {
            Object.Active = false;
            targetObj?.RemoveBusListeners();
        });
    }
}
