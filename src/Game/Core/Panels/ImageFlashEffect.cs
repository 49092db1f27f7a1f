namespace Windage.Core.Panels;

/// <summary>A band of light that runs over a picture again and again.</summary>
public sealed class ImageFlashEffect : Component
{
    private Material? own;

    /// <summary>Copied, so that each picture shines in its own way: "shader:ui SHINE".</summary>
    public Material? Material { get; set; }

    /// <summary>Shown in place of the picture.</summary>
    [Hidden] public Texture? OverrideTexture { get; set; }

    /// <summary>How wide the band is.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>In degrees.</summary>
    public float Angle { get; set; } = 45;

    /// <summary>Seconds that a run takes, and from the start of one to the next.</summary>
    public float Duration { get; set; } = 1;
    public float Interval { get; set; } = 3;
    public float OffSet { get; set; }
    public Color Color { get; set; } = Color.White;
    public float Power { get; set; } = 1;

    protected override void OnCreated() => UpdateParam();

    /// <summary>After a change of the values above.</summary>
    public void UpdateParam()
    {
        if (Material is null)
        {
            Log.Warn("Metarial is miss");
            return;
        }
        if (Get<Graphic>() is not Image image)
        {
            Log.Error("FlashEffec need component type of Image, RawImage");
            return;
        }
        if (OverrideTexture is not null)
            (image.Texture, image.Sprite) = (OverrideTexture, null);
        if (Duration > Interval)
        {
            Log.Warn("ImageFlashEffect.UpdateParam:Duration need less Interval");
            Interval = Duration + 0.5f;
        }
        own ??= Material.Copy();
        own.Set("lightColor", Color);
        own.Set("lightPower", Power);
        own.Set("lightScale", Scale);
        own.Set("lightAngle", Angle);
        own.Set("lightDuration", Duration);
        own.Set("lightInterval", Interval);
        own.Set("lightOffset", OffSet);
        image.Material = own;
    }
}
