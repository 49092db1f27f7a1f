namespace Windage.Battle.Shooter.Arrows;

/// <summary>
/// The battle's projectiles: made in advance, handed out one by one, and left where they end. Guns use them too; they carry a bullet then.
/// </summary>
public sealed class ArrowManager
{
    private const int RefillCount = 5;

    private static readonly PerGame<ArrowManager?> Current = new(() => null);

    private readonly ArrowLoader _loader = new();
    private readonly Queue<ArrowObject> container = [];
    private readonly List<ArrowObject> used = [];
    private readonly SceneObject ArrowGroup = new("ArrowGroup");
    private Action<ArrowObject>? getOneArrow;
    private Action? failed;
    private Template? ScarObj;
    private int totalArrowCount;
    private bool isBuilding;

    private ArrowManager(int arrowCount)
    {
        totalArrowCount = arrowCount + 1;
        isBuilding = true;
        _loader.init("Arrow", DetectHardware.Instance, EquipType.Arrow);
        // Hunts show wounds, not holes.
        if (GlobalDataSource.Instance.gameType == GameType.Animal)
            Build();
        else
            _loader.loadScar(scar =>
            {
                ScarObj = scar;
                Build();
            }, Fail);
    }

    /// <summary>The battle's own, made on the first call; a later count changes nothing.</summary>
    public static ArrowManager getInstance(int arrowCount) => Current.Value ??= new ArrowManager(arrowCount);

    /// <summary>The next battle gets a fresh pool.</summary>
    public static void clearInstance() => Current.Value = null;

    /// <summary>Gives one now, or as soon as there is one. Of several who wait, only the last is served.</summary>
    public void getArrow(Action<ArrowObject> handler, Action? failed = null)
    {
        (getOneArrow, this.failed) = (handler, failed);
        if (isBuilding)
            return;
        if (container.Count > 0)
        {
            Serve();
            return;
        }
        totalArrowCount = Math.Min(totalArrowCount, RefillCount);
        isBuilding = true;
        Build();
    }

    /// <summary>The battle is left: what stuck somewhere goes with the scene.</summary>
    public static void SafeClearAll()
    {
        if (Current.Value is not { } now)
            return;
        now.used.Clear();
        while (now.container.TryDequeue(out ArrowObject? arrow))
            SceneUtils.SafeDestroy(arrow ? arrow.Object : null);
    }

    /// <summary>Also what stuck somewhere.</summary>
    public static void ClearAll()
    {
        foreach (ArrowObject arrow in Current.Value?.used ?? [])
            SceneUtils.SafeDestroy(arrow ? arrow.Object : null);
        SafeClearAll();
    }

    private void Build() => _loader.LoadAsync(template =>
    {
        isBuilding = false;
        if (!ArrowGroup)
            return;
        for (int i = 0; i < totalArrowCount; i++)
        {
            ArrowObject arrow = template.Instantiate(ArrowGroup).Require<ArrowObject>();
            arrow.Object.Name = "Arrow";
            arrow.SetArrowGo(arrow.Object.GetInChildren<Collider>(inactive: true));
            arrow.scar = ScarObj?.Instantiate().Get<ArrowScar>();
            if (arrow.scar)
                arrow.scar.addParent(arrow);
            arrow.Object.Active = false;
            container.Enqueue(arrow);
        }
        if (getOneArrow is not null)
            Serve();
    }, Fail);

    private void Serve()
    {
        ArrowObject arrow = container.Dequeue();
        used.Add(arrow);
        arrow.Object.Active = true;
        Action<ArrowObject>? waiting = getOneArrow;
        getOneArrow = null;
        waiting?.Invoke(arrow);
    }

    private void Fail()
    {
        isBuilding = false;
        failed?.Invoke();
    }
}
