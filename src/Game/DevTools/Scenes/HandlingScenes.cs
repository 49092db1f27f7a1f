/*
 * Puts one weapon on a shooting range and changes how it is held or fired, by an entry of Ways.
 * OnStart takes the weapon from the chosen entry, and Tick begins first the range and then the
 * entry's action. Some actions set switches on the shared BattleLinks, which OnDestroyed clears.
 * "by triggers" starts DriveByTriggers instead, a routine that leads the arm through its moves in
 * an endless round.
 */
using System.Collections;
using Windage.Engine.Ui;

namespace Windage.DevTools.Scenes;

/// <summary>Ways to hold and to fire a weapon that no player meets yet, with animals before it.</summary>
[TestSceneFamily("Handling", Settles = 2)]
public sealed class HandlingScenes : Component, ITestSceneFamily
{
    private const int Rifle = 34, MachineGun = 41, Other = 16;

    /// <summary>
    /// The two halves of an entry are used at different times: the weapon when the range is built,
    /// the action on the fourth tick, when range is set and begun.
    /// </summary>
    private static readonly Dictionary<string, (int Weapon, Action<HandlingScenes> Begin)> Ways = new()
    {
        ["a button fires"] = (MachineGun, static s =>
        {
            // The button's own click does nothing. The Trigger on the same object passes on press
            // and release, so holding the button keeps PressFireBtn at true until it is let go.
            BattleLinks.Instance.touchBtnShoot = true;
            Studio.Buttons(s.Object, ("FIRE", static () => { }));
            s.Object.GetInChildren<Button>()!.Object.Add(new Trigger { Pulled = s.range.Shooter.PressFireBtn });
        }),
        ["the crosshair fires"] = (MachineGun, static _ => BattleLinks.Instance.crossHairShoot = true),
        ["fast shots"] = (Rifle, static _ => BattleLinks.Instance.fastShooting = true),
        ["left hand"] = (Rifle, static s => Studio.Buttons(s.Object, ("LEFT HAND", () => s.range.Shooter.switchHand(Hand.LeftHand)), ("RIGHT HAND", () => s.range.Shooter.switchHand(Hand.RightHand)))),
        ["from the side"] = (Rifle, static s => Studio.Buttons(s.Object, ("LOOK", static () => EventBus.Broadcast("SetRenderImageCamera", true)), ("CLOSE", BattleDataSource.CloseRenderImageWork))),
        ["by triggers"] = (Rifle, static s => s.StartRoutine(s.DriveByTriggers())),
    };

    private ShootingRange range = null!;
    private int frames;

    public static IEnumerable<string> Names => Ways.Keys;
    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart() => range = ShootingRange.InValley(Object, Ways[Chosen].Weapon);

    protected override void Tick()
    {
        // The count is raised before it is tested: the second tick begins the range, and the
        // fourth the chosen way, which leaves the range a tick in between.
        if (++frames == 2)
            range.Begin();
        if (frames == 4)
            Ways[Chosen].Begin(this);
    }

    /// <summary>
    /// The switches belong to a shared instance and would stay on for whatever uses it next.
    /// </summary>
    protected override void OnDestroyed()
    {
        BattleLinks switches = BattleLinks.Instance;
        switches.touchBtnShoot = switches.crossHairShoot = switches.fastShooting = false;
    }

    /// <summary>Each thing that an arm can do, and what it reports.</summary>
    private IEnumerator DriveByTriggers()
    {
        // The click handler looks up ArmView only when pressed. By then it is there, since it is
        // added below before the routine first yields.
        Label told = Studio.Buttons(Object, ("SLOWLY", () => range.Weapon.Require<ArmView>().SetFillWeaponSpeed(0.4f)));
        // From here the weapon is moved through ArmView and the "arm" controller, with the usual
        // weapon component switched off.
        range.Weapon.Require<FPSShooterWeapon>().Enabled = false;
        range.Weapon.Require<Animator>().Controller = Resources.Load<AnimatorController>("arm");
        ArmView arm = range.Weapon.Object.Add(new ArmView { testNewModel = true });
        // The field is painted meanwhile: the scope shows it as the weapon comes up.
        yield return Wait.Seconds(1);
        // A round ends with the arm idle, which is where the next Ready takes it up. Each
        // Wait.Until holds the whole round for as long as its flag stays false.
        while (true)
        {
            range.Shooter.FillEyepiece();
            // Ready, Reload and Fill report through callbacks, while Aim, Relax, LayDown and LayUp
            // are followed by watching a flag.
            arm.Ready(() => told.Text = "ready", null);
            yield return Wait.Seconds(1);
            arm.Aim();
            yield return Wait.Until(() => arm.isAiming);
            told.Text = "aims";
            yield return Wait.Seconds(1);
            arm.Fire();
            // Called in the same step as Fire, with no wait in between.
            arm.Reload(() => told.Text = "works the bolt");
            yield return Wait.Seconds(2);
            arm.Relax();
            yield return Wait.Until(() => arm.isIdle);
            // The text is put together when the callback runs, so it shows costBullets as it is at
            // that moment and not at the call.
            arm.Fill(2, () => told.Text = $"{arm.costBullets} bullets are missing", () => told.Text = "full");
            yield return Wait.Seconds(4);
            arm.LayDown();
            yield return Wait.Until(() => arm.isLayDown);
            told.Text = "laid down";
            yield return Wait.Seconds(1.5f);
            arm.LayUp();
            yield return Wait.Until(() => arm.isIdle);
            told.Text = "at rest";
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>Tells whether it is held.</summary>
    private sealed class Trigger : Component, IPointerDown, IPointerUp
    {
        /// <summary>
        /// Must be set when the component is made, since both pointer handlers call it without a
        /// test.
        /// </summary>
        [Hidden] public Action<bool> Pulled { get; set; } = null!;

        public void OnPointerDown(in Pointer pointer) => Pulled(true);
        public void OnPointerUp(in Pointer pointer) => Pulled(false);
    }
}
