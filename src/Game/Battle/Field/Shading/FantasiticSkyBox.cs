namespace Windage.Battle.Field.Shading;

/// <summary>Switches on the finer side of a painted sky.</summary>
public sealed class FantasiticSkyBox : Component
{
    protected override void OnStart() => StaticObjectManager.goField?.Get<BaseField>()?.sky_mat?.SetKeyword("_FANCY_STUFF", true);
}
