/*
 * Checks the looping music and field sounds on the ways through fields, wins, losses and failed
 * entries, and the loudness of a whole hunt. AutoPlayer, started anew for each test, makes the
 * way; Loops then reads which sources are playing, and WaitForMusic gives the lobby's music time
 * to begin. The last test records the mixer instead and looks at its notes and samples.
 */
using Windage.DevTools;
using Windage.Engine.Audio;

namespace Windage.Tests.Play;

/// <summary>What is heard on the ways into battles and out of them.</summary>
public sealed class HeardTests : GameTest
{
    private readonly AutoPlayer player;

    public HeardTests()
    {
        player = new AutoPlayer(World);
        player.Start();
    }

    /// <summary>
    /// Nothing is stored: each time it is gone through, the sources are asked again. A loop at 0.9
    /// or below, such as one still fading, isn't counted.
    /// </summary>
    private static IEnumerable<string> Loops =>
        SoundEngine.Instance.Object.GetAllInChildren<AudioSource>().Where(static c => c is { IsPlaying: true, Loop: true, Volume: > 0.9f }).Select(static c => c.Clip!.Name);

    [Fact]
    public void AFieldIsHeardOnlyWhileItIsThere()
    {
        Shooter? before = null;
        foreach (int level in (ReadOnlySpan<int>)[1, 4, 6, 1])
        {
            // The shooter of the field before must not be taken for the new one, or the old sounds
            // would be compared with the new field's row.
            player.Enter(level, shooter => shooter != before && Marksman.IsReady(shooter));
            before = World.Scenes.FindComponent<Shooter>();
            FieldShapeDataDefine shape = DataManager.Instance.csvData.GetFieldShapeDataByID(DataManager.Instance.csvData.GetFieldDataByID(level)!.FieldShapeID)!;
            // Compares the whole list, so a loop left over from the last field fails it too. Level
            // 1 comes twice, to be heard again after others.
            Assert.Equal([shape.BGMusic, shape.EnvSoundName], Loops);
        }
        player.Quit();
        Assert.Equal(["BGM_LOBBY"], WaitForMusic());
    }

    [Fact]
    public void TheLobbyHasItsMusicAfterEveryWayOut()
    {
        player.Enter(1);
        player.Win();
        player.Quit();
        Assert.Equal(["BGM_LOBBY"], WaitForMusic());
        player.Enter(1);
        ((ShootMediator)AppFacade.Instance.RetrieveMediator(nameof(ShootMediator))!).FailAction();
        player.Press("UIMainController/Popup/BattleBalanceUIPanel(Clone)/Yellow_Btn");
        player.BackInTheLobby();
        Assert.Equal(["BGM_LOBBY"], WaitForMusic());
        DataManager.Instance.csvData.GetChallengeDataByID(2)!.Condition = [1];
        // Neither entry leads to a battle: both have to end in the lobby with its music playing.
        foreach (int broken in (ReadOnlySpan<int>)[2, 99999])
        {
            GlobalDataSource.Instance.EnterLevel(broken);
            World.Run(5);
            player.BackInTheLobby();
            Assert.Equal(["BGM_LOBBY"], WaitForMusic());
        }
    }

    [Fact]
    public void AShotStandsOutOfAHuntThatIsNeverSilentAndNeverCracks()
    {
        player.Enter(1);
        using SoundRecording heard = Mixer.Record(World);
        player.Win();
        World.Run(2);
        Assert.InRange(heard.Peak, 0.3f, 0.99f);
        SoundRecording.Note[] shots = [.. heard.Notes.Where(static n => n.Name == "rifle_light")];
        // One note for each shot: a missing or doubled sound shows here.
        Assert.Equal(player.Shots, shots.Length);
        Assert.All(shots, static shot => Assert.True(shot.Loudness > shot.Rest + 5, $"{shot}"));
        const int Second = 2 * 48000;
        // A second is 96000 values; the shorter rest at the end is left out, since it may be too
        // brief to hold a sound.
        foreach (float[] second in heard.Samples.Chunk(Second).Where(static s => s.Length == Second))
            Assert.True(second.Max() > 0.005f, "a second without a sound");
    }

    /// <summary>It begins once its file is read, and swells if it was fading.</summary>
    private IEnumerable<string> WaitForMusic()
    {
        // Running out of time raises nothing here; the caller's comparison then fails on what is
        // heard.
        player.Until(static () => Loops.Any(), 2);
        return Loops;
    }
}
