namespace Windage.Services.Loading;

/// <summary>
/// Where a load looks. What was loaded is kept and shared by the resources themselves, so there is nothing to say about that here.
/// </summary>
[Flags]
public enum ResCacheMode
{
    No_Cache = 1,
    Cache = 2,

    /// <summary>The name is the path of a resource; wins over a bundle.</summary>
    Template = 4,

    /// <summary>The name is that of a bundle in the player's folder.</summary>
    Bundle = 8,

    /// <summary>The scene comes in addition to the open ones.</summary>
    SceneAdditive = 16,
}
