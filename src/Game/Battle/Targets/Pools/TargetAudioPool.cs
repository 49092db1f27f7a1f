/*
 * Sorts a target's clips for each status into two stores: those with a ring number go to the
 * dictionary here, the rest to the base class's list. A lookup tries the ring's clip first, then
 * falls back to a random one from the list. A load that gets through replaces both for its status.
 */
using System.Globalization;
using Windage.Engine.Audio;

namespace Windage.Battle.Targets.Pools;

/// <summary>The sounds of a target: "wood,bell@10" rings the bell in ring 10, and knocks elsewhere.</summary>
public sealed class TargetAudioPool : TargetEffectObject<AudioClip>
{
    private readonly Dictionary<TargetEffStatus, Dictionary<int, AudioClip?>> m_Audios = [];

    /// <summary>A key that is no number spoils them all.</summary>
    public override void load(TargetEffStatus status, string spec)
    {
        if (CommonDefines.IsEmptyString(spec))
            return;
        List<AudioClip?> common = [];
        Dictionary<int, AudioClip?> keyed = [];
        foreach (string entry in spec.Split(','))
        {
            if (CommonDefines.IsEmptyString(entry))
                continue;
            int key = 0;
            string name = entry;
            if (entry.Split('@') is [var sound, var ring])
            {
                // Leaves before anything is stored, so the status keeps what an earlier load gave
                // it.
                if (!int.TryParse(ring, CultureInfo.InvariantCulture, out key))
                    return;
                name = sound;
            }
            // Key 0 means no ring: "bell@0" joins the common clips just as "bell" does.
            if (key == 0)
                common.Add(Find(name));
            else
                keyed[key] = Find(name);
        }
        Keep(status, [.. common]);
        m_Audios[status] = keyed;
    }

    /// <summary>Of that ring, else any of those for all.</summary>
    public AudioClip? getTargetEffect(TargetEffStatus status, int key) =>
        m_Audios.GetValueOrDefault(status)?.GetValueOrDefault(key) ?? getRandomTargetEffect(status);

    /// <summary>
    /// The length check keeps an empty list, as "bell@10" alone leaves, out of the draw.
    /// </summary>
    public AudioClip? getRandomTargetEffect(TargetEffStatus status) => getTargetEffect(status) is { Length: > 0 } clips ? World.Current.Dice.Pick(clips) : null;

    public override void clearAll()
    {
        base.clearAll();
        m_Audios.Clear();
    }
}
