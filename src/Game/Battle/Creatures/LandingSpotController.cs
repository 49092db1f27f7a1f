namespace Windage.Battle.Creatures;

/// <summary>The landing spots below it: calls birds of the level's flock down to them, and lets all fly up when something frightens them.</summary>
public sealed class LandingSpotController : Component, ILandingSpots
{
    /// <summary>Seconds from one look round to the next, and units that make a step in that time.</summary>
    private const float Watches = 0.4f, Step = 0.3f;

    private readonly Dictionary<TargetObject, Vector3> places = [];
    private bool isDisturbed;
    private float looksIn;
    private LandingSpot[] spotList = [];
    private LevelFlockController? levelFlock;
    private NormalBehavior? animal;

    /// <summary>Birds at most at one time.</summary>
    public int landMaxCount { get; set; } = 3;

    /// <summary>Kinds that it takes, by the `Type` of their rows; all of them for none.</summary>
    public int[] birdID { get; set; } = [];

    /// <summary>Birds that begin sitting may sit here.</summary>
    public bool landOnStart { get; set; } = true;

    /// <summary>Others come after those that have left.</summary>
    public bool ScareAndDelayLand { get; set; } = true;

    /// <summary>Seconds at least and at most until a spot calls one down.</summary>
    public Vector2 autoCatchDelay { get; set; } = new(10, 20);

    /// <summary>How near and how far a bird may be then.</summary>
    public Vector2 checkBirdDistance { get; set; } = new(5, 2000);
    public bool onlyBirdsAbove { get; set; } = true;
    public bool takeClosest { get; set; }

    /// <summary>Whoever walks by so near frightens them, seen by the player or not.</summary>
    public float shyness { get; set; } = 45;

    /// <summary>What it is on walks, or is dead.</summary>
    public bool IsMove => animal is { animatorController: { moveSpeed: > 0 } };
    public bool IsDead => animal is { targetObject: { s_isDead: true } };
    public bool IsLandMax => spotList.Count(static s => s.IsLandBird) >= landMaxCount;

    protected override void OnCreated()
    {
        spotList = [.. Object.GetAllInChildren<LandingSpot>(inactive: true)];
        animal = Object.GetInParents<NormalBehavior>();
        EventBus.AddListener<LevelFlockController>("GetLevelFlock", OnGetLevelFlock, permanent: true);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener<LevelFlockController>("GetLevelFlock", OnGetLevelFlock);

    private void OnGetLevelFlock(LevelFlockController flock)
    {
        levelFlock = flock;
        if (landOnStart)
            foreach (LandingSpot spot in spotList)
                spot.InstantLand();
        LandAll();
    }

    protected override void Tick()
    {
        if ((looksIn -= Time.Delta) > 0 || !levelFlock)
            return;
        looksIn = Watches;
        isDisturbed = false;
        foreach (TargetObject target in TargetManager.Instance?.GetAllTargets() ?? [])
            isDisturbed |= ComesNear(target);
        if (!isDisturbed || Array.Find(spotList, static s => s.IsLandBird) is not { bird: { } first })
            return;
        Global.SoundEffPlay(first.flyInSkySound);
        ScareAll();
    }

    private bool ComesNear(TargetObject target)
    {
        if (target.s_isDead || !target.m_objShape.ActiveInTree || target.aniPlayer is BirdAnimatorController || target.normalBehavior == animal && animal)
            return false;
        Vector3 place = target.getWorldPos();
        bool walks = places.TryGetValue(target, out Vector3 before) && !Utils.CheckDistance(before, place, Step);
        places[target] = place;
        return walks && Utils.CheckDistance(place, Object.Position, shyness);
    }

    public BirdAnimatorController? GetNearestBird(Vector3 pos) =>
        levelFlock && !isDisturbed ? levelFlock.GetNearestBird(pos, checkBirdDistance.X, checkBirdDistance.Y, onlyBirdsAbove, takeClosest, birdID) : null;

    public BirdAnimatorController? GetBirdByID() => levelFlock ? levelFlock.GetStandBirdByID(birdID) : null;

    public void LandAll()
    {
        foreach (LandingSpot spot in spotList)
            if (!spot.IsLandBird)
                spot.GetFlockChild(autoCatchDelay.X, autoCatchDelay.Y);
    }

    public void ScareAll()
    {
        foreach (LandingSpot spot in spotList)
        {
            spot.ReleaseFlockChild();
            CallAgain(spot);
        }
    }

    internal void CallAgain(LandingSpot spot)
    {
        if (ScareAndDelayLand)
            spot.GetFlockChild(autoCatchDelay.X, autoCatchDelay.Y);
    }
}
