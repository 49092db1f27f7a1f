namespace Windage.Ui.Hud.LevelItems;

/// <summary>What the panels before a level share about the items that it offers.</summary>
public static class LevelItemChoice
{
    /// <summary>The level that shows what items are for: it gives the first ones.</summary>
    private const int FirstLevel = 17, FirstGift = 2;

    /// <summary>None while levels are played without items.</summary>
    public static int[] OfferedBy(LevelDefine level) => BattleLinks.Instance.IsUseLevelItem ? level.requireItems : [];

    /// <summary>True for who has to be shown: he has at least a few of the first item then.</summary>
    public static bool Teach(LevelDefine level)
    {
        if (level.ID != FirstLevel || PlayerProxy.Instance.maxlevel >= FirstLevel || OfferedBy(level) is not [var first, ..])
            return false;
        if (Player.instance.GetLevelItemCountByID(first) < 1)
            Player.instance.AddLevelItem(first, FirstGift);
        return true;
    }

    /// <summary>Notes how the offer was taken.</summary>
    public static void Report(LevelDefine level, IReadOnlyList<int> taken)
    {
        IBattleReports reports = BattleLinks.Instance.Reports;
        if (OfferedBy(level).Length == 0)
            return;
        if (Array.TrueForAll(level.requireItems, static id => Player.instance.GetLevelItemCountByID(id) < 1))
            reports.OnNoItemEnterLevel(level.ID);
        if (taken.Count == 0)
            reports.OnUnuseItemEnterLevel(level.ID);
    }
}
