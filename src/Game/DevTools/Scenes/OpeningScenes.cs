using Windage.Engine.Rendering.Fields;

namespace Windage.DevTools.Scenes;

/// <summary>One of the camera moves that levels open with, again and again: from the shooter's eye, with a deer before him.</summary>
[TestSceneFamily("Opening", Settles = 1.2f)]
public sealed class OpeningScenes : Component, ITestSceneFamily
{
    private const string Folder = "Prefabs/Camera/";
    private const float Pause = 1;

    private Camera camera = null!;
    private SceneObject eye = null!, deer = null!;
    private CameraAnimationModeBase? shot;
    private float until;

    public static IEnumerable<string> Names => Resources.Content.NamesIn("templates", ".xml")
        .Where(static n => n.StartsWith(Folder, StringComparison.OrdinalIgnoreCase)).Select(static n => n[Folder.Length..]);

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Field field = new SceneObject("Field", Object).Add(new Field { Place = "Valley" });
        eye = new SceneObject("Shooter", Object) { Position = field.At(0, 0) + new Vector3(0, 8.5f, 0) };
        camera = new SceneObject("Eye", eye) { Tag = "MainCamera" }.Add(new Camera { FieldOfView = 50 });
        deer = new SceneObject("Deer", Object) { Position = field.At(14, 90), LocalEuler = new Vector3(0, 230, 0) };
        deer.Add<ModelRenderer>().Model = Resources.Load<Model>("creatures/deer");
        eye.LookAt(deer.Position + new Vector3(0, 4, 0));
    }

    protected override void Tick()
    {
        if (Time.Now < until)
            return;
        if (shot)
        {
            shot.Object.DestroyNow();
            shot = null;
            camera.Object.SetLocalPose(Vector3.Zero, Quaternion.Identity);
            until = Time.Now + Pause;
            return;
        }
        shot = Resources.Load<Template>(Folder + Chosen)!.Instantiate(Object).Require<CameraAnimationModeBase>();
        (shot.showCamera, shot.lookTarget) = (camera, deer);
        if (shot is CameraAnimationMode1 flight)
            flight.endPos = eye;
        else if (shot is CameraAnimationMode3 drawn)
            drawn.lockTarget = eye.Parent;
        else if (shot is CameraAnimationMode6 back)
            back.endTrans = eye;
        until = Time.Now + Math.Min(shot.totalTime, 8);
    }
}
