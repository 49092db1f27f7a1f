namespace Windage.Rewards;

/// <summary>Cards of what any panel gives, and then whatever it means to do next.</summary>
public sealed class GiftCards : CardsPanel
{
    private Action? then;

    public void OnShow(WonPrizes won, Action? seen = null)
    {
        then = seen;
        Deal(won);
    }

    protected override void Leave()
    {
        base.Leave();
        then?.Invoke();
    }
}
