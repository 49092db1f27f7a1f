/*
 * Keeps one trail for each state, both made from the same prefab, and moves it to whatever it is
 * played on. Preloading has to come first: without it, playing only logs a warning and stopping
 * does nothing.
 */
namespace Windage.Battle.Shooter.Arrows;

public enum ArrowState { fly, hit }

/// <summary>The effects that go with a projectile: one of each, handed from shot to shot.</summary>
public sealed class ArrowEffectManager
{
    private const string Trail = "Prefabs/Effect/Arrow_Effect_Trail";

    private readonly Dictionary<ArrowState, ArrowFxDelay> arrowFxCached = [];

    public void preLoadWhenArrowOK()
    {
        // A destroyed effect counts as missing, so calling this again replaces only what is gone:
        // if just the one for fly was destroyed, hit keeps its own. A failed load stores nothing.
        foreach (ArrowState state in (ReadOnlySpan<ArrowState>)[ArrowState.fly, ArrowState.hit])
            if ((!arrowFxCached.TryGetValue(state, out ArrowFxDelay? known) || !known) && ResLoaderMgr.Instance.Load(Trail)?.Instantiate().Get<ArrowFxDelay>() is { } made)
                arrowFxCached[state] = made;
    }

    public void playArrowFx(ArrowState state, SceneObject parent)
    {
        if (arrowFxCached.TryGetValue(state, out ArrowFxDelay? effect) && effect)
            effect.PlayEff(parent);
        else
            Log.Warn($"there is no effect for arrows that {state}");
    }

    /// <summary>The next arrow brings new ones.</summary>
    public void ClearAll()
    {
        foreach (ArrowFxDelay effect in arrowFxCached.Values)
            SceneUtils.SafeDestroy(effect ? effect.Object : null);
        arrowFxCached.Clear();
    }

    public void stopArrowFx(ArrowState state)
    {
        if (arrowFxCached.TryGetValue(state, out ArrowFxDelay? effect) && effect)
            effect.StopEff();
    }
}
