/*
 * Works out and shows the state of one treasure box. The index must be set before InitData, which
 * picks that box's thresholds and compares them with the player's stars or crowns. A press is only
 * passed on through Pressed; TreasureController decides what follows from BoxObtainState.
 */
namespace Windage.Rewards.Treasures;

/// <summary>One of the three boxes of a weapon: shut, waiting to be opened, or empty.</summary>
public sealed class TreasureBoxCtrl : Component
{
    public enum ObtainState { NoObtain, CanObtain, Obtained }

    private TreasureBoxDefine row = null!;

    /// <summary>1 to 3.</summary>
    public int index { get; set; } = 1;

    [Child] public SceneObject noGet { get; set; } = null!;
    [Child] public SceneObject getDone { get; set; } = null!;
    [Child] public SceneObject redSign { get; set; } = null!;
    [Child] public SceneObject bar { get; set; } = null!;

    [Hidden] public ObtainState BoxObtainState { get; private set; }

    /// <summary>Told when it is pressed.</summary>
    public event Action<TreasureBoxCtrl>? Pressed;

    /// <summary>
    /// Reads row, so it is valid only after InitData. Any index other than 1 or 2 counts as the
    /// third box.
    /// </summary>
    public int Pieces => index switch { 1 => row.fragmentCount1, 2 => row.fragmentCount2, _ => row.fragmentCount3 };

    protected override void OnCreated() => Require<Button>().Clicked += () => Pressed?.Invoke(this);

    public void InitData(TreasureBoxDefine data)
    {
        row = data;
        // Each box starts where the one before it ends. If box 2 runs from 10 to 20, a count of 14
        // fills its bar to 0.4.
        var (from, to) = index switch { 1 => (row.oldexchanageCount, row.exchangeCount1), 2 => (row.exchangeCount1, row.exchangeCount2), _ => (row.exchangeCount2, row.exchangeCount3) };
        int count = TreaseureManager.CountFor(row);
        // Taken is tested first, so an emptied box stays Obtained whatever the count is.
        BoxObtainState = TreaseureManager.IsTaken(row, index) ? ObtainState.Obtained : count < to ? ObtainState.NoObtain : ObtainState.CanObtain;
        (getDone.Active, noGet.Active, redSign.Active) = (BoxObtainState == ObtainState.Obtained, BoxObtainState != ObtainState.Obtained, BoxObtainState == ObtainState.CanObtain);
        bar["Fill"].Require<Image>().Amount = BoxObtainState == ObtainState.Obtained ? 1 : Math.Clamp((count - from) / (float)Math.Max(to - from, 1), 0, 1);
        bar["Value"].Require<Label>().Text = $"{to}";
    }
}
