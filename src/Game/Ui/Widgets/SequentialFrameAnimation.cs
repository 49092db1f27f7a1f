/*
 * Counts time in Tick and puts the next sprite on the Image whenever more than 1 / m_fps seconds
 * have gathered. Play and m_auto only raise m_play; the end of the list lowers it unless m_loop is
 * set.
 */
namespace Windage.Ui.Widgets;

/// <summary>Shows the second to the tenth of its pictures, so many a second.</summary>
public sealed class SequentialFrameAnimation : Component
{
    private const int MostFrames = 10;

    private int m_curIdex;
    private float m_delta;

    public int m_fps { get; set; } = 5;
    public bool m_auto { get; set; }
    public bool m_loop { get; set; }
    public List<Sprite> m_spriteList { get; set; } = [];
    [Hidden] public bool m_play { get; private set; }

    /// <summary>
    /// Twelve sprites give 10, so indexes 1 to 9 are shown; a single sprite gives 1, and none is.
    /// </summary>
    private int End => Math.Min(m_spriteList.Count, MostFrames);

    protected override void OnStart()
    {
        if (m_auto)
            m_play = true;
    }

    public void Play()
    {
        if (!m_play)
            (m_curIdex, m_play) = (1, true);
    }

    protected override void Tick()
    {
        if (!m_play || m_fps < 1 || (m_delta += Time.Delta) <= 1f / m_fps)
            return;
        m_delta -= 1f / m_fps;
        if (++m_curIdex >= End)
        {
            m_play = m_loop;
            if (!m_loop)
                return;
            m_curIdex = 1;
        }
        if (m_curIdex < End)
            Require<Image>().Sprite = m_spriteList[m_curIdex];
    }
}
