/*
 * Measures what falling towers cost, once as bare world steps in Logic and once with drawing in
 * Pictures. Both call Build, which sets up field, camera and targets from table rows that Write
 * adds, let the scene settle, and then call Blast. Logic repeats the same fall in a new world with
 * the same seed and keeps the best value of each frame. The rows live in DataManager.Instance and
 * so outlast each world.
 */
using System.Diagnostics;
using System.Numerics;
using Windage.Battle.Targets;
using Windage.Battle.Targets.Breakables;
using Windage.Config;
using Windage.Config.Rows;
using Windage.Config.Tables;
using Windage.Core.Messaging;
using Windage.Core.Pools;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;
using Windage.Engine.Scene;
using Windage.Services.StartUp;

namespace Windage.Bench;

/// <summary>Eleven towers of a hundred blocks, twelve animals between them, and a blast in the middle that brings down all.</summary>
internal static class BlocksBench
{
    private const int Level = 998, Towers = 11, Row = 5000, Frames = 480;
    /// <summary>
    /// The order matters: Write joins these names and the blocks' IDs into two lists that match by
    /// position. Nine places in each of eleven towers make 99 blocks.
    /// </summary>
    private static readonly string[] Places = ["post1", "post2", "beam1", "post3", "post4", "beam2", "post5", "post6", "beam3"];

    public static IEnumerable<Figure> Logic()
    {
        // The same fall each time: what else the machine does then doesn't count, nor what is done once in a game.
        double[] times = [.. Enumerable.Repeat(double.MaxValue, Frames)];
        long[] bytes = [.. Enumerable.Repeat(long.MaxValue, Frames)];
        // Frame i is the same moment of the fall in each round, so the lowest of its four values
        // drops what disturbed the others. This holds only while seed, set-up and number of steps
        // stay the same.
        for (int round = 0; round < 4; round++)
        {
            using World world = new(seed: 1);
            List<ModelRenderer> bodies = Build();
            for (int i = 0; i < 120; i++)
                Step();
            for (int i = 0; i < Frames; i++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread(), began = Stopwatch.GetTimestamp();
                // Inside the measured time, so frame 0 also bears the cost of the blast itself.
                if (i == 0)
                    Blast();
                Step();
               
                times[i] = Math.Min(times[i], Stopwatch.GetElapsedTime(began).TotalMilliseconds);
                bytes[i] = Math.Min(bytes[i], GC.GetAllocatedBytesForCurrentThread() - before);
            }

            void Step()
            {
                world.Step();
                foreach (ModelRenderer body in bodies)
                    _ = body.BonePoses;
            }
        }
        // Only now may the values be sorted: until here the index was the frame. The middle one is
        // reported.
        Array.Sort(bytes);
        yield return new Figure("blocks.ms", times.Average(), "ms a frame", 2);
        yield return new Figure("blocks.worst", times.Max(), "ms a frame", 8);
        yield return new Figure("blocks.bytes", bytes[Frames / 2], "a frame", 0);
    }

    public static IEnumerable<Figure> Pictures()
    {
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        Build();
        for (int i = 0; i < 60; i++)
            window.Step();
        Blast();
        yield return new Figure("blocks.fps", BattleBench.PicturesASecond(window), "pictures", 60, MoreIsBetter: true);
    }

    /// <summary>Gives the animals.</summary>
    private static List<ModelRenderer> Build()
    {
        SceneObject place = new("Field") { Active = false };
        Field field = place.Add(new Field { Place = "Valley" });
        place.Active = true;
        place.Add<ObjectPool>();
        SceneObject eye = new("Eye") { Tag = "MainCamera", Position = field.At(0, 0) + new Vector3(0, 9, 0) };
        eye.Add<Camera>().FieldOfView = 50;
        eye.LookAt(field.At(0, 110));
        TableData tables = DataManager.Instance.csvData;
        // Later rounds find the level and reuse its rows, whose positions come from the first
        // round's field. That fits because each round builds the same place.
        if (tables.GetLevelByID(Level) is null)
            Write(tables, field);
        Global.currLevel = Level;
        Battle.Flow.BattleDataSource.Instance.escapePointDataArray = [new(field.At(-130, 190)), new(field.At(130, 200)), new(field.At(20, 290))];
        TargetManager targets = new(null);
        targets.load(Level, "", null, ShadowType.REALTIME);
        targets.showRoundTarget(0);
        EventBus.Broadcast("CameraAnimationEnd");
        return [.. targets.targets.Where(static t => t.normalBehavior).Select(static t => t.m_objShape.GetInChildren<ModelRenderer>()!)];
    }

    /// <summary>
    /// Centred on the target with ID 5000, the first tower. Build must have run, for the target is
    /// looked up in the current TargetManager.
    /// </summary>
    private static void Blast() => EventBus.Broadcast(PhysicPlayBreakCtrl.Boom, TargetManager.Instance!.targets.Find(static t => t.m_targetData.ID == Row)!.getWorldPos(), 22f, 2000f);

    private static void Write(TableData tables, Field field)
    {
        tables.Level.Add(Level, new LevelDefine { ID = Level, hpCoefficient = 1, fov = 50 });
        string[] kinds = ["timber", "brick", "beam"], animals = ["deer", "boar", "wolf", "bear"];
        // Gives timber ID 4999, brick 4998 and beam 4997. These rows get no TargetGroup entry; the
        // towers name them in Child.
        for (int i = 0; i < kinds.Length; i++)
            Add(Thing(Row - 1 - i, kinds[i], default));
        for (int i = 0; i < Towers; i++)
        {
            // Four towers to a row, 14 apart, and rows 12 apart: tower 10 stands at x 7, z 119. In
            // Child, a place that starts with b takes the beam, and posts switch between timber
            // and brick by (i + at) % 2. Tower 0 begins 4999#4998#4997, tower 1 begins
            // 4998#4999#4997.
            TargetDataDefine tower = Thing(Row + i, "tower", new Vector3((i % 4 - 1.5f) * 14, 0, 95 + i / 4 * 12));
            (tower.Child, tower.cNode) = (string.Join('#', Places.Select((p, at) => Row - 1 - (p[0] == 'b' ? 2 : (i + at) % 2))), string.Join('#', Places));
            Add(tower);
            tables.TargetGroup.Add(tower.ID, new TargetGroupDefine { ID = tower.ID, GroupID = Level, TargetID = tower.ID });
        }
        for (int i = 0; i < 12; i++)
        {
            // Three rows of four, x from -45 to 45 and z from 140 to 180. Their IDs begin at 5100,
            // clear of the towers' 5000 to 5010.
            Vector3 at = field.At(i % 4 * 30 - 45, 140 + i / 4 * 20);
            Add(new TargetDataDefine
            {
                ID = Row + 100 + i, ResourceName = animals[i % 4], Type = 1, Attrib = 2, Life = 100, MoveSpeed = 1, EscapeWeight = 1, ReturnWeight = 100,
                Position = FormattableString.Invariant($"{at.X},{at.Y},{at.Z}"), Rotation = "0,0,0", SelfScale = "1,1,1",
            });
            tables.TargetGroup.Add(Row + 100 + i, new TargetGroupDefine { ID = Row + 100 + i, GroupID = Level, TargetID = Row + 100 + i });
        }

        void Add(TargetDataDefine row) => tables.TargetData.Add(row.ID, row);
    }

    private static TargetDataDefine Thing(int id, string name, Vector3 at) =>
        new() { ID = id, ResourceName = name, Type = -1, Attrib = 2, Life = 1, Scale = 1, TargetPos = [at.X, at.Y, at.Z], TargetRot = [0, 0, 0] };
}
