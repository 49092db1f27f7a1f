namespace Windage.Battle.Shooter;

/// <summary>Brings the battle's drag to the shooter, who is the only one to hear of it.</summary>
public sealed class InputManager : DragProcessor
{
    private Action<Vector3>? m_actionInputStart, m_actionInputIng;
    private Func<Vector3, MoveEndStatus>? m_actionInputEnd;

    public void SetEvent(Action<Vector3>? inputStart, Action<Vector3>? inputIng, Func<Vector3, MoveEndStatus>? inputEnd)
    {
        Clear();
        IsActivated = true;
        (m_actionInputStart, m_actionInputIng, m_actionInputEnd) = (inputStart, inputIng, inputEnd);
        OnDragStart += inputStart;
        OnDragging += inputIng;
        OnDragEnd += inputEnd;
    }

    public void Clear()
    {
        IsActivated = false;
        OnDragStart -= m_actionInputStart;
        OnDragging -= m_actionInputIng;
        OnDragEnd -= m_actionInputEnd;
        (m_actionInputStart, m_actionInputIng, m_actionInputEnd) = (null, null, null);
    }

    /// <summary>A finger that is still down counts as a new drag.</summary>
    public void ForceDragging() => StartDragging();

    protected override void OnDestroyed() => Clear();
}
