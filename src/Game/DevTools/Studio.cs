/*
 * Gives test scenes their cameras, ground, buttons and template instances. Look makes the basic
 * camera; Outdoors calls Lawn and Look, then puts a sky behind them. Buttons fills a panel and
 * returns its label for messages. Floor and Lawn build meshes in code, with a colour for each
 * vertex and 16-bit indices. Start goes further and brings up the game itself through StartedGame.
 */
using Windage.Engine.Navigation;
using Windage.Ui.Menus.Start;

namespace Windage.DevTools;

/// <summary>The plain room in which test scenes show a thing alone.</summary>
public static class Studio
{
    /// <summary>Targets that are creatures: a place where birds sit is none.</summary>
    public static IEnumerable<string> Creatures =>
        from file in Resources.Content.NamesIn("templates", ".xml")
        where file.StartsWith("Prefabs/Targets/Animal/", StringComparison.OrdinalIgnoreCase)
            && Resources.Load<Template>(file)?.Root.Children.Exists(static part => part["m"]?.StartsWith("creatures/") == true) == true
        select file.Split('/')[^1];

    /// <summary>The game as it stands once it has started, for a screen of it alone.</summary>
    public static void Start(SceneObject parent)
    {
        Look(parent, Vector3.Zero, 10);
        StartedGame.Ensure(parent.World);
        SplashView.InitQuitView();
    }

    /// <summary>
    /// The path must name a template that exists.
    /// </summary>
    public static SceneObject Make([Names<Template>] string path) => Resources.Load<Template>(path)!.Instantiate();

    /// <summary>Buttons at the foot of the picture. Returns the line at its top, for what has to be told.</summary>
    public static Label Buttons(SceneObject parent, params ReadOnlySpan<(string Text, Action Press)> buttons)
    {
        SceneObject panel = Resources.Load<Template>("DevTools/ToolButtons")!.Instantiate(parent), item = panel["List/Item"];
        foreach (var (text, press) in buttons)
        {
            SceneObject button = item.Instantiate(item.Parent);
            button.FindDeep("Text")!.Require<Label>().Text = text;
            button.Require<Button>().Clicked += press;
        }
        // The template's own item is the pattern for the copies, so it goes only after the last of
        // them. Without buttons the list is left empty, and the label can still be used.
        item.DestroyNow();
        return panel["Now"].Require<Label>();
    }

    /// <summary>Puts a camera before a thing of that size, a little above it.</summary>
    public static Camera Look(SceneObject parent, Vector3 middle, float size)
    {
        SceneObject eye = new("Eye", parent) { Tag = "MainCamera" };
        Vector3 from = Vector3.Normalize(new Vector3(0.25f, 0.3f, -1));
        Camera camera = eye.Add<Camera>();
        camera.FieldOfView = 40;
        camera.Clear = ClearMode.Color;
        camera.Background = new Color(0.23f, 0.29f, 0.34f);
        // The distance is 2.5 times the size: with size 10 and the middle at zero, the eye is 25
        // units away, at about (5.8, 7, -23.3).
        eye.Position = middle + from * size * 2.5f;
        // Looks straight back along the offset, which brings the middle to the centre of the
        // picture.
        eye.Rotation = Angles.Look(-from);
        return camera;
    }

    /// <summary>The same on a lawn under the open sky.</summary>
    public static Camera Outdoors(SceneObject parent, Vector3 middle, float size)
    {
        Lawn(parent);
        Camera camera = Look(parent, middle, size);
        camera.Clear = ClearMode.Sky;
        camera.Background = new Color(0.60f, 0.76f, 0.87f);
        return camera;
    }

    /// <summary>Squares of a metre, light and dark.</summary>
    public static Model Floor(int metres)
    {
        // A metre is 5 units.
        const float metre = 5;
        List<Vector3> places = [];
        List<uint> colours = [];
        List<ushort> corners = [];
        // Twelve squares wide, and from 6 metres behind the origin to the given length: 30 metres
        // make 12 * 36 = 432 squares with 1728 vertices. The ushort indices reach 65,536 vertices,
        // so metres may be 1359 at most, and must be above -6 for there to be a square at all.
        for (int x = -6; x < 6; x++)
            for (int z = -6; z < metres; z++)
            {
                // Left of or behind the origin the remainder can be -1, so it is compared with 0
                // and not with 1.
                uint colour = ((x + z) % 2 == 0 ? new Color(0.45f, 0.52f, 0.36f) : new Color(0.38f, 0.45f, 0.31f)).ToBytes();
                // The indices count from the number of places so far, so they have to be written
                // before this square's four corners are added.
                foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                    corners.Add((ushort)(places.Count + corner));
                // Each square has corners of its own, as neighbours differ in colour and couldn't
                // share a vertex.
                foreach (var (dx, dz) in (ReadOnlySpan<(int, int)>)[(0, 0), (0, 1), (1, 1), (1, 0)])
                {
                    places.Add(new Vector3(x + dx, 0, z + dz) * metre);
                    colours.Add(colour);
                }
            }
        Mesh mesh = new() { Positions = [.. places], Normals = [.. places.Select(_ => Vector3.UnitY)], Colors = [.. colours], Indices = [.. corners] };
        // The last square's corners end with (1, 1) and (1, 0), so the farthest one is second from
        // the end: for 30 metres it is (30, 0, 150).
        return new Model { Name = "floor", Meshes = [mesh], Min = places[0], Max = places[^2] };
    }

    /// <summary>A flat lawn to stand and fall on, under the sky.</summary>
    public static void Lawn(SceneObject parent, float size = 400)
    {
        // Points along an edge: 33 make 32 squares, each 12.5 units wide at the usual size of 400.
        const int side = 33;
        Vector3[] places = new Vector3[side * side], normals = new Vector3[side * side];
        uint[] colors = new uint[side * side];
        List<ushort> corners = [];
        // The fixed seed gives the lawn the same pattern of light and dark at each start.
        Random chance = new(2);
        for (int i = 0; i < places.Length; i++)
        {
            int x = i % side, z = i / side;
            // Centred on the parent's origin: at size 400, x runs from -200 to 200.
            places[i] = new Vector3(x / (side - 1f) - 0.5f, 0, z / (side - 1f) - 0.5f) * size;
            normals[i] = Vector3.UnitY;
            float light = 0.8f + 0.2f * chance.NextSingle();
            colors[i] = new Color(0.40f * light, 0.50f * light, 0.26f * light).ToBytes();
            // Each point outside the first row and column closes the square behind it with two
            // triangles: point 34 gives 0, 33, 34 and 0, 34, 1.
            if (x > 0 && z > 0)
                corners.AddRange([(ushort)(i - side - 1), (ushort)(i - 1), (ushort)i, (ushort)(i - side - 1), (ushort)i, (ushort)(i - side)]);
        }
        SceneObject lawn = new("Lawn", parent) { Layer = Layers.Number("Ground") };
        lawn.Add(new FlatGround { Size = new Vector2(size) });
        // The box is 10 thick and its centre 5 below, so its top lies at height 0, level with the
        // mesh.
        lawn.Add(new BoxCollider { Size = new Vector3(size, 10, size), Center = new Vector3(0, -5, 0) });
        ModelRenderer shown = lawn.Add<ModelRenderer>();
        shown.CastsShadow = false;
        shown.OwnMaterial.SetKeyword("SHADED", true);
        shown.OwnMaterial.Set("heat", 0.12f);
        shown.Model = new Model
        {
            Name = "lawn", Min = new Vector3(-size / 2, 0, -size / 2), Max = new Vector3(size / 2, 0, size / 2),
            Meshes = [new Mesh { Positions = places, Normals = normals, Colors = colors, Indices = [.. corners] }],
        };
    }
}
