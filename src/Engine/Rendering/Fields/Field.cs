using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Navigation;
using Windage.Engine.Physics;
using Windage.Engine.Rendering.Fields.Drawing;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Fields;

/// <summary>
/// Brings a landscape of content/fields into the scene: land to walk on and to hit, light and air for all that stands in it, and its
/// picture. It stands at the world's origin, where the viewer is.
/// </summary>
[Tag("field")]
public sealed class Field : Ground
{
    /// <summary>What a field's text may place; each is also a model "props/NAME".</summary>
    public static IEnumerable<string> PropNames => Props.PropKind.Names;

    /// <summary>A file of content/fields. Templates bring it along, so that it is worked out before the field is needed.</summary>
    [Short("name"), Short("place")] public Landscape Landscape { get; set; } = null!;

    /// <summary>The same by its name.</summary>
    [Hidden] public string Place { get => Landscape?.Name ?? ""; set => Landscape = Resources.Load<Landscape>(value)!; }

    // Layers by name, so that the game decides what it calls them.
    public string GroundLayer { get; set; } = "Ground";
    public string WallLayer { get; set; } = "Wall";
    public string WaterLayer { get; set; } = "SelfWater";

    private FieldPainter? painter;
    private FieldStage[] stages = [];

    /// <summary>Places for targets, in plain view.</summary>
    [Hidden] public IReadOnlyList<Vector3> Stands => Landscape.Stands;

    public override bool IsCold => Landscape.Plan.Air.Cold;

    public override Bounds Area { get; } = new(
        new Vector3(LandGrid.West, 0, LandGrid.South) * Landscape.UnitsPerMetre,
        new Vector3(LandGrid.West + LandGrid.Size, 0, LandGrid.South + LandGrid.Size) * Landscape.UnitsPerMetre);

    public override float HeightAt(float x, float z) => Landscape.HeightAt(x, z);
    public override bool IsWalkable(float x, float z) => Landscape.IsWalkable(x, z) && !IsBarred(x, z);

    internal override void FindBushes(Vector3 place, float near, List<Vector4> found) => Landscape.FindBushes(place, near, found);
    public override float SunAt(float x, float z) => painter?.Sunlight?.At(x, z) ?? 1;

    protected internal override void OnCreated()
    {
        Landscape ??= new Landscape("", new FieldPlan());
        // A copy of a field brings its solids along.
        if (Object.ChildCount == 0)
            new FieldSolids(Landscape, Object).Build(Layer(GroundLayer), Layer(WallLayer), Layer(WaterLayer));

        static int Layer(string name) => Math.Max(Layers.Number(name), 0);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        SetLight(Landscape.Plan, Object.World.Shared<Daylight>());
        painter ??= new FieldPainter(Landscape);
        stages = [new(DrawStage.Solid, this, painter.DrawSolid), new(DrawStage.Sky, this, painter.DrawSky), new(DrawStage.SeeThrough, this, painter.DrawAir)];
        foreach (FieldStage stage in stages)
            Object.World.Shared<DrawList>().Add(stage);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        foreach (FieldStage stage in stages)
            Object.World.Shared<DrawList>().Remove(stage);
    }

    protected internal override void OnDestroyed() => painter?.Unload();

    private static void SetLight(FieldPlan plan, Daylight light)
    {
        light.Sun = Terrain.Direction(plan.Light.Azimuth, plan.Light.Height);
        light.SunColor = plan.Light.Sun * plan.Light.Power;
        light.SkyColor = plan.Light.Sky * plan.Light.SkyPower;
        light.Bounce = plan.Light.Bounce * plan.Light.SkyPower;
        light.Exposure = plan.Light.Exposure;
        light.Veil = plan.Light.Veil;
        light.Rim = plan.Light.Rim;
        light.Fog = plan.Air.Fog;
        light.FogSun = plan.Air.TowardsSun;
        light.FogHalf = plan.Air.Half * Landscape.UnitsPerMetre;
        light.FogMost = plan.Air.Most;
        light.Mist = plan.Air.Mist;
        light.MistTop = plan.Air.MistTop * Landscape.UnitsPerMetre;
        light.Wind = plan.Air.Wind;
        light.CloudShade = plan.Sky.Clouds > 0 ? plan.Light.CloudShade : 0;
    }
}
