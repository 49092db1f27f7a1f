namespace Windage.Engine.Audio;

/// <summary>What lets voices be heard: a sound card, or a file.</summary>
internal interface ISoundOutput : IDisposable
{
    /// <summary>Brings what is heard in line with the voice. Called in each tick, and once more when it has ended.</summary>
    void Follow(Voice voice);

    /// <summary>All voices have been followed.</summary>
    void EndTick();

    /// <summary>Nothing is heard while the game is paused.</summary>
    void Hold(bool held);
}
