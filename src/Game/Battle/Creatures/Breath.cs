using Windage.Engine.Navigation;
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Creatures;

/// <summary>In the cold an animal's breath is seen before its nose, more often when it runs.</summary>
public sealed class Breath : Component
{
    /// <summary>Seconds from one breath to the next.</summary>
    private const float Calm = 2.6f, Running = 1.1f;

    /// <summary>Breath is too small to be seen from farther away through a view so many degrees wide; a scope brings it nearer.</summary>
    private const float Far = 250, WideView = 50;

    private NormalBehavior? behavior;
    private ParticleEffect? puff;
    private float next;

    public Template? effect { get; set; }

    protected override void OnStart()
    {
        behavior = Object.GetInParents<NormalBehavior>();
        if (Ground.Current is not { IsCold: true } || Get<ModelRenderer>()?.Model is not { Skeleton: { } skeleton } model
            || Array.Find(model.Zones, static z => z.Name == "head") is not { Name: not null } head || effect?.Instantiate(Object) is not { } nose)
        {
            Enabled = false;
            return;
        }
        Vector3 tip = Vector3.Transform(head.To, skeleton.InverseBind[head.Bone]), back = Vector3.Transform(head.From, skeleton.InverseBind[head.Bone]);
        nose.SetLocalPose(tip, Angles.Turn(Vector3.UnitZ, tip - back));
        nose.Add(new BoneMount { Bone = skeleton.Bones[head.Bone].Name });
        puff = nose.Get<ParticleEffect>();
        // A herd doesn't breathe as one.
        next = Time.Now + MathF.Abs(Object.Position.X + Object.Position.Z) % Calm;
    }

    protected override void Tick()
    {
        if (Time.Now < next)
            return;
        bool runs = behavior is { animatorController.Runs: true };
        next = Time.Now + (runs ? Running : Calm);
        if (behavior is not { targetObject.s_isDead: true } && Camera.Main is { } eye && Vector3.Distance(eye.Object.Position, Object.Position) * eye.FieldOfView < Far * WideView)
            puff?.Play();
    }
}
