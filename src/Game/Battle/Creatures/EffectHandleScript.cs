using Windage.Engine.Audio;

namespace Windage.Battle.Creatures;

/// <summary>What an animal stirs up where its feet and its dead body touch the ground: dust or water, and how that sounds.</summary>
[Requires(typeof(AudioSource))]
public sealed class EffectHandleScript : Component
{
    /// <summary>What it is on.</summary>
    public enum OnRegion { None, Ground, Water }

    // Seconds between two steps that can be told apart, and steps from one cloud of dust to the next.
    private const float LeastPause = 0.09f;
    private const int StepsOfACloud = 5;

    /// <summary>Of its height when it stands: a body that is lower has come down.</summary>
    private const float Lying = 0.55f;

    /// <summary>The same for a bird, which comes from above.</summary>
    private const float BirdLying = 0.95f;

    /// <summary>Of the same: how far behind the body its dust rises.</summary>
    private const float Behind = 0.8f;

    private static readonly int WaterLayer = Layers.Number("SelfWater"), Below = Layers.Mask("Ground", "SelfWater");

    private NormalBehavior? normalBehavior;
    private Ragdoll? ragdoll;
    private TargetEffectConfigureDefine effects = new();
    private string? dust;
    private float steppedAt, upright;
    private int steps;

    /// <summary>One foot on the ground.</summary>
    public AudioClip? stepSound { get; set; }

    public OnRegion onRegion { get; private set; }

    /// <summary>The dead body has come down.</summary>
    public bool isCollision { get; private set; }

    private static bool ShowsAll => DetectHardware.Instance.performance >= End_Device.MiddleHighEnd;

    protected override void OnStart()
    {
        Require<AudioSource>().Spatial = true;
        (normalBehavior, ragdoll) = (Object.GetInParents<NormalBehavior>(), Get<Ragdoll>());
        if (normalBehavior is not { targetObject: { } target })
            return;
        effects = DataManager.Instance.csvData.GetTargetEffectConfigureByID(target.m_targetData.ID, effects)!;
        dust = PathOf(effects.RunEffectAsh);
        upright = (target.ModelCenter?.Position.Y ?? 0) - Object.Position.Y;
    }

    /// <summary>The model's clips call it at each footfall. Only those that run are heard.</summary>
    public void step()
    {
        if (normalBehavior is not { animatorController.Runs: true } || Time.Now - steppedAt < LeastPause)
            return;
        steppedAt = Time.Now;
        if (SoundManager.Instance.IsSoundOn)
            Require<AudioSource>().PlayOnce(stepSound);
        if (ShowsAll && ++steps % StepsOfACloud == 0)
            RunEffect();
    }

    /// <summary>Dust under its feet, or a splash where it runs into water.</summary>
    public void RunEffect()
    {
        OnRegion before = onRegion;
        if (!FindGround(out Vector3 place))
            return;
        if (onRegion == OnRegion.Ground)
        {
            EffectPlay(dust, place);
        }
        else if (before != OnRegion.Water && ShowsAll)
        {
            EffectPlay(PathOf(effects.RunEffectWater), place);
            Global.SoundEffPlay([effects.WaterFlowerEffectSoundPath, effects.WaterFlowerEffectSoundPath01]);
        }
    }

    protected override void Tick()
    {
        // One that lay down already doesn't fall.
        if (isCollision || ragdoll is not { IsFalling: true } || normalBehavior is not { targetObject: { s_isDead: true, ModelCenter: { } trunk } } || normalBehavior.IsLieDown()
            || !FindGround(out Vector3 place) || trunk.Position.Y - place.Y > upright * (normalBehavior is BirdNormalBehavior ? BirdLying : Lying))
            return;
        isCollision = true;
        bool inWater = onRegion == OnRegion.Water;
        EffectPlay(PathOf(inWater ? effects.FallEffectWater : effects.FallEffectAsh), place + BehindBody(place));
        Global.SoundEffPlay(inWater ? effects.FallEffectWaterSoundPath : effects.FallEffectAshSoundPath);
    }

    /// <summary>As the player sees it: before it, a cloud would hide what he has won.</summary>
    private Vector3 BehindBody(Vector3 place)
    {
        if (BattleDataSource.Instance.seenThrough is not { } camera)
            return default;
        Vector3 away = (place - camera.Object.Position) with { Y = 0 };
        return away.LengthSquared() > 0 ? Vector3.Normalize(away) * upright * Behind : default;
    }

    private bool FindGround(out Vector3 place)
    {
        bool isFound = Rays.Cast(Object.Position + new Vector3(0, 5, 0), -Vector3.UnitY, out Hit hit, 100, Below);
        place = hit.Point;
        onRegion = !isFound ? OnRegion.None : hit.Layer == WaterLayer ? OnRegion.Water : OnRegion.Ground;
        return isFound;
    }

    private static string? PathOf(int effectID) =>
        effectID >= 1 && DataManager.Instance.csvData.GetEffectByID(effectID) is { } row ? $"Prefabs/Effect/{row.assetPath}" : null;

    private static void EffectPlay(string? effect, Vector3 position)
    {
        if (effect is not null)
            Global.CreateEffect(effect, position);
    }
}
