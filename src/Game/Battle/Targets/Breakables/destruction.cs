namespace Windage.Battle.Targets.Breakables;

/// <summary>A prop that bursts at the first hit, or by itself after a while, and is gone later.</summary>
public sealed class @destruction : BurstingTarget
{
    /// <summary>Nothing sticks in it.</summary>
    public bool HiddenScarInTheMomentOfHit { get; set; }
    public float ExplosionForce { get; set; } = 200;
    public float ChunksRotation { get; set; } = 20;

    /// <summary>Seconds after which what is left of it goes.</summary>
    public bool DestroyAftertime { get; set; } = true;
    public float time { get; set; } = 15;

    [Names<Template>] public string FX { get; set; } = "";

    public bool AutoDestroy { get; set; } = true;
    public float AutoDestTime { get; set; } = 2;

    public override bool HidesProjectiles(Collider? hit) => HiddenScarInTheMomentOfHit;

    protected override void OnStart()
    {
        if (AutoDestroy)
            Tween.Delay(AutoDestTime, Crushing, Object);
    }

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction)
    {
        Crushing();
        return time;
    }

    public override float death(ShootResult sr, ShootData data)
    {
        Crushing();
        return time;
    }

    public void Crushing()
    {
        SceneObject axes = (targetObj?.FatherObj?.FatherObj ?? targetObj?.FatherObj ?? targetObj)?.m_objShape ?? Object;
        if (!Burst(new Scatter(axes, ExplosionForce) { Up = (0.2f, 0.5f), Aside = (-0.5f, 0.5f), Whirl = ChunksRotation }))
            return;
        if (FX.Length > 0)
            Global.CreateEffect(FX, (targetObj?.ModelCenter ?? Object).Position);
        if (DestroyAftertime)
            Tween.Delay(time, DestructObject, Object);
    }

    /// <summary>Its target may still be asked for: it only goes out of sight.</summary>
    public void DestructObject() => Object.Active = false;
}
