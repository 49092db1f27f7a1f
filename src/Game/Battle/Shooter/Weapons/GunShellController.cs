namespace Windage.Battle.Shooter.Weapons;

/// <summary>An empty shell that a weapon throws out. It is gone before it could land anywhere, so it needs no body.</summary>
public sealed class GunShellController : Component
{
    private const float Gravity = 49, Life = 0.5f, HeardAfter = 0.2f;
    private const string Sound = "casing_45mm";

    private Vector3 speed, spin;
    private float left;

    /// <summary>How fast it leaves, and how fast it rises, in units a second.</summary>
    public float OutSpeed { get; set; } = 11;
    public float UpSpeed { get; set; } = 9;

    /// <summary>Throws one out along the place's forward axis, or a little beside it. Nothing without a shell.</summary>
    public static void SpawnFromWeapon(SceneObject? shellOuter, SceneObject? shell, bool scattered)
    {
        if (!shellOuter || !shell)
            return;
        SceneObject made = ObjectPools.GetObject(shell);
        made.Position = shellOuter.Position;
        GunShellController thrown = made.Require<GunShellController>();
        thrown.Configure(shellOuter, scattered);
        thrown.AddTorque();
        thrown.RemoveShell();
    }

    private void Configure(SceneObject from, bool scattered)
    {
        Dice dice = World.Current.Dice;
        Object.SetLayerDeep(from.Layer);
        Object.Rotation = Angles.FromEuler(dice.Range(0f, 360), dice.Range(0f, 360), 0);
        Vector3 way = from.Forward + (scattered ? from.Right * dice.Range(-0.3f, 0.3f) : Vector3.Zero);
        speed = way * OutSpeed * dice.Range(0.75f, 1.25f) + from.Up * UpSpeed;
    }

    private void AddTorque() => spin = new Vector3(World.Current.Dice.Range(500f, 1100), World.Current.Dice.Range(-600f, 600), 0);

    /// <summary>It is heard to fall, and soon gone.</summary>
    private void RemoveShell()
    {
        left = Life;
        if (SoundManager.Instance.IsSoundOn && !SoundManager.Instance.IsPlaying(Sound))
            Game.DelayedCall(static () => SoundManager.Instance.Play(Sound), HeardAfter);
    }

    protected override void Tick()
    {
        if (left <= 0)
            return;
        speed.Y -= Gravity * Time.Delta;
        Object.Position += speed * Time.Delta;
        Object.Rotate(spin * Time.Delta);
        left -= Time.Delta;
        if (left <= 0)
            ReturnObjToPool();
    }

    private void ReturnObjToPool() => ObjectPools.Destroy(Object);
}
