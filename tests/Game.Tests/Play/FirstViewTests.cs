namespace Windage.Tests.Play;

/// <summary>A level begins with something to shoot in the picture, or with an arrow to it.</summary>
public sealed class FirstViewTests
{
    // A cart that rolls, doors and fences that hide others, birds, discs that are thrown later, an animal among trees.
    [Fact]
    public void NobodyLooksAtAnEmptyField() => Assert.All(FirstView.Of([43, 46, 54, 58, 67, 81, 4, 10012], 3), static view => Assert.True(view.IsClear, $"{view}"));

    // What stands on the ground is seen without turning.
    [Fact]
    public void CarriersShowWhatTheyCarry() => Assert.All(FirstView.Of([46, 54, 67, 81], 2), static view => Assert.True(view.Seen.Count > 1, $"{view}"));

    [Fact, Trait("Category", "Slow")]
    public void EveryLevelShowsWhatIsToBeShot() => Assert.All(FirstView.Of(FirstView.Levels(), 2), static view => Assert.True(view.IsClear, $"{view}"));
}
