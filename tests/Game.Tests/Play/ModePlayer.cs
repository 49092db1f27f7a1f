using Windage.DevTools;
using Windage.DevTools.Scenes;
using Windage.Modes;
using Windage.Modes.Dungeon;
using Windage.Modes.Ranking;
using Windage.Rewards.Stamina;
using Windage.Ui.Menus.Lobby;

namespace Windage.Tests.Play;

/// <summary>Plays what the game has beside its levels to the end: a map of the dungeon, rounds of the ranking, the practice range, a house of rooms.</summary>
internal sealed class ModePlayer
{
    /// <summary>How one battle or one run went.</summary>
    internal readonly record struct Line(string Mode, string Where, bool Won, float Seconds, int Bullets, int Pay, string More = "");

    private const float LooksAbout = 0.7f, Advert = 15;
    private const int MostTries = 5, LastClassic = 55, Low = 8;

    /// <summary>What a player of the second chapter has bought by then.</summary>
    private static readonly int[] Weapons = [1, 7, 11, 16, 17, 23, 2, 25];

    private readonly World world;
    private readonly AutoPlayer player;
    private readonly ShakyHand hand;

    private static TableData Tables => DataManager.Instance.csvData;
    private static Player Owner => Player.instance;

    /// <param name="tremble">Degrees that a shot may be off.</param>
    public ModePlayer(World world, float tremble = 0)
    {
        this.world = world;
        ContrastTest.Wanted.Value = "everything";
        // The clock goes with the game, however fast that runs here.
        DateTime began = DateTime.UtcNow;
        world.Clock.UtcNow = () => began.AddSeconds(Time.Real);
        player = new AutoPlayer(world) { Patience = LooksAbout + tremble, MostShots = 400 };
        hand = new ShakyHand(player, tremble, seed: 1);
        player.Start();
        PlayerProxy.Instance.maxlevel = LastClassic;
        foreach (int weapon in Weapons)
        {
            Owner.SetWeaponOwn(weapon);
            Owner.SetWeaponInUse(weapon);
        }
    }

    // ---- the dungeon

    /// <summary>One map from its first cell to its last boss. Where no weapon is loaded any more an advert fills one, as it would for a player.</summary>
    /// <param name="cells">After so many it is enough.</param>
    public IEnumerable<Line> ClearDungeon(int cells = int.MaxValue)
    {
        DungonManager dungeon = DungonManager.Instance;
        dungeon.BuildDungon(refresh: true);
        for (int i = 0; i < cells && !DungonManager.IsPassFinalBoss(); i++)
        {
            DungonCell cell = dungeon.GetDungonDict().Values.Where(static c => c.state == DungonCellState.Select).OrderBy(Rank).First();
            if (cell.IsBattle)
                yield return Fight(cell);
            else
                Take(dungeon, cell);
        }
    }

    /// <summary>Bullets where they are short, else a battle that some weapon is loaded for.</summary>
    private static int Rank(DungonCell cell) =>
        cell.IsBattle ? DungeonBattle.LoadedWeapon(WeaponFor(cell)) is null ? 3 : 1 : Owner.GetDungonBullets().Keys.Sum(BattleDataSource.DungeonStock) < Low ? 0 : 2;

    private static WeaponType WeaponFor(DungonCell cell) => (WeaponType)Tables.GetLevelByID(cell.levelID)!.fittedWeapon;

    private static void Take(DungonManager dungeon, DungonCell cell)
    {
        int before = Owner.GetDungonStandInfoID();
        if (cell.dungonType == DungonType.GunFactory && DungonManager.GetRewardWeapons(cell.infoID).MaxBy(static weapon => weapon.attack) is { } weapon)
            dungeon.FinishGunFactoryCell(weapon.id, cell.infoID);
        else
            dungeon.FinishBulletCell(cell.infoID);
        dungeon.MoveTo(cell.infoID, before);
    }

    private Line Fight(DungonCell cell)
    {
        int gold = Owner.dollars, bullets = 0, tries = 0, adverts = 0, level = cell.levelID;
        float seconds = 0;
        bool won = false;
        while (!won && tries < MostTries)
        {
            tries++;
            if (DungeonBattle.LoadedWeapon(WeaponFor(cell)) is null)
            {
                adverts++;
                Owner.SetDungonBullet(Owner.GetDungonBullets().Keys.First(id => Tables.GetWeaponByid(id)!.weaponType == (int)WeaponFor(cell)), 0);
            }
            GlobalDataSource.Instance.EnterLevel(level, BattleType.TargetPractice, cellIndex: cell.infoID);
            (float took, int used) = Play(level);
            (seconds, bullets) = (seconds + took, bullets + used);
            LeadOn();
            won = Owner.GetDungonStandInfoID() == cell.infoID;
        }
        if (!won)
            throw new InvalidOperationException($"cell {cell.infoID} of the dungeon, level {level}, was lost {tries} times");
        player.See(() => DungonManager.IsPassFinalBoss() || DungonManager.Instance.GetDungonDict()[cell.infoID].state == DungonCellState.Stand, "no way leads on");
        return new Line("dungeon", $"cell {cell.infoID}, level {level}{(cell.IsBoss ? ", boss" : "")}", won, seconds, bullets, Owner.dollars - gold,
            $"{(tries > 1 ? $"{tries} tries " : "")}{(adverts > 0 ? $"{adverts} adverts" : "")}");
    }

    // ---- the ranking

    /// <summary>A whole run. Who has no heart left watches an advert, and who knows the stages from earlier rounds looks about less.</summary>
    public Line Climb(int round, int stages = RankingManager.Stages)
    {
        float patience = player.Patience;
        player.Patience *= 1 + 1f / round;
        RankingManager.BeginRound(round);
        if (Owner.MRankData is null)
            Owner.InitMRankData(new RankData { RankingSerNum = "ID:1", Country = "SE" });
        int bullets = 0, lost = 0, adverts = 0;
        while (Owner.RankingLv < stages)
        {
            if (Owner.hp == 0)
            {
                adverts++;
                world.Run(Advert);
                PhysicalContrl.physicalVaule = Global.physicalStandard;
            }
            int stage = Owner.RankingLv + 1, level = World.Current.Dice.Pick(Tables.GetRankingDataByID(stage)!.LeaderboardLevels);
            RankingLevelEnter card = Resources.Load<Template>("Prefabs/UI/RankingLeveLEnter")!.Instantiate().Require<RankingLevelEnter>();
            card.OnInit(stage, level);
            player.Press(card.btnEnter.Object);
            bullets += Play(level).Bullets;
            LeadOn();
            if (Owner.RankingLv < stage && ++lost > MostTries * stages)
                throw new InvalidOperationException($"stage {stage} of the ranking can't be won");
        }
        int seconds = RankingManager.RunTime, place = Owner.RankingOrder, gold = Owner.dollars;
        RankingManager.PayRound();
        player.Patience = patience;
        return new Line("ranking", $"round {round}", true, seconds, bullets, Owner.dollars - gold, $"place {place}, {lost} lost, {adverts} adverts");
    }

    // ---- the practice range, and a house

    /// <summary>The next battle of the range, with the best weapon that the gold buys.</summary>
    public Line Practise()
    {
        Owner.BeginPractice();
        if (Owner.GetWeaponState != WeaponState.Own && Tables.GetWeaponByid(Owner.UpgradeingWeapon()) is { } weapon && Owner.dollars >= weapon.price)
        {
            Owner.SetDollars(Owner.dollars - weapon.price, "purchase weapon");
            Owner.SetWeaponState(WeaponState.Own);
            Owner.SetWeaponInUse(weapon.id);
        }
        int level = PracticeBattle.NextLevel;
        GameMediator.DoJobPractice(level);
        (float seconds, int bullets) = Play(level);
        PlayerShootParam result = PlayerProxy.Instance.shootParam;
        player.BackInTheLobby();
        return new Line("practice", $"level {level - PracticeBattle.BeforeFirst}", result.winLose == WinOrLose.Win, seconds, bullets, PracticePay.Of(result).Sum,
            $"{result.killEnemeys} fell, life {result.residueHp}, {Tables.GetWeaponByid(Owner.GetWeaponInUseCS)!.name}");
    }

    /// <summary>Two rooms with four waves of robbers.</summary>
    public Line Storm()
    {
        int gold = Owner.dollars;
        new SceneObject("House").Add(new StagedScenes { Chosen = "rooms" });
        int before = Global.currLevel;
        player.See(() => Global.currLevel != before, "the house never comes");
        (float seconds, int bullets) = Play(Global.currLevel);
        bool won = PlayerProxy.Instance.shootParam.winLose == WinOrLose.Win;
        player.Quit();
        player.Until(static () => !UIManager.HasTempCurrency);
        return new Line("rooms", "house", won, seconds, bullets, Owner.dollars - gold, won ? "" : $"{BattleDataSource.Instance.failReason}, {AutoPlayer.Player.curHp} of life");
    }

    /// <summary>A battle that is being entered, to its end.</summary>
    private (float Seconds, int Bullets) Play(int level)
    {
        player.Await(level, Marksman.IsReady);
        float start = Time.Now;
        if (!player.Play(hand.Aim))
            throw new TimeoutException($"level {level} never ends: {AutoPlayer.Player.curArrow} shots, {AutoPlayer.Player.curScore} points");
        return (Time.Now - start, AutoPlayer.Player.curArrow);
    }

    /// <summary>Past a result of the mode's own.</summary>
    private void LeadOn()
    {
        player.See(() =>
        {
            world.Scenes.FindComponent<ModeSettlement>()?.Escape();
            return AutoPlayer.IsInLobby && !PrventMultipleCall.IsBusy;
        }, "no result leads on");
        world.Run(1);
        if (StateLinks.Instance.Ads.IsShown)
            player.WatchAdvert();
        world.Run(1);
    }
}
