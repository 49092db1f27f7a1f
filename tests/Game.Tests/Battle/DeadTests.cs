/*
 * Checks how walking targets follow a route to the player, keep apart, stand still when paused and
 * lose limbs. Raise builds the field with its route nodes first and only then begins the battle,
 * so that the walkers find a way to go. Progress is read from Z, which falls from 120 to 20 as
 * they come nearer. World.Run moves the time on between the checks.
 */
namespace Windage.Tests.Battle;

/// <summary>The walking dead: their way to the player, and what shots do to them.</summary>
public sealed class DeadTests : TargetTest
{
    private static readonly Vector3[] Way = [new(0, 0, 120), new(20, 0, 80), new(0, 0, 20)];

    private static TargetDataDefine Zombie(int id, float wait = 0)
    {
        // Placed far off the route, so that finding it at the first node shows that the route, not
        // the row, decides where it starts.
        TargetDataDefine row = Animal(id, new Vector3(300, 0, 300), "zombie");
        (row.Type, row.MoveSpeed, row.CtrlAniStartDelay) = (6, 4, wait);
        return row;
    }

    private TargetObject Raise(float wait = 0) => Raise(Zombie(1, wait))[0];

    private List<TargetObject> Raise(params TargetDataDefine[] rows)
    {
        // The nesting is field, routes root, one way and its nodes; the plugin is handed the root,
        // and the nodes are added in walking order.
        SceneObject field = new("GoField"), ways = new("EnemyRoutesRoot", field), way = new("way", ways);
        foreach (Vector3 place in Way)
            new SceneObject("node", way).Position = place;
        field.Add(new FactoryPlugin { EnemyRoutesRoot = ways });
        return Begin(rows);
    }

    [Fact]
    public void ItWalksItsWayAndStrikesBeforeThePlayer()
    {
        TargetObject zombie = Raise();
        Assert.InRange(Vector3.Distance(zombie.getWorldPos(), Way[0]), 0, 5);
        World.Run(4);
        Assert.InRange(zombie.getWorldPos().Z, 25, 115);
        Assert.Equal(FailReason.None, BattleDataSource.Instance.failReason);
        // The whole way is about 108 long (44.7 + 63.2) and has to be covered within 19 seconds in
        // all.
        World.Run(15);
        Assert.InRange(Vector3.Distance(zombie.getWorldPos(), Way[2]), 0, 5);
        Assert.Equal((zombie, FailReason.Death), (NormalAnimatorController.Attacker, BattleDataSource.Instance.failReason));
    }

    [Fact]
    public void NobodyWalksThroughAnother()
    {
        TargetDataDefine[] rows = [Zombie(1), Zombie(2, wait: 2), Zombie(3, wait: 4), Zombie(4, wait: 6)];
        // Speeds are 2.4, 3.3, 4.2 and 5.1, so each one that sets out later is faster and would
        // run into those ahead.
        foreach (TargetDataDefine row in rows)
            row.MoveSpeed = 1.5f + row.ID * 0.9f;
        List<TargetObject> dead = Raise(rows);
        float nearest = float.MaxValue;
        for (int i = 0; i < 120; i++)
        {
            World.Run(0.1f);
            // Comparing ids takes each pair once. Distances count only from about the seventh
            // second, when the last walker, delayed by 6, has been under way for a second.
            foreach (TargetObject one in dead)
                foreach (TargetObject other in dead)
                    if (one.ID < other.ID && rows.All(row => i * 0.1f > row.CtrlAniStartDelay + 1))
                        nearest = Math.Min(nearest, Vector3.Distance(one.getWorldPos(), other.getWorldPos()));
        }
        // The upper bound also fails the test if no pair was ever measured, as the value would
        // still be the largest float.
        Assert.InRange(nearest, 2, 30);
    }

    [Fact]
    public void APauseBeforeItSetsOutOrOnItsWayOnlyHoldsIt()
    {
        TargetObject zombie = Raise(wait: 1);
        // It is still within its one second of delay here, so this pause holds the start itself
        // and not the walk.
        zombie.Pause();
        World.Run(2);
        Vector3 start = zombie.getWorldPos();
        zombie.Play();
        World.Run(2);
        Vector3 held = zombie.getWorldPos();
        Assert.True(held.Z < start.Z - 5);
        zombie.Pause();
        World.Run(2);
        Assert.Equal(0, Vector3.Distance(held, zombie.getWorldPos()), 0.3f);
        zombie.Play();
        World.Run(1);
        Assert.True(zombie.getWorldPos().Z < held.Z - 3);
    }

    [Fact]
    public void AnArmComesOffAndItComesOnUntilTheHeadGoes()
    {
        TargetObject zombie = Raise();
        World.Run(1);
        LooseLimbs limbs = zombie.m_objShape.GetInChildren<LooseLimbs>()!;
        Collider arm = zombie.m_objShape.FindDeep("arm")!.Require<Collider>();
        // Read before the shot, because the lost limb is looked up by the bone that the arm hangs
        // on.
        string bone = arm.Object.Require<Engine.Animation.BoneMount>().Bone;
        Shoot(zombie, "arm", 30);
        Assert.Equal((false, true, false), (zombie.s_isDead, limbs.HasLost(bone), arm.Object.ActiveInTree));
        float struckAt = zombie.getWorldPos().Z;
        World.Run(2.5f);
        Assert.True(zombie.getWorldPos().Z < struckAt - 5);
        Assert.Null(zombie.normalBehavior!.BestView);
        Shoot(zombie, "head", 60);
        Assert.Equal((true, true), (zombie.s_isDead, limbs.HasLost("head")));
        // Thrown back by the shot, it neither walks on nor strikes.
        float died = zombie.getWorldPos().Z;
        World.Run(3);
        Assert.InRange(zombie.getWorldPos().Z, died, died + 8);
        // A dot product below 0.6 either way keeps the view at least about 53 degrees off the line
        // of the head.
        Assert.True(zombie.normalBehavior.BestView is { } best && MathF.Abs(Vector3.Dot(best.From, Vector3.Normalize(best.Head))) < 0.6f, "one sees it from its side");
        World.Run(8);
        Assert.False(zombie.m_objShape.Active);
    }
}
