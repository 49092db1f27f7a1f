namespace Windage.Core.Messaging;

/// <summary>The names of all facade notifications.</summary>
public static class Notifications
{
    /// <summary>The tables are loaded; once a run.</summary>
    public const string Startup = "startup";

    /// <summary>The data is ready; once a run.</summary>
    public const string Cred = "cred";

    /// <summary>The lobby stands, or is returned to.</summary>
    public const string Ready = "ready";

    /// <summary>The battle's root stands.</summary>
    public const string ShootReady = "sready";

    /// <summary>The battle is being left.</summary>
    public const string Free = "free";
    public const string Quit = "quit";

    /// <summary>Body "mute"; type "in" or "out".</summary>
    public const string Loading = "loading";

    /// <summary>Body: progress as a float.</summary>
    public const string LoadProgress = "loadpro";
    public const string LoadMute = "loadmute";
}
