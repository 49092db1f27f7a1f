/*
 * Shows three coloured bars that turn together and a line of text with their angles. Each button
 * works out a whole new rotation from the present one and passes it to Turn, which sets it and
 * rewrites the text.
 */
using System.Globalization;

namespace Windage.DevTools.Scenes;

/// <summary>How turns add up: a quarter round one axis after the other, in the thing's own axes or in the world's.</summary>
[TestScene("Service/Turns")]
public sealed class QuaternionTest : Component
{
    private static readonly Quaternion q1 = Angles.FromEuler(90, 0, 0), q2 = Angles.FromEuler(0, 90, 0);

    private SceneObject thing = null!;
    private Label line = null!;

    protected override void OnStart()
    {
        Studio.Look(Object, default, 12);
        thing = new SceneObject("Thing", Object);
        // Each bar is 5 long and moved by half of that, so the three meet at the point they turn
        // about.
        foreach (var (axis, color) in (ReadOnlySpan<(Vector3, Color)>)[(Vector3.UnitX, new Color(0.9f, 0.25f, 0.2f)), (Vector3.UnitY, new Color(0.35f, 0.8f, 0.3f)), (Vector3.UnitZ, new Color(0.25f, 0.5f, 1))])
            new SceneObject("Axis", thing) { LocalPosition = axis * 2.5f }.Add<ModelRenderer>().Model = StandInBox.Make(Vector3.One + axis * 4, default, color);
        // The order of the factors decides: with the quarter on the right it acts in the thing's
        // own axes, on the left in the world's.
        line = Studio.Buttons(Object, ("OWN X + 90", () => Turn(thing.Rotation * q1)), ("OWN Y + 90", () => Turn(thing.Rotation * q2)), ("RESET", () => Turn(Quaternion.Identity)),
            ("WORLD X + 90", () => Turn(q1 * thing.Rotation)), ("WORLD Y + 90", () => Turn(q2 * thing.Rotation)), ("TO X 90", () => Turn(q1)));
        Turn(Quaternion.Identity);
    }

    private void Turn(Quaternion to)
    {
        thing.Rotation = to;
        Vector3 angles = thing.Euler;
        // The dot tells how near the turn is to q1: 0.71 at rest, 1 after "TO X 90".
        line.Text = string.Create(CultureInfo.InvariantCulture, $"x red, y green, z blue: {angles.X:0}, {angles.Y:0}, {angles.Z:0}   dot = {Quaternion.Dot(to, q1):0.##}");
    }
}
