using Windage.Ui.Widgets;

namespace Windage.Ui.Hud.Pieces;

/// <summary>Presents somebody who stands among the targets, and says whether a shot may find them. A tap ends it, with a heart for who is to be spared.</summary>
public sealed class ObstacleInfo : Component
{
    private const string Spare = "ObstacleCueAni", Shoot = "ObstacleCanAttackAni", HeartComes = "HeartAniShow", HeartGoes = "HearAniMiss", Person = "Woman_Warrior";
    private const float HeartWaits = 0.5f, HeartFlies = 0.3f;

    /// <summary>How high over the middle of the window the heart appears.</summary>
    private const float Breast = 120;

    /// <summary>Of a person on the stage, as that is measured for weapons.</summary>
    private const float Size = 0.105f;

    private SceneObject? go_Obstacle, heart;
    private Action? OnComplete;
    private TargetController.TargetPromptType type;
    private TargetController.ObstacleType obstacleType;
    private Routine? cor;
    private bool closes;
    private ClipPlayer animation => field ??= Require<ClipPlayer>();

    [Child] public Button btn { get; set; } = null!;

    /// <summary>Where the model stands.</summary>
    [Child("btn/Card/Window")] public ModelWindow mTransPoint { get; set; } = null!;

    /// <summary>Where the heart flies to.</summary>
    [Child("btn/Card/HeartPlace")] public SceneObject mTransPos { get; set; } = null!;
    public Template? heart3D { get; set; }

    protected override void OnCreated() => btn.Clicked += OnCloseExhibition;

    public void ShowObstacleCue(string name, TargetController? controller, Action? done)
    {
        if (!controller)
            return;
        (OnComplete, type, obstacleType) = (done, controller.promptType, controller.TcType);
        LoadObstacleModel(name);
        string clip = type switch
        {
            TargetController.TargetPromptType.ForbidAttack => Spare,
            TargetController.TargetPromptType.CanAttack => Shoot,
            _ => "",
        };
        float delay = clip.Length > 0 && animation.Play(clip) ? animation.Length(clip) : 0;
        SoundManager.Instance.Play(GlobalConstans.UI_TURN_OUT);
        cor = Game.DelayedCall(() =>
        {
            if (go_Obstacle)
                go_Obstacle.Active = true;
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        }, delay);
    }

    /// <summary>Hidden until its moment comes.</summary>
    private void LoadObstacleModel(string name)
    {
        if (obstacleType == TargetController.ObstacleType.Woman)
            name = Person;
        if (Resources.Find<Template>($"Prefabs/Obstacle/{name}") is not { } template)
        {
            Log.Error($"LoadObstacleModel:name={name}");
            return;
        }
        go_Obstacle = template.Instantiate(mTransPoint.Stage);
        go_Obstacle.SetLocalPose(new Vector3(0, -Size * 4.35f, 0), Angles.FromEuler(0, 180, 0));
        go_Obstacle.LocalScale = new Vector3(Size);
        foreach (ModelRenderer part in go_Obstacle.GetAllInChildren<ModelRenderer>(inactive: true))
            part.Object.Layer = Layers.Number("UI");
        go_Obstacle.Active = false;
    }

    public void OnCloseExhibition()
    {
        if (closes)
            return;
        closes = true;
        if (obstacleType != TargetController.ObstacleType.Woman || heart3D is null)
        {
            OnExhibitionComplete();
            return;
        }
        btn.Object.Require<Image>().TakesTouches = false;
        heart = heart3D.Instantiate(mTransPoint.Object.Parent);
        heart.Position = mTransPoint.Object.ToWorld(new Vector3(0, Breast, 0));
        ClipPlayer clips = heart.Require<ClipPlayer>();
        clips.Play(HeartComes);
        SoundManager.Instance.Play(GlobalConstans.SE_SCORE_SHOW);
        Tween.Scale(heart, Vector3.One, HeartFlies).After(clips.Length(HeartComes) + HeartWaits);
        Tween.Move(heart, mTransPos.Position, HeartFlies).After(clips.Length(HeartComes) + HeartWaits).Done(() =>
        {
            clips.Play(HeartGoes);
            SoundManager.Instance.Play(GlobalConstans.SE_RESULT_TROPHY);
            Tween.Delay(clips.Length(HeartGoes), OnExhibitionComplete, heart);
        });
    }

    private void OnExhibitionComplete()
    {
        cor?.Stop();
        if (go_Obstacle)
            go_Obstacle.Destroy();
        Object.Destroy();
        OnComplete?.Invoke();
    }
}
