using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>A shader with its values. A change on a shared one shows everywhere it is used.</summary>
public sealed class Material
{
    public string Shader { get; set; } = "body";
    public Color Color { get; set; } = Color.White;

    public Material Copy() => (Material)MemberwiseClone();
    public void Set(string name, float value) { }
    public void Set(string name, Vector4 value) { }
    public float Get(string name) => 0;
    public void SetKeyword(string name, bool on) { }
}
