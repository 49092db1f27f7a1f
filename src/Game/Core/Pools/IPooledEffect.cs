namespace Windage.Core.Pools;

/// <summary>An effect that comes from the pool.</summary>
public interface IPooledEffect
{
    /// <summary>It goes back to the pool when it has ended.</summary>
    bool usePool { get; set; }

    /// <summary>Plays at a place of the world, then ends.</summary>
    void PlayEff(Vector3 pos);

    /// <summary>Plays where it is.</summary>
    void PlayEffOnly(bool needAutoStop);
}
