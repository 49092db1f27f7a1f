namespace Windage.Core.Panels;

public static partial class GlobalConstans
{
    // Sounds.
    public const string SE_CHANGEWEAPON = nameof(SE_CHANGEWEAPON), SE_LIPAO = nameof(SE_LIPAO), SE_ROLL = nameof(SE_ROLL),
        SE_ROLL_STOP = nameof(SE_ROLL_STOP), SE_PITH_ON = nameof(SE_PITH_ON), SE_RESULT_WIN = nameof(SE_RESULT_WIN),
        SE_SCORE_SHOW = nameof(SE_SCORE_SHOW), SE_STAR = nameof(SE_STAR), SE_SETTLE_START = nameof(SE_SETTLE_START), SE_GAUGE = nameof(SE_GAUGE),
        SE_TYPEWRITEING = nameof(SE_TYPEWRITEING), SE_RESULT_TROPHY = nameof(SE_RESULT_TROPHY), SE_BINGOBOARD = nameof(SE_BINGOBOARD),
        UI_BUTTON = nameof(UI_BUTTON), SE_GETCURRENCY = nameof(SE_GETCURRENCY), SE_OPEN_BOX = nameof(SE_OPEN_BOX), UI_TURN_OUT = nameof(UI_TURN_OUT),
        UI_TIMERACE_ENTRYFEE = nameof(UI_TIMERACE_ENTRYFEE), wep_insert_bul = nameof(wep_insert_bul), gun_break_open = nameof(gun_break_open),
        gun_break_close = nameof(gun_break_close), clip_sidefront = nameof(clip_sidefront), SE_READY = nameof(SE_READY),
        SE_GOLDMEDALCLEAR = nameof(SE_GOLDMEDALCLEAR), UI_LEVELUP = nameof(UI_LEVELUP), UI_STAGE_INFO = nameof(UI_STAGE_INFO),
        SE_CLASSIC_RESULT_WIN = nameof(SE_CLASSIC_RESULT_WIN), SE_RESULT_LOSE = nameof(SE_RESULT_LOSE), SE_MISS_ROCKS = nameof(SE_MISS_ROCKS),
        enemy_slide_07s_05 = nameof(enemy_slide_07s_05), SE_MISSION_BRONZE = nameof(SE_MISSION_BRONZE), SE_MISSGRASS = nameof(SE_MISSGRASS),
        SE_MISS_WOOD = nameof(SE_MISS_WOOD), SE_MISS_WALL = nameof(SE_MISS_WALL), VO_X10POINT_00 = nameof(VO_X10POINT_00),
        VO_X10POINT_01 = nameof(VO_X10POINT_01), VO_X10POINT_02 = nameof(VO_X10POINT_02), VO_X10POINT_03 = nameof(VO_X10POINT_03),
        VO_X10POINT_04 = nameof(VO_X10POINT_04), SE_WARNING = nameof(SE_WARNING), SE_GAMEOVER = nameof(SE_GAMEOVER),
        SE_BINGOLINE = nameof(SE_BINGOLINE), SE_READYBREATH = nameof(SE_READYBREATH), SE_SHOOT1 = nameof(SE_SHOOT1), SE_SHOOT2 = nameof(SE_SHOOT2),
        SE_SHOOT3 = nameof(SE_SHOOT3), SE_TITLE = nameof(SE_TITLE), UI_WIND_CHANGE = nameof(UI_WIND_CHANGE),
        SE_HEART_BROKEN = nameof(SE_HEART_BROKEN), SE_OPEN_DOOR_LAND = nameof(SE_OPEN_DOOR_LAND), BGM_LOBBY = nameof(BGM_LOBBY),
        AMB_DESERT = nameof(AMB_DESERT), AMB_HARBOR = nameof(AMB_HARBOR), AMB_GARAGE = nameof(AMB_GARAGE), AMB_FACTORY = nameof(AMB_FACTORY),
        Amb_Canyon = nameof(Amb_Canyon), Amb_Forestmap = nameof(Amb_Forestmap), Amb_Icemap = nameof(Amb_Icemap), Amb_Grassmap = nameof(Amb_Grassmap);

    // Clips of panels.
    public const string BattleNormalPanelAppearAni = nameof(BattleNormalPanelAppearAni), BattleNormalPanelExitAni = nameof(BattleNormalPanelExitAni),
        BattleMainUIPanelAppearAni = nameof(BattleMainUIPanelAppearAni), BattleMainUIPanelExitAni = nameof(BattleMainUIPanelExitAni),
        CrownAppearAni = nameof(CrownAppearAni), EvaluationOfpromptAniNew = nameof(EvaluationOfpromptAniNew), FingerAni = nameof(FingerAni),
        MainInterfaceStarAni = nameof(MainInterfaceStarAni), MainPanelAppearAni = nameof(MainPanelAppearAni),
        ModelShowPanelAppearAni = nameof(ModelShowPanelAppearAni), PanelEnter = nameof(PanelEnter), PanelExit = nameof(PanelExit),
        RollerPanelAppearAni = nameof(RollerPanelAppearAni), StarsAppearAni = nameof(StarsAppearAni),
        StatementPanelAppearAni = nameof(StatementPanelAppearAni), StatementPanelCrownAni = nameof(StatementPanelCrownAni),
        StatementPanelJitterAni = nameof(StatementPanelJitterAni), BattleNormalCrownAni = nameof(BattleNormalCrownAni);
}
