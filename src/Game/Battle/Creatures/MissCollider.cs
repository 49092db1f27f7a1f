namespace Windage.Battle.Creatures;

/// <summary>Marks where a shot that hit nothing is taken to end: on an object's forward axis.</summary>
public sealed class MissCollider : Component
{
    private static readonly PerGame<MissCollider?> One = new(() => null);

    /// <summary>The one marker of the game, made on first use.</summary>
    public static MissCollider? ctorOne() => One.Value is { } known && known ? known : One.Value = ResLoaderMgr.Instance.Load("UnPack/MissingFire")?.Instantiate().Require<MissCollider>();

    public void SetEnvs(float distance, float extraDistance, SceneObject parent)
    {
        Object.SetParent(parent, keepWorld: false);
        Object.SetLocalPose(Object.LocalPosition with { Z = distance + extraDistance }, Quaternion.Identity);
    }
}
