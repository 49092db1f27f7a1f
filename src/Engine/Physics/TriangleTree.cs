using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>Finds the few triangles near a line among thousands that never move.</summary>
internal sealed class TriangleTree
{
    private const int LeafSize = 4;

    /// <summary>A leaf has a count; any other node's first child follows it, and the second stands at <see cref="First"/>.</summary>
    private readonly record struct Node(Bounds Box, int First, int Count);

    private readonly Triangle[] triangles;
    private readonly List<Node> nodes = [];

    public TriangleTree(Triangle[] triangles)
    {
        this.triangles = triangles;
        if (triangles.Length > 0)
            Build(0, triangles.Length);
    }

    public Bounds Extent => nodes.Count > 0 ? nodes[0].Box : default;

    public void Find(in Ray ray, ref TriangleSearch search)
    {
        if (nodes.Count == 0)
            return;
        // Halving keeps the tree lower than 32, whatever the mesh.
        Span<int> pending = stackalloc int[64];
        int count = 1;
        pending[0] = 0;
        while (count > 0)
        {
            int at = pending[--count];
            Node node = nodes[at];
            if (!search.Wants(ray, node.Box))
                continue;
            for (int i = 0; i < node.Count; i++)
                search.Take(ray, triangles[node.First + i]);
            if (node.Count > 0)
                continue;
            bool forward = Vector3.Dot(nodes[node.First].Box.Center - nodes[at + 1].Box.Center, ray.Direction) > 0;
            pending[count++] = forward ? node.First : at + 1;
            pending[count++] = forward ? at + 1 : node.First;
        }
    }

    private void Build(int first, int count)
    {
        Bounds box = triangles[first].Bounds;
        for (int i = 1; i < count; i++)
            box = box.With(triangles[first + i].Bounds);
        int at = nodes.Count;
        nodes.Add(new Node(box, first, count));
        if (count <= LeafSize)
            return;
        Vector3 size = box.Size;
        int axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        Array.Sort(triangles, first, count, Comparer<Triangle>.Create((a, b) => (a.A[axis] + a.B[axis] + a.C[axis]).CompareTo(b.A[axis] + b.B[axis] + b.C[axis])));
        Build(first, count / 2);
        nodes[at] = new Node(box, nodes.Count, 0);
        Build(first + count / 2, count - count / 2);
    }
}
