using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;

namespace Windage.DevTools.Scenes;

/// <summary>Three brutes come; after four seconds the one with the hornets' nest is wounded, and the other two hurry.</summary>
[TestScene("Bees/hornets", Settles = 6)]
public sealed class HornetScene : Component
{
    private const int Level = 9425;

    private TargetManager targets = null!;
    private SceneObject eye = null!;
    private float strikesAt;

    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        Resources.Load<Template>("Scenes/Bake_DesertGhostTown_2 fog")!.Instantiate(Object);
        eye = new("Eye", Object) { Tag = "MainCamera" };
        eye.Add<Camera>().FieldOfView = 34;
        TableData tables = DataManager.Instance.csvData;
        tables.Level.Add(Level, new LevelDefine { ID = Level, hpCoefficient = 1 });
        for (int i = 0; i < 3; i++)
        {
            tables.TargetData.Add(Level * 100 + i, new TargetDataDefine
            {
                ID = Level * 100 + i, ResourceName = i == 0 ? "brute_hornets" : "brute", Type = 6, Attrib = (int)TargetAttribs.DeadNextRound, Life = 1500, Value = 100, MoveSpeed = 1.5f - 0.25f * i, RouteType = 1,
                Position = "0,0,0", Rotation = "0,0,0", SelfScale = "1,1,1",
            });
            tables.TargetGroup.Add(Level * 100 + i, new TargetGroupDefine { ID = Level * 100 + i, GroupID = Level, TargetID = Level * 100 + i });
        }
        Global.currLevel = Level;
        targets = new TargetManager(null);
        targets.load(Level, "", null, ShadowType.REALTIME);
        targets.showRoundTarget(0);
        strikesAt = Time.Now + 4;
    }

    protected override void Tick()
    {
        Vector3 carrier = targets.targets[0].m_objShape.Position;
        eye.Position = carrier + new Vector3(-22, 16, -52);
        eye.LookAt(carrier + new Vector3(0, 9, 0));
        if (Time.Now < strikesAt)
            return;
        strikesAt = float.PositiveInfinity;
        StruckScenes.Strike(targets.targets[0], eye.Position);
    }
}
