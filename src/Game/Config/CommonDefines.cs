namespace Windage.Config;

/// <summary>What a shot may strike: the tag of a collider.</summary>
public enum EnvMaterials { None, grass, rock, wood, metal, concrete, sand, cloth, brick, water, miss, Max }

/// <summary>What kind of thing a shot struck: the name of its layer.</summary>
public enum HitObjectType { None, Ground, Wall, Target, SelfWater, Max }

/// <summary>Names that tables, colliders and layers share.</summary>
public static class CommonDefines
{
    // By index; names are compared as they are spelled.
    private static readonly string[] Materials = Enum.GetNames<EnvMaterials>(), Kinds = Enum.GetNames<HitObjectType>();

    /// <summary>Cells say "none" for nothing.</summary>
    public static bool IsEmptyString(string? text) => text is null or "" or "none";

    public static EnvMaterials getMaterial(string? tag) => (EnvMaterials)IndexOf(Materials, tag);
    public static HitObjectType getHitType(string? layer) => (HitObjectType)IndexOf(Kinds, layer);

    // The first and the last name stand for no match.
    private static int IndexOf(string[] names, string? name)
    {
        for (int i = 1; i < names.Length - 1; i++)
            if (names[i] == name)
                return i;
        return 0;
    }
}
