using Windage.Engine.Assets;

namespace Windage.Engine.Animation;

/// <summary>How far a movement has come at each share of its time: a named ease, or keys as clips have them, "0:0 .4:1.2 out 1:1".</summary>
public readonly struct TweenCurve
{
    private readonly Ease ease;
    private readonly ClipKeys? keys;

    public TweenCurve(Ease ease) => this.ease = ease;

    private TweenCurve(ClipKeys keys) => this.keys = keys;

    public static bool TryParse(string text, out TweenCurve curve)
    {
        curve = default;
        if (Easing.TryParse(text, out Ease named))
        {
            curve = new TweenCurve(named);
            return true;
        }
        try
        {
            ClipKeys keys = new("curve", text, new TemplateNode("", "", 0));
            _ = keys.ValuesOf<float>();
            curve = new TweenCurve(keys);
            return true;
        }
        catch (ContentException)
        {
            return false;
        }
    }

    public float At(float t)
    {
        if (keys is null)
            return ease.At(t);
        float[] values = keys.ValuesOf<float>();
        int key = keys.Seek(t, out float between);
        return between > 0 ? float.Lerp(values[key], values[key + 1], between) : values[key];
    }
}
