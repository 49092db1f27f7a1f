namespace Windage.Battle.Creatures;

/// <summary>One thing goes straight to another, looking at it, wherever that goes.</summary>
/// <param name="endDis">How near is near enough.</param>
public sealed class Move(SceneObject moveTarget, SceneObject endTransform, float moveSpeed, float endDis, Action? endAction) : Step
{
    private Vector3 Way => endTransform.Position - moveTarget.Position;

    protected internal override void OnStart() { }

    protected internal override void OnUpdate(float deltaTime)
    {
        if (Way == default)
            return;
        moveTarget.Position += Vector3.Normalize(Way) * Math.Min(moveSpeed * deltaTime, Way.Length());
        moveTarget.LookAt(endTransform.Position);
    }

    protected internal override bool CanEnd() => Way.Length() <= endDis;
    protected internal override void OnEnd() => endAction?.Invoke();
}
