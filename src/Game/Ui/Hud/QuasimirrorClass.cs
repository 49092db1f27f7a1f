namespace Windage.Ui.Hud;

/// <summary>What lies over the picture while the player looks through the scope. From half of its way in the scope counts as raised.</summary>
public sealed class QuasimirrorClass(SceneObject root) : BaseUIClass(root)
{
    protected override string EnterAnimationClipName => "Quasi-mirror-Enter";
    protected override void EnterAnimationHalfEnd() => BattleDataSource.Instance.scopeActive = true;
    protected override void OnExit() => BattleDataSource.Instance.scopeActive = false;
}
