using Windage.Engine.Scene;

namespace Windage.Engine.Storage;

/// <summary>Where this user's files go. The game as played uses the system's place for them; any other world gets an empty folder that ends with it.</summary>
public static class AppFolders
{
    private static readonly Lazy<string> UserData = new(() =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Windage"));

    private static string? cache;

    /// <summary>Saves and settings. Set before the game starts by the launcher, or by a test that wants a place it knows.</summary>
    public static string Data
    {
        get => World.Current.Shared<Choice>().Data;
        set => World.Current.Shared<Choice>().Use(value);
    }

    /// <summary>The folder that the system keeps for this user's games.</summary>
    public static string OfUser => UserData.Value;

    /// <summary>Computed pictures, unpacked things: may be emptied at any time, and is shared by all worlds and processes.</summary>
    public static string Cache
    {
        get => Directory.CreateDirectory(cache ??= Path.Combine(OfUser, "cache")).FullName;
        set => cache = value;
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
