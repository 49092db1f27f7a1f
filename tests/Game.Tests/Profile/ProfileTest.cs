namespace Windage.Tests.Profile;

/// <summary>A fresh game with its tables, and a profile that can be looked at as the next start finds it.</summary>
public abstract class ProfileTest : GameTest
{
    protected ProfileTest() => DataManager.Instance.InitData();

    protected static Player Player => Player.instance;
    protected static string File => Path.Combine(AppFolders.Data, "player.bin");

    /// <summary>The player as the file gives it.</summary>
    protected static Player Reopened() => new(File);
}
