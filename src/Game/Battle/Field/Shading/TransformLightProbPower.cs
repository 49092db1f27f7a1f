namespace Windage.Battle.Field.Shading;

/// <summary>Lets the light on a model swell and fade, once a second.</summary>
public sealed class TransformLightProbPower : Component
{
    private Color usual;
    private float mLastUpdateTime, t;

    /// <summary>Seconds of each second in which it swells.</summary>
    public float blinkTime { get; set; } = 0.5f;

    /// <summary>Shares of its usual light.</summary>
    public float from { get; set; } = 0.4f;
    public float to { get; set; } = 0.7f;

    [Hidden] public Material? mMat { get; private set; }

    protected override void OnCreated()
    {
        mMat = Get<ModelRenderer>()?.OwnMaterial;
        usual = mMat?.Color ?? Color.White;
    }

    protected override void Tick()
    {
        if (mMat is null)
            return;
        mLastUpdateTime += Time.Delta;
        t = Math.Clamp(t + (mLastUpdateTime % 1 < blinkTime ? Time.Delta : -Time.Delta), 0, 1);
        float light = float.Lerp(from, to, t);
        mMat.Color = usual * new Color(light, light, light);
    }
}
