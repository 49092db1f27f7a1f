namespace Windage.Config.Rows;

/// <summary>A room of a combat level, as its sheet lists them: what stands in it, and which monsters wait there.</summary>
public sealed class RoomBuid : CSVDataBase
{
    [CSVInfo] public int id { get; set; }
    [CSVInfo] public int templateNum { get; set; }
    [CSVInfo] public string complexName { get; set; } = "";
    [CSVInfo] public int roomID { get; set; }
    [CSVInfo] public int[] monsterIDs { get; set; } = [];

    /// <summary>What stands in it, and where, how large and how turned each of them is.</summary>
    [CSVInfo] public string[] templateNames { get; set; } = [];
    [CSVInfo] public Vector3[] templatePos { get; set; } = [];
    [CSVInfo] public Vector3[] templateScales { get; set; } = [];
    [CSVInfo] public Vector3[] templateRotations { get; set; } = [];
    [CSVInfo] public string block { get; set; } = "";
}
