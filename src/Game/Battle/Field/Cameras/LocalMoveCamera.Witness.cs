using System.Collections;
using Windage.Engine.Input;

namespace Windage.Battle.Field.Cameras;

/// <summary>What goes on after a shot without a bullet: bees on their way to a bear, a bird that falls out of the sky. The camera stays with it.</summary>
public sealed partial class LocalMoveCamera
{
    /// <summary>Seconds that one looks at what has fallen, and from which on a touch leads back.</summary>
    private const float Lies = 1.6f, Stays = 0.5f;

    /// <summary>Seconds that what it follows may be hidden, and between two cuts.</summary>
    private const float Hidden = 0.15f, Between = 0.8f;

    private float foundAt, hiddenFor;

    /// <summary>How far from a body that falls, and how much higher: so one sees where it comes down.</summary>
    private const float Off = 24, Over = 5;

    /// <summary>Stays with what the shot has set off, if there is anything, and calls once that is over.</summary>
    public bool StayWith(List<ShootResult> hits, Action then)
    {
        if (!curCamera.Enabled || hits.Find(static hit => hit.targetObject?.aniPlayer is { Pursuits.Count: > 0 })?.targetObject?.aniPlayer is not { } cause)
            return false;
        StartRoutine(Stay(cause.Pursuits, then));
        return true;
    }

    /// <summary>With one after the other, until it is dead or its bees have gone.</summary>
    private IEnumerator Stay(IReadOnlyList<Pursuit> pursuits, Action then)
    {
        float since = Time.Now;
        bool isOver = false;
        for (int i = 0; i < pursuits.Count && !isOver; i++)
        {
            Pursuit pursuit = pursuits[i];
            for (float left = Lies; left > 0 && !isOver; isOver = Touches.Count > 0 && Time.Now - since > Stays)
            {
                TurnTo(pursuit.Victim, pursuit.IsOnTheWay ? pursuit.Bees : null);
                KeepInSight(pursuit.Victim);
                if (pursuit.Victim.s_isDead || !pursuit.Bees)
                    left -= Time.Delta;
                yield return null;
            }
        }
        then();
    }

    /// <summary>The camera glides there; it frames the victim, also while it still looks at what comes for that.</summary>
    private void TurnTo(TargetObject target, SceneObject? comes)
    {
        SceneObject seen = comes ?? Centre(target);
        if (struck == seen)
            return;
        (struck, widensSince, roundSince, fellAt) = (seen, 0, 0, new Vector3(float.MaxValue));
        animal = comes is null ? target.normalBehavior : null;
        m_trackMethod = TrackMethod.Follow;
        FindView(target);
        (foundAt, hiddenFor) = (Time.Now, 0);
    }

    /// <summary>One that runs among trees isn't lost behind them: the picture is cut to where it is seen again.</summary>
    private void KeepInSight(TargetObject target)
    {
        hiddenFor = CameraPlace.Sees(Object.Position, struck!.Position) ? 0 : hiddenFor + Time.Delta;
        if (hiddenFor < Hidden || Time.Now - foundAt < Between || roundSince > 0)
            return;
        FindView(target);
        (foundAt, hiddenFor) = (Time.Now, 0);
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
    }

    private static SceneObject Centre(TargetObject target) => target.ModelCenter ? target.ModelCenter! : target.transCenter;
}
