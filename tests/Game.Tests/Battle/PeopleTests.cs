/*
 * Checks the figures that are not to be shot: the performer with an apple on her head, and the
 * companion with his equipment. Most tests start a performer with Begin, reach her animation
 * through Of, and then hit her or ask for applause. They let time pass between these steps,
 * because the shield, the gestures and the fall each take a while and decide what the next request
 * does. The companion's test needs no round; it fills the equipment tables and loads his template
 * directly.
 */
using Windage.Modes.Mates;

namespace Windage.Tests.Battle;

/// <summary>Those among the targets who are to be spared.</summary>
public sealed class PeopleTests : TargetTest
{
    /// <summary>
    /// Child names row 2, the apple, which is in the table only where a test has added it.
    /// </summary>
    private static TargetDataDefine Performer(int life, string name = "Woman_Warrior") => new()
    {
        ID = 1, ResourceName = name, Type = -1, Attrib = (int)TargetAttribs.DeadNextRound, Life = life, Scale = 1, TargetPos = [0, 0, 60], TargetRot = [0, 180, 0], fakeTarget = 1,
        Child = "2", cNode = "apple",
    };

    /// <summary>
    /// Its own position is zero, because the one who carries it decides where it is.
    /// </summary>
    private static readonly TargetDataDefine Apple = new()
    {
        ID = 2, ResourceName = "apple", Type = -1, Attrib = (int)TargetAttribs.DeadNextRound, Life = 1, Scale = 1, TargetPos = [0, 0, 0], TargetRot = [0, 0, 0],
    };

    /// <summary>
    /// Throws if the target is moved by another kind of player than a performer's.
    /// </summary>
    private static TargetExplodEffect Of(TargetObject target) => (TargetExplodEffect)target.aniPlayer!;

    /// <summary>
    /// Counts the shields instead of asking for one, so that a second on top of the first would be
    /// noticed.
    /// </summary>
    private static int Shields(TargetObject target) => target.m_objShape.GetAllInChildren<ModelRenderer>().Count(static r => r.Object.Name == "Shield");

    [Fact]
    public void AShieldComesAndGoesOnceForHitsThatLeaveHerAlive()
    {
        TargetObject she = Begin(Performer(4))[0];
        Shoot(she, "body", 10);
        World.Run(0.2f);
        // Comes while the first shield is still up, and there must be no second. Two hits of 10
        // don't use up her life of 4, so she loses less by each than the number given.
        Shoot(she, "body", 10);
        Assert.Equal((false, 1), (she.s_isDead, Shields(she)));
        Assert.Equal(TargetExplodEffect.ObstacleAnimState.miss, Of(she).state);
        // By now the shield is gone and hitHumanField cleared, which lets the next hit bring a new
        // one.
        World.Run(2);
        Assert.Equal((0, false), (Shields(she), Of(she).hitHumanField));
        Shoot(she, "body", 10);
        World.Run(0.1f);
        Assert.Equal(1, Shields(she));
        World.Run(4);
        Assert.Equal(TargetExplodEffect.ObstacleAnimState.idle, Of(she).state);
    }

    [Fact]
    public void AGreaterJoyTakesThePlaceOfASmallerOneAndNeverTheOtherWayRound()
    {
        TargetExplodEffect she = Of(Begin(Performer(1000))[0]);
        Animator animator = she.GetAnimator()!;
        she.CongratulateAction();
        World.Run(0.1f);
        // Clapping ranks below the gesture under way and is ignored; the high one ranks above it
        // and takes over. After 4 seconds she is back at her base action.
        she.CongratulateClapAction();
        World.Run(0.1f);
        Assert.True(animator.IsIn("congratulateAction"));
        she.CongratulateHighAction();
        World.Run(0.1f);
        Assert.True(animator.IsIn("highAction"));
        World.Run(4);
        Assert.True(animator.IsIn("baseAction"));
    }

    [Fact]
    public void SheFaintsDropsHerAppleAndGetsUpAgain()
    {
        Tables.TargetData.Add(Apple.ID, Apple);
        TargetObject she = Begin(Performer(1))[0];
        TargetObject apple = Targets.targets[1];
        // Taken while she stands, as the measure for the apple now and for her getting up later.
        float head = Of(she).head!.Position.Y;
        Assert.InRange(apple.m_objShape.Position.Y, head + 0.5f, head + 2);
        // A hit on the apple's collider must be credited to the apple, not to her who carries it.
        Assert.Same(apple, Targets.foundTarget(0, apple.targetCtrl!.colliders[0].collider));
        EventBus.Broadcast<List<int>?>(PhysicPlayBreakCtrl.Open, null);
        // The broadcast alone must not shake the apple off; it is still above her head a second
        // later.
        World.Run(1);
        Assert.InRange(apple.m_objShape.Position.Y, head + 0.5f, head + 2);
        Shoot(she, "arm", 10);
        World.Run(3);
        Assert.InRange(Of(she).head!.Position.Y, 0, 2);
        Assert.InRange(apple.m_objShape.Position.Y, -0.5f, 2);
        // Asked for while she is down. She gets up to her old height, and the gesture isn't made
        // up for afterwards.
        Of(she).CongratulateHighAction();
        World.Run(5);
        Assert.Equal(head, Of(she).head!.Position.Y, 0.5f);
        Assert.False(Of(she).GetAnimator()!.IsIn("highAction"));
    }

    [Fact]
    public void WhoWalksDoesNotStopForApplause()
    {
        TargetDataDefine row = Performer(1000, "Woman_Warrior#stroll#1");
        (row.CtrlAniFileName, row.CtrlAniSpeed) = ("stroll", 1);
        TargetExplodEffect she = Of(Begin(row)[0]);
        float from = she.head!.Position.X;
        she.CongratulateHighAction();
        World.Run(2);
        // She covers 10 to 13 in 2 seconds, so the applause hasn't held up her walk.
        Assert.InRange(MathF.Abs(she.head.Position.X - from), 10, 13);
        Assert.True(she.GetAnimator()!.IsIn("baseAction"));
    }

    [Fact]
    public void ACompanionWearsWhatIsCompleteInColour()
    {
        Tables.MateEquipment.Add(1, new MateEquipmentDefine { ID = 1, maxFragmentCount = 10 });
        Tables.MateEquipment.Add(2, new MateEquipmentDefine { ID = 2, maxFragmentCount = 10 });
        // The second entry belongs to the vest and the others are piece 1, so just the vest
        // depends on piece 2.
        Tables.GameMate.Add(21, new GameMateDefine { ID = 21, equipments = [1, 2, 1, 1, 1] });
        // Ten fragments of ten complete piece 1. Piece 2 has none, so the vest wears the cartoon
        // material while the shirt has the standard one.
        Player.instance.AddEquipmentFragments(1, 10);
        Player.instance.ReleaseTempFragments(1);
        GameMateCtrl mate = Resources.Load<Template>("Prefabs/GameMate/Marshal")!.Instantiate().Require<GameMateCtrl>();
        mate.OnInit(21);
        ModelRenderer vest = mate.Object["Model/vest"].Require<ModelRenderer>();
        Assert.Equal((mate.standard, mate.cartoon), (mate.Object["Model/shirt"].Require<ModelRenderer>().Material, vest.Material));
        EventBus.Broadcast("SET_MATE_EQUIPMENT", 2, true);
        Assert.Equal(mate.standard, vest.Material);
        World.Run(0.1f);
        // The very same poses, not a copy: the vest follows the body without being animated
        // itself.
        Assert.Same(mate.body.Require<ModelRenderer>().BonePoses, vest.BonePoses);
        // The vest has less than a quarter of the whole figure's indices, so it isn't the full
        // model drawn twice.
        Assert.True(vest.Model!.Meshes.Sum(static m => m.Indices.Length) < Resources.Load<Model>("people/marshal")!.Meshes.Sum(static m => m.Indices.Length) / 4);
    }
}
