using System.Collections;
using Windage.Engine.Scene;

namespace Windage.Engine.Assets;

/// <summary>How living objects follow a template that is edited while the game runs.</summary>
internal sealed partial class Blueprint
{
    /// <summary>Finds the successor of each element; false when the trees differ somewhere.</summary>
    public bool Pair(Blueprint newer, Dictionary<Blueprint, Blueprint> twins)
    {
        if (name != newer.name || parts.Count != newer.parts.Count || parts.Zip(newer.parts).Any(p => p.First.Type != p.Second.Type))
            return false;
        twins[this] = newer;
        bool same = children.Count == newer.children.Count;
        for (int i = 0; i < Math.Min(children.Count, newer.children.Count); i++)
            same &= children[i].Pair(newer.children[i], twins);
        return same;
    }

    /// <summary>Gives an object made by the older text the values that differ in this one.</summary>
    public void Patch(SceneObject made, Blueprint older)
    {
        made.MadeBy = this;
        if (active != older.active)
            made.Active = active;
        if (position != older.position)
            made.LocalPosition = position;
        if (euler != older.euler)
            made.LocalEuler = euler;
        if (scale != older.scale)
            made.LocalScale = scale;
        for (int i = 0; i < parts.Count; i++)
        {
            if (made.Get(parts[i].Type) is not { } component)
                continue;
            foreach (var (member, value) in parts[i].Values)
                if (!older.parts[i].Values.Exists(v => v.Member == member && IsSame(v.Value, value)))
                    Give(component, member, value);
        }
    }

    private static bool IsSame(object? a, object? b) =>
        a is IList one && b is IList other ? one.Cast<object?>().SequenceEqual(other.Cast<object?>()) : Equals(a, b);
}
