/*
 * Checks that weapons can be swapped during a battle and that hands outlive the battle they were
 * made for. An AutoPlayer enters level 1, then SwapWeapon runs as a routine on the Shooter and
 * reports through a callback into answers. StaticObjectManager holds the crosshair, bow, arm and
 * the isSwaping flag in static members, so a swap that ends badly or is cut off must still clear
 * that flag, or later swaps would be refused.
 */
using Windage.Tests.Play;

namespace Windage.Tests.Battle.Field;

/// <summary>Another weapon in the middle of a battle, and hands that go from battle to battle.</summary>
public sealed class SwapTests : GameTest
{
    /// <summary>
    /// Results in the order they arrive: true for a swap that was made, false for one refused or
    /// failed.
    /// </summary>
    private readonly List<bool> answers = [];

    private Shooter EnterBattle()
    {
        AutoPlayer player = new(World);
        player.Start();
        player.Enter(1);
        return World.Scenes.FindComponent<Shooter>()!;
    }

    private void Swap(Shooter shooter, int weapon) => shooter.StartRoutine(StaticObjectManager.SwapWeapon(weapon, false, false, answers.Add));

    [Fact]
    public void TheOldWeaponStaysUntilTheNewOneIsThereAndOneSwapIsMadeAtATime()
    {
        Shooter shooter = EnterBattle();
        ArmController? first = shooter.armCtrl;
        SceneObject? crosshair = StaticObjectManager.goCrossHair;
        Swap(shooter, 11);
        // The second request comes while the first is under way and is answered with false at
        // once, before any time passes.
        Swap(shooter, 7);
        Assert.Equal([false], answers);
        Assert.Same(first, shooter.armCtrl);
        Assert.True(Until(() => answers.Count == 2));
        // Weapon 11 is in hand, not 7: the refused request wasn't queued.
        Assert.Equal((true, false, 11), (answers[1], StaticObjectManager.isSwaping, shooter.mCurPlayer!.weapon!.id));
        Assert.True(first!.IsDestroyed && shooter.armCtrl != first);
        // The crosshair is kept when the new weapon uses the same one.
        Assert.Same(crosshair, StaticObjectManager.goCrossHair);

        // A shotgun brings a crosshair of its own.
        Swap(shooter, 23);
        Assert.True(Until(() => answers.Count == 3));
        Assert.Equal("CrosshairShotgun", StaticObjectManager.goCrossHair!.Name);
        Assert.True(crosshair!.IsDestroyed);
    }

    [Fact]
    public void AWeaponThatIsMissingLeavesTheOldOneInHand()
    {
        Shooter shooter = EnterBattle();
        ArmController? first = shooter.armCtrl;
        // The row stays, but its source name leads to nothing, so the swap fails at loading and
        // not at the lookup.
        DataManager.Instance.csvData.GetWeaponByid(11)!.srcName = "Nowhere";
        Swap(shooter, 11);
        Assert.True(Until(() => answers.Count == 1));
        // A failed swap gives the flag back too, which the next swap relies on.
        Assert.Equal((false, first, false), (answers[0], shooter.armCtrl, StaticObjectManager.isSwaping));

        // The battle is left in the middle of a swap (unless another test has read that weapon before): the next one can swap again.
        Swap(shooter, 7);
        // The routine belongs to the shooter and ends with it, so the flag has to be cleared
        // without the routine reaching its end.
        shooter.Object.DestroyNow();
        Assert.False(StaticObjectManager.isSwaping);
    }

    [Fact]
    public void ParkedHandsWaitUnseenAndWithoutArrows()
    {
        // One arrow lies inside another of the same name, so removing just the first match by name
        // wouldn't show whether both go.
        SceneObject rig = new("rig"), bow = new("Bow", rig), outer = new("Arrow", bow), inner = new("Arrow", outer);
        (StaticObjectManager.goBow, StaticObjectManager.goArm) = (bow, new SceneObject("Arm", rig));
        StaticObjectManager.safeReuse();
        World.Step();
        Assert.Equal((false, null, true, true), (bow.Active, bow.Parent, outer.IsDestroyed, inner.IsDestroyed));
        // The parked bow has no parent any more and so survives its old rig; as a child it would
        // be destroyed along with it.
        rig.DestroyNow();
        Assert.True(StaticObjectManager.activeReused(Windage.Battle.Shooter.Weapons.EquipType.Bow) && bow.Active);
        // A parked object that was destroyed meanwhile can't be used again: activeReused answers
        // false, and the caller has to make a new one.
        StaticObjectManager.goArm!.DestroyNow();
        Assert.False(StaticObjectManager.activeReused(Windage.Battle.Shooter.Weapons.EquipType.Arm));
    }
}
