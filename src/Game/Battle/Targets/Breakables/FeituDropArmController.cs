namespace Windage.Battle.Targets.Breakables;

/// <summary>
/// A painted figure whose arms, hands and gun are struck one by one: what a shot strikes there is torn off and falls. They are called
/// arm_l, hand_l, arm_r, hand_r and gun, wherever they hang in the model.
/// </summary>
public sealed class FeituDropArmController : AnimationPlayer
{
    private const float Stays = 3;

    public float ExplosionForce { get; set; } = 200;
    public float displayTime { get; set; } = 2;

    /// <summary>The loose limbs.</summary>
    [Names<Template>("Prefabs/Targets/{0}")] public string leftArmTemplate { get; set; } = "";
    [Names<Template>("Prefabs/Targets/{0}")] public string leftHandTemplate { get; set; } = "";
    [Names<Template>("Prefabs/Targets/{0}")] public string rightArmTemplate { get; set; } = "";
    [Names<Template>("Prefabs/Targets/{0}")] public string rightHandTemplate { get; set; } = "";

    /// <summary>Fly from each place that is struck.</summary>
    [Names<Template>] public string splinters { get; set; } = "";

    public bool IsHitDropPart(Collider? hit) => hit is not null && hit.Name is "arm_l" or "hand_l" or "arm_r" or "hand_r" or "gun";

    public override bool HidesProjectiles(Collider? hit) => IsHitDropPart(hit);

    /// <summary>What is torn off falls to its feet.</summary>
    public override (float Seconds, float Distance) Spectacle => (1.2f, 21);

    /// <summary>Only what hits its body fells it.</summary>
    public override bool SparesLife(Collider? hit) => IsHitDropPart(hit);

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction)
    {
        Splinter(sr);
        if (sr?.hitCollider is { } struck && IsHitDropPart(struck))
            Tear(struck.Name);
        return displayTime;
    }

    public override float death(ShootResult sr, ShootData data)
    {
        Splinter(sr);
        return 0;
    }

    private void Splinter(ShootResult? sr)
    {
        if (splinters.Length > 0 && sr is not null)
            Global.CreateEffect(splinters, sr.hitRealPos);
    }

    private void Tear(string limb)
    {
        bool isLeft = limb.EndsWith("_l", StringComparison.Ordinal);
        if (Object.FindDeep(isLeft ? "arm_l" : "arm_r") is not { } arm || Object.FindDeep(isLeft ? "hand_l" : "hand_r") is not { } hand)
            return;
        // It hangs still from now on.
        if (arm.Get<ClipPlayer>() is { } swing)
            swing.Enabled = false;
        if (hand.Active)
            DropPartOfBody(isLeft ? leftHandTemplate : rightHandTemplate, hand);
        if (limb.StartsWith("arm", StringComparison.Ordinal))
        {
            DropPartOfBody(isLeft ? leftArmTemplate : rightArmTemplate, arm);
            arm.Active = false;
        }
        hand.Active = false;
    }

    private void DropPartOfBody(string template, SceneObject from)
    {
        if (Resources.Find<Template>($"Prefabs/Targets/{template}") is not { } known)
            return;
        SceneObject limb = known.Instantiate();
        limb.SetPose(from.Position, from.Rotation);
        limb.Require<LoosePieces>().Throw(new Scatter(targetObj?.m_objShape ?? Object, ExplosionForce) { Up = (0.4f, 0.6f), Aside = (-0.4f, 0.4f), Whirl = 20 });
        limb.Destroy(Stays);
    }
}
