/*
 * Holds the measured costs of one effect as a row for a sheet, its properties being the columns
 * and the CSVInfo descriptions their remarks. The numbers are set from outside; the code here only
 * sizes textures, destroys the measured copies and puts the row into words.
 */
using System.Globalization;

namespace Windage.DevTools.Tools;

/// <summary>The pictures of some materials: how large they are, and what they take on the graphics card.</summary>
public readonly record struct TexInfo(int width, int height)
{
    /// <summary>
    /// Four bytes a pixel and nothing else, so 1024 by 512 gives 2,097,152. The long factor stands
    /// first to keep the product from overflowing an int.
    /// </summary>
    public long bytes => 4L * width * height;
}

/// <summary>What one effect costs.</summary>
public sealed class EffectReport : CSVDataBase
{
    /// <summary>The copies that are measured.</summary>
    internal readonly List<SceneObject> mFxList = [];

    [CSVInfo] public int id { get; set; }
    [CSVInfo] public string effectName { get; set; } = "";
    [CSVInfo(Description = "the fewest pictures a second")] public int fpsNum { get; set; }
    [CSVInfo(Description = "milliseconds")] public float loadTime { get; set; }
    [CSVInfo(Description = "milliseconds a copy")] public float createTime { get; set; }
    [CSVInfo(Description = "hundredths of a second")] public float minRenderTime { get; set; }
    [CSVInfo(Description = "hundredths of a second")] public float maxRenderTime { get; set; }
    [CSVInfo(Description = "hundredths of a second")] public float topFramesAvgRenderTime { get; set; }
    [CSVInfo(Description = "seconds after its start")] public float maxRenderOccurTime { get; set; }
    [CSVInfo] public int activeRenderCount { get; set; }
    [CSVInfo] public int totalPsCount { get; set; }
    [CSVInfo] public int materialCount { get; set; }
    [CSVInfo(Description = "of one copy")] public int maxParticleCount { get; set; }
    [CSVInfo] public string texMemBytes { get; set; } = "0kb";
    [CSVInfo] public int texMemCount { get; set; }
    [CSVInfo(Description = "hundredths of a second: half the pictures took less")] public float usualRenderTime { get; set; }

    /// <summary>
    /// The texture is the key, so one shared by several materials counts once: two materials with
    /// the same 256 by 256 picture give one entry of 262,144 bytes. Materials without a texture add
    /// nothing.
    /// </summary>
    public static Dictionary<Texture, TexInfo> GetTextureMemAndCount(IEnumerable<Material> materials)
    {
        Dictionary<Texture, TexInfo> found = [];
        foreach (Material material in materials)
            if (material.Texture is { } texture)
                found.TryAdd(texture, new TexInfo(texture.Width, texture.Height));
        return found;
    }

    /// <summary>
    /// Destroys the copies at once and forgets them; the measured numbers stay.
    /// </summary>
    public void Clear()
    {
        mFxList.ForEach(static copy => copy.DestroyNow());
        mFxList.Clear();
    }

    /// <summary>
    /// Leaves out the first and the last property by their place, not by name, so adding or moving
    /// one at either end changes what is told.
    /// </summary>
    public override string ToString() => string.Join(' ', typeof(EffectReport).GetProperties()[1..^1]
        .Select(column => string.Create(CultureInfo.InvariantCulture, $"{column.Name}:{column.GetValue(this)}"))) + "\n";
}
