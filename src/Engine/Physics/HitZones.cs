using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Gives each hit zone of the model beside it a capsule that follows its bone: an object below, named as the zone.</summary>
public sealed class HitZones : Component
{
    /// <summary>Zones that lie within the body, and the layer on which rays look for them there.</summary>
    public string[] Inside { get; set; } = [];
    public string InsideLayer { get; set; } = "";

    protected internal override void OnCreated()
    {
        // A copy of a creature brings its zones along.
        if (Object.Get<ModelRenderer>()?.Model is not { Skeleton: { } skeleton } model || Object.Children.Any(c => c.Get<BoneMount>() && c.Get<CapsuleCollider>()))
            return;
        int inner = Layers.Number(InsideLayer);
        foreach (ModelZone zone in model.Zones)
        {
            Vector3 from = Vector3.Transform(zone.From, skeleton.InverseBind[zone.Bone]), way = Vector3.Transform(zone.To, skeleton.InverseBind[zone.Bone]) - from;
            float length = way.Length();
            SceneObject made = new(zone.Name, Object) { Tag = Object.Tag, Layer = inner >= 0 && Inside.Contains(zone.Name) ? inner : Object.Layer };
            made.SetLocalPose(from + way / 2, length > 1e-4f ? Angles.Turn(Vector3.UnitY, way) : Quaternion.Identity);
            made.Add(new BoneMount { Bone = skeleton.Bones[zone.Bone].Name });
            made.Add(new CapsuleCollider { Radius = zone.Radius, Height = length + 2 * zone.Radius });
        }
    }
}
