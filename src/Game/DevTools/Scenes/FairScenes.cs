using System.Collections;
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>The performer with the apple on her head, built as battles build her: cheered on, shielded, struck once too often.</summary>
[TestSceneFamily("Fair", Settles = 1.5f)]
public sealed class FairScenes : Component, ITestSceneFamily
{
    private const int Level = 9100, Apple = 9101, Away = 70;

    private TargetManager targets = null!;
    private SceneObject eye = null!;

    public static IEnumerable<string> Names => ["applause", "apple", "shield", "faint", "bees", "stroll"];

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        TableData tables = DataManager.Instance.csvData;
        int id = Level + 10 * (1 + Names.ToList().IndexOf(Chosen));
        tables.Level.Add(id, new LevelDefine { ID = id, hpCoefficient = 1, fov = 50 });
        tables.TargetGroup.Add(id, new TargetGroupDefine { ID = id, GroupID = id, TargetID = id });
        tables.TargetData.Add(id, new TargetDataDefine
        {
            ID = id, ResourceName = Chosen == "stroll" ? "Woman_Warrior#stroll#1" : "Woman_Warrior", Type = -1, Attrib = (int)TargetAttribs.DeadNextRound, Life = Chosen == "faint" ? 1 : 100000, Scale = 1, fakeTarget = 1,
            TargetPos = [0, 0, Away], TargetRot = [0, 180, 0], Child = $"{Apple}", cNode = "apple",
            CtrlAniFileName = Chosen == "stroll" ? "stroll" : "", CtrlAniSpeed = 1,
        });
        if (tables.GetTargetDataByID(Apple) is null)
            tables.TargetData.Add(Apple, new TargetDataDefine
            {
                ID = Apple, ResourceName = "apple", Type = -1, Attrib = (int)TargetAttribs.DeadNextRound, Life = 1, Scale = 1, TargetPos = [0, 0, 0], TargetRot = [0, 0, 0],
            });
        Global.currLevel = id;
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        eye = new("Eye", Object) { Tag = "MainCamera" };
        eye.Add<Camera>().FieldOfView = Chosen == "stroll" ? 45 : 17;
        Vector3 stands = field.At(0, Away);
        eye.Position = stands + new Vector3(-9, 17, -42);
        eye.LookAt(stands + new Vector3(0, 5f, 0));
        StartRoutine(Show(id));
    }

    private IEnumerator Show(int level)
    {
        while (true)
        {
            targets = new TargetManager(null);
            targets.load(level, "", null, ShadowType.REALTIME);
            targets.showRoundTarget(0);
            TargetObject she = targets.targets[0], apple = targets.targets[1];
            TargetExplodEffect person = (TargetExplodEffect)she.aniPlayer!;
            yield return Wait.Seconds(2);
            switch (Chosen)
            {
                case "applause":
                    person.CongratulateClapAction();
                    yield return Wait.Seconds(4);
                    person.CongratulateAction();
                    yield return Wait.Seconds(4);
                    person.CongratulateHighAction();
                    break;
                case "apple":
                    StruckScenes.Strike(apple, eye.Position);
                    yield return Wait.Seconds(0.8f);
                    person.CongratulateHighAction();
                    break;
                case "bees":
                    person.BeeAction();
                    break;
                case "stroll":
                    yield return Wait.Seconds(20);
                    break;
                default:
                    StruckScenes.Strike(she, eye.Position);
                    break;
            }
            yield return Wait.Seconds(Chosen == "faint" ? 9 : 5);
            she.m_objShape.Destroy();
            targets.ClearAll();
        }
    }
}
