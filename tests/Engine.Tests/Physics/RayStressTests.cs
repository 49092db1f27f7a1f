using System.Numerics;
using Windage.Engine.Physics;
using Windage.Engine.Scene;

namespace Windage.Engine.Tests.Physics;

/// <summary>Thousands of random lines against a slow and simple reference: creeping along the line by the distance to the nearest surface.</summary>
public sealed class RayStressTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };
    private readonly Random random = new(5);

    public void Dispose() => world.Dispose();

    private float Next(float from, float to) => from + random.NextSingle() * (to - from);
    private Vector3 Next(Vector3 reach) => new Vector3(Next(-1, 1), Next(-1, 1), Next(-1, 1)) * reach;

    private (Collider, Func<Vector3, float> Distance) Shape(int kind)
    {
        Vector3 place = Next(new(100)), euler = Next(new(180)), size = new(Next(1, 8), Next(1, 8), Next(1, 8));
        SceneObject parent = new() { Position = place, Euler = euler, LocalScale = new(kind % 2 == 0 ? -1 : 2) }, thing = new("", parent) { LocalScale = size };
        float scale = MathF.Abs(parent.LocalScale.X);
        Quaternion back = Quaternion.Inverse(thing.Rotation);
        Vector3 half = size * scale;
        switch (kind)
        {
            case 0:
                float ball = 0.7f * MathF.Max(half.X, MathF.Max(half.Y, half.Z));
                return (thing.Add(new SphereCollider { Radius = 0.7f }), p => Vector3.Distance(p, place) - ball);
            case 1:
                float radius = 0.4f * MathF.Max(half.X, half.Z), reach = MathF.Max(1.5f * half.Y - radius, 0);
                Vector3 axis = Vector3.Transform(Vector3.UnitY, thing.Rotation);
                return (thing.Add(new CapsuleCollider { Radius = 0.4f, Height = 3 }),
                    p => Vector3.Distance(p - place, axis * Math.Clamp(Vector3.Dot(p - place, axis), -reach, reach)) - radius);
            case 2: return (thing.Add(new BoxCollider { Size = new(2) }), Box);
            case 3: return (thing.Add(new HullCollider { Model = RayTests.Cube() }), Box);
            default: return (thing.Add(new MeshCollider { Model = RayTests.Cube() }), Box);
        }

        float Box(Vector3 p)
        {
            Vector3 off = Vector3.Abs(Vector3.Transform(p - place, back)) - half;
            return Vector3.Max(off, default).Length() + MathF.Min(MathF.Max(off.X, MathF.Max(off.Y, off.Z)), 0);
        }
    }

    [Fact]
    public void RandomLinesAgreeWithTheReferenceWhileThingsComeGoAndMove()
    {
        var shapes = Enumerable.Range(0, 300).Select(i => Shape(i % 5)).ToList();
        int compared = 0, met = 0;
        for (int i = 0; i < 2000; i++)
        {
            if (i % 10 == 0)
            {
                int gone = random.Next(shapes.Count);
                shapes[gone].Item1.Object.Root.DestroyNow();
                shapes[gone] = Shape(random.Next(5));
            }
            Vector3 origin = Next(new(150)), direction = Vector3.Normalize(Next(new(1)));
            if (Creep(origin, direction) is not { } expected)
                continue;
            compared++;
            bool hit = Rays.Cast(origin, direction, out Hit found, 300);
            Assert.True(hit == expected < 300, $"line {i}: {hit} {found}, expected {expected}");
            if (!hit)
                continue;
            met++;
            Assert.Equal(expected, found.Distance, 0.02f);
            Assert.True(Vector3.Dot(found.Normal, direction) < 0);
        }
        Assert.True(compared > 1200 && met > 250, $"{compared} compared, {met} met something");

        // None where the line starts inside something or grazes it: there either answer is right.
        float? Creep(Vector3 origin, Vector3 direction)
        {
            float at = 0;
            while (at < 300)
            {
                float free = shapes.Min(s => s.Distance(origin + direction * at));
                if (at == 0 && free < 0.1f)
                    return null;
                if (free < 1e-3f)
                    return shapes.Min(s => s.Distance(origin + direction * (at + 0.05f))) < -5e-3f ? at : null;
                at += MathF.Max(free, 1e-3f);
            }
            return 300;
        }
    }

    [Fact]
    public void LandIsMetWhereItsHeightsSay()
    {
        const int columns = 70, rows = 45;
        const float step = 5;
        float[] heights = new float[columns * rows];
        for (int i = 0; i < heights.Length; i++)
            heights[i] = 6 * MathF.Sin(i % columns * 0.3f) + 5 * MathF.Cos(i / columns * 0.4f) + Next(0, 1);
        Vector3 corner = new(-100, 3, 20);
        new SceneObject { Position = corner }.Add<LandCollider>().SetHeights(heights, columns, step);
        int met = 0;
        for (int i = 0; i < 2000; i++)
        {
            Vector3 origin = corner + new Vector3(Next(1, 340), 25, Next(1, 215)), aim = corner + new Vector3(Next(1, 340), -20, Next(1, 215));
            float length = Vector3.Distance(origin, aim), expected = 0;
            while (Above(Vector3.Lerp(origin, aim, expected / length)) > 0)
                expected += 0.01f;
            Assert.True(Rays.Cast(origin, aim - origin, out Hit hit));
            Assert.Equal(expected, hit.Distance, 0.03f);
            Assert.True(hit.Normal.Y > 0);
            met++;
        }
        Assert.Equal(2000, met);
        Assert.False(Rays.Cast(corner + new Vector3(50, -30, 50), Vector3.UnitY, out _));

        float Above(Vector3 p)
        {
            p -= corner;
            int x = Math.Clamp((int)(p.X / step), 0, columns - 2), z = Math.Clamp((int)(p.Z / step), 0, rows - 2);
            float u = p.X / step - x, v = p.Z / step - z;
            float a = heights[z * columns + x], b = heights[z * columns + x + 1], c = heights[(z + 1) * columns + x], d = heights[(z + 1) * columns + x + 1];
            return p.Y - (u > v ? a + (b - a) * u + (d - b) * v : a + (c - a) * v + (d - c) * u);
        }
    }
}
