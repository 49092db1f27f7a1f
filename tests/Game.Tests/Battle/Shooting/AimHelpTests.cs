/*
 * Checks the help that aiming gets: how strongly it holds near a target, which target it picks,
 * how a push runs out and how the view swings back. Take puts a weapon into the player's hands,
 * and its prepare step places targets before that. One test makes an aim controller of its own,
 * without a player, to see the push alone.
 */
using Windage.Engine.Input;

namespace Windage.Tests.Battle.Shooting;

public sealed class AimHelpTests : ShootingTest
{
    /// <summary>
    /// With a radius of 10 the hold rises from 0.2 to 1. Linear begins at one radius and ends at
    /// three, so distance 20 is halfway and gives 0.6. InOutCubic begins at zero, so its half is at
    /// 15. Beyond the end it stays at 1.
    /// </summary>
    [Theory]
    [InlineData(AimParamType.Linear, 0.5f, 0.2f)]
    [InlineData(AimParamType.Linear, 2, 0.6f)]
    [InlineData(AimParamType.Linear, 9, 1)]
    [InlineData(AimParamType.InOutCubic, 0, 0.2f)]
    [InlineData(AimParamType.InOutCubic, 1.5f, 0.6f)]
    [InlineData(AimParamType.InOutCubic, 9, 1)]
    public void TheHoldGrowsWithTheDistance(AimParamType type, float radii, float expected) =>
        Assert.Equal(expected, AimParamMgr.getParam(type).getRadio(0.2f, 1, 3, 10, radii * 10), 0.0001f);

    [Fact]
    public void TheNearestTargetThatNothingHidesIsFoundAndTheWayToItKnown()
    {
        TargetObject left = null!, right = null!;
        // Seen from the start, the left one is about 11 degrees off and the right one about 17, so
        // the left is nearer.
        Take(34, prepare: range => (left, right) = (range.Place(101, new Vector3(-30, 0, 150)), range.Place(101, new Vector3(45, 0, 150))));
        AimController aim = Shooter.aimCtrl;
        AimController.TargetPlan_Projection found = aim.findMiniProjection(cal: true);
        Assert.Same(left, found.nearTarObj);
        Vector3 turn = aim.autoAiming(found);
        // The turn to the left is negative: the arctangent of 30/150 is 11.3 degrees.
        Assert.InRange(turn.Y, -13, -9);

        // Stands halfway on the line to the left target and leaves the right one in sight.
        new SceneObject("Rock") { Layer = Layers.Number("Ground"), Position = new Vector3(-15, 8, 75) }.Add(new BoxCollider { Size = new Vector3(14, 30, 4) });
        World.Step();
        Assert.Same(right, aim.findMiniProjection(cal: true).nearTarObj);
        Assert.Same(right, aim.findMiniProjection(cal: false).nearTarObj);
    }

    [Fact]
    public void WithoutAPlayerTheAimIsPushedAndRunsOut()
    {
        Take(34);
        // The aim turns m_parentTrans, so it is given an object above it.
        AimController aim = new SceneObject("Aim", new SceneObject("View")).Add<AimController>();
        aim.BeginTouch();
        aim.OnAim();
        Touch(TouchPhase.Began);
        Touch(TouchPhase.Moved, new Vector2(30, 0));
        float pushed = aim.m_parentTrans.LocalEuler.Y;
        World.Run(1);
        float turned = aim.m_parentTrans.LocalEuler.Y;
        World.Run(1);
        // The push turns the view further in the second second, but less than in the first.
        float runsOut = aim.m_parentTrans.LocalEuler.Y - turned;
        Assert.True(pushed > 0 && turned > pushed && runsOut > 0 && runsOut < turned - pushed, $"{pushed}, {turned}, {runsOut}");
    }

    [Fact]
    public void TheViewSwingsBackTheShortWay()
    {
        Take(34);
        SceneObject view = Shooter.aimCtrl.m_parentTrans;
        // 350 degrees is 10 short of a full turn, so the way back leads up through -9 to -1 and
        // not down through 180.
        view.LocalEuler = new Vector3(0, 350, 0);
        Shooter.aimCtrl.OnLerpReset();
        World.Run(0.1f);
        Assert.InRange(Angles.Signed(view.LocalEuler.Y), -9, -1);
        World.Run(0.2f);
        Assert.Equal(0, Angles.Signed(view.LocalEuler.Y), 0.001f);
    }
}
