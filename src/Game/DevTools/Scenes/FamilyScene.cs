using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>All species side by side, as large as they are: who looks like a guest from another game is seen at once. Best in a wide window.</summary>
[TestScene("Portrait/all", Settles = 1)]
public sealed class FamilyScene : Component
{
    private const float Nearest = 66, Between = 13;

    /// <summary>The small ones in front.</summary>
    private static readonly (float Width, string[] Names)[] Rows =
    [
        (5.8f, ["crow", "duck", "hare", "goose", "pheasant", "fox", "fawn"]),
        (11.5f, ["wolf", "lioness", "lion", "leopard", "boar"]),
        (11, ["zombie", "zebra", "moose", "deer", "doe", "bear"]),
    ];

    protected override void OnStart()
    {
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        for (int row = 0; row < Rows.Length; row++)
        {
            var (width, names) = Rows[row];
            for (int i = 0; i < names.Length; i++)
            {
                SceneObject creature = Resources.Load<Template>($"Prefabs/Targets/Animal/{names[i]}")!.Instantiate(Object);
                if (creature.Get<NormalBehavior>() is { } behaviour)
                    behaviour.Enabled = false;
                float across = (i - (names.Length - 1) / 2f) * width;
                creature.Position = field.At(across, Nearest + row * Between);
                creature.Euler = new Vector3(0, 180 + (across < 0 ? -38 : 38), 0);
                if (creature.GetInChildren<BirdAnimatorController>() is not null)
                    creature.GetInChildren<Animator>()!.Play("Idle1");
            }
        }
        SceneObject eye = new("Eye", Object) { Tag = "MainCamera", Position = field.At(0, 14) + new Vector3(0, 13, 0) };
        eye.Add<Camera>().FieldOfView = 24;
        eye.LookAt(field.At(0, Nearest + Between) + new Vector3(0, 3, 0));
    }
}
