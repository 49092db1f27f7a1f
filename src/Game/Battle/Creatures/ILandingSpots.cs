namespace Windage.Battle.Creatures;

/// <summary>Birds that sit on an animal.</summary>
public interface ILandingSpots
{
    /// <summary>They fly up.</summary>
    void ScareAll();

    /// <summary>They come down on it again.</summary>
    void LandAll();
}
