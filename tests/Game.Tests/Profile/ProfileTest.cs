namespace Windage.Tests.Profile;

/// <summary>A fresh game with its tables, and a profile that can be looked at as the next start finds it.</summary>
public abstract class ProfileTest : GameTest
{
    protected ProfileTest() => DataManager.Instance.InitData();

    protected static Player Player => Player.instance;
    protected static string File => Path.Combine(AppFolders.Data, "player.bin");

    /// <summary>The player as the next start finds him, should the game end after this frame.</summary>
    protected static Player Reopened()
    {
        NextStart();
        return new Player(File);
    }

    /// <summary>Forgets what is known of the files, after saving what is due.</summary>
    protected static void NextStart()
    {
        SaveFolder.Current.Commit();
        World.Current.Share(new SaveFolder());
    }
}
