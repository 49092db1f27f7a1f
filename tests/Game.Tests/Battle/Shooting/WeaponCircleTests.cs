namespace Windage.Tests.Battle.Shooting;

/// <summary>Each weapon shoots, reloads and refills by touches alone: a gap anywhere would leave the player unable to shoot.</summary>
public sealed class WeaponCircleTests : ShootingTest
{
    // One of each kind of mechanism.
    [Theory]
    [InlineData(34)]
    [InlineData(17)]
    [InlineData(14)]
    [InlineData(23)]
    [InlineData(24)]
    [InlineData(2)]
    public void AWeaponShootsUntilItsMagazineIsEmptyAndThenAgain(int weapon)
    {
        Take(weapon);
        for (int shot = 1; shot <= CacheDataClass.GetMagazine() + 1; shot++)
        {
            Draw();
            LetGo();
            SeeShot();
            Rest();
            Assert.Equal(shot, Range.ShotsSeen);
        }
    }

    // The practice range's machine guns shoot while the finger is down, and only there.
    public static TheoryData<int> EveryWeapon =>
        [.. Resources.Content.NamesIn("templates/Prefabs/Weapon", ".xml").Select(int.Parse).Where(static weapon => weapon is not (35 or >= 40 and < 50))];

    [Theory, Trait("Category", "Slow"), MemberData(nameof(EveryWeapon))]
    public void EveryWeaponShoots(int weapon)
    {
        Take(weapon);
        Draw();
        LetGo();
        SeeShot();
        Rest();
    }

    [Fact]
    public void OnAHuntARefillGivesTheShotsBackAndInALevelThatCountsThemItDoesNot()
    {
        foreach (var (type, left) in (ReadOnlySpan<(GameType, int)>)[(GameType.Animal, 0), (GameType.Common, 5)])
        {
            if (Range is { } old)
                old.Leave();
            Take(34, type);
            for (int shot = 0; shot < 5; shot++)
            {
                Draw();
                LetGo();
                SeeShot();
                Rest();
            }
            Assert.Equal(left, Range.Player.curArrow);
        }
    }
}
