using Windage.Engine.Assets;
using Windage.Engine.Rendering;

namespace Windage.Rewards.Weapons;

/// <summary>Puts on a weapon that is looked at what its upgrades have brought.</summary>
public sealed class WeaponPartShow : Component
{
    private const int ScopePart = 1;

    private readonly Dictionary<int, SceneObject> parts = [];

    public void Show(int weaponID)
    {
        if (Object.GetInChildren<ModelRenderer>() is not { } body)
            return;
        int reached = Player.instance.GetWeaponAttributeSumLevel(weaponID);
        foreach (WeaponPartDefine row in DataManager.Instance.csvData.WeaponPart)
        {
            if (row.weaponID != weaponID || row.equipLevel > reached || parts.ContainsKey(row.partType)
                || body.BoneIndex(row.partType == ScopePart ? "sight" : "muzzle") is not (>= 0 and var bone))
                continue;
            SceneObject place = new($"{row.partType}", body.Object);
            body.Mount(place, bone);
            SceneObject part = Resources.Load<Template>($"Prefabs/PartsOfGun/{row.gameObjectName}")!.Instantiate(place);
            part.Layer = body.Object.Layer;
            parts.Add(row.partType, place);
        }
    }
}
