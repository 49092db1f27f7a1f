namespace Windage.Services.Loading;

/// <summary>Where a load looks, and whether the loader keeps what it found under the name that was asked for.</summary>
[Flags]
public enum ResCacheMode
{
    /// <summary>Neither looks among what is kept nor adds to it.</summary>
    No_Cache = 1,

    /// <summary>Loads over several frames, too, keep what they find.</summary>
    Cache = 2,

    /// <summary>The name is the path of a resource; wins over a bundle.</summary>
    Template = 4,

    /// <summary>The name is that of a bundle in the player's folder.</summary>
    Bundle = 8,

    /// <summary>The scene comes in addition to the open ones.</summary>
    SceneAdditive = 16,
}

public static class ResCacheModeExt
{
    /// <summary>All of those to check.</summary>
    public static bool IsSet(this ResCacheMode flag, ResCacheMode tocheck) => (flag & tocheck) == tocheck;
}
