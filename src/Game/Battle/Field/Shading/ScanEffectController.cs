using Windage.Engine.Assets;
using Windage.Engine.Input;
using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

/// <summary>A ring that runs out over the land in the picture of its camera, when somebody begins a scan.</summary>
[Requires(typeof(ScreenEffect))]
public sealed class ScanEffectController : Component
{
    private static readonly PerGame<bool> mIsScanning = new(false);

    private float scanTimeDelta;

    /// <summary>Units a second, and for how long.</summary>
    public float velocity { get; set; } = 5;
    public float scanDuring { get; set; } = 2;

    /// <summary>How far it has come.</summary>
    [Hidden] public float mDis { get; private set; }

    public static void BeginScan() => mIsScanning.Value = true;

    protected override void OnStart() => mIsScanning.Value = false;

    protected override void Tick()
    {
        if (mIsScanning)
        {
            mDis += Time.Delta * velocity;
            scanTimeDelta += Time.Delta;
            if (scanTimeDelta > scanDuring)
            {
                mIsScanning.Value = false;
                (scanTimeDelta, mDis) = (0, 0);
            }
        }
        Require<ScreenEffect>().Material.Set("_ScanDistance", mDis);
#if DEBUG
        if (Keys.IsDown(Key.A))
            BeginScan();
#endif
    }
}
