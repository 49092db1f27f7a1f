namespace Windage.Battle.Targets.LifeBars;

/// <summary>Gives a target a life bar of segments that floats over it and faces the camera.</summary>
public sealed class RoleHaemalStrandCtrl : Component
{
    private HaemalStrandInfo? bar;
    private SceneObject? carrier;

    /// <summary>It floats over the one, at the height of the other.</summary>
    [Child] public SceneObject haemalStrandPos { get; set; } = null!;
    [Child] public SceneObject bonePoint { get; set; } = null!;

    public void Init(int life)
    {
        carrier = Resources.Load<Template>("UnPack/HaemalStrand")?.Instantiate();
        bar = carrier?.GetInChildren<HaemalStrandInfo>();
        bar?.OnInit(life);
    }

    public void OnBeingHit(int life)
    {
        if (bar)
            bar.OnBeingHit(life);
    }

    protected override void LateTick()
    {
        if (!carrier || Camera.Main is not { } camera)
            return;
        Vector3 place = haemalStrandPos.Position;
        carrier.SetPose(new Vector3(place.X - 0.5f, bonePoint.Position.Y + 2, place.Z), camera.Object.Rotation);
    }

    protected override void OnDestroyed() => SceneUtils.SafeDestroy(carrier);
}
