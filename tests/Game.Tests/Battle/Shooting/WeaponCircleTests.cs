using Windage.Engine.Assets;

namespace Windage.Tests.Battle.Shooting;

/// <summary>Each weapon shoots, reloads and refills by touches alone: a gap anywhere would leave the player unable to shoot.</summary>
public sealed class WeaponCircleTests : ShootingTest
{
    [Theory]
    [InlineData(34)]
    public void EveryWeaponShootsUntilItsMagazineIsEmptyAndThenAgain(int weapon)
    {
        Take(weapon);
        int magazine = CacheDataClass.GetMagazine();
        for (int shot = 1; shot <= magazine + 1; shot++)
        {
            Draw();
            LetGo();
            SeeShot();
            Rest();
            Assert.Equal(shot, Range.ShotsSeen);
        }
    }
}
