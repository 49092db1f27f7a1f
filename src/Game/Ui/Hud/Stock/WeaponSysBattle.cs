namespace Windage.Ui.Hud.Stock;

/// <summary>The weapons that can be taken in hand during a battle, which stands still meanwhile. A tap beside them closes the list.</summary>
public sealed class WeaponSysBattle : Component, IWeaponList
{
    private const string Enter = "WeaponSysAni", Leave = "WeaponSysAniClose", UpdateBullets = "ON_UPDATE_BULLET_COUNT";

    private WeaponSystermEnter weaponSys = null!;
    private ShootView view = null!;
    private bool isMoving;

    public ClipPlayer ani { get; set; } = null!;
    [Child] public Button bg { get; set; } = null!;

    /// <summary>Its children are the rows.</summary>
    [Child("List/Content")] public SceneObject Rows { get; set; } = null!;
    [Hidden] public DynamicWeaponItem? Selected { get; set; }

    public IReadOnlyList<int> owendWeaponList => weaponSys.owendWeaponList;
    public WeaponType weapon_Type => weaponSys.weapon_Type;

    public void Open(WeaponSystermEnter weaponSys, ShootView view)
    {
        (this.weaponSys, this.view) = (weaponSys, view);
        bg.Clicked += OnClose;
        for (int i = 0; i < Rows.ChildCount; i++)
        {
            Rows.Child(i).Active = i < owendWeaponList.Count;
            if (Rows.Child(i).Active)
                Rows.Child(i).Require<DynamicWeaponItem>().onUpdateItem(i);
        }
        view.pauseCtrl?.HoldAll(true);
        Move(Enter, static () => { });
        Tell(false);
    }

    private void OnClose()
    {
        if (isMoving)
            return;
        view.pauseCtrl?.HoldAll(false);
        weaponSys.ComeBack();
        Move(Leave, () =>
        {
            Object.Destroy();
            Tell(true);
        });
    }

    private void Move(string clip, Action done)
    {
        isMoving = true;
        ani.Play(clip);
        Tween.Delay(ani.Length(clip), () =>
        {
            isMoving = false;
            done();
        }, Object);
    }

    /// <summary>The battle's display of a dungeon's bullets rests while the list is open.</summary>
    private static void Tell(bool isClosed)
    {
        if (BattleMode.Current.KeepsBullets)
            EventBus.Broadcast(UpdateBullets, isClosed);
    }
}
