/*
 * Builds a level out of table rows made in code and shoots down its first target. OnStart puts up
 * the field, the pool and the camera, adds the rows to the shared tables and only then builds the
 * level, which is looked up by its ID. LateTick keeps the camera on the watched target and strikes
 * it once shootsAt has passed.
 */
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>A flock of geese from rows of its own; one is shot out of the sky after three seconds.</summary>
[TestScene("Hunt/goose flock", Settles = 3)]
public sealed class FlockScene : Component
{
    private const int Level = 998;

    private TargetManager targets = null!;
    private SceneObject eye = null!;
    private float shootsAt;
    private TargetObject? watched;

    protected override void OnStart()
    {
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        Object.Add<ObjectPool>();
        eye = new("Eye", Object) { Tag = "MainCamera", Position = field.At(0, 0) + new Vector3(0, 8.5f, 0) };
        eye.Add<Camera>().FieldOfView = 40;

        TableData tables = DataManager.Instance.csvData;
        // The rows refer to each other by key: birdFlockID 1 here is the key of the BirdFlock row,
        // and BirdID 2 in the TargetData row is that of the BirdInfo row. Change a key on both
        // sides, and before the level is built.
        tables.Level.Add(Level, new LevelDefine { ID = Level, hpCoefficient = 1, gameType = (int)GameType.Animal, birdPool = [1], birdWeight = [1], birdCount = 8, birdFlockID = 1 });
        tables.BirdInfo.Add(2, new BirdInfoDefine
        {
            ID = 2, Damping = [0.8f, 1.4f], DiveValue = 6, DiveFrequency = 0.1f, GlideMaxTime = 2.5f, GlideFrequency = 0.35f, AnimationSpeed = [0.9f, 1.1f], MoveSpeed = [34, 42], DeadUp = 0.3f, DeadPower = 12,
        });
        tables.BirdFlock.Add(1, new BirdFlockDefine
        {
            ID = 1, BirdFlyArea = [60, 8, 30], BirdFlyOffset = [0, 25, 120], BirdTakeOffPos = ["-40,25,110", "-48,27,114", "-52,24,108"], SpawnWayPoint = [14, 4, 14], RandomSphereRatio = 0.25f, ForceChildWaypoints = 1, birdNumInGroup = 8,
        });
        tables.TargetData.Add(1, new TargetDataDefine { ID = 1, ResourceName = "goose", Type = 5, Attrib = (int)TargetAttribs.IsPenetrative, Life = 20, BirdID = 2, Position = "0,20,120", Rotation = "0,0,0", SelfScale = "1,1,1" });
        targets = StagedLevel.Build(Level);
        // Index 0 needs at least one target to stand as soon as Build returns.
        watched = targets.targets[0];
        shootsAt = Time.Now + 3;
    }

    protected override void LateTick()
    {
        if (watched is null || !watched.m_objShape.Active)
            return;
        eye.LookAt(watched.ModelCenter!.Position);
        // No flag records the shot, so it is repeated on each LateTick until s_isDead is set.
        if (Time.Now < shootsAt || watched.s_isDead)
            return;
        ShootData shot = new();
        // The direction is right only because LookAt has already turned the eye towards the target
        // in this same tick.
        ShootResult hit = ShootResult.GetData(watched.ID, eye.Forward, watched.getWorldPos(), 0, -1, 1, watched.targetCtrl!.colliders[0].collider, Vector2.One, Location.None);
        watched.MultiOnCollider(shot, hit, 0, 100);
    }
}
