namespace Windage.Battle.Field.Shading;

/// <summary>Chosen parts of a target blink in bursts, to show beginners where to aim.</summary>
public sealed partial class TargetRendererGather
{
    private const float Bright = 1.3f, Dim = 0.5f;

    private Color[] usual = [];
    private float[] intensityValues = [];
    private bool hasOwnMaterials;
    private int loopIndex = 1;
    private float curFlashTime, curCoolTime;
    private bool isCooling, positivePlay;

    /// <summary>The parts that blink: all, unless somebody picks some.</summary>
    public ModelRenderer[] flashRenders { get; set; } = [];

    /// <summary>The blinking may run.</summary>
    [Hidden] public bool playFlashAni { get; set; }

    /// <summary>Half swings of a burst, the seconds of each, and the seconds between bursts.</summary>
    public int loopCount { get; set; } = 6;
    public float flashTimer { get; set; } = 0.2f;
    public float coolTime { get; set; } = 20;

    private bool MayFlash => playFlashAni && targetObj is { s_isDead: false } target && UIManager.openTargetFlash(Global.currLevel)
        && target.mediator?.CurPlayer.gameType is null or BattleType.TargetPractice;

    protected override void Tick()
    {
        if (!MayFlash)
            return;
        if (!hasOwnMaterials)
            TakeOwnMaterials();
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

    /// <summary>Others of its kind must not blink along.</summary>
    private void TakeOwnMaterials()
    {
        hasOwnMaterials = true;
        if (flashRenders.Length == 0)
            flashRenders = Renderers;
        foreach (ModelRenderer part in flashRenders)
            part.Material = part.OwnMaterial.Copy();
        usual = [.. flashRenders.Select(static r => r.OwnMaterial.Color)];
        intensityValues = [.. flashRenders.Select(static _ => 1f)];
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
