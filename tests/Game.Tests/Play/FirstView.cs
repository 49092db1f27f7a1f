/*
 * Measures what a level shows at its start. Of opens a world of its own, enters the level and
 * builds a view; the constructor first marks the squares that weapon and hands cover, then tests
 * the targets of the first round against them, and last counts the arrows. A target has to be
 * large enough, inside the picture, not covered, and free of walls, ground and landscape. Print
 * and the list form of Of do this for many levels and seeds, several worlds at a time.
 */
using Windage.DevTools;
using Windage.Engine.Navigation;
using Windage.Engine.Physics;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;

namespace Windage.Tests.Play;

/// <summary>What a player has before him as a level begins: the targets in the picture that nothing hides, and the arrows that lead to others.</summary>
internal sealed class FirstView
{
    /// <summary>The picture in small squares, to mark those that his weapon and hands cover.</summary>
    private const int Columns = 72, Rows = 128;

    /// <summary>Shares of the picture's height: what is smaller isn't found, and above lies the score, below what he holds.</summary>
    private const float Smallest = 0.0105f, Top = 0.9f, Bottom = 0.1f, Side = 0.02f;

    /// <summary>Units before a zone at which a wall may be part of the target itself.</summary>
    private const float Itself = 5;

    private static readonly string[] ArrowNames = ["EnterArrow", "DangerArrow", "EnterArrowFrisbee"];

    /// <summary>
    /// How many worlds may be open at the same time.
    /// </summary>
    private const int AtOnce = 3;

    private readonly string name;
    private readonly Camera eye;
    /// <summary>
    /// Row after row: the square in column x and row y is at y * Columns + x.
    /// </summary>
    private readonly bool[] covered = new bool[Columns * Rows];
    /// <summary>
    /// Null where the ground is no Field; then only the rays decide what is hidden.
    /// </summary>
    private readonly Landscape? land = (Ground.Current as Field)?.Landscape;

    /// <summary>
    /// The order matters: IsSeen reads eye, land and covered, so all three must be filled before
    /// Seen is worked out.
    /// </summary>
    private FirstView(Shooter shooter, string name)
    {
        this.name = name;
        eye = shooter.eyeCamera;
        // Only parts on a layer that the gun camera draws can cover the picture; the shift is done
        // before the &, so no brackets are needed around it.
        foreach (ModelRenderer part in shooter.Object.GetAllInChildren<ModelRenderer>())
            if ((shooter.gunCamera.Mask & 1 << part.Object.Layer) != 0)
                Cover(part, shooter.gunCamera);
        // Targets are kept as text, because Of disposes the world before anybody reads the view.
        Seen = shooter.targetMgr!.GetRoundTargets(0).FindAll(t => t is { isRealTarget: true, s_isDead: false, targetCtrl: { } zones } && t.m_objShape.ActiveInTree && zones && IsSeen(zones)).ConvertAll(static t => t.ToString());
        Arrows = CountArrows(UIBaseController.Instance!.GetLayerTransform(UILayer.Overlay));
    }

    public List<string> Seen { get; }
    public int Arrows { get; }

    /// <summary>Nobody asks himself what he is to shoot.</summary>
    public bool IsClear => Seen.Count > 0 || Arrows > 0;

    private static int CountArrows(SceneObject below)
    {
        // An object counts once, even if its name fits two of the beginnings, as EnterArrowFrisbee
        // does.
        int count = Array.Exists(ArrowNames, name => below.Name.StartsWith(name, StringComparison.Ordinal)) && below.ActiveInTree ? 1 : 0;
        foreach (SceneObject child in below.Children)
            count += CountArrows(child);
        return count;
    }

    /// <summary>A third of its body is to be had.</summary>
    private bool IsSeen(TargetController zones)
    {
        // Zones behind the eye count in all but never in free, so they make it harder to reach the
        // third.
        int all = 0, free = 0;
        float lowest = float.MaxValue, highest = float.MinValue, left = float.MaxValue, right = float.MinValue;
        foreach (Bounds zone in zones.Body())
        {
            all++;
            Vector3 at = eye.WorldToViewport(zone.Center);
            if (at.Z <= 0)
                continue;
            // Half the zone's diagonal as a share of the picture's height. With a view of 60
            // degrees, a diagonal of 1 at 40 units gives 0.5 / 40 / 1.155, about 0.011.
            float reach = zone.Size.Length() / 2 / Vector3.Distance(zone.Center, eye.Object.Position) / (2 * MathF.Tan(eye.FieldOfView * Angles.ToRadians / 2));
            (lowest, highest) = (MathF.Min(lowest, at.Y - reach), MathF.Max(highest, at.Y + reach));
            (left, right) = (MathF.Min(left, at.X * eye.Aspect - reach), MathF.Max(right, at.X * eye.Aspect + reach));
            free += IsFree(zone.Center, at) ? 1 : 0;
        }
        // Multiplying avoids rounding: of 7 zones 2 are too few, as 6 < 7, and 3 are enough. A
        // body without zones passes the first test with 0 >= 0, and free > 0 turns it away.
        return free * 3 >= all && free > 0 && MathF.Max(highest - lowest, right - left) >= Smallest;
    }

    private bool IsFree(Vector3 place, Vector3 at)
    {
        // The limits are tested before the square is looked up, which keeps the index inside the
        // array.
        if (at.X is < Side or > 1 - Side || at.Y is < Bottom or > Top || covered[(int)(at.Y * Rows) * Columns + (int)(at.X * Columns)])
            return false;
        Vector3 from = eye.Object.Position, way = place - from;
        float far = way.Length() - Itself;
        // For a zone 40 units away the way is searched for 35; one within 5 units counts as free
        // without a search. Without a landscape the count is null, which passes like 0.
        return far <= 0 || !Rays.Cast(from, way, out _, far, Layers.Mask("Wall", "Ground")) && land?.CountBetween(from, from + way * (far / way.Length())) is null or 0;
    }

    /// <summary>
    /// Brings each vertex of the part into squares of the picture as the gun camera has it, then
    /// fills the triangles between them.
    /// </summary>
    private void Cover(ModelRenderer part, Camera gun)
    {
        if (part.Model is not { } model)
            return;
        Matrix4x4[] poses = part.BonePoses;
        foreach (Mesh mesh in model.Meshes)
        {
            Vector2[] seen = new Vector2[mesh.Positions.Length];
            for (int i = 0; i < seen.Length; i++)
            {
                Vector3 place = mesh.Positions[i];
                if (model.Skeleton is { } skeleton && poses.Length > 0 && (mesh.IsSkinned || mesh.Bone >= 0))
                {
                    // A skinned vertex follows only the heaviest of its four bones, which is near
                    // enough for squares this coarse; an unskinned mesh follows its single bone as
                    // a whole.
                    int bone = mesh.IsSkinned ? mesh.Bones[4 * i + Heaviest(mesh, i)] : mesh.Bone;
                    // First out of the bind pose into the bone's own space, then to where the bone
                    // is now.
                    place = Vector3.Transform(place, skeleton.InverseBind[bone] * poses[bone]);
                }
                Vector3 at = gun.WorldToViewport(Vector3.Transform(place, part.Object.Matrix));
                // A point behind the camera has no place in the picture; NaN marks it, and its
                // triangles are left out later.
                seen[i] = at.Z > 0 ? new Vector2(at.X * Columns, at.Y * Rows) : new Vector2(float.NaN);
            }
            for (int i = 0; i + 2 < mesh.Indices.Length; i += 3)
                Cover(seen[mesh.Indices[i]], seen[mesh.Indices[i + 1]], seen[mesh.Indices[i + 2]]);
        }
    }

    /// <summary>
    /// Of equal weights the first wins.
    /// </summary>
    private static int Heaviest(Mesh mesh, int vertex)
    {
        int best = 0;
        for (int i = 1; i < 4; i++)
            if (mesh.Weights[4 * vertex + i] > mesh.Weights[4 * vertex + best])
                best = i;
        return best;
    }

    private void Cover(Vector2 a, Vector2 b, Vector2 c)
    {
        // NaN survives the sum, so one corner behind the camera is enough to drop the triangle.
        if (float.IsNaN(a.X + b.X + c.X))
            return;
        // Clamping the box to the picture keeps the loops inside the array, also for triangles
        // that reach far beyond it.
        Vector2 low = Vector2.Clamp(Vector2.Min(a, Vector2.Min(b, c)), Vector2.Zero, new Vector2(Columns, Rows)), high = Vector2.Clamp(Vector2.Max(a, Vector2.Max(b, c)), Vector2.Zero, new Vector2(Columns, Rows));
        for (int y = (int)low.Y; y < Math.Min(high.Y, Rows); y++)
            for (int x = (int)low.X; x < Math.Min(high.X, Columns); x++)
            {
                Vector2 p = new(x + 0.5f, y + 0.5f);
                float u = Side(a, b), v = Side(b, c), w = Side(c, a);
                // The middle of a square is inside when it lies on the same side of all three
                // edges, whichever way the triangle turns. For (0,0), (4,0), (0,4) the point
                // (0.5,0.5) gives 2, 12, 2 and is covered; (3.5,3.5) gives 14, -12, 14 and isn't.
                // The |= keeps what earlier triangles marked.
                covered[y * Columns + x] |= u >= 0 && v >= 0 && w >= 0 || u <= 0 && v <= 0 && w <= 0;

                float Side(Vector2 from, Vector2 to) => (to.X - from.X) * (p.Y - from.Y) - (to.Y - from.Y) * (p.X - from.X);
            }
    }

    /// <summary>As a player has it who may now touch the screen.</summary>
    public static FirstView Of(int level, int seed)
    {
        using World world = new(seed);
        AutoPlayer player = new(world);
        player.Start();
        // The weapon is given before the level is entered, so that it is the one in his hands when
        // the picture is taken.
        FittingWeapon.Give(DataManager.Instance.csvData.GetLevelByID(level)!);
        player.Enter(level);
        return new FirstView(world.Scenes.FindComponent<Shooter>()!, $"{level} from seed {seed}");
    }

    /// <summary>For who places targets: the same for some levels, from so many seeds.</summary>
    public static int Print(int from, int upTo, int seeds)
    {
        // Returns 0 if every view is clear, which is also so when no level lies in the range.
        List<FirstView> all = Of(Levels().Where(id => id >= from && id <= upTo), seeds);
        all.ForEach(Console.WriteLine);
        return all.TrueForAll(static view => view.IsClear) ? 0 : 1;
    }

    /// <summary>
    /// Seeds run from 1, and the views keep the order of levels, then seeds: two levels with 3
    /// seeds give 6 views, the first three of the first level.
    /// </summary>
    public static List<FirstView> Of(IEnumerable<int> levels, int seeds) =>
        [.. levels.SelectMany(level => Enumerable.Range(1, seeds).Select(seed => (level, seed))).AsParallel().AsOrdered().WithDegreeOfParallelism(AtOnce).Select(static each => Of(each.level, each.seed))];

    /// <summary>All that a player comes to on the map.</summary>
    public static int[] Levels()
    {
        using World world = new();
        new AutoPlayer(world).Start();
        return [.. DataManager.Instance.csvData.Level.Where(static row => row.gameType is (int)GameType.Common or (int)GameType.Animal).Select(static row => row.ID)];
    }

    public override string ToString() => $"{name}: {(Seen.Count > 0 ? string.Join(", ", Seen) : "NOTHING")}; {Arrows} arrows";
}
