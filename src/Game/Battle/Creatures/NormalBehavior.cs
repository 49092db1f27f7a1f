using Windage.Engine.Audio;
using Windage.Engine.Navigation;

namespace Windage.Battle.Creatures;

/// <summary>The behaviour of animals that walk: their way through the field, their alarm, their flight and their attack.</summary>
public partial class NormalBehavior : Component
{
    /// <summary>What it does now, as steps one after another.</summary>
    private StepControllClass? doing;
    private readonly StepControllClass delay, alarm, startle, patrol, stay, run;

    private Agent? agent;
    private float stoppingDistance, usualAnimatorSpeed = 1;
    private bool isPaused;
    private AudioSource? voice;

    public NormalBehavior()
    {
        delay = Sequence(TimerStep(() => World.Current.Dice.Range(0, m_delayMaxTime), NewXunLu));
        alarm = Sequence(TimerStep(() => m_alertTime, NewXunLu));
        startle = Sequence(TimerStep(() => World.Current.Dice.Range(m_startleTime / 2, m_startleTime), Bolt));
        patrol = Sequence(MoveToPoint01(), MoveToPoint02(), MoveToPoint03());
        stay = Sequence(MoveToPoint03());
        run = Sequence(Run01(), Run02(), Run03());
        StepControllClass Sequence(params Step[] steps) => new(steps, () => IsLiving);
    }

    /// <summary>Waits for a time that is settled as it begins.</summary>
    private static Act TimerStep(Func<float> length, Action ends)
    {
        float time = 0;
        return new Act(() => time = length(), passed => passed >= time, ends);
    }

    /// <summary>Seconds that it stands alarmed.</summary>
    public float m_alertTime { get; set; } = 3;

    /// <summary>Seconds at most until a frightened one runs, having looked for who shot; at least half as many. A herd doesn't start as one.</summary>
    public float m_startleTime { get; set; } = 1;

    /// <summary>Seconds at most until it sets out after the opening show.</summary>
    public float m_delayMaxTime { get; set; } = 1;

    /// <summary>Speeds at move-speed 0 and 1, in units a second; without them those of the model's walk and run count, so that feet don't slide.</summary>
    public float m_minSpeed { get; set; }
    public float m_maxSpeed { get; set; }

    /// <summary>How the animator blends walk (0) and run (1) in each of the two.</summary>
    public float m_walk { get; set; } = 0.001f;
    public float m_run { get; set; } = 1;

    /// <summary>What a hit lets fly.</summary>
    [Hidden] public virtual string Blood => "Prefabs/Effect/Blood_01";

    /// <summary>What is heard of it now and then while it is at peace.</summary>
    [Hidden] public virtual string? Call => targetObject is null ? null : DataManager.Instance.csvData.GetTargetEffectConfigureByID(targetObject.m_targetData.ID)?.HowlSoundPath;
    [Hidden] public virtual bool IsAtPeace => animatorController is { behaviorType: NormalAnimatorController.BehaviorType.Normal };

    /// <summary>Its z is how far before the shooter an attack stops.</summary>
    public Vector3 m_attackPointOffset { get; set; } = new(0, 0, 11);

    /// <summary>What the shooter hears when it comes for him.</summary>
    public AudioClip? threat { get; set; }

    /// <summary>Life bars hang here; while it attacks, there.</summary>
    [Child(Optional = true)] public SceneObject? hpRoot { get; set; }
    [Child(Optional = true)] public SceneObject? hpRootAttack { get; set; }

    [Hidden] public TargetObject? targetObject { get; private set; }
    [Hidden] public NormalAnimatorController? animatorController { get; private set; }
    [Hidden] public EffectHandleScript? effectHandleScript { get; private set; }

    /// <summary>None where no birds sit on it.</summary>
    [Hidden] public ILandingSpots? GetLandingSpotCtrl { get; private set; }

    /// <summary>Chance in percent that it turns back at the end of its flight.</summary>
    [Hidden] public int m_returnWeight { get; private set; }

    /// <summary>The player's eye.</summary>
    protected SceneObject? mainCamera => seenBy ? seenBy : seenBy = Shooter is { eyeCamera: { } eye } && eye ? eye.Object : Camera.Main?.Object;
    private SceneObject? seenBy;

    protected Shooter.Shooter? Shooter => targetObject?.mediator?.baseView is { } view && view && view.shooter is { } shooter && shooter ? shooter : null;

    /// <summary>Sequences end with it.</summary>
    private bool IsLiving => this && Object.Active && targetObject is not { s_isDead: true };

    // ---- what its target tells it when it is built

    public virtual void SetHitWeight(NormalAnimatorController.StateData[] behaviorArray)
    {
        if (animatorController)
            animatorController.m_behaviorArray = behaviorArray;
    }

    public virtual void SetReturnWeight(int returnWeight) => m_returnWeight = returnWeight;

    /// <summary>How much faster than its kind it is.</summary>
    public virtual void SetMoveMultiplier(float moveMultiplier)
    {
        if (animatorController)
            animatorController.moveMultiplier = moveMultiplier;
    }

    public virtual void BindingTargetObject(TargetObject targetObject) => this.targetObject = targetObject;

    // ---- its life as a component

    protected override void OnCreated()
    {
        if (StepWorkingClass.Instance is null)
            new SceneObject("StepWorkingClass").Add<StepWorkingClass>();
        EventBus.AddListener("CameraAnimationEnd", CameraAnimationEnd, permanent: true);
        agent = Get<Agent>();
        animatorController = Get<NormalAnimatorController>();
        ragdoll = Object.GetInChildren<Ragdoll>(inactive: true);
        effectHandleScript = Object.GetInChildren<EffectHandleScript>(inactive: true);
        GetLandingSpotCtrl = Object.GetInChildren<ILandingSpots>(inactive: true);
        if (Object.GetInChildren<HeadLook>(inactive: true) is { } head)
            head.Interest = () => IsLiving ? GlanceAt(Time.Now) : null;
    }

    protected override void OnStart()
    {
        if (agent)
            stoppingDistance = agent.StoppingDistance;
        TakePlace();
        RagdollManagerInitialize();
        if (targetObject is { m_targetData.IsDelayedStart: not 0 })
            RandomDelay();
        else if (animatorController)
            animatorController.Idle();
    }

    protected override void OnDisabled()
    {
        Game.CancelCall(recovery);
        Leave();
        ResetEscPointData();
    }

    protected override void OnDestroyed() => EventBus.RemoveListener("CameraAnimationEnd", CameraAnimationEnd);

    /// <summary>The opening show is over: animals come to life.</summary>
    public virtual void CameraAnimationEnd()
    {
        if (targetObject is { m_targetData.IsDelayedStart: 0 })
            RandomDelay();
    }

    public void RandomDelay() => Do(delay);

    /// <summary>Leaves whatever it did. Without a runner it stands.</summary>
    private void Do(StepControllClass next)
    {
        if (StepWorkingClass.Instance is not { } runner)
        {
            Log.Warn($"'{Name}' can do nothing: nobody runs its steps");
            return;
        }
        if (doing is not null && doing != next)
            doing.needStop = true;
        next.Restart();
        doing = next;
        runner.AddStepControll(next);
    }

    // ---- alarm

    /// <summary>A shot fell near it, or another one died. One that runs already doesn't care.</summary>
    public virtual void Alert()
    {
        if (!animatorController || animatorController.behaviorType != NormalAnimatorController.BehaviorType.Normal)
            return;
        NewAlertAction();
    }

    private void NewAlertAction()
    {
        animatorController!.aniState = NormalAnimatorController.AniState.Alert;
        GetLandingSpotCtrl?.ScareAll();
    }

    /// <summary>Stands and looks for a while.</summary>
    internal void AlertAction()
    {
        StopNavWork();
        Do(alarm);
    }

    /// <summary>Lifts its head, then is off.</summary>
    internal void Startle()
    {
        StopNavWork();
        Do(startle);
    }

    private void Bolt()
    {
        animatorController!.RandomBehaviorState();
        NewRun();
    }

    // ---- pause

    /// <summary>Holds it and, since one runner serves all, every other creature's steps.</summary>
    public void Pause()
    {
        if (isPaused)
            return;
        isPaused = true;
        PauseAction();
    }

    public void Play()
    {
        if (!isPaused)
            return;
        isPaused = false;
        PlayAction();
    }

    protected virtual void PauseAction()
    {
        if (agent)
            agent.IsStopped = true;
        if (StepWorkingClass.Instance is { } runner)
            runner.canWork = false;
        if (animatorController)
            (usualAnimatorSpeed, animatorController.animator.Speed) = (animatorController.animator.Speed, 0);
    }

    protected virtual void PlayAction()
    {
        if (agent)
            agent.IsStopped = false;
        if (StepWorkingClass.Instance is { } runner)
            runner.canWork = true;
        if (animatorController)
            animatorController.animator.Speed = usualAnimatorSpeed;
    }

    // ---- small things that others ask for

    /// <summary>How far before its victim an attacking animal stops.</summary>
    public float GetOffset() => MathF.Abs(m_attackPointOffset.Z) * Object.LossyScale.X;

    /// <summary>From where it is, and heard wherever it can be seen.</summary>
    public void PlayAudio(AudioClip? audioClip)
    {
        if (audioClip is null)
            return;
        if (!voice)
        {
            voice = Object.GetOrAdd<AudioSource>();
            (voice.Spatial, voice.NearDistance, voice.FarDistance) = (true, 110, 900);
        }
        voice.Clip = audioClip;
        voice.Play();
    }

    public void StopAudio()
    {
        if (voice)
            voice.Stop();
    }
}
