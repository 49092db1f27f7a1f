/*
 * Measures the mean frame rate between Begin and End; Sample stores the latest rate on each call
 * and does nothing before Begin.
 */
namespace Windage.Battle.Field.Shading;

/// <summary>Samples how many pictures a second there are.</summary>
public sealed class ShootFps : Singleton<ShootFps>
{
    private const float Period = 0.5f;

    private readonly List<int> allFps = [];
    private int m_FpsAccumulator, m_CurrentFps;
    private float m_FpsNextPeriod;
    private bool inited;

    public void Begin()
    {
        allFps.Clear();
        (m_FpsAccumulator, m_CurrentFps, m_FpsNextPeriod, inited) = (0, 0, 0, true);
    }

    /// <summary>Once a frame.</summary>
    public void Sample()
    {
        if (!inited)
            return;
        m_FpsAccumulator++;
        if (Time.Real > m_FpsNextPeriod)
        {
            // 30 frames in a period of 0.5 seconds make 60.
            m_CurrentFps = (int)(m_FpsAccumulator / Period);
            m_FpsAccumulator = 0;
            m_FpsNextPeriod += Period;
        }
        // Added on each call, not each period, so the mean is weighted by frames.
        allFps.Add(m_CurrentFps);
    }

    /// <summary>The mean; 0 when nothing was sampled.</summary>
    public int End()
    {
        if (!inited)
            return 0;
        inited = false;
        // The added 0.5 rounds: 59.6 gives 60, not 59.
        return allFps.Count > 0 ? (int)(allFps.Average() + 0.5) : 0;
    }
}
