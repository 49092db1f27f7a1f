using System.Globalization;

namespace Windage.Battle.Targets;

/// <summary>The hit zones of a target's model with their scores, and the time after which it goes by itself.</summary>
public sealed class TargetController : Component
{
    /// <summary>What kind of thing a target is, beside an ordinary one.</summary>
    public enum ObstacleType { None, Woman, Bee, OilDrum, CSObstacle, CSMonster, CSMonsterBullet }

    /// <summary>What the player is told of it.</summary>
    public enum TargetPromptType { None, CanAttack, ForbidAttack }

    private const string EnlargedHeart = "XinZangFangDa", Bullseye = "gold";

    private List<TargetColliderEntity>? zones;
    private Collider? alertZone;

    /// <summary>
    /// The hit zones as "name=score" or "name=score organ", by the names of the objects that have the colliders. One that is named twice
    /// counts by its second entry where weak spots are closed.
    /// </summary>
    public string[] Zones { get; set; } = [];

    public ObstacleType TcType { get; set; }
    public TargetPromptType promptType { get; set; }

    /// <summary>Whether a shot that ends in it may be followed by the camera.</summary>
    public bool CameraFollow { get; set; } = true;

    /// <summary>Seconds at least before the next round, when a round ends on it.</summary>
    public float DelayMatchedTime { get; set; } = 3;

    public bool IsCrownTarget { get; set; }

    /// <summary>Goes by itself when its event clip ends.</summary>
    public bool autoDestoryOnAnimEnd { get; set; }

    /// <summary>Marks the heart while the player aims at it.</summary>
    [Child("heartSign", Optional = true)] public ModelRenderer? heart { get; set; }

    /// <summary>Names of the parts that are seen in the thermal view only.</summary>
    public string[] vitalPart { get; set; } = ["vitalHeart", "vitalLungs"];

    [Hidden] public Action? OnAutoDestory { get; set; }
    [Hidden] public bool destoryTimerEnable { get; set; }

    /// <summary>Seconds that the timer has left.</summary>
    [Hidden] public float RemainingTime { get; private set; } = float.MaxValue;
    private Action? timeIsUp;
    private bool held;

    /// <summary>In the order of <see cref="Zones"/>.</summary>
    [Hidden] public List<TargetColliderEntity> colliders => zones ??= FindZones();

    /// <summary>0 for a collider that is none of its zones.</summary>
    public int GetScore(Collider? collider) => IndexOf(collider) is >= 0 and var i ? colliders[i].score : 0;

    public Location GetLocation(Collider? collider) => IndexOf(collider) is >= 0 and var i ? colliders[i].location : Location.None;

    /// <summary>A board with rings, of which far ones count more.</summary>
    public bool HasRings => colliders.Exists(static zone => zone.collider.Name == Bullseye);

    public bool Has(Collider? collider) => IndexOf(collider) >= 0;

    /// <summary>What a bullet can strike, unlike the wide zones in which a shot alarms it or a finger finds it.</summary>
    public IEnumerable<Bounds> Body()
    {
        foreach (TargetColliderEntity zone in colliders)
            if ((Senses & 1 << zone.collider.Object.Layer) == 0)
                yield return zone.collider.Bounds;
    }

    /// <summary>How high its body reaches in the world.</summary>
    [Hidden]
    public float Top
    {
        get
        {
            float highest = float.MinValue;
            List<TargetColliderEntity> all = colliders;
            for (int i = 0; i < all.Count; i++)
                if ((Senses & 1 << all[i].collider.Object.Layer) == 0)
                    highest = MathF.Max(highest, all[i].collider.Bounds.Max.Y);
            return highest;
        }
    }

    /// <summary>The zone in which a shot alarms it.</summary>
    public Collider? GetJinJie()
    {
        if (alertZone is null)
            foreach (TargetColliderEntity zone in colliders)
                if (zone.collider.Object.Layer == AlertLayer)
                    alertZone = zone.collider;
        return alertZone;
    }

    internal static int AlertLayer => Layers.Number("JinJie");

    private static int Senses => Layers.Mask("JinJie", "JvJiao");

    public void ActiveCollider(bool active)
    {
        foreach (TargetColliderEntity zone in colliders)
            if (zone.collider)
                zone.collider.Enabled = active;
    }

    public void SetVitalPartActive(bool active)
    {
        foreach (string part in vitalPart)
            if (Object.FindDeep(part)?.Get<ModelRenderer>() is { } seen)
                seen.Enabled = active;
    }

    /// <summary>Starts the timer.</summary>
    public void DestoryDelay(float seconds, Action? callback)
    {
        (RemainingTime, timeIsUp, destoryTimerEnable) = (seconds, callback, true);
    }

    /// <summary>The battle is paused, or goes on: a timer that ran then runs again.</summary>
    public void HoldTimer(bool hold)
    {
        if (hold)
            (held, destoryTimerEnable) = (held || destoryTimerEnable, false);
        else
            (held, destoryTimerEnable) = (false, held || destoryTimerEnable);
    }

    /// <summary>Its clip goes on at another speed: what is left of the clip takes another time, a wait before it does not.</summary>
    public void OnSpeedChanged(float ratio, float fullTime, float startDelay)
    {
        float clip = fullTime - startDelay;
        RemainingTime = clip >= RemainingTime ? RemainingTime / ratio : clip / ratio + (RemainingTime - clip);
    }

    /// <summary>Models may bring a larger zone for the heart, which is not in play.</summary>
    protected override void OnStart()
    {
        if (colliders.Find(static z => z.collider && z.collider.Name == EnlargedHeart) is not { collider: { } enlarged } zone)
            return;
        enlarged.Object.Active = false;
        colliders.Remove(zone);
    }

    protected override void FixedTick()
    {
        if (!destoryTimerEnable)
            return;
        RemainingTime -= Time.FixedDelta;
        if (RemainingTime >= 0)
            return;
        timeIsUp?.Invoke();
        OnAutoDestory?.Invoke();
        (RemainingTime, timeIsUp, destoryTimerEnable) = (float.MaxValue, null, false);
    }

    private int IndexOf(Collider? collider)
    {
        List<TargetColliderEntity> all = colliders;
        for (int i = 0; i < all.Count; i++)
            if (ReferenceEquals(all[i].collider, collider))
                return i;
        return -1;
    }

    private List<TargetColliderEntity> FindZones()
    {
        List<Collider> all = Object.GetAllInChildren<Collider>(inactive: true);
        // Targets that ride on this one have zones of their own.
        all.RemoveAll(c => c.Object.GetInParents<TargetController>() != this);
        List<TargetColliderEntity> found = [];
        foreach (string zone in Zones)
        {
            string[] words = zone.Split('=', ' ');
            int score = int.Parse(words[1], CultureInfo.InvariantCulture);
            Location location = words.Length > 2 ? Enum.Parse<Location>(words[2]) : Location.None;
            foreach (Collider collider in all)
                if (collider.Name == words[0])
                    found.Add(new TargetColliderEntity(collider, score, location));
        }
        return found;
    }
}
