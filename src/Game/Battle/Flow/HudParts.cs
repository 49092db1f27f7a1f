namespace Windage.Battle.Flow;

// What a battle asks of the pieces on its screen. The view finds each below itself; a battle without one goes on without it.

/// <summary>Shown and hidden by its object.</summary>
public interface IHudPart
{
    SceneObject Object { get; }
}

/// <summary>The score of a shot, in the middle of the screen. Both tell how many seconds they take.</summary>
public interface IShotResult : IHudPart
{
    float showMiss();

    /// <summary>A line beside it: what was wrong with the shot.</summary>
    void Explain(string why);

    /// <summary>That line is true no more: it goes, unless another one has taken its place.</summary>
    void TakeBack(string why);
    float ShowRingNum(int score, int hits, bool makeAchievement, WeaponType weaponType, float hitRatio);
}

/// <summary>The score on its way to the medals.</summary>
public interface IScoreBar : IHudPart
{
    void Init(int lowest, int top, int copper, int silver, int gold, int level, bool hasCrown);
    void showCurrentScore(BattlePlayerInfo player, bool isBelleDie);

    /// <summary>Somebody among the targets is to be spared.</summary>
    void ShowHeart();
}

/// <summary>The bullets: what the level gives, and what of it is loaded.</summary>
public interface IMagazineDisplay : IHudPart
{
    void OnInit(ChallengeDataDefine challenge, WeaponType type, BattlePlayerInfo player);
    void ShowCurrBullets(int used, int inClip);

    /// <summary>The weapon has been filled.</summary>
    void OnFillBullets(int inClip, BattlePlayerInfo player);
    void OnChangeWeapon(WeaponDefine weapon, BattlePlayerInfo player, bool isReward);

    /// <summary>Tells how many the level gives now.</summary>
    int OnRewardBulltes(int count, ShootView view);
    void BulletScaleEffect();
}

/// <summary>Strength and direction of the wind.</summary>
public interface IWindIndicator : IHudPart
{
    void OnInit();
    void showWindUI(Vector3 wind, Vector3 windWithBuff);

    /// <summary>The wind that a companion had stilled blows again.</summary>
    void ComeBack();
}

/// <summary>What the companions can do; gone once the battle is over.</summary>
public interface IMateSkills : IHudPart;

/// <summary>The clock of a time level.</summary>
public interface ILevelClock : IHudPart
{
    void OnCountDown(float secondsLeft, float shareLeft);
}

/// <summary>Three, two, one before a time level.</summary>
public interface IStartCountDown : IHudPart
{
    Tween PlayCountDownAni(float delay);
    float GetAniLength();
    void PauseAni(bool isPause);
}

/// <summary>The targets of a wave: how many are left, and where.</summary>
public interface ITargetStrip : IHudPart
{
    void OnWaveInit(TargetManager targets, int round);
    void SetTargetCount(TargetManager targets, int round);

    /// <summary>The wave's banner.</summary>
    void PlayReadyAni();
    float ReadyTime();
    void PauseReadyAni(bool isPause);
    void OnPauseOrStart(bool isPause);
    void OnTargetDie(TargetObject target);
    void OnChangeTargetSpeed();
    void OnGameOver();
}

/// <summary>Words that fly up where something was hit.</summary>
public interface IFloatingWords : IHudPart
{
    void FloatingWordsWithCombo(Vector3 hitPos);
    void FloatingEnergon(ShootView view, Vector3 hitPos);
    void FloatingTargetLogo(ShootView view, Vector3 hitPos);
}

/// <summary>Praise for shots into the head.</summary>
public interface IHeadShots : IHudPart
{
    void OnHeadShot(BattlePlayerInfo player);

    /// <summary>Something else has to be told in the same place.</summary>
    void MakeRoom();
}

/// <summary>Rewards that are handed out during a battle.</summary>
public interface IBattleRewards : IHudPart
{
    /// <summary>What the level's draw has won.</summary>
    void OnObtainsTheReward();
    void LevelItemGoldDouble(int rate, Vector3 position);
    void UseItemAddAttackRange(int factor);
    void UseItemReduceAttackRange();
    void OnSettle();
}

/// <summary>Hands out what was promised at the entry of the level.</summary>
public interface IEntryAward : IHudPart
{
    void CheckCurrAward(ChallengeDataDefine row);
}

/// <summary>Offers to go on for an advert.</summary>
public interface IContinueOffer : IHudPart
{
    void OnFail(Action watched, Action closed);
    void OnShow();
}

/// <summary>The keys of the level.</summary>
public interface IKeyDisplay : IHudPart
{
    void OnFallKey(Vector3 hitPos);
}

/// <summary>Tells a new player how to touch.</summary>
public interface ITouchTips : IHudPart
{
    void tryShowTips(Vector3 place);
    void Interrupt();
}

/// <summary>Fills while a rifle is raised, for players who don't know yet how long that takes.</summary>
public interface IPrepareProgress : IHudPart
{
    void OnPrepareShoot(float length);
    void OnCancelPrepare();
}

/// <summary>Tells a new player in words what to do.</summary>
public interface IGuidePanel : IHudPart
{
    void OnInit(int wordOrder, ShootView view, Action? done);
}

/// <summary>Says each thing once in a player's life, when he first meets it.</summary>
public interface IFirstWords : IHudPart
{
    /// <param name="holds">Until when it is worth reading.</param>
    void Tell([TextId] int text, Func<bool>? holds = null);

    /// <summary>While the player aims there is a button beside the words.</summary>
    void MakeRoom(bool isAiming);
}

/// <summary>A level item on its way into use.</summary>
public interface ILevelItemCell : IHudPart
{
    void InitDataInBattle(int itemID, Action<LevelItemsDefine> shown);
    void Hide();

    /// <summary>Leaves only the mark that it is in force.</summary>
    void HideDoubleScore();
    void CountDown(Action over);
    void OnPause(bool isPause);
}

/// <summary>The sign of a level item that is in force until the battle's end.</summary>
public interface IItemBuff : IHudPart
{
    /// <param name="level">1 or 2 stars; others show none.</param>
    void InitData(int itemID, string icon, int level, bool showEffect);
}

/// <summary>How a mode of its own ends its battles.</summary>
public interface IModeSettlement : IHudPart
{
    void ShowWinOrFail(BattlePlayerInfo player, bool won, Action done);
}
