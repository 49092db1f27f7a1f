namespace Windage.Battle.Field.Shading;

/// <summary>Models of a field that get one colour in the thermal sight: all below it.</summary>
public class ColorDataBase : Component
{
    /// <summary>What puts each material right again; empty while all look as usual.</summary>
    private readonly List<Action> usual = [];

    public Color color { get; set; } = Color.White;

    public void SetColorBase()
    {
        if (usual.Count > 0)
            return;
        // Each material once: the second of two models that share one would remember the sight's colour as its own.
        foreach (Material material in Object.GetAllInChildren<ModelRenderer>(inactive: true).Select(static model => model.OwnMaterial).Distinct())
            usual.Add(Recolor(material));
    }

    public void ResetColorBase()
    {
        foreach (Action putRight in usual)
            putRight();
        usual.Clear();
    }

    /// <summary>Gives what undoes it.</summary>
    protected virtual Action Recolor(Material material)
    {
        Color before = material.Color;
        material.Color = color;
        return () => material.Color = before;
    }
}
