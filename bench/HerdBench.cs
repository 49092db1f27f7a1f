/*
 * Times the frames of a small herd with no window open: table rows are written by hand, a
 * TargetManager builds twelve animals from them, and the local Step drives the world. Step first
 * runs as a long warm-up and is then handed to Steps, which times it in tens and counts the bytes.
 * Both runs share one step counter, so the rhythm of alarms goes on unbroken. As an iterator, the
 * method keeps its world until the caller has taken the last figure.
 */
using System.Numerics;
using Windage.Battle.Targets;
using Windage.Config.Rows;
using Windage.Config.Tables;
using Windage.Config;
using Windage.Core.Messaging;
using Windage.Core.Pools;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;
using Windage.Engine.Scene;
using Windage.Services.StartUp;

namespace Windage.Bench;

/// <summary>Twelve animals of a battle that live their lives in a valley, all of them looked at; now and then one is frightened.</summary>
internal static class HerdBench
{
    private const int Level = 999;

    public static IEnumerable<Figure> Measure()
    {
        using World world = new(seed: 1);
        SceneObject place = new("Field") { Active = false };
        Field field = place.Add(new Field { Place = "Valley" });
        place.Active = true;
        place.Add<ObjectPool>();
        new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>();
        TableData tables = DataManager.Instance.csvData;
        tables.Level.Add(Level, new LevelDefine { ID = Level, hpCoefficient = 1 });
        string[] kinds = ["deer", "boar", "wolf", "bear"];
        for (int i = 1; i <= 12; i++)
        {
            // Puts the animals in rows of four: i = 6 gives x = 2 * 30 - 45 = 15 and z = 90 + 1 *
            // 30 = 120.
            Vector3 at = field.At(i % 4 * 30 - 45, 90 + i / 4 * 30);
            tables.TargetData.Add(i, new TargetDataDefine
            {
                ID = i, ResourceName = kinds[i % 4], Type = 1, Attrib = 2, Life = 100, MoveSpeed = 1, EscapeWeight = 1, ReturnWeight = 100,
                Position = FormattableString.Invariant($"{at.X},{at.Y},{at.Z}"), Rotation = "0,0,0", SelfScale = "1,1,1",
            });
            tables.TargetGroup.Add(i, new TargetGroupDefine { ID = i, GroupID = Level, TargetID = i });
        }
        Global.currLevel = Level;
        Battle.Flow.BattleDataSource.Instance.escapePointDataArray = [new(field.At(-130, 190)), new(field.At(130, 200)), new(field.At(20, 290))];
        TargetManager targets = new(null);
        targets.load(Level, "", null, ShadowType.REALTIME);
        targets.showRoundTarget(0);
        EventBus.Broadcast("CameraAnimationEnd");
        List<ModelRenderer> bodies = [.. targets.targets.Select(t => t.m_objShape.GetInChildren<ModelRenderer>()!)];

        int steps = 0;
        // Until each has once shown whatever it can do.
        Step(40_000);
        // The 3600 steps make 360 timings, so the 0.5 share is entry 180 of the sorted list and
        // the 0.99 share entry 356.
        Steps measured = new(3600, Step);
        yield return new Figure("herd.ms", measured.At(0.5), "ms a frame", 0.5);
        yield return new Figure("herd.worst", measured.At(0.99), "ms a frame", 2);
        yield return new Figure("herd.bytes", measured.BytesEach, "a frame", 0);

        void Step(int count)
        {
            for (int i = 0; i < count; i++)
            {
                // Every 600th step alarms the next animal in the list: step 600 picks index 1,
                // step 7200 index 0. Six alarms fall into the measured part.
                if (steps++ % 600 == 599)
                    targets.targets[steps / 600 % 12].normalBehavior!.Alert();
                world.Step();
                foreach (ModelRenderer body in bodies)
                    _ = body.BonePoses;
            }
        }
    }
}
