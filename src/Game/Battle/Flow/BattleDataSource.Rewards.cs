namespace Windage.Battle.Flow;

// What a battle pays.
public sealed partial class BattleDataSource
{
    /// <summary>Of the battle that has just ended.</summary>
    public List<Currency> rewardList { get; set; } = [];

    /// <summary>Works out gold and diamonds of the battle as it stands, and moves the chapters on by what is new since the medal was last saved.</summary>
    /// <param name="before">The medal from before the battle.</param>
    public List<Currency> GetRewardList(ShootPhase before)
    {
        PlayerShootParam result = playerProxy.shootParam;
        Currency gold = new() { type = CurrencyType.Dollar }, diamonds = new() { type = CurrencyType.Diamond };
        foreach (Currency found in result.getCurrencies ?? [])
        {
            if (found.type == CurrencyType.Dollar)
                gold.value += found.value;
            else if (found.type == CurrencyType.Diamond)
                diamonds.value += found.value;
        }
        if (Level is { } level)
        {
            int stars = PlayerProxy.StarsOf(result.phase);
            gold.value += level.GuaranteedGold + Math.Max(level.CoinsFor(stars) - ConditionManager.Instance.wrongKills * level.WrongKillPrice, 0);
            ShootPhase saved = playerProxy.getMedal(level.ID);
            bool isWon = result.phase >= ShootPhase.Copper;
            switch ((GameType)level.gameType)
            {
                case GameType.Common:
                    GlobalDataSource.Instance.UpdateUseProgress(Math.Max(stars - PlayerProxy.StarsOf(saved), 0), 0);
                    break;
                case GameType.Animal:
                    GlobalDataSource.Instance.UpdateUseProgress(0, isWon && saved < ShootPhase.Copper ? 1 : 0);
                    break;
            }
            if (isWon && before < ShootPhase.Copper)
            {
                gold.value += level.FirstGold;
                diamonds.value += level.FirstDiamond;
                UIManager.OwePrize(level.ID);
            }
        }
        if (curPlayer?.ConstraintType == Enum_ConstraintType.Time)
            gold.value = WithBonus(gold.value);
        List<Currency> all = [gold, diamonds];
        playerProxy.shootParam = result with { allCurrencies = all };
        // The medal is kept at once, the money only when the player takes it: until then it waits where no crash can lose it.
        UIManager.TempCoins += gold.value;
        UIManager.TempDiamonds += diamonds.value;
        return all;
    }

    /// <summary>Levels against the clock bring more to who has a companion or a talent for it.</summary>
    public static int WithBonus(int gold)
    {
        gold += (int)Math.Ceiling(gold * BattleLinks.Instance.GetGameMateSkill(MateSkillType.AddGoldsOutput));
        return gold + (int)Math.Ceiling(gold * Player.instance.TalentBonus(Talent.Gold));
    }

    /// <summary>Pays the reward, once or several times over, when the player takes it.</summary>
    public void ApplyRewardList(int magnification)
    {
        Player player = Player.instance;
        foreach (Currency reward in playerProxy.shootParam.allCurrencies ?? [])
        {
            UIManager.RemoveTempCurrency(reward);
            int value = magnification * reward.value;
            switch (reward.type)
            {
                case CurrencyType.Item:
                    player.AddLevelItem(reward.itemID, value);
                    break;
                case CurrencyType.Diamond:
                    player.SetDiamonds(player.diamonds + value);
                    break;
                case CurrencyType.Dollar:
                    player.SetDollars(player.dollars + value, "level reward");
                    break;
            }
        }
    }

    /// <summary>The player goes without the reward: it waits for him no more.</summary>
    public void DropRewardList()
    {
        foreach (Currency reward in playerProxy.shootParam.allCurrencies ?? [])
            UIManager.RemoveTempCurrency(reward);
    }
}
