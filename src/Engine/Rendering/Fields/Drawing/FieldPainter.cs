using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>Draws one field, stage by stage. It comes to life with the first picture, and shows plain sky while the field is still computed.</summary>
internal sealed class FieldPainter(Landscape land)
{
    private FieldLoad? load;
    private FieldStore? store;
    private PatchPainter? patches;
    private LandPainter? ground;
    private WaterPainter? water;
    private SkyPainter? sky;
    private ShaftPainter? shafts;
    private CarpetPainter? carpet;

    /// <summary>None while the field is still computed.</summary>
    public Sunlight? Sunlight { get; private set; }

    public void DrawSolid(View view)
    {
        if (!IsReady())
            return;
        view.ShowsField = true;
        if (!IsGrowthLast(view))
            DrawGrowth(view);
        DrawState.Solid(Cull.None);
        ground!.Draw(view, land.Plan.Land.Grain);
        water?.Draw(view);
    }

    public void DrawSky(View view)
    {
        if (sky is null)
            return;
        sky.Draw(view);
        if (!IsGrowthLast(view))
            return;
        GraphicsCard.StartOnPart();
        DrawGrowth(view);
    }

    /// <summary>
    /// Near things first spares pixels. A processor that draws does better the other way round: land and sky are many pixels, trees and grass
    /// many triangles, and its other cores fill the former while one describes the latter.
    /// </summary>
    private static bool IsGrowthLast(View view) => GraphicsCard.IsSoftware && view.Camera?.Clear == ClearMode.Sky;

    private void DrawGrowth(View view)
    {
        patches!.Draw(view, ground!.Picture);
        DrawState.Solid(Cull.None);
        carpet?.Draw(view, ground.Picture);
    }

    public void DrawAir(View view) => shafts?.Draw(view);

    private bool IsReady()
    {
        if (store is { IsBroken: true })
        {
            Unload();
            FieldLoad.Forget(land);
        }
        if (store is not null)
            return true;
        load ??= FieldLoad.Of(land);
        if (!load.IsDone)
            return false;
        store = load.Open();
        load = null;
        if (store is null)
            return false;
        patches = new PatchPainter(store, land.Grid.Height(0, 0));
        ground = new LandPainter(store, land.Grid, GroundGrain.Of(land.Plan));
        Sunlight = new Sunlight(store);
        carpet = CarpetPainter.For(store, land);
        water = land.Plan.Water is { } plan ? new WaterPainter(store, plan) : null;
        sky = new SkyPainter(store, land.Plan);
        shafts = land.Plan.Air.Shafts > 0 ? new ShaftPainter(land) : null;
        SpareMemory.GiveBackSoon();
        return true;
    }

    public void Unload()
    {
        // With the window all that it held is gone already.
        if (store is null || !Raylib_cs.Raylib.IsWindowReady())
            return;
        patches!.Unload();
        ground!.Unload();
        water?.Unload();
        sky!.Unload();
        shafts?.Unload();
        carpet?.Unload();
        store.Dispose();
        (store, sky, shafts, carpet) = (null, null, null, null);
    }
}

/// <summary>One stage of a field in the list of what is drawn.</summary>
internal sealed class FieldStage(DrawStage stage, Field owner, Action<View> draw) : IDrawn
{
    public DrawStage Stage => stage;
    public int Layer => owner.Object.Layer;

    // Land goes after the models that stand on it, beams of light over everything.
    public int Order => stage == DrawStage.SeeThrough ? 100 : 0;
    public float DistanceFrom(View view) => 0;
    public void Draw(View view) => draw(view);
}
