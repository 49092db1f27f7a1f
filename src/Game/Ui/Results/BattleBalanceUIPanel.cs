/*
 * Shows how a battle ended. OnEnter prepares the kill and reward icons, lets JudgePanelType choose
 * parts, texts and clip by phase and kind of game, then starts the rising score and reports the
 * result. The reward icons are taken from Items and go back there when the panel is destroyed or
 * filled anew. After a defeat both buttons go through Leave, which drops the reward list and
 * closes the panel before the next level or scene is asked for.
 */
using Windage.Ui.Hud;

namespace Windage.Ui.Results;

/// <summary>The result of a hunt or of a level with so many shots: its stars, its score, and what it brought.</summary>
[Panel(UITag.BattleBalancePanel)]
public sealed class BattleBalanceUIPanel : ResultPanel
{
    // The score rises while the stars land.
    private const float s_Speed = 0.8f, ScoreLength = 2, s_goldBuffMoveUseTime = 1;

    /// <summary>What only some results show; everything else stays as the template has it.</summary>
    private static readonly string[] Parts =
    [
        "Banner", "FailBanner", "star/Star_1", "star/Star_2", "star/Star_3", "star/Star_A", "star/Star_B", "star/Star_C", "Crown", "Medals", "FailMedals",
        "Target_BG/Score", "Target_BG/Hunt", "Reward_BG", "Fail_BG", "Confetti", "CLAIM", "Btn_Next", "Green_Btn", "Yellow_Btn",
    ];

    /// <summary>
    /// JudgePanelType walks only through Parts, so a name added here has to stand there too, or it
    /// is never switched.
    /// </summary>
    private static readonly string[] Slots = ["star/Star_1", "star/Star_2", "star/Star_3"], Score = ["Target_BG/Score"],
        Victory = ["Banner", "Reward_BG", "Confetti", "CLAIM", "Btn_Next"], Defeat = ["FailBanner", "Fail_BG", "Green_Btn", "Yellow_Btn"];

    /// <summary>
    /// In the order of currencies, since ShowRewards pairs the two by position.
    /// </summary>
    private readonly List<RewardIcon> rewards = [];
    private Label s_ScoreText = null!;
    private SceneObject s_Sunny = null!;
    private KillIcons kills = null!;

    /// <summary>
    /// Looked up anew at each use. It is null when the table has no such level, and its readers
    /// here allow for that.
    /// </summary>
    private static LevelDefine? Level => DataManager.Instance.csvData.GetLevelByID(GlobalDataSource.Instance.currentLevelID);

    protected override UITag Tag => UITag.BattleBalancePanel;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        s_ScoreText = root["Target_BG/Score/Text"].Require<Label>();
        s_Sunny = root["Sunny"];
        kills = new KillIcons(root["Target_BG/AnimalHeadIconPos"], root["Target_BG/AnimalHeadIconPos"]);
        Bind("Green_Btn", OnAgain);
        Bind("Yellow_Btn", OnCloseFailPanel);
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        ShootPhase phase = Battle.playerProxy.shootParam.phase;
        kills.InitHeadIcons();
        InitRewardIcons();
        JudgePanelType(phase);
        CountUp.Run(s_ScoreText, 0, Battle.currentScore, ScoreLength);
        ResultLinks.Instance.Reports.LogLevelEnd(GlobalDataSource.Instance.currentLevelID, phase is not (ShootPhase.None or ShootPhase.Fail));
    }

    /// <summary>The panel is still seen while it leaves, with all that it shows.</summary>
    protected override void Destroy()
    {
        kills.Clear();
        ClearRewards();
        base.Destroy();
    }

    public override void Tick() => s_Sunny.Rotate(new Vector3(0, 0, s_Speed));

    /// <summary>Once more, for nothing.</summary>
    public void OnAgain() => Leave(static () =>
    {
        Battle.retriedLevel = GlobalDataSource.Instance.currentLevelID;
        GlobalDataSource.Instance.EnterLevel(Battle.retriedLevel);
    });

    /// <summary>To the map: the way on is the level that was just lost.</summary>
    public void OnCloseFailPanel() => Leave(static () => Battle.SwitchScene(SceneName.GameScene));

    /// <summary>Where gold counts more than once, a badge says so: it flies to the reward.</summary>
    public void SetGoldBuffer()
    {
        SceneObject buffRoot = p_root["BufferManager"], badge = buffRoot["GoldBuffer"];
        buffRoot.Active = GlobalDataSource.Instance.goldMultiple > 1;
        if (!buffRoot.Active)
            return;
        // Back to the start first, as an earlier flight leaves the badge at its end point.
        badge.Rect!.Anchored = buffRoot["GoldBufferPointStart"].Rect!.Anchored;
        Tween.MoveAnchored(badge, buffRoot["GoldBufferPointEnd"].Rect!.Anchored, s_goldBuffMoveUseTime);
    }

    /// <summary>
    /// Both ways out share this order: the rewards are dropped and the panel is closed while the
    /// battle is still current, and only then does next lead away from it.
    /// </summary>
    private void Leave(Action next)
    {
        Battle.DropRewardList();
        BattleDataSource.Close(Tag);
        next();
    }

    private void InitRewardIcons()
    {
        ClearRewards();
        SceneObject place = p_root["Reward_BG/ItemPos"];
        // The level's last required item lends its icon to rewards of type Item. Without a level,
        // or with an empty list, the ID is 0.
        int item = Level?.requireItems.LastOrDefault() ?? 0;
        foreach (Currency reward in currencies)
        {
            // When Items has none to give, the remaining rewards get no icon, and the list stays
            // shorter than currencies.
            if (Items.Take(UITag.BattleRewardItem, place) is not { } made)
                return;
            RewardIcon icon = new(made);
            icon.InitData(Items.Icon(reward.type switch
            {
                CurrencyType.Coin or CurrencyType.Dollar => "Sprite/Money",
                CurrencyType.Diamond => "Sprite/Masonry",
                CurrencyType.Item => LevelItemManager.GetLevelItemsByID(item).itemIcon,
                _ => "",
            }), reward.value);
            icon.UpdateText(reward.value);
            rewards.Add(icon);
        }
    }

    protected override void ShowRewards(int times)
    {
        // Zip ends with the shorter list, so a reward without an icon is passed over. With times
        // 2, a reward of 50 is handed on as 100.
        foreach ((RewardIcon icon, Currency reward) in rewards.Zip(currencies))
            icon.UpdateNum(0, 1, 0, times * reward.value);
    }

    private void ClearRewards()
    {
        // Each icon has to be given back before the list is cleared, as the list is what still
        // knows them.
        foreach (RewardIcon icon in rewards)
            Items.GiveBack(icon.root);
        rewards.Clear();
    }

    /// <summary>
    /// The order of the cases matters. A hunt is matched first and asks only whether it failed; a
    /// timed level comes next and adds no parts or clip of its own; only the rest are told apart by
    /// phase. A Silver result in an ordinary level thus plays BattleBalanceStar2Ani and shows the
    /// three slots, the score, Star_A and Star_C, together with the Victory parts.
    /// </summary>
    private void JudgePanelType(ShootPhase phase)
    {
        bool isAnimal = GlobalDataSource.Instance.gameType == GameType.Animal, isTime = Battle.curPlayer?.ConstraintType == Enum_ConstraintType.Time;
        (string clip, string[] shown) = (isAnimal, isTime, phase) switch
        {
            (true, _, ShootPhase.Fail) => ("BattleBalanceMedalsFailAni", ["FailMedals", "Target_BG/Hunt"]),
            (true, _, _) => ("BattleBalanceMedalsAni", ["Medals", "Target_BG/Hunt"]),
            (_, true, _) => ("", []),
            (_, _, ShootPhase.Copper) => ("BattleBalanceStarAni", [.. Slots, .. Score, "star/Star_A"]),
            (_, _, ShootPhase.Silver) => ("BattleBalanceStar2Ani", [.. Slots, .. Score, "star/Star_A", "star/Star_C"]),
            (_, _, ShootPhase.Gold) => ("BattleBalanceStar3Ani", [.. Slots, .. Score, "star/Star_A", "star/Star_C", "star/Star_B"]),
            (_, _, ShootPhase.Crown) => ("BattleBalanceCrownAni", [.. Score, "Crown", "star/Star_A", "star/Star_C"]),
            (_, _, ShootPhase.Fail) => ("BattleBalanceStarFailAni", (string[])[.. Slots, .. Score]),
            _ => ("", []),
        };
        string[] common = phase == ShootPhase.Fail ? Defeat : Victory;
        // Sets every listed part, off as well as on, so that nothing stays from a result shown
        // before.
        foreach (string part in Parts)
            p_root[part].Active = common.Contains(part) || shown.Contains(part);
        // One star of three is no feast.
        bool isNarrow = phase == ShootPhase.Copper && !isAnimal;
        p_root["Banner/Text"].Require<Label>().Text = isNarrow ? Texts.Say("Just made it!") : Texts.Say("Great hunt!");
        // Only takes away: confetti that the loop has left off for a defeat stays off.
        p_root["Confetti"].Active &= !isNarrow;
        // Named as on the map.
        p_root["Target_BG/Score/Level"].Require<Label>().Text = p_root["Target_BG/Hunt"].Require<Label>().Text = Level is null ? "" : BattleMode.NameOnMap(Level);
        // Who has the points for the crown hears why it isn't his.
        SceneObject hint = p_root["Target_BG/CrownHint"];
        hint.Active = Battle.lacksOnlyEnergy;
        // The count is added only where the crown needs more than one: with a combo of 2 and a
        // crownPower of 3 it reads (2/3). A missing level makes the comparison false, so Level is
        // not read inside.
        hint.Require<Label>().Text = Texts.Say("Crown: hit two with one shot") + (Level?.crownPower > 1 ? $" ({Battle.curPlayer?.combo}/{Level.crownPower})" : "");
        if (phase == ShootPhase.Fail)
            ShowWhatWasMissing(isAnimal || isTime);
        // An empty name marks a result without a clip of its own; the animation is touched only
        // for the others.
        if (clip.Length > 0)
            p_animation!.Play(clip);
    }

    /// <summary>How far it was to the first star, and what would have helped.</summary>
    private void ShowWhatWasMissing(bool hasNoScore)
    {
        // Hunts and timed levels are not measured by score, so for them the bar is hidden, as it
        // is when no score is wanted.
        int wanted = Battle.playerProxy.shootParam.CopperScore;
        SceneObject way = p_root["Fail_BG/Way"];
        way.Active = !hasNoScore && wanted > 0;
        // A score of 300 out of 1200 fills a quarter. Max keeps the divisor at 1 or more, since
        // this line runs even when the bar is hidden and wanted may be 0.
        way["Fill"].Require<Image>().Amount = (float)Battle.currentScore / Math.Max(wanted, 1);
        way["Value"].Require<Label>().Text = $"{Battle.currentScore} / {wanted}";
        p_root["Fail_BG/Hint"].Require<Label>().Text = Battle.curPlayer?.mistakes.Advice(Battle.failReason) ?? "";
    }
}
