namespace Windage.Battle.Field;

/// <summary>A field with ways on which enemies come towards the player; its air stands still.</summary>
public sealed class FactoryPlugin : BaseField
{
    /// <summary>Each child is a way, whose own children are its places, in order.</summary>
    [Child(Optional = true)] public SceneObject? EnemyRoutesRoot { get; set; }

    [Hidden] public List<SceneObject>[] EnemyRoutes { get; private set; } = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!EnemyRoutesRoot)
            return;
        Log.Info("EnemyRoutesRoot exists");
        EnemyRoutes = [.. EnemyRoutesRoot.Children.Select(static way => way.Children.ToList())];
    }

    public override void windTakeEffect(Vector3 wind) { }
}
