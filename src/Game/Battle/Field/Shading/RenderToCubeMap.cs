namespace Windage.Battle.Field.Shading;

/// <summary>Takes pictures of the scene to all six sides of a place, for things that mirror it.</summary>
public sealed class RenderToCubeMap : Component
{
    private static readonly Vector3[] Sides = [new(0, 90, 0), new(0, -90, 0), new(-90, 0, 0), new(90, 0, 0), default, new(0, 180, 0)];

    public SceneObject? Target { get; set; }

    /// <summary>To the right, left, top, bottom, front and back.</summary>
    [Hidden] public RenderTarget[] newOne { get; set; } = [];

    /// <summary>They are taken with the next picture of the screen.</summary>
    public void renderToCubemap()
    {
        if (!Target || newOne.Length < Sides.Length)
            return;
        SceneObject place = new("Cubemap_Camera") { Position = Target.Position };
        Color behind = Camera.Main is { } main ? main.Background : Color.Black;
        for (int i = 0; i < Sides.Length; i++)
        {
            Camera camera = new SceneObject("Side", place) { LocalEuler = Sides[i] }.Add(new Camera { FieldOfView = 90, Depth = float.MinValue, Background = behind, Target = newOne[i] });
            if (i == Sides.Length - 1)
                camera.AfterDraw += _ => place.Destroy();
        }
    }
}
