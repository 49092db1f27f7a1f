namespace Windage.Battle.Shooter;

/// <summary>Where the player aims at: the point, and what is there; no collider when nothing is.</summary>
/// <param name="startPos">Where the ray began.</param>
internal readonly record struct ShootResult_Raycast(Vector3 result_wind, Vector3 startPos, Collider? collider)
{
    public bool hited => collider is not null;
    public string tag => collider?.Object.Tag ?? "";
    public int layer => collider?.Object.Layer ?? 0;

    /// <summary>An animal or another target of flesh.</summary>
    public bool IsAnimal => tag == GlobalConstans.AnimalTag;
}
