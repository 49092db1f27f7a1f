/*
 * Duplicates a scene object tree in two passes sharing one map from originals to twins. CopyTree
 * builds objects and components, and CopyMembers then fills in the component members. The order
 * matters because a member may refer to an object or component that comes later in the tree, whose
 * twin must exist before Translate looks it up.
 */
using System.Collections;

namespace Windage.Engine.Scene;

/// <summary>Copies a living tree: objects, components and their exposed members; references inside the tree point into the copy.</summary>
internal sealed class Copier
{
    private readonly Dictionary<EngineObject, EngineObject> copies = new(ReferenceEqualityComparer.Instance);

    public static SceneObject Copy(SceneObject original, World world)
    {
        Copier copier = new();
        SceneObject copy = copier.CopyTree(original, world);
        copier.CopyMembers();
        return copy;
    }

    private SceneObject CopyTree(SceneObject from, World world)
    {
        SceneObject to = new(world, from.Name) { Tag = from.Tag, Layer = from.Layer, MadeBy = from.MadeBy };
        // Must precede the Add calls below: on an awake, active object Add runs OnCreated and
        // OnEnabled at once, here before any member is copied.
        to.Sleep();
        to.Active = from.Active;
        to.SetLocalPose(from.LocalPosition, from.LocalRotation);
        to.LocalScale = from.LocalScale;
        copies.Add(from, to);
        foreach (Component component in from.Components)
        {
            if (component.IsDestroyed)
                continue;
            Component twin = to.Add(component.GetType());
            copies.Add(component, twin);
        }
        foreach (SceneObject child in from.Children)
            CopyTree(child, world).AttachAsleep(to);
        return to;
    }

    private void CopyMembers()
    {
        foreach (var (from, to) in copies)
        {
            if (from is not Component)
                continue;
            // Values go through property setters, so setter side effects run on the twin;
            // ICopied.CopyTo follows once its exposed members are set.
            foreach (Member member in Members.Of(from.GetType()).All)
                member.Set(to, Translate(member.Get(from)));
            (from as ICopied)?.CopyTo((Component)to);
        }
    }

    /// <summary>
    /// An engine object outside the tree has no twin and stays shared, as do objects of other
    /// classes.
    /// </summary>
    private object? Translate(object? value) => value switch
    {
        null or string or ValueType or Delegate => value,
        EngineObject known => copies.GetValueOrDefault(known, known),
        Array array => TranslateArray(array),
        IList list when value.GetType().IsGenericType => TranslateList(list),
        _ => value,
    };

    private Array TranslateArray(Array array)
    {
        Array copy = (Array)array.Clone();
        // Clone already copied value elements; references still need translating one by one.
        if (!array.GetType().GetElementType()!.IsValueType)
            for (int i = 0; i < copy.Length; i++)
                copy.SetValue(Translate(copy.GetValue(i)), i);
        return copy;
    }

    private IList TranslateList(IList list)
    {
        // A list that can't be rebuilt by construction and Add is shared with the original.
        if (list.IsReadOnly || list.GetType().GetConstructor([]) is null)
            return list;
        IList copy = (IList)Activator.CreateInstance(list.GetType())!;
        foreach (object? item in list)
            copy.Add(Translate(item));
        return copy;
    }
}

/// <summary>For components with more to copy than their exposed members.</summary>
public interface ICopied
{
    void CopyTo(Component copy);
}
