using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Navigation;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Where a falling body will lie, and the shortest way from there to ground that is free of stones, walls, bushes and others that fell.</summary>
internal sealed class RestingPlace(ModelRenderer body, PhysicsWorld space, float length)
{
    /// <summary>What of it takes up ground.</summary>
    private static readonly string[] Parts = ["head", "chest", "hips", "fore3.L", "fore3.R", "fore4.L", "hind4.L", "hind4.R"];

    /// <summary>In units: what is lower is lain upon; and how much higher or lower it may come to lie elsewhere.</summary>
    private const float Step = 0.5f, MostClimb = 2;

    /// <summary>As a share of the way from its chest to its head.</summary>
    private const float Muzzle = 0.45f;

    private const int Ways = 12, Rings = 6;

    /// <summary>From so high it looks for the ground.</summary>
    private const float Above = 30;

    private readonly List<Collider> near = [];
    private readonly List<Vector4> bushes = [];
    private readonly Vector3[] post = new Vector3[2];
    private readonly float room = length * 0.12f;
    private Vector3[] spots = [];
    private Collider? ground;

    /// <summary>How often it has looked: of two that fell, the one that has lain longer stays.</summary>
    private int looks;

    /// <summary>Where its parts will be, level, from the body's place; the pose is how it will lie.</summary>
    public void Lay(BonePose pose, bool mirrored, float spin)
    {
        Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, spin * Angles.ToRadians);
        List<Vector3> places = [.. Parts.Select(pose.Skeleton.IndexOf).Where(static bone => bone >= 0).Select(bone => pose.Matrices[bone].Translation)];
        // The muzzle reaches beyond the head's bone.
        if (pose.Skeleton.IndexOf("head") >= 0 && places.Count > 1)
            places.Add(places[0] + (places[0] - places[1]) * Muzzle);
        spots = [.. places.Select(at => Vector3.Transform(new Vector3(mirrored ? -at.X : at.X, 0, at.Z), turn))];
    }

    /// <summary>Nothing where it is free already, or where there is no free ground near.</summary>
    public Vector3 WayOut(Vector3 place)
    {
        if (spots.Length == 0)
            return default;
        looks++;
        space.FindStanding(new Ray(place, Vector3.UnitY), 0, new Vector3(length * 2.5f, length, length * 2.5f), near);
        near.RemoveAll(static other => other.Object.Get<BoneMount>());
        bushes.Clear();
        Ground.Current?.FindBushes(place, length * 2.5f, bushes);
        ground ??= Below(place);
        if (IsFree(place, place))
            return default;
        for (int ring = 1; ring <= Rings; ring++)
            for (int way = 0; way < Ways; way++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * way / Ways);
                Vector3 shift = new Vector3(sin, 0, cos) * (length * 0.22f * ring);
                if (IsFree(place + shift, place))
                    return shift;
            }
        return default;
    }

    private bool IsFree(Vector3 place, Vector3 from)
    {
        if (MathF.Abs(Land(place, from.Y) - Land(from, from.Y)) > MostClimb)
            return false;
        foreach (Vector3 spot in spots)
        {
            Vector3 at = place + Vector3.TransformNormal(spot, body.Object.Matrix) with { Y = 0 };
            foreach (Vector4 bush in bushes)
                if (new Vector2(bush.X - at.X, bush.Z - at.Z).Length() < bush.W + room)
                    return false;
            at.Y = Land(at, from.Y) + Step + room;
            (post[0], post[1]) = (default, new Vector3(0, room, 0));
            Solid solid = new(post, Matrix4x4.CreateTranslation(at), room);
            foreach (Collider other in near)
                if (other != ground && other.Touches(solid, new Vector3(room, room * 2, room)))
                    return false;
            foreach (IFalls other in space.Falling)
                if (other is Ragdoll { Rest: { } rest } && rest != this && rest.looks >= looks && rest.Covers(at, room))
                    return false;
        }
        return true;
    }

    private bool Covers(Vector3 at, float around)
    {
        foreach (Vector3 spot in spots)
        {
            Vector3 away = body.Object.Position + Vector3.TransformNormal(spot, body.Object.Matrix) - at;
            if (new Vector2(away.X, away.Z).Length() < room + around && MathF.Abs(away.Y) < length)
                return true;
        }
        return false;
    }

    /// <summary>The land, or the floor where there is none.</summary>
    private Collider? Below(Vector3 place)
    {
        Ray down = new(place with { Y = place.Y + Above }, -Vector3.UnitY);
        Collider? found = null;
        float nearest = Above * 2;
        foreach (Collider other in near)
            if (other is LandCollider)
                return other;
            else if (other.Cast(down, nearest, out float distance, out _))
                (found, nearest) = (other, distance);
        return found;
    }

    /// <summary>The ground's height, without what stands on it.</summary>
    private float Land(Vector3 at, float otherwise)
    {
        Ray down = new(at with { Y = otherwise + Above }, -Vector3.UnitY);
        return ground is not null && ground.Cast(down, Above * 2, out float distance, out _) ? down.At(distance).Y : otherwise;
    }
}
