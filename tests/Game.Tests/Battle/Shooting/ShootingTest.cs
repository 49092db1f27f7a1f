/*
 * Plays the range through touches and world steps, so that tests go the way a player's input goes.
 * Take comes first, since it builds the ground and the Range on which the other helpers rely. A
 * shot is then Draw, LetGo and SeeShot, with Rest before the next; each of these waits fails with
 * a message when its time runs out.
 */
using Windage.DevTools;
using Windage.Engine.Input;

namespace Windage.Tests.Battle.Shooting;

/// <summary>A player with a weapon on a flat lawn, who touches the screen as everybody does.</summary>
public abstract class ShootingTest : GameTest
{
    private static readonly Vector2 Middle = new(320, 568);

    protected ShootingRange Range { get; set; } = null!;
    protected Shooter Shooter => Range.Shooter;

    protected static FPSShooterWeapon.AnimatorState PhaseOf(ShootingRange range) => range.Weapon.shooterWeapon!.animatorState;

    /// <summary>Ready to shoot, the gun at rest.</summary>
    protected void Take(int weapon, GameType gameType = GameType.Animal, Action<ShootingRange>? prepare = null)
    {
        new SceneObject("Lawn") { Layer = Layers.Number("Ground"), Tag = "grass" }.Add(new BoxCollider { Size = new Vector3(4000, 10, 4000), Center = new Vector3(0, -5, 0) });
        Range = new ShootingRange(weapon, gameType);
        // Targets are placed once the range exists but before Begin, so they are there when the
        // round starts.
        prepare?.Invoke(Range);
        World.Step();
        Range.Begin();
        Assert.True(Until(() => Shooter.status == Shooter.Shoot_Status.Idle && Shooter.VisionOk, 10), "the shooter never gets ready");
        Rest();
    }

    protected void Rest() =>
        Assert.True(Until(() => PhaseOf(Range) == FPSShooterWeapon.AnimatorState.Idle, 15), $"the gun stays in {PhaseOf(Range)}");

    protected void Touch(TouchPhase phase, Vector2 offset = default)
    {
        World.Shared<TouchState>().Feed(0, Middle + offset, phase);
        World.Step();
    }

    /// <summary>Draws, and waits until the aim is steady.</summary>
    protected void Draw()
    {
        Touch(TouchPhase.Began);
        Assert.True(Until(() => Shooter.aimStatus == Shooter.Aiming_Status.Aim_End, 5), $"no aim: {Shooter.status}, {PhaseOf(Range)}");
    }

    protected void LetGo() => Touch(TouchPhase.Ended);

    protected void SeeShot()
    {
        // Counted on entry, so this has to follow LetGo directly: only a shot seen from here on
        // ends the wait.
        int before = Range.ShotsSeen;
        Assert.True(Until(() => Range.ShotsSeen > before, 10), $"the shot is never seen: {Shooter.status}, {PhaseOf(Range)}");
    }
}
