using System.Collections;

namespace Windage.DevTools.Scenes;

/// <summary>A thing to shoot at as battles build it, struck again and again until it breaks, and then there is a new one.</summary>
[TestSceneFamily("Struck", Settles = 2.2f)]
public sealed class StruckScenes : Component, ITestSceneFamily
{
    private const string Folder = "Prefabs/Targets/Normal/";
    private const int Away = 60;

    public static IEnumerable<string> Names => Resources.Content.NamesIn("templates", ".xml")
        .Where(static n => n.StartsWith(Folder, StringComparison.OrdinalIgnoreCase)).Select(static n => n[Folder.Length..]);

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        Camera eye = Studio.Outdoors(Object, new Vector3(0, 2.5f, Away), 6);
        StartRoutine(Show(StagedLevel.Write(new LevelDefine { fov = 50 }, StagedLevel.Thing(Chosen, Away, turn: 180)), eye.Object));
    }

    private IEnumerator Show(int level, SceneObject eye)
    {
        while (true)
        {
            TargetManager targets = StagedLevel.Build(level);
            TargetObject target = targets.targets[0];
            yield return Wait.Seconds(1);
            // From its last zone to the first, which mostly ends it.
            for (int zone = (target.targetCtrl?.colliders.Count ?? 0) - 1; zone >= 0 && !target.s_isDead; zone--)
            {
                Strike(target, eye.Position, zone);
                yield return Wait.Seconds(1);
            }
            yield return Wait.Seconds(5);
            target.m_objShape.Destroy();
            targets.ClearAll();
        }
    }

    /// <summary>A hit in one of its zones.</summary>
    internal static void Strike(TargetObject target, Vector3 from, int index = 0)
    {
        if (target.targetCtrl?.colliders is not { } zones || index >= zones.Count || !zones[index].collider.IsRunning)
            return;
        StagedLevel.Strike(target, zones[index].collider, from, zones[index].score > 0 ? 100 : 0);
    }
}
