using Windage.Engine.Navigation;

namespace Windage.Battle.Field.Rooms;

/// <summary>Keeps those who walk on a level floor off the walls and furniture that stand below it in the tree. Doors don't count.</summary>
public sealed class RoomFloor : Component
{
    /// <summary>Units that a body needs beside them.</summary>
    public float Room { get; set; } = 1.2f;

    protected override void OnCreated()
    {
        FlatGround ground = Require<FlatGround>();
        int wall = Layers.Number("Wall");
        foreach (BoxCollider box in Object.GetAllInChildren<BoxCollider>(inactive: true))
            if (box.Object.Layer == wall && box.Object.GetInParents<BattleRoomDoorCtrl>() is null)
                ground.Holes.Add(Bounds.Around(box.Object.Position + box.Center, box.Size / 2 + new Vector3(Room, 0, Room)));
    }
}
