using Windage.Engine.Scene;
namespace Windage.Profile;

/// <summary>The game's clock until Core has its own.</summary>
internal static class Utils
{
    public static int timestamp => (int)(Time.UtcNow - DateTime.UnixEpoch).TotalSeconds;
    public static int timestampDay => (int)(Time.UtcNow - DateTime.UnixEpoch).TotalDays;
}
