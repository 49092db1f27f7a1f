/*
 * Sets up the land of each level in a world of its own and asks the ground there whether animals
 * can walk to their escape points and along their routes. Run groups the levels by scene, so each
 * scene is built once for all its levels, and hands each level to Check, which needs only the
 * tables and a ground.
 */
using Windage.Engine.Navigation;

namespace Windage.Config.Tables;

/// <summary>Whether the animals of each level can walk to where its rows send them: an escape point behind water keeps a herd for ever.</summary>
public static class WayRules
{
    public static void Run(TableSources sources)
    {
        TableData tables = sources.Tables;
        // Remembered before the new world is made, so that it can be entered again at the end.
        World? outside = World.Exists ? World.Current : null;
        World fields = new(seed: 1);
        foreach (var levels in tables.Level.GroupBy(level => SceneOf(tables, level)))
        {
            if (levels.Key is not { } scene || Resources.Load<Template>($"Scenes/{scene}") is not { } template)
                continue;
            SceneObject field = template.Instantiate();
            if (Ground.Current is { } ground)
                foreach (LevelDefine level in levels)
                    Check(sources, level, ground);
            // Each field is gone before the next is built, as Ground.Current is asked anew for
            // each.
            field.DestroyNow();
        }
        fields.Dispose();
        outside?.Enter();
    }

    private static string? SceneOf(TableData tables, LevelDefine level) =>
        tables.GetFieldDataByID(tables.GetChallengeDataByID(level.ID)?.FieldID ?? 0) is { } field ? tables.GetFieldShapeDataByID(field.FieldShapeID)?.ResourceName : null;

    /// <summary>One level on its land.</summary>
    public static void Check(TableSources sources, LevelDefine level, Ground ground)
    {
        TableData tables = sources.Tables;
        // Each ID must have its row in TargetData, as the next step reads the row unchecked.
        IEnumerable<int> ids = level.gameType == (int)GameType.Animal ? level.assignBeast : tables.TargetGroup.Where(row => row.GroupID == level.ID).Select(static row => row.TargetID);
        // Birds fly, and those that sit will.
        List<TargetDataDefine> animals = [.. ids.Select(id => tables.GetTargetDataByID(id)!).Where(static row => row.Type > 0 && row.BirdID == 0)];
        // Find stops at the first animal that is cut off, so a point is reported once however many
        // can't reach it.
        foreach (string text in level.escapePointList)
            if (animals.Find(row => !ground.CanReach(Utils.ToVector3(row.Position), Utils.ToVector3(text))) is { } cut)
                sources.Complain(level, nameof(level.escapePointList), $"holds '{text}', where target {cut.ID} can't walk to");
        foreach (int id in level.useRouteList)
        {
            RouteDefine route = tables.GetRouteByID(id)!;
            // Points are measured from the first, not from the one before. An empty list never
            // gets to pointList[0].
            foreach (string text in route.pointList)
                if (!ground.CanReach(Utils.ToVector3(route.pointList[0]), Utils.ToVector3(text)))
                    sources.Complain(route, nameof(route.pointList), $"holds '{text}', which can't be walked to from the first in level {level.ID}");
        }
    }
}
