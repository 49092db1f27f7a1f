using Windage.Engine.Scene;

namespace Windage.Engine.Storage;

/// <summary>Where this user's files go. The game as played uses the system's place for them; any other world gets an empty folder that ends with it.</summary>
public static class AppFolders
{
    private static readonly Lazy<(string Folder, string? Lack)> UserData = new(FindUserData);

    private static string? cache;

    /// <summary>Saves and settings. Set before the game starts by the launcher, or by a test that wants a place it knows.</summary>
    public static string Data
    {
        get => World.Current.Shared<Choice>().Data;
        set => World.Current.Shared<Choice>().Use(value);
    }

    /// <summary>The folder that the system keeps for this user's games.</summary>
    public static string OfUser => UserData.Value.Folder;

    /// <summary>Why <see cref="OfUser"/> is one that the system may empty, as a player can read it; none when all is well.</summary>
    public static string? Lack => UserData.Value.Lack;

    /// <summary>Computed pictures, unpacked things: may be emptied at any time, and is shared by all worlds and processes.</summary>
    public static string Cache
    {
        get
        {
            try
            {
                return Directory.CreateDirectory(cache ??= Path.Combine(OfUser, "cache")).FullName;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // A full disk, or one that can't be written: no reason not to play.
                return Directory.CreateDirectory(cache = Path.Combine(Passing, "cache")).FullName;
            }
        }
        set => cache = value;
    }

    /// <summary>In the cache: large, and computed anew when they are gone, so they make room for a player's progress.</summary>
    public static string Pictures => Path.Combine(Cache, "fields");

    /// <summary>For want of a better one.</summary>
    private static string Passing => Path.Combine(Path.GetTempPath(), $"windage-{Environment.UserName}");

    private static (string, string?) FindUserData()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), problem = "";
        if (home.Length > 0)
            try
            {
                return (Directory.CreateDirectory(Path.Combine(home, "Windage")).FullName, null);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                problem = $"\n\n{e.Message}";
            }
        string passing = Directory.CreateDirectory(Passing).FullName;
        return (passing, $"There is no home folder to keep your progress in. You can play, but {passing} is a place that the system empties now and then.{problem}");
    }

    private sealed class Choice : IDisposable
    {
        private string? data;
        private bool passing;

        public string Data
        {
            get
            {
                if (data is null)
                {
                    data = Directory.CreateTempSubdirectory("windage-").FullName;
                    passing = true;
                }
                return data;
            }
        }

        public void Use(string folder)
        {
            Dispose();
            data = Directory.CreateDirectory(folder).FullName;
        }

        public void Dispose()
        {
            if (passing)
                Directory.Delete(data!, recursive: true);
            passing = false;
        }
    }
}
