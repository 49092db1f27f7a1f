namespace Windage.Battle.Field.Rooms;

/// <summary>Leads the player through the rooms below it: once the waves of one are over, he walks on into the next.</summary>
public sealed class RoomWalk : Component
{
    private const float WalkTime = 2.4f;

    private int seenRound;

    /// <summary>Rounds that are fought in each room.</summary>
    public int Waves { get; set; } = 2;

    protected override void OnStart() =>
        BattleRoomManager.Instance.Begin(Object.GetAllInChildren<BaseRoomInfo>().Select(InfoOf));

    private static BattleRoomInfo InfoOf(BaseRoomInfo room)
    {
        BattleRoomInfo info = new() { Place = room };
        foreach (BattleRoomDoorCtrl door in room.Object.GetAllInChildren<BattleRoomDoorCtrl>())
            for (int wave = 0; wave < door.OpenInWaves.Length; wave++)
                info.SetDoorTime(wave, door.Object.Id, door.OpenInWaves[wave]);
        return info;
    }

    protected override void Tick()
    {
        // While a battle loads, the mediator may still be the last one's, with the rounds that were fought then.
        if (TargetManager.Instance?.mediator is not { CurPlayer.curRound: var round, view: var view } || !view || round == seenRound)
            return;
        seenRound = round;
        BattleRoomManager rooms = BattleRoomManager.Instance;
        if (round / Math.Max(Waves, 1) <= rooms.curRoomIndex || rooms.isFinishAllRoom())
            return;
        rooms.ChangeRoom();
        if (rooms.roomInfo is { playerDestination: { } place } && Object.World.Scenes.FindComponent<Shoot>() is { } player)
            Tween.Move(player.Object, place.Position with { Y = player.Object.Position.Y }, WalkTime).With(Ease.InOutSine)
                .Done(() => player.mTranShooter.Require<Shooter.Shooter>().camTrack.SetOriginalPos());
    }
}
