namespace Windage.Tests.Play;

/// <summary>Whatever is pressed at whatever moment: nothing breaks, and nobody gets stuck. "wander" in Program.cs does the same for many more.</summary>
public sealed class RandomTapTests : GameTest
{
    [Theory, InlineData("", 60), InlineData("everything", 40)]
    public void AShortWalkBreaksNothing(string group, int deeds) => Wanderer.Begin(World, seed: 2, group).Play(deeds);

    [Theory, InlineData(1), InlineData(3)]
    [Trait("Category", "Slow")]
    public void ALongWalkLeadsEverywhere(int seed)
    {
        const int deeds = 1500;
        Wanderer one = Wanderer.Begin(World, seed);
        one.Play(deeds);
        Assert.True(one.Scenes.GetValueOrDefault(SceneName.GameScene) > deeds / 20, string.Join(", ", one.Scenes));
        Assert.True(one.Scenes.Where(static s => SceneName.isShootingScene(s.Key)).Sum(static s => s.Value) > deeds / 20, string.Join(", ", one.Scenes));
    }
}
