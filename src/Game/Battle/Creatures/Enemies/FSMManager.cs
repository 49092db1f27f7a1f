namespace Windage.Battle.Creatures.Enemies;

/// <summary>The states of an armed enemy; one of them is current.</summary>
public sealed class FSMManager(int count)
{
    private readonly FSMStateBase[] allState = new FSMStateBase[count];

    public sbyte curStateCount { get; private set; } = -1;
    public sbyte curStateIndex { get; private set; } = -1;

    /// <summary>One too many is left out.</summary>
    public void AddState(FSMStateBase fsmState)
    {
        if (curStateCount + 1 < allState.Length)
            allState[++curStateCount] = fsmState;
    }

    /// <summary>Also to the same one: it ends and begins again.</summary>
    public void ChangeState(int index, Action? callBack = null)
    {
        if (curStateIndex >= 0)
            allState[curStateIndex].OnExit();
        curStateIndex = (sbyte)index;
        allState[index].OnEnter(callBack);
    }

    public void OnStay()
    {
        if (curStateIndex >= 0)
            allState[curStateIndex].OnStay();
    }
}
