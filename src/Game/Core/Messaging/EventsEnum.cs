namespace Windage.Core.Messaging;

/// <summary>The names of all facade notifications.</summary>
public static class EventsEnum
{
    /// <summary>The tables are loaded; once a run.</summary>
    public const string STARTUP = "startup";

    /// <summary>The data is ready; once a run.</summary>
    public const string CRED = "cred";

    /// <summary>The lobby stands, or is returned to.</summary>
    public const string READY = "ready";

    /// <summary>The battle's root stands.</summary>
    public const string SREADY = "sready";

    /// <summary>The battle is being left.</summary>
    public const string FREE = "free";
    public const string QUIT = "quit";

    /// <summary>Body "mute"; type "in" or "out".</summary>
    public const string LOADING = "loading";

    /// <summary>Body: progress as a float.</summary>
    public const string LOADPRO = "loadpro";
    public const string LOADMUTE = "loadmute";
}
