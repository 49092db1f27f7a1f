using System.Globalization;
using Windage.Engine.Navigation;

namespace Windage.DevTools.Editing;

/// <summary>The targets of a level as they stand when its battle begins, without a battle.</summary>
internal sealed class TargetStage
{
    /// <summary>What is far away can be picked all the same: this much of its distance beside it.</summary>
    private const float Generous = 0.008f;

    private readonly SceneObject root = new(TargetManager.RootName);
    private readonly TargetManager manager = new(null);
    private readonly LevelDefine level;
    private readonly bool lives;

    /// <param name="lives">Animals go their ways; otherwise each stands where its row says.</param>
    public TargetStage(TableData tables, LevelDefine level, bool lives = false)
    {
        (this.level, this.lives) = (level, lives);
        // How far away rings stand, and which zones count, depends on it.
        Global.currLevel = level.ID;
        root.SetPose(new(level.posX + level.offsetX, level.posY + level.offsetY, level.posZ + level.offsetZ), Angles.FromEuler(level.rotX, level.rotY, level.rotZ));
        foreach (TargetDataDefine row in LevelRows.Targets(tables, level))
            Add(row);
    }

    /// <summary>Without the parts that stand on others.</summary>
    public List<TargetObject> Targets { get; } = [];

    /// <summary>All that can be won by hits, also of what stands on others.</summary>
    public int Points => manager.targets.Where(static target => target.isRealTarget).Sum(static target => target.m_targetData.Value);

    public TargetObject? Add(TargetDataDefine row)
    {
        if (manager.LoadTree(null, row, root, 0, "", lives && LevelRows.WayOf(DataManager.Instance.csvData, level, row) is { } way ? way.ID : -1, Math.Max(level.hpCoefficient, 0.01f), default) is not { } target)
            return null;
        foreach (TargetObject each in manager.targets)
            each.m_objShape.Active = true;
        if (target.normalBehavior is { } behaviour)
            behaviour.Enabled = lives;
        Targets.Add(target);
        return target;
    }

    public void Remove(TargetObject target)
    {
        Targets.Remove(target);
        manager.targets.RemoveAll(part => part == target || part.FatherObj == target);
        target.m_objShape.DestroyNow();
    }

    public void Clear()
    {
        manager.ClearAll();
        root.DestroyNow();
    }

    /// <summary>The nearest one along a ray.</summary>
    public TargetObject? At(Vector3 origin, Vector3 way)
    {
        TargetObject? nearest = null;
        float best = float.PositiveInfinity;
        foreach (TargetObject target in Targets)
        {
            Bounds box = BoxOf(target);
            if (EntersAt(box.Grown(new Vector3(Vector3.Distance(origin, box.Center) * Generous)), origin, way) is { } at && at < best)
                (nearest, best) = (target, at);
        }
        return nearest;
    }

    public static Bounds BoxOf(TargetObject target)
    {
        Bounds? all = null;
        foreach (ModelRenderer shown in target.m_objShape.GetAllInChildren<ModelRenderer>())
            if (shown.Model is { } model && new Bounds(model.Min, model.Max).Moved(shown.Object.Matrix) is var box)
                all = all is { } before ? before.With(box) : box;
        return all ?? Bounds.Around(target.m_objShape.Position, Vector3.One);
    }

    private static float? EntersAt(in Bounds box, Vector3 origin, Vector3 way)
    {
        Vector3 a = (box.Min - origin) / way, b = (box.Max - origin) / way, near = Vector3.Min(a, b), far = Vector3.Max(a, b);
        float from = Math.Max(near.X, Math.Max(near.Y, near.Z)), to = Math.Min(far.X, Math.Min(far.Y, far.Z));
        return to >= Math.Max(from, 0) ? Math.Max(from, 0) : null;
    }

    /// <summary>As high above the ground as before.</summary>
    public static void Move(TargetObject target, Vector3 place, float lift = 0)
    {
        Vector3 before = target.m_objShape.Position;
        float height = Ground.Current is { } ground ? before.Y - ground.HeightAt(before.X, before.Z) : 0;
        target.SetPos(place with { Y = (Ground.Current?.HeightAt(place.X, place.Z) ?? place.Y) + Math.Max(height + lift, 0) }, world: true);
    }

    /// <summary>Writes into a row where its target stands and looks.</summary>
    public void Keep(TargetObject target, TargetDataDefine row)
    {
        SceneObject shape = target.m_objShape;
        if (row.Type == -1)
        {
            Vector3 place = shape.LocalPosition, turn = shape.LocalEuler;
            row.TargetPos = [Round(place.X), Round(place.Y), Round(place.Z / Utils.GetAspectFromFov(level.fov))];
            row.TargetRot = [Round(turn.X), Round(turn.Y), Round(turn.Z)];
            return;
        }
        row.Position = Text(shape.Position);
        row.Rotation = Text(shape.Euler);
    }

    public static string Text(Vector3 numbers) => string.Create(CultureInfo.InvariantCulture, $"{Round(numbers.X)},{Round(numbers.Y)},{Round(numbers.Z)}");

    // A tenth of a unit is two centimetres; -0 would look odd in a table.
    private static float Round(float number) => MathF.Round(number, 1) + 0f;
}
