namespace Windage.Battle.Creatures;

/// <summary>The level's birds, in groups: each group has a middle within the flying area, and moves it when its birds get there.</summary>
public sealed class LevelFlockController : Component
{
    /// <summary>Where the middles of groups lie: anywhere, or by turns at two sides of the area.</summary>
    public enum RandomPosType { None, LeftRight, FrontBack }

    /// <summary>Birds steer in one frame of so many.</summary>
    public const int updateDivisor = 3;

    /// <summary>Seconds at most until a group follows its middle.</summary>
    private const float forcedRandomDelay = 0.1f;

    private readonly List<BirdAnimatorController> roamers = [];
    private readonly List<(Vector3 Middle, int Side)> groups = [];
    private BirdFlockDefine data = new();
    private int updateCounter;
    private float nextSound, nextMove;

    /// <summary>Half the size of the box round a group's middle in which its birds look for places; also how near counts as there.</summary>
    public float spawnSphereWidth { get; private set; }

    /// <summary>Seconds from one steering to the next.</summary>
    public float newDelta { get; private set; }
    public bool IsSteering => updateCounter == 1;
    public int activeChildren => roamers.Count;

    private static Dice Dice => World.Current.Dice;

    public void InitFlock(BirdFlockDefine flockData, int birdCount)
    {
        data = flockData;
        spawnSphereWidth = data.SpawnWayPoint[0];
        groups.Clear();
        for (int left = birdCount; left > 0; left -= Math.Max(data.birdNumInGroup, 1))
            groups.Add((Anchor(0), 0));
        nextMove = Time.Now + data.RandomPositionTimer;
    }

    /// <summary>Sets it at one of the places where birds take off; returns its group.</summary>
    public int AddBird(BirdAnimatorController bird)
    {
        roamers.Add(bird);
        if (data.BirdTakeOffPos.Length > 0)
            bird.Object.LocalPosition = Utils.ToVector3(Dice.Pick(data.BirdTakeOffPos));
        int group = (roamers.Count - 1) / Math.Max(data.birdNumInGroup, 1);
        MoveMiddle(group);
        return group;
    }

    public void RemoveBird(BirdAnimatorController bird) => roamers.Remove(bird);

    /// <summary>Zero for a group that there is not.</summary>
    public Vector3 GetPosBuffer(int group) => group < groups.Count ? groups[group].Middle : default;

    public Vector3 FindWaypoint(int group) => group < groups.Count ? groups[group].Middle + Within(data.SpawnWayPoint) : default;

    /// <summary>The group flies on.</summary>
    public void SetFlockRandomPosition(int group)
    {
        MoveMiddle(group);
        if (data.ForceChildWaypoints == 1)
            foreach (BirdAnimatorController bird in roamers)
                if (bird.groupIndex == group)
                    bird.Wander(Dice.Value * forcedRandomDelay);
    }

    private void SetAllFlockRandomPos()
    {
        for (int group = 0; group < groups.Count; group++)
            MoveMiddle(group);
    }

    /// <summary>One in the air that may be called down to that place.</summary>
    /// <param name="kinds">By the type of their rows; all of them for none.</param>
    public BirdAnimatorController? GetNearestBird(Vector3 spotPos, float minDistance, float maxDistance, bool onlyAbove, bool takeClosest, int[] kinds)
    {
        BirdAnimatorController? nearest = null;
        float least = minDistance * minDistance, most = maxDistance * maxDistance;
        foreach (BirdAnimatorController bird in roamers)
        {
            Vector3 place = bird.Object.Position;
            float distance = Vector3.DistanceSquared(place, spotPos);
            if (!bird.IsNotDivedFly || !IsOf(bird, kinds) || onlyAbove && place.Y <= spotPos.Y || distance <= least || distance >= most)
                continue;
            (nearest, most) = (bird, distance);
            if (!takeClosest)
                break;
        }
        return nearest;
    }

    /// <summary>One that waits unseen for a place to sit.</summary>
    public BirdAnimatorController? GetStandBirdByID(int[] kinds) => roamers.Find(bird => bird.IsStandHiddenBird && IsOf(bird, kinds));

    /// <summary>Whoever got no place looks for one by itself.</summary>
    public void ReleaseNoStandBird()
    {
        foreach (BirdAnimatorController bird in roamers)
            if (bird.IsStandHiddenBird)
                bird.FindOwnPlace();
    }

    private static bool IsOf(BirdAnimatorController bird, int[] kinds) => kinds.Length == 0 || bird.targetObj is { } target && kinds.Contains(target.m_targetData.Type);

    private void MoveMiddle(int group)
    {
        if (group >= groups.Count)
            return;
        RandomPosType kind = (RandomPosType)data.spawnPosType;
        int side = kind == RandomPosType.None ? 0 : groups[group].Side switch { 1 => 2, 2 => 1, _ => Dice.Range(1, 3) };
        Vector3 spread = new(data.BirdFlyArea[0], data.BirdFlyArea[1], data.BirdFlyArea[2]);
        if (kind == RandomPosType.FrontBack)
            spread.X *= data.RandomSphereRatio;
        else if (kind == RandomPosType.LeftRight)
            spread.Z *= data.RandomSphereRatio;
        groups[group] = (Anchor(side) + spread * new Vector3(Dice.Range(-1f, 1f), Dice.Range(-1f, 1f), Dice.Range(-1f, 1f)), side);
    }

    /// <summary>The middle of the area, or of one of its two sides.</summary>
    private Vector3 Anchor(int side)
    {
        Vector3 middle = Object.Position + new Vector3(data.BirdFlyOffset[0], data.BirdFlyOffset[1], data.BirdFlyOffset[2]);
        if (side == 0)
            return middle;
        bool acrossX = data.spawnPosType == (int)RandomPosType.FrontBack;
        float extent = data.BirdFlyArea[acrossX ? 0 : 2];
        extent += spawnSphereWidth - extent * data.RandomSphereRatio;
        return middle + (acrossX ? Vector3.UnitX : Vector3.UnitZ) * (side == 1 ? -extent : extent);
    }

    private static Vector3 Within(float[] half) => new(Dice.Range(-half[0], half[0]), Dice.Range(-half[1], half[1]), Dice.Range(-half[2], half[2]));

    protected override void Tick()
    {
        if (roamers.Count == 0)
            return;
        updateCounter = (updateCounter + 1) % updateDivisor;
        newDelta = Time.Delta * updateDivisor;
        if (data.RandomPositionTimer > 0 && Time.Now >= nextMove)
        {
            nextMove += data.RandomPositionTimer;
            SetAllFlockRandomPos();
        }
        if (data.checkSoundTime.Length == 2 && Time.Real >= nextSound && !roamers[0].pause)
            Call();
    }

    private void Call()
    {
        nextSound = Time.Real + Dice.Range(data.checkSoundTime[0], data.checkSoundTime[1]);
        // Who sits, or waits for a place, is silent.
        if (Dice.Pick(roamers) is not { landing: false, flyInSkySound: var sound })
            return;
        if (sound.Length > 0 && !SoundManager.Instance.IsPlaying(sound))
            SoundManager.Instance.Play(sound, volume: Dice.Range(0.5f, 0.8f));
    }
}
