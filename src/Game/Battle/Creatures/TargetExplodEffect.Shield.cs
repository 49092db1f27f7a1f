namespace Windage.Battle.Creatures;

// The shield: a second skin of light over her own.
public sealed partial class TargetExplodEffect
{
    /// <summary>The models that it covers.</summary>
    public string[] UnderShield { get; set; } = ["Model"];

    /// <summary>Its colour's alpha is its full strength.</summary>
    public Material? MaterialShield { get; set; }

    /// <summary>How fast it comes and goes, in strength a second.</summary>
    public float SpeedOnOff { get; set; } = 0.01f;

    /// <summary>How fast its pattern drifts: x and y for the first layer, z and w for the second.</summary>
    public Vector4 SpeedOffset { get; set; }

    /// <summary>Seconds at full strength.</summary>
    public float ShieldShowTime { get; set; } = 0.3f;

    /// <summary>It shows itself, or is about to.</summary>
    [Hidden] public bool hitHumanField { get; private set; }

    private readonly List<SceneObject> mesh = [];
    private Material? shown;
    private Vector4 offset;
    private float shieldA, alpha, showDeltaTime;
    private bool shieldColorUp = true;

    private void UpdateShield()
    {
        if (!hitHumanField)
            return;
        if (shown is null && !CreateForceField())
            return;
        float step = Time.Delta * SpeedOnOff;
        if (shieldColorUp)
        {
            if (alpha < shieldA)
                alpha = Math.Min(alpha + step, shieldA);
            else if ((showDeltaTime += Time.Delta) > ShieldShowTime)
                (shieldColorUp, showDeltaTime) = (false, 0);
        }
        else if ((alpha -= step) <= 0)
        {
            DestroyForceField();
            return;
        }
        offset += Time.Delta * SpeedOffset;
        shown!.Color = shown.Color with { A = alpha };
        shown.Set("drift", offset);
    }

    private bool CreateForceField()
    {
        if (MaterialShield is null)
            return hitHumanField = false;
        shown = MaterialShield.Copy();
        (shieldA, alpha, showDeltaTime) = (shown.Color.A, 0, 0);
        foreach (string name in UnderShield)
            if (Object.FindDeep(name)?.Get<ModelRenderer>() is { Model: not null } body)
            {
                SceneObject skin = new("Shield", body.Object) { Layer = body.Object.Layer };
                skin.Add(new ModelRenderer { Model = body.Model, Material = shown, CastsShadow = false });
                skin.Add<WornModel>();
                mesh.Add(skin);
            }
        return true;
    }

    private void DestroyForceField()
    {
        foreach (SceneObject skin in mesh)
            if (skin)
                skin.Destroy();
        mesh.Clear();
        (shown, alpha, shieldA, showDeltaTime, hitHumanField, shieldColorUp) = (null, 0, 0, 0, false, true);
    }
}
