namespace Windage.Modes.Ranking;

/// <summary>A line of the list: place, flag, name and time.</summary>
public sealed class RankingCellController : Component
{
    public const string TmpRankInfo_1 = "-", TmpRankInfo_3 = "---";

    [Child] public Label Place { get; set; } = null!;
    [Child] public Image Medal { get; set; } = null!;
    [Child] public Image Flag { get; set; } = null!;
    [Child("Name")] public Label Title { get; set; } = null!;
    [Child] public Label Score { get; set; } = null!;

    /// <summary>Gold, silver, bronze.</summary>
    public Sprite[] medals { get; set; } = [];
    public Sprite? own { get; set; }
    public Sprite? others { get; set; }

    /// <param name="place">From 1; a line without an entry has none.</param>
    public void InitRankingData(RankData? entry, int place)
    {
        Require<Image>().Sprite = entry?.RobotID == 0 ? own : others;
        Write(entry, place);
    }

    /// <summary>The player's own line below the list, with the time that counts there.</summary>
    public void SetSelfInfo()
    {
        Write(Player.instance.RankDatas.FirstOrDefault(static entry => entry.RobotID == 0) ?? Player.instance.MRankData, Player.instance.RankingOrder);
        if (Player.instance.RankingOrder == 0)
            Score.Text = TmpRankInfo_3;
    }

    private void Write(RankData? entry, int place)
    {
        // The player may have changed his name and flag since he ran.
        RankData? runner = entry?.RobotID == 0 ? Player.instance.MRankData : entry;
        Place.Text = place > 0 ? $"{place}" : TmpRankInfo_1;
        Medal.Object.Active = place > 0 && place <= medals.Length;
        Place.Object.Active = !Medal.Object.Active;
        if (Medal.Object.Active)
            Medal.Sprite = medals[place - 1];
        Title.Text = runner?.RankingSerNum ?? TmpRankInfo_3;
        Score.Text = entry is null ? TmpRankInfo_3 : RankingManager.ParseTimeSeconds(entry.ConsumeTime, withSeconds: true);
        Flag.Object.Active = runner is not null && (Flag.Sprite = RankingManager.LoadNationalFlag(runner.Country)) is not null;
    }
}
