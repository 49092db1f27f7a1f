using System.Collections;

namespace Windage.DevTools.Scenes;

/// <summary>
/// How targets can take hold of the aim: it sweeps over a meadow, slows down by each of them and is drawn to its middle, then swings back. The ways to
/// do it take turns.
/// </summary>
[TestScene("Aid/Aim help", Settles = 1)]
public sealed class EaseAimTest : Component
{
    /// <summary>Degrees from the middle to either side, and a second; from then on it is held where it passes a target within so many units.</summary>
    private const float Side = 13, Speed = 9, Radius = 3, Clamp = 3;

    /// <summary>Of its speed by a target, and how soon it finds its middle.</summary>
    private const float Held = 0.25f, Pull = 2;

    private AimController aim = null!;
    private Label said = null!;

    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        StartedGame.LoadTables();
        Studio.Lawn(Object);
        SceneObject view = new("View", Object) { Position = new Vector3(0, 8, 0) }, eye = new("Eye", view) { Tag = "MainCamera" };
        eye.Add(new Camera { FieldOfView = 34, Clear = ClearMode.Sky, Background = new Color(0.60f, 0.76f, 0.87f) });
        foreach (Vector3 arm in (Vector3[])[new(0.1f, 0.006f, 0.001f), new(0.006f, 0.1f, 0.001f)])
            new SceneObject("Cross", eye) { LocalPosition = new Vector3(0, 0, 2) }.Add<ModelRenderer>().Model = StandInBox.Make(arm, default, new Color(0.9f, 0.2f, 0.15f));
        aim = view.Add(new AimController { m_aimTrans = eye, m_parentTrans = view });
        (aim.eye, aim.targetMgr) = (eye, StagedLevel.Build(StagedLevel.Write(new LevelDefine(), Deer(-22, 150), Deer(-4, 130), Deer(20, 160))));
        aim.Init(new(-Side, Side), new(-Side, Side), new BattlePlayerInfo(), [], []);
        said = Studio.Buttons(Object);
        foreach (float distance in (ReadOnlySpan<float>)[0.1f, 0.25f, 0.5f, 0.75f, 1])
            Log.Info($"distance ={distance}={AimParamMgr.getParam(AimParamType.InOutCubic).getRadio(0.5f, 2, 1, 1, distance)}");
        StartRoutine(Sweep());
    }

    private static TargetDataDefine Deer(float aside, float away) => new()
    {
        ResourceName = "deer", Type = 1, Attrib = 2, Life = 60, Position = FormattableString.Invariant($"{aside},0,{away}"), Rotation = "0,90,0", Describe = 61001,
    };

    private IEnumerator Sweep()
    {
        for (int turn = 0; ; turn++)
        {
            AimParamType way = (AimParamType)(turn % 2);
            Vector3 at = new(1.5f, -Side, 0);
            while (at.Y < Side)
            {
                AimController.TargetPlan_Projection found = aim.findMiniProjection(cal: true);
                float free = AimParamMgr.getParam(way).getRadio(Held, 1, Clamp, Radius, found.min_distance);
                at.Y += Speed * free * Time.Delta;
                at.X += aim.autoAiming(found).X * (1 - free) * Pull * Time.Delta;
                aim.m_parentTrans.LocalEuler = at;
                said.Text = $"{way}   speed {free:P0}";
                yield return null;
            }
            aim.OnLerpReset();
            yield return Wait.Seconds(1);
        }
    }
}
