/*
 * Runs two camera moves of a battle on one chosen field, round after round. Run loads the field
 * beside the running scene, adds the shooter's rig and a herd, then gives each round to one
 * animal: the meeting move, the return, a reset of the eye and a pause. Both moves are handed the
 * same main camera, so one is destroyed before the next is made.
 */
using System.Collections;
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.DevTools.Scenes;

/// <summary>The camera moves of a battle on one field: to an animal, back to the eye, and along with a shot.</summary>
[TestSceneFamily("Show", Settles = 0.5f)]
public sealed class ShowScenes : Component, ITestSceneFamily
{
    private const float ShotSpeed = 100;

    public static IEnumerable<string> Names => SceneName.ShootFields.Where(name => Resources.Exists<Template>($"Scenes/{name}"));

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart() => StartRoutine(Run());

    private IEnumerator Run()
    {
        yield return Object.World.Scenes.Load(Chosen, additive: true);
        SceneObject rig = Resources.Load<Template>("UnPack/ShootSceneHasHands")!.Instantiate(Object);
        SceneObject shooter = rig["Shooter"];
        Camera eye = Camera.Main!;
        Engine.Rendering.Fields.Field land = Object.World.Scenes.FindComponent<Engine.Rendering.Fields.Field>()!;
        string[] animals = ["deer", "boar", "deer", "wolf"];
        List<SceneObject> herd = [];
        // One animal for each stand. The four names repeat, so the fifth stand gets a deer again,
        // and 137 degrees more yaw at each step keeps neighbours from facing alike.
        for (int i = 0; i < land.Stands.Count; i++)
            herd.Add(Resources.Load<Template>($"Prefabs/Targets/Animal/{animals[i % animals.Length]}")!.Instantiate(land.Stands[i], Angles.FromEuler(0, 70 + i * 137, 0), Object));
        for (int round = 0; ; round++)
        {
            SceneObject animal = herd[round % herd.Count];
            CameraAnimationMode1 meet = Resources.Load<Template>("Prefabs/Camera/Meet")!.Instantiate(Object).Require<CameraAnimationMode1>();
            (meet.showCamera, meet.lookTarget, meet.updateTarget, meet.endPos) = (eye, animal, shooter, eye.Object.Parent);
            yield return Wait.Seconds(7);
            meet.Object.DestroyNow();
            CameraAnimationMode6 back = Resources.Load<Template>("Prefabs/Camera/Return")!.Instantiate(Object).Require<CameraAnimationMode6>();
            (back.showCamera, back.lookTarget, back.updateTarget, back.endTrans) = (eye, animal, shooter, eye.Object.Parent);
            // The offset from the animal's root to the centre of its model, in world axes.
            back.localEndPos = animal.FindDeep("modelCenter")!.Position - animal.Position;
            yield return Wait.Seconds(back.totalTime);
            back.Object.DestroyNow();
            // The eye is put exactly on its parent, so that each round sets out from the same
            // pose.
            eye.Object.SetLocalPose(Vector3.Zero, Quaternion.Identity);
            yield return Wait.Seconds(1);
        }
    }
}
