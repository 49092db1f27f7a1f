/*
 * Looks at the visible extras of a weapon: upgrade parts, shells, loose bullets, and which change
 * of magazine it begins. The loading tests share TimesSeen, which empties the weapon by ordinary
 * shots and watches one place in the model until the gun is idle again.
 */
namespace Windage.Tests.Battle.Shooting;

/// <summary>What the player sees of a weapon besides its model.</summary>
public sealed class WeaponPartTests : ShootingTest
{
    private const int Hunter = 34, PumpGun = 23;

    [Fact]
    public void UpgradesShowOnTheWeaponOnceTheyReachTheirLevel()
    {
        Take(Hunter);
        WeaponPartEntity[] parts = [.. Range.Weapon.Object.GetAllInChildren<WeaponPartEntity>(inactive: true)];
        Assert.Equal((2, 0), (parts.Length, parts.Count(static p => p.Object.Active)));
        int[] muzzle = DataManager.Instance.csvData.GetWeaponByid(Hunter)!.muzzleProperties, magazine = DataManager.Instance.csvData.GetWeaponByid(Hunter)!.magazineProperties;
        // Storing the upgrade changes nothing on the model by itself; InitWeaponParts has to run
        // again to switch the parts. The muzzle upgrade shows the part of type 1 alone, and the
        // magazine upgrade then adds the other.
        Windage.Profile.Player.instance.SetWeaponInfo(Hunter, muzzle[0], 5);
        Range.Weapon.InitWeaponParts(Hunter);
        Assert.Equal([1], parts.Where(static p => p.Object.Active).Select(static p => p.partType));
        Windage.Profile.Player.instance.SetWeaponInfo(Hunter, magazine[0], 5);
        Range.Weapon.InitWeaponParts(Hunter);
        Assert.All(parts, static p => Assert.True(p.Object.Active));
        Assert.True(Range.Weapon.muzzleOffsetPos.Z > 0);
    }

    [Fact]
    public void AShellIsSeenInTheHandThatLoadsItAndThenInTheChamber()
    {
        Take(PumpGun);
        SceneObject chamber = Range.Weapon.Object["Gun/inChamber"];
        Assert.Null(chamber.GetInChildren<ModelRenderer>());
        // A shell is handled singly, so it appears in the hand as often as the magazine has
        // places, while a rifle's magazine below is seen just once.
        Assert.Equal(CacheDataClass.GetMagazine(), TimesSeen(Shooter.aimCtrl.rightHandleTransform!));
        Assert.NotNull(chamber.GetInChildren<ModelRenderer>());
    }

    [Fact]
    public void BulletsAreSeenInAMagazineUntilItIsInTheRifle()
    {
        Take(Hunter);
        Assert.Equal(1, TimesSeen(Range.Weapon.Object["Gun/inMagazine"]));
    }

    [Theory]
    [InlineData(9, FPSShooterWeapon.State.Reload), InlineData(0, FPSShooterWeapon.State.Fill)]
    public void NobodyChangesTheMagazineBeforeABearWhileHeIsShownBullets(int spare, FPSShooterWeapon.State next)
    {
        const int Bear = 3001;
        Take(Hunter, GameType.Common);
        BattleDataSource.Instance.curPlayer = Range.Player;
        int magazine = CacheDataClass.GetMagazine();
        // With nine spare shots the weapon goes on to Reload after its last round; with none it
        // goes to Fill.
        Range.Player.initedArrowCnt = magazine + spare;
        NormalAnimatorController bear = Range.Place(Bear, new Vector3(0, 0, 400)).normalBehavior!.animatorController!;
        bear.behaviorType = NormalAnimatorController.BehaviorType.Attack;
        NormalAnimatorController.attackingTarget.Value = bear;
        for (int shot = 0; shot < magazine; shot++)
        {
            // Resting comes before each shot and not after, so that the state the last one leads
            // to is still there to be read.
            Rest();
            Draw();
            LetGo();
            SeeShot();
        }
        Assert.Equal(next, Range.Weapon.shooterWeapon!.aniState);
    }

    /// <summary>How often something comes into sight there until the weapon was emptied and filled again.</summary>
    private int TimesSeen(SceneObject place)
    {
        int seen = 0;
        bool wasThere = false;
        for (int shot = CacheDataClass.GetMagazine(); shot > 0; shot--)
        {
            Draw();
            LetGo();
            SeeShot();
            // Nothing may come into sight before the last shot has been seen; earlier shots must
            // not start loading.
            Assert.Equal(0, seen);
            Until(() =>
            {
                bool isThere = place.GetInChildren<ModelRenderer>() is not null;
                // Counts changes from hidden to visible, not steps: hidden, seen, seen, hidden,
                // seen makes 2.
                seen += isThere && !wasThere ? 1 : 0;
                wasThere = isThere;
                return PhaseOf(Range) == FPSShooterWeapon.AnimatorState.Idle;
            }, 15);
        }
        // Whatever was shown during loading must be gone again by the end.
        Assert.False(wasThere);
        return seen;
    }
}
