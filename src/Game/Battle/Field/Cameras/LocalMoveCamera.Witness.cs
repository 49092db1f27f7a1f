using System.Collections;
using Windage.Engine.Input;
using Windage.Engine.Navigation;

namespace Windage.Battle.Field.Cameras;

/// <summary>What goes on after a shot without a bullet: bees on their way to a bear, a bird that falls out of the sky. The camera stays with it.</summary>
public sealed partial class LocalMoveCamera
{
    /// <summary>Seconds that one looks at what has fallen, and from which on a touch leads back.</summary>
    private const float Lies = 1.6f, Stays = 0.5f;

    /// <summary>Seconds that what it follows may be hidden, and between two cuts.</summary>
    private const float Hidden = 0.15f, Between = 0.8f;

    /// <summary>As a share of the distance that it is to be seen from.</summary>
    private const float TooNear = 0.6f;

    /// <summary>Seconds that a nest is looked at as it bursts: the chase is better.</summary>
    private const float Bursts = 0.3f;

    private float foundAt, hiddenFor;

    /// <summary>There is no way there to be seen: the camera is to be where it sees the fallen one best as soon as it is known how that will lie.</summary>
    private bool cutsIn;

    /// <summary>It fell behind something, and the picture was cut for that: once is enough.</summary>
    private bool hasCutToFallen;

    /// <summary>It doesn't go along with one that flees from the bees.</summary>
    private bool stands;

    /// <summary>So many seconds of its way are to be seen; between two cuts; and from how near and how far one sees it run.</summary>
    private const float Flees = 1.5f, BetweenRuns = 1.5f, NearRun = 14, FarRun = 60;

    /// <summary>From so much farther than it stays.</summary>
    private const float CutsFrom = 1.25f;

    /// <summary>What is on its way to the one that is looked at: both are to be in the picture, which so needs to be so far away for each unit between them.</summary>
    private SceneObject? comer;
    private const float BothFar = 2.2f;

    /// <summary>The middle of what the picture shows.</summary>
    private Vector3 Subject => comer ? (struck!.Position + comer!.Position) / 2 : struck!.Position;

    /// <summary>How far from a body that falls, and how much higher: so one sees where it comes down.</summary>
    private const float Off = 24, Over = 5;

    /// <summary>Stays with what the shot has set off, if there is anything, and calls once that is over.</summary>
    public bool StayWith(List<ShootResult> hits, Action then)
    {
        if (!curCamera.Enabled || SetOff(hits) is not { } pursuits)
            return false;
        StartRoutine(Stay(pursuits, then));
        return true;
    }

    private static IReadOnlyList<Pursuit>? SetOff(List<ShootResult> hits) =>
        hits.Find(static hit => hit.targetObject?.aniPlayer is { Pursuits.Count: > 0 })?.targetObject!.aniPlayer!.Pursuits;

    /// <summary>With one after the other, until it is dead, or gone, or its bees are; who is attacked meanwhile needs his own eyes.</summary>
    private IEnumerator Stay(IReadOnlyList<Pursuit> pursuits, Action then)
    {
        float since = Time.Now;
        bool isOver = false;
        for (int i = 0; i < pursuits.Count && !isOver; i++)
        {
            Pursuit pursuit = pursuits[i];
            for (float left = Lies; left > 0 && !isOver; isOver = IsCalledBack(pursuit.Victim, left))
            {
                // It got away, and leaves nothing to look at.
                if (!pursuit.Victim.m_objShape.ActiveInTree)
                    break;
                Watch(pursuit);
                if (pursuit.Victim.s_isDead || !pursuit.Bees)
                    left -= Time.Delta;
                yield return null;
            }
        }
        then();

        // An animal that sets out as another one falls is far away yet.
        bool IsCalledBack(TargetObject victim, float left) =>
            NormalAnimatorController.Attacker is not null && (!victim.s_isDead || left <= 0) || Touches.Count > 0 && Time.Now - since > Stays;
    }

    private void Watch(Pursuit pursuit)
    {
        TurnTo(pursuit.Victim, pursuit.IsOnTheWay ? pursuit.Bees : null);
        KeepInSight(pursuit.Victim);
    }

    /// <summary>The camera glides there, or cuts to another animal; it frames the victim together with what comes for that.</summary>
    private void TurnTo(TargetObject target, SceneObject? comes)
    {
        SceneObject seen = Centre(target);
        if (struck == seen && comer == comes)
            return;
        // On the way to another one there is bare ground, and whatever stands on it.
        bool isElsewhere = curStatus == status.Focus && pieces?.normalBehavior && pieces != target;
        (struck, comer, pieces, widensSince, roundSince, fellAt) = (seen, comes, target, 0, 0, new Vector3(float.MaxValue));
        animal = target.normalBehavior;
        m_trackMethod = TrackMethod.Follow;
        FindView(target, cuts: isElsewhere);
        cutsIn = isElsewhere && target.s_isDead;
        // It may run behind a tree at once.
        (foundAt, hiddenFor, hasCutToFallen, stands) = (0, 0, false, false);
        if (isElsewhere && Fleeing(target) is { } runs)
            StandBeside(runs);
    }

    /// <summary>One that runs among trees isn't lost behind them: the picture is cut to where it is seen again.</summary>
    private void KeepInSight(TargetObject target)
    {
        hiddenFor = CameraPlace.Sees(Object.Position, struck!.Position) ? 0 : hiddenFor + Time.Delta;
        stands = false;
        if (Fleeing(target) is { } runs)
        {
            LookAfter(runs);
            return;
        }
        if (roundSince > 0)
        {
            // Nor one that falls behind a tree: going round it would take longer than one looks.
            if (hiddenFor > Hidden && !hasCutToFallen && Time.Real - roundSince < RoundEase / 2)
                cutsIn = hasCutToFallen = true;
            return;
        }
        bool comesTooNear = Vector3.Distance(Object.Position, struck.Position) < far * TooNear;
        if (hiddenFor < Hidden && !comesTooNear || Time.Now - foundAt < Between)
            return;
        if (comesTooNear)
            StepAside(target);
        else
            FindView(target);
        (foundAt, hiddenFor) = (Time.Now, 0);
    }

    private static Agent? Fleeing(TargetObject target) =>
        !target.s_isDead && target.normalBehavior is { animatorController.behaviorType: NormalAnimatorController.BehaviorType.Escape } runs
        && runs.Get<Agent>() is { HasPath: true } agent ? agent : null;

    /// <summary>The camera stands and looks after one that flees, and is put elsewhere if it doesn't see that.</summary>
    private void LookAfter(Agent runs)
    {
        stands = true;
        if ((hiddenFor > Hidden || Vector3.Distance(Object.Position, struck!.Position) is < NearRun or > FarRun) && Time.Now - foundAt > BetweenRuns)
            StandBeside(runs);
    }

    private void StandBeside(Agent runs)
    {
        Vector3 place = RunView.Find(runs.After, runs.Speed * Flees, Object.Position);
        (foundAt, hiddenFor, stands) = (Time.Now, 0, true);
        if (place == Object.Position)
            return;
        Object.Position = place;
        LookAt(struck!.Position);
    }

    /// <summary>Cuts to a place beside its way, or it would run on below the camera.</summary>
    private void StepAside(TargetObject target)
    {
        Vector3 subject = struck!.Position, side = target.targetCtrl!.Object.Right with { Y = 0 };
        view = CameraPlace.Around(subject, side * (Vector3.Dot(side, Object.Position - subject) < 0 ? -far : far) + new Vector3(0, Over, 0));
        Object.Position = CameraPlace.AboveGround(subject + view);
        LookAt(subject);
    }

    /// <summary>Cuts to one that has just been felled, and follows it down.</summary>
    public void Witness(TargetObject fallen)
    {
        StopTrack();
        ShowTrackEffect(false);
        curStatus = status.Focus;
        TurnTo(fallen, null);
        Vector3 subject = struck!.Position, back = (original_world_Pos - subject) with { Y = 0 };
        if (fallen.m_targetData.BirdID > 0)
            view = CameraPlace.Around(subject, (back.LengthSquared() > 0 ? Vector3.Normalize(back) : -m_direction) * Off + new Vector3(0, Over, 0));
        Object.Position = CameraPlace.AboveGround(subject + view);
        LookAt(subject);
        cutsIn = fallen.m_targetData.BirdID == 0;
    }

    private static SceneObject Centre(TargetObject target) => target.ModelCenter ? target.ModelCenter! : target.transCenter;
}
