/*
 * Praises a shot with a single voice line, picked by points for a pistol and otherwise by the
 * number of hits; both choices end in Say.
 */
namespace Windage.Battle.Shooter;

/// <summary>The voice that praises a shot.</summary>
public static class ShootResultSound
{
    private const int Good = 10, Great = 20;

    /// <summary>
    /// Both limits are inclusive: 10 points get the first line, 20 the second, 21 the third.
    /// </summary>
    public static void PlayScoreSoundsWithPistol(int score) =>
        Say(score <= Good ? GlobalConstans.VO_X10POINT_00 : score <= Great ? GlobalConstans.VO_X10POINT_01 : GlobalConstans.VO_X10POINT_02);

    public static void PlayScoreSounds(int numberOfHitted, float hitRatio)
    {
        if (numberOfHitted <= 0)
            return;
        Say(numberOfHitted switch
        {
            1 => hitRatio > 1 && GlobalDataSource.Instance.gameType == GameType.Animal ? GlobalConstans.VO_X10POINT_01 : GlobalConstans.VO_X10POINT_00,
            2 => GlobalConstans.VO_X10POINT_02,
            _ => GlobalConstans.VO_X10POINT_01,
        });
    }

    private static void Say(string praise) => SoundManager.Instance.Play(praise);
}
