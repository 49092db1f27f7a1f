using System.Numerics;
using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

public enum Material_Feature { PBR = 1, MOBILESPEC = 2, MOBILEDIFF = 4 }

/// <summary>Sets up the shadow and the shine of a target, and lets chosen parts of it blink in bursts.</summary>
public sealed class TargetRendererGather : Component
{
    private const string NO_SHADOW = "Unlit/NoShadowPlanar", HARD_SHADOW = "Unlit/HardShadowPlanar", SOFT_SHADOW = "Unlit/SoftShadowPlanar";
    private const string Brightness = "_MainTexInt";
    private const float Bright = 1.3f, Dim = 0.5f;

    private float[] intensityValues = [];
    private int loopIndex = 1;
    private float curFlashTime, curCoolTime;
    private bool isCooling, positivePlay;

    [Hidden] public ModelRenderer[] Renderers { get; set; } = [];

    /// <summary>Shines like metal.</summary>
    public bool enable_gross { get; set; }

    /// <summary>The parts that blink.</summary>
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
        if (Renderers.Length == 0)
            Renderers = [.. Object.GetAllInChildren<ModelRenderer>(inactive: true)];
        intensityValues = [.. flashRenders.Select(static r => r.OwnMaterial.Get(Brightness))];
    }

    /// <param name="customGroundHeight">Of this target alone; 0 takes the level's.</param>
    public void ApplyShadow(Shadow_Feature feature, IBaseField field, float groundHeight, float customGroundHeight)
    {
        foreach (ModelRenderer renderer in Renderers)
        {
            Material material = renderer.OwnMaterial;
            switch (feature)
            {
                case Shadow_Feature.Disable_Shadow:
                    TargetRendererChange.SetShader(material, NO_SHADOW);
                    continue;
                case Shadow_Feature.Hard_Shadow:
                    TargetRendererChange.SetShader(material, HARD_SHADOW);
                    break;
                case Shadow_Feature.Soft_Shadow:
                    TargetRendererChange.SetShader(material, SOFT_SHADOW);
                    material.SetKeyword("_FadeByHeight", true);
                    break;
                default:
                    continue;
            }
            material.SetKeyword("_UpperGround", customGroundHeight == 0);
            material.Set("_LightDir", new Vector4(field.sunDirection(), customGroundHeight == 0 ? groundHeight : customGroundHeight));
            material.Set("_ShadowColor", field.shadowColor());
        }
    }

    public void ApplySpecular(Material_Feature type, IBaseField field)
    {
        if (type is not (Material_Feature.PBR or Material_Feature.MOBILESPEC))
            return;
        foreach (ModelRenderer renderer in Renderers)
        {
            Material material = renderer.OwnMaterial;
            material.SetKeyword("GRAY_OFF", true);
            material.SetKeyword("METALLIC_ON", enable_gross);
            if (!enable_gross)
                continue;
            material.Set("_LightColor", field.sunColor());
            material.Set("_LightDir", new Vector4(field.sunDirection(), 0));
        }
    }

    protected override void Tick()
    {
        if (!playFlashAni || flashRenders.Length == 0 || targetObj is null or { s_isDead: true })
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
                Flash(flashRenders[i].OwnMaterial, intensityValues[i]);
        }
    }

    private void Flash(Material material, float usual)
    {
        if (flashTimer < curFlashTime)
        {
            (curFlashTime, positivePlay, loopIndex) = (0, !positivePlay, loopIndex + 1);
            return;
        }
        curFlashTime += Time.Delta;
        float aim = loopIndex == loopCount ? usual : usual * (positivePlay ? Bright : Dim);
        material.Set(Brightness, float.Lerp(material.Get(Brightness), aim, Math.Min(curFlashTime, 1)));
    }
}
