using System.Globalization;
using Windage.Engine.Audio;

namespace Windage.Services.StartUp;

public sealed partial class Global
{
    public const string Version = "1.0.0";
    public const int MaxLevel = 500;

    /// <summary>Shots that the player gets back for a continue.</summary>
    public const int returnOfBullet = 3;

    /// <summary>The most stamina there is.</summary>
    public const int physicalStandard = 5;

    public const int weaponLevelUp_AdDayCount = 999, weaponLevelUp_AdInterval = 0;

    /// <summary>How a dungeon level ended, as reports say it.</summary>
    public const string DUNGON_WIN = "DUNGON_WIN", DUNGON_FAIL = "DUNGON_FAIL", DUNGON_QUIT = "DUNGON_QUIT";

    // Keys of preferences that several parts of the game use.
    public const string timeStampChange = "CURR_TIMESTAMP", physicalVaule = "PHYSICALVAULE", firstLogin = "LOGIN", rewardMaxLevel = "REWARD_MAX_LEVEL",
        adRewardTime = "AD_REWARD_TIME", adRewardCount = "AD_REWARD_COUNT", adRewardWeapon = "AD_REWARD_WEAPON";

    private static readonly PerGame<int> Level = new(0);
    private static readonly PerGame<SceneObject?> CoinTip = new(() => null);

    /// <summary>The level being played, or chosen.</summary>
    public static int currLevel
    {
        get => Level;
        set
        {
            Level.Value = value;
            if (value == 0)
                NextIsMachine.Value = false;
        }
    }

    /// <summary>The result screen goes on to the next level; the map shows it then.</summary>
    public static readonly PerGame<bool> NextIsMachine = new(false);

    /// <summary>"Splash" once the lobby is to open with its entry animation.</summary>
    public static readonly PerGame<string> preScene = new("");

    /// <summary>By level: what the entry view has promised.</summary>
    public static readonly PerGame<Dictionary<int, int>> awardDic = new(() => []);

    /// <summary>The tables are there and "startup" has gone out.</summary>
    public static bool hasStartup => Started;
    private static readonly PerGame<bool> Started = new(false);

    /// <summary>There is one layout for all languages.</summary>
    public static bool isCnVersion => false;

    /// <summary>The level at which the player is asked for a rating.</summary>
    public static int assessmentLevel
    {
        get
        {
            if (!Preferences.Has("Evaluation"))
                assessmentLevel = 7;
            return Preferences.GetInt("Evaluation");
        }
        set => Preferences.SetInt("Evaluation", value);
    }

    public static string GetLanguage([TextId] int id) => Texts.GetLanguage(id);
    public static string GetLanguage(int id, string otherwise) => Texts.GetLanguage(id, otherwise);

    /// <summary>"999999", then "1000K", "1234.567K".</summary>
    public static string CurrencyScaleConversion(int count) =>
        count < 1_000_000 ? count.ToString(CultureInfo.InvariantCulture) : (count / 1000f).ToString("G7", CultureInfo.InvariantCulture) + "K";

    /// <summary>The one tip that says that gold or diamonds don't suffice.</summary>
    public static IPurchaseTip? TipOfNoEnoughCoin
    {
        get
        {
            if (!CoinTip.Value)
                CoinTip.Value = Resources.Load<Template>("UnPack/TipPurchase")?.Instantiate();
            return CoinTip.Value ? CoinTip.Value.Get<IPurchaseTip>() : null;
        }
    }

    /// <summary>Plays an effect from the pool, which returns there by itself.</summary>
    public static void CreateEffect([Names<Template>] string effectName, Vector3 position)
    {
        if (PopEffect(effectName) is not { } effect)
            return;
        effect.usePool = true;
        effect.PlayEff(position);
    }

    /// <summary>One that plays where it is until it is told to stop.</summary>
    public static IPooledEffect? CreateMountEffect([Names<Template>] string effectName, bool usePool)
    {
        if (PopEffect(effectName) is not { } effect)
            return null;
        effect.usePool = usePool;
        effect.PlayEffOnly(needAutoStop: false);
        return effect;
    }

    private static IPooledEffect? PopEffect(string name) => ObjectPool.Instance?.Pop(new PoolLabel(PoolType.UI_Game, name), name)?.Get<IPooledEffect>();

    /// <summary>Unless it plays already.</summary>
    public static void SoundEffPlay([Names<AudioClip>] string? clipName, bool loop = false)
    {
        if (!string.IsNullOrEmpty(clipName) && !SoundManager.Instance.IsPlaying(clipName))
            SoundManager.Instance.Play(clipName, loop: loop);
    }

    /// <summary>The first of them that does not play yet.</summary>
    public static void SoundEffPlay(IReadOnlyList<string> clipNameArray)
    {
        foreach (string name in clipNameArray)
        {
            if (name.Length == 0 || SoundManager.Instance.IsPlaying(name))
                continue;
            SoundManager.Instance.Play(name);
            return;
        }
    }

    public static void SoundEffPlayCanRepeat([Names<AudioClip>] string? clipName)
    {
        if (!string.IsNullOrEmpty(clipName))
            SoundManager.Instance.Play(clipName);
    }

    public static void SoundEffStop(string? clipName)
    {
        if (!string.IsNullOrEmpty(clipName))
            SoundManager.Instance.Stop(clipName);
    }
}
