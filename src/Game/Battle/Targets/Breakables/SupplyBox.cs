namespace Windage.Battle.Targets.Breakables;

/// <summary>A crate with a level item in it: who shoots it to pieces has that at once.</summary>
public sealed class SupplyBox : BurstingTarget
{
    private const float Force = 160, ChunksRotation = 20, BelowEye = 3;

    private SceneObject? item;

    /// <summary>Shows from outside what is in it.</summary>
    [Child("sign", Optional = true)] public SceneObject? sign { get; set; }

    /// <summary>What comes out, and which of the level items that is.</summary>
    [Names<Template>("Prefabs/Targets/{0}")] public string content { get; set; } = "item";
    public int itemID { get; set; } = 7;

    /// <summary>It is on its way to the player, who may have no other bullet left.</summary>
    public override bool IsAtWork => item;

    public override float death(ShootResult sr, ShootData data)
    {
        if (!Burst(new Scatter(Axes, Force) { Up = (0.2f, 0.5f), Aside = (-0.5f, 0.5f), Whirl = ChunksRotation }))
            return 0;
        if (sign)
            sign.Active = false;
        if (targetObj?.mediator?.view.shooter is not { } shooter || TargetManager.Instance is not { } targets || Resources.Load<Template>($"Prefabs/Targets/{content}") is not { } loot)
            return 0;
        item = loot.Instantiate((targetObj.ModelCenter ?? Object).Position, Quaternion.Identity);
        item.Require<AutoRotation>().InitData(itemID, 1, targets, shooter.eyeCamera.Object.Position - new Vector3(0, BelowEye, 0));
        return 0;
    }
}
