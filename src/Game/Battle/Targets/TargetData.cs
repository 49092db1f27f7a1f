namespace Windage.Battle.Targets;

/// <summary>The places on a target's model that battles ask for.</summary>
public sealed class TargetData : Component
{
    /// <summary>The row that it was made from.</summary>
    [Hidden] public int targetDataID { get; set; }

    /// <summary>Targets whose bodies fall when this one breaks.</summary>
    public List<int> openRigiBody { get; set; } = [];

    /// <summary>Targets that this one moves.</summary>
    public List<int> moveRigiBody { get; set; } = [];
    public int TargetScoreAreaGroupID { get; set; } = 1;

    /// <summary>One that stands before the shooter is set on the ground there.</summary>
    public bool onGround { get; set; }

    [Child(Optional = true)] public SceneObject? center { get; set; }

    /// <summary>Plays the row's hit and death clips.</summary>
    [Child(Optional = true)] public SceneObject? HitDeathNode { get; set; }

    /// <summary>Plays the row's event clip.</summary>
    [Child(Optional = true)] public SceneObject? EventNodeName { get; set; }

    /// <summary>Bees come here.</summary>
    [Child("Model/headPoint", Optional = true)] public HeadPointDraw? headPoint { get; set; }

    /// <summary>Effects and sounds of hits by what the zone counts: "8,10&amp;sparks,bullseye" and "star_1@10".</summary>
    public string HitFx { get; set; } = "";
    public string HitSounds { get; set; } = "";

    /// <summary>Effects that go with it hang here.</summary>
    [Child(Optional = true)] public SceneObject? effectRoot { get; set; }

    /// <summary>The model is destroyed.</summary>
    public event Action? Gone;

    protected override void OnDestroyed() => Gone?.Invoke();

    /// <summary>The model's behaviour.</summary>
    [Hidden] public AnimationPlayer? aniPlayer => field ??= Object.GetInChildren<AnimationPlayer>(inactive: true);
}
