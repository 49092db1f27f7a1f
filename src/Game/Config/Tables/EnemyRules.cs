/*
 * Follows each level through its challenge entry and field to a field shape, then holds the
 * level's enemies against the scene of that shape. A level with a gap in this chain is passed
 * over, as is a target without a row or a prefab. The scripts on a prefab decide whether it is one
 * of the dead, a living enemy or of no interest here, and All walks the template trees of prefab
 * and scene alike.
 */
namespace Windage.Config.Tables;

/// <summary>The dead need ways in their field, monsters and robbers a room: without them they would stand there for ever.</summary>
internal static class EnemyRules
{
    public static void Run(TableSources sources)
    {
        TableData tables = sources.Tables;
        foreach (LevelDefine level in tables.Level)
        {
            if (tables.ChallengeData.Get(level.ID) is not { } entry || tables.FieldData.Get(entry.FieldID) is not { } place
                || tables.FieldShapeData.Get(place.FieldShapeID) is not { } shape)
                continue;
            // Loaded at the first enemy and kept for the level's other targets, so a level without
            // enemies loads no scene.
            TemplateNode? scene = null;
            foreach (int id in TableRules.TargetsOf(tables, level))
            {
                if (tables.TargetData.Get(id) is not { Type: >= 0 } target
                    || Resources.Load<Template>($"Prefabs/Targets/Animal/{target.ResourceName.Split('#')[0]}") is not { } model)
                    continue;
                bool isDead = Has(model.Root, "Zombie");
                if (!isDead && !Has(model.Root, "EnemyController") && !Has(model.Root, "EnemyCtrl"))
                    continue;
                if (level.gameType == (int)GameType.Animal)
                {
                    sources.Complain(target, nameof(target.ResourceName), $"comes for people, but level {level.ID} is a hunt, where animals graze and flee: it would stand upon the player");
                    continue;
                }
                scene ??= Resources.Load<Template>($"Scenes/{shape.ResourceName}")!.Root;
                // The living get -1, so that the test for 0 catches only the dead; a missing root
                // and one without children both give 0. With 3 children, RouteType 3 passes and 4
                // is told.
                int ways = isDead ? All(scene).FirstOrDefault(static n => n.Name == "EnemyRoutesRoot")?.Children.Count ?? 0 : -1;
                if (ways == 0)
                    sources.Complain(target, nameof(target.ResourceName), $"is one of the dead, but '{shape.ResourceName}', the field of level {level.ID}, has no EnemyRoutesRoot: it would never come");
                else if (target.RouteType > ways && isDead)
                    sources.Complain(target, nameof(target.RouteType), $"is {target.RouteType}, but '{shape.ResourceName}', the field of level {level.ID}, has {ways} ways");
                else if (!isDead && !All(scene).Any(n => n["pathType"] == $"{target.RouteType}"))
                    sources.Complain(target, nameof(target.RouteType), $"is {target.RouteType}, but no room of '{shape.ResourceName}', the field of level {level.ID}, has a way of that pathType");
            }
        }
    }

    /// <summary>
    /// Compares whole names between spaces, so a class of "ZombieHead" is no Zombie.
    /// </summary>
    private static bool Has(TemplateNode node, string component) => All(node).Any(n => n["class"]?.Split(' ').Contains(component) == true);

    private static IEnumerable<TemplateNode> All(TemplateNode node) => node.Children.SelectMany(All).Prepend(node);
}
