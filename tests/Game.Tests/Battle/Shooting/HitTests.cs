/*
 * Fires real shots on the range and reads the outcome from the player's current ShootData: what
 * was struck, when, and where the shot was heading. The tests usually call Take, which places the
 * targets before the round begins, then ShootAt, which aims, draws, lets go and waits until the
 * shot has been seen. Other tests follow the projectile itself, call the near-miss search
 * directly, or measure allocations while aiming.
 */
namespace Windage.Tests.Battle.Shooting;

/// <summary>A shot goes where crosshair and wind say, and strikes what lies on its way.</summary>
public sealed class HitTests : ShootingTest
{
    private const int Deer = 101, OtherDeer = 102, Level = 10;

    /// <summary>
    /// Read afresh from the player at each use, so it stands for the latest shot and must not be
    /// used before one has been fired.
    /// </summary>
    private ShootData Shot => Range.Player.curShoot!;

    private TargetObject Stand(float x, float z, int row = Deer) => Range.Place(row, new Vector3(x, 0, z));

    private void ShootAt(Vector3 place)
    {
        // The look is set again after Draw, because drawing runs the world for many steps and the
        // shot must leave in this direction whatever moved the view meanwhile.
        Range.LookAt(place);
        Draw();
        Range.LookAt(place);
        LetGo();
        SeeShot();
    }

    [Fact]
    public void TheCrosshairHitsWhatItRestsOn()
    {
        TargetObject deer = null!;
        Take(34, prepare: _ => deer = Stand(0, 120));
        ShootAt(new Vector3(0, 5, 120));
        ShootResult hit = Assert.Single(Shot.listResults);
        Assert.Same(deer, hit.targetObject);
        Assert.InRange(Vector3.Distance(hit.hitRealPos, new Vector3(0, 5, 120)), 0, 2.5f);
        Assert.InRange(hit.hitTime, 1, 1.3f);
        Assert.True(deer.m_life < deer.MaxLife);
    }

    [Fact]
    public void AShotIntoTheSkyHitsNothingAndIsOverAtOnce()
    {
        Take(34);
        ShootAt(new Vector3(0, 100, 100));
        Assert.False(Shot.getHited);
        // These are the values a miss leaves: a hit time just above zero, so nothing waits for a
        // landing, and a destination 1000 units from the muzzle.
        Assert.Equal((1e-7f, 1000f), (Shot.hitTime, MathF.Round(Vector3.Distance(Shot.firePos, Shot.fireDestPos))));
    }

    [Fact]
    public void AMissBelongsToTheAnimalItPassedClosest()
    {
        TargetObject narrow = null!, across = null!;
        Take(34, prepare: _ => (narrow, across) = (Range.Place(Deer, new Vector3(-9, 0, 120), turn: 0), Stand(0, 120, OtherDeer)));
        World.Step();
        Bounds end = across.targetCtrl!.Body().MinBy(static part => part.Min.X);
        Vector3 past = new(end.Min.X - 0.5f, end.Center.Y, 120);
        // The line of flight passes half a unit left of one deer's outermost part and four units
        // right of the other's origin. The first is closer by its body though its middle may be
        // farther, and a positive offset tells that it was chosen.
        narrow.SetPos(new Vector3(past.X - 4, 0, 120), world: true);
        World.Step();
        NearMiss miss = NearMiss.Find([narrow, across], past with { Z = 0 }, past, false)!.Value;
        Assert.True(miss.Off.X > 0, $"told of a deer whose middle is at {miss.Off.X}");
    }

    [Fact]
    public void ABulletIsSeenFromTheMuzzleToTheHitAndEachProjectileHasItsOwn()
    {
        // Inactive objects are searched too, since a bullet is hidden when it is not in flight.
        List<BulletController> Bullets() => [.. World.Scenes.FindComponents<BulletController>(inactive: true).Where(static b => b.Object.Name == "Bullet")];
        Take(34, prepare: _ => Stand(0, 120));
        BulletController first = Assert.Single(Bullets());
        // The bounds start the wrong way round so that the first sighting sets both; a bullet
        // never seen leaves them at 120 and 0 and fails the check.
        float nearest = 120, farthest = 0;
        Draw();
        Range.LookAt(new Vector3(0, 5, 120));
        LetGo();
        int before = Range.ShotsSeen;
        Until(() =>
        {
            if (first.Object.ActiveInTree)
                (nearest, farthest) = (MathF.Min(nearest, first.Object.Position.Z), MathF.Max(farthest, first.Object.Position.Z));
            return Range.ShotsSeen > before;
        }, 10);
        Assert.True(nearest < 20 && farthest > 100, $"seen from {nearest} to {farthest}");
        Assert.False(first.Object.ActiveInTree);
        Rest();
        // The first has stuck; the next comes back from the sky, and is shot again.
        ShootAt(new Vector3(0, 100, 100));
        Rest();
        ShootAt(new Vector3(0, 100, 100));
        Rest();
        Assert.Equal(2, Bullets().Count);
    }

    [Fact]
    public void AnArrowSkidsOverRockAndComesToLieOnIt()
    {
        Take(39);
        // The box is two units high around y 0, so its top lies at 1, above the lawn at 0. An
        // arrow resting between 1 and 1.3 is therefore on the rock.
        new SceneObject("Rock") { Layer = Layers.Number("Ground"), Tag = "rock" }.Add(new BoxCollider { Size = new Vector3(400, 2, 400), Center = new Vector3(0, 0, 150) });
        World.Step();
        ShootAt(new Vector3(0, 1, 60));
        SceneObject arrow = World.Scenes.FindComponents<ArrowObject>().Single(static a => a.Get<Body>() is not null).Object;
        // Taken as soon as the shot has been seen; the two seconds after it must carry the arrow
        // more than two units further.
        float struck = arrow.Position.Z;
        World.Run(2);
        Assert.InRange(arrow.Position.Y, 1, 1.3f);
        Assert.True(arrow.Position.Z > struck + 2);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(8)]
    public void TheWindCarriesTheShotToItsSide(int power)
    {
        Take(34);
        WindManager.Instance.Init(50);
        WindManager.Instance.CalcWind(new RoundFactorGCfg { MinWindPower = power, MaxWindPower = power });
        Vector3 wind = WindManager.Instance.realWind;
        // The crosshair direction below has a rise of 100 over 1000, which is this height less the
        // eye's 8.5.
        ShootAt(new Vector3(0, 108.5f, 1000));
        // The crosshair is two units before the eye, and the wind is added there.
        Vector3 aimed = Vector3.Normalize(new Vector3(0, 100, 1000)), flown = Vector3.Normalize(Shot.fireDestPos - Shot.firePos);
        Assert.InRange(flown.X - aimed.X, wind.X / 2 - 0.002f, wind.X / 2 + 0.002f);
        Assert.InRange(flown.Y - aimed.Y, wind.Y / 2 - 0.002f, wind.Y / 2 + 0.002f);
    }

    [Theory]
    [InlineData(2, 1)]
    [InlineData(4, 2)]
    public void SomeTargetsStopTheShotAndOthersLetItPass(int attribOfTheNearer, int hits)
    {
        Take(34, prepare: _ =>
        {
            Stand(0, 100).m_targetData.Attrib = attribOfTheNearer;
            Stand(0, 112, OtherDeer);
        });
        ShootAt(new Vector3(0, 5, 100));
        Assert.Equal((hits, hits > 1), (Shot.listResults.Count, Shot.containPenetrative));
        // Pairs each hit with the next to prove that they are listed in order of time; a single
        // hit makes no pair and passes.
        Assert.True(Shot.listResults.Zip(Shot.listResults.Skip(1)).All(static pair => pair.First.hitTime < pair.Second.hitTime));
    }

    [Theory]
    [InlineData(0, 2.5f)]
    [InlineData(-3, 1)]
    public void OneWhoseOrgansLieBehindAnotherIsNotStruckAlone(float aside, float lungs)
    {
        TargetObject near = null!, far = null!;
        Take(34, prepare: _ =>
        {
            (near, far) = (Stand(0, 100), Stand(0, 108, OtherDeer));
            near.m_objShape.Euler = far.m_objShape.Euler = new Vector3(0, 90, 0);
            near.m_objShape.Position += new Vector3(aside, 0, 0);
            // So thick that the shot enters the body by them.
            near.m_objShape.FindDeep("lungs")!.Require<CapsuleCollider>().Radius *= lungs;
        });
        // The aim is at the farther deer's lungs, so the shot has to pass through the nearer one
        // to get there.
        ShootAt(far.m_objShape.FindDeep("lungs")!.Position);
        Assert.Equal([near, far], Shot.listResults.Select(static r => r.targetObject));
        Assert.True(near.m_life < near.MaxLife && far.m_life < far.MaxLife);
    }

    [Fact]
    public void PelletsSpreadWithTheDistance()
    {
        // Both are missed by as much: the far one lies within the spread, the near one does not.
        Take(23, prepare: _ =>
        {
            Stand(0, 40);
            Stand(0, 180);
        });
        float aside = 9;
        ShootAt(new Vector3(aside * 40 / 180, 5, 40) + new Vector3(aside, 0, 0));
        Assert.DoesNotContain(Shot.listResults, static r => r.hitRealPos.Z < 100);
    }

    [Theory, InlineData(0), InlineData(1)]
    public void AnimalsNearTheShotAreAlarmedOnceItHasLanded(int wave)
    {
        TargetObject near = null!, far = null!;
        Take(34, prepare: range =>
        {
            range.Player.curRound = wave;
            (near, far) = (Stand(20, 120), Stand(300, 120));
        });
        PlayerProxy.Instance.maxlevel = Level;
        ShootAt(new Vector3(0, 0, 120));
        // The shot lands on bare ground, so no hit is recorded, yet the deer 20 units away is
        // alert and the one 300 units away is not.
        Assert.Equal((false, true, false), (Shot.getHited, IsAlarmed(near), IsAlarmed(far)));

        static bool IsAlarmed(TargetObject target) => target.normalBehavior!.animatorController!.aniState == NormalAnimatorController.AniState.Alert;
    }

    [Theory]
    [InlineData(34)]
    [InlineData(23)]
    public void AimingCostsNoGarbage(int weapon)
    {
        Take(weapon, prepare: _ => Stand(0, 120));
        Range.LookAt(new Vector3(0, 5, 120));
        Draw();
        // Three seconds of steady aiming let one-time allocations happen before the count begins.
        // The 200 bytes are for all 120 steps together, so even two bytes in each step would be
        // too much.
        World.Run(3);
        long before = GC.GetAllocatedBytesForCurrentThread();
        World.Step(120);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 200);
    }
}
