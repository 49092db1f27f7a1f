/*
 * Keeps colliders in a binary tree of boxes, where each inner node has two children and a box
 * around both. Add returns a leaf's index, which Move and Remove take and which stays the same
 * until Remove. Insert and Detach change the links and then let Tidy fit the boxes from there up
 * to the root. Find walks down from the root and skips the branches that the line misses. Nodes
 * share one array and refer to each other by index; Take and Release recycle them.
 */
using System.Numerics;

namespace Windage.Engine.Physics;

/// <summary>
/// Finds the few colliders near a line among hundreds that move. Leaves have some slack, so that small steps leave the tree as it is.
/// </summary>
internal sealed class BoxTree
{
    private const float Slack = 1;
    private const int None = -1;

    /// <summary>
    /// Item is set only in leaves, which is how the walks tell them from inner nodes. In a released
    /// node Parent links to the next free one.
    /// </summary>
    private struct Node
    {
        public Bounds Box;
        public int Parent, Left, Right;
        public Collider? Item;
    }

    private Node[] nodes = new Node[64];
    /// <summary>
    /// The stack of Find, kept between calls, so two searches can't run on one tree at the same
    /// time.
    /// </summary>
    private int[] pending = new int[64];
    private int root = None, used, free = None;

    public int Add(Collider item, in Bounds box)
    {
        int leaf = Take();
        nodes[leaf] = new Node { Box = box.Grown(new Vector3(Slack)), Left = None, Right = None, Item = item };
        Insert(leaf);
        return leaf;
    }

    public void Move(int leaf, in Bounds box)
    {
        // A side from 0 to 1 is kept as -1 to 2: shifted by 0.9 it still fits, shifted by 1.2 it
        // is inserted anew.
        if (nodes[leaf].Box.Contains(box))
            return;
        Detach(leaf);
        nodes[leaf].Box = box.Grown(new Vector3(Slack));
        Insert(leaf);
    }

    public void Remove(int leaf)
    {
        Detach(leaf);
        Release(leaf);
    }

    /// <summary>Adds all colliders whose box, made larger by <paramref name="around"/>, the line crosses. A line of no length finds what lies around a point.</summary>
    public void Find(in Ray ray, float distance, Vector3 around, List<Collider> found)
    {
        if (root == None)
            return;
        int count = 1;
        pending[0] = root;
        while (count > 0)
        {
            ref Node node = ref nodes[pending[--count]];
            if (!ray.Crosses(node.Box.Grown(around), out float enter, out _) || enter > distance)
                continue;
            if (node.Item is not null)
            {
                found.Add(node.Item);
                continue;
            }
            if (count + 2 > pending.Length)
                Array.Resize(ref pending, pending.Length * 2);
            pending[count++] = node.Left;
            pending[count++] = node.Right;
        }
    }

    private void Insert(int leaf)
    {
        if (root == None)
        {
            root = leaf;
            nodes[leaf].Parent = None;
            return;
        }
        Bounds box = nodes[leaf].Box;
        int at = root;
        while (nodes[at].Item is null)
        {
            // Stop where a new pair costs less than making one of the branches larger.
            float pair = Area(nodes[at].Box.With(box)), growth = pair - Area(nodes[at].Box);
            // Going down either branch also enlarges this node's own box, so growth counts on both
            // sides.
            float left = growth + Growth(nodes[at].Left, box), right = growth + Growth(nodes[at].Right, box);
            if (pair < left && pair < right)
                break;
            at = left < right ? nodes[at].Left : nodes[at].Right;
        }
        int parent = nodes[at].Parent, joint = Take();
        // The joint has no fitting box until Tidy gives it one, which needs the links to both
        // children in place.
        nodes[joint] = new Node { Parent = parent, Left = at, Right = leaf };
        nodes[at].Parent = nodes[leaf].Parent = joint;
        Replace(parent, at, joint);
        Tidy(joint);
    }

    private void Detach(int leaf)
    {
        int joint = nodes[leaf].Parent;
        if (joint == None)
        {
            root = None;
            return;
        }
        int brother = nodes[joint].Left == leaf ? nodes[joint].Right : nodes[joint].Left, above = nodes[joint].Parent;
        nodes[brother].Parent = above;
        Replace(above, joint, brother);
        Release(joint);
        Tidy(above);
    }

    private void Replace(int parent, int old, int by)
    {
        if (parent == None)
            root = by;
        else if (nodes[parent].Left == old)
            nodes[parent].Left = by;
        else
            nodes[parent].Right = by;
    }

    /// <summary>Fits the boxes again from here up, and exchanges branches where that makes them smaller.</summary>
    private void Tidy(int at)
    {
        for (; at != None; at = nodes[at].Parent)
        {
            ref Node node = ref nodes[at];
            // Exchanges come before the fitting, as they alter the children that node.Box is made
            // from. The second call reads both children again, since the first may have swapped
            // them.
            Exchange(at, node.Left, node.Right);
            Exchange(at, node.Right, node.Left);
            node.Box = nodes[node.Left].Box.With(nodes[node.Right].Box);
        }
    }

    private void Exchange(int at, int uncle, int brother)
    {
        if (nodes[brother].Item is not null)
            return;
        int left = nodes[brother].Left, right = nodes[brother].Right;
        float now = Area(nodes[brother].Box);
        float withLeft = Area(nodes[uncle].Box.With(nodes[left].Box)), withRight = Area(nodes[uncle].Box.With(nodes[right].Box));
        if (MathF.Min(withLeft, withRight) >= now)
            return;
        // The uncle pairs with the child it makes the smaller box with, and the other child moves
        // up. With areas of 10 now, 7 with left and 9 with right, right moves up and left is kept.
        int moved = withLeft < withRight ? right : left, kept = moved == left ? right : left;
        Replace(at, uncle, moved);
        Replace(brother, moved, uncle);
        (nodes[moved].Parent, nodes[uncle].Parent) = (at, brother);
        nodes[brother].Box = nodes[uncle].Box.With(nodes[kept].Box);
    }

    private float Growth(int node, in Bounds box)
    {
        float together = Area(nodes[node].Box.With(box));
        // Beside a leaf a new joint of the whole joined area is needed; an inner node has its box
        // already and costs only the increase.
        return nodes[node].Item is null ? together - Area(nodes[node].Box) : together;
    }

    private static float Area(in Bounds box)
    {
        Vector3 size = box.Size;
        return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
    }

    private int Take()
    {
        if (free != None)
        {
            int taken = free;
            free = nodes[taken].Parent;
            return taken;
        }
        if (used == nodes.Length)
            Array.Resize(ref nodes, used * 2);
        return used++;
    }

    private void Release(int node)
    {
        // Overwriting the whole node also drops its reference to the collider.
        nodes[node] = new Node { Parent = free };
        free = node;
    }
}
