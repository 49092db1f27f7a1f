using Windage.Engine.Audio;
using Windage.Engine.Navigation;

namespace Windage.Battle.Creatures;

/// <summary>
/// A person among the targets. A shield lights up when a hit leaves her unharmed, good shots make her clap and cheer, and one hit too many lets her
/// faint; what she carried drops.
/// </summary>
public sealed partial class TargetExplodEffect : AnimationPlayer
{
    /// <summary>How what she does by herself repeats.</summary>
    public enum ObstacleAnimType { Once, Loop, PingPong }

    public enum ObstacleAnimState { none, idle, miss, congraute, low, high }

    private const string Base = "baseAction", Speed = "mSpeed", MissTarget = "missTarget", Bee = "bee";
    private const float Answer = 10, HitForce = 100, FireworksStay = 4;

    /// <summary>What a unit of force is beside a plain shot.</summary>
    private const float Strength = 0.003f;

    /// <summary>Who walks or turns somersaults doesn't stop for applause.</summary>
    private static readonly string[] MovingClips = ["Walk", "turn", "Right_shift", "Left_shift", "jump", "Front_somersault", "Carry", "Prone_dive", "Forklift"];

    private static readonly string[] RisingStates = ["GetUpUp", "GetUpDown", "GetUpLeft", "GetUpRight"];

    private Animator? anim;

    [Names<Template>] public string HitEffect { get; set; } = "";

    /// <summary>For a hit that leaves the very last life.</summary>
    [Names<Template>] public string BreakEffect { get; set; } = "";
    [Names<Template>] public string DeadEffect { get; set; } = "";

    /// <summary>In front of the place that was hit.</summary>
    public float EffectZoffset { get; set; } = 0.5f;

    [Child("EventNodeName/Model")] public Ragdoll RagdollMgr { get; set; } = null!;

    /// <summary>Nodes whose fruit drops when she falls.</summary>
    public string[] TargetMountGroup { get; set; } = [];

    /// <summary>What she does by herself, unless her row names something else.</summary>
    [Names<AnimatorController>] public string overrideControl { get; set; } = "";

    public ObstacleAnimType animType { get; set; }

    /// <summary>Gets up again after she has fallen.</summary>
    public bool IsReborn { get; set; }

    /// <summary>Stand round her, so that her head tells how she lies.</summary>
    [Child(Optional = true)] public SceneObject? bodyUp { get; set; }
    [Child(Optional = true)] public SceneObject? bodyDown { get; set; }
    [Child(Optional = true)] public SceneObject? bodyLeft { get; set; }
    [Child(Optional = true)] public SceneObject? bodyRight { get; set; }

    /// <summary>Also where bees fly to.</summary>
    [Child("EventNodeName/Model/head", Optional = true)] public SceneObject? head { get; set; }

    /// <summary>Where bees that attack her stay.</summary>
    [Child("EventNodeName/Model/BeePos", Optional = true)] public SceneObject? BeePos { get; set; }

    [Names<AudioClip>] public string[] HappySounds { get; set; } = [];
    [Names<AudioClip>] public string HitSound { get; set; } = "";
    [Names<AudioClip>] public string DeathSound { get; set; } = "";

    /// <summary>Seconds until she is back at what she did before.</summary>
    public float AnimMergeDuration { get; set; } = 0.3f;

    /// <summary>Held while she cheers loudly; the fireworks start there.</summary>
    [Child("EventNodeName/Model/Kaleidoscope", Optional = true)] public SceneObject? goKaleidoscope { get; set; }

    /// <summary>Held otherwise.</summary>
    [Child("EventNodeName/Model/Handheld", Optional = true)] public SceneObject? handheldObjPoint { get; set; }
    [Names<Template>] public string fireworksEffect { get; set; } = "";

    [Hidden] public ObstacleAnimState state { get; private set; } = ObstacleAnimState.idle;
    [Hidden] public bool canMergeAnim { get; private set; } = true;
    [Hidden] public bool IsDead { get; private set; }
    [Hidden] public bool IsAttackedByBee { get; set; }

    /// <summary>At what she does by herself.</summary>
    public bool IsCalm => state == ObstacleAnimState.idle && !IsDead;

    private string preTriger = "";
    private float originAnimSpeed = 1, AnimMergeDeltaTime;
    private bool animInverse, IsAnimMerge, hasActions;

    protected override void OnStart()
    {
        RagdollMgr.Settled += GetUp;
        if (!hasActions && overrideControl.Length > 0)
            SetTargetOverrideAnim(Resources.Load<AnimatorController>(overrideControl), (int)animType);
        OnChangeIdleState(true);
    }

    public Animator? GetAnimator() => anim ??= RagdollMgr.Get<Animator>();

    /// <summary>What she does by herself, and how it repeats; rows choose it.</summary>
    public void SetTargetOverrideAnim(AnimatorController? actions, int type)
    {
        animType = (ObstacleAnimType)type;
        hasActions = actions is not null;
        if (actions is null || GetAnimator() is not { } animator)
            return;
        animator.Controller = actions;
        canMergeAnim = !actions.OwnClips.Any(static clip => MovingClips.Contains(clip, StringComparer.OrdinalIgnoreCase));
    }

    protected override void Tick()
    {
        UpdateShield();
        // Who goes along by a clip stays on the land.
        if (!canMergeAnim && !IsDead && Ground.Current is { } ground)
            RagdollMgr.Object.Position = ground.At(RagdollMgr.Object.Position.X, RagdollMgr.Object.Position.Z);
        if (anim is not null && hasActions && !IsDead)
            UpdateAnim(anim);
    }

    private void UpdateAnim(Animator animator)
    {
        if (IsAnimMerge)
        {
            AnimMergeDeltaTime += Time.Delta;
            if (AnimMergeDeltaTime > AnimMergeDuration)
                (IsAnimMerge, AnimMergeDeltaTime, state) = (false, 0, ObstacleAnimState.idle);
            return;
        }
        if (state == ObstacleAnimState.none)
            return;
        bool acts = animator.IsIn(Base);
        float time = animator.StateTime;
        if (state != ObstacleAnimState.idle)
        {
            if (acts || time < 1)
                return;
            animator.CrossFade(Base, AnimMergeDuration);
            OnChangeIdleState(true);
            (AnimMergeDeltaTime, IsAnimMerge) = (0, true);
        }
        else if (animType == ObstacleAnimType.PingPong && acts)
        {
            if (!animInverse && time > 1)
                PlayBackwards(animator, true);
            else if (animInverse && time < 0)
                PlayBackwards(animator, false);
        }
        else if (animType == ObstacleAnimType.Loop && time >= 1)
        {
            originAnimSpeed = 1;
            animator.CrossFade(Base, acts ? 0 : 0.02f * animator.StateLength);
        }
    }

    private void PlayBackwards(Animator animator, bool back)
    {
        animInverse = back;
        originAnimSpeed = back ? -1 : 1;
        animator.SetFloat(Speed, originAnimSpeed);
        animator.Play(Base, back ? 1 : 0);
    }

    // ---- what her target asks for

    public override bool PauseAnimation() => PauseAnimation(0);

    public override bool PauseAnimation(float factor)
    {
        anim?.SetFloat(Speed, originAnimSpeed * factor);
        return false;
    }

    public override bool IsAnimPause() => anim is not null && anim.GetFloat(Speed) == 0;

    public override float hit(ShootResult? sr, ShootData? data, int life, Vector2 direction)
    {
        if (life > 0)
        {
            hitHumanField = true;
            if (sr is not null)
                PlayHitEffect(life == 1 ? BreakEffect : HitEffect, sr.hitRealPos);
        }
        else if (sr is null)
        {
            return 0;
        }
        if (canMergeAnim)
        {
            React(ObstacleAnimState.miss, MissTarget);
            Global.SoundEffPlay(HitSound);
        }
        return Answer;
    }

    public override float death(ShootResult? sr, ShootData? data)
    {
        if (sr is null)
            return 0;
        Global.SoundEffPlay(DeathSound);
        PlayHitEffect(DeadEffect, sr.hitRealPos);
        IsDead = true;
        RagdollMgr.Fall(push: sr.hitNormal * (HitForce * Strength), at: sr.hitRealPos);
        CancelTargetJoint();
        return Answer;
    }

    /// <summary>The fruit that she carried drops; whatever hangs after something else stays.</summary>
    public void CancelTargetJoint()
    {
        foreach (string mount in TargetMountGroup)
            while (Object.FindDeep(mount) is { Children: [var first, ..] } && first.GetInChildren<ExplodingFruit>(inactive: true) is { } fruit)
            {
                first.SetParent(null);
                fruit.FallDown();
            }
    }

    public override float CongratulateAction() => Cheer(ObstacleAnimState.congraute, "congratulateAction", "congratulate");
    public override float CongratulateClapAction() => Cheer(ObstacleAnimState.low, "lowAction", "low");

    public override float CongratulateHighAction()
    {
        if (Cheer(ObstacleAnimState.high, "highAction", "high") == 0 && state == ObstacleAnimState.high)
            OnChangeIdleState(false);
        return 0;
    }

    private float Cheer(ObstacleAnimState how, string name, string trigger)
    {
        if (!canMergeAnim || IsDead || IsAttackedByBee || !CanPlayCurAni(name))
            return 0;
        // The battle holds everybody while a bullet flies, and after the last one nobody lets her go on.
        if (IsAnimPause())
            anim!.SetFloat(Speed, originAnimSpeed = 1);
        React(how, trigger);
        if (HappySounds.Length > 0)
            Global.SoundEffPlay(World.Current.Dice.Pick(HappySounds));
        return 0;
    }

    /// <summary>Never in place of a stronger or an equal joy.</summary>
    public bool CanPlayCurAni(string name)
    {
        if (anim is null)
            return true;
        return name switch
        {
            "highAction" => !anim.IsIn("highAction"),
            "congratulateAction" => !anim.IsIn("highAction") && !anim.IsIn("congratulateAction"),
            "lowAction" => !anim.IsIn("highAction") && !anim.IsIn("congratulateAction") && !anim.IsIn("lowAction"),
            _ => true,
        };
    }

    /// <summary>Bees are about her: she beats at them until something else happens.</summary>
    public void BeeAction()
    {
        state = ObstacleAnimState.none;
        anim?.SetTrigger(Bee);
    }

    private void React(ObstacleAnimState how, string trigger)
    {
        state = how;
        if (preTriger.Length > 0)
            anim?.ResetTrigger(preTriger);
        anim?.SetTrigger(trigger);
        preTriger = trigger;
    }

    /// <summary>Entering what she does by herself, or leaving it to cheer.</summary>
    public void OnChangeIdleState(bool idle)
    {
        if (goKaleidoscope)
            goKaleidoscope.Active = !idle;
        if (handheldObjPoint)
            handheldObjPoint.Active = idle;
    }

    /// <summary>She lies still: she gets up by the way that fits.</summary>
    private void GetUp()
    {
        if (!IsReborn || GetAnimator() is not { } animator)
            return;
        int nearest = 3;
        if (head is not null && bodyUp is not null && bodyDown is not null && bodyLeft is not null && bodyRight is not null)
        {
            float up = Away(bodyUp), down = Away(bodyDown), left = Away(bodyLeft), right = Away(bodyRight);
            nearest = up < down && up < left && up < right ? 0 : down < up && down < left && down < right ? 1 : left < up && left < down && left < right ? 2 : 3;
        }
        animator.Play(RisingStates[nearest]);
        RagdollMgr.Recover();

        float Away(SceneObject marker) => Vector3.Distance(head!.Position, marker.Position);
    }

    public void PlayHitEffect([Names<Template>] string effect, Vector3 at)
    {
        if (effect.Length > 0 && Resources.Load<Template>(effect) is { } template)
            Show(template.Instantiate(Object), at with { Z = at.Z - EffectZoffset }, Quaternion.Identity, null);
    }

    public void PlayFireworksEffects()
    {
        if (fireworksEffect.Length > 0 && goKaleidoscope && Resources.Load<Template>(fireworksEffect) is { } template)
            Show(template.Instantiate(), goKaleidoscope.Position, goKaleidoscope.Rotation, FireworksStay);
    }

    /// <summary>Stays for its own length, unless told for how long.</summary>
    private static void Show(SceneObject effect, Vector3 at, Quaternion turn, float? seconds)
    {
        effect.SetPose(at, turn);
        float longest = Utils.PlayParticles(effect);
        Game.DelayedCall(() =>
        {
            if (effect)
                effect.Destroy();
        }, seconds ?? longest);
    }
}
