namespace Windage.Ui.Hud.Pieces;

/// <summary>What stands by the crown: with a rifle, where a friend stands among the targets, a heart that is whole while nobody hurts him; with a shotgun energy from several hits at once.</summary>
public sealed class CrownAccessInfo : Component
{
    private const float Flight = 0.5f;

    private int crownPower;
    private bool isDie;

    [Child] public SceneObject go_heart { get; set; } = null!;
    [Child] public SceneObject go_energy { get; set; } = null!;

    /// <summary>Where the battle's panel shows the crown itself.</summary>
    [Child] public SceneObject crownPlace { get; set; } = null!;

    /// <summary>Each of its children has a clip "EneryAni".</summary>
    [Child("go_energy/energyParent")] public SceneObject energyParent { get; set; } = null!;
    public ClipPlayer ani { get; set; } = null!;
    [Hidden] public int energyCount { get; private set; }

    /// <summary>Nothing else keeps the crown from the player: the next free slot flashes.</summary>
    [Hidden] public bool IsEnergyMissed { get; set; }

    private SceneObject Slot => energyParent.Child(Math.Clamp(crownPower - energyCount - 1, 0, energyParent.ChildCount - 1));

    public WeaponType Init(int level)
    {
        LevelDefine row = DataManager.Instance.csvData.GetLevelByID(level) ?? new LevelDefine();
        WeaponType type = (WeaponType)row.fittedWeapon;
        crownPower = row.crownPower;
        if (type.IsShotgun())
        {
            for (int i = 0; i < energyParent.ChildCount; i++)
                energyParent.Child(i).Active = i < crownPower;
        }
        else if (!type.IsRifle())
        {
            Log.Error("Crown  Access  Info  Error");
            return type;
        }
        go_heart.Active = false;
        go_energy.Active = type.IsShotgun();
        return type;
    }

    protected override void Tick()
    {
        if (IsEnergyMissed && energyCount < crownPower && Slot.Require<ClipPlayer>() is var clips && !clips.IsPlaying())
            clips.Play("MissedAni");
    }

    public void OnShootFinished(WeaponType type, bool isBelleDie)
    {
        if (!type.IsRifle() || !isBelleDie || isDie)
            return;
        isDie = true;
        SoundManager.Instance.Play(GlobalConstans.SE_HEART_BROKEN);
        ani.Play("HeartBrokenAni");
    }

    /// <summary>The mark of a crown target flies to the heart and makes it whole.</summary>
    public void PlayFlyTargetLogoAni(SceneObject icon)
    {
        Tween.Scale(icon, Vector3.One, Flight);
        Tween.Move(icon, go_heart.Position, Flight).Done(() =>
        {
            SoundManager.Instance.Play(GlobalConstans.SE_GETCURRENCY);
            icon.Destroy();
            go_heart.Active = true;
            ani.Play("HeartWholeAni");
        });
    }

    /// <summary>An energy icon flies to the next free slot.</summary>
    public void PlayFlyAnimation(SceneObject icon)
    {
        Tween.Scale(icon, Vector3.One, Flight);
        Tween.Move(icon, Slot.Position, Flight).Done(() =>
        {
            icon.Destroy();
            Slot.Require<ClipPlayer>().Play("EneryAni");
            energyCount++;
            if (energyCount >= crownPower)
                Tween.Delay(Flight, () =>
                {
                    SoundManager.Instance.Play(GlobalConstans.SE_PITH_ON);
                    ani.Play("EnergyCollectedAni");
                }, Object);
        });
    }
}
