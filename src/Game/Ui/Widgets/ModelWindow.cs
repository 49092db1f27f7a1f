using Windage.Ui.Hud.Entry;

namespace Windage.Ui.Widgets;

/// <summary>Shows models in three dimensions in the midst of a panel: they stand on a stage far from everything, before a camera of their own.</summary>
[Requires(typeof(Image))]
public sealed class ModelWindow : Component
{
    private const float Apart = 300, Height = -4000, Away = 6;

    /// <summary>So many pixels are drawn for one that is seen, each way: edges in a texture aren't smoothed otherwise.</summary>
    private const int Fineness = 2;
    private const string Stand = "NEW_Prefabs/WeaponModel";

    private static readonly PerGame<int> made = new(static () => 0);

    private Camera eye = null!;

    /// <summary>How much of the stage is seen from left to right; a weapon is at most 1.3 long.</summary>
    public float Span { get; set; } = 1.5f;

    /// <summary>Its middle is the picture's. Ends with the window.</summary>
    [Hidden] public SceneObject Stage { get; private set; } = null!;

    protected override void OnCreated()
    {
        Stage = new SceneObject("Stage") { Position = new Vector3(made.Value++ * Apart, Height, 0) };
        eye = new SceneObject("Eye", Stage) { LocalPosition = new Vector3(0, 0, -Away) }.Add<Camera>();
        (eye.Clear, eye.Background, eye.Mask, eye.Near, eye.Far, eye.Depth) = (ClearMode.Color, Color.Clear, Layers.Mask("UI"), 0.1f, 60, -10);
        eye.Showroom = UIMainController.Lamps;
    }

    protected override void OnEnabled() => Stage.Active = true;

    protected override void OnDisabled()
    {
        if (Stage)
            Stage.Active = false;
    }

    protected override void OnDestroyed()
    {
        eye.Target?.Return();
        if (Stage)
            Stage.Destroy();
    }

    protected override void Tick()
    {
        UiRect rect = Object.Rect!;
        float scale = (rect.OnCanvas?.Scale ?? 1) * Fineness;
        (int width, int height) = ((int)(rect.Size.X * scale), (int)(rect.Size.Y * scale));
        if (width <= 0 || height <= 0 || eye.Target is { } now && now.Width == width && now.Height == height)
            return;
        eye.Target?.Return();
        Require<Image>().Texture = eye.Target = RenderTarget.Rent(width, height);
        eye.FieldOfView = 2 * MathF.Atan(Span * height / width / 2 / Away) / Angles.ToRadians;
    }

    /// <summary>A weapon on the stage, seen from its side; none when there is no such model.</summary>
    public static SceneObject? MakeWeapon(int weaponId, SceneObject on)
    {
        if (DataManager.Instance.csvData.GetWeaponByid(weaponId) is not { } weapon || Resources.Find<Model>($"NewWeaponModel/{weapon.srcName}") is not { } model)
            return null;
        SceneObject table = new($"{weaponId}", on);
        SceneObject stand = Resources.Load<Template>(Stand)!.Instantiate(table);
        stand.LocalRotation = Angles.FromEuler(0, 90, 0);
        BattleUI_WeaponShowControll.Dress(stand["Model"].Require<ModelRenderer>(), model);
        return table;
    }
}
