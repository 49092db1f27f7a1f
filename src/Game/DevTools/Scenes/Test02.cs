/*
 * Builds a level with a single deer in memory and lets taps strike it. Tick casts a ray through
 * the tapped point, FindPart picks the nearest part that scores, and StagedLevel.Strike deals it
 * the current damage. LateTick shifts the camera by as much as the deer has moved. ResetFunction
 * replaces the target manager, and Deer reads through it afresh, so OnStart has to run first.
 */
using Windage.Engine.Input;

namespace Windage.DevTools.Scenes;

/// <summary>A deer by hand: a shot strikes whatever part of it is tapped. Its buttons make it stagger, frighten it, let the next shots kill, and bring a fresh one.</summary>
[TestScene("Service/Wounds")]
public sealed class Test02 : Component
{
    private const int Wound = 5, Deadly = 1000;

    private readonly List<Hit> hits = [];
    private TargetManager? targets;
    private Camera eye = null!;
    private Label line = null!;
    /// <summary>
    /// The deer's position that the camera has already been moved for.
    /// </summary>
    private Vector3 seen;
    private int damage = Wound;

    private TargetObject Deer => targets!.targets[0];

    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        StartedGame.LoadTables();
        eye = Studio.Outdoors(Object, new Vector3(0, 3, 0), 22);
        line = Studio.Buttons(Object, ("HIT", () => Deer.normalBehavior!.Hit(Vector2.One)), ("ALERT", () => Deer.normalBehavior!.Alert()), ("WOUND OR KILL", Change), ("RESET", ResetFunction));
        ResetFunction();
    }

    private void ResetFunction()
    {
        // Takes back all the following so far, so that the camera stands at its first place again
        // and LateTick can add the new deer's whole position.
        eye.Object.Position -= seen;
        seen = default;
        targets?.targets[0].m_objShape.Destroy();
        targets?.ClearAll();
        BattleDataSource.Instance.escapePointDataArray = [new(new Vector3(-160, 0, 90)), new(new Vector3(160, 0, 90))];
        targets = StagedLevel.Build(StagedLevel.Write(new LevelDefine(), new TargetDataDefine
        {
            ResourceName = "deer", Type = 1, Attrib = (int)TargetAttribs.DeadNextRound, Life = 60, Rotation = "0,90,0", EscapeWeight = 1, MoveSpeed = 1,
            hitPower = 1, deadPower = 1, deadGlobalPower = 0.3f, runDeadGlobalPower = 0.3f,
        }));
        line.Text = "Tap the deer";
    }

    private void Change()
    {
        damage = damage == Wound ? Deadly : Wound;
        line.Text = damage == Wound ? "Shots wound" : "Shots kill";
    }

    protected override void Tick()
    {
        if (Touches.Count > 0 && Touches.Get(0) is { Phase: TouchPhase.Began } touch && !Touches.IsOverUi() && FindPart(touch.Position) is { } part)
        {
            line.Text = $"{part.Name}, score {Deer.targetCtrl!.GetScore(part)}";
            StagedLevel.Strike(Deer, part, eye.Object.Position, damage);
        }
    }

    /// <summary>Along with what runs.</summary>
    protected override void LateTick()
    {
        Vector3 now = Deer.m_objShape.Position;
        eye.Object.Position += now - seen;
        seen = now;
    }

    private Collider? FindPart(Vector2 place)
    {
        hits.Clear();
        (Vector3 from, Vector3 way) = eye.RayThrough(place);
        Rays.CastAll(from, way, hits);
        // The ray may pass through several colliders. Nearest first, those that aren't the deer's
        // or score nothing are passed over, so a part behind them can still be struck.
        foreach (Hit hit in hits.OrderBy(static hit => hit.Distance))
            if (Deer.FindCollider(hit.Collider) && Deer.targetCtrl!.GetScore(hit.Collider) > 0)
                return hit.Collider;
        return null;
    }
}
