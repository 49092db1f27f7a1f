/*
 * Rebuilds the parts on a weapon's bones whenever its summed upgrade level has changed. Show walks
 * the weapon's rows by rising equipLevel, mounts those already reached as they are, and stops
 * after the first one still to come, drawn as a hologram. WeaponLarge adds a new component with
 * each model.
 */
namespace Windage.Rewards.Weapons;

/// <summary>Puts on a weapon that is looked at what its upgrades have brought, and shows what they will bring next as if made of light.</summary>
public sealed class WeaponPartShow : Component
{
    private const int ScopePart = 1;

    private readonly Dictionary<int, SceneObject> parts = [];
    /// <summary>
    /// Holds a level, not a weapon, so one component serves one weapon; −1 lets level 0 be drawn.
    /// </summary>
    private int shownFor = -1;

    /// <summary>Bright, since parts are nearly black.</summary>
    private readonly Material hologramMat = new() { Color = new Color(4, 9, 14, 0.55f), IsSeeThrough = true };

    public void Show(int weaponID)
    {
        int reached = Player.instance.GetWeaponAttributeSumLevel(weaponID);
        if (reached == shownFor || Object.GetInChildren<ModelRenderer>() is not { } body)
            return;
        shownFor = reached;
        InitPart();
        foreach (WeaponPartDefine row in DataManager.Instance.csvData.WeaponPart.Where(row => row.weaponID == weaponID).OrderBy(static row => row.equipLevel))
        {
            // The first row of a type keeps its place, and a missing bone skips the row.
            if (parts.ContainsKey(row.partType) || body.BoneIndex(row.partType == ScopePart ? "sight" : "muzzle") is not (>= 0 and var bone))
                continue;
            SceneObject place = new($"{row.partType}", body.Object);
            body.Mount(place, bone);
            SceneObject part = Resources.Load<Template>($"Prefabs/PartsOfGun/{row.gameObjectName}")!.Instantiate(place);
            part.Layer = body.Object.Layer;
            parts.Add(row.partType, place);
            if (row.equipLevel <= reached)
                continue;
            foreach (ModelRenderer shape in part.GetAllInChildren<ModelRenderer>())
                shape.Material = hologramMat;
            // With rows at 3, 6 and 9 and level 5 reached, 3 is solid, 6 glows and 9 is left out.
            break;
        }
    }

    /// <summary>The bare weapon.</summary>
    private void InitPart()
    {
        foreach (SceneObject old in parts.Values)
            old.Destroy();
        parts.Clear();
    }
}
