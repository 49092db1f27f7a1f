/*
 * Loads the same pistol twice and fires the two by turns without end. ShowBoth starts ShowLeft and
 * ShowRight every 0.3 seconds; these wait 0.1 and 0.2 seconds, so shots come at about 0.1, 0.2,
 * 0.4 and 0.5 seconds and so on. Each ends in Fire, which restarts the clip and kicks the weapon.
 */
using System.Collections;

namespace Windage.DevTools.Scenes;

/// <summary>A pistol in each hand, fired in turn as fast as clips can follow each other: neither may halt the other, or stay behind.</summary>
[TestScene("Aid/Two guns", Settles = 1.5f)]
public sealed class testGirl : Component
{
    private const int Pistol = 50;
    private const float step = 0.1f;

    private ClipPlayer left = null!, right = null!;

    protected override void OnStart()
    {
        StartedGame.LoadTables();
        Studio.Lawn(Object);
        SceneObject view = new("View", Object) { Position = new Vector3(0, 8, 0) }, eye = new("Eye", view) { Tag = "MainCamera" };
        eye.Add(new Camera { FieldOfView = 50, Near = 0.05f, Clear = ClearMode.Sky, Background = new Color(0.60f, 0.76f, 0.87f) });
        view.Add(new AimController { m_aimTrans = eye, m_parentTrans = view });
        (left, right) = (Take(view, isLeft: true), Take(view, isLeft: false));
        StartRoutine(ShowBoth());
    }

    private static ClipPlayer Take(SceneObject view, bool isLeft)
    {
        // The scale of -1 mirrors the left hand, so one template serves both sides.
        SceneObject hand = new(isLeft ? "Left" : "Right", view) { LocalScale = new Vector3(isLeft ? -1 : 1, 1, 1) };
        ClipPlayer gun = Resources.Load<Template>(ArmController.GetWeaponSrc(Pistol))!.Instantiate(hand).Require<ClipPlayer>();
        gun.Require<Animator>().Enabled = false;
        // Nobody looks over two sights at once.
        gun.Require<HeldWeapon>().AimPlace = new Vector3(0.06f, -0.05f, 0.3f);
        return gun;
    }

    private IEnumerator ShowBoth()
    {
        while (true)
        {
            StartRoutine(ShowLeft());
            StartRoutine(ShowRight());
            // Longer than either routine waits, so each pair has fired before the next is started.
            yield return Wait.Seconds(3 * step);
        }
    }

    private IEnumerator ShowLeft()
    {
        yield return Wait.Seconds(step);
        Fire(left);
    }

    private IEnumerator ShowRight()
    {
        yield return Wait.Seconds(2 * step);
        Fire(right);
    }

    private static void Fire(ClipPlayer gun)
    {
        // The same gun fires again after 0.3 seconds, when its clip may still be running; it is
        // stopped so that Play begins it anew.
        gun.Stop("fire");
        gun.Play("fire");
        gun.Require<HeldWeapon>().Kick();
    }
}
