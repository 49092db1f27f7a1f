using Windage.Engine.Input;

namespace Windage.Ui.Hud;

/// <summary>
/// The arrows of a battle: at the picture's edge to what is out of sight, above the head of what a player doesn't find, and a red one to the
/// animal that comes for him. While that runs no other one asks for a look. In waves only the red one is left: their panel shows the others.
/// </summary>
internal sealed class TargetArrows(SceneObject root)
{
    /// <summary>From the picture's edge, and how far up and down it they stand: neither under the menus nor on the words above the player's hands.</summary>
    private const float Inset = 15, Highest = 0.15f, Lowest = -0.125f;

    /// <summary>So many are shown at once, and none so near to another one.</summary>
    private const int Most = 6;
    private const float Apart = 70;

    /// <summary>Half of what is aimed at, as a share of the picture's width.</summary>
    private const float Half = 0.04f;

    /// <summary>Seconds without a touch until a player takes the field for empty.</summary>
    private const float Lost = 4;

    /// <summary>One above a head stays between the bar with the stars, from the panel's top, and the words for a miss, from its middle.</summary>
    private const float BelowStars = 215, AboveWords = -215;

    /// <summary>Units above a head, as much on the panel, and how far away an arrow is still of full size and from where on it gets no smaller.</summary>
    private const float AboveHead = 1.5f, Above = 26, Near = 70, Smallest = 0.45f, SmallestWarning = 0.7f;

    private readonly List<SceneObject> arrows = [];
    private readonly List<TargetObject> targets = [];
    private SceneObject? danger;
    private float touchedAt;
    private int used;

    private static BattleDataSource Battle => BattleDataSource.Instance;

    public void Take()
    {
        GiveBack();
        touchedAt = Time.Now;
        if (!Battle.hasWaves)
            targets.AddRange(Battle.targetManager?.foundRealTarget(0).FindAll(static t => t.targetCtrl) ?? []);
        for (int i = 0; i < Math.Min(targets.Count, Most); i++)
            if (Items.Take(UITag.EnterArrow, root) is { } arrow)
                arrows.Add(arrow);
        danger = Items.Take(UITag.DangerArrow, root);
        if (danger is not null)
            danger.Active = false;
        Hide(0);
        root.Rect!.FetchPictures();
    }

    public void GiveBack()
    {
        foreach (SceneObject arrow in arrows)
            Items.GiveBack(arrow);
        arrows.Clear();
        targets.Clear();
        Items.GiveBack(danger);
        danger = null;
    }

    public void Tick()
    {
        used = 0;
        Camera? eye = Battle.mainCamera;
        bool isElsewhere = !eye || Battle.seenThrough != eye || Battle.isCovered;
        if (isElsewhere || Touches.Count > 0)
            touchedAt = Time.Now;
        TargetObject? attacker = isElsewhere ? null : NormalAnimatorController.Attacker;
        if (danger is not null)
        {
            danger.Active = attacker is not null;
            if (attacker is not null)
                Warn(danger, attacker, eye!);
        }
        if (!isElsewhere && attacker is null)
            Lead(eye!);
        Hide(used);
    }

    private void Hide(int from)
    {
        for (int i = from; i < arrows.Count; i++)
            arrows[i].Active = false;
    }

    private void Warn(SceneObject arrow, TargetObject attacker, Camera eye)
    {
        Vector2 seen = EdgeView.Of(attacker.Middle, eye);
        bool isAside = !IsSeen(seen.X);
        if (isAside)
            PutAside(arrow, seen);
        else
            PutAbove(arrow, attacker, eye, SmallestWarning);
        arrow["Sign"].LocalEuler = new Vector3(0, 0, isAside ? 0 : -90);
        // Who has it in his scope needs to see it.
        arrow.Active = isAside || Touches.Count == 0;
    }

    /// <summary>First to what is asked for, then to what else is about.</summary>
    private void Lead(Camera eye)
    {
        bool isLost = Time.Now - touchedAt > Lost, isAnyInSight = false;
        (TargetObject? Target, float Wait) next = (null, float.MaxValue);
        // Whoever looks for the animals would shoot at them in vain.
        TargetObject? help = isLost ? Battle.targetManager?.FindHelp(0) : null;
        if (help is not null)
        {
            Vector2 seen = EdgeView.Of(help.Middle, eye);
            Show(help, seen, IsSeen(seen.X), isWanted: true, eye);
        }
        foreach (bool wanted in (ReadOnlySpan<bool>)[true, false])
            for (int i = 0; i < targets.Count; i++)
            {
                TargetObject target = targets[i];
                if (target.s_isDead || !target.m_objShape || !target.m_objShape.ActiveInTree || ConditionManager.Instance.IsWanted(target.m_targetData.Type) != wanted)
                    continue;
                Vector2 seen = EdgeView.Of(target.Middle, eye);
                bool isSeen = IsFleeting(target) ? EdgeView.IsSeen(seen.X) && EdgeView.IsSeen(seen.Y) : IsSeen(seen.X);
                isAnyInSight |= isSeen;
                if (IsFleeting(target))
                {
                    float wait = MathF.Abs(seen.X - 0.5f) + target.m_targetData.CtrlAniStartDelay;
                    if (!isSeen && wait < next.Wait)
                        next = (target, wait);
                }
                else if (isSeen ? isLost && wanted && help is null : target.normalBehavior || Touches.Count == 0)
                    Show(target, seen, isSeen, wanted, eye);
            }
        // What flies by comes into the picture by itself: only an empty sky is told from where.
        if (!isAnyInSight && next.Target is { } coming)
            Show(coming, EdgeView.Of(coming.Middle, eye), isSeen: false, isWanted: true, eye);
    }

    private void Show(TargetObject target, Vector2 seen, bool isSeen, bool isWanted, Camera eye)
    {
        if (used >= arrows.Count)
            return;
        SceneObject arrow = arrows[used];
        if (isSeen)
            PutAbove(arrow, target, eye, Smallest);
        else
            PutAside(arrow, seen);
        // One says as much as three that lie on each other.
        for (int i = 0; i < used; i++)
            if (Vector3.Distance(arrows[i].LocalPosition, arrow.LocalPosition) < Apart * MathF.Abs(arrow.LocalScale.X))
                return;
        (arrow["Wanted"].Active, arrow["Other"].Active) = (isWanted, !isWanted);
        arrow.Active = true;
        used++;
    }

    /// <summary>At the edge behind which the target is.</summary>
    private void PutAside(SceneObject arrow, Vector2 seen)
    {
        float side = seen.X <= 0 ? -1 : 1;
        Vector2 size = root.Rect!.Size;
        (arrow.LocalEuler, arrow.LocalScale) = (Vector3.Zero, new Vector3(-side, 1, 1));
        arrow.LocalPosition = new Vector3(side * (size.X / 2 - Inset), size.Y * Math.Clamp(seen.Y - 0.5f, Lowest, Highest), 0);
    }

    /// <summary>So high that it covers neither head nor antlers, and the smaller the farther away they are.</summary>
    private void PutAbove(SceneObject arrow, TargetObject target, Camera eye, float smallest)
    {
        float size = Math.Clamp(Near / Vector3.Distance(eye.Object.Position, target.Middle), smallest, 1);
        Vector3 head = target.Middle with { Y = TopOf(target) + AboveHead };
        (arrow.LocalEuler, arrow.LocalScale) = (new Vector3(0, 0, 90), new Vector3(size));
        Vector3 place = Battle.PlaceOnPanels(head);
        arrow.LocalPosition = place with { Y = Math.Clamp(place.Y + Above * size, AboveWords, root.Rect!.Size.Y / 2 - BelowStars) };
    }

    /// <summary>Of what stands on a cart or behind a door the arrow covers nothing either.</summary>
    private static float TopOf(TargetObject target)
    {
        float top = target.targetCtrl!.Top;
        if (target.FatherObj is not { } carrier)
            return top;
        List<TargetObject> round = target.GetTargetMgr.GetRoundTargets(0);
        for (int i = 0; i < round.Count; i++)
            if (round[i].FatherObj == carrier && round[i] is { s_isDead: false, targetCtrl: { } beside })
                top = MathF.Max(top, beside.Top);
        return top;
    }

    /// <summary>Also when only its middle is outside.</summary>
    private static bool IsSeen(float across) => across is > -Half and < 1 + Half;

    private static bool IsFleeting(TargetObject target) => target.m_targetData.BirdID > 1 || target.targetCtrl!.autoDestoryOnAnimEnd;
}
