/*
 * Spreads a short list of group numbers and model names into one dictionary when the class is
 * initialized, so that GroupOf is a single lookup. The answer has three forms that a caller must
 * keep apart: a positive group, −1 for a listed prop, and null for a name that isn't listed.
 * Nothing changes the dictionary afterwards, so a new model needs its name in the list.
 */
namespace Windage.Battle.Targets;

/// <summary>Sorts the models of targets into kinds that look and break alike. Props and whatever carries targets are −1.</summary>
public static class TargetTypeManager
{
    private const int Prop = -1;

    /// <summary>
    /// A group may take several rows, as the props do, but a name may stand only once in the whole
    /// list. Case matters: "dummy" gives 5, "dummy_1" gives 6, "table" gives −1 and "Dummy" gives
    /// null, which is why both spellings of "stoneroadblocks" are listed.
    /// </summary>
    private static readonly Dictionary<string, int> Groups = Read(
        (1, "anim_Butterfly, anim_Butterfly_backup"),
        (2, "anim_spider2"),
        (3, "barrel"),
        (4, "bottle1, bottle1_rope1, bottle1_rope2, bottle1_rope3, bottle1_rope4, bottle_rotate, hang_target"),
        (5, "dummy, dummy_rope, dummynew, quadcopter_dummy"),
        (6, "dummy_1, dummy_2, dummy_3, dummy_4, dummy_5, dummy_6, dummy_7, dummy_8, dummy_9, dummy_10, dummy_plank2"),
        (7, "dummy_plank, dummy_rail"),
        (8, "fruit_apple, fruit_carambola, fruit_dragon, fruit_pumpkin, fruit_watermelon"),
        (9, "Hangingtarget, Hangingtarget_broken, Hangingtarget_broken_S"),
        (10, "parachute, quadcopter_circle, quadcopter_circle_scale, stand_circle, stand_circle_broken, target_barrel, target_barrel_double, target_barrel_rope, target_barrel_rope3, target_circle, target_circle_mover3, target_circle_pivot_up, target_circle_rope, target_circle_rope1, target_circle_rope2, target_circle_rope3"),
        (11, "plate1_rope1, plate_1, plate_2, plate_3"),
        (12, "pole_windmill_M, pole_windmill_S, target_small, target_small_pole1, target_small_rope1, target_wheel"),
        (13, "target_dummy, target_dummy_backup, target_dummy_body, target_dummy_head"),
        (14, "Vase, Vase_1, Vase_2"),
        (15, "Robot@1"),
        (16, "RollDroid, RollDroid_fly"),
        (17, "balloon_red"),
        (Prop, "airplane_anio, airplane, ammobox, animnode, car_road, car, carnew, cart_push, cart_skids, cement_ducts, distancesign@30, distancesign@50"),
        (Prop, "distancesign@70, distancesign@90, distancesign@110, distancesign@130, concrete_support, concrete_supportnew, container_lift 1, container_lift"),
        (Prop, "container_wheel_1, container_wheel, container, Crosspuppet_01, Crosspuppet_02@CriticalDamage, forklift, hang_target_backup, iron_beam, mover2, mover3"),
        (Prop, "obstacle_cardbord, obstacle_wooden_f, obstacle_wooden_f1, obstacle_wooden_f2, obstacle_wooden_f3, obstacle_wooden, obstacle1, platform_rail3"),
        (Prop, "platform, pole_balance, pole_horizontal, pole_horizontal2, pole_horizontal3, pole_rack, pole_rack2, pole_rack3, pole_rail3, pole_rail3new"),
        (Prop, "pole_rectangle, pole_rectangle2, pole_single, pole_snake, pole_swing, pole_t, pole_t2, pole_triangle, pole_windmill_L, pole_windmill, quadcopter"),
        (Prop, "railbeam, railcar_endwise, railcar, railplatform, railpole_endwise, railpole, railvan, railway_endwise, railway_endwise2, railway_transverse"),
        (Prop, "roadblock_1, roadblock_c, roadblock, shelf, stand_stop, stone, stoneroadblocks, Stoneroadblocks, table, target_dummy_base, target_stop_plank"),
        (Prop, "target_stop_plank2, target_stop_rope, target_stop_rope1, target_stop_rope2, target_stop_small_pole1, target_stop, target_wellcover_rope1, tower"),
        (Prop, "trashcan, trashcan2, truck, turntable, u_support, vehicle, well_cover, Wireroll, wood_shelf, zhijia"));

    /// <summary>None for a model that nobody has sorted. Names count as they are spelled.</summary>
    public static int? GroupOf(string model) => Groups.TryGetValue(model, out int group) ? group : null;

    /// <summary>
    /// Runs inside the static initializer, so an exception here makes the class unusable: GroupOf
    /// then throws for any model.
    /// </summary>
    private static Dictionary<string, int> Read(params ReadOnlySpan<(int Group, string Models)> lines)
    {
        Dictionary<string, int> all = [];
        // Names are cut at a comma followed by one space. With the space left out, two names would
        // become one key and neither would be found. Add throws on a repeated name instead of
        // letting the later group win.
        foreach (var (group, models) in lines)
            foreach (string model in models.Split(", "))
                all.Add(model, group);
        return all;
    }
}
