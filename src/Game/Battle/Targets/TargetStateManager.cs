/*
 * Sends the object's Agent, on start, to where the target stands at that moment; a target set
 * later changes nothing here.
 */
using Windage.Engine.Navigation;

namespace Windage.Battle.Targets;

/// <summary>A target that walks to a place.</summary>
[Requires(typeof(Agent))]
public sealed class TargetStateManager : AnimationPlayer
{
    public SceneObject? target { get; set; }

    protected override void OnStart() => UpdateTargets();

    private void UpdateTargets()
    {
        if (target)
            Require<Agent>().GoTo(target.Position);
    }
}
