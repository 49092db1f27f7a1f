/*
 * Checks the opening show on two levels. The first tests drive OpeningOfAShow_Animal with short
 * shots of their own and compare the order in which events and callbacks are written to told. The
 * later ones fly the real camera modes on a small rig made by Stand and check where the camera is
 * at chosen moments. Shots are destroyed on the way, and some tests check that view, rig and
 * helper objects are left as they should be.
 */
namespace Windage.Tests.Battle.Field;

/// <summary>The opening show: its steps in order, what ends them, and that nothing of it outlives the battle.</summary>
public sealed class OpeningTests : GameTest
{
    /// <summary>
    /// One common log for events, callbacks and resets, so a single comparison checks both what
    /// happened and in what order.
    /// </summary>
    private readonly List<string> told = [];
    private int destroyed;

    /// <summary>
    /// Lasts exactly two seconds and does nothing but report when its view is reset and when it is
    /// destroyed.
    /// </summary>
    private sealed class Shot : CameraAnimationModeBase
    {
        public Action? Reset, Gone;
        public override float totalTime => 2;
        public override void ResetUpdateTarget() => Reset?.Invoke();
        protected override void OnStart() { }
        protected override void OnDestroyed() => Gone?.Invoke();
    }

    /// <summary>
    /// Given to the steps as a factory, so a step calls for its shot itself; the shot then reports
    /// to this test's log and counter.
    /// </summary>
    private CameraAnimationModeBase MakeShot()
    {
        Shot shot = new SceneObject("shot").Add<Shot>();
        (shot.Reset, shot.Gone) = (() => told.Add("reset"), () => destroyed++);
        return shot;
    }

    private OpeningOfAShow_Animal Show(params OpeningOfAShowStepBase[] steps)
    {
        // Listeners are in place before the show is returned, so even the event of its first Play
        // is logged.
        foreach (string message in (string[])["begin", "end"])
            EventBus.AddListener(message, () => told.Add(message));
        return new OpeningOfAShow_Animal(steps) { startEventType = "begin", endEventType = "end" };
    }

    [Fact]
    public void TwoShotsTakeThreeCallsAndTheSecondLeadsOnByItself()
    {
        OpeningOfAShow_Animal show = Show(new OpeningOfAShowStep_Ainmal02(MakeShot, () => told.Add("one")), new OpeningOfAShowStep_Ainmal03(MakeShot, () => told.Add("two")));
        EventBus.MarkAsPermanent(FieldManager.ShowPlay);
        // With this link a step that raises ShowPlay moves the show on, without a further call
        // from the test.
        EventBus.AddListener(FieldManager.ShowPlay, show.Play);
        show.Play();
        // Five times the length of the shot, yet the show must still be at its first step, which
        // waits for another Play.
        World.Run(10);
        Assert.Equal(["begin", "one"], told);
        Assert.True(BattleDataSource.Instance.isCameraAnimation);
        show.Play();
        World.Run(1.9f);
        // The second shot has 0.1 seconds to go, and the first was destroyed when the show moved
        // on.
        Assert.Equal((1, 1), (show.stepIndex, destroyed));
        World.Run(0.2f);
        Assert.Equal(["begin", "one", "two", "end"], told);
        Assert.Equal((true, 2, false), (show.isOver, destroyed, BattleDataSource.Instance.isCameraAnimation));
        // Once the show is over, neither call may add anything to the four entries.
        show.Play();
        show.Skip();
        Assert.Equal(4, told.Count);
    }

    [Fact]
    public void ASkippedShotTurnsTheViewBackAndNothingComesAfterIt()
    {
        OpeningOfAShow_Animal show = Show(new OpeningOfAShowStep_Ainmal03(MakeShot, null));
        EventBus.MarkAsPermanent(FieldManager.ShowPlay);
        // Would write "on" if the skipped shot still asked for the next step, which the last check
        // rules out.
        EventBus.AddListener(FieldManager.ShowPlay, () => told.Add("on"));
        // Nothing is running yet, so this skip must neither begin nor end the show.
        show.Skip();
        Assert.Empty(told);
        show.Play();
        show.Skip();
        World.Run(5);
        Assert.Equal(["begin", "reset", "end"], told);
    }

    [Fact]
    public void AShowThatIsCutOffByLeavingTheBattleIsOver()
    {
        OpeningOfAShow_Animal show = Show(new OpeningOfAShowStep_Ainmal03(MakeShot, null));
        show.Play();
        // Unlike Skip, this gives neither a reset nor an end event, yet the shot is destroyed and
        // the camera flag cleared.
        show.Abort();
        World.Run(5);
        Assert.Equal(["begin"], told);
        Assert.Equal((1, false), (destroyed, BattleDataSource.Instance.isCameraAnimation));
    }

    // ---- the shots themselves

    private (Camera Eye, SceneObject Rig) Stand()
    {
        // The rig turns as the shooter does, the head 8.5 above it is where the shots return to,
        // and the eye hangs below the head with no offset of its own.
        SceneObject rig = new("Rig"), head = new("Head", rig) { LocalPosition = new Vector3(0, 8.5f, 0) };
        return (new SceneObject("Eye", head) { Tag = "MainCamera" }.Add(new Camera { FieldOfView = 50 }), rig);
    }

    [Fact]
    public void AFlightGoesToTheTargetRoundItAndBackWhileTheShooterTurnsAlong()
    {
        var (eye, rig) = Stand();
        SceneObject target = new("Target") { Position = new Vector3(0, 0, 100), Euler = new Vector3(0, 142, 0) };
        CameraAnimationMode1 flight = new SceneObject("Flight").Add(new CameraAnimationMode1
        {
            startPos = new Vector3(0, 30, 0), distance = 20, startOffset = new Vector3(-5, 0, 0), endOffset = new Vector3(5, 0, 0),
            oneStageTime = 1, secondStageTime = 2, threeStageTime = 1, lookTarget = target, updateTarget = rig, endPos = eye.Object.Parent,
        });
        // Half a second more than the three stages together (1 + 2 + 1).
        Assert.Equal(4.5f, flight.totalTime);
        World.Step(2);
        Assert.Equal(30, eye.Object.Position.Y, 1f);
        World.Run(1);
        // After the first stage the camera should be at startOffset's X of -5 and, by distance, 20
        // before the target.
        Vector3 beside = eye.Object.Position - target.Position;
        Assert.Equal((-5f, -20f), (MathF.Round(beside.X), MathF.Round(beside.Z)));
        // Nearly at the end of the two seconds that lead from X -5 to 5.
        World.Run(1.9f);
        Assert.InRange(eye.Object.Position.X, 3, 5.1f);
        Assert.True(Vector3.Dot(rig.Forward, Vector3.Normalize(target.Position - eye.Object.Position)) > 0.99f, "the shooter looks where the camera looks");
        World.Run(1.5f);
        Assert.True(Vector3.Distance(eye.Object.Position, eye.Object.Parent!.Position) < 0.5f, "it comes back to the eye");

        // Turns the rig back before the shot goes; the eye is then moved by hand to show that
        // nothing drives it any more.
        flight.ResetUpdateTarget();
        flight.Object.DestroyNow();
        World.Step(2);
        Assert.Equal(Quaternion.Identity, rig.Rotation);
        eye.Object.LocalPosition = Vector3.Zero;
        World.Step(2);
        Assert.Equal(Vector3.Zero, eye.Object.LocalPosition);
    }

    [Theory, InlineData(0), InlineData(60), InlineData(180), InlineData(-90)]
    public void AnAnimalIsShownWithItsFaceHoweverItStands(float turned)
    {
        var (eye, _) = Stand();
        SceneObject target = new("Target") { Position = new Vector3(0, 0, 100), Euler = new Vector3(0, turned, 0) };
        new SceneObject("Flight").Add(new CameraAnimationMode1 { distance = 36, startOffset = new Vector3(-13, -2.5f, 0), secondStageTime = 2, lookTarget = target, endPos = eye.Object.Parent });
        World.Step(2);
        // The range keeps the camera out from behind the animal, but also at least about 18
        // degrees off a straight look into its face.
        Assert.InRange(Vector3.Dot(target.Forward, Vector3.Normalize(eye.Object.Position - target.Position)), -0.1f, 0.95f);
    }

    [Fact]
    public void AStageWithoutTimeIsLeftOut()
    {
        var (eye, _) = Stand();
        SceneObject target = new("Target") { Position = new Vector3(0, 0, 100), Euler = new Vector3(0, 180, 0) };
        // Only the second stage has a time, so two steps in the camera must already be at its
        // distance of 20.
        new SceneObject("Flight").Add(new CameraAnimationMode1 { distance = 20, secondStageTime = 2, lookTarget = target, endPos = eye.Object.Parent });
        World.Step(2);
        Assert.Equal(20, Vector3.Distance(eye.Object.Position, target.Position), 0.1f);
    }

    [Fact]
    public void TheWayBackBeginsWhereTheCameraIsAndEndsInTheEyeWithTheTargetBeforeIt()
    {
        var (eye, rig) = Stand();
        // The shot before it has turned the shooter, who carries the camera.
        rig.Euler = new Vector3(0, 120, 0);
        // Set after the turn, since the eye hangs below the rig and turning that later would carry
        // it away.
        eye.Object.Position = new Vector3(20, 5, 80);
        SceneObject target = new("Target") { Position = new Vector3(0, 0, 100), Euler = new Vector3(0, 180, 0) };
        CameraAnimationMode6 back = new SceneObject("Back").Add(new CameraAnimationMode6
        {
            oneStageTime = 2, lookTarget = target, localEndPos = new Vector3(0, 6, 0), endTrans = eye.Object.Parent, updateTarget = rig,
        });
        World.Step(3);
        Assert.Equal(0, Vector3.Distance(eye.Object.Position, new Vector3(20, 5, 80)), 1f);
        World.Run(1);
        // The shot puts a child on the target and raises it from 0 towards the 6 of localEndPos;
        // halfway through it should be near 3.
        Assert.InRange(target["lookTarget"].LocalPosition.Y, 2, 4);
        World.Run(1.2f);
        Assert.True(Vector3.Distance(eye.Object.Position, eye.Object.Parent!.Position) < 0.5f);
        Vector3 aim = Vector3.Normalize(new Vector3(0, 6, 100) - eye.Object.Position);
        Assert.True(Vector3.Dot(eye.Object.Forward, aim) > 0.999f);
        back.Object.DestroyNow();
        // The helper child must go with the shot, or it would stay behind on the target.
        Assert.Null(target.Find("lookTarget"));
    }

    [Theory]
    [InlineData("Show")]
    [InlineData("Indoors")]
    [InlineData("Withdraw")]
    public void ALookFromTheEyeEndsOnTheTargetsAndNotOnTheGroundBeforeThem(string name)
    {
        var (eye, rig) = Stand();
        CameraAnimationMode3 look = Resources.Load<Template>("Prefabs/Camera/" + name)!.Instantiate().Require<CameraAnimationMode3>();
        Vector3 target = new(40, 20, 90);
        (look.showCamera, look.updateTarget, look.lockTarget, look.goal) = (eye, rig, rig, target);
        World.Run(look.totalTime);
        // Allows the shooter about 2.6 degrees off the line from the eye to the goal.
        Assert.True(Vector3.Dot(rig.Forward, Vector3.Normalize(target - eye.Object.Position)) > 0.999f);
    }
}
