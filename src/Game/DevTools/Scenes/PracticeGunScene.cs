/*
 * Shows one weapon model being refitted and fired without end. OnStart loads the tables, adds the
 * object pool, sets the camera and makes the gun with its muzzle effect, and only then starts the
 * routine Show. Each pass of Show fits one entry of Kinds, waits a second, fires two shots half a
 * second apart and hides the muzzle effect before the next entry.
 */
using System.Collections;

namespace Windage.DevTools.Scenes;

/// <summary>The gun of practice rooms: its parts and the hand that holds it are changed, and each time it fires.</summary>
[TestScene("Aid/Practice gun", Settles = 1.1f)]
public sealed class PracticeGunScene : Component
{
    private const int Weapon = 34;
    private static readonly (string Magazine, string End, string Dial)[] Kinds = [("flush", "brake", ""), ("box", "silencer", "dial"), ("long", "brake", "dial")];

    protected override void OnStart()
    {
        StartedGame.LoadTables();
        Object.Add<ObjectPool>();
        Studio.Look(Object, new Vector3(0.3f, 0.3f, 0.6f), 3.4f);
        CsWeaponController gun = Resources.Load<Template>("DevTools/PracticeGun")!.Instantiate(Object).Require<CsWeaponController>();
        gun.LoadMuzzleEffect(Weapon);
        StartRoutine(Show(gun));
    }

    private static IEnumerator Show(CsWeaponController gun)
    {
        for (int i = 0; ; i = (i + 1) % Kinds.Length)
        {
            gun.DisplayGunMagzine(Kinds[i].Magazine, "magazines");
            gun.Object.Require<OnFillAfterEvent>().PlayFillSound();
            gun.AttachToGun(Kinds[i].End, "muzzle");
            gun.AttachToGun(Kinds[i].Dial, "sight");
            // The hold is chosen by i % 2 over three kinds, so it runs 0, 1, 0 and then 0 again:
            // it does not change when the list wraps.
            gun.Object.Require<AutoHandlePositionHandleData>().Reset((AutoHandlePositionHandleData.HandleType)(i % 2));
            gun.AttachToGun(i == 1 ? InfraredRayContrl.IR1 : "", "rail");
            yield return Wait.Seconds(1);
            for (int shot = 0; shot < 2; shot++)
            {
                // Muzzle and aim are read anew for each shot, so they follow the parts just fitted
                // and the gun's present direction.
                Vector3 ahead = gun.muzzleEffectPos!.Position + gun.Object.Forward * 100;
                gun.Fire(ShootData.GetData(gun.muzzleEffectPos.Position, ahead, ahead, default, 0, EnvMaterials.None, HitObjectType.None, 0));
                yield return Wait.Seconds(0.5f);
            }
            gun.MuzzleEffectHide();
        }
    }
}
