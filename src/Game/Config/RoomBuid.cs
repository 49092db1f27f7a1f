using System.Numerics;

namespace Windage.Config;

/// <summary>A room of a combat level, as its sheet lists them: what stands in it, and which monsters wait there.</summary>
public sealed class RoomBuid
{
    public int id { get; set; }
    public int templateNum { get; set; }
    public string complexName { get; set; } = "";
    public int roomID { get; set; }
    public int[] monsterIDs { get; set; } = [];

    /// <summary>What stands in it, and where, how large and how turned each of them is.</summary>
    public string[] templateNames { get; set; } = [];
    public Vector3[] templatePos { get; set; } = [];
    public Vector3[] templateScales { get; set; } = [];
    public Vector3[] templateRotations { get; set; } = [];
    public string block { get; set; } = "";
}
