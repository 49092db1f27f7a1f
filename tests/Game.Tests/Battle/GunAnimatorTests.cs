/*
 * Builds a gun from a template in a temporary file and drives its animator by the parameters
 * State, ReadySpeed and Show. The template puts the Animator and a GunEar on one object, and the
 * ear writes down each phase it is told of. The tests set a parameter, let the world run and
 * compare the list of calls, the current state or the time within a state. The ear also acts: it
 * ends a reload and a refill by setting State itself, so those tests needn't do it.
 */
namespace Windage.Tests.Battle;

/// <summary>The phases a gun goes through, told by the calls that its animator makes. A missing one would leave the player unable to shoot.</summary>
public sealed class GunAnimatorTests : GameTest
{
    /// <summary>
    /// Values of the State parameter. They have to agree with the conditions in the controller
    /// named gun.
    /// </summary>
    private const int Aim = 1, Relax = 2, Fire = 3, Reload = 4, Fill = 5;

    public sealed class GunEar : Component
    {
        public readonly List<string> Heard = [];
        public int UnitsToFill = 3;

        public string Last => Heard.Count > 0 ? Heard[^1] : "";

        private void OnPickUpEnter() => Heard.Add("PickUp");
        private void OnIdleEnter() => Heard.Add("Idle");
        private void OnReadyEnter() => Heard.Add("Ready");
        private void OnAimEnter() => Heard.Add("Aim");
        private void OnFireEnter() => Heard.Add("Fire");
        private void OnReloadEnter() => Heard.Add("Reload");
        /// <summary>
        /// Sends the gun on to Relax; the first test sets Reload and relies on this to get back to
        /// Idle.
        /// </summary>
        private void OnReloadStay() => Get<Animator>()!.SetInt("State", Relax);
        private void OnFillEnter() => Heard.Add("FillStart");
        private void OnFillStay() => Heard.Add("Fill");
        private void OnFillExit() => Heard.Add("FillEnd");
        private void OnRelaxEnter() => Heard.Add("Relax");

        /// <summary>
        /// With 3 units the count goes 2, 1, 0, so Unit is heard three times and the third call
        /// ends the filling.
        /// </summary>
        private void OnFillOneUnit()
        {
            Heard.Add("Unit");
            if (--UnitsToFill == 0)
                Get<Animator>()!.SetInt("State", Relax);
        }
    }

    private readonly Animator animator;
    private readonly GunEar ear;

    public GunAnimatorTests()
    {
        // Each clip moves for half a second, which the times in the tests are measured by.
        string file = Path.GetTempFileName(), clips = string.Concat(
            from name in (string[])["pickup", "idle", "show", "ready", "aim", "fire", "reload", "fill_start", "fill", "fill_end", "relax"]
            select $"""<clip n="{name}"><k move="0:0 .5:1"/></clip>""");
        File.WriteAllText(file, $"""<node class="Animator GunEar" controller="gun">{clips}</node>""");
        SceneObject gun = TemplateReader.Read("gun", file).Instantiate();
        File.Delete(file);
        (animator, ear) = (gun.Require<Animator>(), gun.Require<GunEar>());
    }

    [Fact]
    public void ADrawAShotAndTheBoltLeadBackToRest()
    {
        World.Run(1);
        animator.SetInt("State", Aim);
        World.Run(1);
        animator.SetInt("State", Fire);
        World.Run(2);
        Assert.Equal("Fire", ear.Last);
        animator.SetInt("State", Reload);
        World.Run(3);
        Assert.Equal(["PickUp", "Idle", "Ready", "Aim", "Fire", "Reload", "Relax", "Idle"], ear.Heard);
    }

    [Fact]
    public void ARefillTakesOneRoundForEachUnit()
    {
        World.Run(1);
        animator.SetInt("State", Fill);
        World.Run(5);
        Assert.Equal(["PickUp", "Idle", "FillStart", "Fill", "Unit", "Unit", "Unit", "FillEnd", "Relax", "Idle"], ear.Heard);
    }

    [Fact]
    public void ABrokenOffDrawPlaysBackward()
    {
        World.Run(1);
        animator.SetInt("State", Aim);
        // Stops within the half second of the ready clip. At speed -1 its time then runs back to
        // the start, so Idle follows and Aim is never heard.
        World.Run(0.3f);
        float raised = animator.StateTime;
        animator.SetInt("State", Relax);
        animator.SetFloat("ReadySpeed", -1);
        World.Run(0.1f);
        Assert.InRange(animator.StateTime, 0.01f, raised);
        World.Run(1);
        Assert.Equal(["PickUp", "Idle", "Ready", "Idle"], ear.Heard);
    }

    [Fact]
    public void SpeedsStretchThePhasesAndTheFidgetComesBackToRest()
    {
        World.Run(1);
        animator.SetTrigger("Show");
        World.Step(2);
        Assert.Equal("Show", animator.State);
        World.Run(1);
        Assert.Equal("Idle", animator.State);
        // At a quarter of the speed the half second lasts 2 seconds: still Ready after 1.5, in Aim
        // after 2.5.
        animator.SetFloat("ReadySpeed", 0.25f);
        animator.SetInt("State", Aim);
        World.Run(1.5f);
        Assert.Equal("Ready", animator.State);
        World.Run(1);
        Assert.Equal("Aim", animator.State);
    }
}
