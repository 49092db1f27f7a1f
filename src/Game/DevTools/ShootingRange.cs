/*
 * Sets up the shooting part of the game for one weapon. The constructor fills state that the whole
 * game shares, such as StaticObjectManager and GlobalDataSource, and makes Root with its Shooter;
 * Begin then gives the shooter his player and the empty view. Targets are added by Place. When the
 * camera has followed a shot to its end, OnShotSeen counts it and readies the next one. Because of
 * the shared state, call Leave on one range before making another.
 */
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools;

/// <summary>A shooter with a weapon and targets, but no battle around him: each shot is followed by the next, and nothing is counted.</summary>
public sealed class ShootingRange
{
    private static readonly int[] Animals = [10000, 101, 401, 501];

    private readonly NoView view;

    /// <summary>
    /// SetPlayer is given a view, but there are no rounds to show, so these calls do nothing.
    /// </summary>
    private sealed class NoView : BaseShootView
    {
        public override string? StartLoad(Action done, ChallengeDataDefine challenge, FieldDataDefine field, FieldShapeDataDefine shape) => null;
        public override void RoundStart() { }
        public override void NewRoundStart() { }
        public override void OnPause(bool isPause) { }
    }

    /// <summary>
    /// Throws if the table has no such weapon or a template is missing. The tables are loaded first
    /// because the weapon's row is read from them.
    /// </summary>
    public ShootingRange(int weaponId, GameType gameType = GameType.Animal)
    {
        StartedGame.LoadTables();
        WeaponDefine row = DataManager.Instance.csvData.GetWeaponByid(weaponId) ?? throw new InvalidOperationException($"there is no weapon {weaponId}");
        GlobalDataSource.Instance.gameType = gameType;
        Profile.Player.instance.SetWeaponInUse(weaponId);
        WeaponAttributeData.instance.currentUseWeaponType = (WeaponType)row.weaponType;
        Targets = new TargetManager(null);
        // Begin reads tempWeaponType again to decide whether grenades are marked.
        Player = new BattlePlayerInfo { weapon = row, mode = GameMode.Play, curHand = Hand.RightHand, initedArrowCnt = 5, tempWeaponType = KindOf(weaponId) };

        Weapon = Make(ArmController.GetWeaponSrc(weaponId)).Require<ArmController>();
        Weapon.LoadMuzzleEffect(weaponId);
        StaticObjectManager.goArm = Make("Prefabs/Arm/Arm");
        StaticObjectManager.goBow = Make("Prefabs/Bow/Bow");
        // The choice of crosshair takes the weapon itself, so the weapon has to be made before
        // this.
        StaticObjectManager.goCrossHair = Make($"Prefabs/Crosshairs/{StaticObjectManager.CrosshairOf((WeaponType)row.weaponType, Weapon)}");
        GamePredata.Instance.CrosshairTrans = new TransformCross(Weapon.crosshairPosition50, Weapon.crosshairRotation, Weapon.crosshairScale50);

        Root = Make("UnPack/ShootSceneHasHands");
        Shooter = Root.Require<Shoot>().mTranShooter.Require<Shooter>();
        StaticObjectManager.TakeInHand(Shooter, Weapon, weaponId);
        Shooter.camTrack.SetOriginalPos();
        // The range learns only through this that a shot is over; without it nothing here would
        // count shots or ready another.
        Shooter.camTrack.CameraTrackFinished = OnShotSeen;
        view = new SceneObject("View").Add<NoView>();
    }

    /// <summary>With some animals. The crosshair rests on the first of them, so that a touch without a drag hits.</summary>
    public static ShootingRange InValley(SceneObject parent, int weaponId)
    {
        parent.GetOrAdd<ObjectPool>();
        Field field = new SceneObject("Field", parent).Add(new Field { Place = "Valley" });
        // Root has no setter: the braces move the root that the constructor made, and put the
        // shooter on the ground at the field's origin.
        ShootingRange range = new(weaponId) { Root = { Position = new Vector3(0, field.HeightAt(0, 0), 0) } };
        // At most six animals, going round the four numbers: the fifth stand gets 10000 again, the
        // sixth 101. Turns of 70, 207, 344 degrees and so on make them face different ways.
        for (int i = 0; i < field.Stands.Count && i < 6; i++)
            range.Place(Animals[i % Animals.Length], field.Stands[i], 70 + i * 137);
        // The field must have at least one stand. The aim is 5 units above its ground.
        range.LookAt(field.Stands[0] + new Vector3(0, 5, 0));
        return range;
    }

    /// <summary>Weapons of level items are used in their own ways.</summary>
    private static TemporaryWeaponType KindOf(int weaponId) =>
        weaponId == LevelItemManager.GetLevelItemsByID(7).itemParam1 ? TemporaryWeaponType.Grenade
        : weaponId == LevelItemManager.GetLevelItemsByID(8).itemParam1 ? TemporaryWeaponType.Pistol : TemporaryWeaponType.None;

    public SceneObject Root { get; }
    public Shooter Shooter { get; }
    public ArmController Weapon { get; }
    public BattlePlayerInfo Player { get; }
    public TargetManager Targets { get; }

    /// <summary>Shots that have been followed to their end.</summary>
    public int ShotsSeen { get; private set; }

    /// <summary>To be called in a frame after the one that made it.</summary>
    public void Begin()
    {
        FieldShapeDataDefine? shape = DataManager.Instance.csvData.GetFieldShapeDataByID(1);
        Shooter.SetPlayer(BattleType.TargetPractice, Player, new FieldManager(), view, shape, null);
        if (Player.tempWeaponType == TemporaryWeaponType.Grenade)
            view.MarkGrenades(Shooter);
    }

    /// <summary>Places a target from the table, in the round that is played.</summary>
    public TargetObject Place(int targetId, Vector3 place, float turn = 90)
    {
        // The number must be in the target table.
        TargetDataDefine row = DataManager.Instance.csvData.GetTargetDataByID(targetId)!;
        TargetObject target = Targets.LoadTree(null, row, null, Player.curRound, "", -1, 1, Vector3.Zero)!;
        target.SetPos(place, world: true);
        target.SetRotation(new Vector3(0, turn, 0));
        target.Activate();
        // This is only ever raised: after a target at 300, one at 120 leaves it at 300.
        Targets.Max_Target_Z = Math.Max(Targets.Max_Target_Z, place.Z);
        return target;
    }

    /// <summary>Another range may take its place.</summary>
    public void Leave()
    {
        // The arrow manager is shared and not part of Root, so it has to be cleared by itself.
        ArrowManager.clearInstance();
        Root.DestroyNow();
    }

    /// <summary>Brings the crosshair onto a place, as a player would in the end.</summary>
    public void LookAt(Vector3 place)
    {
        SceneObject view = Shooter.aimCtrl.m_parentTrans;
        view.LocalRotation = Angles.FromEuler(Angles.ToEuler(Angles.Look(place - view.Position)));
    }

    private static SceneObject Make(string path) => (Resources.Load<Template>(path) ?? throw new InvalidOperationException($"there is no '{path}'")).Instantiate();

    private void OnShotSeen()
    {
        ShotsSeen++;
        // With a grenade the thrown one is replaced and the effect of the last hidden, before the
        // next arrow is readied.
        if (Weapon.Get<GrenadeArrowCtrl>() is { } thrown)
        {
            thrown.TakeAnother();
            view.grenadeEffectCtrl!.ShowEffect(false, 0);
        }
        Player.curArrow++;
        Shooter.bulletFlying = false;
        ShootData? shot = Player.curShoot;
        // Without a shot there is nothing to ask about, so the null test comes first and the
        // previous arrow is reset. Otherwise what was hit decides between resetting it and taking
        // a new one.
        if (shot is null || Shooter.getNewOrResetArrow(shot.getHited, shot.targetMat, shot.targetType))
            Shooter.resetPreArrow();
        else
            Shooter.getNewArrow();
        Shooter.PlayerOnReady(false, false, false);
    }
}
