using System.Collections;
using Windage.Engine.Input;

namespace Windage.DevTools.Editing;

/// <summary>
/// Leads between the editor and the battle while developing: F3 opens the editor on the level that is being played. From there its battle begins
/// at once, without the menus and in the field that is there, and ends in the editor.
/// </summary>
public sealed class EditorBattleLevelProxy : Component
{
    private const int Arm = 1, Other = 100;

    private bool hasBegun;

    /// <summary>The level that was begun from the editor; 0 for none.</summary>
    [Hidden] public int targetChallengeId { get; private set; }

    private static EditorBattleLevelProxy Here => World.Current.Scenes.FindComponent<EditorBattleLevelProxy>() ?? Watch();

    public static EditorBattleLevelProxy Watch()
    {
        SceneObject thing = new("Editor battles");
        thing.SurviveLoads();
        return thing.Add<EditorBattleLevelProxy>();
    }

    public static void Play(int level)
    {
        EditorBattleLevelProxy here = Here;
        (here.targetChallengeId, here.hasBegun) = (level, false);
        here.StartRoutine(here.AutoBattleLevel());
    }

    protected override void Tick()
    {
        string scene = Object.World.Scenes.Active.Name;
        if (Keys.WasPressed(Key.F3) && SceneName.isShootingScene(scene) && TargetManager.Instance?.mediator is not null)
        {
            StaticObjectManager.safeReuse();
            AppFacade.Instance.SendNotification(EventsEnum.FREE);
            Tween.CancelAll();
            Edit(targetChallengeId > 0 ? targetChallengeId : Global.currLevel);
        }
        else if (hasBegun && scene == SceneName.GameScene)
        {
            Edit(targetChallengeId);
        }
    }

    private void Edit(int level)
    {
        (targetChallengeId, hasBegun) = (0, false);
        PrventMultipleCall.reset();
        LevelEditor.Open(level);
    }

    private IEnumerator AutoBattleLevel()
    {
        while (AppCore.phase != Init_Phase.phase_finish || !DataManager.Instance.IsLoaded)
            yield return null;
        TableData tables = DataManager.Instance.csvData;
        if (tables.GetChallengeDataByID(targetChallengeId) is not { } entry || tables.GetFieldDataByID(entry.FieldID) is not { } field
            || tables.GetFieldShapeDataByID(field.FieldShapeID) is not { } shape || tables.GetLevelByID(entry.ID) is not { } level)
            yield break;
        PlayerProxy proxy = PlayerProxy.Instance;
        proxy.create(Arm, Other, Other, Other, entry.FieldID, proxy.curHand, GameMode.Play, BattleType.TargetPractice, [], false, 0);
        SoundManager.Instance.FadeOutSound(0, 1);
        WeaponType type = StaticObjectManager.Expect(level);
        // Whoever makes level 60 has no weapons from the fifty before it. A player's own progress stays as it is.
        if (AppFolders.Data != AppFolders.OfUser)
        {
            foreach (WeaponDefine each in tables.Weapon)
                if (each.isCommon > 0 && UIManager.LevelOfReward(each.id) <= proxy.maxlevel)
                    Player.instance.SetWeaponOwn(each.id);
            FittingWeapon.Give(level);
        }
        int weapon = Player.instance.GetWeaponInUse(type);
        if (weapon < 0)
            weapon = Player.instance.SetDefaultWeaponDirectly(type);
        if (weapon < 0)
            yield break;
        StaticObjectManager.safeReuse();
        StaticObjectManager.goField = Object.World.Scenes.Find("GoField");
        yield return StaticObjectManager.LoadFieldBeforeJumpSceneForEditor(shape.LoadMethod, shape.ResourceName, ArmController.GetWeaponSrc(weapon), type, level);
        hasBegun = true;
    }
}
