using System.Collections;
using Windage.Engine.Rendering.Fields;

namespace Windage.Battle.Field;

/// <summary>The way into a battle: the field, what the player holds, and the rig he stands in. What goes wrong ends in the lobby.</summary>
public static partial class StaticObjectManager
{
    private enum LoadMethod { Template, BakedScene, Bundle }

    private const string Rig = "UnPack/ShootSceneHasHands";
    private const int CannotPlayText = 60114;

    // The scene's own share of the progress; the rest is its picture's.
    private const float SceneShare = 0.5f;

    /// <summary>Seconds for the loading screen to close over what was there; the bar moves from the first one.</summary>
    private const float Closing = 1;

    /// <summary>In the first the weapon is taken in hand, in the second the opening begins.</summary>
    private const int FirstPictures = 3;

    /// <summary>Sets the current level and loads its field. Callers ask <see cref="PrventMultipleCall"/> first.</summary>
    public static void LoadBattleField(int levelId, BattleType gametype)
    {
        Global.currLevel = levelId;
        BattleLinks links = BattleLinks.Instance;
        TableData tables = DataManager.Instance.csvData;
        if (tables.GetLevelByID(levelId) is not { } level || tables.GetFieldDataByID(levelId) is not { } field || tables.GetFieldShapeDataByID(field.FieldShapeID) is not { } shape)
        {
            GiveUp("its rows in Level, FieldData and FieldShapeData are not complete");
            return;
        }
        WeaponType weaponType = Expect(level);
        int weapon = WeaponAttributeData.instance.weaponOnShow = BattleMode.Current.WeaponInHand(weaponType);
        RoutineProvider.Instance.StartRoutine(LoadFieldBeforeJumpScene(shape.LoadMethod, shape.ResourceName, weapon, weaponType, level));
        links.Reports.LogWeaponUse(weapon);
    }

    /// <summary>Tells all who ask which battle is about to begin.</summary>
    /// <returns>The kind of weapon that it is played with.</returns>
    public static WeaponType Expect(LevelDefine level)
    {
        Global.currLevel = level.ID;
        WeaponAttributeData.instance.currentUseWeaponType = (WeaponType)level.fittedWeapon;
        GlobalDataSource.Instance.gameType = (GameType)level.gameType;
        ConditionManager.Instance.InitCondition(DataManager.Instance.csvData.GetLevelConditionByID(level.ID));
        return (WeaponType)level.fittedWeapon;
    }

    public static IEnumerator LoadFieldBeforeJumpScene(int loadMethod, string shapeRscName, int weaponId, WeaponType weaponType, LevelDefine curLevel) =>
        Enter(loadMethod, shapeRscName, ArmController.GetWeaponSrc(weaponId), weaponId, weaponType, curLevel, keepsField: false);

    /// <summary>For trying out a level while it is being made: any weapon's template will do, and the field that is there stays.</summary>
    public static IEnumerator LoadFieldBeforeJumpSceneForEditor(int loadMethod, string shapeRscName, string weaponSrc, WeaponType weaponType, LevelDefine curLevel) =>
        Enter(loadMethod, shapeRscName, weaponSrc, Player.instance.GetWeaponInUse(weaponType), weaponType, curLevel, keepsField: true);

    private static IEnumerator Enter(int loadMethod, string shapeRscName, string weaponPath, int weaponId, WeaponType weaponType, LevelDefine curLevel, bool keepsField)
    {
        string previous = World.Current.Scenes.Active.Name;
        string? problem = null;
        (cacheStatus, isSwaping) = (CacheStatus.Create, false);
        // What comes later is read while the loading screen closes.
        foreach (string path in (ReadOnlySpan<string>)[weaponPath, Rig])
            Resources.LoadAsync<Template>(path);
        if (keepsField && goField is { } kept)
            (cacheStatus, kept.Active) = (CacheStatus.Cached, true);
        else
            yield return PreLoadField(loadMethod, shapeRscName, Fail);

        if (FindMissingSound(shapeRscName, weaponId) is { } sound)
            Fail($"there is no sound '{sound}'");
        if (!IsComplete(weaponId))
            Fail($"rows of weapon {weaponId} are missing in WeaponProperty");
        if (problem is null)
            yield return Arm();
        if (problem is not null)
        {
            GiveUp(problem);
            yield break;
        }
        SceneUtils.JumpToScene(GamePlayFSM.Instance, previous, World.Current.Scenes.Active.Name);
        Tell(2);
        yield return Rehearse();
        AppFacade.Instance.SendNotification(EventsEnum.LOADING, "mute", "out");

        IEnumerator Arm()
        {
            EquipTemplateLoader loader = new();
            if (goArm is null)
                Equip(loader, "Arm", EquipType.Arm, static made => goArm = made, Fail);
            if (goBow is null)
                Equip(loader, "Bow", EquipType.Bow, static made => goBow = made, Fail);
            AssetLoad<Template> weapon = Resources.LoadAsync<Template>(weaponPath);
            yield return weapon;
            if (weapon.Asset?.Instantiate().Get<ArmController>() is not { } arm)
            {
                Fail($"'{weaponPath}' is no weapon");
                yield break;
            }
            arm.LoadMuzzleEffect(Player.instance.GetWeaponInUse(weaponType));
            if (goCrossHair is null)
            {
                // The field of view that levels call 70 is the one that weapons know as 80.
                TakeCrosshairPose(arm, isWide: curLevel.fov == 70);
                LoadCrosshair(loader, CrosshairOf(weaponType, arm), Fail);
            }
            while (problem is null && (goArm is null || goBow is null || goCrossHair is null))
                yield return null;
            if (problem is null)
                yield return ResLoaderMgr.Instance.LoadAsync(Rig, rig => problem ??= Place(rig.Instantiate(), arm, weaponId, curLevel), () => Fail($"there is no '{Rig}'"));
            if (problem is not null)
                arm.Object.Destroy();
        }

        void Fail(string what) => problem ??= what;
    }

    /// <summary>The first pictures take long, since all that they show is new: they are drawn while the loading screen still covers them.</summary>
    private static IEnumerator Rehearse()
    {
        for (int i = 1; i < FirstPictures; i++)
            yield return null;
        yield return ClearSight.Rehearse();
        SpareMemory.GiveBackOldLevels();
        yield return null;
        if (BattleDataSource.OffersThermal)
            yield return BattleDataSource.Instance.RehearseThermal();
    }

    /// <summary>Without its properties a weapon would be too weak for every hunt.</summary>
    private static bool IsComplete(int weapon)
    {
        TableData tables = DataManager.Instance.csvData;
        return tables.GetWeaponByid(weapon) is not { } row
            || row.muzzleProperties.Concat(row.triggerProperties).Concat(row.scopeProperties).Concat(row.magazineProperties).All(id => tables.GetWeaponPropertyByID(id) is not null);
    }

    /// <summary>The first that has no file, of the field's music and what the weapon lets be heard.</summary>
    private static string? FindMissingSound(string field, int weapon)
    {
        IEnumerable<string> names = Enum.GetValues<AudioType>().Select(kind => AudioUtil.GetAudioClipPath(weapon, kind)).Prepend(BGMusic.GetBGMusicNameBySceneName(field) ?? "");
        return names.FirstOrDefault(static name => name.Length > 0 && !SoundLoader.Exists(name));
    }

    /// <summary>The field that a row describes.</summary>
    public static IEnumerator preLoadField(FieldShapeDataDefine shape, Action<string> failed) => PreLoadField(shape.LoadMethod, shape.ResourceName, failed);

    /// <summary>Makes <see cref="goField"/>, behind the loading screen.</summary>
    public static IEnumerator PreLoadField(int method, string shootSceneName, Action<string> failed)
    {
        AppFacade.Instance.SendNotification(EventsEnum.LOADING, "mute", "in");
        string template = $"UnPack/{shootSceneName}";
        if ((LoadMethod)method != LoadMethod.Bundle)
            Resources.LoadAsync<Template>((LoadMethod)method == LoadMethod.Template ? template : $"Scenes/{shootSceneName}");
        for (float waited = 0; waited < Closing; waited += Time.Delta)
        {
            Tell(waited / Closing * SceneShare);
            yield return null;
        }
        safeFree();
        DetectHardware.Instance.LearnFrom(World.Current.Shared<PictureWork>());
        yield return MakeField((LoadMethod)method, shootSceneName, template);
        if (goField is not { } field)
            failed($"there is no field '{shootSceneName}'");
        else if (DrawList.Current.IsShown && field.GetInChildren<Engine.Rendering.Fields.Field>() is { } land)
            yield return Paint(land.Landscape);
    }

    private static IEnumerator MakeField(LoadMethod method, string scene, string template)
    {
        switch (method)
        {
            case LoadMethod.Template:
                yield return ResLoaderMgr.Instance.LoadAsync<Template>(template, null, ResCacheMode.No_Cache | ResCacheMode.Template, static p => Tell(p * SceneShare), Keep);
                break;
            case LoadMethod.Bundle:
                string bundle = $"BG/{scene}";
                yield return ResLoaderMgr.Instance.LoadAsync<Template>(bundle, SceneUtils.findAssetName(bundle, '@'), ResCacheMode.Bundle, null, Keep);
                break;
            default:
                SceneLoad load = World.Current.Scenes.Load(scene);
                while (!load.IsDone)
                {
                    Tell(load.Progress * SceneShare);
                    yield return null;
                }
                goField = load.Failed ? null : World.Current.Scenes.Find("GoField");
                break;
        }

        static void Keep(Template template)
        {
            SceneObject made = template.Instantiate();
            made.Name = template.Name;
            made.SurviveLoads();
            goField = made;
            Tell(SceneShare);
        }
    }

    /// <summary>The first time a landscape is seen its picture has to be painted.</summary>
    private static IEnumerator Paint(Landscape land)
    {
        FieldLoad picture = FieldLoad.Of(land);
        while (!picture.IsDone)
        {
            Tell(SceneShare + picture.Progress * (1 - SceneShare));
            yield return null;
        }
    }

    /// <summary>Stands the rig where the level wants it, with the weapon in its hands. The battle begins in here; what keeps it from that is told.</summary>
    private static string? Place(SceneObject root, ArmController arm, int weaponId, LevelDefine level)
    {
        root.SetLocalPose(new(level.posX, level.posY, level.posZ), Angles.FromEuler(level.rotX, level.rotY, level.rotZ));
        Shoot shoot = root.Require<Shoot>();
        Shooter.Shooter shooter = shoot.mTranShooter.Require<Shooter.Shooter>();
        string? missing = shoot.Init(BattleType.TargetPractice);
        shooter.camTrack.SetOriginalPos();
        TakeInHand(shooter, arm, weaponId);
        return missing;
    }

    /// <summary>Puts a weapon into the shooter's hands.</summary>
    public static void TakeInHand(Shooter.Shooter shooter, ArmController arm, int weaponId)
    {
        (shooter.armCtrl, arm.mShooter) = (arm, shooter);
        AimController aim = shooter.aimCtrl;
        arm.SetArmAnimator(aim.armAnimator, weaponId, aim.rightHandleTransform);
        if (arm.Get<AutoHandlePositionHandleData>() is { } handle && aim.armAnimator)
        {
            handle.Object.SetParentAndRest(aim.armAnimator.Object);
            return;
        }
        arm.Object.SetParent(aim.Object, keepWorld: false);
        arm.Object.SetLocalPose(new(0, -8.5f, 1.6f), System.Numerics.Quaternion.Identity);
        arm.Object.LocalScale = new(5);
    }

    // ---- what is kept

    private static void Equip(EquipTemplateLoader loader, string name, EquipType type, Action<SceneObject> keep, Action<string> failed)
    {
        loader.init(name, DetectHardware.Instance, type);
        loader.LoadAsync(null, made =>
        {
            made.SurviveLoads();
            keep(made);
        }, () => failed($"there is no {type} '{name}'"));
    }

    private static void LoadCrosshair(EquipTemplateLoader loader, string name, Action<string> failed) => Equip(loader, name, EquipType.Crosshair, made =>
    {
        made.Name = name;
        goCrossHair = made;
    }, failed);

    public static string CrosshairOf(WeaponType type, ArmController arm) => type switch
    {
        WeaponType.Shotgun or WeaponType.Shotgun_Range => "CrosshairShotgun",
        WeaponType.Machinegun => "Crosshair_SubmachineGun",
        _ => arm.crosshairName.Length > 0 ? arm.crosshairName : "Crosshair",
    };

    private static void TakeCrosshairPose(ArmController arm, bool isWide) => GamePredata.Instance.CrosshairTrans = isWide
        ? new TransformCross(arm.crosshairPosition80, arm.crosshairRotation, arm.crosshairScale80)
        : new TransformCross(arm.crosshairPosition50, arm.crosshairRotation, arm.crosshairScale50);

    // ---- the loading screen

    private static void Tell(float progress) => AppFacade.Instance.SendNotification(EventsEnum.LOADPRO, progress);

    /// <summary>Back to the lobby, where the next level can be entered.</summary>
    public static void GiveUp(string problem)
    {
        Log.Error($"level {Global.currLevel} can't be played: {problem}");
        PrventMultipleCall.reset();
        safeReuse();
        SceneUtils.SafeDestroy(goCrossHair);
        safeFree();
        StateLinks.Instance.ShowTips(Texts.GetLanguage(CannotPlayText, "This level can't be played right now."));
        if (World.Current.Scenes.Active.Name == SceneName.GameScene)
        {
            // The way into the level has faded it out.
            BGMusic.PlayMusicOf(SceneName.GameScene);
            LetIn(SceneName.GameScene);
        }
        else
        {
            ResLoaderMgr.Instance.LoadSceneAsync(SceneName.GameScene, done: LetIn, failed: LetIn);
        }

        static void LetIn(string scene) => AppFacade.Instance.SendNotification(EventsEnum.LOADING, "mute", "out");
    }
}
