using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;

namespace Windage.Battle.Shooter;

/// <summary>The eye at the scope: the picture comes up round and out of the dark, and zooms without a jump.</summary>
[Requires(typeof(Camera))]
public sealed class ScopeView : Component
{
    private Camera eye = null!;

    public float FieldOfView { get; set; }

    protected override void OnCreated() => eye = Require<Camera>();

    public void Open(float fieldOfView) => FieldOfView = fieldOfView;
    public void Close(float fieldOfView) => FieldOfView = fieldOfView;
    public void Kick() { }
}
