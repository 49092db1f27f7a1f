/*
 * One button in the row of stages. OnInit gives it its number and panel, and ResetItemState can be
 * called again whenever the player's progress changes. A click draws a level for the stage and
 * opens the card RankingLevelEnter for it.
 */
namespace Windage.Modes.Ranking;

/// <summary>A stage of the ranked trial: won, next, or still to come.</summary>
[Requires(typeof(Button))]
public sealed class RankingLvItem : Component
{
    private RankingPanel panel = null!;

    [Child] public Image Floor { get; set; } = null!;
    [Child] public Label Number { get; set; } = null!;
    [Child("Done")] public SceneObject goBefore { get; set; } = null!;
    [Child("Lock")] public SceneObject goAfter { get; set; } = null!;
    public Sprite? won { get; set; }
    public Sprite? next { get; set; }
    public Sprite? later { get; set; }

    /// <summary>1 to 20.</summary>
    [Hidden] public int curLv { get; private set; }

    protected override void OnCreated() => Require<Button>().Clicked += OnClick;

    public void OnInit(int stage, RankingPanel panel)
    {
        (curLv, this.panel) = (stage, panel);
        Number.SetNumber(stage);
        ResetItemState();
    }

    public void ResetItemState()
    {
        // RankingLv counts the stages won, so with 12 won stage 13 is open, 12 is done and 14 is
        // locked.
        int open = Player.instance.RankingLv + 1;
        (goBefore.Active, goAfter.Active) = (open > curLv, open < curLv);
        Number.Object.Active = !goAfter.Active;
        Floor.Sprite = curLv < open ? won : curLv == open ? next : later;
        // Only the next stage can be clicked; won stages can't be repeated.
        Require<Button>().Enabled = curLv == open;
    }

    /// <summary>Who loses meets the same level again.</summary>
    public void OnClick()
    {
        // A stage without levels does nothing, and nothing is drawn or opened.
        if (DataManager.Instance.csvData.GetRankingDataByID(curLv) is not { LeaderboardLevels: { Length: > 0 } levels })
            return;
        RankingManager ranking = RankingManager.Instance;
        // 0 means that no level is drawn yet; any other value is kept, so reopening the card
        // doesn't change the level.
        if (ranking.curLv == 0)
            ranking.curLv = World.Current.Dice.Pick(levels);
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // The panel keeps the card that is open; if the template can't be loaded it holds null and
        // OnInit is skipped.
        panel.rankingLevelEnter = Resources.Load<Template>("Prefabs/UI/RankingLeveLEnter")?.Instantiate().Get<RankingLevelEnter>();
        panel.rankingLevelEnter?.OnInit(curLv, ranking.curLv);
    }
}
