using System.Collections;
using Windage.Engine.Navigation;

namespace Windage.Battle.Field;

/// <summary>Brings things into a field that stands already.</summary>
public static class LevelBattleFieldLoader
{
    private const string Rig = "UnPack/ShootRoot";
    private const int First = 30, Step = 20, Last = 130;

    /// <summary>The rig that the player stands in.</summary>
    public static SceneObject? LoadUI() => Resources.Load<Template>(Rig)?.Instantiate();

    /// <summary>The same as a routine, over frames.</summary>
    public static IEnumerator LoadUIAsync()
    {
        AssetLoad<Template> load = Resources.LoadAsync<Template>(Rig);
        yield return load;
        load.Asset?.Instantiate();
    }

    /// <summary>Boards that tell how far away they are, up to that many metres.</summary>
    public static List<SceneObject> LoadDistanceSigns(int metres)
    {
        List<SceneObject> signs = [];
        for (int distance = First; distance <= Math.Min(metres, Last); distance += Step)
        {
            if (Resources.Load<Template>($"Prefabs/Targets/distancesign@{distance}")?.Instantiate() is not { } sign)
                continue;
            if (Ground.Current is { } ground)
                sign.Position = ground.At(sign.Position.X, sign.Position.Z);
            signs.Add(sign);
        }
        return signs;
    }
}
