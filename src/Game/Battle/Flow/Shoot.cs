using Windage.Engine.Rendering;

namespace Windage.Battle.Flow;

/// <summary>The root of the scene that is shot in.</summary>
public sealed class Shoot : Component
{
    public SceneObject mTranShooter { get; set; } = null!;
    public Camera uiCamera { get; set; } = null!;

    /// <summary>Brings in the battle's panel and starts the battle.</summary>
    public void Init(BattleType gameType) { }
}
