/*
 * Stages three comers and wounds the first of them after four seconds. OnStart builds the level
 * from written rows; Tick moves the camera along with the first target and, when strikesAt is
 * reached, strikes it from where the camera stands.
 */
namespace Windage.DevTools.Scenes;

/// <summary>Three brutes come; after four seconds the one with the hornets' nest is wounded, and the other two hurry.</summary>
[TestScene("Bees/hornets", Settles = 6)]
public sealed class HornetScene : Component
{
    private TargetManager targets = null!;
    private SceneObject eye = null!;
    private float strikesAt;

    protected override void OnStart()
    {
        Object.Add<ObjectPool>();
        Resources.Load<Template>("Scenes/Bake_DesertGhostTown_2 fog")!.Instantiate(Object);
        eye = new("Eye", Object) { Tag = "MainCamera" };
        eye.Add<Camera>().FieldOfView = 34;
        // Tick takes targets[0] for the carrier, so brute_hornets has to stay first in this list.
        targets = StagedLevel.Build(StagedLevel.Write(new LevelDefine(),
            [StagedLevel.Comer("brute_hornets", 1, speed: 1.5f), StagedLevel.Comer("brute", 1, speed: 1.25f), StagedLevel.Comer("brute", 1, speed: 1)]));
        strikesAt = Time.Now + 4;
    }

    protected override void Tick()
    {
        Vector3 carrier = targets.targets[0].m_objShape.Position;
        // The offset is added anew each tick, so the camera keeps its distance as the carrier
        // walks.
        eye.Position = carrier + new Vector3(-22, 16, -52);
        eye.LookAt(carrier + new Vector3(0, 9, 0));
        if (Time.Now < strikesAt)
            return;
        // No later time reaches infinity, so the strike falls once while the camera goes on
        // following.
        strikesAt = float.PositiveInfinity;
        StruckScenes.Strike(targets.targets[0], eye.Position);
    }
}
