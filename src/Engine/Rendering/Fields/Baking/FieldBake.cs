using System.Numerics;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>All that a field's picture is drawn from.</summary>
internal sealed record FieldPicture(Patch[] Patches, byte[] Ground, byte[] Panorama, int PanoramaHeight, float PanoramaTop, byte[] Sky, byte[] Clouds, byte[] Mirror, byte[] Cover)
{
    public const int GroundSize = 2048;
}

/// <summary>Works out a field's picture on all processors. It takes a second or two, so it is done once and kept on disk.</summary>
internal static class FieldBake
{
    /// <param name="progress">0 to 1; may be called by any thread.</param>
    public static FieldPicture Run(Landscape land, Action<float> progress)
    {
        FieldPlan plan = land.Plan;
        Lighting lighting = new(plan);
        float done = 0;
        void Advance(float share)
        {
            lock (lighting)
                done += share;
            progress(done);
        }

        // The distance needs nothing of the rest, and fills the gaps that the steps of the near land leave on the processors.
        Task<Panorama> far = Task.Run(() => new Panorama(plan, land, lighting, () => Advance(0.3f / 32)));
        Task<byte[]> sky = Task.Run(() => SkyDome.Paint(plan, lighting)), clouds = Task.Run(() => CloudShapes.Paint(plan.Seed));

        GroundMap ground = new(land, lighting);
        Lamp[] lamps = [.. land.Plants.SelectMany(p => p.Kind.Lamps.Select(l => l with { Place = Vector3.Transform(l.Place, Matrix4x4.CreateScale(p.Size) * Matrix4x4.CreateRotationY(p.Turn)) + p.Place }))];
        SunMap sun = new(lighting.Sun);
        PatchBuilder builder = new(land, ground, sun, lighting, lamps);
        Parallel.ForEach(land.Plants, plant => sun.Add(builder.ShapeOf(plant, 1), builder.PlaceOf(plant, 1)));
        sun.Draw();
        Advance(0.15f);
        byte[] soil = ground.Paint(FieldPicture.GroundSize, sun, lighting, lamps);
        Advance(0.2f);
        Patch[] props = builder.Build(land.Plants);
        Advance(0.2f);
        Planter planter = new(plan, land.Terrain, land.Grid);
        Patch[] grass = builder.Build(planter.Grass());
        Advance(0.1f);
        byte[] mirror = plan.Water is null ? [] : WaterMirror.Paint(plan, land, lighting, soil, props, far.Result);
        Patch[] patches = ViewerSight.Mark([.. props, .. grass], land);
        progress(1);
        return new FieldPicture(patches, soil, far.Result.Pixels, far.Result.Height, far.Result.Top, sky.Result, clouds.Result, mirror, planter.Cover());
    }
}
