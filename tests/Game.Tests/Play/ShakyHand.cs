using Windage.DevTools;

namespace Windage.Tests.Play;

/// <summary>Takes what a sensible player would, and misses it by as much as his hand trembles.</summary>
internal sealed class ShakyHand(AutoPlayer player, float tremble, int seed)
{
    private readonly Dice chance = new(seed);
    private int aimedShot = -1;
    private Vector2 off;

    /// <summary>Whoever has lost a level takes home its first star: he wounds nobody more who would come for him.</summary>
    public bool IsCareful { get; set; }

    public Vector3? Aim(Shooter shooter)
    {
        if (IsCareful && shooter.mCurPlayer!.curScore >= BattleDataSource.Instance.starScoreArray[0] && Marksman.WouldProvoke(shooter))
            return Marksman.Sky(shooter);
        if (Marksman.Next(shooter, tremble) is not { } place)
            return null;
        if (aimedShot != player.Shots)
            (aimedShot, off) = (player.Shots, chance.InCircle() * tremble * Angles.ToRadians);
        return place + Vector3.Distance(shooter.eyeCamera.Object.Position, place) * new Vector3(off, 0);
    }
}
