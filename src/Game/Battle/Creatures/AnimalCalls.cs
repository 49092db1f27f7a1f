using Windage.Engine.Audio;

namespace Windage.Battle.Creatures;

/// <summary>Now and then one of the level's animals calls, from where it is: who listens knows where to look.</summary>
public sealed class AnimalCalls : Component
{
    private const float First = 3, Soonest = 7, Latest = 18;

    // Its own, so that what is heard changes nothing in the hunt.
    private readonly Dice dice = new(1);
    private readonly List<TargetObject> callers = [];
    private AudioSource source = null!;
    private float next;

    protected override void OnStart()
    {
        source = Object.Add<AudioSource>();
        (source.Spatial, source.NearDistance, source.FarDistance) = (true, 110, 900);
        next = Time.Now + dice.Range(First, Soonest);
    }

    protected override void Tick()
    {
        if (Time.Now < next || StepWorkingClass.Instance is not { canWork: true })
            return;
        next = Time.Now + dice.Range(Soonest, Latest);
        callers.Clear();
        foreach (TargetObject target in TargetManager.Instance?.GetAllTargets() ?? [])
            if (target is { s_isDead: false, normalBehavior.IsAtPeace: true } && target.m_objShape.ActiveInTree)
                callers.Add(target);
        if (callers.Count == 0)
            return;
        TargetObject caller = dice.Pick(callers);
        if (caller.normalBehavior!.Call is not { Length: > 0 } call)
            return;
        Object.Position = caller.transCenter.Position;
        SoundLoader.Instance.LoadAsync(call, ResCacheMode.Cache, (clip, _) =>
        {
            if (!this)
                return;
            source.Clip = clip;
            source.Play();
        });
    }
}
