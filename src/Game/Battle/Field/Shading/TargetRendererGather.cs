using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

/// <summary>Lets chosen parts of a target blink in bursts.</summary>
public sealed class TargetRendererGather : Component
{
    private const float Bright = 1.3f, Dim = 0.5f;

    private Color[] usual = [];
    private float[] intensityValues = [];
    private int loopIndex = 1;
    private float curFlashTime, curCoolTime;
    private bool isCooling, positivePlay;

    /// <summary>The parts that blink: all below it, unless somebody picks some.</summary>
    [Hidden] public ModelRenderer[] flashRenders { get; set; } = [];

    /// <summary>Owns the model.</summary>
    [Hidden] public TargetObject? targetObj { get; set; }

    /// <summary>The blinking may run.</summary>
    [Hidden] public bool playFlashAni { get; set; }

    /// <summary>Half swings of a burst, the seconds of each, and the seconds between bursts.</summary>
    public int loopCount { get; set; } = 6;
    public float flashTimer { get; set; } = 0.2f;
    public float coolTime { get; set; } = 20;

    protected override void OnCreated()
    {
        if (flashRenders.Length == 0)
            flashRenders = [.. Object.GetAllInChildren<ModelRenderer>(inactive: true)];
        usual = [.. flashRenders.Select(static r => r.Material?.Color ?? Color.White)];
        intensityValues = [.. flashRenders.Select(static _ => 1f)];
    }

    protected override void Tick()
    {
        if (!playFlashAni || targetObj is null or { s_isDead: true })
            return;
        if (isCooling)
        {
            curCoolTime += Time.Delta;
            if (curCoolTime >= coolTime)
                (curCoolTime, isCooling) = (0, false);
        }
        else if (loopIndex > loopCount)
        {
            (isCooling, loopIndex) = (true, 1);
        }
        else
        {
            for (int i = 0; i < flashRenders.Length; i++)
                Flash(i);
        }
    }

    private void Flash(int part)
    {
        if (flashTimer < curFlashTime)
        {
            (curFlashTime, positivePlay, loopIndex) = (0, !positivePlay, loopIndex + 1);
            return;
        }
        curFlashTime += Time.Delta;
        float aim = loopIndex == loopCount ? 1 : positivePlay ? Bright : Dim, now = intensityValues[part] = float.Lerp(intensityValues[part], aim, Math.Min(curFlashTime, 1));
        flashRenders[part].OwnMaterial.Color = usual[part] * new Color(now, now, now);
    }
}
