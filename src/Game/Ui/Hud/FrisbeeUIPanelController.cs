namespace Windage.Ui.Hud;

/// <summary>Lies over a battle: arrows to what a player doesn't see, a warning of the animal that attacks, and what each hit took.</summary>
[Panel(UITag.FrisbeeUI)]
public sealed class FrisbeeUIPanelController : UISubController
{
    /// <summary>From the middle: a text that rises from there stays below the score of the shot, which only hunts don't show.</summary>
    private const float BelowScore = -110;

    /// <summary>When a word says where the bullet struck, the animal lies already: it rises from under the body, so far down from the wound and so far on the panel.</summary>
    private const float ToGround = 4, BelowBody = 140;

    private const int ShotText = 100201, ComesText = 50065, ValueSize = 72, ZoneTextSize = 40, HalfAText = 100;

    private static readonly Color normalHitColor = new(0.9490196f, 0.9490196f, 0.9490196f), homeHitColor = new(1, 0.10980392f, 0.10980392f);

    private readonly FloatingTexts s_routineList = new() { Aside = HalfAText };
    private TargetArrows arrows = null!;
    private TargetObject? warnedOf, comes;
    private Camera? eyeOfTexts;

    /// <summary>Seconds within which hits are one shot's: what they took is told as one number.</summary>
    private const float AtOnce = 0.3f;

    private Toll? toll;

    /// <summary>What a shot took from all that it has hit, and where it struck.</summary>
    private sealed class Toll(SceneObject text)
    {
        public SceneObject Text { get; } = text;
        public float Since { get; } = Time.Now;
        public int Sum { get; set; }
        public bool IsHome { get; set; }
        public string Zone { get; set; } = "";
    }

    /// <summary>What a hit took matters where an animal that lives on is dangerous.</summary>
    private bool tellsHits;

    private static BattleDataSource Battle => BattleDataSource.Instance;

    public override UILayer layer => UILayer.Overlay;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        arrows = new TargetArrows(root);
        AddMessage(UIMessageContent.InitFrisbeeData, Begin);
        AddMessage<string>(UIMessageContent.AddHitUI, CreatGoldUI);
    }

    protected override void OnEnter()
    {
        comes = null;
        bool isHunt = GlobalDataSource.Instance.gameType == GameType.Animal;
        s_routineList.Highest = isHunt ? float.MaxValue : BelowScore;
        // Waves are counted by the battle, each when it comes.
        if (Battle.hasWaves)
            Begin();
        else
            Battle.OnWaveInit(0);
        tellsHits = isHunt || !Battle.hasWaves && Battle.frisbeeObjList.Exists(static t => t.m_targetData.AttackWeight > 0);
        // Made now: the first shot that strikes has enough to do.
        if (!tellsHits)
            return;
        s_routineList.Add(UITag.HitUIItem, p_root, default);
        s_routineList.Clear();
    }

    private void Begin()
    {
        warnedOf = null;
        arrows.Take();
    }

    protected override void OnExit()
    {
        arrows.GiveBack();
        ClearTexts();
    }

    public override void Tick()
    {
        // What was said beside an animal seen from nearby would hang in the air once the player looks on from afar.
        if (eyeOfTexts != Battle.seenThrough)
            ClearTexts();
        eyeOfTexts = Battle.seenThrough;
        s_routineList.Tick();
        arrows.Tick();
        Warn();
    }

    /// <summary>
    /// Says that an animal comes for the player, as soon as he sees through his own eyes, and no longer than it does. Of a wave that comes as
    /// one it is said once. A hunt that is won has nothing to warn of.
    /// </summary>
    private void Warn()
    {
        IShotResult? words = Battle.targetManager?.mediator?.view.ringUI;
        TargetObject? attacker = ConditionManager.Instance.IsWon ? null : NormalAnimatorController.Attacker;
        if (comes is not null && (attacker is null || comes.s_isDead))
        {
            words?.TakeBack(Texts.GetLanguage(ComesText));
            comes = null;
            // A wave comes as one.
            if (!Battle.hasWaves)
                warnedOf = null;
        }
        if (attacker is null || Battle.isWatchingShot || warnedOf is not null)
            return;
        warnedOf = comes = attacker;
        words?.Explain(Texts.GetLanguage(ComesText));
    }

    // ---- hits

    private void ClearTexts()
    {
        s_routineList.Clear();
        toll = null;
    }

    /// <summary>What a shot took, and after it where it struck, when that is a place that counts. Bees go on stinging while the player looks elsewhere: the animal's bar shows that.</summary>
    private void CreatGoldUI(string zone)
    {
        if (!tellsHits || Battle.seenThrough == Battle.mainCamera && Battle.targetManager?.mediator?.view.shooter is { bulletFlying: false })
            return;
        if (toll is null || Time.Now - toll.Since > AtOnce)
        {
            toll = null;
            if (s_routineList.Add(UITag.HitUIItem, p_root, Battle.hitUIPosition, TellZone) is not { } made)
                return;
            toll = new Toll(made);
        }
        if (zone.Length > 0)
            toll.Zone = zone;
        toll.Sum += Battle.hitUIValue;
        toll.IsHome |= Battle.isHitHome;
        Write(toll.Text, $"-{toll.Sum}", ValueSize, toll.IsHome, hasPicture: toll.IsHome);
    }

    private void TellZone()
    {
        if (toll is { Zone.Length: > 0 } && s_routineList.Add(UITag.HitUIItem, p_root, Battle.hitUIPosition - ToGround * Vector3.UnitY, null, BelowBody) is { } made)
            Write(made, $"{toll.Zone} {Texts.GetLanguage(ShotText)}", ZoneTextSize, toll.IsHome, hasPicture: false);
    }

    private static void Write(SceneObject made, string text, float size, bool isHome, bool hasPicture)
    {
        Label content = made["Point/Content"].Require<Label>();
        (content.Text, content.FontSize, content.Tint) = (text, size, isHome ? homeHitColor : normalHitColor);
        made["Point/Image"].Active = hasPicture;
    }
}
