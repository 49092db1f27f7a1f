/*
 * Checks how the track camera shows a shot from the muzzle to the strike and when it hands the
 * round back. A test makes a shot with Shot, starts the camera with OnTrackEx, lets the world run,
 * and reports the strike with Land, which calls OnCollision. What comes back is gathered in told:
 * the messages SHOOT_DONE and SHOOT_MISS, and the CameraTrackFinished callback with the seconds
 * since landing. The last few tests check ClearSight and FlightWay, which keep animals out of the
 * picture and out of the camera's way.
 */
namespace Windage.Tests.Battle.Field;

/// <summary>How shots are shown, and that each gives the round back exactly once.</summary>
public sealed class TrackingCameraTests : GameTest
{
    private readonly LocalMoveCamera camera;
    private readonly TargetManager targets;
    private readonly TargetObject deer;
    private readonly ArrowObject arrow;
    /// <summary>
    /// Messages and callback share one list, so comparing it checks their order and that none comes
    /// twice.
    /// </summary>
    private readonly List<string> told = [];

    public TrackingCameraTests()
    {
        Utils.CreatUICanvas();
        SceneObject eye = new("Track") { Position = new Vector3(0, 8, 0) };
        eye.Add<Camera>();
        camera = eye.Add<LocalMoveCamera>();
        // The time counts from landed, so Land has to set it before the strike is reported.
        camera.CameraTrackFinished = () => told.Add($"finished {Time.Now - landed:F1}");
        targets = new TargetManager(null) { Max_Target_Z = 300, Min_Target_Z = 100 };
        TargetDataDefine row = new() { ID = 7, ResourceName = "deer", Type = 1, Attrib = 2, Life = 60, Position = "0,0,200", Rotation = "0,90,0", SelfScale = "1,1,1" };
        deer = TargetObject.GetTarget(null, row, new SceneObject("Targets"), "", targets, -1, 1, Vector3.Zero)!;
        SceneObject projectile = new("arrow");
        arrow = projectile.Add(new ArrowObject { m_transHeader = new SceneObject("tip", projectile), m_objShape = new SceneObject("shaft", projectile) });
        foreach (string message in (string[])["SHOOT_DONE", "SHOOT_MISS"])
            EventBus.AddListener(message, () => told.Add(message));
        GlobalDataSource.Instance.gameType = GameType.Animal;
    }

    private float landed;

    /// <summary>
    /// Makes a shot from (0, 8, 0) to (0, 5, distance). A hit gets one result, against the deer, at
    /// the same end point and time; a miss has an empty result list.
    /// </summary>
    private ShootData Shot(float distance, bool hits, WeaponType weapon = WeaponType.Riflt, float time = 1)
    {
        Vector3 end = new(0, 5, distance);
        ShootData shot = ShootData.GetData(new Vector3(0, 8, 0), end, end, end / 2, time, EnvMaterials.None, HitObjectType.Target, 0);
        (shot.weaponType, shot.containUnPenetrative) = (weapon, hits);
        if (hits)
            shot.listResults.Add(ShootResult.GetData(deer.ID, Vector3.UnitZ, end, time, -1, 1, null, default, Location.None));
        return shot;
    }

    private void Land(ShootData shot)
    {
        // Set before OnCollision, because a miss calls CameraTrackFinished inside that call.
        landed = Time.Now;
        // The arrow's target and the argument of OnCollision are the same object, or null for a
        // miss.
        arrow.final_to = shot.getHited ? deer : null;
        camera.OnCollision(arrow.final_to, arrow, shot, targets);
    }

    /// <summary>
    /// The first row is followed; the others change one thing about it. A distance of 40, a miss or
    /// a shotgun makes the camera look from its place, and a machine gun gives Invalid. The status
    /// is Track even then, so the status alone doesn't tell that a way of showing was chosen.
    /// </summary>
    [Theory]
    [InlineData(200, true, WeaponType.Riflt, LocalMoveCamera.TrackMethod.Follow)]
    [InlineData(40, true, WeaponType.Riflt, LocalMoveCamera.TrackMethod.Look)]
    [InlineData(200, false, WeaponType.Riflt, LocalMoveCamera.TrackMethod.Look)]
    [InlineData(200, true, WeaponType.Shotgun_Range, LocalMoveCamera.TrackMethod.Look)]
    [InlineData(200, true, WeaponType.Machinegun, LocalMoveCamera.TrackMethod.Invalid)]
    public void ItFliesAlongWithFarHitsOfRifles(float distance, bool hits, WeaponType weapon, LocalMoveCamera.TrackMethod expected)
    {
        camera.OnTrackEx(Shot(distance, hits, weapon), arrow.m_transHeader, targets, followActive: true);
        Assert.Equal((expected, LocalMoveCamera.status.Track), (camera.m_trackMethod, camera.curStatus));
    }

    [Fact]
    public void ItFollowsAtTheProjectilesPaceAndHoldsOnTheHit()
    {
        ShootData shot = Shot(200, hits: true);
        // The tip is put at the end of the flight beforehand, so the distance the camera covers
        // comes from the shot's data and not from a moving arrow.
        arrow.m_transHeader.Position = shot.fireDestPos;
        camera.OnTrackEx(shot, arrow.m_transHeader, targets, followActive: true);
        Vector3 start = camera.Object.Position;
        Assert.Equal(-4, start.X, 0.1f);
        Assert.Equal(-18, start.Z, 0.5f);
        World.Run(0.4f);
        // The way from -18 to 182 is 200 long and takes 1 second. An even pace would make 80 in
        // 0.4 seconds; the camera may have made just 12 to 20, so it starts slowly and catches up.
        Assert.InRange(Vector3.Distance(start, camera.Object.Position), 12, 20);
        World.Run(0.65f);
        // The camera stops as far before the hit as it began behind the muzzle: 200 less 18.
        Assert.Equal(182, camera.Object.Position.Z, 1f);
        // A dot product above 0.99 means that the hit is within about 8 degrees of the middle of
        // the picture.
        Assert.True(Vector3.Dot(camera.Object.Forward, Vector3.Normalize(shot.fireDestPos - camera.Object.Position)) > 0.99f);
        // A second shot is not shown while this one is.
        camera.OnTrackEx(Shot(100, hits: true), arrow.m_transHeader, targets, followActive: true);
        Assert.Equal(182, camera.Object.Position.Z, 1f);

        Land(shot);
        // The run is far longer than the 1.2 seconds needed, so a second end of the round would
        // show up in told.
        World.Run(5);
        Assert.Equal(["SHOOT_DONE", "finished 1.2"], told);
        // Reset brings back the position from before the track, not the one at which the following
        // began.
        camera.OnReset();
        Assert.Equal((LocalMoveCamera.status.None, new Vector3(0, 8, 0)), (camera.curStatus, camera.Object.Position));
    }

    [Fact]
    public void ADeadAnimalIsWatchedASecondLongerUnlessTheBattleIsLeft()
    {
        ShootData shot = Shot(200, hits: true);
        camera.OnTrackEx(shot, arrow.m_transHeader, targets, followActive: true);
        deer.s_isDead = true;
        Land(shot);
        // With a living deer the round would be over 1.2 seconds after landing. With a dead one it
        // isn't at 2.1, but is at 2.2.
        World.Run(2.1f);
        Assert.DoesNotContain(told, t => t.StartsWith("finished"));
        World.Run(0.3f);
        Assert.Contains("finished 2.2", told);

        told.Clear();
        Land(shot);
        World.Run(1.5f);
        // The camera goes 1.5 seconds after the strike, with SHOOT_DONE already told and the end
        // still pending. The end must then not be told at all, or a battle that was left would get
        // its round back.
        camera.Object.DestroyNow();
        World.Run(5);
        Assert.Equal(["SHOOT_DONE"], told);
    }

    [Fact]
    public void WhereTheLastShotLeftNothingTheCameraShowsTheLandInstead()
    {
        TargetDataDefine row = new() { ID = 8, ResourceName = "bomb", Type = -1, Attrib = 2, Life = 1, Position = "0,0,200", Rotation = "0,0,0", SelfScale = "1,1,1" };
        TargetObject bomb = TargetObject.GetTarget(null, row, new SceneObject("Targets"), "", targets, -1, 1, Vector3.Zero)!;
        bomb.m_objShape.Position = new Vector3(0, 0, 200);
        ShootData shot = Shot(200, hits: true);
        // The result was made for the deer; it must name the bomb, or shot and collision would
        // speak of different targets.
        shot.listResults[0].targetObject = bomb;
        camera.OnTrackEx(shot, arrow.m_transHeader, targets, followActive: true);
        camera.curCamera.Enabled = true;
        World.Run(1.1f);
        bomb.s_isDead = true;
        camera.OnCollision(bomb, arrow, shot, targets);
        World.Run(1);
        // Taken one second after the strike, for comparison: later the forward Y is higher, so the
        // view has lifted from the ground, and the camera is at least 28 away instead of the 18 of
        // a normal follow.
        float down = camera.Object.Forward.Y;
        World.Run(3);
        Assert.InRange(Vector3.Distance(camera.Object.Position, bomb.transCenter.Position), 28, 40);
        Assert.True(camera.Object.Forward.Y > down + 0.05f);
    }

    [Fact]
    public void WhoStandsBeforeAFallenAnimalDissolvesUntilTheCameraLeaves()
    {
        targets.targets.Add(deer);
        ModelRenderer skin = deer.m_objShape.GetInChildren<ModelRenderer>()!;
        Material? solid = skin.Material;
        ClearSight sight = new();
        // Both points lie on the Z axis of the deer, 20 before and 20 behind it, so the line
        // between them runs through its body.
        Vector3 before = deer.Middle + new Vector3(0, 4, -20), behind = deer.Middle + new Vector3(0, 0, 20);
        // What stands behind what is shown hides nothing.
        Look(before, deer.Middle - new Vector3(0, 0, 10));
        Assert.Equal(solid, skin.Material);
        Look(before, behind);
        Assert.Equal(0, skin.Material!.Color.A);
        // End gives the solid material back at once, with no further step of the world.
        sight.End();
        Assert.Equal(solid, skin.Material);

        // One that fell makes way below the picture's foot, and doesn't flash up there as the camera moves.
        deer.s_isDead = true;
        // The angle is how far the view is turned away from the deer's middle. The order matters:
        // at 20 it is shown, at 30 hidden, and back at 20 it stays hidden until 5. The gap between
        // hiding and showing keeps it from flickering near one limit.
        foreach (var (below, isThere) in (ReadOnlySpan<(float, bool)>)[(20, true), (30, false), (20, false), (5, true)])
        {
            Vector3 eye = deer.Middle - new Vector3(0, 0, 12);
            Look(eye, eye + Vector3.Transform(new Vector3(0, 0, 22), Angles.FromEuler(-below, 0, 0)));
            Assert.Equal(isThere, skin.Material == solid);
        }

        // Holds one view for 30 steps with a call of Keep after each, so that a change spread over
        // several steps has ended before the assertion.
        void Look(Vector3 eye, Vector3 subject)
        {
            for (int i = 0; i < 30; i++)
            {
                World.Step();
                sight.Keep(eye, subject);
            }
        }
    }

    [Theory, InlineData(20), InlineData(90), InlineData(180)]
    public void ACameraThatFliesPastAnAnimalKeepsMetresFromIt(float stands)
    {
        targets.targets.Add(deer);
        // The way is 200 long and passes 2 above the deer's middle, after 20, 90 or 180 units, so
        // the bend is tried near both ends and in between.
        Vector3 from = deer.Middle + new Vector3(0, 2, stands), to = from - new Vector3(0, 0, 200);
        Vector3[] way = [.. Enumerable.Range(0, 9).Select(i => Vector3.Lerp(from, to, i / 8f))];
        // Bend changes the nine points in place; the first and last have to stay, as the flight
        // starts and ends there.
        FlightWay.Bend(way, deer.Middle);
        Assert.Equal((from, to), (way[0], way[^1]));
        // The legs are sampled too, since two points that are far enough away can be joined by a
        // line that isn't.
        for (int i = 1; i < way.Length; i++)
            for (float t = 0; t <= 1; t += 0.1f)
                Assert.True(Vector3.Distance(Vector3.Lerp(way[i - 1], way[i], t), deer.Middle) > 14);
    }

    [Fact]
    public void AMissEndsTheRoundAtOnceAndShowsWhereItWent()
    {
        ShootData shot = Shot(200, hits: false, time: 0);
        shot.targetMat = EnvMaterials.grass;
        camera.OnTrackEx(shot, arrow.m_transHeader, targets, followActive: true);
        World.Run(0.1f);
        Land(shot);
        // Both entries are there before the world runs again, and the callback comes before the
        // message.
        Assert.Equal(["finished 0.0", "SHOOT_MISS"], told);
        World.Run(0.3f);
        DelayDisable dust = World.Scenes.FindComponent<DelayDisable>()!;
        Assert.True(dust.isPlaying && Vector3.Distance(dust.Object.Position, shot.fireDestPos) < 2);
        World.Run(5);
        // The dust has played out and is back in the pool under its material's name, ready for the
        // next miss.
        Assert.False(dust.Object.Active);
        Assert.Equal(dust.Object, ObjectPool.Instance!.Pop(new PoolLabel(PoolType.Normal, "grass"), "Prefabs/Effect/grass"));
    }

    [Theory]
    [InlineData(EnvMaterials.grass, "SE_MISSGRASS")]
    [InlineData(EnvMaterials.rock, "SE_MISS_ROCKS")]
    [InlineData(EnvMaterials.wood, "SE_MISS_WOOD")]
    [InlineData(EnvMaterials.sand, "SE_MISS_WALL")]
    [InlineData(EnvMaterials.water, "hit_water")]
    [InlineData(EnvMaterials.metal, "hit_metal")]
    [InlineData(EnvMaterials.brick, "hit_rock")]
    [InlineData(EnvMaterials.concrete, "hit_rock")]
    public void OneHearsWhatABulletStrikes(EnvMaterials material, string sound)
    {
        ShootData shot = Shot(200, hits: false, time: 0);
        shot.targetMat = material;
        // No track was started, so the sound has to come from the collision alone.
        Land(shot);
        Assert.True(Until(() => SoundManager.Instance.IsPlaying(sound), 0.3f));
    }

    [Fact]
    public void ACloseUpIsTakenOnceAndOnlyFromTheMuzzle()
    {
        ShootData shot = Shot(40, hits: true);
        camera.OnTrackEx(shot, arrow.m_transHeader, targets, followActive: true);
        camera.CloseUpShot(new Vector3(-5, 2, -10), shot);
        // The offset (-5, 2, -10) has the length √129, about 11.4, and is counted from the hit.
        Assert.Equal(11.4f, Vector3.Distance(camera.Object.Position, shot.fireDestPos), 0.2f);
        Vector3 place = camera.Object.Position;
        // A second close-up of the same shot is ignored, and the camera stays where the first put
        // it.
        camera.CloseUpShot(new Vector3(0, 0, -30), shot);
        Assert.Equal(place, camera.Object.Position);
    }

    [Fact]
    public void AFlightCanBeShownInOtherWays()
    {
        ShootData shot = Shot(200, hits: true);
        arrow.m_transHeader.Position = shot.fireDestPos;
        camera.OnTrackEx(shot, arrow.m_transHeader, targets, followActive: true);
        // The calls run in this order on the same shot, 1.1 seconds each, just over its flight
        // time. Following stops 18 before the end at 182, the half way 18 before the middle at 82,
        // and the parallel one level with the hit at 200.
        float whole = Go(null), half = Go(camera.coMoveUpdateFollowHalf()), beside = Go(camera.coMoveUpdateParallel());
        Assert.Equal((182, 82, 200), (whole, half, beside), (a, b) =>
            Math.Abs(a.Item1 - b.Item1) < 2 && Math.Abs(a.Item2 - b.Item2) < 2 && Math.Abs(a.Item3 - b.Item3) < 2);

        camera.OnReset();
        // A hundred units a second over ground that is 190 long, but for the last 50.
        camera.OnTrackEx(100, 20, arrow.m_transHeader, Vector3.Zero, new Vector3(0, 0, 190), new Vector3(0, 0, 190), 50);
        World.Run(1);
        Assert.Equal((20, 100), (camera.Object.Position.Y, camera.Object.Position.Z), (a, b) => Math.Abs(a.Item1 - b.Item1) < 1 && Math.Abs(a.Item2 - b.Item2) < 4);
        // Two more seconds at 100 a second would lead far past the end, but the camera stops at
        // 190 less 50.
        World.Run(2);
        Assert.Equal(140, camera.Object.Position.Z, 4f);

        // Starts a given way and returns the Z reached; null lets the way begun by OnTrackEx run
        // on.
        float Go(System.Collections.IEnumerator? way)
        {
            if (way is not null)
                camera.StartRoutine(way);
            World.Run(1.1f);
            return camera.Object.Position.Z;
        }
    }
}
