/*
 * Shows the tip every 2.5 seconds, for dollars or diamonds at even odds; next starts at zero, so
 * the first Tick needn't wait.
 */
namespace Windage.DevTools.Scenes;

/// <summary>The tip that says why something can't be had.</summary>
[TestScene("Result/Too poor", Settles = 0.8f)]
public sealed class TipScene : Component
{
    private float next;

    protected override void OnStart() => Studio.Look(Object, Vector3.Zero, 10);

    protected override void Tick()
    {
        if (Time.Now < next)
            return;
        next = Time.Now + 2.5f;
        Global.TipOfNoEnoughCoin?.OnCoinInsufficient(World.Current.Dice.Chance(0.5f) ? CurrencyType.Dollar : CurrencyType.Diamond);
    }
}
