namespace Windage.Tests.Play;

/// <summary>Nobody pays for nothing: whenever there is less gold after a frame, it has brought something.</summary>
internal sealed class PriceWatch
{
    private readonly string file = Path.Combine(AppFolders.Data, "player.bin");
    private readonly List<string> paid = [];
    private byte[] before = [];
    private bool brought;

    public PriceWatch() => ProfileLinks.Current.GoldChanged += (change, reason, _) =>
    {
        if (change < 0)
        {
            // What a frame changes is saved at its end: until then the file says what was there before.
            if (paid.Count == 0)
                before = Read();
            paid.Add($"{-change} for '{reason}'");
        }
        else
            brought |= change > 0;
    };

    /// <summary>All that a player can lose, in gold and diamonds: also what waits for the map.</summary>
    public static (int Gold, int Diamonds) Wealth => (Player.instance.dollars + UIManager.TempCoins, Player.instance.diamonds + UIManager.TempDiamonds);

    /// <summary>After each frame.</summary>
    public void Check()
    {
        if (paid.Count > 0 && !brought && Goods(before).Equals(Goods(Read())))
            throw new InvalidOperationException($"paid {string.Join(", ", paid)} and got nothing");
        paid.Clear();
        brought = false;
    }

    private byte[] Read() => File.Exists(file) ? File.ReadAllBytes(file) : [];

    private static PlayerInfo Goods(byte[] saved)
    {
        PlayerInfo info = PlayerInfo.Parser.ParseFrom(saved);
        info.Dollars = 0;
        // Tasks count what is spent.
        info.TaskDailyDict.Clear();
        info.TaskMainDict.Clear();
        return info;
    }
}
