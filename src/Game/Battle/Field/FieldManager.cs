namespace Windage.Battle.Field;

/// <summary>Ties a battle to its field: sounds, particles, the opening show, the wind in the sky.</summary>
public sealed partial class FieldManager
{
    public const string ShowStart = "CameraAnimationStart", ShowEnd = "CameraAnimationEnd", ShowPlay = "OpeningOfAShowPlay";

    private Camera? s_uicamera, s_showCamera;
    private ClipPlayer? m_attend;

    public FieldManager()
    {
        mField = StaticObjectManager.goField?.Get<IBaseField>();
        EventBus.AddListener(ShowStart, CameraAnimationStart, permanent: true);
        EventBus.AddListener(ShowEnd, CameraAnimationEnd, permanent: true);
        EventBus.AddListener(ShowPlay, OpeningOfAShowPlay, permanent: true);
    }

    /// <summary>None for a field without a plug-in.</summary>
    public IBaseField? mField { get; }

    /// <summary>The opening show is over.</summary>
    public bool AttendAnimOk { get; private set; }

    /// <summary>The intro clip picked for this battle.</summary>
    public string attendAnimName { get; private set; } = "";

    public void Load(FieldDataDefine field, FieldShapeDataDefine shape, BattleType gameType) => LoadBG(field, shape, gameType);

    /// <summary>What is heard and what flies about.</summary>
    private void LoadBG(FieldDataDefine field, FieldShapeDataDefine shape, BattleType gameType)
    {
        if (!CommonDefines.IsEmptyString(shape.EnvSoundName))
            SoundManager.Instance.Play(shape.EnvSoundName, loop: true);
        new SceneObject("Calls").Add<AnimalCalls>();
        LoadIntro(field.ID);
        if (gameType == BattleType.TargetPractice)
            LoadParticles(shape.EnvParticleName);
    }

    /// <summary>Each round's wind.</summary>
    public void windTakeEffect(Vector3 wind)
    {
        if (StaticObjectManager.goField is not { } field)
            return;
        if (SceneUtils.FindChild(field, "sky")?.Get<Animator>() is { } sky)
        {
            sky.Speed = Math.Clamp(0.001f * wind.LengthSquared(), 0.0001f, 0.002f);
            sky.Play(wind.X > 0 ? "windcloud" : "windcloudcounterwise");
        }
        mField?.windTakeEffect(wind);
    }

    /// <summary>The battle's view goes, perhaps in the middle of the show, and all that belonged to the battle falls silent.</summary>
    public void Destroy()
    {
        World.Current.Shared<PictureWork>().End();
        SoundManager.Instance.StopLoops();
        EventBus.RemoveListener(ShowStart, CameraAnimationStart);
        EventBus.RemoveListener(ShowEnd, CameraAnimationEnd);
        EventBus.RemoveListener(ShowPlay, OpeningOfAShowPlay);
        Game.CancelCall(leadOn);
        if (show is { isOver: false })
            show.Abort();
    }

    private void LoadIntro(int levelId)
    {
        m_attend = World.Current.Scenes.FindTagged("amsound")?.Get<ClipPlayer>();
        if (m_attend is null)
            return;
        string[] names = DataManager.Instance.csvData.GetLevelByID(levelId)?.attendAnims ?? [];
        AttendAnimOk = names.Length == 0;
        if (AttendAnimOk)
            return;
        attendAnimName = names[World.Current.Dice.Range(0, names.Length)];
        // Those that leave room for the strip of adverts have a folder of their own.
        string folder = StateLinks.Instance.Switches.persistentBanner ? "Prefabs/Environment/Environment" : "Prefabs/Environment";
        if (ResLoaderMgr.Instance.Load($"{folder}/{attendAnimName}") is { } clip)
            m_attend.Add(clip.Name, clip);
    }

    /// <summary>What fills the air of a field. Lesser devices get a poorer twin, where somebody has made one.</summary>
    public static void LoadParticles(string names)
    {
        End_Device performance = DetectHardware.Instance.performance;
        if (performance == End_Device.LowEnd || CommonDefines.IsEmptyString(names))
            return;
        foreach (string name in names.Split('|'))
        {
            string path = $"Prefabs/Effect/{name}";
            if (performance != End_Device.HighEnd && Resources.Exists<Template>(path + "_low"))
                path += "_low";
            ResLoaderMgr.Instance.LoadAsync<Template>(path, null, ResCacheMode.No_Cache | ResCacheMode.Template, null, static effect => effect.Instantiate());
        }
    }
}
