/*
 * Plays touches on a shooting range and checks what they do to the view, the weapon and the count
 * of shots. Most tests call Take to get a weapon, then Draw to raise it and LetGo to fire, while
 * SeeShot waits for the shot to be over and Rest for the weapon to come to rest. Many end with
 * another full shot, since a touch broken off must leave nothing behind that blocks the next.
 * Weapon 34 has a scope and 23 is a shotgun; where both are tried, their ways of drawing and
 * firing must come to the same end.
 */
using Windage.DevTools;
using Windage.Engine.Input;

namespace Windage.Tests.Battle.Shooting;

/// <summary>What a touch does before, during and instead of a shot.</summary>
public sealed class AimTests : ShootingTest
{
    private const int Deer = 101;
    /// <summary>
    /// Lies on the button of 160 by 160 that Show puts at the bottom right of the canvas.
    /// </summary>
    private static readonly Vector2 Corner = new(250, -500);

    /// <summary>
    /// The rotation is read two levels above the eye camera, where turning the view takes effect.
    /// </summary>
    private Vector3 ViewAngles => Angles.ToEuler(Shooter.eyeCamera.Object.Parent!.Parent!.Rotation);

    [Fact]
    public void TouchesCountOnlyOnceAllIsThere()
    {
        // Made without Take, which would leave nothing to load: here the parts are reported one by
        // one.
        Range = new ShootingRange(34);
        World.Step();
        // After each of these parts a full touch must still do nothing. Only AttendAnim, which
        // comes last, opens the view.
        foreach (Shoot_Res_Status part in (ReadOnlySpan<Shoot_Res_Status>)[Shoot_Res_Status.Arm_Loaded, Shoot_Res_Status.Bow_Loaded, Shoot_Res_Status.Crosshair_Loaded, Shoot_Res_Status.Arrow_Loaded])
        {
            Shooter.Set_Load_Status(part);
            Touch(TouchPhase.Began);
            Touch(TouchPhase.Ended);
            Assert.Equal((false, Shooter.Shoot_Status.Disable), (Shooter.VisionOk, Shooter.status));
        }
        Shooter.Set_Load_Status(Shoot_Res_Status.AttendAnim);
        Assert.True(Shooter.VisionOk);
    }

    [Fact]
    public void AShortTouchRaisesTheGunAndLowersItAgain()
    {
        Take(34);
        Touch(TouchPhase.Began);
        // Long enough for the gun to be on its way up, too short for it to be at the eye.
        World.Run(0.15f);
        Assert.Equal(Shooter.Shoot_Status.Drawing, Shooter.status);
        LetGo();
        Rest();
        World.Run(2);
        Assert.Equal((Shooter.Shoot_Status.Idle, 0, null), (Shooter.status, Range.ShotsSeen, Range.Player.curShoot));
        // The gun can be raised again, so the touch broken off has left no shot pending.
        Draw();
    }

    [Theory]
    [InlineData(34)]
    [InlineData(23)]
    public void LettingGoOverTheCancelButtonGivesUpTheShot(int weapon)
    {
        Take(weapon);
        Show("""<canvas><img n="Cancel" s="white" tag="Finish" at="br 160x160"/></canvas>""");
        Draw();
        Touch(TouchPhase.Moved, Corner);
        // Lifted over the button, the finger fires nothing: no shot is seen and none is left in
        // curShoot.
        Touch(TouchPhase.Ended, Corner);
        Rest();
        Assert.Equal((Shooter.Shoot_Status.Idle, 0, null), (Shooter.status, Range.ShotsSeen, Range.Player.curShoot));
        // A scope may have changed what the cameras show; both must be on again once the shot is
        // given up.
        Assert.True(Shooter.eyeCamera.Enabled && Shooter.gunCamera.Enabled);
        Draw();
        LetGo();
        SeeShot();
    }

    [Theory]
    [InlineData(34)]
    [InlineData(23)]
    public void WhoChangesToAnotherWindowFiresNoShot(int weapon)
    {
        Take(weapon);
        Draw();
        // The touch ends without being lifted, which must lower the weapon and not fire it.
        Touch(TouchPhase.Canceled);
        Rest();
        Assert.Equal((Shooter.Shoot_Status.Idle, 0), (Shooter.status, Range.ShotsSeen));
    }

    [Fact]
    public void TheWayToTheCancelButtonTurnsNothing()
    {
        Take(34);
        Show("""<canvas><img n="Cancel" class="CancelShootCtrl" s="white" tag="Finish" at="br 160x160"/></canvas>""");
        Draw();
        Touch(TouchPhase.Moved, new Vector2(-60, 20));
        World.Run(0.5f);
        // The view is remembered only after half a second, when the first small move has had its
        // effect.
        var before = View();
        // Twenty small moves, as a real finger makes them, each about 16 to the right and 26 down.
        // One leap would not show whether the view follows along the way.
        for (int i = 1; i <= 20; i++)
            Touch(TouchPhase.Moved, Vector2.Lerp(new Vector2(-60, 20), Corner, i / 20f));
        World.Run(1);
        Assert.True(Apart() < 1.5f, $"the view has turned by {Apart()} degrees");
        Touch(TouchPhase.Ended, Corner);
        // On the way a drift of up to 1.5 degrees is allowed; once the finger is lifted, the view
        // must be back within 0.3.
        Assert.True(Apart() < 0.3f, $"the view stands {Apart()} degrees beside where it was");

        Vector3 View() => Shooter.eyeCamera.Object.Forward;
        // The product of two unit vectors can come out slightly above 1 by rounding, and its arc
        // cosine would then be no number.
        float Apart() => MathF.Acos(Math.Clamp(Vector3.Dot(before, View()), -1, 1)) / Angles.ToRadians;
    }

    /// <summary>
    /// The times differ because the touch is lifted at another point of the draw for each weapon.
    /// </summary>
    [Theory, InlineData(34, 0.1f), InlineData(23, 0.5f)]
    public void AWeaponComesDownWhenTheFingerIsLiftedOverAnotherButton(int weapon, float after)
    {
        Take(weapon);
        Show("""<canvas><img n="Other" s="white" at="br 160x160"/></canvas>""");
        Touch(TouchPhase.Began);
        World.Run(after);
        Touch(TouchPhase.Ended, Corner);
        World.Run(1);
        Rest();
        Assert.Equal((Shooter.Shoot_Status.Idle, 0, null), (Shooter.status, Range.ShotsSeen, Range.Player.curShoot));
    }

    [Fact]
    public void ATapWhileTheShotgunIsWorkedBetweenTwoWavesIsNoShot()
    {
        Take(23);
        // The highest round is 1, so there are two waves and the first shot doesn't end the
        // battle.
        Range.Player.maxRoundIndex = 1;
        int seen = 0;
        // Takes the part of the battle: once the camera has followed the shot, the player is
        // readied for a new round. Without this the second draw could not begin.
        Shooter.camTrack.CameraTrackFinished = () =>
        {
            seen++;
            Shooter.bulletFlying = false;
            Shooter.PlayerOnReady(isCancelShoot: false, isNewRound: true, needFillBullets: false);
        };
        Draw();
        LetGo();
        Assert.True(Until(() => seen == 1 && PhaseOf(Range) == FPSShooterWeapon.AnimatorState.Reload, 5));
        // Comes while the gun is still being reloaded and must pass without a shot. The next full
        // draw then brings the second one.
        Touch(TouchPhase.Began);
        LetGo();
        Rest();
        Draw();
        LetGo();
        Assert.True(Until(() => seen == 2, 5), $"{Shooter.status}, {PhaseOf(Range)}");
    }

    [Fact]
    public void AShortTapLeavesTheShotgunAtRest()
    {
        Take(23);
        Touch(TouchPhase.Began);
        LetGo();
        // The tap was too short to draw, so the gun is at rest soon and no shot is owed.
        World.Run(0.3f);
        Assert.Equal((Shooter.Shoot_Status.Idle, 0), (Shooter.status, Range.ShotsSeen));
        Draw();
        LetGo();
        SeeShot();
    }

    [Theory, InlineData(34), InlineData(23)]
    public void AFingerThatComesWhileTheShotIsSeenDrawsAgain(int weapon)
    {
        Take(weapon);
        Draw();
        LetGo();
        // This finger stays down while the shot is watched. The weapon must draw by itself
        // afterwards, without a new touch, and LetGo then fires it.
        Touch(TouchPhase.Began);
        SeeShot();
        Assert.True(Until(() => Shooter.aimStatus == Shooter.Aiming_Status.Aim_End && PhaseOf(Range) == FPSShooterWeapon.AnimatorState.Aim, 5), $"{Shooter.status}, {PhaseOf(Range)}");
        LetGo();
        SeeShot();
    }

    [Theory]
    [InlineData(1, 1, 65, -32)]
    [InlineData(-1, -1, -65, 32)]
    public void TheViewTurnsAsFarAsTheFieldAllows(int right, int up, float yaw, float pitch)
    {
        Take(23);
        Draw();
        Touch(TouchPhase.Moved, new Vector2(right, up) * 300);
        // The finger is held away from its start, so the view goes on turning for 8 seconds until
        // it meets its limits: 65 degrees to the side and 32 up or down. Up is a negative pitch.
        World.Run(8);
        Assert.Equal(yaw, Angles.Signed(ViewAngles.Y), 1f);
        Assert.Equal(pitch, Angles.Signed(ViewAngles.X), 1f);
    }

    [Fact]
    public void TheScopeDrawsNearerWhileItRestsOnAnAnimal()
    {
        TargetObject deer = null!;
        Take(34, prepare: _ => deer = Range.Place(Deer, new Vector3(0, 0, 120)));
        // The view has to rest on the deer before the draw, since the scope closes in only on a
        // target.
        Range.LookAt(new Vector3(0, 5, 120));
        Draw();
        World.Run(0.8f);
        // The names run against the numbers: scopeFOVMin is the wider field and scopeFOVMax the
        // narrower one. The scope opens at the wide field and narrows while it rests on the deer.
        Assert.Equal(Range.Weapon.scopeFOVMin, Shooter.eyeCamera.FieldOfView, 0.5f);
        World.Run(4);
        Assert.Equal(Range.Weapon.scopeFOVMax, Shooter.eyeCamera.FieldOfView, 0.1f);
        // The view also turns most slowly when the scope is nearest.
        Assert.Equal(AimController.JoystickSensitivity_sniper_min, AimController.JoystickSensitivity.Value, 1e-4f);
        // With the deer gone the scope has nothing to rest on and widens again.
        deer.m_objShape!.Active = false;
        World.Run(3);
        Assert.Equal(Range.Weapon.scopeFOVMin, Shooter.eyeCamera.FieldOfView, 0.1f);
        Assert.True(Range.Weapon.scopeFOVMax < Range.Weapon.scopeFOVMin);
    }

    [Fact]
    public void AnotherWeaponCanBeTakenInHand()
    {
        Take(34);
        // A hurried shot, before the scope is at the eye: the next weapon has none.
        Draw();
        LetGo();
        SeeShot();
        // Null until the change is over, so that a failure ends the waiting too and is told apart
        // from no answer.
        bool? done = null;
        Shooter.StartRoutine(StaticObjectManager.SwapWeapon(23, isRewardWeapon: false, showGunPower: false, ok => done = ok));
        Assert.True(Until(() => done is not null, 10));
        Assert.Equal((true, WeaponType.Shotgun_Range), (done, Range.Player.weaponType));
        // The player's arm is a new object; what was held from the old weapon no longer serves.
        Assert.NotSame(Range.Weapon, Shooter.armCtrl);
        // The new weapon has to come to Idle before it can be drawn.
        Assert.True(Until(() => Shooter.armCtrl!.shooterWeapon!.animatorState == FPSShooterWeapon.AnimatorState.Idle, 10), $"{Shooter.armCtrl!.shooterWeapon!.animatorState}");
        Draw();
        World.Run(0.3f);
        // The gun stays in the picture during the draw, as it does for a weapon without a scope.
        Assert.True(Shooter.gunCamera.Enabled);
        LetGo();
        SeeShot();
        Assert.Equal(WeaponType.Shotgun_Range, Range.Player.curShoot!.weaponType);
    }

    [Fact]
    public void AMachineGunFiresWhileTheFingerDrags()
    {
        TargetObject[] herd = TakeMachineGunToAHerd();
        Touch(TouchPhase.Began);
        // The finger keeps moving, by a single unit up and down, so it counts as dragging while
        // the aim stays on the herd.
        for (int i = 0; i < 60; i++)
            Touch(TouchPhase.Moved, new Vector2(0, i % 2));
        LetGo();
        World.Run(2);
        // The deer stand behind one another, so the fire must wound several of them, not just the
        // first.
        Assert.InRange(herd.Count(static deer => deer.m_life < deer.MaxLife), 2, 4);
        int seen = Range.ShotsSeen;
        Assert.InRange(seen, 2, 10);
        World.Run(2);
        // Nothing more is fired once the finger has been lifted.
        Assert.Equal(seen, Range.ShotsSeen);
    }

    /// <summary>
    /// Exactly one of the two triggers is switched on in each case.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void WhereItIsSwitchedOnAButtonOrTheCrosshairIsTheTrigger(bool hasButton)
    {
        (BattleLinks.Instance.touchBtnShoot, BattleLinks.Instance.crossHairShoot) = (hasButton, !hasButton);
        TargetObject[] herd = TakeMachineGunToAHerd();
        if (hasButton)
        {
            // With the button as trigger, resting the crosshair on the herd fires nothing until
            // the button is pressed.
            World.Run(1);
            Assert.Equal(0, Range.ShotsSeen);
            Shooter.PressFireBtn(true);
        }
        World.Run(2);
        Assert.InRange(Range.ShotsSeen, 2, 12);
        Assert.Contains(herd, static deer => deer.m_life < deer.MaxLife);
        Shooter.PressFireBtn(false);
        // Looks far above the herd, so that the crosshair too has no reason to go on firing.
        Range.LookAt(new Vector3(0, 200, 120));
        // The last that died is watched for a while.
        World.Run(3);
        int seen = Range.ShotsSeen;
        World.Run(1);
        Assert.Equal(seen, Range.ShotsSeen);
    }

    private TargetObject[] TakeMachineGunToAHerd()
    {
        // None is for sale yet.
        DataManager.Instance.InitData();
        GamePredata.Instance.InitData();
        DataManager.Instance.csvData.GetWeaponByid(17)!.weaponType = (int)WeaponType.Machinegun;
        TargetObject[] herd = [];
        // The prepare step runs within Take, so the herd is filled by the time it is returned. The
        // deer stand in a line, 8 apart.
        Take(17, prepare: _ => herd = [.. new[] { 100, 108, 116, 124 }.Select(z => Range.Place(Deer, new Vector3(0, 0, z)))]);
        Range.LookAt(new Vector3(0, 5, 120));
        return herd;
    }

    /// <summary>
    /// Puts up a canvas from its text; the file is needed only until the template has been read.
    /// </summary>
    private static void Show(string text)
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, text);
        TemplateReader.Read("test", file).Instantiate();
        File.Delete(file);
    }
}
