namespace Windage.Battle.Flow;

/// <summary>The root of the scene that is shot in.</summary>
public sealed class Shoot : Component
{
    public SceneObject mTranShooter { get; set; } = null!;
    public Camera uiCamera { get; set; } = null!;

    /// <summary>Those that may be drawing into a picture. They let go of it with the battle.</summary>
    public Camera[] mAllCamera { get; set; } = [];

    protected override void OnDisabled()
    {
        foreach (Camera camera in mAllCamera)
            if (camera)
                camera.Target = null;
    }

    /// <summary>Brings in the battle's panel, which brings in the level. Says what is missing, or none when the battle stands.</summary>
    public string? Init(BattleType gameType)
    {
        string path = BattleMode.Current.Screen;
        if (ResLoaderMgr.Instance.Load<Template>(path) is not { } template)
            return $"there is no '{path}'";
        return LoadFinished(template);
    }

    private string? LoadFinished(Template template)
    {
        // The view wakes first, then its mediator, which binds to it; only then is anybody told.
        SceneObject root = template.Instantiate();
        Canvas canvas = root.Require<Canvas>();
        (canvas.Camera, canvas.PlaneDistance) = (uiCamera, 1);
        BaseShootView view = root.Require<BaseShootView>();
        view.mTransShooter = mTranShooter;
        AppFacade.Instance.SendNotification(EventsEnum.SREADY);
        return view.problem;
    }
}
