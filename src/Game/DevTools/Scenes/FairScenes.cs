/*
 * Shows one reaction of the performer again and again. OnStart writes a level with her and her
 * apple once, and Show builds fresh targets from it each round, so that lives and apple start
 * anew. Chosen decides whether she is cheered on, left to stroll or struck, and after a wait
 * everything built for the round is cleared away.
 */
using System.Collections;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>The performer with the apple on her head, built as battles build her: cheered on, shielded, struck once too often.</summary>
[TestSceneFamily("Fair", Settles = 1.5f)]
public sealed class FairScenes : Component, ITestSceneFamily
{
    private const int Away = 70;

    private SceneObject eye = null!;

    public static IEnumerable<string> Names => ["applause", "apple", "shield", "faint", "bees", "stroll"];

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        bool strolls = Chosen == "stroll";
        // She refers to the apple by the number Add returns for its row. Life is 1 for "faint",
        // where she is struck once, and 3 for the others.
        TargetDataDefine she = StagedLevel.Thing(strolls ? "Woman_Warrior#stroll#1" : "Woman_Warrior", Away, turn: 180);
        (she.Life, she.fakeTarget, she.Child, she.cNode) = (Chosen == "faint" ? 1 : 3, 1, $"{StagedLevel.Add(StagedLevel.Thing("apple"))}", "apple");
        (she.CtrlAniFileName, she.CtrlAniSpeed) = (strolls ? "stroll" : "", 1);
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        eye = new("Eye", Object) { Tag = "MainCamera" };
        // The eye stays where it is put here, so a stroll gets a wide view of 45 degrees and the
        // rest a close one of 17.
        eye.Add<Camera>().FieldOfView = strolls ? 45 : 17;
        Vector3 stands = field.At(0, Away);
        eye.Position = stands + new Vector3(-9, 17, -42);
        eye.LookAt(stands + new Vector3(0, 5f, 0));
        StartRoutine(Show(StagedLevel.Write(new LevelDefine { fov = 50 }, she)));
    }

    private IEnumerator Show(int level)
    {
        while (true)
        {
            TargetManager targets = StagedLevel.Build(level);
            // Relies on Build listing her first and the apple second.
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
                case "shield":
                    // The second slip takes the last segment and breaks the shield.
                    StruckScenes.Strike(she, eye.Position);
                    yield return Wait.Seconds(2.5f);
                    StruckScenes.Strike(she, eye.Position);
                    break;
                // Among the offered names only "faint" comes here.
                default:
                    StruckScenes.Strike(she, eye.Position);
                    break;
            }
            // The actions above only start a reaction, so this is its time to play out. A stroll
            // has 20 + 5 = 25 s in all.
            yield return Wait.Seconds(Chosen == "faint" ? 9 : 5);
            // Both must go before the loop builds the level again, or the next performer would
            // join the old one.
            she.m_objShape.Destroy();
            targets.ClearAll();
        }
    }
}
