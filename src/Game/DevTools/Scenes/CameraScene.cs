/*
 * Shows how one real camera moves between virtual ones. The camera gets a driver, three virtual
 * cameras are made by View, and a sequence lists them in order with their times. The last of them
 * follows a cart that travels a path round the bear.
 */
using Windage.Engine.Rendering.Rig;

namespace Windage.DevTools.Scenes;

/// <summary>One camera, three points of view on a bear: a still one, then a blend to one at its side, then a cut to one that rides round it.</summary>
[TestScene("Service/Cameras", Settles = 2)]
public sealed class CameraScene : Component
{
    protected override void OnStart()
    {
        Studio.Outdoors(Object, new Vector3(0, 4, 0), 16);
        Object.GetInChildren<Camera>()!.Object.Add<CameraDriver>();
        SceneObject bear = new("Bear", Object), middle = new("Middle", bear) { LocalPosition = new Vector3(0, 4, 0) };
        bear.Add<ModelRenderer>().Model = Resources.Load<Model>("creatures/bear");

        CameraPath round = new SceneObject("Path", Object).Add<CameraPath>();
        // Eight steps round a circle of radius 28, with heights of 4 and 10 in turn. The ninth
        // point falls on the first and closes the ring.
        round.Points = [.. Enumerable.Range(0, 9).Select(static i => new Vector3(MathF.Sin(i * MathF.Tau / 8) * 28, 4 + i % 2 * 6, MathF.Cos(i * MathF.Tau / 8) * 28))];
        PathCart cart = new SceneObject("Cart", Object).Add<PathCart>();
        cart.Path = round;
        cart.Travel(14);

        CameraSequence show = new SceneObject("Show", Object).Add<CameraSequence>();
        // The cart's view has no offset, so it sits on the cart itself.
        show.Steps.AddRange([new(View(middle, new Vector3(0, 6, -45)), 1.5f), new(View(middle, new Vector3(-30, 2, 6)), 2.5f, 1.2f), new(View(cart.Object, default), 0)]);

        VirtualCamera View(SceneObject follow, Vector3 offset)
        {
            // Views start disabled, so that none is in force before the sequence turns to it. They
            // all aim at the bear's middle, whatever they follow.
            VirtualCamera view = new SceneObject("View", Object).Add<VirtualCamera>();
            (view.Enabled, view.Follow, view.Offset, view.Target) = (false, follow, offset, middle);
            return view;
        }
    }
}
