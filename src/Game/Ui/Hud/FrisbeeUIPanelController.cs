using Windage.Engine.Input;

namespace Windage.Ui.Hud;

/// <summary>Lies over a hunt: arrows to the animals that are out of the picture, to all of them for a player who finds none, a red one to the animal that attacks, and what each hit took.</summary>
[Panel(UITag.FrisbeeUI)]
public sealed class FrisbeeUIPanelController : UISubController
{
    private const float s_heightMax = 0.15f, s_heightMin = -0.25f, Inset = 15;

    /// <summary>From the middle: a text that rises from there stays below the score of the shot, which only hunts don't show.</summary>
    private const float BelowScore = -45;

    /// <summary>When a word says where the bullet struck, the animal lies already: it rises from under the body, so far down from the wound and so far on the panel.</summary>
    private const float ToGround = 4, BelowBody = 140;

    /// <summary>Seconds without a touch until a player takes the field for empty, and how far above an animal its arrow hangs then.</summary>
    private const float Lost = 4, Above = 30;

    private const int ShotText = 100201, ValueSize = 72, ZoneTextSize = 40, HalfAText = 100;

    private static readonly Color normalHitColor = new(0.9490196f, 0.9490196f, 0.9490196f), homeHitColor = new(1, 0.10980392f, 0.10980392f);

    private readonly List<SceneObject> s_frisbeelArrowArray = [];
    private readonly FloatingTexts s_routineList = new() { Aside = HalfAText };
    private SceneObject? s_dangerObject;
    private Camera? eyeOfTexts;
    private float touchedAt;

    /// <summary>What a hit took matters where an animal that lives on is dangerous.</summary>
    private bool tellsHits;

    private static BattleDataSource Battle => BattleDataSource.Instance;

    public override UILayer layer => UILayer.Overlay;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        AddMessage(UIMessageContent.InitFrisbeeData, SetFrisbeelArray);
        AddMessage<string>(UIMessageContent.AddHitUI, CreatGoldUI);
    }

    protected override void OnEnter()
    {
        touchedAt = Time.Now;
        bool isHunt = GlobalDataSource.Instance.gameType == GameType.Animal;
        s_routineList.Highest = isHunt ? float.MaxValue : BelowScore;
        Battle.OnWaveInit(0);
        tellsHits = isHunt || Battle.frisbeeObjList.Exists(static t => t.m_targetData.AttackWeight > 0);
    }

    protected override void OnExit()
    {
        Clear();
        s_routineList.Clear();
    }

    // ---- arrows

    private void SetFrisbeelArray()
    {
        Clear();
        foreach (TargetObject _ in Battle.frisbeeObjList)
            if (Items.Take(UITag.EnterArrow, p_root) is { } arrow)
                s_frisbeelArrowArray.Add(arrow);
        s_dangerObject = Items.Take(UITag.DangerArrow, p_root);
        HideAll();
    }

    private void Clear()
    {
        foreach (SceneObject arrow in s_frisbeelArrowArray)
            Items.GiveBack(arrow);
        s_frisbeelArrowArray.Clear();
        Items.GiveBack(s_dangerObject);
        s_dangerObject = null;
    }

    private void HideAll()
    {
        for (int i = 0; i < s_frisbeelArrowArray.Count; i++)
            s_frisbeelArrowArray[i].Active = false;
        if (s_dangerObject is { } danger)
            danger.Active = false;
    }

    public override void Tick()
    {
        Camera? eye = Battle.mainCamera;
        // What was said beside an animal seen from nearby would hang in the air once the player looks on from afar.
        if (eyeOfTexts != Battle.seenThrough)
            s_routineList.Clear();
        eyeOfTexts = Battle.seenThrough;
        s_routineList.Tick();
        bool isElsewhere = !eye || Battle.seenThrough != eye || Battle.isCovered;
        if (isElsewhere || Touches.Count > 0)
            touchedAt = Time.Now;
        if (isElsewhere)
        {
            HideAll();
            return;
        }
        TargetObject? attacker = NormalAnimatorController.Attacker;
        bool isDanger = false;
        bool isLost = Time.Now - touchedAt > Lost;
        for (int i = 0; i < Math.Min(s_frisbeelArrowArray.Count, Battle.frisbeeObjList.Count); i++)
        {
            TargetObject target = Battle.frisbeeObjList[i];
            SceneObject arrow = s_frisbeelArrowArray[i];
            bool isAttacker = target == attacker && s_dangerObject is not null;
            bool isAside = !target.s_isDead && target.m_transArrowRoot is { } anchor && anchor && BeforeComingIntoView(isAttacker ? s_dangerObject! : arrow, anchor.Position, eye!);
            isDanger |= isAttacker && isAside;
            bool isWanted = ConditionManager.Instance.IsWanted(target.m_targetData.Type);
            arrow.Active = !isAttacker && (isAside || isLost && isWanted && !target.s_isDead && target.m_transArrowRoot);
            if (!arrow.Active)
                continue;
            (arrow["Wanted"].Active, arrow["Other"].Active) = (isWanted, !isWanted);
            arrow.LocalEuler = new Vector3(0, 0, isAside ? 0 : 90);
            if (!isAside)
                (arrow.LocalScale, arrow.LocalPosition) = (Vector3.One, Battle.PlaceOnPanels(target.m_transArrowRoot!.Position) + new Vector3(0, Above, 0));
        }
        if (s_dangerObject is { } danger)
            danger.Active = isDanger;
    }

    /// <summary>Puts the arrow at the edge beside the target; false when the target is in sight.</summary>
    private bool BeforeComingIntoView(SceneObject arrow, Vector3 target, Camera eye)
    {
        Vector2 seen = EdgeView.Of(target, eye);
        if (EdgeView.IsSeen(seen.X))
            return false;
        float side = seen.X <= 0 ? -1 : 1;
        Vector2 size = p_root.Rect!.Size;
        arrow.LocalScale = new Vector3(-side, 1, 1);
        arrow.LocalPosition = new Vector3(side * (size.X / 2 - Inset), size.Y * CalibrationHeight(seen.Y), 0);
        return true;
    }

    /// <summary>Neither under the menus nor in the player's hands.</summary>
    private static float CalibrationHeight(float up) => Math.Clamp(up - 0.5f, s_heightMin, s_heightMax);

    // ---- hits

    /// <summary>What a hit took, and after it where it struck, when that is a place that counts. Bees go on stinging while the player looks elsewhere: the animal's bar shows that.</summary>
    private void CreatGoldUI(string zone)
    {
        if (tellsHits && (Battle.seenThrough != Battle.mainCamera || Battle.targetManager?.mediator?.view.shooter is not { bulletFlying: false }))
            Float($"-{Battle.hitUIValue}", Battle.hitUIPosition, 0, ValueSize, hasPicture: Battle.isHitHome, zone.Length == 0 ? null : () => CreatLocalUI(zone));
    }

    private void CreatLocalUI(string zone) => Float($"{zone} {Texts.GetLanguage(ShotText)}", Battle.hitUIPosition - ToGround * Vector3.UnitY, BelowBody, ZoneTextSize, hasPicture: false, null);

    private void Float(string text, Vector3 place, float below, float size, bool hasPicture, Action? next)
    {
        if (s_routineList.Add(UITag.HitUIItem, p_root, place, next, below) is not { } made)
            return;
        Label content = made["Point/Content"].Require<Label>();
        (content.Text, content.FontSize, content.Tint) = (text, size, Battle.isHitHome ? homeHitColor : normalHitColor);
        made["Point/Image"].Active = hasPicture;
    }
}
