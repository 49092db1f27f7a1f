/*
 * Runs a routine for as long as the component is enabled, driving the object's scale between the
 * one it had at creation and m_TargetScale. OnDisabled stops the routine and puts the first scale
 * back, since a pulse may be cut off halfway. An event reaches SetEnable, which only flips
 * Enabled; the two callbacks do the rest.
 */
using System.Collections;

namespace Windage.Ui.Widgets;

/// <summary>Draws the eye: its object swells twice, rests, and begins again. "AutoScaleSet" switches it on and off.</summary>
public sealed class AutoScale : Component
{
    private const string Switch = "AutoScaleSet";

    /// <summary>So near is there.</summary>
    private const float Near = 0.1f;

    private Vector3 s_localScale;

    /// <summary>Shown while it works.</summary>
    public SceneObject? s_freeTitle { get; set; }
    public float m_TargetScale { get; set; } = 1;

    /// <summary>Seconds for each way, and between two rounds.</summary>
    public float m_useItem { get; set; } = 1;
    public float m_spaceTime { get; set; } = 2;

    protected override void OnCreated()
    {
        s_localScale = Object.LocalScale;
        // Bound to creation and destruction, not to enabling: a disabled object must still hear
        // the call that wakes it.
        EventBus.AddListener<bool>(Switch, SetEnable, permanent: true);
    }

    protected override void OnEnabled()
    {
        StartRoutine(Pulse());
        if (s_freeTitle)
            s_freeTitle.Active = true;
    }

    protected override void OnDisabled()
    {
        StopRoutines();
        Object.LocalScale = s_localScale;
        if (s_freeTitle)
            s_freeTitle.Active = false;
    }

    protected override void OnDestroyed() => EventBus.RemoveListener<bool>(Switch, SetEnable);

    public void SetEnable(bool enable) => Enabled = enable;

    private IEnumerator Pulse()
    {
        while (true)
        {
            for (int way = 0; way < 4; way++)
            {
                bool grows = way % 2 == 0;
                // From 1 to 1.5 in one second the rate is 0.5, and the way ends once X has reached
                // 1.4.
                float goal = grows ? m_TargetScale : s_localScale.X, rate = (goal - Object.LocalScale.X) / m_useItem;
                while (grows ? goal - Object.LocalScale.X > Near : Object.LocalScale.X - goal > Near)
                {
                    Object.LocalScale += new Vector3(rate * Time.Delta);
                    yield return null;
                }
            }
            yield return Wait.Seconds(m_spaceTime);
        }
    }
}
