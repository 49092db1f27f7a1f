/*
 * Turns a landscape into colliders under one root object: a height field for the ground, a trigger
 * box for water if there is any, and a child for each plant worth hitting. Build makes the three
 * groups and Add the single plants, which take their layer from the props object. Field calls
 * Build only while its object has no children, since a second run would add everything again.
 */
using System.Numerics;
using Windage.Engine.Physics;
using Windage.Engine.Rendering.Fields.Props;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Fields;

/// <summary>Builds what rays and bodies meet in a landscape. Tags name the material, layers whether it is ground, wall or water.</summary>
internal sealed class FieldSolids(Landscape land, SceneObject root)
{
    // What is lower hides in the grass.
    private const float LowestHeight = 0.35f;

    public void Build(int groundLayer, int wallLayer, int waterLayer)
    {
        SceneObject ground = new("Ground", root) { Tag = land.Plan.Surface, Layer = groundLayer };
        ground.LocalPosition = new Vector3(LandGrid.West, 0, LandGrid.South) * Landscape.UnitsPerMetre;
        // Scaled into a new array, because the grid's own heights stay in metres for its other
        // readers.
        float[] heights = new float[land.Grid.Heights.Length];
        for (int i = 0; i < heights.Length; i++)
            heights[i] = land.Grid.Heights[i] * Landscape.UnitsPerMetre;
        ground.Add<LandCollider>().SetHeights(heights, LandGrid.Samples, Landscape.UnitsPerMetre);

        if (land.WaterLevel is { } level)
        {
            const float deep = 60, wide = LandGrid.Size * Landscape.UnitsPerMetre;
            SceneObject water = new("Water", root) { Tag = "water", Layer = waterLayer };
            // The box hangs below the surface: its middle lies half its depth under the level, so
            // for level 2 it is at -28 and the top at 2.
            water.LocalPosition = new Vector3(LandGrid.West + LandGrid.Size / 2, 0, LandGrid.South + LandGrid.Size / 2) * Landscape.UnitsPerMetre + new Vector3(0, level - deep / 2, 0);
            water.Add(new BoxCollider { IsTrigger = true, Size = new Vector3(wide, deep, wide) });
        }

        SceneObject props = new("Props", root) { Layer = wallLayer };
        // A kind without solids is passed over even if it is a hull. Height counts after scaling:
        // 0.5 at size 0.6 gives 0.3 and is left out.
        foreach (Plant plant in land.Plants)
            if (plant.Kind.Solids.Length > 0 && plant.Kind.Height * plant.Size.Y > LowestHeight)
                Add(props, plant);
    }

    private void Add(SceneObject parent, Plant plant)
    {
        SceneObject thing = new(plant.Kind.Name, parent) { Tag = plant.Kind.Tag, Layer = parent.Layer };
        thing.SetLocalPose(plant.Place * Landscape.UnitsPerMetre, plant.Rotation(land.Grid));
        // The scale carries the units per metre, so the collider sizes below stay in the kind's
        // own measure.
        thing.LocalScale = plant.Size * Landscape.UnitsPerMetre;
        if (plant.Kind.IsHull)
        {
            // The hull is made from the corners of the plant's model, with places that several
            // corners share taken once. It stands in for the listed solids and the fallen part,
            // hence the return.
            thing.Add(new HullCollider { Points = [.. plant.Kind.Make(plant.Recipe(land.Plan, 0)).Corners.Select(static c => c.Place).ToHashSet()] });
            return;
        }
        foreach (SolidPart part in plant.Kind.Solids)
            AddPart(part);
        if (plant.Kind.Fallen?.Invoke(plant.Recipe(land.Plan, 0)) is { } fallen)
            AddPart(fallen);

        // A post reads X as its radius and Y as its height; a box uses the whole size.
        void AddPart(SolidPart part) => thing.Add<Collider>(part.IsPost
            ? new CapsuleCollider { Center = part.Centre, Radius = part.Size.X, Height = part.Size.Y }
            : new BoxCollider { Center = part.Centre, Size = part.Size });
    }
}
