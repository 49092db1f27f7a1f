namespace Windage.Play.Tests;

/// <summary>A class of its own, so that it runs beside the others.</summary>
[Trait("Category", "Slow")]
public sealed class ScreenTests
{
    [WindowFact]
    public void EachScreenToWinOnOrToBuyFromKeepsItsPromise() => WindowTests.GoByMouse("screens", "screens");
}
