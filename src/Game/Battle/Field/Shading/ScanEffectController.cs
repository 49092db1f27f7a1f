using Windage.Engine.Navigation;

namespace Windage.Battle.Field.Shading;

/// <summary>A ring of light that runs out over the land, as if something searched it. Every camera with one shows it.</summary>
[Requires(typeof(Camera))]
public sealed class ScanEffectController : Component
{
    private static readonly PerGame<bool> mIsScanning = new(false);

    private Camera eye = null!;
    private ScreenEffect scan = null!;
    private float scanTimeDelta;

    /// <summary>Units a second, and the seconds that it runs.</summary>
    public float velocity { get; set; } = 5;
    public float scanDuring { get; set; } = 2;

    /// <summary>How far the ring has come.</summary>
    [Hidden] public float mDis { get; private set; }

    public static void BeginScan() => mIsScanning.Value = true;

    protected override void OnCreated()
    {
        eye = Require<Camera>();
        scan = Object.Add(new ScreenEffect { Shader = "scan", Strength = 0 });
    }

    protected override void LateTick()
    {
        if (!mIsScanning)
            return;
        mDis += Time.Delta * velocity;
        scanTimeDelta += Time.Delta;
        if (scanTimeDelta > scanDuring)
            (mIsScanning.Value, scanTimeDelta, mDis) = (false, 0, 0);
        scan.Strength = mIsScanning ? Math.Min(4 * (1 - scanTimeDelta / scanDuring), 1) : 0;
        Show();
    }

    /// <summary>The shader finds the ground by the way that each point of the picture looks.</summary>
    private void Show()
    {
        SceneObject at = eye.Object;
        float high = MathF.Tan(eye.FieldOfView * Angles.ToRadians / 2), ground = Ground.Current?.HeightAt(at.Position.X, at.Position.Z) ?? 0;
        scan.Material.Set("_ScanDistance", mDis);
        scan.Material.Set("ahead", new Vector4(at.Forward, at.Position.Y - ground));
        scan.Material.Set("aside", new Vector4(at.Right * high * eye.Aspect, 0));
        scan.Material.Set("above", new Vector4(at.Up * high, 0));
    }
}
