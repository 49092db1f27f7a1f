namespace Windage.Engine.Scene;

/// <summary>Names of the 32 layers and the masks made of them. The game names its own at start.</summary>
public static class Layers
{
    public const int Everything = -1;
    private static readonly string[] Names = new string[32];

    static Layers()
    {
        Array.Fill(Names, "");
        (Names[0], Names[5]) = ("Default", "UI");
    }

    public static void Define(int layer, string name) => Names[layer] = name;

    public static string NameOf(int layer) => (uint)layer < 32 ? Names[layer] : "";

    /// <summary>−1 for an unknown name.</summary>
    public static int Number(string name) => name.Length == 0 ? -1 : Array.IndexOf(Names, name);

    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names)
            if (Number(name) is >= 0 and var layer)
                mask |= 1 << layer;
        return mask;
    }

    public static bool Holds(int mask, int layer) => (mask & (1 << layer)) != 0;
}
