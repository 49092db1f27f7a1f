/*
 * Puts one or eight of the walking dead in a desert town, as told by a kind and a plot in Chosen.
 * OnStart builds the level from rows and LateTick keeps the camera on the first target. For a
 * single one, Show strikes the place the plot names, up to three times, through Strike. Walk and
 * rise are left to run without a shot.
 */
using System.Collections;

namespace Windage.DevTools.Scenes;

/// <summary>One of the walking dead in its field, close by: it comes, and is struck in one place after another.</summary>
[TestSceneFamily("Dead", Settles = 2)]
public sealed class DeadScenes : Component, ITestSceneFamily
{
    /// <summary>
    /// The order counts: a crowd takes its members from the first three kinds. Arm, head, leg and
    /// body are also the names of colliders that Strike looks for, so they can't be renamed alone.
    /// </summary>
    private static readonly string[] Kinds = ["zombie", "zombie_digger", "zombie_groom", "brute", "robber"], Plots = ["walk", "rise", "arm", "head", "leg", "body", "crowd"];

    private TargetManager targets = null!;
    private SceneObject eye = null!;

    public static IEnumerable<string> Names => from kind in Kinds from plot in Plots select $"{kind} {plot}";

    [Hidden] public string Chosen { get; set; } = "";

    private string Plot => Chosen.Split(' ')[1];

    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        Resources.Load<Template>("Scenes/Bake_DesertGhostTown_2 fog")!.Instantiate(Object);
        eye = new("Eye", Object) { Tag = "MainCamera" };
        eye.Add<Camera>().FieldOfView = 40;
        int count = Plot == "crowd" ? 8 : 1;
        // In a crowd the kinds take turns and the third argument grows by 0.7 each, from 0 to 4.9.
        // The second is 1 whenever Chosen begins with b or r, else 1 to 5 in turn for a crowd and
        // 3 for a single one.
        TargetDataDefine[] rows = [.. Enumerable.Range(0, count).Select(i =>
            StagedLevel.Comer(count > 1 ? Kinds[i % 3] : Chosen.Split(' ')[0], Chosen[0] is 'b' or 'r' ? 1 : count > 1 ? i % 5 + 1 : 3, i * 0.7f, speed: 1.5f))];
        foreach (TargetDataDefine row in rows)
            row.Life = 100;
        // The callback marks the zombie as buried while the level is being built.
        targets = StagedLevel.Build(StagedLevel.Write(new LevelDefine(), rows), built =>
        {
            if (Plot == "rise" && built.targets[0].aniPlayer is Zombie buried)
                buried.IsBuried = true;
        });
        if (count == 1)
            StartRoutine(Show());
    }

    protected override void LateTick()
    {
        SceneObject model = targets.targets[0].m_objShape;
        if (Plot == "crowd")
        {
            eye.SetPose(new Vector3(0, 8.5f, 0), Angles.FromEuler(7, 0, 0));
            return;
        }
        Vector3 at = model.Position;
        // Once the target is dead the eye stays where it was and just keeps looking at it. For a
        // brute the offset grows to (-13.6, 15.3, -40.8), so that it fits in view.
        if (!targets.targets[0].s_isDead)
            eye.Position = at + new Vector3(-8, 9, -24) * (Chosen.StartsWith("brute", StringComparison.Ordinal) ? 1.7f : 1);
        eye.LookAt(at + new Vector3(0, 4.5f, 0));
    }

    private IEnumerator Show()
    {
        TargetObject target = targets.targets[0];
        if (Plot is "walk" or "rise")
            yield break;
        yield return Wait.Seconds(2.5f);
        // Stops early when the target dies. Three hits on the arm add up to 90 against a life of
        // 100, before any weighting by place, while another place gets 100 at once.
        for (int shot = 0; shot < 3 && !target.s_isDead; shot++)
        {
            Strike(target, Plot, eye.Position, Plot == "arm" ? 30 : 100);
            yield return Wait.Seconds(1.4f);
        }
    }

    private static void Strike(TargetObject target, string place, Vector3 from, int damage)
    {
        // Several colliders can share a name, such as two arms; the active one nearest to the eye
        // is struck.
        TargetColliderEntity zone = target.targetCtrl!.colliders.Where(z => z.collider.Name == place && z.collider.Object.ActiveInTree).MinBy(z => Vector3.Distance(z.collider.Object.Position, from));
        if (zone.collider is not { } collider)
            return;
        StagedLevel.Strike(target, collider, from, damage);
    }
}
