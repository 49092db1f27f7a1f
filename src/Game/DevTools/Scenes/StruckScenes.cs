using System.Collections;
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Physics;
using Windage.Engine.Rendering;

namespace Windage.DevTools.Scenes;

/// <summary>A thing to shoot at as battles build it, struck again and again until it breaks, and then there is a new one.</summary>
[TestSceneFamily("Struck", Settles = 2.2f)]
public sealed class StruckScenes : Component, ITestSceneFamily
{
    private const string Folder = "Prefabs/Targets/Normal/";
    private const int Level = 9000, Away = 60;

    private TargetManager targets = null!;

    public static IEnumerable<string> Names => Resources.Content.NamesIn("templates", ".xml")
        .Where(static n => n.StartsWith(Folder, StringComparison.OrdinalIgnoreCase)).Select(static n => n[Folder.Length..]);

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        TableData tables = DataManager.Instance.csvData;
        // Rows of its own for each scene: another one may have been open before.
        int id = Level + Names.ToList().IndexOf(Chosen);
        tables.Level.Add(id, new LevelDefine { ID = id, hpCoefficient = 1, fov = 50 });
        tables.TargetGroup.Add(id, new TargetGroupDefine { ID = id, GroupID = id, TargetID = id });
        tables.TargetData.Add(id, new TargetDataDefine
        {
            ID = id, ResourceName = Chosen, Type = -1, Attrib = (int)TargetAttribs.DeadNextRound, Life = 1, Scale = 1, TargetPos = [0, 0, Away], TargetRot = [0, 180, 0],
        });
        Global.currLevel = id;
        Camera eye = Studio.Outdoors(Object, new Vector3(0, 2.5f, Away), 6);
        StartRoutine(Show(id, eye.Object));
    }

    private IEnumerator Show(int level, SceneObject eye)
    {
        while (true)
        {
            targets = new TargetManager(null);
            targets.load(level, "", null, ShadowType.REALTIME);
            targets.showRoundTarget(0);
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

    /// <summary>A hit in one of its zones, as the shooter's search would find it.</summary>
    internal static void Strike(TargetObject target, Vector3 from, int index = 0)
    {
        if (target.targetCtrl?.colliders is not { } zones || index >= zones.Count || !zones[index].collider.IsRunning)
            return;
        TargetColliderEntity zone = zones[index];
        Collider collider = zone.collider;
        Vector3 at = collider.Bounds.Center, way = Vector3.Normalize(at - from);
        ShootData shot = ShootData.GetData(from, at, at, default, 0, EnvMaterials.None, HitObjectType.Target, 0);
        ShootResult hit = ShootResult.GetData(target.ID, way, at, 0, -1, zone.score, collider, new Vector2(0.5f, 0), zone.location);
        shot.listResults.Add(hit);
        target.MultiOnCollider(shot, hit, 0, zone.score > 0 ? 100 : 0);
    }
}
