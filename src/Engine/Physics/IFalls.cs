namespace Windage.Engine.Physics;

/// <summary>A component whose object or bones the solver moves.</summary>
internal interface IFalls
{
    /// <summary>Before the solver's step: hands it what the game has changed.</summary>
    void BeginStep();

    /// <summary>Once a frame: puts what is seen where it has fallen to.</summary>
    void ShowPose();
}
